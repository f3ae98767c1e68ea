import { type OrderState, orderStates } from './orderStates';

/** How an order stands, as far as the server says. `nameless`: it isn't known whether there is one. */
export type OrderStanding = 'unpaid' | 'paid' | 'over' | 'silent' | 'nameless';

/**
 * A payment whose end the app hasn't heard. `arriving`: its money may be on its way. `unheard`: that has taken
 * so long that only the customer can tell.
 */
export type PendingPayment = 'arriving' | 'unheard';

interface Steps {
  /** The customer will hear of the order, wherever they are. */
  follow: 'cancel' | 'ask' | 'wait' | 'tell' | 'leave';
  /** A menu, purchase limits or stock are about to be loaded. */
  menu: 'cancel' | 'tell' | 'leave';
  /** A checkout has opened, and the order is in its way. */
  checkout: 'cancel' | 'ask' | 'wait' | 'tell' | 'choose' | 'leave';
  /** The customer taps on "pay" for the same again. */
  same: 'pay' | 'ask' | 'wait' | 'lead' | 'forget' | 'warn' | 'refuse' | 'leave';
  /** The customer taps on "pay" for something else, and the order is in its way. */
  other: 'cancel' | 'ask' | 'wait' | 'lead' | 'tell' | 'refuse' | 'leave';
}

/** Where the app asks how an order stands. */
export type Place = keyof Steps;

/**
 * An unpaid order is `free`, `ask` or `leave` by its state. `freed`: the app has cancelled it by itself. `past`:
 * nobody knows how the order stands, or whether there is one, and its time is up. `maybePaid`: the same, but its
 * customer may have paid.
 */
type Case =
  | (typeof orderStates)[OrderState]['ifUnpaid']
  | PendingPayment
  | Exclude<OrderStanding, 'unpaid'>
  | 'freed'
  | 'maybePaid'
  | 'past';

const steps: Record<Case, Steps> = {
  free: { follow: 'cancel', menu: 'cancel', checkout: 'cancel', same: 'pay', other: 'cancel' },
  ask: { follow: 'ask', menu: 'leave', checkout: 'ask', same: 'pay', other: 'cancel' },
  leave: { follow: 'leave', menu: 'leave', checkout: 'leave', same: 'pay', other: 'cancel' },
  arriving: { follow: 'wait', menu: 'leave', checkout: 'wait', same: 'wait', other: 'wait' },
  unheard: { follow: 'ask', menu: 'leave', checkout: 'ask', same: 'ask', other: 'ask' },
  paid: { follow: 'tell', menu: 'tell', checkout: 'tell', same: 'lead', other: 'lead' },
  over: { follow: 'tell', menu: 'tell', checkout: 'tell', same: 'forget', other: 'tell' },
  freed: { follow: 'leave', menu: 'leave', checkout: 'choose', same: 'warn', other: 'leave' },
  silent: { follow: 'wait', menu: 'leave', checkout: 'leave', same: 'refuse', other: 'refuse' },
  nameless: { follow: 'wait', menu: 'leave', checkout: 'leave', same: 'refuse', other: 'leave' },
  maybePaid: { follow: 'wait', menu: 'leave', checkout: 'leave', same: 'refuse', other: 'leave' },
  past: { follow: 'wait', menu: 'leave', checkout: 'leave', same: 'leave', other: 'leave' },
};

/** More milliseconds than any shop waits for a payment. */
const longestWait = 30 * 60_000;

/** Milliseconds after which nobody takes the same drinks for those of an earlier order. */
const longestDoubt = 24 * 60 * 60_000;

interface Order {
  state: OrderState;
  isParty: boolean;
  /** Milliseconds since its request. */
  age: number;
  payment?: PendingPayment;
}

function caseOf(
  { state, isParty, age, payment }: Order,
  standing: OrderStanding,
  isTap: boolean,
): Case {
  const { ifUnpaid, isUnfound } = orderStates[state];
  if (state === 'freed') return state;
  // The server may never say how an order stands, such as one that was deleted.
  if (standing === 'silent' && age > longestWait) {
    const mayBePaid = payment || state === 'paying';
    return mayBePaid && age < longestDoubt ? 'maybePaid' : 'past';
  }
  if (standing === 'nameless') return isUnfound || age > longestWait ? 'past' : standing;
  if (standing !== 'unpaid') return standing;
  // Whoever is still paying hears the end of that payment, unless they tap on "pay" again.
  if (payment && (isTap || ifUnpaid !== 'leave')) return payment;
  // Only its master decides about a group's order.
  return ifUnpaid === 'free' && isParty ? 'ask' : ifUnpaid;
}

export function nextStep<P extends Place>(
  place: P,
  order: Order,
  standing: OrderStanding,
): Steps[P] {
  return steps[caseOf(order, standing, place === 'same' || place === 'other')][place];
}
