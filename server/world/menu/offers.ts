import type { MemberActivityRecord, OrderActivityRecord } from '#/api/records/activity';
import type { Wording } from '../../wording';
import { freeCupActivity } from '../shops/news';
import type { Shop } from '../shops/places';
import { catalogue, type Mark } from './catalogue';
import { priceIn } from './prices';
import { type Words, say as wording } from './words';

type Say = (wording: Wording) => string;

export const memberDiscount = { id: 201, share: 0.8 };
const deliveryOffer = 202;

/** An order can't combine free cups and member prices, so no shop offers both. */
export const hasFreeCups = (shopId: number) => shopId % 10 === 3;
export const hasMemberPrices = (shopId: number) => shopId % 2 === 1 && !hasFreeCups(shopId);

/** Conditions of the member price, which vary by shop. `lower_pay` is in yuan. */
const memberTerms = [
  { lower_count: 0, lower_pay: 0, max_count: 3 },
  { lower_count: 2, lower_pay: 0, max_count: 4 },
  { lower_count: 0, lower_pay: 45, max_count: 3 },
];

const termsOf = (shopId: number) => memberTerms[Math.floor(shopId / 10) % memberTerms.length];

export const marked = (mark: Mark) =>
  catalogue.flatMap(({ products }) => products.filter((row) => row[6] === mark).map(([id]) => id));

export function activitiesOf(
  { id: shopId, region_code }: Pick<Shop, 'id' | 'region_code'>,
  say: Say,
): MemberActivityRecord[] {
  if (!hasMemberPrices(shopId)) return [];
  const amount = (yuan: number) => String(priceIn(region_code, yuan).untaxed);
  const terms = termsOf(shopId);
  return [
    {
      id: memberDiscount.id,
      type: 2,
      activity_name: say(wording(['会员8折', '會員8折', '20% off', '20%オフ'])),
      discount_fee: String(memberDiscount.share),
      product_ids: marked('deal'),
      ...terms,
      lower_pay: amount(terms?.lower_pay ?? 0),
    },
    {
      id: deliveryOffer,
      type: 4,
      activity_name: say(wording(['外卖立减', '外送即減', 'Cheaper delivery', '配達料割引'])),
      discount_fee: '1',
      is_all_product: 1,
      lower_pay: amount(45),
      reduce: amount(3),
    },
  ];
}

export function orderActivitiesOf(shopId: number, say: Say): OrderActivityRecord[] {
  if (!hasFreeCups(shopId)) return [];
  return [
    {
      id: freeCupActivity,
      name: say(wording(['买2赠1', '買2送1', 'Buy 2, get 1 free', '2杯で1杯無料'])),
      policy: 'CupFreeActivePolicy',
      policy_rule: { cup: 3, free: 1 },
      limit_product_ids: marked('free'),
      category_limit: 0,
      product_limit: 1,
      valen: 3,
    },
  ];
}

/** Snacks at a lower price for customers with a drink in the bag. */
export const redemption = { activityNo: 'RD8', factor: '0.5', productIds: [1204, 1205, 1213] };

/** The bag announces one offer at a time, and this one would hide free cups or a minimum amount. */
export const hasRedemption = ({ id, region_code }: Pick<Shop, 'id' | 'region_code'>) =>
  region_code === 'CN' && !hasFreeCups(id) && !(hasMemberPrices(id) && termsOf(id)?.lower_pay);

export interface Combo {
  no: string;
  activityNo: string;
  name: Words;
  description: Words;
  picture: string;
  /** Only one of these is set: a price in yuan, a factor, or a reduction in yuan. */
  price?: number;
  rate?: number;
  off?: number;
  /** Hours and weekdays when the set is sold. By default it is always on sale. */
  hours?: [from: string, to: string];
  days?: (1 | 2 | 3 | 4 | 5 | 6 | 7)[];
  isDelivered?: boolean;
  isBookable?: boolean;
  parts: { name: Words; productIds: number[] }[];
}

export const combos: Combo[] = [
  {
    no: 'SET1',
    activityNo: 'SA1',
    name: ['双杯下午茶', '雙杯下午茶', 'Afternoon tea for two', 'ふたりの午後ティー'],
    description: [
      '一杯奶茶，一杯果茶，刚刚好',
      '一杯奶茶，一杯果茶，剛剛好',
      'One milk tea, one fruit tea',
      'ミルクティーとフルーツティーを1杯ずつ',
    ],
    picture: '/img/scene/group-order.png',
    price: 27,
    isBookable: true,
    parts: [
      {
        name: ['奶茶任选', '奶茶任選', 'A milk tea', 'ミルクティー'],
        productIds: [1041, 1042, 1043, 1063, 1047],
      },
      {
        name: ['果茶任选', '果茶任選', 'A fruit tea', 'フルーツティー'],
        productIds: [1022, 1024, 1025, 1026, 1027],
      },
    ],
  },
  {
    no: 'SET2',
    activityNo: 'SA2',
    name: ['早安组合', '早晨組合', 'Good morning set', 'おはようセット'],
    description: [
      '咖啡配面包，7点到11点',
      '咖啡配麵包，7點到11點',
      'Coffee and bread, 7 to 11',
      'コーヒーとパン、7時から11時まで',
    ],
    picture: '/img/food/milk-bun.png',
    rate: 0.85,
    hours: ['07:00', '11:00'],
    days: [1, 2, 3, 4, 5],
    parts: [
      { name: ['咖啡', '咖啡', 'Coffee', 'コーヒー'], productIds: [1143, 1141, 1147, 1146] },
      { name: ['面包', '麵包', 'Bread', 'パン'], productIds: [1205, 1206, 1201] },
    ],
  },
  {
    no: 'SET3',
    activityNo: 'SA3',
    name: ['暖冬甜点盒', '暖冬甜點盒', 'Winter treat box', '冬のスイーツボックス'],
    description: [
      '热饮加甜点，到店享用',
      '熱飲加甜點，到店享用',
      'A hot drink and a sweet, in the shop',
      'ホットドリンクとスイーツを店内で',
    ],
    picture: '/img/food/strawberry-cake.png',
    off: 8,
    isDelivered: false,
    parts: [
      {
        name: ['热饮', '熱飲', 'Hot drink', 'ホットドリンク'],
        productIds: [1182, 1181, 1183, 1186],
      },
      { name: ['甜点', '甜點', 'Sweet', 'スイーツ'], productIds: [1208, 1209, 1211] },
    ],
  },
];
