import { askModal } from '#/adapter/feedback';
import { getOrderDetail } from '#/api/order';
import { LangStore } from '#/lang/langStore';
import { leftToPay } from '#/rules/orders/priceLines';
import { checkoutTexts } from '#/texts/checkout';
import { minus } from '#/utils/decimalMath';
import type { Checkout } from './context';

/**
 * Asks what to do after gift cards have paid a part and the customer has cancelled the rest.
 * True pays the rest, false cancels the order and returns the money.
 */
export async function askForRest(orderNo: string, { stores, isInView }: Checkout) {
  const { data } = await getOrderDetail(orderNo);
  const order = data?.orderInfo;
  const rest = order ? leftToPay(order) : 0;
  if (!order || rest <= 0 || !isInView()) return undefined;
  const { shoppingBagStore: bags } = stores;
  return askModal({
    content: LangStore.template(checkoutTexts.partPaid, {
      paid: bags.money(minus(order.payment, rest)),
      rest: bags.money(rest),
    }),
    confirmText: checkoutTexts.partGoOn,
    cancelText: checkoutTexts.partGiveBack,
  });
}
