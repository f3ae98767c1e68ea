import type { MaterialGroup, SpecificationGroup } from '../../../src/api/records/product';
import type { ShopRecord } from '../../../src/api/records/shop';
import type { Wording } from '../../wording';
import type { Kind } from './catalogue';
import { priceIn } from './prices';
import { type Words, say as wording } from './words';

type Say = (wording: Wording) => string;
type Region = ShopRecord['region_code'];

/** Numbers of the groups; a key in the bag holds them, so they stay. */
export const sizeGroup = 1;

export interface Size {
  id: number;
  name: Words;
  /** Yuan on top of the product's price. */
  more: number;
}

export const sizes: Size[] = [
  { id: 1, name: ['中杯 500ml', '中杯 500ml', 'Regular 500 ml', 'レギュラー 500ml'], more: 0 },
  { id: 2, name: ['大杯 700ml', '大杯 700ml', 'Large 700 ml', 'ラージ 700ml'], more: 3 },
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
  name: Words;
  price?: number;
  isOut?: boolean;
  /** Toppings that it melts. */
  excludes?: number[];
}

interface Group {
  id: number;
  name: Words;
  choices: Choice[];
  /** So many, or none; otherwise exactly one. */
  upTo?: number;
  isEco?: boolean;
}

const iceCream = 6;

const groups = {
  sweetness: {
    id: 21,
    name: ['甜度', '甜度', 'Sweetness', '甘さ'],
    choices: [
      { id: 1, name: ['标准糖', '標準糖', 'Standard', 'ふつう'] },
      { id: 2, name: ['少糖 70%', '少糖 70%', '70%', '少なめ 70%'] },
      { id: 3, name: ['半糖 50%', '半糖 50%', 'Half', '半分 50%'] },
      { id: 4, name: ['微糖 30%', '微糖 30%', '30%', 'ひかえめ 30%'] },
      { id: 5, name: ['不另加糖', '不另加糖', 'No added sugar', '砂糖なし'] },
    ],
  },
  temperature: {
    id: 22,
    name: ['温度', '溫度', 'Temperature', '温度'],
    choices: [
      { id: 1, name: ['标准冰', '標準冰', 'Regular ice', '氷ふつう'] },
      { id: 2, name: ['少冰', '少冰', 'Less ice', '氷少なめ'] },
      { id: 3, name: ['去冰', '走冰', 'No ice', '氷なし'] },
      { id: 4, name: ['热饮', '熱飲', 'Hot', 'ホット'], excludes: [iceCream] },
    ],
  },
  ice: {
    id: 23,
    name: ['冰量', '冰量', 'Ice', '氷'],
    choices: [
      { id: 1, name: ['标准冰', '標準冰', 'Regular ice', '氷ふつう'] },
      { id: 2, name: ['少冰', '少冰', 'Less ice', '氷少なめ'] },
      { id: 3, name: ['去冰', '走冰', 'No ice', '氷なし'] },
    ],
  },
  tea: {
    id: 24,
    name: ['茶底', '茶底', 'Tea', 'お茶'],
    choices: [
      { id: 1, name: ['茉莉绿茶', '茉莉綠茶', 'Jasmine green', 'ジャスミン緑茶'] },
      { id: 2, name: ['高山乌龙', '高山烏龍', 'Oolong', '烏龍茶'] },
      { id: 3, name: ['锡兰红茶', '錫蘭紅茶', 'Ceylon', 'セイロン紅茶'] },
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
  toppings: {
    id: 26,
    name: ['加料', '加料', 'Toppings', 'トッピング'],
    upTo: 3,
    choices: [
      { id: 1, name: ['黑糖波波', '黑糖波波', 'Brown sugar boba', '黒糖タピオカ'], price: 3 },
      { id: 2, name: ['椰果', '椰果', 'Coconut jelly', 'ナタデココ'], price: 2 },
      { id: 3, name: ['仙草冻', '仙草凍', 'Grass jelly', '仙草ゼリー'], price: 2 },
      { id: 4, name: ['芋泥', '芋泥', 'Taro', 'タロイモ'], price: 4 },
      { id: 5, name: ['芝士雪顶', '芝士雪頂', 'Cheese cloud', 'チーズクリーム'], price: 5 },
      { id: iceCream, name: ['冰淇淋球', '雪糕球', 'Ice cream', 'アイスクリーム'], price: 6 },
      { id: 7, name: ['红豆', '紅豆', 'Red beans', 'あずき'], price: 2, isOut: true },
    ],
  },
  straw: {
    id: 27,
    name: ['绿色环保', '綠色環保', 'For the planet', 'エコ'],
    isEco: true,
    choices: [
      { id: 1, name: ['不使用吸管', '不使用飲管', 'No straw', 'ストローなし'] },
      { id: 2, name: ['纸吸管', '紙飲管', 'Paper straw', '紙ストロー'] },
    ],
  },
} satisfies Record<string, Group>;

type GroupName = keyof typeof groups;

const offered: Record<Kind, { hasSizes: boolean; groups: GroupName[] }> = {
  fruit: { hasSizes: true, groups: ['sweetness', 'ice', 'toppings', 'straw'] },
  milk: { hasSizes: true, groups: ['sweetness', 'temperature', 'tea', 'toppings', 'straw'] },
  tea: { hasSizes: true, groups: ['temperature', 'toppings', 'straw'] },
  soda: { hasSizes: false, groups: ['sweetness', 'ice', 'straw'] },
  coffee: { hasSizes: true, groups: ['temperature', 'milk', 'sweetness', 'straw'] },
  ice: { hasSizes: false, groups: ['sweetness', 'toppings', 'straw'] },
  warm: { hasSizes: true, groups: ['sweetness', 'straw'] },
  single: { hasSizes: false, groups: [] },
  bottle: { hasSizes: false, groups: [] },
  addon: { hasSizes: false, groups: [] },
};

export const hasSizes = (kind: Kind) => offered[kind].hasSizes;
export const isSingle = (kind: Kind) => kind === 'single' || kind === 'bottle';

/** Where an add-on goes: into the bag by itself, or into a drink. */
const addOnGroup: Group = {
  id: 31,
  name: ['怎么加', '怎樣加', 'How', '入れ方'],
  choices: [
    { id: 1, name: ['加进饮品', '加入飲品', 'Into a drink', 'ドリンクに入れる'] },
    { id: 2, name: ['单独一份', '單獨一份', 'By itself', '別添え'] },
  ],
};
const metaTypes: Record<number, 1 | 2> = { 1: 2, 2: 1 };

export function materialsOf(kind: Kind, region: Region, say: Say): MaterialGroup[] {
  const own: Group[] =
    kind === 'addon' ? [addOnGroup] : offered[kind].groups.map((name) => groups[name]);
  return own.map(({ id, name, choices, upTo, isEco = false }) => ({
    id,
    group_name: say(wording(name)),
    is_mandatory: !upTo,
    is_multi_select: !!upTo,
    multi_number: upTo ?? 1,
    is_environment: isEco,
    values: choices.map((choice, index) => {
      const { price, untaxed, takenAway } = priceIn(region, choice.price ?? 0);
      return {
        id: choice.id,
        name: say(wording(choice.name)),
        price,
        un_include_tax_price: untaxed,
        include_take_self_tax_price: takenAway,
        is_enable: !choice.isOut,
        takeaway_sort: index,
        ...(kind === 'addon' && { meta_type: metaTypes[choice.id] }),
        ...(choice.excludes && {
          exclusive: [
            {
              group_id: groups.toppings.id,
              exclusive_type: 1 as const,
              data: choice.excludes.map((exclusive_id) => ({ exclusive_id })),
            },
          ],
        }),
      };
    }),
  }));
}
