import type { OrderRecord } from '#/api/records/order';
import { isToday, serverTime } from '#/api/serverTime';
import type { Texts } from '#/lang/texts';
import {
  type OrderStateButton,
  type OrderStateButtonId,
  OrderStateButtonVOs,
} from '#/rules/orders/buttons';
import {
  type ByDrinksState,
  isOver,
  type OrderStateVO,
  ownStatus,
} from '#/rules/orders/orderState';
import { getDateObject } from '#/utils/timeUtils';

interface Step {
  /** Images for a step that is reached, and for one that isn't. */
  icons: [current: string, other: string];
  text: keyof Texts<'code'>;
}

const step = (current: string, other: string, text: Step['text']): Step => ({
  icons: [`/img/code/detail/${current}.png`, `/img/code/detail/${other}.png`],
  text,
});

export const ProgressSteps = {
  BUYER_PAY: step('ic_yixiadan_p2', 'ic_yixiadan_n2', 'take_status_palce_order'),
  WAIT_SELLER_SEND_GOODS: step('ic_zhizuozhong_p2', 'ic_zhizuozhong_n2', 'take_status_makeing'),
  WAIT_BUYER_CONFIRM_GOODS: step('ic_yiwancheng_p2', 'ic_yiwancheng_n2', 'take_status_can_order'),
  DELIVERY_MAKE_COMPLETED: step('ic_zhizuozhong_p2', 'ic_zhizuozhong_n2', 'take_make_done'),
  DISPATCHING_GOODS: step('ic_peisongzhong_p2', 'ic_peisongzhong_n2', 'take_status_delivery'),
  DELIVERY_CLOSED: step('ic_yiwancheng_p2', 'ic_yiwancheng_n2', 'take_status_reach'),
  CUSTOM_REQUEST_REFUND: step(
    'ic_shenqingtuikuan_p2',
    'ic_shenqingtuikuan_n2',
    'take_btn_apply_rfd',
  ),
  WAIT_EXAMINE: step('ic_tuikuanzhong_p2', 'ic_tuikuanzhong_n2', 'take_refunding'),
  FULL_REFUND: step('ic_yiwancheng_p2', 'ic_yiwancheng_n2', 'take_status_rfd_success'),
  REFUSED: step('ic_tuikuanshibai_p', 'ic_kequcha_n', 'take_status_rfd_fail'),
  CUPBOARD_BUYER_CONFIRM: step('ic_quchagui_p2', 'ic_quchagui_n2', 'take_status_can_order'),
};

interface Progress {
  statusList: Step[];
  /** Index of the current step; -1 if all are done. */
  activeIndex: number;
}

const refundStatuses: unknown[] = ['WAIT_EXAMINE', 'FULL_REFUND', 'REFUSED'];

/** Whether the header shows the refund. If not, `RefundEntry` leads to it. */
export const isAboutRefund = (order: OrderRecord, { statusType }: OrderStateVO) =>
  isToday(order.created_at) && refundStatuses.includes(statusType);

function refundProgress({ order_refund_status: refund }: OrderRecord): Progress {
  const { CUSTOM_REQUEST_REFUND, WAIT_EXAMINE, REFUSED, FULL_REFUND } = ProgressSteps;
  const end = refund === 'REFUSED' ? REFUSED : FULL_REFUND;
  return {
    statusList: [CUSTOM_REQUEST_REFUND, WAIT_EXAMINE, end],
    activeIndex: refund === 'WAIT_EXAMINE' ? 1 : 2,
  };
}

/** Index of the step for a state of drinks. Without one, they count as ready or delivered. */
const places: ByDrinksState<number, 'WAIT_BUYER_PAY' | 'WAIT_BUYER_CONFIRM_GOODS' | 'CANCELED'> = {
  BUYER_PAY: 0,
  WAIT_SELLER_SEND_GOODS: 1,
  DELIVERY_MAKE_COMPLETED: 1,
  DISPATCHING_GOODS: 2,
  TRADE_CLOSED: -1,
};

function deliveryProgress(order: OrderRecord): Progress {
  const status = ownStatus(order);
  const { BUYER_PAY, DISPATCHING_GOODS, DELIVERY_CLOSED } = ProgressSteps;
  const isMade = status === 'DELIVERY_MAKE_COMPLETED';
  const making = ProgressSteps[isMade ? 'DELIVERY_MAKE_COMPLETED' : 'WAIT_SELLER_SEND_GOODS'];
  return {
    statusList: [BUYER_PAY, making, DISPATCHING_GOODS, DELIVERY_CLOSED],
    activeIndex: places[status ?? 'DELIVERY_CLOSED'] ?? 3,
  };
}

function pickupProgress({ order_status, cupboard }: OrderRecord): Progress {
  const activeIndex = places[order_status ?? 'WAIT_BUYER_CONFIRM_GOODS'] ?? 2;
  const isInCupboard = !!cupboard?.cupboard_no && activeIndex === 2;
  const { BUYER_PAY, WAIT_SELLER_SEND_GOODS } = ProgressSteps;
  const ready = isInCupboard ? 'CUPBOARD_BUYER_CONFIRM' : 'WAIT_BUYER_CONFIRM_GOODS';
  return { statusList: [BUYER_PAY, WAIT_SELLER_SEND_GOODS, ProgressSteps[ready]], activeIndex };
}

/** Buttons that have another place on the page. */
const elsewhere: OrderStateButtonId[] = [
  'OPEN_INVOICE',
  'REQUEST_REFUND',
  'RIDER_POSITION',
  'REMINDER_ORDER',
];

/** Buttons for the drinks alone, without regard to a refund. */
function ownButtons({ order_status, cupboard, is_comment }: OrderRecord): OrderStateButton[] {
  const vo = OrderStateButtonVOs;
  if (order_status === 'WAIT_BUYER_CONFIRM_GOODS') {
    return [cupboard?.cupboard_no ? vo.OpenCupboard : vo.ConfirmPickUpTea];
  }
  if (order_status === 'TRADE_CLOSED') return [is_comment ? vo.LookEvaluation : vo.Evaluation];
  return order_status === 'CANCELED' ? [vo.OrderAgain] : [];
}

/** Content of the header. `showTeaProgress` replaces refund buttons by those for the drinks. */
export function headerState(order: OrderRecord, state: OrderStateVO, showTeaProgress: boolean) {
  const { statusType: status } = state;
  const isOfToday = isToday(order.created_at);
  // Drinks ordered yesterday for today are still current.
  const isCurrent = isOfToday || !isOver(order);
  const isRefund = refundStatuses.includes(status);
  const isHere = isCurrent && !isRefund;
  const showCupboard = isHere && !!order.cupboard?.cupboard_no;
  const isOpen = !!status && status !== 'WAIT_BUYER_PAY' && status !== 'CANCELED';
  const buttons = (state.list?.buttons ?? []).filter(({ id }) =>
    id === 'REFUND_DETAIL' ? isAboutRefund(order, state) : !elsewhere.includes(id),
  );
  const progress = isRefund
    ? refundProgress(order)
    : order.is_takeaway
      ? deliveryProgress(order)
      : pickupProgress(order);
  return {
    isToday: isOfToday,
    showCupboard,
    showPickUp: isHere && !showCupboard && !order.is_takeaway && isOpen,
    showSteps: isOpen && (isCurrent || !!order.order_refund_status),
    buttons: showTeaProgress ? ownButtons(order) : buttons,
    ...progress,
  };
}

/** Whether the drinks take longer than predicted. */
export function isOverdue({ printedAt, predict_time }: OrderRecord) {
  if (!printedAt) return false;
  return serverTime() > getDateObject(printedAt).getTime() + (predict_time || 1) * 60_000;
}
