import { askModal, tell, waiting } from '#/adapter/feedback';
import { LocationAdapter } from '#/adapter/location';
import { Navigator } from '#/adapter/navigate';
import { makePhoneCall } from '#/adapter/systemUtil';
import { UiFeedback } from '#/adapter/uiFeedback';
import { track } from '#/api/analytics';
import { type ApiResponse, asksForLogin, isLost } from '#/api/client';
import { postCheckDone, postDelOrder, postOrderReminder } from '#/api/order';
import type { OrderRecord } from '#/api/records/order';
import { checkRisk } from '#/api/refund';
import { asMember } from '#/components/login/asMember';
import { shopAddress } from '#/components/shop/shopAddress';
import { IEventName } from '#/config/analyticsEvents';
import { colors } from '#/config/colors';
import { routes } from '#/config/routes';
import { url } from '#/framework/address';
import { OrderStateProvider } from '#/pages/code/_order/orderState';
import type { OrderStateButtonId } from '#/rules/orders/buttons';
import { getLang, refundTypeRouter } from '#/store/orderConstants';
import { stores } from '#/store/registry';
import { orderTexts } from '#/texts/order';
import { OrderUtil } from '../_order/orderUtil';
import { PaymentPresenter } from '../_order/PaymentPresenter';
import {
  openInvoice,
  openLocker,
  openLogistics,
  openMallInvoices,
  openRating,
  openRefundApply,
} from '../_order/sharedActions';

/** Callbacks of the list that shows an order. */
export interface OrderOwner {
  onClick: (record: OrderRecord) => void;
  /** Called when an order has changed and the list must be refreshed. */
  againReCurrentOrder: () => void;
  onCountDownFinish?: () => void;
  cancelOrderHandler?: (orderNo: string) => void;
  deleteOrder?: (record: OrderRecord) => void;
  /** Without this, the pickup code opens with the order's page. */
  showPickupCode?: () => void;
}

type Action = (record: OrderRecord, owner: OrderOwner) => unknown;

const isMall = ({ orderType }: OrderRecord) => orderType === 'goods';
const mallNumber = /^S/;

export function openOrder({ orderType, no: orderNo, is_takeaway: isTakeaway }: OrderRecord) {
  Navigator.to(
    orderType === 'drinks'
      ? url(routes.teaOrderDetail, { orderNo, isTakeaway })
      : url(routes.mallOrderDetail, { orderNo }),
  );
}

/** Shows the result of an action, and refreshes the list if it may have changed. */
async function change(
  answer: Promise<ApiResponse>,
  { againReCurrentOrder }: OrderOwner,
  done?: string,
) {
  const { common_loading, common_request_error } = getLang();
  const { code, msg } = await waiting(common_loading, answer);
  tell(code === 0 ? done : msg || common_request_error);
  if (code === 0 || isLost(code)) againReCurrentOrder();
}

const report = (clickType: OrderStateButtonId) =>
  track(IEventName.CLICK_ORDER_LIST_BUTTON, '点击订单列表按钮', { clickType });

/** Actions that track their own taps, once their outcome is known. */
const reportLater: OrderStateButtonId[] = ['IMMEDIATE_PAY', 'REQUEST_REFUND'];

const pay: Action = async (record, owner) => {
  await PaymentPresenter.orderPay(record);
  report('IMMEDIATE_PAY');
  owner.againReCurrentOrder();
};

const applyForRefund: Action = async (record) => {
  const texts = getLang();
  const { code, data } = await waiting(texts.common_loading, checkRisk());
  if (asksForLogin(code)) return;
  report('REQUEST_REFUND');
  const isRisky = code === 0 && [1, 2].includes(data?.riskFlag ?? 0);
  if (!isRisky) return openRefundApply(record);
  // The highlighted button cancels the refund request.
  void UiFeedback.showModal({
    title: orderTexts.riskTitle,
    content: orderTexts.riskContent,
    confirmText: orderTexts.riskStop,
    confirmColor: colors.gold,
    cancelText: orderTexts.riskGoOn,
    cancelColor: colors.ink,
    onCancelPress: () => openRefundApply(record),
  });
};

const invoice: Action = (record) =>
  mallNumber.test(record.no) ? openMallInvoices() : openInvoice(record);

const explainInvoices: Action = () => {
  const texts = getLang();
  const { take_invoice_ex1, take_invoice_ex2, take_invoice_ex3 } = texts;
  return askModal({
    title: texts.take_invoice_extitle,
    content: [take_invoice_ex1, take_invoice_ex2, take_invoice_ex3].join('\n'),
    confirmText: texts.take_i_know,
    showCancel: false,
  });
};

/** Resolves to true once the order is deleted. */
export async function deleteOrder({ no }: OrderRecord, failed?: string) {
  const texts = getLang();
  const title = texts.take_del_modal_title;
  if (!(await askModal({ title, content: texts.take_del_modal_content }))) return false;
  const { code, msg } = await waiting(texts.common_loading, postDelOrder(no));
  if (code !== 0) tell(failed ?? (msg || texts.take_del_fail_text));
  return code === 0;
}

const callNumber = (phoneNumber?: string) => phoneNumber && makePhoneCall({ phoneNumber });

const showWay: Action = ({ shop }) => {
  const { latitude, longitude, name = '' } = shop ?? {};
  // Without coordinates the map would open at the wrong place.
  if (!latitude || !longitude) return;
  LocationAdapter.openLocation({
    latitude: Number(latitude),
    longitude: Number(longitude),
    name,
    address: shopAddress(shop ?? {}),
  });
};

const actions: Partial<Record<OrderStateButtonId, Action>> = {
  LIST_CONTACT_SHOP: ({ shop }) => callNumber(shop?.contact_phone),
  LIST_SHOP_LOCATION: showWay,
  LIST_CONTACT_RIDER: ({ delivery }) => callNumber(delivery?.delivery_phone),
  LIST_RIDER_LOCATION: openOrder,
  RIDER_POSITION: openOrder,
  IMMEDIATE_PAY: pay,
  CANCEL_ORDER: ({ no }, { cancelOrderHandler }) => cancelOrderHandler?.(no),
  CONFIRM_PICK_UP_TEA: ({ no }, owner) =>
    change(postCheckDone(no), owner, getLang().take_btn_check_done),
  REMINDER_ORDER: ({ no }, owner) =>
    change(postOrderReminder(no), owner, getLang().take_toast_long_wait),
  OPEN_CUPBOARD: async (record, { againReCurrentOrder }) => {
    if (!(await openLocker(record))) return;
    tell(getLang().take_cupboard_warn_title);
    againReCurrentOrder();
  },
  REQUEST_REFUND: applyForRefund,
  REFUND_DETAIL: ({ no: orderNo }) => Navigator.to(url(routes.refundCause, { orderNo })),
  REFUND_REJECT_REASON: ({ no: orderNo }) =>
    Navigator.to(
      url(routes.refundCause, { type: 'refundPass', orderNo, refundType: refundTypeRouter.ZOLVEA }),
    ),
  OPEN_INVOICE: invoice,
  INVOICE_INTRODUCE: explainInvoices,
  EVALUATION: (record) => openRating(routes.evaluation, record),
  LOOK_EVALUATION: (record) => openRating(routes.evaluationDetail, record),
  ORDER_AGAIN: (record) =>
    isMall(record) ? OrderUtil.oneMoreOrder(null, record) : OrderUtil.oneMoreOrder(record, null),
  DELETE_ORDER: async (record, owner) => {
    if (await deleteOrder(record)) owner.deleteOrder?.(record);
  },
  LOGISTICS: openLogistics,
  PICK_UP_TEA_CODE: ({ no: orderNo, is_takeaway: isTakeaway }, { showPickupCode }) =>
    showPickupCode
      ? showPickupCode()
      : Navigator.to(url(routes.teaOrderDetail, { orderNo, isTakeaway, isPickUpTeaCode: true })),
};

/** Message if an action can't run, or an empty text to ignore the tap. Undefined if it can run. */
function refusalOf(id: OrderStateButtonId, record: OrderRecord) {
  if (id === 'EVALUATION' && !record.shop) return '';
  const isElsewhere = id === 'IMMEDIATE_PAY' && OrderStateProvider.isDifferentClientPay(record);
  return isElsewhere ? getLang().take_order_unpay : undefined;
}

/** Numbers of orders with an action in progress; further taps on them are ignored. */
const busy = new Set<string>();

export async function runOrderAction(
  id: OrderStateButtonId,
  record: OrderRecord,
  owner: OrderOwner,
) {
  const { no } = record;
  if (busy.has(no)) return;
  const refusal = refusalOf(id, record);
  if (refusal) tell(refusal);
  if (refusal !== undefined) return;
  if (!reportLater.includes(id)) report(id);
  busy.add(no);
  try {
    await asMember(stores.user, () => actions[id]?.(record, owner));
  } finally {
    busy.delete(no);
  }
}
