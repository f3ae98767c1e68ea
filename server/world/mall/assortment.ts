/*
 * Keeps the list of mall goods and turns them into the records that the app reads. The list starts
 * as the shared catalogue; stretch and change replace it, while withdrawn numbers are kept apart,
 * and reset undoes all three. onSale and inCategory leave out withdrawn goods. detail extends what
 * item builds, and both take stock and sales from the world at each call, so nothing has to be
 * updated after an order.
 */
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
import { describe } from './descriptions';
import { allGoods, fen, type Good, offer, offerRule } from './goods';
import type { MallLine } from './prices';

interface Reader extends Pick<Call, 'say'> {
  cdn: string;
}

const pictureOf = (cdn: string, name: string) => `${cdn}/img/goods/${name}.png`;
/** Ids of a choice's values. The app only compares them. */
const valueId = ({ id }: Good, group: number, index: number) => (id * 10 + group) * 10 + index + 1;

/** Offset between the ids of an item and those of its copies, see `stretch`. */
const nextRound = 100_000;

export class Assortment {
  /**
   * Holds numbers instead of goods, so a withdrawal outlasts the new objects that change creates.
   */
  private withdrawn = new Set<string>();
  private all = allGoods;

  constructor(private world: World) {}

  /** Makes a long list for tests: `count` items, most of them copies of the catalogue. */
  stretch(count: number) {
    // Rounded up to have enough goods before the cut: with a catalogue of 40, a count of 100 takes
    // 3 rounds, and 120 goods are cut to 100. Round 0 is the catalogue itself, so its ids stay
    // valid, but earlier price changes are lost.
    const rounds = Math.ceil(count / allGoods.length);
    this.all = Array.from({ length: rounds }, (_, round) =>
      round ? allGoods.map((good) => copyOf(good, round)) : allGoods,
    )
      .flat()
      .slice(0, count);
  }

  withdraw(itemNo: string, isGone: boolean) {
    if (isGone) this.withdrawn.add(itemNo);
    else this.withdrawn.delete(itemNo);
  }

  /** Sets the price, in yuan, and moves the prices of the variants by the same amount. */
  change(itemNo: string, { price, isOffered }: { price?: number; isOffered?: boolean }) {
    // Works on copies, since `allGoods` must stay intact for reset. Setting 45 yuan on a good at
    // 5000 fen gives `more` = -500, so a variant at 5500 drops to 5000 and `was` falls from 6000
    // to 5500. The discount thus keeps its amount.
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
    this.all = allGoods;
  }

  /**
   * An arrow function, because onSale hands it to `filter` by itself, where a plain method would
   * lose `this`.
   */
  isSold = ({ itemNo }: Good) => !this.withdrawn.has(itemNo);

  onSale = () => this.all.filter(this.isSold);

  /** Finds withdrawn items too, since orders and bags still hold them. */
  find = (itemNo: string) => this.all.find((good) => good.itemNo === itemNo);

  /** `id` is the number of a category or of a section. */
  inCategory = (id: number) =>
    this.onSale().filter(({ categoryId, section }) => categoryId === id || section === id);

  /**
   * With a customer, counts just what that customer bought; without one, adds the catalogue's own
   * figure. If `sold` is 120 and two customers keep 2 and 1, the total is 123, and the first
   * customer's is 2. Canceled orders don't count.
   */
  soldOf = ({ itemNo, sold }: Good, customer?: Customer) =>
    (customer ? 0 : sold) +
    this.world.orders
      .everyones()
      .filter((order) => !order.canceledAt && (!customer || order.customer === customer))
      .flatMap((order) => {
        // Lines in any other refund state still count as sold.
        const isKept = (line: MallLine) => this.world.refunds.stateOf(order, line) !== 'REFUNDED';
        return order.mall?.lines.filter(isKept) ?? [];
      })
      .filter(({ good }) => good.itemNo === itemNo)
      .reduce((sum, { quantity }) => sum + quantity, 0);

  /**
   * For a good with variants, the stock of its own barcode is ignored: variants with 3 and 4 left
   * give 7.
   */
  stockOf = ({ barcode, skus }: Good) =>
    skus.length
      ? skus.reduce((sum, sku) => sum + this.world.stockOf(sku.barcode), 0)
      : this.world.stockOf(barcode);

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

  item(good: Good, reader: Reader): MallItem {
    const { say, cdn } = reader;
    const { id, itemNo, categoryId, barcode, price, was = price, choices } = good;
    // Zero without an earlier price, as `was` then equals `price`. Otherwise the variants show the
    // same discount: with 5000 instead of 6000, a variant at 5500 is labelled 6500.
    const more = was - price;
    // valueId must give a value the same id in both lists, or variants and choices no longer
    // match. For good 12, the second value of the first choice is 1202.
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
    };
  }

  detail(good: Good, reader: Reader): MallItemDetail {
    const { say, cdn } = reader;
    const item = this.item(good, reader);
    const inUse = `${good.picture}-2`;
    // A Set drops repeated names and keeps the order, so the main picture comes first even if
    // variants share it.
    const pictures = new Set([good.picture, ...good.skus.map(({ picture }) => picture), inUse]);
    // The inner `wxItem` replaces the one from `item`, so its fields have to be spread again.
    return {
      ...item,
      activities: activityOf(good, say) ?? {},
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

/**
 * Declared below the class, but read only when `detail` runs, after the module has loaded.
 */
const from = wording(['广东深圳', '廣東深圳', 'Shenzhen, Guangdong', '広東省深圳市']);

const activityOf = ({ isOffered }: Good, say: Call['say']): MallActivity | null =>
  isOffered
    ? {
        activityNo: offer.no,
        activityName: say(wording(offer.name)),
        martDiscountActivityRules: [offerRule],
      }
    : null;

/**
 * Good 12 in round 1 gets id 100012, barcode 691000120 and a name ending in 2. Its first variant
 * gets id 1000121 and barcode 691000121. Catalogue ids must stay below `nextRound`, or copies
 * could collide with other goods.
 */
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

/**
 * Gives `world.goods` its type. The name has to match the key in the default export.
 */
declare module '../world' {
  interface World {
    goods: Assortment;
  }
}

export default { goods: (world) => new Assortment(world) } satisfies Subjects;
