import { type ApiResponse, asksForLogin, isBusy } from '#/api/client';
import { getIsOrderPay } from '#/api/order';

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

/** Looks up whatever has the number of an order. */
export async function standingOfNumber(orderNo: string): Promise<Standing> {
  const { code } = await getIsOrderPay(orderNo);
  if (code === 0) return 'paid';
  return isSilent(code) ? undefined : 'unpaid';
}

export const rest = (ms: number) => new Promise<void>((resolve) => setTimeout(resolve, ms));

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

/**
 * For a change that may be asked for twice. An answer that was lost is no refusal: asked again, the server says how it
 * stands.
 */
export async function surely<T>(ask: () => Promise<ApiResponse<T>>) {
  const answer = await ask();
  if (!isBusy(answer.code)) return answer;
  await rest(1000);
  return ask();
}
