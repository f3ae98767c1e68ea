import { askModal, tell, waiting } from '#/adapter/feedback';
import { Navigator } from '#/adapter/navigate';
import { askAgainIfBusy, isLost, isTurnedAway } from '#/api/client';
import { getOrderStatus, openCupboard, postCancelOrder } from '#/api/order';
import { requestType } from '#/api/records/invoice';
import type { OrderRecord } from '#/api/records/order';
import { routes } from '#/config/routes';
import { url } from '#/framework/address';
import { InvoiceInProgress } from '#/store/invoiceInProgress';
import { getLang, refundTypeRouter } from '#/store/orderConstants';
import { standingOf } from '#/store/orders/orderStanding';
import { orderTexts } from '#/texts/order';

// Actions shared by the order cards and the order pages.

/** For an order of drinks and goods, this asks for a refund of the drinks. */
export const openRefundApply = ({ id, no, orderType, is_takeaway }: OrderRecord) =>
  Navigator.to(
    url(routes.refundApply, {
      orderId: id,
      pagefrom: orderType === 'goods' ? refundTypeRouter.SHOPPING_MALL : refundTypeRouter.ZOLVEA,
      orderNo: no,
      isTake: is_takeaway,
    }),
  );

/** The answers name what they do, because "Cancel" could also mean the order. */
export const askToCancel = () =>
  askModal({
    content: getLang().cancel_order_notice,
    cancelText: orderTexts.keepOrder,
    confirmText: getLang().take_order_cancel,
  });

/** If the server's answer is lost, the order's status tells whether it was cancelled. */
export async function sendCancellation(cancellation: Parameters<typeof postCancelOrder>[0]) {
  const answer = await postCancelOrder(cancellation);
  const isOver = isLost(answer.code) && (await standingOf(cancellation)) === 'over';
  return isOver ? { ...answer, code: 0 } : answer;
}

export function openInvoice({ no }: OrderRecord) {
  InvoiceInProgress.openInvoiceData = { orderNoA: [no], orderType: requestType.teaOrder };
  InvoiceInProgress.successRoute = '1';
  Navigator.to(routes.invoiceOpen);
}

/** Invoices for department store goods start from a list of orders. */
export function openMallInvoices() {
  InvoiceInProgress.successRoute = '1';
  Navigator.to(url(routes.orderInvoiceList, { type: 'mart' }));
}

/** Returns false for an order without a shop, which can't be rated. */
export function openRating(
  page: typeof routes.evaluation | typeof routes.evaluationDetail,
  { id: orderId, shop, is_takeaway: isTakeaway, delivery }: OrderRecord,
) {
  if (!shop) return false;
  const { id: shopId, name: shopName } = shop;
  Navigator.to(url(page, { shopName, shopId, isTakeaway, orderId, company: delivery?.company }));
  return true;
}

export function openLogistics({ orderLogisticsVO }: Pick<OrderRecord, 'orderLogisticsVO'>) {
  const { shippingCode = '', shippingNo = '' } = orderLogisticsVO ?? {};
  Navigator.to(url(routes.logisticsDetails, { shippingCompanyCode: shippingCode, shippingNo }));
}

async function unlock({ id: orderId, no, shop }: OrderRecord) {
  const { code } = await openCupboard({ orderId, shopId: shop?.id ?? '' });
  if (code === 0 || isTurnedAway(code)) return code === 0;
  // The door may have opened although the response was lost.
  const { data } = await askAgainIfBusy(() => getOrderStatus(no));
  return data?.order_status === 'TRADE_CLOSED';
}

/** Opens the locker if the customer confirms standing there. Resolves to whether it is open. */
export async function openLocker(order: OrderRecord): Promise<boolean> {
  const texts = getLang();
  const isThere = await askModal({
    title: texts.take_cupboard_title,
    content: texts.take_confirm_closed_cupboard,
    confirmText: texts.common_ensure,
  });
  if (!isThere) return false;
  const isOpen = await waiting(texts.common_loading, unlock(order));
  if (!isOpen) tell(texts.common_reload_failed);
  return isOpen;
}
