import { round, times } from '#/utils/decimalMath';
import { LangStore } from './langStore';

/** What texts take finished, as they take amounts from `money`. */
const common = () => LangStore.getLang('', 'common');

/** Of a price at 8.5 tenths: "8.5折", "15% off". */
export function discountText(tenths: number) {
  const { common_discount = '' } = common();
  const percent = round(100 - tenths * 10, 1);
  return LangStore.template(
    common_discount,
    /percent/.test(common_discount) ? { percent } : { tenths },
  );
}

/** The same for a price times 0.85. */
export const rateText = (rate: number) => discountText(times(rate, 10));

/** "5月12日", "May 12" */
export const dayText = (day: Date) =>
  day.toLocaleDateString(LangStore._lang || 'zh-CN', { month: 'short', day: 'numeric' });

/** "茶、咖啡", "tea, coffee"; another text may say how two of them are joined. */
export const listText = (items: string[], pair = common().common_list) =>
  items.length ? items.reduce((list, next) => LangStore.template(pair, { list, next })) : '';

/** What was chosen of a product, which is kept as "Large,Half sugar". */
export const optionsText = (attributes: string) => listText(attributes.split(',').filter(Boolean));

/**
 * For narrow places: Japanese puts no spaces between its words, so a line would end anywhere in them. Phones whose
 * engine doesn't know the words end it where their system does.
 */
export function wholeWords(text: string) {
  if (LangStore._lang !== 'ja-JP' || !('Segmenter' in Intl)) return text;
  const words = new Intl.Segmenter('ja', { granularity: 'word' }).segment(text);
  return Array.from(words, ({ segment }) => [...segment].join('\u2060')).join('');
}
