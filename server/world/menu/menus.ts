import { createHash } from 'node:crypto';
import type { ComboDetailReply, ComboMealEntry, MenuProduct, MenuReply } from '#/api/records/menu';
import type {
  ProductDetailRecord,
  ProductInfo,
  ProductLabel,
  ProductSku,
} from '#/api/records/product';
import type { Language } from '../../cdn/texts';
import type { Wording } from '../../wording';
import type { Customer } from '../customers';
import { clockIn, type Shop } from '../shops/places';
import { roundToCents } from '../sums';
import type { Subjects } from '../world';
import {
  catalogue,
  isDrink,
  isFood,
  type Mark,
  nextRound,
  type Product,
  productOf,
  products,
} from './catalogue';
import {
  activitiesOf,
  type Combo,
  combos,
  hasFreeCups,
  hasMemberPrices,
  hasRedemption,
  marked,
  memberDiscount,
  orderActivitiesOf,
  redemption,
} from './offers';
import {
  hasSizes,
  isReady,
  isSingle,
  materialsOf,
  sizeGroup,
  sizes,
  sizesOf,
  takesToppings,
} from './options';
import { priceIn, taxRates, toCoins } from './prices';
import { Shelves } from './shelves';
import { type Words, say as wording } from './words';

/** The customer who reads a menu, and the shop it belongs to. */
export interface Reader {
  shop: Shop;
  language: Language;
  say: (wording: Wording) => string;
  /** Base address of the pictures. */
  cdn: string;
  customer?: Customer;
}

const mainShop = 1;
const comboCategory = 100;
const setsPerDay = 2;
const mostForSize = Math.max(...sizes.map(({ more }) => more));
const trademarked = [1003, 1021, 1061];

/** Labels of type 2 appear among the offers, type 3 with a lock, others above the description. */
const labels: Partial<Record<Mark, { name: Words; color: string; type?: 2 | 3 }>> = {
  new: { name: ['新品', '新品', 'New', '新作'], color: '#5AA541' },
  hot: { name: ['人气', '人氣', 'Favourite', '人気'], color: '#95341E' },
  deal: { name: ['会员价', '會員價', 'Member price', '会員価格'], color: '#94622B' },
  free: {
    name: ['买2赠1', '買2送1', 'Buy 2, get 1 free', '2杯で1杯無料'],
    color: '#DBA871',
    type: 2,
  },
  few: {
    name: ['每日限量30份', '每日限量30份', '30 a day', '1日30個限定'],
    color: '#DBA871',
    type: 3,
  },
  nodelivery: {
    name: ['到店享用', '到店享用', 'Best right here', '店内でどうぞ'],
    color: '#5AA541',
  },
};

export class Menus {
  /** Changes made by switches. Keys contain the ids of the shop and the product. */
  private soldOut = new Map<string, boolean>();
  private prices = new Map<string, number>();
  private counts = new Map<number, number>();
  /** Caches by shop id, since menus are read far more often than they change. */
  private sold = new Map<number, Map<number, Product>>();
  private written = new Map<number, Map<string, MenuReply>>();

  private shelves: Shelves;
  /** How many discounted sets each customer bought on a day. */
  private cheapSets = new Map<string, number>();

  constructor(private now: () => number) {
    this.shelves = new Shelves(now);
  }

  sellOut(shopId: number, productId: number, isOut = true) {
    this.soldOut.set(`${shopId}-${productId}`, isOut);
    this.touch(shopId);
  }

  /** `price` is in yuan. */
  setPrice(shopId: number, productId: number, price: number) {
    this.prices.set(`${shopId}-${productId}`, price);
    this.touch(shopId);
  }

  /** Gives the shop a menu of `count` products, adding copies if needed. */
  stretch(shopId: number, count: number) {
    this.counts.set(shopId, count);
    this.touch(shopId);
  }

  get today() {
    return this.shelves.today;
  }

  /** Pieces left on a day ("2026-12-24"), by default today. */
  leftOf(shopId: number, productId: number, day?: string) {
    return this.shelves.of(shopId, productId, day);
  }

  /** Takes pieces out of stock. A negative number returns them. */
  take(shopId: number, productId: number, pieces: number, day?: string) {
    const before = this.leftOf(shopId, productId, day);
    const left = Math.max(0, before - pieces);
    this.shelves.set(shopId, productId, left, day);
    if (!before !== !left) this.touch(shopId);
  }

  /** Counts the discounted sets that a customer bought. A negative number returns them. */
  takeSets(customer: Customer, no: string, count: number) {
    const key = this.setKey(customer, no);
    this.cheapSets.set(key, Math.max(0, (this.cheapSets.get(key) ?? 0) + count));
  }

  private setKey = ({ record }: Customer, no: string) => `${record.id}-${no}-${this.shelves.today}`;

  private setsLeft(no: string, customer?: Customer) {
    const taken = customer ? (this.cheapSets.get(this.setKey(customer, no)) ?? 0) : 0;
    return Math.max(0, setsPerDay - taken);
  }

  private touch(shopId: number) {
    this.sold.delete(shopId);
    this.written.delete(shopId);
  }

  private productsOf(shopId: number): Map<number, Product> {
    const known = this.sold.get(shopId);
    if (known) return known;
    // Only the main shop sells everything.
    const own = products.filter(
      ({ id }) =>
        shopId === mainShop || ((id * 7 + shopId) % 13 !== 0 && (id !== 1003 || shopId % 2 === 1)),
    );
    const count = this.counts.get(shopId) ?? own.length;
    const rounds = Array.from({ length: Math.ceil(count / own.length) }, (_, round) =>
      own.map((product) => ({ ...product, id: product.id + round * nextRound, round })),
    );
    const sold = new Map(
      rounds
        .flat()
        .slice(0, count)
        .map((product) => [product.id, product]),
    );
    this.sold.set(shopId, sold);
    return sold;
  }

  private yuanOf(shopId: number, { id, row }: Product) {
    return this.prices.get(`${shopId}-${id}`) ?? row[3];
  }

  private isOut(shopId: number, { id, row }: Product) {
    const [, , , , , , mark] = row;
    const isRare = shopId !== mainShop && (id + shopId) % 31 === 0;
    const isGone = mark === 'off' || mark === 'gone' || isRare;
    return this.soldOut.get(`${shopId}-${id}`) ?? (isGone || !this.leftOf(shopId, id));
  }

  private nameOf({ row, round }: Product, { say }: Reader) {
    const name = say(wording(row[4]));
    return round ? `${name} ${round + 1}` : name;
  }

  menuOf(reader: Reader, isParty: boolean): MenuReply {
    const { shop, language, say, cdn } = reader;
    const menus = this.written.get(shop.id) ?? new Map<string, MenuReply>();
    this.written.set(shop.id, menus);
    const key = [isParty, language, cdn, shop.region_code, this.shelves.today].join();
    const menu = menus.get(key) ?? this.write(reader, isParty);
    menus.set(key, menu);
    // Not cached: sets are on sale at certain hours only.
    const combo_meals = combos.map((combo) => this.comboEntry(combo, reader));
    const onSale = combo_meals.map(({ on_sale_time, stock, user_left_count }) =>
      on_sale_time && stock > 0 ? user_left_count : '-',
    );
    return {
      ...menu,
      hash_code: [menu.hash_code, ...onSale].join('-'),
      combo_meal_category: {
        id: comboCategory,
        name: say(wording(['超值组合', '超值組合', 'Sets', 'お得なセット'])),
        combo_meals,
      },
    };
  }

  private write(reader: Reader, isParty: boolean): MenuReply {
    const { shop, say, cdn, language } = reader;
    const sold = [...this.productsOf(shop.id).values()];
    const menu = {
      categories: catalogue.map(({ id, name, banner }) => ({
        id,
        name: say(wording(name)),
        label: id === 101 ? { type: 1, name: 'NEW', label_color: '#95341E' } : null,
        categoryAds: banner ? [{ id, url: `${cdn}/img/scene/${banner}.png` }] : [],
        products: sold
          .filter(({ categoryId }) => categoryId === id)
          .map((product) => this.menuProduct(product, reader)),
      })),
      activities: activitiesOf(shop, say),
      actived: orderActivitiesOf(shop.id, say),
    };
    const content = JSON.stringify([shop.id, isParty, language, menu]);
    return { hash_code: createHash('sha1').update(content).digest('hex'), ...menu };
  }

  private menuProduct(product: Product, reader: Reader): MenuProduct {
    const { shop } = reader;
    const [, kind, , , , , mark] = product.row;
    const skus = this.skus(product, reader);
    const [first] = skus as [ProductSku];
    return {
      ...this.summary(product, reader),
      price: String(first.price),
      discount_price: first.discount_price,
      un_include_tax_price: first.un_include_tax_price,
      un_include_discount_price: first.un_include_discount_price,
      include_take_self_tax_price: first.include_take_self_tax_price,
      ...taxRates(shop.region_code),
      is_single: isSingle(kind),
      is_enable: !this.isOut(shop.id, product),
      is_sold_out_forever: mark === 'gone' ? 1 : 0,
      // The menu omits the choices. The app loads them when the customer opens the product.
      skus: isSingle(kind) ? skus : skus.map((sku) => ({ ...sku, materials: [] })),
    };
  }

  private summary(product: Product, reader: Reader) {
    const { say, cdn, shop } = reader;
    const [, kind, picture, , , description, mark] = product.row;
    const folder = isFood(product) ? 'food' : 'product';
    const isDeal = mark === 'deal' && hasMemberPrices(shop.id);
    return {
      id: product.id,
      name: this.nameOf(product, reader),
      description: say(wording(description)),
      images: [{ id: product.id, url: `${cdn}/img/${folder}/${picture}.png` }],
      labels: this.labelsOf(product, reader),
      activity_ids: isDeal ? [memberDiscount.id] : [],
      support_takeaway: mark === 'nodelivery' ? (0 as const) : (1 as const),
      is_premade: isReady(kind) ? (1 as const) : (0 as const),
      has_box_fee: kind === 'addon' || kind === 'chilled' ? (0 as const) : (1 as const),
      show_trademark: trademarked.includes(product.id),
    };
  }

  private labelsOf({ id, row }: Product, { say, shop }: Reader): ProductLabel[] {
    const [, , , , , , mark] = row;
    const label = mark && labels[mark];
    const isOffered =
      mark === 'free' ? hasFreeCups(shop.id) : mark !== 'deal' || hasMemberPrices(shop.id);
    if (!label || !isOffered) return [];
    return [
      { id, type: label.type ?? 1, name: say(wording(label.name)), label_color: label.color },
    ];
  }

  private skus(product: Product, reader: Reader): ProductSku[] {
    const { shop, say } = reader;
    const { region_code } = shop;
    const [, kind, , , , , mark] = product.row;
    const base = this.yuanOf(shop.id, product);
    const isDeal = mark === 'deal' && hasMemberPrices(shop.id);
    const name = this.nameOf(product, reader);
    const offered = hasSizes(kind) ? sizes : [undefined];
    return offered.map((size) => {
      const { price, untaxed, takenAway } = priceIn(region_code, base + (size?.more ?? 0));
      const cheaper = priceIn(region_code, base + (size?.more ?? 0), memberDiscount.share);
      return {
        id: product.id * 10 + (size?.id ?? 0),
        no: `Z${product.id}${size?.id ?? 0}`,
        name: size ? `${name} ${say(wording(size.name))}` : name,
        specifications: size ? `${sizeGroup}:${size.id}` : '',
        is_enable: !this.isOut(shop.id, product),
        // Ice cream would melt before it is picked up.
        appointable: kind !== 'cone',
        support_reverse_election: kind === 'addon',
        is_join_queue: isReady(kind) ? 0 : 1,
        is_now_making: isReady(kind) ? 0 : 1,
        price,
        un_include_tax_price: untaxed,
        include_take_self_tax_price: takenAway,
        discount_price: isDeal ? cheaper.price : -1,
        un_include_discount_price: isDeal ? cheaper.untaxed : -1,
        ...taxRates(region_code),
        materials: materialsOf(kind, region_code, say),
      };
    });
  }

  detailsOf(ids: number[], reader: Reader): ProductInfo[] {
    return ids.flatMap((id) => {
      const product = this.productsOf(reader.shop.id).get(id);
      if (!product) return [];
      return [
        {
          product_id: id,
          skus: this.skus(product, reader),
          specifications: hasSizes(product.row[1]) ? sizesOf(reader.say) : [],
          videos: [],
        },
      ];
    });
  }

  /** Finds the product and size that belong to an SKU id from an order. */
  articleOf(skuId: number, reader: Reader) {
    const product = this.productsOf(reader.shop.id).get(Math.floor(skuId / 10));
    const sku = product && this.skus(product, reader).find(({ id }) => id === skuId);
    if (!product || !sku) return undefined;
    const size = sizes.find(({ id }) => sku.specifications === `${sizeGroup}:${id}`);
    return {
      ...this.summary(product, reader),
      categoryId: product.categoryId,
      sku,
      size: size && { group: sizeGroup, id: size.id, name: reader.say(wording(size.name)) },
    };
  }

  /** Stock that can be reserved for a day, of products that need no preparation. */
  bookableOn(day: string, reader: Reader) {
    return [...this.productsOf(reader.shop.id).values()]
      .filter((product) => isReady(product.row[1]) && !this.isOut(reader.shop.id, product))
      .flatMap((product) => {
        const canOrder = this.leftOf(reader.shop.id, product.id, day);
        return this.skus(product, reader).map(({ id: skuId }) => ({ skuId, canOrder }));
      });
  }

  /** Finds products whose name contains all words of the search, in any language. */
  search(key: string, reader: Reader) {
    const wanted = key.trim().toLowerCase().split(/\s+/);
    return [...this.productsOf(reader.shop.id).values()]
      .filter(({ row }) =>
        row[4].some((name) => wanted.every((word) => name.toLowerCase().includes(word))),
      )
      .map((product) => ({ ...this.menuProduct(product, reader), categoryId: product.categoryId }));
  }

  favourites(reader: Reader) {
    const hot = marked('hot');
    return [...this.productsOf(reader.shop.id).values()]
      .filter(({ id }) => hot.includes(id))
      .map((product) => this.menuProduct(product, reader));
  }

  /** Products that the drinks in the bag make cheaper. Null if the shop has no such offer. */
  redemptionFor(productIds: number[], shop: Shop) {
    if (!hasRedemption(shop)) return null;
    if (!productIds.some(isDrink)) return [];
    const sold = this.productsOf(shop.id);
    return redemption.productIds
      .flatMap((id) => sold.get(id) ?? [])
      .filter((product) => !this.isOut(shop.id, product))
      .map(({ id, categoryId }) => ({ productId: id, categoryId }));
  }

  /** Drinks that take toppings also take add-ons. */
  takesAddOn(productId: number) {
    const product = productOf(productId);
    return !!product && takesToppings(product.row[1]);
  }

  /** For each part of a set, the products that are available today. */
  private partsOf({ parts }: Combo, shopId: number) {
    const sold = this.productsOf(shopId);
    return parts.map(({ productIds }) =>
      productIds
        .flatMap((id) => sold.get(id) ?? [])
        .filter((product) => !this.isOut(shopId, product)),
    );
  }

  private priceOfCombo(combo: Combo, { shop }: Reader) {
    const inRegion = (yuan = 0) => priceIn(shop.region_code, yuan).price;
    const parts = this.partsOf(combo, shop.id).filter((part) => part.length);
    const sum = (pick: (...amounts: number[]) => number, more = 0) =>
      parts.reduce((total, part) => {
        const prices = part.map((product) =>
          inRegion(this.yuanOf(shop.id, product) + (hasSizes(product.row[1]) ? more : 0)),
        );
        return roundToCents(total + pick(...prices));
      }, 0);
    const lowest = sum(Math.min);
    const { price, rate, off } = combo;
    if (price) {
      const fixed = inRegion(price);
      // The fixed price includes large cups.
      return { low: fixed, price: fixed, save: roundToCents(sum(Math.max, mostForSize) - fixed) };
    }
    if (rate) return { low: toCoins(lowest * 100 * rate, shop.region_code) / 100, rate };
    return { low: roundToCents(lowest - inRegion(off)), off: inRegion(off) };
  }

  private comboTimes(
    { no, hours = ['00:00', '23:59'], days = [1, 2, 3, 4, 5, 6, 7], isBookable = false }: Combo,
    { shop: { region_code }, customer }: Reader,
  ) {
    const now = clockIn(region_code, this.now());
    const [date = '', clock = ''] = now.toISOString().slice(0, 19).split('T');
    const time = clock.slice(0, 5);
    const today = now.getUTCDay() || 7;
    const [start_time, end_time] = hours;
    return {
      start_time,
      end_time,
      limit_days: days,
      on_sale_time: days.some((day) => day === today) && start_time <= time && time <= end_time,
      appointable: isBookable,
      appointment_type: 1,
      current_time: `${date} ${clock}`,
      /** Discounted sets that the customer may still buy today. */
      user_left_count: this.setsLeft(no, customer),
    };
  }

  private comboEntry(combo: Combo, reader: Reader): ComboMealEntry {
    const { low, price, rate, off, save = 0 } = this.priceOfCombo(combo, reader);
    const isComplete = this.partsOf(combo, reader.shop.id).every((part) => part.length);
    return {
      combo_meal_no: combo.no,
      activity_no: combo.activityNo,
      name: reader.say(wording(combo.name)),
      desc: reader.say(wording(combo.description)),
      image: reader.cdn + combo.picture,
      is_support_takeaway: combo.isDelivered ?? true,
      show_low_price: low,
      ...(price && { show_price: price }),
      ...(rate && { show_discount: rate * 10 }),
      ...(off && { show_reduce: off }),
      highest_save: Math.max(0, save),
      stock: isComplete ? 50 : 0,
      ...this.comboTimes(combo, reader),
    };
  }

  /** Without `activityNo`, finds the set by its number alone. */
  comboDetail(
    no: string,
    activityNo: string | undefined,
    reader: Reader,
  ): ComboDetailReply | undefined {
    const combo = combos.find(
      (other) => other.no === no && (!activityNo || other.activityNo === activityNo),
    );
    if (!combo) return undefined;
    const { price, rate, off } = this.priceOfCombo(combo, reader);
    return {
      combo_meal_no: no,
      activity_no: combo.activityNo,
      name: reader.say(wording(combo.name)),
      image: reader.cdn + combo.picture,
      price: price ?? '',
      discount: rate,
      reduce: off ?? 0,
      is_enable: this.partsOf(combo, reader.shop.id).every((part) => part.length) ? 1 : 0,
      ...this.comboTimes(combo, reader),
      partitions: combo.parts.map(({ name, productIds }, index) => ({
        no: String(index + 1),
        name: reader.say(wording(name)),
        products: productIds.flatMap((id) => this.comboProduct(id, reader)),
      })),
    };
  }

  private comboProduct(id: number, reader: Reader): ProductDetailRecord[] {
    const product = this.productsOf(reader.shop.id).get(id);
    const [detail] = this.detailsOf([id], reader);
    if (!product || !detail) return [];
    const category = catalogue.find((other) => other.id === product.categoryId);
    return [
      {
        ...this.summary(product, reader),
        ...detail,
        // Products in a set have no member price.
        skus: detail.skus.map((sku) => ({
          ...sku,
          discount_price: -1,
          un_include_discount_price: -1,
        })),
        price: detail.skus[0]?.price,
        category_id: product.categoryId,
        category_name: category && reader.say(wording(category.name)),
      },
    ];
  }
}

declare module '../world' {
  interface World {
    menus: Menus;
  }
}

export default { menus: (world) => new Menus(() => world.clock.now()) } satisfies Subjects;
