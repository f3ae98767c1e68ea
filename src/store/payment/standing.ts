import { asksForLogin, isBusy } from '#/api/client';
import { rest } from '#/utils/asyncUtil';

/** Payment status according to the server; undefined if it didn't say. */
export type Standing = 'paid' | 'unpaid' | 'over' | undefined;
export type LookUp = () => Promise<Standing>;

interface Patience {
  /** Maximum number of requests. */
  times: number;
  /** Milliseconds between requests. */
  pause: number;
}

/** Whether a response says nothing about the order: busy server, or expired session. */
export const isSilent = (code: unknown) => isBusy(code) || asksForLogin(code);

/** Code for an order that was cancelled or has expired, and can't be paid any more. */
export const orderIsOver = 1160;

/** Milliseconds after a start in which the server may still hear of money that was paid before. */
const arrival = 30_000;

/** Milliseconds between two looks meanwhile. */
export const moneyPause = 2000;

/** Whether money may be on its way, after the customer has come back from a payment. */
export const mayArrive = (backAt = 0, within = arrival) => Math.abs(Date.now() - backAt) < within;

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
