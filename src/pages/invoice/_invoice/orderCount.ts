import { together } from '#/lang/phrases';
import type { Texts } from '#/lang/texts';

/** "3个订单", "3 orders" */
export const orderCountText = (texts: Texts<'invoice'>, count: number) =>
  together(count, texts.invoice_orders_unit);

/** Of an invoice: "含3个订单", "Includes 3 orders" */
export const includedText = (texts: Texts<'invoice'>, count: number) =>
  together(texts.invoice_include, count, texts.invoice_orders_unit);
