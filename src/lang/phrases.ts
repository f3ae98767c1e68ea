import { type AmountForm, type Currency, currencyCode, currencySign, money } from '#/adapter/money';
import type { MallSku } from '#/api/records/mall';
import { commonTexts } from '#/texts/common';
import { spokenLanguage } from '#/texts/ownTexts';
import { type Operand, round, times } from '#/utils/decimalMath';
import { LangStore, withPlurals } from './langStore';

const common = () => LangStore.getLang('', 'common');

/** Marks words as a link or to stand out. `MarkedText` draws them. */
export const marked = (mark: string, words = '') => `<#>${JSON.stringify({ mark })}=>${words}<#>`;

const bare = (text: string) => text.replace(/<#>(\{.*?\}=>)?/g, '');
/**
 * Whether a space belongs between two pieces. Latin letters and digits need one between them. In
 * English, words also need one before and after other scripts.
 */
const needsGap = (text: string, next: string) =>
  spokenLanguage() === 'en-US'
    ? (/[a-z\d,;:.?!)%]$/i.test(text) && /^[\p{L}\d(￥$]/u.test(next)) ||
      (/\p{L}$/u.test(text) && /^\(?[a-z]/i.test(next))
    : /[a-z\d,;:.?!)%]$/i.test(text) && /^\(?[a-z\d]/i.test(next);

/** What belongs between two pieces of a sentence: a space, or nothing. */
export const gapBetween = (text: string, next: string) =>
  needsGap(bare(text), bare(next)) ? ' ' : '';

/** Joins pieces of a sentence, with spaces where the language needs them: "3单", "3 orders". */
export const together = (...pieces: (string | number | undefined)[]) =>
  withPlurals(
    pieces
      .map((piece = '') => String(piece))
      .reduce((text, next) => text + gapBetween(text, next) + next, ''),
  );

/** How many pieces of something: "x2". */
export const quantityText = (quantity: number | string) => `x${quantity}`;

/** The discount of a price at 8.5 tenths: "8.5折", "15% off". */
export function discountText(tenths: number) {
  const percent = round(100 - tenths * 10, 1);
  return LangStore.template(
    commonTexts.discount,
    /percent/.test(commonTexts.discount) ? { percent } : { tenths },
  );
}

/** The discount of a price times 0.85: "8.5折", "15% off". */
export const rateText = (rate: number) => discountText(times(rate, 10));

/**
 * A sentence with discounts. Chinese, and so the chain's text, states the remaining price in
 * tenths: "满2件享<@discount@>折". For other languages, `own` is a text of the app that states the
 * percentage off.
 */
export function discountSentence(
  own: string,
  text: string | undefined,
  discounts: Record<string, number>,
  values: Record<string, unknown> = {},
) {
  const shown = Object.entries(discounts).map(([name, tenths]) => [
    name,
    own ? round(100 - tenths * 10, 1) : tenths,
  ]);
  return LangStore.template(own || text, { ...values, ...Object.fromEntries(shown) });
}

/**
 * A sentence with amounts. The chain's texts include the yuan sign: "满<@price@>元起送". For shops
 * abroad, it is replaced by their currency: "满$15.00起送".
 */
export function amountSentence(
  text: string | undefined,
  amounts: Record<string, Operand>,
  currency: Currency,
  values: Record<string, unknown> = {},
) {
  const isAbroad = currencyCode(currency) > 1 || currencySign(currency) !== '￥';
  const shown = Object.entries(amounts).map(([name, amount]) => [
    name,
    isAbroad ? money(amount, currency) : money(amount, currency).replace('￥', ''),
  ]);
  return LangStore.template(isAbroad ? text?.replace(/(?:￥|HKD)?(<@[\w-]+@>)元?/g, '$1') : text, {
    ...values,
    ...Object.fromEntries(shown),
  });
}

/** An amount in words: "38.50元", "38.50 yuan". */
export function inYuan(amount: Operand, form: AmountForm = 'sent') {
  const number = money(amount, 'CNY', form).replace(currencySign('CNY'), '');
  return number && together(number, common().common_yuan);
}

/** The name of a document within a sentence: "《章程》", "「規約」". */
export const documentName = (name?: string) => LangStore.template(commonTexts.document, { name });

/** What is left to pay after the balance is used up: "还需支付￥8". */
export function restToPay(rest: number, currency: Currency) {
  const unit = currencySign(currency);
  const price = money(rest, currency).replace(unit, '');
  // The text can name who pays, which is needless here.
  const { sett_need_pay } = LangStore.getLang('', 'settlement');
  return LangStore.template(sett_need_pay, { unit, price, client: '' });
}

/** "5月12日", "May 12". After a flight, `Date` and `Intl` can be in different time zones. */
export const dayText = (day: Date) =>
  new Date(Date.UTC(day.getFullYear(), day.getMonth(), day.getDate())).toLocaleDateString(
    LangStore._lang || 'zh-CN',
    { month: 'short', day: 'numeric', timeZone: 'UTC' },
  );

/** "拒绝原因：已使用", "Reason: used". */
export const labelText = (label: string | undefined, value: unknown) =>
  LangStore.template(commonTexts.labelled, { label, value });

const joined = (link: string | undefined, items: readonly string[]) =>
  items.length ? items.reduce((list, next) => LangStore.template(link, { list, next })) : '';

/** "茶、咖啡", "tea, coffee". */
export const listText = (items: readonly string[]) => joined(commonTexts.list, items);

/** Joins clauses and skips empty ones: "不含税，以结算金额为准". */
export const clausesText = (...clauses: (string | false | undefined)[]) =>
  joined(
    commonTexts.clauses,
    clauses.flatMap((clause) => clause || []),
  );

/** The chosen options of a product: "大杯，半糖". They are stored as "Large,Half sugar". */
export const optionsText = (attributes: string) => clausesText(...attributes.split(','));

/** A variant of goods: "颜色：云白，容量：450毫升". */
export const variantText = (variant?: Pick<MallSku, 'skuInfoNames'>) =>
  clausesText(
    ...(variant?.skuInfoNames ?? []).map(({ keyName, valName }) => labelText(keyName, valName)),
  );
