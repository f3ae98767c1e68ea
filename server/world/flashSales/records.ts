/*
 * Turns the state of a flash sale into the records that the app reads, with texts in the language
 * of the call. One half describes a sale and its articles, the other shows a buyer's place in the
 * queue as an order. Nothing is cached: countdowns come from the world's clock, and states and
 * stock from the sale's places at the moment of the call. A win or closure that has fallen due
 * shows only once the sale's catchUp has recorded it in those places.
 */
import type { MallItemDetail } from '#/api/records/mall';
import {
  type SeckillActivity,
  type SeckillGiftCard,
  type SeckillOrderDetail,
  SeckillOrderStatus,
  type SeckillOrderVo,
  SeckillProductType,
} from '#/api/records/seckill';
import { readBy } from '../../cdn/pdf/agreements';
import { type Call, cdnOf, type MemberCall } from '../../routes';
import { words } from '../../wording';
import { pictureOf as cardPicture } from '../giftCards/records';
import { sumOf } from '../sums';
import { type Article, labels, limits } from './articles';
import { grace, type Place, type PlaceState, type Sale, stateOf } from './sale';

// Records for the app. Amounts are in yuan here, in fen elsewhere in this folder.

const yuan = (fen: number) => fen / 100;
/** Whole seconds until a moment; negative once it has passed. */
const secondsTo = ({ world }: Call, at: number) => Math.ceil((at - world.clock.now()) / 1000);

const allShops = words(
  '中国内地所有门店',
  '中國內地所有店舖',
  'All shops in mainland China',
  '中国本土の全店舗',
);
/**
 * Has to agree with validFor in the gift cards, 3 × 365 days, which begin() counts anew from the
 * moment of activation.
 */
const threeYears = words(
  '激活后3年内有效',
  '啟用後3年內有效',
  'Three years from the day you activate it',
  '有効化から3年間',
);
/**
 * The ten minutes are fixed text here and in the description below. They match usualPaysWithin,
 * 600 seconds, so a change of that default has to be made in all three places.
 */
const usage = [
  words(
    '抢到后请在10分钟内支付，超时名额将让给下一位',
    '搶到後請於10分鐘內付款，逾時名額將讓給下一位',
    'Pay within 10 minutes, or your card goes to the next in line',
    '10分以内にお支払いください。過ぎると次の方に権利が移ります',
  ),
  words(
    '可自用，也可赠送好友',
    '可自用，也可贈送好友',
    'Keep it for yourself, or give it to a friend',
    'ご自分で使うことも、お友だちに贈ることもできます',
  ),
  words(
    '激活后可在下单时抵扣，余额可多次使用',
    '啟用後可於下單時扣減，餘額可多次使用',
    'Once activated, it pays for your orders until it is used up',
    '有効化すると、残高がなくなるまで何度でもお支払いに使えます',
  ),
];
const description = words(
  '限时五折，抢到后请在10分钟内支付',
  '限時五折，搶到後請於10分鐘內付款',
  'Half price for a short while. Pay within 10 minutes once it is yours',
  '今だけ半額。獲得後10分以内にお支払いください',
);

/**
 * The presence of a card decides, here as in typeOf and pricesOf, so an article that had both card
 * and goods would be shown as a card.
 */
const pictureOf = (call: Pick<Call, 'origin'>, { card, goods }: Article) =>
  card ? cardPicture(call, card) : `${cdnOf(call)}/img/goods/${goods?.picture}.png`;

const typeOf = ({ card }: Article) =>
  card ? SeckillProductType.giftCard : SeckillProductType.goods;

/**
 * A card worth 5000 fen and sold for 2500 gives 50, 25 and a discount of 25. Goods report a
 * discount of 0 even when the two prices differ.
 */
const pricesOf = ({ card, worth, price }: Article) => ({
  originalFee: yuan(worth),
  saleFee: yuan(price),
  discountFee: card ? yuan(worth - price) : 0,
});

/** The variant whose price is shown for a product: the first that isn't sold out. */
const offered = (sale: Sale, first: Article) =>
  sale.plan.articles.find(
    (article) => article.productId === first.productId && !sale.isSoldOut(article),
  );

export function activityOf(call: Call, sale: Sale): SeckillActivity {
  const { kind, startsAt, endsAt, articles } = sale.plan;
  const cdn = cdnOf(call);
  // Variants of a product are separate articles with the same productId. Only the first of each is
  // kept: ids A, A, B leave the articles at 0 and 2, in the order of the plan.
  const products = articles.filter(
    ({ productId }, index) =>
      articles.findIndex((article) => article.productId === productId) === index,
  );
  // The waiting time stops at 0 once the sale has begun, but the remaining time turns negative
  // after its end. If every variant of a product is sold out, offered() finds none, so the product
  // shows its first variant's prices and saleOut is true.
  return {
    active: call.world.flashSales.isOn(sale),
    activityType: kind === 'cards' ? 0 : 1,
    activityWaitTime: Math.max(0, secondsTo(call, startsAt)),
    activityRemainderTime: secondsTo(call, endsAt),
    bannerUrl: `${cdn}/img/scene/flash-${kind}.png`,
    activityRule: `${cdn}/pdf/${readBy[call.language]}-flash-sale.pdf`,
    secKillProductDtoList: products.map((article) => ({
      ...pricesOf(offered(sale, article) ?? article),
      productId: article.productId,
      name: call.say(article.name),
      productUrl: pictureOf(call, article),
      limitCount: limits[kind],
      saleOut: !offered(sale, article),
      label: call.say(labels[kind]),
    })),
  };
}

export function cardOnSale(call: Call, sale: Sale, productId: string): SeckillGiftCard | undefined {
  const articles = sale.plan.articles.filter((article) => article.productId === productId);
  const [first] = articles;
  // Covers both an unknown product, where the list is empty, and one that is goods rather than a
  // card.
  if (!first?.card) return undefined;
  return {
    productId,
    productType: SeckillProductType.giftCard,
    name: call.say(first.name),
    productUrl: pictureOf(call, first),
    applyShop: call.say(allShops),
    availablePeriod: call.say(threeYears),
    useNeedKnows: usage.map(call.say),
    skuNoInfoList: articles.map((article) => ({
      ...pricesOf(article),
      skuNo: article.skuId,
      skuId: article.skuId,
      saleOut: sale.isSoldOut(article),
    })),
  };
}

/** The department store's record of the item, with the prices and stock of the sale. */
export function goodsOnSale(call: Call, sale: Sale, itemNo: string): MallItemDetail | undefined {
  const articles = sale.plan.articles.filter(({ productId }) => productId === itemNo);
  const [first] = articles;
  if (!first?.goods) return undefined;
  const { goods: store, flashSales } = call.world;
  const detail = store.detail(first.goods.good, { say: call.say, cdn: cdnOf(call) });
  const { kind, no, startsAt, endsAt } = sale.plan;
  // While a winner may still fail to pay, the last piece counts as available.
  const left = (article: Article) =>
    sale.isSoldOut(article) ? 0 : Math.max(1, sale.leftOf(article));
  // Both prices stay in fen in this record, while deliveryFee below is converted to yuan. They
  // belong to the same variant, so they can't be mixed from two.
  const { price, worth } = offered(sale, first) ?? first;
  return {
    ...detail,
    wxItem: {
      ...detail.wxItem,
      salePrice: price,
      labelPrice: worth,
      itemStock: sumOf(articles, left),
    },
    skuInfoList: detail.skuInfoList.flatMap((sku) => {
      // The store's skuId is made a string first, because the comparison is strict and articles
      // hold theirs as strings.
      const article = articles.find(({ skuId }) => skuId === String(sku.skuId));
      // An empty array makes flatMap drop the variant, so those that the store has but the sale
      // doesn't are left out.
      if (!article) return [];
      const { price: salePrice, worth: labelPrice } = article;
      // With 3 pieces all reserved and one winner still to pay, leftOf is 0 but isSoldOut is
      // false, so the stock is 1. Once all have paid it is 0.
      return [{ ...sku, salePrice, labelPrice, stock: left(article) }];
    }),
    activities: {},
    activityNo: no,
    activityWaitTime: Math.max(0, secondsTo(call, startsAt)),
    activityRemainderTime: secondsTo(call, endsAt),
    activityDescription: call.say(description),
    activityLabel: call.say(labels[kind]),
    activityPurchaseLimit: limits[kind],
    deliveryFee: yuan(flashSales.shippingOf(sale, itemNo)),
  };
}

/**
 * A place that ran out of time in the queue and a winner who didn't pay both end as FAIL, since
 * close() marks them alike. The Record type forces an entry for any state added later.
 */
const statuses: Record<PlaceState, SeckillOrderStatus> = {
  paid: SeckillOrderStatus.SUCCESS,
  won: SeckillOrderStatus.WAIT_PAY,
  over: SeckillOrderStatus.FAIL,
  waiting: SeckillOrderStatus.LINE_UP,
};

/**
 * A place that has just joined gets 30 + 2 = 32 seconds. The result isn't held at 0, so it turns
 * negative later, and it keeps counting after a win.
 */
export const secondsInQueue = (call: Call, { waitsUntil }: Place) =>
  secondsTo(call, waitsUntil + grace);

/**
 * A waiting place has no payUntil. The 0 then stands for a moment long past, and the outer maximum
 * turns the negative result into 0. A winner with 90.5 seconds left sees 91.
 */
const secondsToPay = (call: Call, place: Place) =>
  stateOf(place) === 'paid' ? 0 : Math.max(0, secondsTo(call, place.payUntil ?? 0));

/**
 * Works for a place in any state: seckillOrderNo stays undefined until the place has won, so
 * traceId is what identifies it in the queue. The fees from pricesOf are for one piece, whereas
 * totalFee is for the whole place.
 */
export function orderEntry(call: MemberCall, { sale, place }: { sale: Sale; place: Place }) {
  const { article, quantity, joinedAt } = place;
  const entry: SeckillOrderVo = {
    ...pricesOf(article),
    seckillOrderNo: place.no,
    traceId: place.traceId,
    skuId: article.skuId,
    activityNo: sale.plan.no,
    productType: typeOf(article),
    orderClientType: statuses[stateOf(place)],
    orderWaitTime: secondsToPay(call, place),
    lintUpWaitTime: secondsInQueue(call, place),
    productName: call.say(article.name),
    productUrl: pictureOf(call, article),
    quantity,
    description: article.variant && call.say(article.variant),
    totalFee: yuan(call.world.flashSales.totalOf(place)),
    requestCreatedAt: call.localTime(joinedAt),
  };
  return entry;
}

/**
 * Fills just one of two keys, giftCardOrder or mallOrder, depending on whether the article is a
 * card.
 */
export function orderDetail(
  call: MemberCall,
  { sale, place }: { sale: Sale; place: Place },
): SeckillOrderDetail {
  const { article, quantity, address, shipping, joinedAt } = place;
  const payment = yuan(call.world.flashSales.totalOf(place));
  const order = {
    payment,
    orderWaitTime: secondsToPay(call, place),
    activityNo: sale.plan.no,
  };
  const face = { name: call.say(article.name), productUrl: pictureOf(call, article) };
  if (article.card)
    return { giftCardOrder: { ...order, items: [{ ...face, ...pricesOf(article) }] } };
  // A place holds a single article, so the one item repeats the payment of the order. The address
  // is optional in a place; without it these fields are undefined and the order is still returned.
  return {
    mallOrder: {
      ...order,
      items: [
        {
          ...face,
          label: article.variant && call.say(article.variant),
          price: yuan(article.price),
          quantity,
          totalFee: payment,
          skuId: article.skuId,
        },
      ],
      orderAddress: {
        consignee: address?.name,
        mobile: address?.phone,
        address: address?.complete_address,
        roomNumber: address?.description,
        deliveryFee: yuan(shipping),
      },
      orderDate: call.localTime(joinedAt),
    },
  };
}
