import { askModal } from '#/adapter/feedback';
import type { OrderDetail } from '#/api/records/order';
import { routes } from '#/config/routes';
import { url } from '#/framework/address';
import { LangStore } from '#/lang/langStore';
import type { OpenOrder } from '#/store/openOrders';
import { checkoutTexts } from '#/texts/checkout';
import { timeFormat } from '#/utils/timeUtils';

export const currentOrders = url(routes.code, { page: 'current' });

/** Says that an order waits for its payment, and until when if the server has told. */
export function payableUntil({ orderInfo, storeOrderInfo }: Partial<OrderDetail> = {}) {
  const seconds = Number((orderInfo ?? storeOrderInfo)?.cancelCountdown ?? 0);
  const time = timeFormat(Date.now() + seconds * 1000, 'HH:mm');
  return seconds ? LangStore.template(checkoutTexts.payUntil, { time }) : checkoutTexts.payWaits;
}

/** The page where an earlier order can be paid. Those of groups are paid from the list of orders. */
export function pageToPay({ kind, orderNo, isParty }: OpenOrder) {
  if (kind !== 'a') return url(routes.mallOrderDetail, { orderNo });
  return isParty ? currentOrders : url(routes.teaOrderDetail, { orderNo });
}

/** Lets the customer choose whether to pay an earlier order or to cancel it. */
export async function offerToPay(
  content: string,
  { onPay, onCancel }: { onPay: () => void; onCancel: () => void },
) {
  const isWanted = await askModal({
    content,
    confirmText: checkoutTexts.leftPay,
    cancelText: checkoutTexts.partGiveBack,
  });
  if (isWanted) onPay();
  else if (isWanted === false) onCancel();
}
