import type { Context, Hono } from 'hono';
import type { ApiResponse } from '#/api/client';
import type { OrderKind, OrderLetter } from '#/api/records/orderKind';
import { clockOf } from './callerClock';
import type { Language } from './cdn/texts';
import { languageOf, type Wording, words } from './wording';
import type { Customer } from './world/customers';
import type { World } from './world/world';

/** What the servers send where the app reads a `T`: ids may be numbers, and kinds of orders are letters. */
export type Sent<T> = T extends object
  ? {
      [Name in keyof T]: Name extends 'id' | `${string}${'Id' | '_id'}`
        ? Sent<T[Name]> | number
        : Sent<T[Name]>;
    }
  : T extends OrderKind
    ? OrderLetter
    : T;

/** The data that a function of the app's API expects in the response. */
// biome-ignore lint/suspicious/noExplicitAny: any function of the API will do
type DataOf<F> = F extends (...args: any[]) => Promise<ApiResponse<infer Data>>
  ? Sent<Data>
  : never;

export interface Call {
  world: World;
  query: Record<string, string>;
  params: Record<string, string>;
  /** Origin of this server as the caller sees it, for absolute addresses. */
  origin: string;
  // biome-ignore lint/suspicious/noExplicitAny: each route knows the body that its function sends
  body: any;
  /** Undefined on open routes if nobody is logged in. */
  customer?: Customer;
  language: Language;
  say: (wording: Wording) => string;
  /** Formats a time for the records, by the clock of the customer's phone. */
  localTime: (at: number) => string;
}
export type MemberCall = Call & { customer: Customer };

/** Base address of pictures and documents. */
export const cdnOf = ({ origin }: Pick<Call, 'origin'>) => `${origin}/zlv-static/v1`;

/** `instanceof` fails here: `Response.json` creates Node's own class, which the server replaces. */
const isResponse = (data: unknown): data is Response =>
  Object.prototype.toString.call(data) === '[object Response]';

/** Ends a request with an error code and a message for the customer. */
export class Refusal extends Error {
  constructor(
    readonly code: number,
    readonly wording: Wording,
    readonly data: unknown = null,
  ) {
    super(wording['en-US']);
  }
}

export const sessionOver = words(
  '登录已失效，请重新登录',
  '登入已失效，請重新登入',
  'Please log in again',
  'もう一度ログインしてください',
);

/** Type of a response that no function of the app's API reads. */
export type Answers<T> = () => Promise<ApiResponse<T>>;

const ifMember =
  (answer: (call: MemberCall) => unknown) =>
  ({ customer, ...call }: Call) => {
    if (!customer) throw new Refusal(401011, sessionOver);
    return answer({ ...call, customer });
  };

/**
 * Adds routes. With the type of the app's function, the compiler checks that the response has the
 * format that the app expects:
 *
 *   routes.get<typeof judgeGuest>('/api/service-member/vip/user/type/check', ({ customer }) => …)
 */
export class Routes {
  constructor(
    private app: Hono,
    private world: World,
  ) {}

  get<F>(path: string, answer: (call: MemberCall) => DataOf<F> | Promise<DataOf<F>>) {
    this.add('get', path, ifMember(answer));
  }

  post<F>(path: string, answer: (call: MemberCall) => DataOf<F> | Promise<DataOf<F>>) {
    this.add('post', path, ifMember(answer));
  }

  delete<F>(path: string, answer: (call: MemberCall) => DataOf<F> | Promise<DataOf<F>>) {
    this.add('delete', path, ifMember(answer));
  }

  /** For calls that need no login. */
  openGet<F>(path: string, answer: (call: Call) => DataOf<F> | Promise<DataOf<F>>) {
    this.add('get', path, answer);
  }

  openPost<F>(path: string, answer: (call: Call) => DataOf<F> | Promise<DataOf<F>>) {
    this.add('post', path, answer);
  }

  /** Adds a switch at POST /control/…, for what can't be done in the app. */
  control(path: string, change: (call: Omit<Call, 'query' | 'customer'>) => unknown) {
    this.app.post(`/control${path}`, async (context) => {
      const body = await context.req.json();
      this.world.catchUp();
      const result = await change({ ...this.callOf(context), body });
      return context.json(result ?? { done: true });
    });
  }

  private callOf(context: Context) {
    const language = languageOf(context);
    return {
      language,
      say: (wording: Wording) => wording[language],
      localTime: clockOf(context),
      world: this.world,
      params: context.req.param(),
      origin: new URL(context.req.url).origin,
    };
  }

  private add(method: 'get' | 'post' | 'delete', path: string, answer: (call: Call) => unknown) {
    this.app[method](path, async (context) => {
      const token = context.req.header('Authorization')?.replace(/^Bearer /, '') ?? '';
      const json = context.req.header('content-type')?.includes('json');
      this.world.catchUp();
      const customer = this.world.customers.byToken(token);
      // Calls that need no login refuse an expired session, too.
      if (token && !customer) throw new Refusal(401011, sessionOver);
      const data = await answer({
        ...this.callOf(context),
        query: context.req.query(),
        body: json ? await context.req.json().catch(() => ({})) : await context.req.parseBody(),
        customer,
      });
      // Files are sent unchanged.
      if (isResponse(data)) return data;
      return context.json({ code: 0, msg: 'success', data: data ?? null });
    });
  }
}
