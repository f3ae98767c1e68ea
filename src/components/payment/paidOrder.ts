import { Navigator } from '#/adapter/navigate';
import { UiFeedback } from '#/adapter/uiFeedback';
import { checkJoinPartyActivity } from '#/api/party';
import { localStorageKeys as keys } from '#/config/names';
import { routes } from '#/config/routes';
import { url } from '#/framework/address';
import { switchTab } from '#/framework/stack';
import { setStorage } from '#/platform/storageUtil';
import { getLang } from '#/store/orderConstants';
import { makeOrderInfo } from '#/store/orders/makeOrderInfo';
import { type NumberedOrder, openOrders } from '#/store/orders/openOrders';
import { currentOrders } from './unpaidOrder';

/** Tells that an order is paid, whose goods leave the bag. */
export async function tellPaid(order: NumberedOrder) {
  await openOrders.hear(order, 'paid');
  const made = await makeOrderInfo.find();
  if (made?.orderNo === order.orderNo) await makeOrderInfo.keep({ ...made, isPaySuccess: true });
  void UiFeedback.showToast({ title: getLang('common').common_pay_success ?? '', icon: 'success' });
}

export async function openCurrentOrders(isPaid = false) {
  const isOpen = await switchTab(currentOrders).then(
    () => true,
    () => false,
  );
  if (isPaid) await setStorage(keys.isShowReminder, isOpen || '');
}

/** Whether a paid group order can take part in a draw that refunds its price. */
export async function mayDraw(orderNo: string) {
  const { code, data } = await checkJoinPartyActivity(orderNo);
  return code === 0 && !!data?.allow_click;
}

/** `id` is the number of the group order. */
export const openDraw = (no: string, id?: string) =>
  Navigator.reset(url(routes.partyActivity, { no, ...(id && { id }) }));
