import type { OrderDelivery, OrderStatus, TeaOrderState } from '#/api/records/order';

export const second = 1000;
export const minute = 60 * second;
const hour = 60 * minute;
export const day = 24 * hour;

/** Time in which an order must be paid. */
export const patience = 15 * minute;

export type TeaState = NonNullable<TeaOrderState['order_status']>;

/** A state, and the time at which it begins. */
export interface Step<State> {
  state: State;
  at: number;
}

export interface TeaStep extends Step<TeaState> {
  rider?: OrderDelivery['delivery_status'];
}

const following = <State, S extends { state: State; after: number }>(start: number, steps: S[]) => {
  let at = start;
  return steps.map(({ after, ...step }) => {
    at += after;
    return { ...step, at };
  });
};

interface Kitchen {
  paidAt: number;
  /** In minutes. */
  making: number;
  /** Time chosen by the customer; undefined for as soon as possible. */
  wantedAt?: number;
  isDelivered: boolean;
}

const ride = 15 * minute;
/** Time until a rider accepts the order. */
const search = 30 * second;

/** Planned steps of an order's drinks, from the payment on. */
export function teaCourse({ paidAt, making, wantedAt, isDelivered }: Kitchen): TeaStep[] {
  const makingTime = making * minute;
  const road = isDelivered ? search + 2 * minute + ride : 0;
  const queue = Math.max(10 * second, (wantedAt ?? 0) - makingTime - road - paidAt);
  const kitchen = [
    { state: 'BUYER_PAY' as const, after: 0 },
    { state: 'WAIT_SELLER_SEND_GOODS' as const, after: queue },
  ];
  const handover = isDelivered
    ? [
        {
          state: 'DELIVERY_MAKE_COMPLETED' as const,
          after: makingTime,
        },
        {
          state: 'DELIVERY_MAKE_COMPLETED' as const,
          after: search,
          rider: 'CONFIRMED' as const,
        },
        { state: 'DELIVERY_MAKE_COMPLETED' as const, after: minute, rider: 'REACHED' as const },
        { state: 'DISPATCHING_GOODS' as const, after: minute, rider: 'DISPATCHED' as const },
        { state: 'TRADE_CLOSED' as const, after: ride, rider: 'CLOSED' as const },
      ]
    : [
        { state: 'WAIT_BUYER_CONFIRM_GOODS' as const, after: makingTime },
        { state: 'TRADE_CLOSED' as const, after: 2 * hour },
      ];
  return following(paidAt, [...kitchen, ...handover]);
}

/** Multiplies the time from `now` until `at`, unless that is over. */
export const postponed = (at: number, now: number, times: number) =>
  at > now ? now + (at - now) * times : at;

export const stretched = <S extends Step<unknown>>(steps: S[], now: number, times: number): S[] =>
  steps.map((step) => ({ ...step, at: postponed(step.at, now, times) }));

export const delayed = <S extends Step<unknown>>(steps: S[], now: number, by: number): S[] =>
  steps.map((step) => (step.at > now ? { ...step, at: step.at + by } : step));

/** When the customer can have the drinks, at the counter or delivered. */
export function dueAt(course: readonly TeaStep[]): number | undefined {
  const at = (wanted: TeaState) => course.find(({ state }) => state === wanted)?.at;
  return at('WAIT_BUYER_CONFIRM_GOODS') ?? at('TRADE_CLOSED');
}

/** Rounds up to the minute, so that all of the app's texts show the same time. */
export const wholeMinute = (at: number) => Math.ceil(at / minute) * minute;

/** Planned steps of a parcel from the department store, from the payment on. */
export const parcelCourse = (paidAt: number): Step<OrderStatus>[] =>
  following<OrderStatus, { state: OrderStatus; after: number }>(paidAt, [
    { state: 'BUYER_PAY', after: 0 },
    { state: 'STORE_SURE_GOODS', after: hour },
    { state: 'GOODS_DELIVERY', after: day },
    { state: 'ACCEPTANCE', after: 10 * day },
  ]);

/** The current step, or the first one if none has begun. */
export const stepAt = <S extends Step<unknown>>(steps: readonly S[], now: number) =>
  steps.findLast(({ at }) => at <= now) ?? steps[0];

/** Makes a step begin now, and moves all later steps with it. */
export function broughtTo<S extends Step<string>>(
  steps: S[],
  isWanted: (step: S) => boolean,
  now: number,
): S[] {
  const from = steps.findIndex(isWanted);
  if (from < 0) return steps;
  const shift = now - (steps[from]?.at ?? now);
  return steps.map((step, index) =>
    index < from ? { ...step, at: Math.min(step.at, now) } : { ...step, at: step.at + shift },
  );
}

/** Replaces the steps that haven't begun by a cancellation. */
export const stopped = <State>(steps: Step<State>[], now: number): Step<State | 'CANCELED'>[] =>
  steps.every(({ at }) => at <= now)
    ? steps
    : [...steps.filter(({ at }) => at <= now), { state: 'CANCELED', at: now }];
