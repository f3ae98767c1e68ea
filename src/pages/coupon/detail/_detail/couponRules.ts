import type { CouponDetail } from '#/api/records/coupon';
import { LangStore } from '#/lang/langStore';
import { listText } from '#/lang/phrases';
import type { Texts } from '#/lang/texts';

export interface CouponSection {
  title?: string;
  rules: string[];
  isAboutProducts?: boolean;
}

export const isForMall = ({ app_id }: Pick<CouponDetail, 'app_id'>) => app_id === '100003';

type CouponTexts = Texts<'coupon'>;

const shopsIn = (texts: CouponTexts, region?: string) =>
  ({ HK: texts.coupon_rule_64, SG: texts.coupon_rule_65, MO: texts.coupon_rule_66 })[
    region ?? ''
  ] ?? texts.coupon_rule_26;

function waysToOrder({ use_limit }: CouponDetail, texts: CouponTexts) {
  if (use_limit === 0) return [texts.coupon_rule_1, texts.coupon_rule_2];
  if (use_limit === 1) return [texts.coupon_rule_3, texts.coupon_rule_4];
  return use_limit === 2 ? [texts.coupon_rule_5] : [];
}

function products(coupon: CouponDetail, texts: CouponTexts) {
  const { product_limit, category_limit, type_num } = coupon;
  if (Array.isArray(product_limit)) return product_limit;
  if (product_limit !== 1) return [String(product_limit)];
  // Coupons for the department store aren't valid for drinks.
  if (isForMall(coupon)) return [category_limit];
  return [category_limit || (type_num === 4 ? texts.coupon_rule_50 : texts.coupon_rule_21)];
}

/** Names the drinks of a coupon for a free drink. */
function freeFor({ type_num, product_limit, category_limit }: CouponDetail, texts: CouponTexts) {
  if (type_num !== 2 || (product_limit === 1 && !category_limit)) return undefined;
  if (product_limit === 1) {
    return LangStore.template(texts.coupon_rule_7, { category_limit: category_limit ?? '' });
  }
  const names = Array.isArray(product_limit) ? product_limit : [];
  if (!names.length) return undefined;
  return LangStore.template(texts.coupon_rule_8, { productLimit: listText(names) });
}

function notes({ type_num, name, contentText }: CouponDetail, texts: CouponTexts) {
  const isPriority = type_num === 4;
  const freeDrinks = [
    texts.coupon_rule_14,
    texts.coupon_rule_15,
    texts.coupon_rule_16,
    texts.coupon_rule_17,
  ];
  return [
    contentText,
    texts.coupon_rule_9,
    isPriority ? texts.coupon_rule_10 : texts.coupon_rule_11,
    texts.coupon_rule_12,
    isPriority && texts.coupon_rule_13,
    !isPriority && freeDrinks.includes(name) && texts.coupon_rule_18,
    isPriority && texts.coupon_rule_19,
    type_num === 0 && texts.coupon_rule_20,
  ];
}

const section = (title: string | undefined, rules: (string | false | undefined)[]) => ({
  title,
  rules: rules.filter((rule) => !!rule) as string[],
});

function mallSections(texts: CouponTexts) {
  return {
    shops: section(texts.coupon_rule_51, [texts.coupon_rule_52]),
    use: section(texts.coupon_rule_32, [texts.coupon_rule_55, texts.coupon_rule_56]),
    notes: section(texts.coupon_rule_33, [
      texts.coupon_rule_57,
      texts.coupon_rule_58,
      texts.coupon_rule_59,
      texts.coupon_rule_60,
      texts.coupon_rule_61,
      texts.coupon_rule_63,
    ]),
    origin: section(texts.coupon_rule_53, [texts.coupon_rule_54]),
  };
}

function drinkSections(coupon: CouponDetail, texts: CouponTexts) {
  const { shop_limit = '', region, origin_flag } = coupon;
  const named = Array.isArray(shop_limit) ? listText(shop_limit) : String(shop_limit);
  const shops = shop_limit === 1 ? shopsIn(texts, region) : named;
  return {
    shops: section(texts.coupon_rule_28, [shops]),
    use: section(texts.coupon_rule_32, [
      texts.coupon_rule_6,
      freeFor(coupon, texts),
      ...waysToOrder(coupon, texts),
    ]),
    notes: section(texts.coupon_rule_33, notes(coupon, texts)),
    origin: section(texts.coupon_rule_34, [origin_flag]),
  };
}

/** All sections of a coupon's terms, in the order of the page. */
export function couponSections(coupon: CouponDetail, texts: CouponTexts): CouponSection[] {
  const { type_num, interval_time, product_limit, productShow, price_limit } = coupon;
  const own = isForMall(coupon) ? mallSections(texts) : drinkSections(coupon, texts);
  const hasProducts = type_num !== 1 && type_num !== 3 && !!product_limit;
  const hasPrices = [1, 2, 3].includes(type_num);
  const isDiscount = type_num === 3;
  return [
    own.shops,
    section(texts.coupon_rule_29, [
      String(interval_time) === '1' ? texts.coupon_rule_27 : String(interval_time ?? ''),
    ]),
    {
      ...section(texts.coupon_rule_23, hasProducts ? products(coupon, texts) : []),
      isAboutProducts: true,
    },
    {
      ...section(isDiscount ? texts.coupon_rule_31 : texts.coupon_rule_30, [productShow]),
      isAboutProducts: true,
    },
    own.use,
    own.notes,
    section(isDiscount ? texts.coupon_rule_25 : texts.coupon_rule_24, [hasPrices && price_limit]),
    own.origin,
  ].filter(({ rules }) => rules.length);
}
