import type { Context, Hono } from 'hono';
import type { ApiResponse } from '#/api/client';
import { clockOf } from './callerClock';
import type { Language } from './cdn/texts';
import { languageOf, type Wording, words } from './wording';
import type { Customer } from './world/customers';
import type { World } from './world/world';

/** The app's ids are texts, and may go out as numbers. */
export type Sent<T> = T extends object
  ? {
      [Name in keyof T]: Name extends 'id' | `${string}${'Id' | '_id'}`
        ? Sent<T[Name]> | number
        : Sent<T[Name]>;
    }
  : T;

/** The record that a function of the app's API reads: what its route must answer. */
// biome-ignore lint/suspicious/noExplicitAny: any function of the API will do
type DataOf<F> = F extends (...args: any[]) => Promise<ApiResponse<infer Data>>
  ? Sent<Data>
  : never;

export interface Call {
  world: World;
  query: Record<string, string>;
  params: Record<string, string>;
  /** Where the caller reaches this server: the beginning of whole addresses. */
  origin: string;
  // biome-ignore lint/suspicious/noExplicitAny: each route knows the body that its function sends
  body: any;
  /** Who calls; on an open route it may be nobody. */
  customer?: Customer;
  /** In the customer's language. */
  language: Language;
  say: (wording: Wording) => string;
  /** A moment by the clock of the customer's phone, as texts in the records have it. */
  localTime: (at: number) => string;
}
export type MemberCall = Call & { customer: Customer };

/** Where the caller finds pictures and documents. */
export const cdnOf = ({ origin }: Pick<Call, 'origin'>) => `${origin}/zlv-static/v1`;

/** Node's own, which `Response.json` makes, is no instance of the class that the server puts in its place. */
const isResponse = (data: unknown): data is Response =>
  Object.prototype.toString.call(data) === '[object Response]';

/** An answer with another code than 0. */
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

/** For a call that no function of the API makes: names the record itself. */
export type Answers<T> = () => Promise<ApiResponse<T>>;

const ifMember =
  (answer: (call: MemberCall) => unknown) =>
  ({ customer, ...call }: Call) => {
    if (!customer) throw new Refusal(401011, sessionOver);
    return answer({ ...call, customer });
  };

/**
 * Adds routes that answer from the world. Name the app's function and the compiler holds the answer against
 * the record that the app reads:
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

  /** A switch at POST /control/…, for what no customer can do by tapping. */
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
      const data = await answer({
        ...this.callOf(context),
        query: context.req.query(),
        body: json ? await context.req.json().catch(() => ({})) : await context.req.parseBody(),
        customer: this.world.customers.byToken(token),
      });
      // A file goes out as it is.
      if (isResponse(data)) return data;
      return context.json({ code: 0, msg: 'success', data: data ?? null });
    });
  }
}
