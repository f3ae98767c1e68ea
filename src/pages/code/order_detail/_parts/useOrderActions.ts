import { useRef, useState } from 'react';
import { askModal, tell, waiting } from '../../../../adapter/feedback';
import { LogReporter } from '../../../../adapter/logReporter';
import { Navigator } from '../../../../adapter/navigate';
import { track } from '../../../../api/analytics';
import { openCupboard, postCheckDone, postOrderReminder } from '../../../../api/order';
import type { OrderRecord } from '../../../../api/records/order';
import { IEventName } from '../../../../config/analyticsEvents';
import { colors } from '../../../../config/colors';
import { routes } from '../../../../config/routes';
import { url } from '../../../../framework/address';
import { getLang } from '../../../../store/orderConstants';
import { type OrderStateButtonId, OrderStateProvider } from '../../_order/orderState';
import { OrderUtil } from '../../_order/orderUtil';
import { PaymentPresenter } from '../../_order/PaymentPresenter';

/** What the page does for its head. */
export interface OrderPage {
  /** Asks anew how the order stands; with `showLoading`, the customer is shown that it does. */
  onRefreshData: (showLoading?: boolean) => Promise<unknown>;
  onWalletPay: () => void;
  onCancelOrder: () => void;
  onOpenCupboardModal: () => void;
  onShowPositiveOrder: () => void;
  onReminderOrder: () => void;
  onPickupTeaCode: () => void;
  openInvoiceExplainModal: () => void;
}

/** False: nothing was done. */
type Action = () => unknown;

export const trackClick = (clickType: string) =>
  track(IEventName.CLICK_ORDER_DETAIL_BUTTON, '订单详情按钮点击', { clickType });

const loading = <T>(answer: Promise<T>) => waiting(getLang().common_loading, answer);

async function pay({ id, no, client, spell_unique_id }: OrderRecord, page: OrderPage) {
  if (OrderStateProvider.isDifferentClientPay({ client })) {
    tell(getLang().take_order_unpay);
    return false;
  }
  const end = await PaymentPresenter.orderPay(String(id), no, spell_unique_id);
  if (end === 'ZOLVEA') page.onWalletPay();
  // Whatever came of it, the server may know more by now.
  else await page.onRefreshData(false);
}

async function confirmPickUp({ no }: OrderRecord, page: OrderPage) {
  const { code, msg } = await loading(postCheckDone(no));
  const { take_btn_check_done, common_request_error } = getLang();
  tell(code === 0 ? take_btn_check_done : msg || common_request_error);
  if (code === 0) await page.onRefreshData(false);
}

async function openLocker({ id, shop }: OrderRecord, page: OrderPage) {
  const { take_cupboard_title, take_confirm_closed_cupboard, common_ensure, common_cancel } =
    getLang();
  const isThere = await askModal({
    title: take_cupboard_title,
    content: take_confirm_closed_cupboard,
    confirmText: common_ensure,
    confirmColor: colors.gold,
    cancelText: common_cancel,
    cancelColor: colors.ink,
  });
  if (!isThere) return;
  const { code } = await loading(openCupboard({ orderId: id, shopId: shop?.id ?? 0 }));
  if (code !== 0) return tell(getLang().common_reload_failed);
  trackClick('CUPBOARD_NUM');
  page.onOpenCupboardModal();
}

const rated = ({ id, shop, is_takeaway, delivery }: OrderRecord) => ({
  shopName: shop?.name,
  shopId: shop?.id,
  isTakeaway: is_takeaway,
  orderId: id,
  company: delivery?.company,
});

/** What each button of the order does. One thing at a time: the second tap of two does nothing. */
export function useOrderActions(order: OrderRecord, page: OrderPage) {
  const isBusy = useRef(false);
  const [alreadyReminded, setAlreadyReminded] = useState(false);

  const actions: Partial<Record<OrderStateButtonId, Action>> = {
    IMMEDIATE_PAY: () => pay(order, page),
    CANCEL_ORDER: page.onCancelOrder,
    CONFIRM_PICK_UP_TEA: () => confirmPickUp(order, page),
    OPEN_CUPBOARD: () => openLocker(order, page),
    EVALUATION: () => !!order.shop && Navigator.to(url(routes.evaluation, rated(order))),
    LOOK_EVALUATION: () => !!order.shop && Navigator.to(url(routes.evaluationDetail, rated(order))),
    ORDER_AGAIN: () => OrderUtil.oneMoreOrder(order, null),
    REFUND_DETAIL: () => Navigator.to(url(routes.refundCause, { orderNo: order.no })),
    MAKE_TEA_PROGRESS: page.onShowPositiveOrder,
    REMINDER_ORDER: async () => {
      const { code, msg } = await loading(postOrderReminder(order.no));
      if (code !== 0) return tell(msg || getLang().common_request_error);
      setAlreadyReminded(true);
      page.onReminderOrder();
    },
    PICK_UP_TEA_CODE: page.onPickupTeaCode,
    INVOICE_INTRODUCE: page.openInvoiceExplainModal,
  };

  const dispatch = async (id: OrderStateButtonId) => {
    if (isBusy.current) return;
    isBusy.current = true;
    try {
      if ((await actions[id]?.()) !== false) trackClick(id);
    } catch (error) {
      void LogReporter.script(error, 'pages/code/order_detail/index#header', { id });
    } finally {
      isBusy.current = false;
    }
  };
  return { dispatch, alreadyReminded };
}
