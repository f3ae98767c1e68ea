import type { PointsMallProduct } from '#/api/records/pointsMall';
import { LangStore } from '#/lang/langStore';
import { discountSentence } from '#/lang/phrases';
import type { Texts } from '#/lang/texts';
import { periodText } from '#/pages/mall/_mall/periodText';
import { mallTexts } from '#/texts/mall';

interface Line {
  title?: string;
  /** Heading of the full text if the page only shows its beginning. */
  heading?: string;
  texts: (string | undefined)[];
}

type Value = string | number | null | undefined;

/** 1 means that there is no limit. Otherwise the value lists the names. */
const namesOr = (all: string | undefined, limit: Value) =>
  Number(limit) === 1 ? all : String(limit ?? '');

/** Fills in the text, or returns nothing if a value is missing. */
const filled = (text: string | undefined, values: Record<string, Value>) =>
  Object.values(values).every((value) => (value ?? '') !== '')
    ? LangStore.template(text, values)
    : undefined;

/** Details of a coupon before the exchange. Lines without data are left out. */
export function couponLines(coupon: PointsMallProduct, texts: Texts<'mall'>): Line[] {
  const { type_num, cut, enough, cname, buy, fee, discount, use_limit } = coupon;
  const { period_type, period_day, unit_time, period_start, period_end } = coupon;
  const line = (title: string | undefined, ...about: Value[]): Line => ({
    title,
    texts: about.filter((text) => (text ?? '') !== '').map(String),
  });
  const goods = (title: string | undefined, ...about: Value[]): Line => ({
    ...line(title, ...about),
    heading: mallTexts.allGoods,
  });
  const benefits: Record<number, Line[]> = {
    0: [line(texts.mall_detail_cut, cut), line(texts.mall_detail_enough, enough)],
    1: [goods(texts.mall_detail_cname, cname)],
    2: [line(texts.mall_detail_discount_power, filled(texts.mall_detail_buy_fee, { buy, fee }))],
    3: [
      goods(texts.mall_detail_discount_object, cname),
      line(
        texts.mall_detail_discount_power,
        discount &&
          discountSentence(mallTexts.couponDiscount, texts.mall_detail_discount, {
            discount: Number(discount),
          }),
      ),
    ],
    4: [line(texts.mall_detail_first_create, texts.mall_detail_first_content)],
  };
  const term =
    period_type === 1
      ? filled(texts.mall_detail_term, { period_day, unit_time })
      : periodText(period_start, period_end);
  const places: Record<number, Value[]> = {
    0: [texts.mall_detail_scene_take_self, texts.mall_detail_show_qrcode_use],
    1: [texts.mall_detail_scene_self, texts.mall_detail_show_qrcode_use],
    2: [texts.mall_detail_scene_just_take],
  };
  const namesItsGoods = type_num === 1 || type_num === 3;
  return [
    line(texts.mall_detail_good_type, coupon.type),
    line(texts.mall_detail_term_title, term),
    ...(benefits[Number(type_num)] ?? []),
    ...(namesItsGoods
      ? []
      : [
          goods(
            texts.mall_detail_canuse_goods,
            namesOr(texts.mall_detail_all_goods, coupon.product_limit),
          ),
        ]),
    line(texts.mall_detail_canuse_shop, namesOr(texts.mall_detail_all_shop, coupon.shop_limit)),
    line(texts.mall_detail_canuse_scene, ...(places[Number(use_limit)] ?? [])),
    line(texts.mall_detail_use_Instructions, coupon.content_text),
  ].filter((one) => one.texts.length > 0);
}
