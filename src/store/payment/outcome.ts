import { isAppInView, onReturn } from '#/platform/appReturn';
import { rest } from '#/utils/asyncUtil';
import type { Purchase } from './purchase';
import { type PaymentResult, resultOf } from './result';
import { type LookUp, patience, untilPaid } from './standing';

/** Result if the other app sends no answer. The customer may have paid all the same. */
export const unheard = resultOf({ isPaid: false, isCancelled: true });

/**
 * Whether to open a payment app. Phones don't show it while the customer is in another one, as for a call, and it would
 * never answer. So it opens when they are back, but after a minute only with another tap: by then, the order may be over
 * or paid elsewhere.
 */
export async function isStillWanted(isWanted: Purchase['isWanted']): Promise<boolean> {
  const askedAt = Date.now();
  while (!isAppInView()) await rest(300);
  return isWanted?.() !== false && Date.now() - askedAt < 60_000;
}

/**
 * Waits for a payment in another app. If the customer comes back without an answer from it, the
 * server is asked. Payments that it doesn't confirm in time end as `unheard`.
 */
export function paymentOutcome(
  payment: Promise<PaymentResult>,
  lookUp: LookUp,
  /** False until the other app is opened: whoever comes back before that hasn't been there. */
  isOpen = () => true,
): Promise<PaymentResult> {
  return new Promise((resolve) => {
    let isOver = false;
    const end = (result: PaymentResult) => {
      isOver = true;
      returns.remove();
      resolve(result);
    };
    const askServer = async () => {
      returns.remove();
      // The other app's answer may arrive at the same time.
      await rest(patience.unheard.pause);
      const isPaid = await untilPaid(lookUp, patience.unheard, () => isOver);
      if (!isOver) end(isPaid ? resultOf({ isPaid }) : unheard);
    };
    const returns = onReturn(() => {
      if (isOpen()) void askServer();
    });
    void payment.then(end);
  });
}
