import { together } from '#/lang/phrases';
import type { Texts } from '#/lang/texts';

/** Text such as "3个订单" or "3 orders". */
export const orderCountText = (texts: Texts<'invoice'>, count: number) =>
  together(count, texts.invoice_orders_unit);

/** Text such as "含3个订单" or "Includes 3 orders". */
export const includedText = (texts: Texts<'invoice'>, count: number) =>
  together(texts.invoice_include, count, texts.invoice_orders_unit);
