import type { MaterialGroup, SpecificationGroup } from '#/api/records/product';
import type { Wording } from '../../wording';
import type { Kind } from './catalogue';
import { priceIn, type Region } from './prices';
import { type Words, say as wording } from './words';

type Say = (wording: Wording) => string;

/** Customers' bags store the ids of the groups, so these must not change. */
export const sizeGroup = 1;

export interface Size {
  id: number;
  name: Words;
  /** Surcharge in yuan. */
  more: number;
}

export const sizes: Size[] = [
  { id: 1, name: ['中杯500ml', '中杯500ml', 'Regular 500 ml', 'レギュラー 500ml'], more: 0 },
  { id: 2, name: ['大杯700ml', '大杯700ml', 'Large 700 ml', 'ラージ 700ml'], more: 3 },
];

export const sizesOf = (say: Say): SpecificationGroup[] => [
  {
    id: sizeGroup,
    name: say(wording(['规格', '規格', 'Size', 'サイズ'])),
    values: sizes.map(({ id, name }) => ({ id, name: say(wording(name)) })),
  },
];

interface Choice {
  id: number;
  /** The bag shows this name without that of the group. */
  name: Words;
  price?: number;
  isOut?: boolean;
  /** Ids of toppings that can't be combined with this choice. Other groups always need a choice. */
  excludes?: number[];
  /** Position in the list for deliveries, where it differs. */
  delivered?: number;
  /** For add-ons: 1 is an item of its own in the bag, 2 goes into a drink. */
  goes?: 1 | 2;
}

interface Group {
  id: number;
  name: Words;
  choices: Choice[];
  /** The maximum number of choices, all optional. Without it, exactly one is required. */
  upTo?: number;
  isEco?: boolean;
}

const cheeseCloud = 5;
const iceCream = 6;

// Ice melts during a delivery, so "less ice" comes first there.
const iceGrades: Choice[] = [
  { id: 1, name: ['标准冰', '標準冰', 'Regular ice', '氷ふつう'], delivered: 1 },
  { id: 2, name: ['少冰', '少冰', 'Less ice', '氷少なめ'], delivered: 0 },
  { id: 3, name: ['去冰', '走冰', 'No ice', '氷なし'] },
];

const toppings: Choice[] = [
  { id: 1, name: ['黑糖波波', '黑糖波波', 'Brown sugar boba', '黒糖タピオカ'], price: 3 },
  { id: 2, name: ['椰果', '椰果', 'Coconut jelly', 'ナタデココ'], price: 2 },
  { id: 3, name: ['仙草冻', '仙草凍', 'Grass jelly', '仙草ゼリー'], price: 2 },
  { id: 4, name: ['芋泥', '芋泥', 'Taro', 'タロイモ'], price: 4 },
  {
    id: cheeseCloud,
    name: ['芝士雪顶', '芝士雪頂', 'Cheese cloud', 'チーズクリーム'],
    price: 5,
    // Only one of the two fits on top.
    excludes: [iceCream],
  },
  {
    id: iceCream,
    name: ['冰淇淋球', '雪糕球', 'Ice cream', 'アイスクリーム'],
    price: 6,
    excludes: [cheeseCloud],
  },
  { id: 7, name: ['红豆', '紅豆', 'Red beans', 'あずき'], price: 2, isOut: true },
  { id: 8, name: ['脆晶球', '脆晶球', 'Crystal boba', 'クリスタルボバ'], price: 3 },
];

const toppingsOf = (...ids: number[]): Group => ({
  id: 26,
  name: ['加料', '加料', 'Toppings', 'トッピング'],
  upTo: 3,
  choices: ids.flatMap((id) => toppings.find((topping) => topping.id === id) ?? []),
});

const groups = {
  sweetness: {
    id: 21,
    name: ['甜度', '甜度', 'Sweetness', '甘さ'],
    choices: [
      { id: 1, name: ['标准糖', '標準糖', 'Standard sugar', '甘さふつう'] },
      { id: 2, name: ['少糖70%', '少糖70%', '70% sugar', '甘さ 70%'] },
      { id: 3, name: ['半糖50%', '半糖50%', 'Half sugar', '甘さ半分'] },
      { id: 4, name: ['微糖30%', '微糖30%', '30% sugar', '甘さ 30%'] },
      { id: 5, name: ['不另加糖', '不另加糖', 'No added sugar', '砂糖なし'] },
    ],
  },
  // Ice and heat share a group, so that a hot drink needs no ice level.
  temperature: {
    id: 22,
    name: ['温度', '溫度', 'Temperature', '温度'],
    choices: [
      ...iceGrades,
      { id: 4, name: ['热饮', '熱飲', 'Hot', 'ホット'], excludes: [iceCream] },
    ],
  },
  ice: { id: 23, name: ['冰量', '冰量', 'Ice', '氷'], choices: iceGrades },
  tea: {
    id: 24,
    name: ['茶底', '茶底', 'Tea', 'お茶'],
    choices: [
      { id: 3, name: ['锡兰红茶', '錫蘭紅茶', 'Ceylon tea', 'セイロン紅茶'] },
      { id: 2, name: ['高山乌龙', '高山烏龍', 'Oolong tea', '烏龍茶'] },
      { id: 1, name: ['茉莉绿茶', '茉莉綠茶', 'Jasmine green tea', 'ジャスミン緑茶'] },
    ],
  },
  milk: {
    id: 25,
    name: ['奶', '奶', 'Milk', 'ミルク'],
    choices: [
      { id: 1, name: ['鲜牛奶', '鮮牛奶', 'Fresh milk', '牛乳'] },
      { id: 2, name: ['燕麦奶', '燕麥奶', 'Oat milk', 'オーツミルク'], price: 4 },
      { id: 3, name: ['脱脂奶', '脫脂奶', 'Skimmed milk', '無脂肪乳'] },
    ],
  },
  fruitToppings: toppingsOf(8, 2, 3, cheeseCloud, iceCream),
  milkToppings: toppingsOf(1, 2, 3, 4, 7, cheeseCloud, iceCream),
  warmToppings: toppingsOf(1, 4, 7),
  straw: {
    id: 27,
    name: ['绿色环保', '綠色環保', 'For the planet', 'エコ'],
    isEco: true,
    choices: [
      { id: 2, name: ['纸吸管', '紙飲管', 'Paper straw', '紙ストロー'] },
      { id: 1, name: ['不使用吸管', '不使用飲管', 'No straw', 'ストローなし'] },
    ],
  },
  shots: {
    id: 28,
    name: ['浓度', '濃度', 'Strength', '濃さ'],
    choices: [
      { id: 1, name: ['标准浓度', '標準濃度', 'Standard strength', '濃さふつう'] },
      { id: 2, name: ['加一份浓缩', '加一份濃縮', 'Extra shot', 'ショット追加'], price: 4 },
    ],
  },
  addOn: {
    id: 31,
    name: ['怎么加', '怎樣加', 'How', '入れ方'],
    choices: [
      { id: 1, name: ['加进饮品', '加入飲品', 'Into a drink', 'ドリンクに入れる'], goes: 2 },
      { id: 2, name: ['单独一份', '單獨一份', 'By itself', '別添え'], goes: 1 },
    ],
  },
} satisfies Record<string, Group>;

interface Offered {
  hasSizes?: boolean;
  groups: (keyof typeof groups)[];
  /** Needs no preparation, so a shop that is too busy for drinks still sells it. */
  isReady?: boolean;
}

const offered: Record<Kind, Offered> = {
  fruit: { hasSizes: true, groups: ['sweetness', 'ice', 'fruitToppings', 'straw'] },
  milk: { hasSizes: true, groups: ['sweetness', 'temperature', 'milkToppings', 'straw'] },
  blend: { hasSizes: true, groups: ['tea', 'sweetness', 'temperature', 'milkToppings', 'straw'] },
  matcha: { hasSizes: true, groups: ['milk', 'sweetness', 'temperature', 'milkToppings', 'straw'] },
  tea: { hasSizes: true, groups: ['temperature', 'fruitToppings', 'straw'] },
  soda: { groups: ['sweetness', 'ice', 'straw'] },
  latte: { hasSizes: true, groups: ['milk', 'shots', 'sweetness', 'temperature', 'straw'] },
  coffee: { hasSizes: true, groups: ['shots', 'sweetness', 'temperature', 'straw'] },
  americano: { hasSizes: true, groups: ['shots', 'ice', 'straw'] },
  ice: { groups: ['sweetness', 'fruitToppings', 'straw'] },
  warm: { hasSizes: true, groups: ['sweetness', 'warmToppings'] },
  cone: { groups: [] },
  single: { groups: [], isReady: true },
  chilled: { groups: [], isReady: true },
  addon: { groups: ['addOn'] },
};

export const hasSizes = (kind: Kind) => !!offered[kind].hasSizes;
export const isSingle = (kind: Kind) => !offered[kind].groups.length;
export const isReady = (kind: Kind) => !!offered[kind].isReady;
export const takesToppings = (kind: Kind) =>
  offered[kind].groups.some((name) => name.endsWith('Toppings'));

/** Orders list the ids of choices without their groups, so the ids must be unique. */
const valueId = (groupId: number, choiceId: number) => groupId * 100 + choiceId;

export const materialsOf = (kind: Kind, region: Region, say: Say): MaterialGroup[] =>
  offered[kind].groups.map((group) => {
    const { id, name, choices, upTo, isEco = false }: Group = groups[group];
    return {
      id,
      group_name: say(wording(name)),
      is_mandatory: !upTo,
      is_multi_select: !!upTo,
      multi_number: upTo ?? 1,
      is_environment: isEco,
      values: choices.map((choice, index) => {
        const { price, untaxed, takenAway } = priceIn(region, choice.price ?? 0);
        return {
          id: valueId(id, choice.id),
          name: say(wording(choice.name)),
          price,
          un_include_tax_price: untaxed,
          include_take_self_tax_price: takenAway,
          is_enable: !choice.isOut,
          takeaway_sort: choice.delivered ?? index,
          ...(choice.goes && { meta_type: choice.goes }),
          ...(choice.excludes && {
            exclusive: [
              {
                group_id: groups.milkToppings.id,
                exclusive_type: 1 as const,
                data: choice.excludes.map((excluded) => ({
                  exclusive_id: valueId(groups.milkToppings.id, excluded),
                })),
              },
            ],
          }),
        };
      }),
    };
  });
