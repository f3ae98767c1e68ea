import { getIsOrderPay } from '#/api/order';
import { onReturn } from '#/platform/appReturn';
import { type PaymentResult, resultOf } from './result';

/** Nobody said how it ended. The customer may have paid all the same. */
export const unheard = resultOf({ isPaid: false, isCancelled: true });

/** How often the server is asked, and the milliseconds before each time. */
const times = 5;
const pause = 2000;

const rest = () => new Promise<void>((resolve) => setTimeout(resolve, pause));

/**
 * The end of a payment in another app. A customer can come back without that app's answer, though they paid: then
 * the server knows. What isn't paid after a while ends as `unheard`.
 */
export function paymentOutcome(
  payment: Promise<PaymentResult>,
  orderId: number | string,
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
      for (let time = 0; time < times; time += 1) {
        await rest();
        if (isOver) return;
        if ((await getIsOrderPay(orderId)).code === 0) return end(resultOf({ isPaid: true }));
      }
      end(unheard);
    };
    const returns = onReturn(() => void askServer());
    void payment.then(end);
  });
}
