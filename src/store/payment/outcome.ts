import { onReturn } from '#/platform/appReturn';
import { rest } from '#/utils/asyncUtil';
import { type PaymentResult, resultOf } from './result';
import { type LookUp, patience, untilPaid } from './standing';

/** Result if the other app sends no answer. The customer may have paid all the same. */
export const unheard = resultOf({ isPaid: false, isCancelled: true });

/**
 * Waits for a payment in another app. If the customer comes back without an answer from it, the
 * server is asked. Payments that it doesn't confirm in time end as `unheard`.
 */
export function paymentOutcome(
  payment: Promise<PaymentResult>,
  lookUp: LookUp,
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
    const returns = onReturn(() => void askServer());
    void payment.then(end);
  });
}
