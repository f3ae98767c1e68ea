import type { OrderButtonCode } from '#/api/records/order';
import { orderTexts } from '#/texts/order';
import { type Key, type TextOf, text } from './texts';

const entry = <Id extends string>(id: Id, key: Key | TextOf, sort: number, icon?: string) => ({
  id,
  text: typeof key === 'string' ? text(key) : key,
  sort,
  icon,
});

const shortcut = (name: string) => `/img/code/list/${name}.png`;

/** Actions on an order. The first five are shown as icons on its card. */
export const OrderStateButtonVOs = {
  ListPhoneCall: entry('LIST_CONTACT_SHOP', 'take_btn_call_store', 0, shortcut('ic_phone2')),
  ListShopLocation: entry('LIST_SHOP_LOCATION', 'take_goto_store', 0, shortcut('ic_navigate2')),
  ListContactRider: entry('LIST_CONTACT_RIDER', 'take_concat_qishou', 0, shortcut('ic_phone2')),
  ListRiderLocation: entry(
    'LIST_RIDER_LOCATION',
    'take_qishou_localtion',
    0,
    shortcut('ic_position2'),
  ),
  ListServiceContent: entry(
    'LIST_SERVICE_CONTENT',
    'take_btn_contact_service',
    0,
    shortcut('ic_custom_service2'),
  ),
  CancelOrder: entry('CANCEL_ORDER', 'take_order_cancel', 1),
  DeleteOrder: entry('DELETE_ORDER', 'take_delete_order', 2),
  OpenInvoice: entry('OPEN_INVOICE', 'history_order_invoice', 3),
  InvoiceIntroduce: entry('INVOICE_INTRODUCE', 'take_invoice_extitle', 4),
  RequestRefund: entry('REQUEST_REFUND', 'take_status_aly_refund', 5),
  RefundDetail: entry('REFUND_DETAIL', 'take_btn_rfd_cause', 6),
  ReminderOrder: entry('REMINDER_ORDER', 'take_btn_reminder', 7),
  ModifyApply: entry('MODIFY_APPLY', 'take_btn_changeApply', 8),
  RevokeApply: entry('REVOKE_APPLY', 'take_btn_revokeApply', 9),
  WriteLogistics: entry('WRITE_LOGISTICS', 'take_btn_wlogistics', 10),
  RefundRejectReason: entry('REFUND_REJECT_REASON', 'take_btn_fail_reason', 11),
  Evaluation: entry('EVALUATION', 'take_btn_appraise', 12),
  LookEvaluation: entry('LOOK_EVALUATION', 'take_btn_look_comment', 13),
  OrderAgain: entry('ORDER_AGAIN', 'history_order_one_more', 14),
  Logistics: entry('LOGISTICS', 'take_btn_look_logistics', 15),
  LookRefund: entry('LOOK_REFUND', 'take_btn_lookRefund', 16),
  OpenCupboard: entry('OPEN_CUPBOARD', 'take_btn_open_chest', 17),
  ReasonOfRefundReject: entry('REASON_OF_REFUND_REJECT', 'refund_cause_pass_title', 18),
  MakeTeaProgress: entry('MAKE_TEA_PROGRESS', 'take_btn_make_progress', 19),
  RiderPosition: entry('RIDER_POSITION', 'take_btn_look_location', 20),
  CustomerService: entry('CUSTOMER_SERVICE', 'take_btn_contact_service', 21),
  ImmediatePay: entry('IMMEDIATE_PAY', 'take_pay_order', 22),
  ConfirmPickUpTea: entry('CONFIRM_PICK_UP_TEA', 'take_btn_sign', 23),
  PickUpTeaCode: entry('PICK_UP_TEA_CODE', () => orderTexts.pickupCode, 24),
};

export type OrderStateButtonId =
  (typeof OrderStateButtonVOs)[keyof typeof OrderStateButtonVOs]['id'];

export interface OrderStateButton {
  id: OrderStateButtonId;
  text: TextOf;
  /** Only set for the icons on an order's card. */
  icon?: string;
  sort: number;
}

const vo = OrderStateButtonVOs;

export const ServerButtonMap: Record<OrderButtonCode, OrderStateButton> = {
  pay_now: vo.ImmediatePay,
  cancel_order: vo.CancelOrder,
  buy_again: vo.OrderAgain,
  confirm: vo.ConfirmPickUpTea,
  open_cabinet: vo.OpenCupboard,
  comment_on: vo.Evaluation,
  invoice: vo.OpenInvoice,
  check_location: vo.RiderPosition,
  refund_detail: vo.RefundDetail,
  rate_of_progress: vo.MakeTeaProgress,
  view_comment: vo.LookEvaluation,
  remind: vo.ReminderOrder,
  apply_refund: vo.RequestRefund,
  invoice_description: vo.InvoiceIntroduce,
  pickup_code: vo.PickUpTeaCode,
};
