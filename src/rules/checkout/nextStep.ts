import { type OrderState, orderStates } from './orderStates';

/** How an order stands, as far as the server says. `nameless`: it isn't known whether there is one. */
export type Found = 'unpaid' | 'paid' | 'over' | 'silent' | 'nameless';

interface Steps {
  /** The customer will hear of the order, wherever they are. */
  follow: 'cancel' | 'ask' | 'wait' | 'tell' | 'leave';
  /** A menu, purchase limits or stock are about to be loaded. */
  menu: 'cancel' | 'tell' | 'leave';
  /** A checkout has opened, and the order is in its way. */
  checkout: 'cancel' | 'ask' | 'wait' | 'tell' | 'leave';
  /** The customer taps on "pay" for the same again. */
  same: 'pay' | 'wait' | 'lead' | 'forget' | 'refuse' | 'leave';
  /** The customer taps on "pay" for something else, and the order is in its way. */
  other: 'cancel' | 'wait' | 'lead' | 'tell' | 'refuse' | 'leave';
}

/** Where the app asks how an order stands. */
export type Place = keyof Steps;

type Unpaid = (typeof orderStates)[OrderState]['ifUnpaid'];
/**
 * `wait`: the money of an unpaid order may be on its way. `past`: nobody knows whether there is such an
 * order, and its time is up.
 */
type Case = Unpaid | 'wait' | Exclude<Found, 'unpaid'> | 'past';

const steps: { [P in Place]: Record<Case, Steps[P]> } = {
  follow: {
    free: 'cancel',
    ask: 'ask',
    leave: 'leave',
    wait: 'wait',
    paid: 'tell',
    over: 'tell',
    silent: 'wait',
    nameless: 'wait',
    past: 'wait',
  },
  menu: {
    free: 'cancel',
    ask: 'leave',
    leave: 'leave',
    wait: 'leave',
    paid: 'tell',
    over: 'tell',
    silent: 'leave',
    nameless: 'leave',
    past: 'leave',
  },
  checkout: {
    free: 'cancel',
    ask: 'ask',
    leave: 'leave',
    wait: 'wait',
    paid: 'tell',
    over: 'tell',
    silent: 'leave',
    nameless: 'leave',
    past: 'leave',
  },
  same: {
    free: 'pay',
    ask: 'pay',
    leave: 'pay',
    wait: 'wait',
    paid: 'lead',
    over: 'forget',
    silent: 'refuse',
    nameless: 'refuse',
    past: 'leave',
  },
  other: {
    free: 'cancel',
    ask: 'cancel',
    leave: 'cancel',
    wait: 'wait',
    paid: 'lead',
    over: 'tell',
    silent: 'refuse',
    nameless: 'leave',
    past: 'leave',
  },
};

/** More milliseconds than any shop waits for a payment. */
const longestWait = 30 * 60_000;

interface Order {
  state: OrderState;
  isParty: boolean;
  /** Time of the request. Unknown for orders of earlier versions. */
  madeAt?: number;
  /** The customer has just come back from a payment, or opened the app again. */
  mayBePaid?: boolean;
}

/** What becomes of an order that is still unpaid. Only its master decides about a group's order. */
export function ifUnpaid({ state, isParty }: Order): Unpaid {
  const { ifUnpaid: usual } = orderStates[state];
  return usual === 'free' && isParty ? 'ask' : usual;
}

export function nextStep<P extends Place>(
  place: P,
  order: Order,
  found: Found,
  now: number,
): Steps[P] {
  if (found === 'unpaid') {
    const usual = ifUnpaid(order);
    // Whoever is at the checkout doesn't wait for a payment that seems to have failed.
    const isPatient = usual === 'ask' || place === 'follow' || place === 'menu';
    return steps[place][order.mayBePaid && usual !== 'leave' && isPatient ? 'wait' : usual];
  }
  const { isUnfound } = orderStates[order.state];
  const isOld = isUnfound || Math.abs(now - (order.madeAt ?? now)) > longestWait;
  const isPast = found === 'nameless' && isOld;
  return steps[place][isPast ? 'past' : found];
}
