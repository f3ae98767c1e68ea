import { onReconnect } from '#/framework/reconnect';
import { isAppInView, onReturn } from '#/platform/appReturn';
import { holdPictures } from '#/platform/pictureTurns';
import { rest, uploadPatience, within } from '#/utils/asyncUtil';

export type Headers = Record<string, string | number | boolean>;

export interface RequestOptions {
  url: string;
  method?: string;
  header?: Headers;
  data?: unknown;
  dataType?: string;
  responseType?: string;
  mode?: RequestMode;
  credentials?: RequestCredentials;
  cache?: RequestCache;
  /** Milliseconds to wait for the response. */
  patience?: number;
  /** The request changes something. Default: every method but GET. */
  acts?: boolean;
  /** The customer may send the action again while its response is late. */
  isRenewable?: boolean;
  success?: (completion: Completion) => void;
  fail?: (failure: unknown) => void;
  complete?: (completion: Partial<Completion>) => void;
}

export interface Completion {
  statusCode: number;
  header: Record<string, string>;
  data: unknown;
}

/** URL-encodes a record, leaving out absent values. */
const encode = (record: object) =>
  Object.entries(record)
    .filter(([, value]) => value !== undefined && value !== null)
    .map(([name, value]) => `${encodeURIComponent(name)}=${encodeURIComponent(String(value))}`)
    .join('&');

function withQuery(url: string, data: unknown): string {
  const query = typeof data === 'string' ? data : encode((data ?? {}) as object);
  return `${url}${url.includes('?') ? '&' : '?'}${query}`.replace('?&', '?').replace(/[?&]$/, '');
}

/** On phones a `FormData` looks like a record. */
const isRecord = (data: unknown): data is object =>
  Object.prototype.toString.call(data) === '[object Object]' && !(data instanceof FormData);

function bodyOf(data: unknown, header: Headers): BodyInit | undefined {
  if (!isRecord(data)) return data as BodyInit | undefined;
  const type = header['content-type'] ?? header['Content-Type'];
  if (type === 'application/json') return JSON.stringify(data);
  if (type === 'application/x-www-form-urlencoded') return encode(data);
  return Object.keys(data).length ? JSON.stringify(data) : undefined;
}

function read(response: Response, { dataType, responseType }: RequestOptions) {
  if (!dataType || dataType === 'json') return response.json();
  if (responseType === 'arraybuffer') return response.arrayBuffer();
  return responseType === 'text' ? response.text() : undefined;
}

/** Milliseconds to wait for a response by default. */
const patience = 60_000;
/** Milliseconds to wait for responses without which the customer can't go on. */
export const shortPatience = 15_000;

async function send(options: RequestOptions, signal: AbortSignal): Promise<Completion> {
  const { url, data, header = {}, mode, credentials, cache } = options;
  const method = (options.method ?? 'GET').toUpperCase();
  const response = await fetch(method === 'GET' ? withQuery(url, data) : url, {
    method,
    headers: Object.fromEntries(
      Object.entries(header).map(([name, value]) => [name, String(value)]),
    ),
    ...(method === 'GET' || method === 'HEAD' ? {} : { body: bodyOf(data, header) }),
    signal,
    ...(mode && { mode }),
    ...(credentials && { credentials }),
    ...(cache && { cache }),
  });
  const answered: Record<string, string> = {};
  response.headers.forEach((value, name) => {
    answered[name] = value;
  });
  return { statusCode: response.status, header: answered, data: await read(response, options) };
}

/**
 * Milliseconds to wait for the response to an action when the phone has changed its network. Phones keep
 * the old connection for a while, and the server may still be at work.
 */
const lastChance = 15_000;

/**
 * When the phone has got a new connection, responses to earlier requests may never arrive. Questions are
 * then asked again. Actions end a while later, because they may have succeeded.
 *
 * iPhones stop an app that its customer leaves, and its requests fail on return. Questions are asked again then, too.
 */
async function sendWithin(limit: number, options: RequestOptions): Promise<Completion> {
  const { acts = (options.method ?? 'GET').toUpperCase() !== 'GET', isRenewable } = options;
  const sentAt = Date.now();
  let isCut = !isAppInView();
  let timer: ReturnType<typeof setTimeout> | undefined;
  let connection: { remove: () => void } | undefined;
  const returns = onReturn(() => {
    isCut = true;
  });
  const answer = within(limit, (signal) => {
    const cut = new Promise<never>((_, reject) => {
      const end = () => {
        isCut = true;
        reject(new Error('The connection is gone'));
      };
      connection = onReconnect((changedAt) => {
        if (sentAt > changedAt) return;
        if (acts && !isRenewable) timer ??= setTimeout(end, lastChance);
        else end();
      });
    });
    return Promise.race([send(options, signal), cut]);
  });
  holdPictures(answer);
  try {
    return await answer;
  } catch (failure) {
    if (acts) throw failure;
    // An iPhone tells of the failure before it says that its customer is back. If nobody comes, the question ends
    // soon, because other windows of a browser may wait for it.
    for (let tries = 0; !isAppInView() && tries < 10; tries += 1) await rest(300);
    if (!isCut || !isAppInView()) throw failure;
  } finally {
    clearTimeout(timer);
    connection?.remove();
    returns.remove();
  }
  return sendWithin(limit, options);
}

export const FetchTransport = {
  /** Calls the callbacks and also returns a promise. An unreadable body counts as no response. */
  async request(request: RequestOptions | string): Promise<Completion> {
    const options = typeof request === 'string' ? { url: request } : request;
    const usual = options.data instanceof FormData ? uploadPatience : patience;
    const limit = options.patience ?? usual;
    const completion = await sendWithin(limit, options).catch((failure) => {
      options.fail?.(failure);
      options.complete?.({ ...failure });
      throw failure;
    });
    options.success?.(completion);
    options.complete?.(completion);
    return completion;
  },
};
