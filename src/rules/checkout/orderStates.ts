/*
 * What the app knows of an order until the customer has heard how it ended. Each part of the app reports
 * events, and nobody else changes the state. `docs/payments.md` shows the same tables.
 */

interface Meaning {
  /** Its goods are still in the bag. They leave it once the order is paid, or waits in the list. */
  isInBag: boolean;
  /** A tap on "pay" for the same goods pays this order, instead of making another one. */
  isResumed: boolean;
  /** Set once the order has ended. It is kept until the customer has heard so. */
  ended?: 'paid' | 'over';
  /** The server has had no such order for long enough, but may still have its request in a queue. */
  isUnfound?: boolean;
  /**
   * Unpaid, it stands in the customer's way: it holds coupons, a balance, stock or a limit. "free":
   * nobody is paying it, so the app cancels it. "ask": the customer hears of it, and decides.
   */
  ifUnpaid: 'leave' | 'free' | 'ask';
  /** The states that follow. Other events don't change this one. */
  after: Partial<Record<OrderEvent, OrderState | 'forgotten'>>;
}

export type OrderState =
  | 'asked'
  | 'lost'
  | 'made'
  | 'paying'
  | 'declined'
  | 'waiting'
  | 'listed'
  | 'paid'
  | 'paidLate'
  | 'missing'
  | 'unsent'
  | 'freed';

export type OrderEvent =
  /** The server has told the order's number, in its response or in the list of orders. */
  | 'answered'
  /** The response is lost, and the server can't tell yet whether there is an order. */
  | 'unanswered'
  /** A payment begins, in any window of the app. */
  | 'opened'
  /** The payment has failed, or hasn't begun. */
  | 'failed'
  /** The customer has cancelled the payment, or the server refuses to begin it again. They stay at the checkout. */
  | 'declined'
  /** The customer has read that the order waits for its payment. */
  | 'told'
  /** The customer leaves the order to the list of orders. Its goods leave the bag. */
  | 'putOff'
  /** Nobody hears how the payment ends: the app was closed, or the payment app hasn't answered. */
  | 'interrupted'
  /** The server has the money. */
  | 'paid'
  /** The server knows no such order, but may still have its request in a queue. */
  | 'unfound'
  /** The order was cancelled, or refused. */
  | 'over'
  /** The app has cancelled the order by itself, so that what was chosen for it counts again. */
  | 'freed'
  /** The customer knows how the order has ended. */
  | 'heard';

const ends = { paid: 'paid', over: 'forgotten', freed: 'freed' } as const;

export const orderStates: Record<OrderState, Meaning> = {
  asked: {
    isInBag: true,
    isResumed: true,
    ifUnpaid: 'free',
    after: { answered: 'made', unanswered: 'lost', unfound: 'unsent', ...ends },
  },
  lost: {
    isInBag: true,
    isResumed: true,
    ifUnpaid: 'ask',
    after: {
      opened: 'paying',
      declined: 'declined',
      told: 'waiting',
      unfound: 'missing',
      ...ends,
      over: 'missing',
    },
  },
  made: {
    isInBag: true,
    isResumed: true,
    ifUnpaid: 'free',
    after: { opened: 'paying', declined: 'declined', told: 'waiting', putOff: 'listed', ...ends },
  },
  paying: {
    isInBag: true,
    isResumed: true,
    ifUnpaid: 'leave',
    after: {
      failed: 'made',
      declined: 'declined',
      told: 'waiting',
      putOff: 'listed',
      interrupted: 'waiting',
      ...ends,
    },
  },
  declined: {
    isInBag: true,
    isResumed: false,
    ifUnpaid: 'free',
    after: { opened: 'paying', told: 'waiting', putOff: 'listed', ...ends },
  },
  waiting: {
    isInBag: true,
    isResumed: true,
    ifUnpaid: 'ask',
    after: { opened: 'paying', declined: 'declined', putOff: 'listed', ...ends },
  },
  listed: {
    isInBag: false,
    isResumed: false,
    ifUnpaid: 'ask',
    after: { paid: 'paidLate', over: 'forgotten', freed: 'forgotten' },
  },
  paid: {
    isInBag: false,
    isResumed: false,
    ended: 'paid',
    ifUnpaid: 'leave',
    after: { heard: 'forgotten' },
  },
  paidLate: {
    isInBag: false,
    isResumed: false,
    ended: 'paid',
    ifUnpaid: 'leave',
    after: { heard: 'forgotten' },
  },
  missing: {
    isInBag: true,
    isResumed: false,
    isUnfound: true,
    ifUnpaid: 'leave',
    after: { answered: 'waiting', paid: 'paid', heard: 'unsent' },
  },
  unsent: {
    isInBag: true,
    isResumed: false,
    isUnfound: true,
    ifUnpaid: 'leave',
    after: { answered: 'waiting', ...ends },
  },
  freed: {
    isInBag: true,
    isResumed: false,
    ended: 'over',
    ifUnpaid: 'leave',
    after: { heard: 'forgotten' },
  },
};

export const stateAfter = (state: OrderState, event: OrderEvent): OrderState | 'forgotten' =>
  orderStates[state].after[event] ?? state;
