import { TokenStore } from '#/adapter/getToken';
import { getUserSettingLanguage } from '#/adapter/languageUtil';
import { LogReporter } from '#/adapter/logReporter';
import { getTimeZone } from '#/adapter/nativeUtil';
import { session } from '#/adapter/session';
import { AppConfig } from '#/config/appConfig';
import { showToast } from '#/framework/feedbackState';
import { commonTexts } from '#/texts/common';
import { rest } from '#/utils/asyncUtil';
import { number, type Shape } from '#/utils/shape';
import { hearTime } from './serverTime';
import { type Completion, FetchTransport, type Headers, type RequestOptions } from './transport';

/**
 * What every call resolves with; it never rejects. Fields beside these are named where the answer is
 * typed: `ApiResponse<Order> & { grey: boolean }`.
 */
export interface ApiResponse<T = unknown> {
  /** 0: success. 600: no answer, or none that could be read. -1: a login is needed, nothing was sent. */
  code: number | string;
  msg?: string;
  /** What some services have beside `msg`, or in its place. */
  message?: string;
  data?: T;
  header?: Record<string, string>;
  status?: number;
}

type CallOptions = Partial<Omit<RequestOptions, 'url' | 'data' | 'method'>> & {
  /** Where null says something else than nothing: whoever reads the answer heeds it. */
  keepsNulls?: boolean;
  /** It is a GET, and changes something all the same: it goes out once. */
  acts?: boolean;
};

export const acting: CallOptions = { acts: true };

const { hosts } = AppConfig;
const cdnSegment = hosts.cdn?.match(/^https?:\/\/[^/]+(\/[^/]+)/)?.[1];

/** Calls that need no login and never carry the token. */
const openMarks = [
  '/openapi',
  'weChatApi',
  'aMapApi',
  '/v1/lang',
  'landing-page/detail',
  '/v1/json',
  ...(cdnSegment ? [cdnSegment] : []),
];
/** In calls that carry the token when there is one. */
const grayMark = '/grayapi';
const sessionOver = [1002, 401011];

/** The session is over, or there was none. */
export const asksForLogin = (code: unknown) => [...sessionOver, -1].includes(Number(code));

/** The code of an answer that never came, or couldn't be read. */
export const noAnswer = 600;

const busyCodes = [500000, 500001, 500002, 503001];

/** The server couldn't say anything, or wasn't heard. */
export function isBusy(code: unknown) {
  const number = Number(code);
  return busyCodes.includes(number) || (number >= 500 && number <= noAnswer);
}

/** Puts values into a path, "/detail/:no", each encoded. What still leads elsewhere then isn't sent. */
export const apiPath = (template: string, values: Record<string, string | number>) =>
  template.replace(/:([a-z]\w*)/gi, (_, name) => encodeURIComponent(String(values[name] ?? '')));

/** A browser resolves "." and ".." even when they are encoded, and reads a backslash as a slash. */
const leadsElsewhere = (address: string) =>
  /[\\\s]|\/(\.|%2e){1,2}(?=[/#]|$)/i.test(address.split('?', 1)[0] ?? '');

function hostUrl(path: string): string {
  const key = path.match(/^\/(\w+)\//)?.[1];
  const host = key && Object.hasOwn(hosts, key) && hosts[key];
  return host ? `${host}/${path.slice(key.length + 2)}` : path;
}

/** An address on one of the chain's own servers: only they get the token, and only their documents are shown. */
export const isOurs = (url: string) =>
  !leadsElsewhere(url) &&
  Object.values(hosts).some((host) => url === host || url.startsWith(`${host}/`));

/** Answers the token that the call goes out with, or why it doesn't go out. */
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
  const language = await getUserSettingLanguage();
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
  // The platform names the type of a multipart form itself, with the boundary it chose.
  else if (header[given] === false) delete header[given];
}

function statusText(code: unknown): string | undefined {
  const status = Number(code);
  if (status >= 400 && status < 500) return commonTexts.callRefused;
  if (status === noAnswer) return commonTexts.noAnswer;
  return isBusy(status) ? commonTexts.serverFailed : undefined;
}

/** Pickup hours, then those of delivery: an entry is known by its place. */
const placed = ['business_time_list'];

/** What a server writes as null isn't there: defaults hold, and lists have entries only. */
function dropNulls(value: unknown, name = '') {
  if (typeof value !== 'object' || !value) return;
  const isList = Array.isArray(value);
  if (isList && value.includes(null) && !placed.includes(name)) {
    value.splice(0, value.length, ...value.filter((entry) => entry !== null));
  }
  for (const [field, part] of Object.entries(value)) {
    if (part !== null) dropNulls(part, field);
    else if (!isList) Reflect.deleteProperty(value, field);
  }
}

function envelope<T>(
  { statusCode, header = {}, data }: Partial<Completion>,
  keepsNulls = false,
): ApiResponse<T> {
  const status = statusCode ?? noAnswer;
  const base = status === 200 ? 0 : status;
  const body = data || {};
  if (typeof body !== 'object') {
    return { code: base, data: '' as T, msg: statusText(base), header, status };
  }
  const fields = body as Record<string, unknown>;
  // Some services write numbers as texts.
  const code = number(fields.code) ?? ((fields.code ?? base) as number | string);
  const words = (fields.msg || fields.message || '') as string;
  // A busy server that says nothing is busy all the same.
  const isSilent = !words && (isBusy(code) || !('msg' in fields || 'message' in fields));
  const usual = statusText(code) ?? (Number(code) === 0 ? 'success' : '');
  const msg = isSilent ? usual : words;
  const content = 'data' in fields ? fields.data : 'result' in fields ? fields.result : body;
  if (!keepsNulls) dropNulls(content);
  return { ...fields, code, msg, data: content as T, header, status };
}

function tell({ code, msg }: ApiResponse, wanted: boolean | string) {
  if (!wanted) return;
  const done = code === 0;
  const given = wanted === true ? '' : wanted;
  const success = session().commonText('common_success') ?? '操作成功';
  const title = typeof msg === 'string' ? msg || given || (done ? success : '') : done ? given : '';
  if (title) void showToast({ title, duration: 2000, icon: done ? 'success' : 'none' });
}

async function call<T>(
  method: string,
  path: string,
  data: unknown,
  toast: boolean | string,
  options: CallOptions,
): Promise<ApiResponse<T>> {
  const url = hostUrl(path);
  if (leadsElsewhere(url)) return envelope<T>({ statusCode: 404 });
  const { token, refusal } = await authorize(path, url);
  if (refusal) return refusal;
  const header: Headers = { ...options.header };
  if (token) header.Authorization = `Bearer ${token}`;
  await identify(header, method);

  const { customerId } = session();
  const askedAt = Date.now();
  const completion: Partial<Completion> = await FetchTransport.request({
    dataType: 'json',
    responseType: 'text',
    // A browser would hold back the next try for as long as the last one may still fill its cache.
    ...(token && { cache: 'no-store' }),
    ...options,
    header,
    method,
    url,
    data,
  }).catch(() => ({}));
  // What comes from a cache has an earlier date.
  if (token) hearTime(completion.header?.date, askedAt);
  // Whoever asked may have left. What only reads is asked anew, in the name of the present customer. What was done for
  // the same one, in a session that is over by now, is done all the same.
  if (token && token !== session().tokenObj.token) {
    if (method === 'GET' && !options.acts) return call<T>(method, path, data, toast, options);
    if (customerId && customerId !== session().customerId) return envelope<T>({});
  }
  const response = envelope<T>(completion, options.keepsNulls);
  const { code, msg } = response;
  tell(response, toast);
  if (code !== 0) {
    const traceId = response.header?.['x-trace-id'] ?? '';
    void LogReporter.api({ code, msg, url, params: data, traceId, header });
  }
  const isPresent = !token || token === session().tokenObj.token;
  // Whoever came by the messenger is refused until they bind a phone, and that needs their token.
  const isMembers = !session().userInfo.is_guest;
  if (isPresent && isMembers && sessionOver.includes(Number(code)))
    session().setToken({ token: '', expired_at: '' });
  return response;
}

/**
 * Reads a record where it arrives: `httpGet(…).then(readAs(shape))`. A yes that brings something else than was asked
 * for is an answer that couldn't be read, and no page sees it.
 */
export const readAs =
  <T>(shape: Shape<T>) =>
  (answer: ApiResponse): ApiResponse<T> => {
    if (answer.code !== 0) return answer as ApiResponse<T>;
    const data = shape(answer.data);
    if (data !== undefined) return { ...answer, data };
    const traceId = answer.header?.['x-trace-id'];
    void LogReporter.api({ code: noAnswer, msg: 'Unexpected data', url: '', params: {}, traceId });
    // Its connection is sound.
    return { ...envelope<T>({}), msg: statusText(500) };
  };

const verb =
  (method: string) =>
  <T = unknown>(
    path: string,
    data: unknown = {},
    /** True: toast the server's message. A text: toast it where the server sends none. */
    showToast: boolean | string = false,
    options: CallOptions = {},
  ) =>
    call<T>(method, path, data, showToast, options);

export const httpGet = verb('GET');
export const httpPost = verb('POST');
export const httpDel = verb('DELETE');

/** For what may be asked for twice: a server that is busy, or silent, gets a rest, and says then how it stands. */
export async function askAgainIfBusy<T>(ask: () => Promise<ApiResponse<T>>) {
  const { customerId } = session();
  const answer = await ask();
  if (!isBusy(answer.code)) return answer;
  await rest(1000);
  // The next customer wants nothing of it.
  return customerId === session().customerId ? ask() : answer;
}
