import { asksForLogin, isBusy } from '#/api/client';
import { rest } from '#/utils/asyncUtil';

/** How what was bought stands with the server; undefined: it didn't say. */
export type Standing = 'paid' | 'unpaid' | 'over' | undefined;
export type LookUp = () => Promise<Standing>;

interface Patience {
  /** So often the server is asked, … */
  times: number;
  /** … with so many milliseconds between. */
  pause: number;
}

/** Nobody learns how it stands from such an answer. */
export const isSilent = (code: unknown) => isBusy(code) || asksForLogin(code);

/** Nobody can pay the order any more, nor has anybody: it was cancelled, or took too long. */
export const orderIsOver = 1160;

/** Asks until the server has the money, and answers whether it does. */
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
