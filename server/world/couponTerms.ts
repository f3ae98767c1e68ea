import type { OrderCouponItem } from '#/api/records/coupon';
import type { ShopRegion as Region } from '#/api/records/shop';
import { type Wording, words } from '../wording';
import { catalogue, isDrink, productOf } from './menu/catalogue';
import { roundToCents } from './sums';

export const mallApp = 100003;

/** What coupons depend on in an order. */
export interface CouponOrder {
  /** 100001 drinks, 100003 department store. */
  appId: number;
  shopId: number;
  /** 0 pickup, 1 delivery, 2 canteen, 3 self-out. */
  isTake: number;
  /**
   * Items without combo meals. `price` is the list price without toppings, in the shop's currency.
   * In Japan it includes the tax for eating in, however the customer orders.
   */
  items: Pick<OrderCouponItem, 'product_id' | 'price' | 'quantity'>[];
  /** Packaging fee, if the customer takes a bag. */
  boxFee?: number;
  deliveryFee?: number;
}

/** Rules of a coupon. Amounts are in yuan, and converted for other regions. */
export interface Terms {
  /** 0 money off, 1 free delivery, 2 free item, 3 percentage off, 4 and 5 priority. */
  type: number;
  name: Wording;
  isMall?: boolean;
  /** Minimum price of the goods. */
  from?: number;
  off?: number;
  /** Tenths of the price that are left to pay: 8.8 means 12% off. */
  tenths?: number;
  /** Buy this many and the cheapest is free, up to `off`. The most expensive ones count. */
  cups?: number;
  /** Menu categories that the coupon is limited to. */
  categories?: number[];
  /** Time of day in which the coupon is valid, by the shop's clock. */
  hours?: [from: string, to: string];
  /** Types of coupons that this one can be combined with. */
  share?: number[];
}

const kinds = {
  welcome: {
    type: 0,
    name: words('新人立减券', '新會員即減券', 'Welcome coupon', 'はじめまして割引券'),
    off: 5,
    share: [1, 4],
  },
  bigOrder: {
    type: 0,
    name: words('多杯满减券', '多杯滿減券', 'Drinks for everyone', 'みんなで割引券'),
    from: 60,
    off: 10,
    share: [1, 4],
  },
  delivery: {
    type: 1,
    name: words('免运费券', '免外送費券', 'Free delivery', '配達無料クーポン'),
    from: 40,
    share: [0, 2, 3, 4, 5],
  },
  pair: {
    type: 2,
    name: words('买一赠一券', '買一送一券', 'Buy 1, get 1 free', '1杯購入で1杯無料'),
    cups: 2,
    share: [1],
  },
  memberDay: {
    type: 2,
    name: words('会员日赠饮券', '會員日贈飲券', 'Member day free drink', '会員デードリンク券'),
    cups: 1,
    off: 20,
  },
  fruitTea: {
    type: 3,
    name: words('鲜果茶88折券', '鮮果茶88折券', 'Fruit teas for less', 'フルーツティー割引券'),
    tenths: 8.8,
    categories: [102, 103],
    share: [1, 4],
  },
  afternoon: {
    type: 3,
    name: words('下午茶8折券', '下午茶8折券', 'Afternoon tea', 'アフタヌーン割引券'),
    tenths: 8,
    hours: ['14:00', '17:30'],
    share: [1, 4],
  },
  priority: {
    type: 4,
    name: words('优先制作券', '優先製作券', 'Priority coupon', '優先クーポン'),
    share: [0, 1, 3],
  },
  fastTrack: {
    type: 5,
    name: words('优先立减券', '優先即減券', 'Priority and money off', '優先割引券'),
    off: 3,
    share: [1],
  },
  mallBigOrder: {
    type: 0,
    name: words('百货满减券', '百貨滿減券', 'Store coupon', 'グッズ割引券'),
    isMall: true,
    from: 100,
    off: 15,
  },
  mallNew: {
    type: 3,
    name: words('百货9折券', '百貨9折券', 'Store discount', 'グッズ10%オフ券'),
    isMall: true,
    tenths: 9,
  },
} satisfies Record<string, Terms>;

export type CouponKind = keyof typeof kinds;
export const couponKinds: Record<CouponKind, Terms> = kinds;

/** Factors that convert a coupon's yuan for other regions. Round numbers, not exchange rates. */
const worth: Record<Region, number> = { CN: 1, HK: 2, MO: 2, SG: 0.4, JP: 20 };
const signs: Record<Region, string> = { CN: '￥', HK: 'HKD', MO: 'MOP', SG: '$', JP: '￥' };

const sumIn = (region: Region, yuan: number) => roundToCents(yuan * worth[region]);

const regionNames: Record<Region, Wording> = {
  CN: words('内地', '內地', 'mainland China', '中国本土'),
  HK: words('香港', '香港', 'Hong Kong', '香港'),
  MO: words('澳门', '澳門', 'Macau', 'マカオ'),
  SG: words('新加坡', '新加坡', 'Singapore', 'シンガポール'),
  JP: words('日本', '日本', 'Japan', '日本'),
};

export const onlyIn = (region: Region) => {
  const name = regionNames[region];
  return words(
    `仅限${name['zh-CN']}门店使用`,
    `只限${name['zh-HK']}店舖使用`,
    `Only for shops in ${name['en-US']}`,
    `${name['ja-JP']}の店舗でのみ使えます`,
  );
};
const onlyBetween = (from: string, to: string) =>
  words(
    `仅限${from}-${to}使用`,
    `只限${from}-${to}使用`,
    `Only from ${from} to ${to}`,
    `${from}〜${to}のみ使えます`,
  );
const onlyDelivery = words(
  '仅限外卖订单使用',
  '只限外送訂單使用',
  'Only for delivery',
  'デリバリーのみで使えます',
);
const nothingToSave = words(
  '本单已免配送费',
  '此訂單已免運費',
  'Delivery is free already',
  '配達料はすでに無料です',
);
const noSuchGoods = words(
  '订单中没有适用商品',
  '訂單中沒有適用商品',
  'Nothing in this order qualifies',
  '対象の商品がありません',
);

function goodsWorth(sum: string) {
  return words(`满${sum}可用`, `滿${sum}可用`, `Orders from ${sum}`, `${sum}以上のご注文に`);
}

function missing(sum: string) {
  return words(`还差${sum}可用`, `尚欠${sum}可用`, `Add ${sum} to use it`, `あと${sum}で使えます`);
}

const cupsNeeded = (cups: number) =>
  words(
    `需购买${cups}杯饮品`,
    `須購買${cups}杯飲品`,
    `For ${cups} drinks or more`,
    `ドリンク${cups}杯以上で使えます`,
  );

const categoryOf = (productId: number) => productOf(productId)?.categoryId ?? 0;

/** Coupons that count cups are for drinks, unless they name categories. */
const goodsFor = ({ categories, cups }: Terms, { items = [] }: CouponOrder) =>
  items.filter(({ product_id }) => {
    const id = Number(product_id);
    return categories ? categories.includes(categoryOf(id)) : !cups || isDrink(id);
  });

/** Price of each single piece, highest first. */
const pieces = (items: CouponOrder['items']) =>
  items
    .flatMap(({ price, quantity }) => Array<number>(Number(quantity)).fill(Number(price)))
    .sort((a, b) => b - a);

const total = (prices: number[]) => roundToCents(prices.reduce((sum, price) => sum + price, 0));

/** Why the coupon can't be used for this order; undefined if it can. */
export function obstacle(terms: Terms, order: CouponOrder, region: Region, time: string) {
  const { type, from = 0, cups = 0, hours } = terms;
  const prices = pieces(goodsFor(terms, order));
  if (hours && (time < hours[0] || time > hours[1])) return onlyBetween(...hours);
  if (type === 1 && order.isTake !== 1) return onlyDelivery;
  if (type === 1 && !Number(order.deliveryFee)) return nothingToSave;
  if (!prices.length) return noSuchGoods;
  if (prices.length < cups) return cupsNeeded(cups);
  const short = roundToCents(sumIn(region, from) - total(prices));
  return short > 0 ? missing(signs[region] + short) : undefined;
}

/** Amount that a usable coupon takes off the order. */
export function savingOf(terms: Terms, order: CouponOrder, region: Region): number {
  const { type, tenths, cups, off } = terms;
  const prices = pieces(goodsFor(terms, order));
  const most = off === undefined ? Number.POSITIVE_INFINITY : sumIn(region, off);
  if (type === 1) return Math.min(most, Number(order.deliveryFee));
  if (cups) return Math.min(most, prices[cups - 1] ?? 0);
  if (tenths) {
    const saving = (total(prices) * (10 - tenths)) / 10;
    return region === 'JP' ? Math.round(saving) : roundToCents(saving);
  }
  if (off === undefined) return 0;
  return Math.min(most, roundToCents(total(prices) + Number(order.boxFee ?? 0)));
}

/** Large text of a coupon and its unit, which goes before it (1), after it (0) or nowhere (2). */
function largeText({ type, tenths, cups, off, categories }: Terms, region: Region) {
  if (type === 1) {
    const unit = words('配送费', '外送費', '', '');
    return { text: words('免', '免', 'Free', '無料'), unit, unitIndex: 0 };
  }
  if (cups) {
    const unit = categories
      ? words(' 份免费', ' 份免費', ' free', '点無料')
      : words(' 杯免费', ' 杯免費', ' free', '杯無料');
    return { text: words('1', '1', '1', '1'), unit, unitIndex: 0 };
  }
  if (tenths) {
    const percent = String(roundToCents(100 - tenths * 10));
    const unit = words(' 折', ' 折', '% off', '%オフ');
    return { text: words(String(tenths), String(tenths), percent, percent), unit, unitIndex: 0 };
  }
  if (off === undefined) {
    return {
      text: words('优先', '優先', 'Priority', '優先'),
      unit: words('', '', '', ''),
      unitIndex: 2,
    };
  }
  const [sum, sign] = [String(sumIn(region, off)), signs[region]];
  return { text: words(sum, sum, sum, sum), unit: words(sign, sign, sign, sign), unitIndex: 1 };
}

/** Names of the menu categories that the coupon is limited to. */
export function categoriesOf({ categories = [] }: Terms): Wording {
  const names = catalogue.filter(({ id }) => categories.includes(id)).map(({ name }) => name);
  const list = (index: number, comma: string) => names.map((name) => name[index]).join(comma);
  return words(list(0, '、'), list(1, '、'), list(2, ', '), list(3, '、'));
}

function upTo(sum: string, isForDrinks: boolean) {
  return isForDrinks
    ? words(`单杯最高抵${sum}`, `每杯最多抵${sum}`, `One drink up to ${sum}`, `1杯${sum}まで`)
    : words(`单份最高抵${sum}`, `每份最多抵${sum}`, `One item up to ${sum}`, `1点${sum}まで`);
}

function conditionOf(terms: Terms, region: Region): Wording {
  const { from, cups = 0, categories, off, isMall } = terms;
  if (from) return goodsWorth(signs[region] + sumIn(region, from));
  if (cups && off) return upTo(signs[region] + sumIn(region, off), !categories);
  if (cups > 1) return cupsNeeded(cups);
  if (categories) return categoriesOf(terms);
  return isMall
    ? words('全部百货商品可用', '所有百貨商品可用', 'For everything in the Store', 'グッズ全品に')
    : words('全部饮品可用', '所有飲品可用', 'For all drinks', 'すべてのドリンクに');
}

export const faceOf = (terms: Terms, region: Region) => ({
  ...largeText(terms, region),
  condition: conditionOf(terms, region),
});
