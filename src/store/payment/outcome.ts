import { onReturn } from '#/platform/appReturn';
import { rest } from '#/utils/asyncUtil';
import { type PaymentResult, resultOf } from './result';
import { type LookUp, untilPaid } from './standing';

/** Nobody said how it ended. The customer may have paid all the same. */
export const unheard = resultOf({ isPaid: false, isCancelled: true });

const patience = { times: 5, pause: 2000 };

/**
 * The end of a payment in another app. A customer can come back without that app's answer, though they paid: then
 * the server knows. What isn't paid after a while ends as `unheard`.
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
      // The app's own answer comes at the same time.
      await rest(patience.pause);
      const isPaid = await untilPaid(lookUp, patience, () => isOver);
      if (!isOver) end(isPaid ? resultOf({ isPaid }) : unheard);
    };
    const returns = onReturn(() => void askServer());
    void payment.then(end);
  });
}
