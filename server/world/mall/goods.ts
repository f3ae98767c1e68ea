import type {
  MallActivity,
  MallGoodsEntry,
  MallItem,
  MallItemDetail,
  MallSku,
} from '#/api/records/mall';
import type { Call } from '../../routes';
import type { Customer } from '../customers';
import { type Words, say as wording } from '../menu/words';
import type { Subjects, World } from '../world';
import { type Choice, categories, type Picture, type Row } from './catalogue';
import { describe } from './descriptions';
import type { Facts } from './facts';
import type { MallLine } from './prices';

interface Variant {
  skuId: number;
  barcode: string;
  picture: Picture;
  /** In fen. */
  price: number;
  name: Words;
  /** The place of its value in each choice. */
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
  /** Before today. */
  sold: number;
  left?: number;
  choices: Choice[];
  skus: Variant[];
}

const fen = (yuan: number) => Math.round(yuan * 100);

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

const catalogue = categories.flatMap(({ id, goods }) => goods.map((row) => goodOf(id, row)));

/** Of which goods there are few to begin with, by barcode. */
export const scarceGoods = () =>
  catalogue.flatMap(({ left, barcode, skus }) =>
    left === undefined
      ? []
      : [barcode, ...skus.map((sku) => sku.barcode)].map((code) => [code, left] as const),
  );

/** From so many pieces on, the price times `discount`. */
const rule = { count: 2, discount: 0.9 };
export const offer = {
  no: 'MA1',
  name: ['两件9折', '兩件9折', '10% off two or more', '2点以上で10%オフ'] satisfies Words,
  ...rule,
};

/** Who looks, and where their pictures come from. */
interface Reader extends Pick<Call, 'say'> {
  cdn: string;
}

const pictureOf = (cdn: string, name: string) => `${cdn}/img/goods/${name}.png`;
/** Values are known by numbers of their own: the app compares nothing else. */
const valueId = ({ id }: Good, group: number, index: number) => (id * 10 + group) * 10 + index + 1;

/** Copies of the catalogue, for whoever wants a long list. */
const nextRound = 100_000;

/** What the department store sells. */
export class Goods {
  private withdrawn = new Set<string>();
  private all = catalogue;

  constructor(private world: World) {}

  /** So many goods, most of them copies. */
  stretch(count: number) {
    const rounds = Math.ceil(count / catalogue.length);
    this.all = Array.from({ length: rounds }, (_, round) =>
      round ? catalogue.map((good) => copyOf(good, round)) : catalogue,
    )
      .flat()
      .slice(0, count);
  }

  /** It is sold no longer, or again. */
  withdraw(itemNo: string, isGone: boolean) {
    if (isGone) this.withdrawn.add(itemNo);
    else this.withdrawn.delete(itemNo);
  }

  /** From now on it costs so much, in yuan, with its variants as far above as before; or has another offer. */
  change(itemNo: string, { price, isOffered }: { price?: number; isOffered?: boolean }) {
    this.all = this.all.map((good) => {
      if (good.itemNo !== itemNo) return good;
      const more = price === undefined ? 0 : fen(price) - good.price;
      return {
        ...good,
        price: good.price + more,
        was: good.was && good.was + more,
        isOffered: isOffered ?? good.isOffered,
        skus: good.skus.map((sku) => ({ ...sku, price: sku.price + more })),
      };
    });
  }

  reset() {
    this.withdrawn.clear();
    this.all = catalogue;
  }

  isSold = ({ itemNo }: Good) => !this.withdrawn.has(itemNo);

  onSale = () => this.all.filter(this.isSold);

  /** Also what is sold no longer: orders and bags hold it. */
  find = (itemNo: string) => this.all.find((good) => good.itemNo === itemNo);

  /** A category's, or one of its sections'. */
  inCategory = (id: number) =>
    this.onSale().filter(({ categoryId, section }) => categoryId === id || section === id);

  soldOf = ({ itemNo, sold }: Good, customer?: Customer) =>
    (customer ? 0 : sold) +
    this.world.orders
      .everyones()
      .filter((order) => !order.canceledAt && (!customer || order.customer === customer))
      .flatMap((order) => {
        const isKept = (line: MallLine) => this.world.refunds.stateOf(order, line) !== 'REFUNDED';
        return order.mall?.lines.filter(isKept) ?? [];
      })
      .filter(({ good }) => good.itemNo === itemNo)
      .reduce((sum, { quantity }) => sum + quantity, 0);

  stockOf = ({ barcode, skus }: Good) =>
    skus.length
      ? skus.reduce((sum, sku) => sum + this.world.stockOf(sku.barcode), 0)
      : this.world.stockOf(barcode);

  /** As lists show it. */
  entry(good: Good, { say, cdn }: Reader): MallGoodsEntry {
    return {
      itemNo: good.itemNo,
      name: say(wording(good.name)),
      subName: say(wording(good.subName)),
      thumbnail: pictureOf(cdn, good.picture),
      salePrice: good.price,
      itemStock: this.stockOf(good),
      itemSalesVolume: this.soldOf(good),
      activities: activityOf(good, say),
    };
  }

  /** With its variants. */
  item(good: Good, reader: Reader): MallItem {
    const { say, cdn } = reader;
    const { id, itemNo, categoryId, barcode, price, was = price, choices } = good;
    const more = was - price;
    return {
      wxItem: {
        id,
        itemNo,
        categoryId,
        barcode,
        name: say(wording(good.name)),
        subName: say(wording(good.subName)),
        thumbnail: pictureOf(cdn, good.picture),
        salePrice: price,
        labelPrice: was,
        memberPrice: 0,
        itemStock: this.stockOf(good),
        itemSalesVolume: this.soldOf(good),
        isShelf: this.isSold(good) ? 1 : 0,
      },
      skuInfoList: good.skus.map(
        (sku): MallSku => ({
          skuId: sku.skuId,
          itemNo,
          skuBarcode: sku.barcode,
          stock: this.world.stockOf(sku.barcode),
          salePrice: sku.price,
          labelPrice: sku.price + more,
          memberPrice: 0,
          skuInfoNames: sku.values.map((index, group) => ({
            keyId: group + 1,
            keyName: say(wording(choices[group]?.name ?? good.name)),
            valId: valueId(good, group, index),
            valName: say(wording(choices[group]?.values[index]?.name ?? good.name)),
          })),
        }),
      ),
      skuTreeList: choices.map(({ name, values }, group) => ({
        keyId: group + 1,
        keyName: say(wording(name)),
        treeValList: values.map((value, index) => ({
          valId: valueId(good, group, index),
          valName: say(wording(value.name)),
          ...(value.picture && { imageUrl: pictureOf(cdn, value.picture) }),
        })),
      })),
      activities: activityOf(good, say) ?? {},
    };
  }

  /** As its page shows it. */
  detail(good: Good, reader: Reader): MallItemDetail {
    const { say, cdn } = reader;
    const item = this.item(good, reader);
    const inUse = `${good.picture}-2`;
    const pictures = new Set([good.picture, ...good.skus.map(({ picture }) => picture), inUse]);
    return {
      ...item,
      wxItem: {
        ...item.wxItem,
        brand: 'Zolvea',
        placeOfDispatch: say(from),
        daysAfterBuyRange: '2-4',
        describe: describe(good, { say, pictureAt: (name) => pictureOf(cdn, name) }),
      },
      materialUrls: [...pictures].map((name) => pictureOf(cdn, name)),
    };
  }
}

const from = wording(['广东深圳', '廣東深圳', 'Shenzhen, Guangdong', '広東省深圳市']);

const activityOf = ({ isOffered }: Good, say: Call['say']): MallActivity | null =>
  isOffered
    ? {
        activityNo: offer.no,
        activityName: say(wording(offer.name)),
        martDiscountActivityRules: [rule],
      }
    : null;

function copyOf(good: Good, round: number): Good {
  const id = good.id + round * nextRound;
  return {
    ...good,
    id,
    itemNo: String(id),
    barcode: `69${id}0`,
    name: good.name.map((text) => `${text} ${round + 1}`) as Words,
    skus: good.skus.map((sku, index) => ({
      ...sku,
      skuId: id * 10 + index + 1,
      barcode: `69${id}${index + 1}`,
    })),
  };
}

declare module '../world' {
  interface World {
    goods: Goods;
  }
}

export default { goods: (world) => new Goods(world) } satisfies Subjects;
