import { type Currency, money } from '#/adapter/money';
import { LangStore } from '#/lang/langStore';
import { commonTexts } from '#/texts/common';
import type { Operand } from '#/utils/decimalMath';
import type { TaxIn } from './unitPrice';

/**
 * Follows a price that is displayed without tax, and tells what the customer pays: "（税込￥682）".
 * Empty if the displayed price is already that.
 */
export const taxNote = (full: Operand, shown: TaxIn, currency: Currency, around?: number) =>
  shown === 'none'
    ? LangStore.template(commonTexts.withTax, { amount: money(full, currency, 'short', around) })
    : '';
