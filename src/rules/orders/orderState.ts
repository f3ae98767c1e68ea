import type {
  OrderDelivery,
  OrderRecord,
  OrderRefund,
  OrderStatus,
  OrderWait,
  TeaOrderState,
} from '#/api/records/order';
import { isToday, serverTime } from '#/api/serverTime';
import { colors } from '#/config/colors';
import { orderTexts } from '#/texts/order';
import { getDateObject, timeFormat } from '#/utils/timeUtils';
import { type OrderStateButton, ServerButtonMap, OrderStateButtonVOs as vo } from './buttons';
import { filled, golden, type Key, type TextOf, text } from './texts';

export type OrderCategory = 'TEA_SELF_IMMEDIATE_TAKE' | 'TEA_TAKEAWAY_IMMEDIATE' | 'MALL';

export type OrderDisplayStatus =
  | NonNullable<TeaOrderState['order_status'] | TeaOrderState['order_refund_status']>
  /** A delivery that arrived today. */
  | 'DELIVERY_CLOSED'
  | 'WAIT_SEND_MALL'
  | 'CAN_PICK_MALL';

/** Texts and buttons for the state of an order, on its card and on its page. */
export interface OrderStateVO {
  status: TextOf;
  /** Missing if the app has no texts for the state. */
  statusType?: OrderDisplayStatus;
  list?: {
    tip?: TextOf;
    tipColor?: string;
    title?: TextOf;
    icon?: string;
    /** Icons that call, navigate or contact the service. */
    navigates?: OrderStateButton[];
    buttons?: OrderStateButton[];
  };
  /** Subtitle and tip may contain style marks, which `getTextInfo` reads. */
  detail?: { title?: TextOf; subtitle?: TextOf; tip?: TextOf };
  /** State of drinks that are ready or on their way while a refund for them is reviewed. */
  own?: OrderStateVO;
}

/** Stands for an empty tip. The order's card still shows its icons. */
export const noTip = 'none';
const nothing: TextOf = () => noTip;

type StateRows = Partial<Record<OrderDisplayStatus, OrderStateVO>>;

type DrinksState = NonNullable<TeaOrderState['order_status']>;
/** Values by the state of drinks. The compiler asks for each state's, unless it is in `Without`. */
export type ByDrinksState<Value, Without extends DrinksState> = Partial<
  Record<OrderDisplayStatus, Value>
> &
  Record<Exclude<DrinksState, Without>, Value>;

/** The orders tab shows the pickup number or the rider only beside a tip, so each state under way must name one. */
type DrinksRows<Without extends DrinksState> = ByDrinksState<OrderStateVO, Without> &
  Record<
    Exclude<DrinksState, Without | 'WAIT_BUYER_PAY' | 'TRADE_CLOSED' | 'CANCELED'>,
    { list: { tip: TextOf | undefined } }
  >;

const logo = '/img/code/detail/ic_zolvea_logo.png';
const companyIcons: Record<number, string> = {
  1: '/img/code/detail/ic_takeaway_sf.png',
  2: '/img/code/detail/ic_takeaway_meituan.png',
  3: '/img/take/order-TD-avator.png',
  4: '/img/code/detail/ic_takeaway_jd.png',
  5: '/img/code/detail/ic_takeaway_dada.png',
};

export const companyIcon = (delivery?: OrderDelivery) => companyIcons[Number(delivery?.company)];

const minute = 60_000;

/**
 * Estimates when an order is ready. While the wait is long, the time `shown` before stays as long
 * as the new estimate is close to it.
 */
export function estimateOf(order?: OrderRecord, wait?: OrderWait, shown?: number): number {
  const now = serverTime();
  const mins = Math.max(Number(wait?.mins) || 1, 1);
  const tolerance = wait?.expectTimeDifferenceMinute ?? 5;
  const { printedAt, predict_time } = order ?? {};
  const planned =
    printedAt && predict_time ? getDateObject(printedAt).getTime() + predict_time * minute : now;
  const estimate = planned - now > minute ? planned : now + mins * minute;
  const isSteady =
    shown !== undefined && mins > tolerance && Math.abs(shown - estimate) < tolerance * minute;
  return isSteady ? shown : estimate;
}

const thanks = { subtitle: text('history_order_detail_thank') };
const toPay: OrderStateVO = {
  status: text('take_status_wait_pay'),
  detail: { title: text('take_wait_to_pay'), subtitle: text('take_wait_order_will_cancel') },
};
const cancelled: OrderStateVO = {
  status: text('take_already_cancel'),
  detail: { title: text('take_order_already_cancel'), ...thanks },
};
const helped = [vo.ListPhoneCall, vo.ListServiceContent];

/** Tips for drinks that aren't ready yet. Card and page use different texts. */
interface Tips {
  premadePeriod: TextOf;
  premade: TextOf;
  period: TextOf;
  prior: TextOf;
  queued: TextOf;
}

function tipFor({ is_premade, pickup_time_period, prior }: OrderRecord, tips: Tips): TextOf {
  if (is_premade) return pickup_time_period ? tips.premadePeriod : tips.premade;
  if (pickup_time_period) return tips.period;
  return prior ? tips.prior : tips.queued;
}

/** Texts for every state. `estimate` is when the order should be ready, as "hh:mm". */
export function OrderStatePattern(
  order: OrderRecord,
  wait?: OrderWait,
  estimate = '',
): Record<OrderCategory, StateRows> {
  const date = () => {
    const booked = getDateObject(order.pickup_time_period ?? '');
    return {
      month: booked.getMonth() + 1,
      day: booked.getDate(),
      time: timeFormat(booked, 'hh:mm'),
    };
  };
  const places = () => ({
    order: Math.max(Number(wait?.totalOrders) || 1, 1),
    cup: Math.max(Number(wait?.totalCups) || 1, 1),
  });
  // The length of the queue is unknown.
  const placed = (values: () => Record<string, unknown>) => (key: Key) =>
    wait ? filled(key, values) : text('take_tea_making');
  const ahead = placed(places);
  const queue = placed(() => ({ ...places(), time: estimate }));
  const timed = (key: Key, otherwise = nothing) =>
    wait ? filled(key, () => ({ time: estimate })) : otherwise;
  const tip = (tips: Tips) => tipFor(order, tips);
  return {
    TEA_SELF_IMMEDIATE_TAKE: selfPickupRows(order, { tip, date, ahead, queue }),
    TEA_TAKEAWAY_IMMEDIATE: deliveryRows(order, { tip, date, ahead, queue, timed }),
    MALL: mallRows,
  };
}

interface Values {
  tip: (tips: Tips) => TextOf;
  date: () => Record<string, unknown>;
  /** Fills in the number of orders and cups that come first. */
  ahead: (key: Key) => TextOf;
  /** Also fills in the time when this order should be ready. */
  queue: (key: Key) => TextOf;
}

function selfPickupRows(
  order: OrderRecord,
  { tip, date, ahead, queue }: Values,
): DrinksRows<'DELIVERY_MAKE_COMPLETED' | 'DISPATCHING_GOODS'> {
  const navigates = [vo.ListPhoneCall, vo.ListShopLocation];
  const confirming = text('take_tip_take_order');
  const confirmingDetail = golden('take_tip_take_order');
  const period = filled('take_date_pick_up', date);
  const periodDetail = filled('take_date_pick_up_detail', date);
  const premadePeriod = filled('take_premake_period', date);
  const premadePeriodDetail = filled('take_premake_period_detail', date);
  const premade = text('take_premake_no_wait');
  return {
    WAIT_BUYER_PAY: toPay,
    BUYER_PAY: {
      status: text('take_status_palce_order'),
      list: {
        tip: tip({ premadePeriod, premade, period, prior: confirming, queued: confirming }),
        tipColor: colors.gold,
        navigates,
      },
      detail: {
        tip: tip({
          premadePeriod: premadePeriodDetail,
          premade: text('take_premake_no_wait_detail'),
          period: periodDetail,
          prior: confirmingDetail,
          queued: confirmingDetail,
        }),
      },
    },
    WAIT_SELLER_SEND_GOODS: {
      status: text('take_status_making'),
      list: {
        tip: tip({
          premadePeriod,
          premade,
          period,
          prior: ahead('take_ahead'),
          queued: queue('take_ahead_except_pick'),
        }),
        tipColor: colors.gold,
        navigates,
      },
      detail: {
        tip: tip({
          premadePeriod: premadePeriodDetail,
          premade: golden('take_tip_QueueTake'),
          period: periodDetail,
          prior: ahead('take_ahead_making'),
          queued: queue('take_front_making_except'),
        }),
      },
    },
    WAIT_BUYER_CONFIRM_GOODS: {
      status: text('take_status_can_order'),
      list: {
        tip: text(order.cupboard?.cupboard_no ? 'take_tip_card_board' : 'take_tip_card_tea'),
        tipColor: colors.gold,
        navigates,
      },
    },
    TRADE_CLOSED: {
      status: text('history_order_status_complete'),
      list: { tip: thanks.subtitle, tipColor: colors.quiet, navigates },
      detail: { title: text('take_order_end'), ...thanks },
    },
    CANCELED: cancelled,
    WAIT_EXAMINE: {
      status: text('take_refunding_text'),
      list: {
        tip: text('take_please_wait_review'),
        tipColor: colors.gold,
        title: text('take_order_refunding'),
        navigates: helped,
      },
      detail: {
        title: text('history_order_status_refunding'),
        tip: text('take_refund_notification'),
      },
    },
    FULL_REFUND: refunded,
    REFUSED: refused,
  };
}

const refunded: OrderStateVO = {
  status: text('take_refunded_text'),
  list: {
    tip: text('take_refund_question_ask'),
    tipColor: colors.gold,
    title: text('take_order_refunded'),
    navigates: helped,
  },
  detail: { title: text('take_status_rfd_success') },
};
const refused: OrderStateVO = {
  status: text('take_status_rfd_fail'),
  list: { tip: text('take_tip_refund_fail'), tipColor: colors.gold, navigates: helped },
  detail: { title: text('take_status_rfd_fail') },
};

const riderTips: Partial<Record<NonNullable<OrderDelivery['delivery_status']>, TextOf>> = {
  CONFIRMED: text('take_rider_running'),
  REACHED: text('take_rider_research'),
};

/** Whether a rider has taken the delivery. If the server doesn't say so, the rider's name does. */
export function hasRider({ delivery }: Pick<OrderRecord, 'delivery'>): boolean {
  const { delivery_status: status, delivery_name: name } = delivery ?? {};
  return status ? status !== 'PENDING' : !!name;
}

function deliveryRows(
  order: OrderRecord,
  { tip, date, ahead, queue, timed }: Values & { timed: (key: Key, otherwise?: TextOf) => TextOf },
): DrinksRows<'WAIT_BUYER_CONFIRM_GOODS'> {
  const { delivery } = order;
  const isTaken = hasRider(order);
  const company = companyIcon(delivery);
  const riderName = () => delivery?.delivery_name ?? '';
  const byRider = [vo.ListContactRider, vo.ListRiderLocation];
  const expected = timed('take_wait_rider_send_n');
  const expectedDetail = timed('take_wait_rider_send');
  const period = filled('take_date_send', date);
  const periodDetail = filled('take_date_takeaway_detail', date);
  const soon = text('take_going_to_making');
  const soonDetail = timed('take_going_to_making_detail', soon);
  const promised = delivery && order.takeaway_time_immediately_show;
  const isLate = !!promised && getDateObject(promised).getTime() < serverTime();
  return {
    WAIT_BUYER_PAY: toPay,
    BUYER_PAY: {
      status: text('take_status_palce_order'),
      list: {
        tip: tip({
          premadePeriod: period,
          premade: expected,
          period,
          prior: soon,
          queued: soon,
        }),
        tipColor: colors.gold,
        title: text('take_status_palce_order'),
        icon: logo,
      },
      detail: {
        title: text('take_shop_taken'),
        tip: tip({
          premadePeriod: periodDetail,
          premade: expectedDetail,
          period: periodDetail,
          prior: soonDetail,
          queued: soonDetail,
        }),
      },
    },
    WAIT_SELLER_SEND_GOODS: {
      status: text('take_status_making'),
      list: {
        tip: tip({
          premadePeriod: expected,
          premade: expected,
          period,
          prior: ahead('take_ahead'),
          queued: queue('take_ahead_except_send'),
        }),
        tipColor: colors.gold,
        title: text('take_tea_making'),
        icon: logo,
        navigates: [vo.ListPhoneCall],
      },
      detail: {
        title: text('take_tea_making'),
        tip: tip({
          premadePeriod: expectedDetail,
          premade: expectedDetail,
          period: periodDetail,
          prior: ahead('take_ahead_making_takeaway'),
          queued: queue('take_front_making_except_takeaway'),
        }),
      },
    },
    DELIVERY_MAKE_COMPLETED: {
      status: text('take_make_done'),
      list: {
        tip: riderTips[delivery?.delivery_status || 'PENDING'] ?? timed('take_order_done_estimate'),
        tipColor: colors.gold,
        title: isTaken ? riderName : text('take_wait_rider_take'),
        icon: isTaken ? company : logo,
        navigates: isTaken ? byRider : [vo.ListPhoneCall],
      },
      detail: { title: text('take_tea_make_done'), tip: expectedDetail },
    },
    DISPATCHING_GOODS: {
      status: text('take_status_delivery'),
      list: {
        tip: promised ? timed('take_tip_reached') : undefined,
        tipColor: colors.gold,
        title: riderName,
        icon: company,
        navigates: byRider,
      },
      detail: {
        title: text('take_order_delivering'),
        subtitle: promised ? expectedDetail : undefined,
        tip: isLate ? golden('take_tip_take_predict') : undefined,
      },
    },
    DELIVERY_CLOSED: {
      status: text('take_status_reach'),
      list: {
        tip: delivery?.reached_at
          ? filled('take_send_time', () => ({
              time: timeFormat(delivery.reached_at ?? '', 'hh:mm'),
            }))
          : nothing,
        tipColor: colors.gold,
        title: riderName,
        icon: company,
        navigates: [vo.ListContactRider],
      },
      detail: { title: text('take_order_done'), tip: golden('take_tip_out_reach') },
    },
    TRADE_CLOSED: {
      status: text('take_status_complete'),
      detail: { title: text('take_order_end'), ...thanks },
    },
    CANCELED: cancelled,
    WAIT_EXAMINE: {
      status: text('take_refunding_text'),
      list: {
        tip: text('take_please_wait_review'),
        tipColor: colors.gold,
        title: text('take_order_refunding'),
        icon: logo,
        navigates: helped,
      },
      detail: { title: text('take_refunding_text'), tip: text('take_refund_notification') },
    },
    FULL_REFUND: refunded,
    REFUSED: refused,
  };
}

const mallRows: StateRows = {
  WAIT_BUYER_PAY: {
    status: text('take_status_wait_pay'),
    list: { buttons: [vo.CancelOrder, vo.ImmediatePay] },
  },
  WAIT_SEND_MALL: {
    status: text('take_status_wait_deliver'),
    list: { buttons: [vo.RequestRefund] },
  },
  CAN_PICK_MALL: {
    status: text('take_status_wait_receiving'),
    list: { buttons: [vo.Logistics] },
  },
  TRADE_CLOSED: {
    status: text('history_order_status_complete'),
    list: { buttons: [vo.Logistics, vo.OrderAgain] },
  },
  CANCELED: { status: text('take_already_cancel'), list: { buttons: [vo.OrderAgain] } },
  WAIT_EXAMINE: { status: text('take_refunding_text') },
  FULL_REFUND: { status: text('take_refunded_text'), list: { buttons: [vo.OrderAgain] } },
};

const mallStates: Partial<Record<OrderStatus, OrderDisplayStatus>> = {
  WAIT_BUYER_PAY: 'WAIT_BUYER_PAY',
  BUYER_PAY: 'WAIT_SEND_MALL',
  WAIT_PRINT: 'WAIT_SEND_MALL',
  PRINT_FAIL: 'WAIT_SEND_MALL',
  STORE_SURE_GOODS: 'WAIT_SEND_MALL',
  GOODS_DELIVERY: 'CAN_PICK_MALL',
  ACCEPTANCE: 'TRADE_CLOSED',
  TRADE_CLOSED: 'TRADE_CLOSED',
  CANCELED: 'CANCELED',
};
/** No refund, or one that has ended without any money. */
const withoutMoney: OrderRefund[] = [
  'NO_REFUND',
  'CANCEL',
  'REFUSED',
  'REFUND_FAIL',
  'REFUND_TIME_OUT_CLOSE',
];
const mallRefunds: Partial<Record<OrderRefund, OrderDisplayStatus>> = {
  REFUNDED: 'FULL_REFUND',
  FULL_REFUND: 'FULL_REFUND',
  PARTIAL_REFUND: 'FULL_REFUND',
};

/** Status of the order itself, without its refund. */
export function ownStatus(order: OrderRecord): OrderDisplayStatus | undefined {
  if (order.orderType === 'goods') return order.status && mallStates[order.status];
  const { is_takeaway, order_status, printedAt } = order;
  const isFresh = is_takeaway && order_status === 'TRADE_CLOSED' && printedAt && isToday(printedAt);
  return isFresh ? 'DELIVERY_CLOSED' : order_status;
}

const ends: unknown[] = ['TRADE_CLOSED', 'DELIVERY_CLOSED', 'CANCELED'];

export const isOver = (order: OrderRecord) => ends.includes(ownStatus(order));

export function getOrderCategory(order?: OrderRecord): OrderCategory {
  if (order?.orderType === 'goods') return 'MALL';
  return order?.is_takeaway ? 'TEA_TAKEAWAY_IMMEDIATE' : 'TEA_SELF_IMMEDIATE_TAKE';
}

/** `force` ignores refunds. */
export function getOrderStatus(order?: OrderRecord, force = false): OrderDisplayStatus | undefined {
  if (!order) return undefined;
  const own = ownStatus(order);
  const { order_refund_status: refund, refund_status } = order;
  if (order.orderType !== 'goods') {
    // After a refused refund, the customer still gets the drinks.
    const isAwaited = refund === 'REFUSED' && !isOver(order);
    return force || isAwaited ? own : refund || own;
  }
  if (withoutMoney.includes(refund_status)) return own;
  return mallRefunds[refund_status] ?? 'WAIT_EXAMINE';
}

export const deleteButton = (buttons: OrderStateButton[] = [], button?: OrderStateButton) =>
  buttons.filter(({ id }) => id !== button?.id);

/** For drinks, the server decides which buttons are shown. */
const serverButtons = ({ button }: OrderRecord) =>
  button
    .flatMap(({ code }) => ServerButtonMap[code] ?? [])
    .sort((one, other) => one.sort - other.sort);

/** Status of the drinks in an order that also contains department-store goods. */
const drinksStatus: Partial<Record<OrderDisplayStatus, TextOf>> = {
  WAIT_EXAMINE: () => orderTexts.drinksRefunding,
  FULL_REFUND: () => orderTexts.drinksRefunded,
};

/** Status of the department-store goods, without their refund. */
export function parcelStatus({ status }: OrderRecord): TextOf | undefined {
  const parcel = status && mallStates[status];
  return parcel && mallRows[parcel]?.status;
}

const made: OrderDisplayStatus[] = [
  'WAIT_BUYER_CONFIRM_GOODS',
  'DELIVERY_MAKE_COMPLETED',
  'DISPATCHING_GOODS',
];

export function orderStateOf(
  order?: OrderRecord,
  wait?: OrderWait,
  { force = false, estimate = '' } = {},
): OrderStateVO | undefined {
  if (!order) return undefined;
  const statusType = getOrderStatus(order, force);
  const category = getOrderCategory(order);
  const rows = OrderStatePattern(order, wait, estimate)[category];
  const row = statusType && rows[statusType];
  if (!row) {
    // A state without texts, such as a delivery to be confirmed. The server's buttons still work.
    const buttons = category === 'MALL' ? [] : serverButtons(order);
    return buttons.length ? { status: () => '', list: { buttons } } : undefined;
  }
  const state: OrderStateVO = { ...row, statusType };
  if (order.orderType === 'both') state.status = drinksStatus[statusType] ?? state.status;
  const ownType = ownStatus(order) ?? statusType;
  const own = rows[ownType];
  // After a refused refund, the customer still gets the order.
  if (own && statusType === 'REFUSED') {
    state.status = own.status;
    if (state.list && own.list) {
      state.list = { ...state.list, icon: own.list.icon, title: own.list.title };
    }
  }
  if (own && statusType === 'WAIT_EXAMINE' && made.includes(ownType)) {
    state.own = { ...own, statusType: ownType };
  }
  if (category !== 'MALL') state.list = { ...state.list, buttons: serverButtons(order) };
  else if (order.refund_status === 'PARTIAL_REFUND') {
    // The rest can still be tracked.
    const buttons = deleteButton(own?.list?.buttons, vo.OrderAgain);
    state.list = { buttons: [...buttons, vo.OrderAgain] };
  }
  const { orderLogisticsVO: parcel } = order;
  if (state.list && parcel && !(parcel.shippingCode && parcel.shippingNo)) {
    state.list = { ...state.list, buttons: deleteButton(state.list.buttons, vo.Logistics) };
  }
  return state;
}

/** Tells of the drinks while a refund is reviewed: "可取餐 · 请凭取餐码到店取餐". */
export function ownText({ own }: OrderStateVO): string {
  const status = own?.status() ?? '';
  const tip = own?.list?.tip?.();
  if (!tip || tip === noTip) return status;
  // Some tips begin with the status: "Making your order".
  return tip.startsWith(status) ? tip : `${status} · ${tip}`;
}

/** Whether the order must be paid where it was placed; client 2 is this app. */
export const isDifferentClientPay = ({ client }: Pick<OrderRecord, 'client'>) =>
  !!client && client !== 2;
