import { UiFeedback } from '#/adapter/uiFeedback';
import { getOrderDetail } from '#/api/order';
import { LangStore } from '#/lang/langStore';
import { leftToPay } from '#/rules/orders/priceLines';
import { checkoutTexts } from '#/texts/checkout';
import { minus } from '#/utils/decimalMath';
import type { Answer } from './CheckoutQuestions';
import type { Checkout } from './context';

/**
 * Asks what to do after gift cards have paid a part and the customer has cancelled the rest.
 * "yes" pays the rest, "no" cancels the order and returns the money.
 */
export async function askForRest(orderNo: string, { stores, isInView }: Checkout): Promise<Answer> {
  const { data } = await getOrderDetail(orderNo);
  const order = data?.orderInfo;
  const rest = order ? leftToPay(order) : 0;
  if (!order || rest <= 0 || !isInView()) return 'close';
  const { shoppingBagStore: bags } = stores;
  return new Promise((resolve) => {
    void UiFeedback.showModal({
      content: LangStore.template(checkoutTexts.partPaid, {
        paid: bags.money(minus(order.payment, rest)),
        rest: bags.money(rest),
      }),
      confirmText: checkoutTexts.partGoOn,
      cancelText: checkoutTexts.partGiveBack,
      onConfirmPress: () => resolve('yes'),
      onCancelPress: (isPressed) => resolve(isPressed ? 'no' : 'close'),
    });
  });
}
