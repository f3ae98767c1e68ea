/*
 * What the app knows of an order until it hears that the order is paid or over. Each part of the app
 * reports events, and nobody else changes the state. `docs/payments.md` shows the same table.
 */

interface Meaning {
  /** Its goods are still in the bag. They leave it once the order is paid, or waits in the list. */
  isInBag: boolean;
  /** A tap on "pay" for the same goods pays this order, instead of making another one. */
  isResumed: boolean;
  /**
   * Unpaid, it stands in the customer's way: it holds coupons, a balance, stock or a limit. "free":
   * nobody is paying it, so the app cancels it. "ask": the customer hears of it, and decides.
   */
  ifUnpaid: 'leave' | 'free' | 'ask';
  /** The states that follow. Other events don't change this one. */
  after: Partial<Record<OrderEvent, OrderState>>;
}

export type OrderState = 'asked' | 'lost' | 'made' | 'paying' | 'declined' | 'waiting' | 'listed';

export type OrderEvent =
  /** The server has told the order's number, in its response or in the list of orders. */
  | 'answered'
  /** The response is lost, and the server can't tell yet whether there is an order. */
  | 'unanswered'
  /** A payment begins, in any window of the app. */
  | 'opened'
  /** The payment has failed, or hasn't begun. */
  | 'failed'
  /** The customer has cancelled the payment, and stays at the checkout. */
  | 'declined'
  /** The customer has read until when the order can be paid. */
  | 'told'
  /** The customer leaves the order to the list of orders. Its goods leave the bag. */
  | 'putOff'
  /** The app starts, so that no payment is under way in it. */
  | 'started';

export const orderStates: Record<OrderState, Meaning> = {
  asked: {
    isInBag: true,
    isResumed: true,
    ifUnpaid: 'free',
    after: { answered: 'made', unanswered: 'lost' },
  },
  lost: {
    isInBag: true,
    isResumed: true,
    ifUnpaid: 'ask',
    after: { answered: 'waiting' },
  },
  made: {
    isInBag: true,
    isResumed: true,
    ifUnpaid: 'free',
    after: { opened: 'paying', declined: 'declined', told: 'waiting', putOff: 'listed' },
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
      started: 'waiting',
    },
  },
  declined: {
    isInBag: true,
    isResumed: false,
    ifUnpaid: 'free',
    after: { opened: 'paying', told: 'waiting', putOff: 'listed' },
  },
  waiting: {
    isInBag: true,
    isResumed: true,
    ifUnpaid: 'ask',
    after: { opened: 'paying', declined: 'declined', putOff: 'listed' },
  },
  listed: {
    isInBag: false,
    isResumed: false,
    ifUnpaid: 'ask',
    after: {},
  },
};

export const stateAfter = (state: OrderState, event: OrderEvent): OrderState =>
  orderStates[state].after[event] ?? state;
