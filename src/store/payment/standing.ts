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
export const arrival = {
  /** After the customer came back from paying for drinks or goods, or opened the app again. */
  order: 10_000,
  /** The same for a purchase outside the bag. */
  purchase: 30_000,
  /** After the payment for such a purchase began, whatever has happened since. */
  atMost: 30 * 60_000,
};

export const mayArrive = (since: number | undefined, within: number) =>
  Math.abs(Date.now() - (since ?? 0)) < within;

/** Milliseconds between two looks whether money has arrived. */
export const moneyPause = 2000;

interface Patience {
  /** Maximum number of requests. */
  times: number;
  /** Milliseconds between requests. */
  pause: number;
}

/** How often the server is asked for the money while the customer sees a loading sign. */
export const patience = {
  /** The payment app hasn't said how the payment has ended. */
  unheard: { times: 5, pause: moneyPause },
  /** The customer says that they have paid. */
  claimed: { times: 15, pause: moneyPause },
  /** They have paid, and can't go on before the server knows. */
  needed: { times: 30, pause: 1000 },
  /** They have paid for what they won in a flash sale, and go on in any case. */
  won: { times: 10, pause: 1000 },
};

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
