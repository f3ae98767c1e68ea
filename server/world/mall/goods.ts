import type { Words } from '../menu/words';
import { type Choice, categories, type Picture, type Row } from './catalogue';
import type { Facts } from './facts';

interface Variant {
  skuId: number;
  barcode: string;
  picture: Picture;
  /** In fen. */
  price: number;
  name: Words;
  /** For each choice, the index of this variant's value. */
  values: number[];
}

export interface Good {
  itemNo: string;
  id: number;
  categoryId: number;
  section?: number;
  barcode: string;
  name: Words;
  subName: Words;
  about: Words;
  facts: Facts;
  picture: Picture;
  /** In fen. */
  price: number;
  was?: number;
  limit?: number;
  isOffered: boolean;
  /** Pieces sold before today. */
  sold: number;
  left?: number;
  choices: Choice[];
  skus: Variant[];
}

export const fen = (yuan: number) => Math.round(yuan * 100);

const joined = (a: Words, b: Words) => a.map((text, i) => `${text}, ${b[i]}`) as Words;

function variantsOf(id: number, picture: Picture, price: number, choices: Choice[]): Variant[] {
  const [first, second] = choices;
  const rest = second?.values ?? [undefined];
  return (first?.values ?? [])
    .flatMap((value, i) =>
      rest.map((other, j) => ({
        picture: value.picture ?? picture,
        price: fen(price + (value.more ?? 0) + (other?.more ?? 0)),
        name: other ? joined(value.name, other.name) : value.name,
        values: other ? [i, j] : [i],
      })),
    )
    .map((variant, index) => ({
      ...variant,
      skuId: id * 10 + index + 1,
      barcode: `69${id}${index + 1}`,
    }));
}

const goodOf = (
  categoryId: number,
  [id, picture, price, sold, name, subName, about, facts, more = {}]: Row,
): Good => {
  const { choices = [], limit, isOffered = false, was, left, section } = more;
  return {
    id,
    itemNo: String(id),
    categoryId,
    section,
    barcode: `69${id}0`,
    name,
    subName,
    about,
    facts,
    picture,
    price: fen(price),
    was: was && fen(was),
    limit,
    isOffered,
    sold,
    left,
    choices,
    skus: variantsOf(id, picture, price, choices),
  };
};

export const allGoods = categories.flatMap(({ id, goods }) => goods.map((row) => goodOf(id, row)));

/** Barcodes of the items with limited stock, each with the pieces in stock. */
export const scarceGoods = () =>
  allGoods.flatMap(({ left, barcode, skus }) =>
    left === undefined
      ? []
      : [barcode, ...skus.map((sku) => sku.barcode)].map((code) => [code, left] as const),
  );

/** The offer multiplies the price by `discount` from `count` pieces on. */
export const offerRule = { count: 2, discount: 0.9 };
export const offer = {
  no: 'MA1',
  name: ['两件9折', '兩件9折', '10% off two or more', '2点以上で10%オフ'] satisfies Words,
  ...offerRule,
};
