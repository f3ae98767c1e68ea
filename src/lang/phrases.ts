import type { MallSku } from '#/api/records/mall';
import { AppConfig } from '#/config/appConfig';
import { commonTexts } from '#/texts/common';
import { spokenLanguage } from '#/texts/ownTexts';
import { round, times } from '#/utils/decimalMath';
import { type Currency, currencyCode, money } from '#/utils/money';
import { LangStore, withPlurals } from './langStore';

/** What texts take finished, as they take amounts from `money`. */
const common = () => LangStore.getLang('', 'common');

/** For a piece that stands out or is a link: `MarkedText` draws it as its `marks` say. */
export const marked = (mark: string, words = '') => `<#>${JSON.stringify({ mark })}=>${words}<#>`;

const bare = (text: string) => text.replace(/<#>(\{.*?\}=>)?/g, '');
/**
 * Latin letters and numbers would run into each other; English words stand apart from whatever follows, and from a
 * name in another script.
 */
const needsGap = (text: string, next: string) =>
  spokenLanguage() === 'en-US'
    ? (/[a-z\d,;:.?!)%]$/i.test(text) && /^[\p{L}\d(￥$]/u.test(next)) ||
      (/\p{L}$/u.test(text) && /^\(?[a-z]/i.test(next))
    : /[a-z\d,;:.?!)%]$/i.test(text) && /^\(?[a-z\d]/i.test(next);

/** A sentence in several pieces, one behind the other: "3单", "订单1"; "3 orders", "Order 1". */
export const together = (...pieces: (string | number | undefined)[]) =>
  withPlurals(
    pieces
      .map((piece = '') => String(piece))
      .reduce((text, next) => text + (needsGap(bare(text), bare(next)) ? ' ' : '') + next, ''),
  );

/** Of a price at 8.5 tenths: "8.5折", "15% off". */
export function discountText(tenths: number) {
  const percent = round(100 - tenths * 10, 1);
  return LangStore.template(
    commonTexts.discount,
    /percent/.test(commonTexts.discount) ? { percent } : { tenths },
  );
}

/** The same for a price times 0.85. */
export const rateText = (rate: number) => discountText(times(rate, 10));

/**
 * Chinese counts what is left of a price in tenths, and so do the texts of the chain: "满2件享<@discount@>折". In other
 * languages a text of the app's own says what is off.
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

/** The chain's texts bring yuan along: "满<@price@>元起送". A shop abroad has money of its own: "满$15.00起送". */
export function amountSentence(
  text: string | undefined,
  amounts: Record<string, unknown>,
  currency: Currency,
  values: Record<string, unknown> = {},
) {
  const isAbroad = currencyCode(currency) > 1;
  const shown = Object.entries(amounts).map(([name, amount]) => [
    name,
    isAbroad ? money(amount, currency) : money(amount, currency).replace('￥', ''),
  ]);
  return LangStore.template(isAbroad ? text?.replace(/(?:￥|HKD)?(<@[\w-]+@>)元?/g, '$1') : text, {
    ...values,
    ...Object.fromEntries(shown),
  });
}

/** An amount as the server sent it, in words: "38.50元", "38.50 yuan". */
export function inYuan(amount: unknown) {
  const number = money(amount, 'CNY', 'sent').replace('￥', '');
  return number && together(number, common().common_yuan);
}

/** What a document is called, within a sentence: "《章程》", "「規約」". */
export const documentName = (name?: string) => LangStore.template(commonTexts.document, { name });

/** "还需支付￥8": what the balance doesn't pay. */
export function restToPay(rest: number, currency: Currency) {
  const unit = AppConfig.shopCurrency(currencyCode(currency));
  const price = money(rest, currency).replace(unit, '');
  // Who pays it needn't be said: the customer.
  const { sett_need_pay } = LangStore.getLang('', 'settlement');
  return LangStore.template(sett_need_pay, { unit, price, client: '' });
}

/** "5月12日", "May 12" */
export const dayText = (day: Date) =>
  day.toLocaleDateString(LangStore._lang || 'zh-CN', { month: 'short', day: 'numeric' });

/** "拒绝原因：已使用", "Reason: used" */
export const labelText = (label: string | undefined, value: unknown) =>
  LangStore.template(commonTexts.labelled, { label, value });

const joined = (link: string | undefined, items: readonly string[]) =>
  items.length ? items.reduce((list, next) => LangStore.template(link, { list, next })) : '';

/** "茶、咖啡", "tea, coffee" */
export const listText = (items: readonly string[]) => joined(commonTexts.list, items);

/** "不含税，以结算金额为准", of those clauses that hold. */
export const clausesText = (...clauses: (string | false | undefined)[]) =>
  joined(
    commonTexts.clauses,
    clauses.flatMap((clause) => clause || []),
  );

/** "大杯，半糖": what was chosen of a product, which is kept as "Large,Half sugar". */
export const optionsText = (attributes: string) =>
  wholeOptions(clausesText(...attributes.split(',')));

/** "颜色：云白，容量：450毫升": a variant of goods. */
export const variantText = (variant?: Pick<MallSku, 'skuInfoNames'>) =>
  clausesText(
    ...(variant?.skuInfoNames ?? []).map(({ keyName, valName }) => labelText(keyName, valName)),
  );

/** Browsers have it, phones don't. */
const { Segmenter } = Intl as {
  Segmenter?: new (
    language: string,
    options: { granularity: 'word' },
  ) => { segment: (text: string) => Iterable<{ segment: string }> };
};

/**
 * For narrow places: Japanese puts no spaces between its words, so a line would end anywhere in them. Phones whose
 * engine doesn't know the words end it where their system does. No last line holds a single letter.
 */
export function wholeWords(text: string) {
  if (LangStore._lang !== 'ja-JP' || !Segmenter) return text;
  const words = new Segmenter('ja', { granularity: 'word' }).segment(text);
  return Array.from(words, ({ segment }) => [...segment].join('\u2060'))
    .join('')
    .replace(/\u2060?(.)$/u, '\u2060$1');
}

/** Lines end between what was chosen, not within "纸吸管" or "甘さふつう". A server may send a number. */
export const wholeOptions = (text: string) =>
  String(text).replace(/[\p{Lo}\p{Lm}](?=[\p{Lo}\p{Lm}\d])/gu, '$&\u2060');
