import { useRef, useState } from 'react';
import { tell, waiting } from '#/adapter/feedback';
import { LogReporter } from '#/adapter/logReporter';
import { Navigator } from '#/adapter/navigate';
import { track } from '#/api/analytics';
import { postCheckDone, postOrderReminder } from '#/api/order';
import type { OrderRecord } from '#/api/records/order';
import { asMember } from '#/components/login/asMember';
import { IEventName } from '#/config/analyticsEvents';
import { routes } from '#/config/routes';
import { url } from '#/framework/address';
import { OrderStateProvider } from '#/pages/code/_order/orderState';
import { OrderUtil } from '#/pages/code/_order/orderUtil';
import { PaymentPresenter } from '#/pages/code/_order/PaymentPresenter';
import { openLocker, openLogistics, openRating } from '#/pages/code/_order/sharedActions';
import type { OrderStateButtonId } from '#/rules/orders/buttons';
import { useStores } from '#/store/context';
import { getLang } from '#/store/orderConstants';

/** Functions of the page that its header calls. */
export interface OrderPage {
  /** Reloads the order. `showLoading` shows a loading message meanwhile. */
  onRefreshData: (showLoading?: boolean) => Promise<unknown>;
  onCancelOrder: () => void;
  onOpenCupboardModal: () => void;
  onShowPositiveOrder: () => void;
  onReminderOrder: () => void;
  onPickupTeaCode: () => void;
  openInvoiceExplainModal: () => void;
}

/** Returns false if nothing was done; the tap isn't tracked then. */
type Action = () => unknown;

export const trackClick = (clickType: string) =>
  track(IEventName.CLICK_ORDER_DETAIL_BUTTON, '订单详情按钮点击', { clickType });

const loading = <T>(answer: Promise<T>) => waiting(getLang().common_loading, answer);

async function pay(order: OrderRecord, page: OrderPage) {
  if (OrderStateProvider.isDifferentClientPay(order)) {
    tell(getLang().take_order_unpay);
    return false;
  }
  await PaymentPresenter.orderPay(order);
  // The order may have changed even if the payment failed.
  await page.onRefreshData(false);
}

async function confirmPickUp({ no }: OrderRecord, page: OrderPage) {
  const { code, msg } = await loading(postCheckDone(no));
  const { take_btn_check_done, common_request_error } = getLang();
  tell(code === 0 ? take_btn_check_done : msg || common_request_error);
  if (code === 0) await page.onRefreshData(false);
}

async function collect(order: OrderRecord, page: OrderPage) {
  if (!(await openLocker(order))) return;
  trackClick('CUPBOARD_NUM');
  page.onOpenCupboardModal();
}

/** Actions of the order's buttons. Taps are ignored while an action is in progress. */
export function useOrderActions(order: OrderRecord, page: OrderPage) {
  const { user } = useStores();
  const isBusy = useRef(false);
  const [alreadyReminded, setAlreadyReminded] = useState(false);

  const actions: Partial<Record<OrderStateButtonId, Action>> = {
    IMMEDIATE_PAY: () => pay(order, page),
    CANCEL_ORDER: page.onCancelOrder,
    CONFIRM_PICK_UP_TEA: () => confirmPickUp(order, page),
    OPEN_CUPBOARD: () => collect(order, page),
    EVALUATION: () => openRating(routes.evaluation, order),
    LOOK_EVALUATION: () => openRating(routes.evaluationDetail, order),
    ORDER_AGAIN: () => OrderUtil.oneMoreOrder(order, null),
    REFUND_DETAIL: () => Navigator.to(url(routes.refundCause, { orderNo: order.no })),
    MAKE_TEA_PROGRESS: page.onShowPositiveOrder,
    REMINDER_ORDER: async () => {
      const { code, msg } = await loading(postOrderReminder(order.no));
      if (code !== 0) return tell(msg || getLang().common_request_error);
      setAlreadyReminded(true);
      page.onReminderOrder();
    },
    LOGISTICS: () => openLogistics(order),
    PICK_UP_TEA_CODE: page.onPickupTeaCode,
    INVOICE_INTRODUCE: page.openInvoiceExplainModal,
  };

  const dispatch = async (id: OrderStateButtonId) => {
    if (isBusy.current) return;
    isBusy.current = true;
    try {
      await asMember(user, async () => {
        if ((await actions[id]?.()) !== false) trackClick(id);
      });
    } catch (error) {
      void LogReporter.script(error, 'pages/code/order_detail/index#header', { id });
    } finally {
      isBusy.current = false;
    }
  };
  return { dispatch, alreadyReminded };
}
