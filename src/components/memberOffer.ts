import { type Currency, money } from '#/adapter/money';
import type { ProductActivity } from '#/api/records/activity';
import { LangStore } from '#/lang/langStore';
import { clausesText, together } from '#/lang/phrases';
import type { BagItemPrice } from '#/rules/bag/records';
import { isEnough } from '#/rules/bag/shares';
import { taxNote } from '#/rules/bag/taxNote';
import { type TaxIn, unitPrice } from '#/rules/bag/unitPrice';
import { menuTexts } from '#/texts/menu';

/** What the member discount gives, with its conditions: "满￥45享￥18.4". */
export function offerOnTerms(
  { lower_count = 0, lower_pay = 0 }: ProductActivity,
  offer: string,
  currency: Currency,
) {
  const { termUnits, termSpent, onTerms } = menuTexts;
  const terms = clausesText(
    lower_count > 1 && LangStore.template(termUnits, { count: lower_count }),
    Number(lower_pay) > 0 && LangStore.template(termSpent, { amount: money(lower_pay, currency) }),
  );
  return LangStore.template(onTerms, { terms, offer });
}

/** A member price that one unit alone doesn't get, with its conditions; otherwise an empty text. */
export function conditionalPrice(
  activity: ProductActivity | null | undefined,
  price: BagItemPrice,
  tax: TaxIn,
  currency: Currency,
) {
  const { reduced } = unitPrice(price, tax);
  const isConditional =
    activity &&
    reduced !== undefined &&
    price.redemptionDiscountPrice < 0 &&
    !isEnough(activity, 1, price.originPrice);
  if (!isConditional) return '';
  const full = taxNote(unitPrice(price, 'inShop').paid, tax, currency);
  return offerOnTerms(activity, together(money(reduced, currency), full), currency);
}
