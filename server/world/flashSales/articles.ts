import { type Wording, words } from '../../wording';
import { type Design, designNamed } from '../giftCards/catalogue';
import type { Good } from '../mall/goods';
import { type Words, say as wording } from '../menu/words';
import type { World } from '../world';

/** Something on sale: a gift card of one value, or one variant of an item. Amounts are in fen. */
export interface Article {
  productId: string;
  skuId: string;
  name: Wording;
  /** Name of the item's variant. */
  variant?: Wording;
  price: number;
  /** Value of the card, or the item's usual price. */
  worth: number;
  pieces: number;
  card?: Design;
  goods?: { good: Good; skuId?: number; barcode: string; picture: string };
}

export type SaleKind = 'cards' | 'goods';

/** Card values in yuan. */
const cardValues: [picture: string, values: number[]][] = [
  ['classic', [100, 200]],
  ['fireworks', [66]],
  ['love', [52]],
];
const itemNos = ['3011', '3005', '3044', '3002'];

const half = (fen: number) => Math.round(fen / 200) * 100;

/** Product ids contain the sale's number, because requests for a card's details lack it. */
function cards(pieces: number, saleNo: string): Article[] {
  return cardValues.flatMap(([picture, values]) => {
    const card = designNamed(picture);
    return values.map((yuan) => ({
      productId: `${saleNo}-${card.id}`,
      skuId: `FC${card.id}-${yuan}`,
      name: card.name,
      price: half(yuan * 100),
      worth: yuan * 100,
      pieces,
      card,
    }));
  });
}

function goods(world: World, pieces: number): Article[] {
  const found = itemNos.flatMap((itemNo) => world.goods.find(itemNo) ?? []);
  return found.flatMap((good) => {
    const variants: {
      skuId?: number;
      name?: Words;
      price: number;
      barcode: string;
      picture: string;
    }[] = good.skus.length ? good.skus : [{ ...good, name: undefined }];
    return variants.map(({ skuId, name, price, barcode, picture }) => ({
      productId: good.itemNo,
      skuId: String(skuId ?? good.itemNo),
      name: wording(good.name),
      variant: name && wording(name),
      price: half(price),
      worth: price,
      pieces,
      goods: { good, skuId, barcode, picture },
    }));
  });
}

export const articlesOf = (world: World, kind: SaleKind, pieces: number, saleNo: string) =>
  kind === 'cards' ? cards(pieces, saleNo) : goods(world, pieces);

/** Pieces that one customer may buy in one sale, of all articles together. */
export const limits: Record<SaleKind, number> = { cards: 2, goods: 1 };

export const labels: Record<SaleKind, Wording> = {
  cards: words('限时五折', '限時五折', 'Half price', '今だけ半額'),
  goods: words('限时五折', '限時五折', 'Half price', '今だけ半額'),
};
