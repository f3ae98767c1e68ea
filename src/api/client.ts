import { TokenStore } from '#/adapter/getToken';
import { getCurrentLanguage } from '#/adapter/languageUtil';
import { LogReporter } from '#/adapter/logReporter';
import { getTimeZone } from '#/adapter/nativeUtil';
import { session } from '#/adapter/session';
import { AppConfig } from '#/config/appConfig';
import { showToast } from '#/framework/feedbackState';
import { commonTexts } from '#/texts/common';
import { soon } from '#/utils/asyncUtil';
import { fieldsOf, number, text } from '#/utils/shape';
import { hearTime } from './serverTime';
import { type Completion, FetchTransport, type Headers, type RequestOptions } from './transport';
import { takeTurn } from './turns';

/**
 * Result of every call. Calls never reject. Further fields beside these are added to the type where
 * needed: `ApiResponse<Order> & { grey: boolean }`.
 */
export interface ApiResponse<T = unknown> {
  /** 0: success. 600: no readable response. -1: login needed, nothing was sent. */
  code: number | string;
  msg?: string;
  /** Some services send this in addition to `msg`, or instead of it. */
  message?: string;
  data?: T;
  /** Texts for the customer that some refusals have in their data. */
  told?: { desc?: string; msg?: string };
  header?: Record<string, string>;
  status?: number;
}

type CallOptions = Partial<Omit<RequestOptions, 'url' | 'data' | 'method'>> & {
  /** Keeps nulls in the response, for calls where null has a meaning of its own. */
  keepsNulls?: boolean;
  /** The call changes something, so that it is never repeated. */
  acts?: boolean;
};

export const acting: CallOptions = { acts: true };
/** For actions that only open a payment: a second one takes the place of the first. */
export const renewable: CallOptions = { acts: true, isRenewable: true };
/**
 * For what the page with the pay code asks again and again. Phones send only about five requests to a host
 * at once, so lost ones must soon make way for the payment.
 */
export const atTill: CallOptions = { patience: 30_000 };

const { hosts } = AppConfig;
const cdnSegment = hosts.cdn?.match(/^https?:\/\/[^/]+(\/[^/]+)/)?.[1];

/** Calls with one of these parts in their path need no login and never carry the token. */
const openMarks = [
  '/openapi',
  'weChatApi',
  'aMapApi',
  '/v1/lang',
  'landing-page/detail',
  '/v1/json',
  ...(cdnSegment ? [cdnSegment] : []),
];
/** Calls with this part in their path carry the token if there is one. */
const grayMark = '/grayapi';
const sessionOver = [1002, 401011];

/** True when the session is over or the customer isn't logged in. */
export const asksForLogin = (code: unknown) => [...sessionOver, -1].includes(Number(code));

/** Code of a missing or unreadable response. */
export const noAnswer = 600;

/** Status of a gateway that lets no more calls through to the server. */
const tooMany = 429;
/** Codes of a busy server that turns calls away before it handles them. */
const turnedAway = [tooMany, 503, 500001, 500002, 503001];
const busyCodes = [500000, ...turnedAway];

/** True when the server is busy, fails or can't be reached. */
export function isBusy(code: unknown) {
  const number = Number(code);
  return busyCodes.includes(number) || (number >= 500 && number <= noAnswer);
}

/** True when a busy server has turned a call away, so that it has changed nothing. */
export const isTurnedAway = (code: unknown) => turnedAway.includes(Number(code));

/** True when a call may have succeeded although its response was lost. */
export const isLost = (code: unknown) => isBusy(code) && !isTurnedAway(code);

/** Fills a template such as "/detail/:no" with encoded values. */
export const apiPath = (template: string, values: Record<string, string | number>) =>
  template.replace(/:([a-z]\w*)/gi, (_, name) => encodeURIComponent(String(values[name] ?? '')));

/** Browsers resolve "." and ".." even when encoded, and read a backslash as a slash. */
const leadsElsewhere = (address: string) =>
  /[\\\s]|\/(\.|%2e){1,2}(?=[/#]|$)/i.test(address.split('?', 1)[0] ?? '');

function hostUrl(path: string): string {
  const key = path.match(/^\/(\w+)\//)?.[1];
  const host = key && Object.hasOwn(hosts, key) && hosts[key];
  return host ? `${host}/${path.slice(key.length + 2)}` : path;
}

/** Only addresses on the chain's servers get the token, and only their documents are shown. */
export const isOurs = (url: string) =>
  !leadsElsewhere(url) &&
  Object.values(hosts).some((host) => url === host || url.startsWith(`${host}/`));

/** Returns the token for a call, or a refusal if the call needs one and there is none. */
async function authorize(
  path: string,
  url: string,
): Promise<{ token?: string; refusal?: ApiResponse<never> & { token: null } }> {
  if (openMarks.some((mark) => path.includes(mark)) || !isOurs(url)) return {};
  const held = session().tokenObj;
  const { token } = held.token ? held : await TokenStore.getToken();
  if (token) return { token };
  if (path.includes(grayMark)) return {};
  const msg = commonTexts.loginFailed;
  return { refusal: { code: -1, msg, token: null } };
}

async function identify(header: Headers, method: string) {
  const language = await getCurrentLanguage();
  Object.assign(header, {
    Client: '2',
    'X-client': 'app',
    version: AppConfig.version,
    'GTM-Zone': getTimeZone(),
    'Accept-Language': /mo|MO/.test(language) ? 'zh-HK' : language,
  });
  if (method !== 'POST') return;
  const given = Object.keys(header).find((name) => name.toLowerCase() === 'content-type');
  if (!given) header['content-type'] = 'application/json';
  // The platform sets the content type of a multipart form itself, including the boundary.
  else if (header[given] === false) delete header[given];
}

function statusText(code: unknown): string | undefined {
  const status = Number(code);
  if (status === noAnswer) return commonTexts.noAnswer;
  if (isBusy(status)) return commonTexts.serverFailed;
  return status >= 400 && status < 500 ? commonTexts.callRefused : undefined;
}

/** Lists with fixed positions: the opening hours for pickup, then those for delivery. */
const placed = ['business_time_list'];

/**
 * Removes nulls, so that defaults apply and lists contain only real entries. The data for payment
 * channels stays as it was sent, because it may be signed.
 */
function dropNulls(value: unknown, name = '') {
  if (typeof value !== 'object' || !value || name === 'preCreateData') return;
  const isList = Array.isArray(value);
  if (isList && value.includes(null) && !placed.includes(name)) {
    value.splice(0, value.length, ...value.filter((entry) => entry !== null));
  }
  const fields = value as Record<string, unknown>;
  for (const field in fields) {
    const part = fields[field];
    if (part !== null) dropNulls(part, field);
    else if (!isList) Reflect.deleteProperty(value, field);
  }
}

/** Services whose responses always have one of `ownFields`. */
const services = [hosts.api, hosts.memberApi, hosts.nodeApi, hosts.user];
const ownFields = ['code', 'data', 'list', 'meta', 'result', 'responseCode'];

/** Networks that ask for a login first, as in hotels, answer everything themselves. */
function isByNetwork(url: string, { statusCode, data }: Partial<Completion>) {
  if (statusCode === 407 || statusCode === 511) return true;
  const isService = services.some((host) => url.startsWith(`${host}/`));
  if (!isService || statusCode !== 200) return false;
  return !(typeof data === 'object' && data && ownFields.some((field) => field in data));
}

/** Responses that consist only of these fields have no data. */
const coverFields = ['code', 'msg', 'message'];
const bare = new WeakSet<object>();

const toldIn = fieldsOf<NonNullable<ApiResponse['told']>>({ desc: text, msg: text });

function envelope(
  { statusCode, header = {}, data }: Partial<Completion>,
  keepsNulls = false,
): ApiResponse {
  const status = statusCode ?? noAnswer;
  const base = status === 200 ? 0 : status;
  const body = data || {};
  if (typeof body !== 'object') {
    return { code: base, data: '', msg: statusText(base), header, status };
  }
  const fields = body as Record<string, unknown>;
  // Some services send numbers as texts. Gateways have codes of their own, which nobody else knows.
  const sent = status === tooMany ? status : fields.code;
  const code = number(sent) ?? ((sent ?? base) as number | string);
  const words = (fields.msg || fields.message || '') as string;
  // Responses of a busy server may have an empty message.
  const isSilent = !words && (isBusy(code) || !('msg' in fields || 'message' in fields));
  const usual = statusText(code) ?? (Number(code) === 0 ? 'success' : '');
  const msg = isSilent ? usual : words;
  const content = 'data' in fields ? fields.data : 'result' in fields ? fields.result : body;
  if (content === body && Object.keys(body).every((name) => coverFields.includes(name))) {
    bare.add(body);
  }
  if (!keepsNulls) dropNulls(content);
  const told = code === 0 ? undefined : toldIn(content);
  return { ...fields, code, msg, data: content, told, header, status };
}

function tell({ code, msg }: ApiResponse, wanted: boolean | string) {
  if (!wanted) return;
  const done = code === 0;
  const given = wanted === true ? '' : wanted;
  const success = session().commonText('common_success') ?? '操作成功';
  const title = typeof msg === 'string' ? msg || given || (done ? success : '') : done ? given : '';
  if (title) void showToast({ title, duration: 2000, icon: done ? 'success' : 'none' });
}

/** Addresses of the calls by the header of their response, for reports of unexpected data. */
const sources = new WeakMap<object, string>();

async function call(
  method: string,
  path: string,
  data: unknown,
  toast: boolean | string,
  options: CallOptions,
): Promise<ApiResponse> {
  const url = hostUrl(path);
  if (leadsElsewhere(url)) return envelope({ statusCode: 404 });
  const { token, refusal } = await authorize(path, url);
  if (refusal) return refusal;
  const header: Headers = { ...options.header };
  if (token) header.Authorization = `Bearer ${token}`;
  await identify(header, method);

  const { customerId } = session();
  const askedAt = Date.now();
  const received: Partial<Completion> = await FetchTransport.request({
    dataType: 'json',
    responseType: 'text',
    // Without `no-store`, browsers may delay a repeated request until the first has filled their
    // cache.
    ...(token && { cache: 'no-store' }),
    ...options,
    header,
    method,
    url,
    data,
  }).catch(() => ({}));
  const completion = isByNetwork(url, received) ? {} : received;
  // Calls without a token may be answered from a cache, with an old date.
  if (token) hearTime(completion.header?.date, askedAt);
  // The session may have changed during the call. Queries are sent again with the new token.
  // Actions are never repeated, and only the same customer gets their response.
  if (token && token !== session().tokenObj.token) {
    if (!options.acts) return call(method, path, data, toast, options);
    if (customerId && customerId !== session().customerId) return envelope({});
  }
  const response = envelope(completion, options.keepsNulls);
  const { code, msg } = response;
  if (response.header) sources.set(response.header, url);
  const isPresent = !token || token === session().tokenObj.token;
  if (isPresent && sessionOver.includes(Number(code))) {
    const needsLogin = !path.includes(grayMark);
    // Guests who logged in by the messenger are refused, too, but need their token to bind a phone.
    const keepsToken = needsLogin && session().userInfo.is_guest;
    if (!keepsToken) session().setToken({ token: '', expired_at: '' });
    if (token && !needsLogin) return call(method, path, data, toast, options);
  }
  tell(response, toast);
  if (code !== 0) {
    const traceId = response.header?.['x-trace-id'] ?? '';
    void LogReporter.api({ code, msg, url, params: data, traceId, header });
  }
  return response;
}

/**
 * Validates or converts the data of a response: `httpGet(…).then(readAs(shape))`. A successful
 * response with unexpected data is turned into a failed one.
 */
export const readAs =
  <T, Sent = unknown>(read: (sent: Sent) => T | undefined) =>
  (answer: ApiResponse<Sent>): ApiResponse<T> => {
    if (answer.code !== 0) return { ...answer, data: undefined };
    const sent = bare.has(answer.data as object) ? undefined : answer.data;
    const data = read(sent as Sent);
    if (data !== undefined) return { ...answer, data };
    const { header = {} } = answer;
    void LogReporter.api({
      code: noAnswer,
      msg: 'Unexpected data',
      url: sources.get(header) ?? '',
      params: {},
      traceId: header['x-trace-id'],
    });
    // The connection works, so the message must not blame it.
    return { ...answer, code: noAnswer, data: undefined, msg: statusText(500) };
  };

const verb =
  (method: string, acts: boolean) =>
  async (
    path: string,
    data: unknown = {},
    /** True shows the server's message as a toast. A text is shown if the server sends none. */
    showToast: boolean | string = false,
    given: CallOptions = {},
  ): Promise<ApiResponse> => {
    const options = { acts, ...given };
    const send = () => call(method, path, data, showToast, options);
    // Files can't be compared.
    if (data instanceof FormData) return send();
    const { tokenObj, askedLang } = session();
    const what = [method, path, data, showToast, tokenObj.token, askedLang];
    const { acts: isAction, isRenewable } = options;
    const turn = { acts: isAction, isShared: isAction && !isRenewable };
    return takeTurn(JSON.stringify(what), turn, send);
  };

export const httpGet = verb('GET', false);
export const httpPost = verb('POST', true);
/** For a POST that only asks for something. */
export const httpQuery = verb('POST', false);
export const httpDel = verb('DELETE', true);

/** Repeats a call, after its pause, if the server is busy or can't be reached. */
export async function askAgainIfBusy<T>(ask: () => Promise<ApiResponse<T>>) {
  const { customerId } = session();
  const answer = await ask();
  // Another customer may have logged in, for whom the call must not be repeated.
  return isBusy(answer.code) && customerId === session().customerId ? ask() : answer;
}

/** Milliseconds after which a response counts as lost. On a slow line, it may take almost as long. */
const lostAfter = 20_000;

/**
 * Repeats a question while its response seems to be lost. The first response counts, however late, but a
 * failed repetition doesn't end the wait for the earlier ones.
 */
export async function askAgainIfLost<Answer extends ApiResponse>(
  ask: () => Promise<Answer>,
  patience = lostAfter,
) {
  const answers: Promise<Answer>[] = [];
  let first: Answer | undefined;
  while (first === undefined) {
    const earlier = answers.at(-1);
    answers.push(ask().then((answer) => (isBusy(answer.code) && earlier) || answer));
    first = await soon<Answer | undefined>(Promise.race(answers), undefined, patience);
  }
  return first;
}
