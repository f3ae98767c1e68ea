import type { MallItem, MallSku } from '#/api/records/mall';
import type { Wording } from '../../wording';
import { type Words, say as wording } from '../menu/words';

/** A price in fen. */
type Row = [id: number, picture: string, price: number, category: number, name: Words, more?: More];

interface More {
  /** Variants of one good: their picture and name. */
  colours?: [picture: string, name: Words][];
  /** Pieces that one customer may buy in all. */
  limit?: number;
  /** Cheaper by the piece. */
  isOffered?: boolean;
}

const rows: Row[] = [
  [
    3001,
    'tumbler-white',
    12900,
    31,
    ['随行杯', '隨行杯', 'Travel tumbler', 'タンブラー'],
    {
      colours: [
        ['tumbler-white', ['云白', '雲白', 'Cloud white', 'クラウドホワイト']],
        ['tumbler-ink', ['墨黑', '墨黑', 'Ink black', 'インクブラック']],
        ['tumbler-leaf', ['茶绿', '茶綠', 'Tea green', 'ティーグリーン']],
      ],
    },
  ],
  [3002, 'thermos-gold', 16800, 31, ['保温壶', '保溫壺', 'Vacuum flask', '保温ボトル']],
  [3003, 'mug-leaf', 5900, 31, ['茶叶马克杯', '茶葉馬克杯', 'Tea leaf mug', 'マグカップ']],
  [
    3011,
    'tea-tin-oolong',
    8800,
    32,
    ['高山乌龙茶罐', '高山烏龍茶罐', 'Oolong tea tin', '烏龍茶缶'],
    { isOffered: true },
  ],
  [
    3012,
    'tea-tin-jasmine',
    7800,
    32,
    ['茉莉花茶罐', '茉莉花茶罐', 'Jasmine tea tin', 'ジャスミン茶缶'],
    { isOffered: true },
  ],
  [
    3013,
    'tea-bags-peach',
    3900,
    32,
    ['白桃茶包', '白桃茶包', 'Peach tea bags', '白桃ティーバッグ'],
  ],
  [3021, 'tote-bag', 4900, 33, ['帆布袋', '帆布袋', 'Tote bag', 'トートバッグ']],
  [
    3022,
    'plush-boba',
    6900,
    33,
    ['波波玩偶', '波波公仔', 'Plush boba', 'ぬいぐるみ'],
    { limit: 2 },
  ],
  [3023, 'gift-box', 19800, 33, ['茶礼盒', '茶禮盒', 'Tea gift box', 'お茶のギフト']],
];

export interface Good {
  itemNo: string;
  id: number;
  categoryId: number;
  barcode: string;
  name: Words;
  picture: string;
  /** In fen. */
  price: number;
  limit?: number;
  isOffered: boolean;
  skus: { skuId: number; barcode: string; picture: string; name: Words }[];
}

export const goods: Good[] = rows.map(([id, picture, price, categoryId, name, more = {}]) => ({
  id,
  itemNo: String(id),
  categoryId,
  barcode: `69${id}0`,
  name,
  picture,
  price,
  limit: more.limit,
  isOffered: !!more.isOffered,
  skus: (more.colours ?? []).map(([of, colour], index) => ({
    skuId: id * 10 + index + 1,
    barcode: `69${id}${index + 1}`,
    picture: of,
    name: colour,
  })),
}));

/** From so many pieces on, the price times `discount`. */
const rule = { count: 2, discount: 0.9 };
export const offer = {
  no: 'MA1',
  name: ['两件 9 折', '兩件 9 折', '10% off two or more', '2点以上で10%オフ'] satisfies Words,
  ...rule,
};

const colourGroup = 1;
const colour: Words = ['颜色', '顏色', 'Colour', '色'];

interface Shown {
  say: (wording: Wording) => string;
  cdn: string;
  stockOf: (barcode: string) => number;
}

const pictureOf = (cdn: string, name: string) => `${cdn}/img/goods/${name}.png`;

/** A good and its variants as the app reads them. */
export function mallItem(good: Good, { say, cdn, stockOf }: Shown): MallItem {
  const { id, itemNo, categoryId, barcode, price, skus } = good;
  const prices = { salePrice: price, labelPrice: price, memberPrice: 0 };
  const skuInfoList = skus.map(
    (sku): MallSku => ({
      ...prices,
      skuId: sku.skuId,
      itemNo,
      skuBarcode: sku.barcode,
      stock: stockOf(sku.barcode),
      skuInfoNames: [
        {
          keyId: colourGroup,
          keyName: say(wording(colour)),
          valId: sku.skuId,
          valName: say(wording(sku.name)),
        },
      ],
    }),
  );
  const values = skus.map(({ skuId, picture, name }) => ({
    valId: skuId,
    valName: say(wording(name)),
    imageUrl: pictureOf(cdn, picture),
  }));
  return {
    wxItem: {
      ...prices,
      id,
      itemNo,
      name: say(wording(good.name)),
      thumbnail: pictureOf(cdn, good.picture),
      barcode,
      categoryId,
      itemStock: skus.length
        ? skuInfoList.reduce((sum, { stock }) => sum + stock, 0)
        : stockOf(barcode),
      isShelf: 1,
    },
    skuInfoList,
    skuTreeList: skus.length
      ? [{ keyId: colourGroup, keyName: say(wording(colour)), treeValList: values }]
      : [],
  };
}
