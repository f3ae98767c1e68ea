import { asksForLogin, isBusy } from '#/api/client';
import { rest } from '#/utils/asyncUtil';

/** Payment status according to the server; undefined if it didn't say. */
export type Standing = 'paid' | 'unpaid' | 'over' | undefined;
export type LookUp = () => Promise<Standing>;

/** Whether a response says nothing about the order: busy server, or expired session. */
export const isSilent = (code: unknown) => isBusy(code) || asksForLogin(code);

/** Code for an order that was cancelled or has expired, and can't be paid any more. */
export const orderIsOver = 1160;

/** Milliseconds in which money may still arrive from a payment whose end the app hasn't heard. */
const arrival = {
  /** Since the customer came back from paying for drinks or goods, or opened the app again. */
  orderBack: 10_000,
  /** The same for purchases outside the bag. */
  purchaseBack: 30_000,
  /** Since the payment for such a purchase began, whatever has happened meanwhile. */
  purchaseBegun: 30 * 60_000,
};

export const mayArrive = (since: keyof typeof arrival, at = 0) =>
  Math.abs(Date.now() - at) < arrival[since];

/** Milliseconds between two looks meanwhile. */
export const moneyPause = 2000;

interface Patience {
  /** Maximum number of requests. */
  times: number;
  /** Milliseconds between requests. */
  pause: number;
}

/** How long customers wait before a loading sign until the server has their money. */
export const patience = {
  /** The payment app hasn't said how the payment has ended. */
  unheard: { times: 5, pause: moneyPause },
  /** The customer says that they have paid. */
  claimed: { times: 15, pause: moneyPause },
  /** They have paid, and can't go on before the server knows. */
  needed: { times: 30, pause: 1000 },
  /** They have paid for what they won in a flash sale, and go on in any case. */
  won: { times: 10, pause: 1000 },
} satisfies Record<string, Patience>;

/** Asks the server repeatedly, and returns whether it has received the money. */
export async function untilPaid(
  lookUp: LookUp,
  { times, pause }: Patience,
  isOver = () => false,
): Promise<boolean> {
  for (let time = 0; time < times && !isOver(); time += 1) {
    if (time) await rest(pause);
    if ((await lookUp()) === 'paid') return true;
  }
  return false;
}
