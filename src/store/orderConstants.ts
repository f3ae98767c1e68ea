import { LangStore } from '#/lang/langStore';
import type { Section } from '#/lang/texts';
import { stores } from './registry';

export { orderRefund, orderStatus } from '#/api/records/order';
export { logisticsCompany } from '#/texts/couriers';

export const getLang = <S extends Section = 'code'>(section = 'code' as S) =>
  LangStore.getLang(stores.user.lang, section);

/** Kind of order on a refund page, which gets it as `pagefrom`. */
export const refundTypeRouter = { ZOLVEA: 'ZOLVEA', SHOPPING_MALL: 'SHOPPING_MALL' } as const;

export const buttonId = {
  COPY: 'copy',
  CANCEL: 'cancel',
  PAYMENT: 'payment',
  CONFIRM_RECEIPT: 'confirm_receipt',
  ONE_ORDER: 'one_order',
  CONTACT_SERVICE: 'contact_service',
  APPLY_REFUND: 'apply_refund',
  LOOK_REFUNDING: 'look_refunding',
  CHANGE_REFUND: 'change_refund',
  CANCEL_REFUND: 'cancel_refund',
  WRITE_LOGISTICS: 'write_logistics',
  CHANGE_LOGISTICS: 'change_logistics',
  APPLY_REFUND_AGAIN: 'apply_refund_again',
} as const;

export interface OrderAction {
  /** A function, because the language can change. */
  name: () => string | undefined;
  id: (typeof buttonId)[keyof typeof buttonId];
}

export const orderButton = {
  copy: { name: () => getLang().take_btn_copy_order, id: buttonId.COPY },
  cancelOrder: { name: () => getLang().take_order_cancel, id: buttonId.CANCEL },
  paymentOrder: { name: () => getLang().take_pay_order, id: buttonId.PAYMENT },
  confirmReceipt: {
    name: () => getLang().take_btn_shouhuo,
    id: buttonId.CONFIRM_RECEIPT,
  },
  oneOrder: { name: () => getLang().history_order_one_more, id: buttonId.ONE_ORDER },
  contactService: {
    name: () => getLang().take_btn_contact_service,
    id: buttonId.CONTACT_SERVICE,
  },
  applyRefund: { name: () => getLang().history_order_refund, id: buttonId.APPLY_REFUND },
  lookRefunding: { name: () => getLang().take_btn_lookRefund, id: buttonId.LOOK_REFUNDING },
  changeRefund: { name: () => getLang().take_btn_changeApply, id: buttonId.CHANGE_REFUND },
  cancelRefund: { name: () => getLang().take_btn_revokeApply, id: buttonId.CANCEL_REFUND },
  writeLogistics: {
    name: () => getLang().take_btn_wlogistics,
    id: buttonId.WRITE_LOGISTICS,
  },
  changeLogistics: {
    name: () => getLang().take_btn_clogistics,
    id: buttonId.CHANGE_LOGISTICS,
  },
  applyRefundAgain: {
    name: () => getLang('refund').refund_apply_again,
    id: buttonId.APPLY_REFUND_AGAIN,
  },
} satisfies Record<string, OrderAction>;
