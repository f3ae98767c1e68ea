import type {
  ComboDetailReply,
  ComboMealEntry,
  MenuProduct,
  MenuReply,
} from '../../../src/api/records/menu';
import type {
  ProductDetailRecord,
  ProductInfo,
  ProductLabel,
  ProductSku,
} from '../../../src/api/records/product';
import type { ShopRecord } from '../../../src/api/records/shop';
import type { Language } from '../../cdn/texts';
import type { Wording } from '../../wording';
import { catalogue, type Row } from './catalogue';
import {
  activitiesOf,
  type Combo,
  combos,
  hasFreeCups,
  hasMemberPrices,
  marked,
  memberDiscount,
  orderActivitiesOf,
  redemption,
} from './offers';
import { hasSizes, isSingle, materialsOf, sizeGroup, sizes, sizesOf } from './options';
import { priceIn, taxRates } from './prices';
import { type Words, say as wording } from './words';

/** Who reads a menu, and where. */
export interface Reader {
  shop: ShopRecord;
  language: Language;
  say: (wording: Wording) => string;
  /** Address of the pictures. */
  cdn: string;
}

const mainShop = 1;
const comboCategory = 100;
/** Products that a big menu has again, under other numbers. */
const nextRound = 300;
const firstProduct = 1001;

const labels: Partial<Record<NonNullable<Row[6]>, { name: Words; color: string; type?: 2 }>> = {
  new: { name: ['新品', '新品', 'New', '新作'], color: '#5AA541' },
  hot: { name: ['人气', '人氣', 'Favourite', '人気'], color: '#E2765C' },
  deal: { name: ['会员价', '會員價', 'Member price', '会員価格'], color: '#DBA871' },
  free: {
    name: ['买 2 送 1', '買 2 送 1', 'Buy 2, get 1 free', '2杯で1杯無料'],
    color: '#DBA871',
    type: 2,
  },
};

interface Product {
  id: number;
  categoryId: number;
  row: Row;
  /** In which round of a big menu. */
  round: number;
}

const products: Product[] = catalogue.flatMap(({ id: categoryId, products: rows }) =>
  rows.map((row) => ({ id: row[0], categoryId, row, round: 0 })),
);

const two = (value: number) => String(value).padStart(2, '0');

export class Menus {
  private versions = new Map<number, number>();
  private soldOut = new Map<number, Set<number>>();
  private prices = new Map<string, number>();
  private sizes = new Map<number, number>();
  /** Menus are read far more often than they change. */
  private written = new Map<string, MenuReply>();

  constructor(private now: () => number) {}

  sellOut(shopId: number, productId: number, isOut = true) {
    const gone = this.soldOut.get(shopId) ?? new Set();
    if (isOut) gone.add(productId);
    else gone.delete(productId);
    this.soldOut.set(shopId, gone);
    this.touch(shopId);
  }

  /** In yuan. */
  setPrice(shopId: number, productId: number, price: number) {
    this.prices.set(`${shopId}-${productId}`, price);
    this.touch(shopId);
  }

  /** Gives a shop so many products. */
  stretch(shopId: number, count: number) {
    this.sizes.set(shopId, count);
    this.touch(shopId);
  }

  private touch(shopId: number) {
    this.versions.set(shopId, (this.versions.get(shopId) ?? 0) + 1);
  }

  /** Every shop but the main one leaves something out. */
  private productsOf(shopId: number): Product[] {
    const own = products.filter(
      ({ id }) =>
        shopId === mainShop || ((id * 7 + shopId) % 13 !== 0 && (id !== 1003 || shopId % 2 === 1)),
    );
    const count = this.sizes.get(shopId) ?? own.length;
    const rounds = Array.from({ length: Math.ceil(count / own.length) }, (_, round) =>
      own.map((product) => ({ ...product, id: product.id + round * nextRound, round })),
    );
    return rounds.flat().slice(0, count);
  }

  private isOut(shopId: number, { id, row }: Product) {
    const [, , , , , , mark] = row;
    const isRare = shopId !== mainShop && (id + shopId) % 31 === 0;
    return mark === 'off' || mark === 'gone' || isRare || !!this.soldOut.get(shopId)?.has(id);
  }

  private nameOf({ row, round }: Product, { say }: Reader) {
    const name = say(wording(row[4]));
    return round ? `${name} ${round + 1}` : name;
  }

  menuOf(reader: Reader, isParty: boolean): MenuReply {
    const { shop, language, say } = reader;
    const version = this.versions.get(shop.id) ?? 0;
    const hash_code = [shop.id, isParty ? 'party' : 'menu', language, version].join('-');
    let menu = this.written.get(hash_code);
    if (!menu) {
      menu = this.write(reader, hash_code);
      this.written.set(hash_code, menu);
    }
    // Combo meals come and go with the hour.
    return {
      ...menu,
      combo_meal_category: {
        id: comboCategory,
        name: say(wording(['超值组合', '超值組合', 'Sets', 'お得なセット'])),
        combo_meals: combos.map((combo) => this.comboEntry(combo, reader)),
      },
    };
  }

  private write(reader: Reader, hash_code: string): MenuReply {
    const { shop, say } = reader;
    const sold = this.productsOf(shop.id);
    return {
      hash_code,
      categories: catalogue.map(({ id, name }) => ({
        id,
        name: say(wording(name)),
        label: id === 101 ? { type: 1, name: 'NEW', label_color: '#E2765C' } : null,
        products: sold
          .filter(({ categoryId }) => categoryId === id)
          .map((product) => this.menuProduct(product, reader)),
      })),
      activities: activitiesOf(shop.id, say),
      actived: orderActivitiesOf(shop.id, say),
    };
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
      // What is chosen on the sheet comes with the sheet.
      skus: isSingle(kind) ? skus : skus.map((sku) => ({ ...sku, materials: [] })),
    };
  }

  private summary(product: Product, reader: Reader) {
    const { say, cdn, shop } = reader;
    const [, kind, picture, , , description, mark] = product.row;
    const isFood = kind === 'single' || /cookie|egg-roll/.test(picture);
    const isDeal = mark === 'deal' && hasMemberPrices(shop.id);
    return {
      id: product.id,
      name: this.nameOf(product, reader),
      description: say(wording(description)),
      images: [{ id: product.id, url: `${cdn}/img/${isFood ? 'food' : 'product'}/${picture}.png` }],
      labels: this.labelsOf(product, reader),
      activity_ids: isDeal ? [memberDiscount.id] : [],
      support_takeaway: mark === 'nodelivery' ? (0 as const) : (1 as const),
      is_premade: isSingle(kind) ? (1 as const) : (0 as const),
      has_box_fee: kind === 'addon' ? (0 as const) : (1 as const),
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
    const [, kind, , yuan, , , mark] = product.row;
    const base = this.prices.get(`${shop.id}-${product.id}`) ?? yuan;
    const isDeal = mark === 'deal' && hasMemberPrices(shop.id);
    const name = this.nameOf(product, reader);
    const offered = hasSizes(kind) ? sizes : [undefined];
    return offered.map((size) => {
      const { price, untaxed, takenAway } = priceIn(region_code, base + (size?.more ?? 0));
      const cheaper = priceIn(region_code, (base + (size?.more ?? 0)) * memberDiscount.factor);
      return {
        id: product.id * 10 + (size?.id ?? 0),
        no: `Z${product.id}${size?.id ?? 0}`,
        name: size ? `${name} ${say(wording(size.name))}` : name,
        specifications: size ? `${sizeGroup}:${size.id}` : '',
        is_enable: !this.isOut(shop.id, product),
        appointable: true,
        support_reverse_election: kind === 'addon',
        is_join_queue: isSingle(kind) ? 0 : 1,
        is_now_making: !isSingle(kind),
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

  private find(shopId: number, productId: number) {
    return this.productsOf(shopId).find(({ id }) => id === productId);
  }

  detailsOf(ids: number[], reader: Reader): ProductInfo[] {
    return ids.flatMap((id) => {
      const product = this.find(reader.shop.id, id);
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

  /** By any part of a name, in any language. */
  search(key: string, reader: Reader) {
    const wanted = key.trim().toLowerCase();
    return this.productsOf(reader.shop.id)
      .filter(({ row }) => row[4].some((name) => name.toLowerCase().includes(wanted)))
      .map((product) => ({ ...this.menuProduct(product, reader), categoryId: product.categoryId }));
  }

  favourites(reader: Reader) {
    const hot = marked('hot');
    return this.productsOf(reader.shop.id)
      .filter(({ id }) => hot.includes(id))
      .map((product) => this.menuProduct(product, reader));
  }

  /** What the goods in the bag make cheaper. */
  redemptionFor(productIds: number[], shop: ShopRecord) {
    if (shop.region_code !== 'CN') return null;
    const isDrink = (id: number) => !redemption.productIds.includes(id);
    if (!productIds.some(isDrink)) return [];
    return this.productsOf(shop.id)
      .filter(
        (product) => redemption.productIds.includes(product.id) && !this.isOut(shop.id, product),
      )
      .map(({ id, categoryId }) => ({ productId: String(id), categoryId: String(categoryId) }));
  }

  /** Only what is made fresh takes an add-on. */
  takesAddOn(productId: number) {
    const product = products.find(
      ({ id }) => id === ((productId - firstProduct) % nextRound) + firstProduct,
    );
    return !!product && !isSingle(product.row[1]) && product.row[1] !== 'addon';
  }

  private priceOfCombo(combo: Combo, { shop: { region_code } }: Reader) {
    const lowest = combo.parts.reduce((sum, { productIds }) => {
      const yuan = productIds.map(
        (id) => products.find((product) => product.id === id)?.row[3] ?? 0,
      );
      return sum + priceIn(region_code, Math.min(...yuan)).price;
    }, 0);
    const inRegion = (yuan = 0) => priceIn(region_code, yuan).price;
    const { price, rate, off } = combo;
    if (price)
      return { low: inRegion(price), price: inRegion(price), save: lowest - inRegion(price) };
    if (rate) return { low: Math.round(lowest * rate * 100) / 100, rate, save: 0 };
    return { low: lowest - inRegion(off), off: inRegion(off), save: 0 };
  }

  private comboTimes({
    hours = ['00:00', '23:59'],
    days = [1, 2, 3, 4, 5, 6, 7],
    isBookable = false,
  }: Combo) {
    const now = new Date(this.now());
    const time = `${two(now.getHours())}:${two(now.getMinutes())}`;
    const today = now.getDay() || 7;
    const [start_time, end_time] = hours;
    return {
      start_time,
      end_time,
      limit_days: days,
      on_sale_time: days.some((day) => day === today) && start_time <= time && time <= end_time,
      appointable: isBookable,
      appointment_type: 1,
      current_time: `${now.getFullYear()}-${two(now.getMonth() + 1)}-${two(now.getDate())} ${time}:${two(now.getSeconds())}`,
      /** Discounted ones that a customer may still take today. */
      user_left_count: 2,
    };
  }

  private comboEntry(combo: Combo, reader: Reader): ComboMealEntry {
    const { low, price, rate, off, save } = this.priceOfCombo(combo, reader);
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
      stock: 50,
      ...this.comboTimes(combo),
    };
  }

  comboDetail(no: string, activityNo: string, reader: Reader): ComboDetailReply | undefined {
    const combo = combos.find((other) => other.no === no && other.activityNo === activityNo);
    if (!combo) return undefined;
    const { price, rate, off } = this.priceOfCombo(combo, reader);
    return {
      combo_meal_no: no,
      activity_no: activityNo,
      name: reader.say(wording(combo.name)),
      image: reader.cdn + combo.picture,
      price: price ?? '',
      discount: rate ?? (price || off ? 0 : 1),
      reduce: off ?? 0,
      is_enable: 1,
      ...this.comboTimes(combo),
      partitions: combo.parts.map(({ name, productIds }, index) => ({
        no: String(index + 1),
        name: reader.say(wording(name)),
        products: productIds.flatMap((id) => this.comboProduct(id, reader)),
      })),
    };
  }

  private comboProduct(id: number, reader: Reader): ProductDetailRecord[] {
    const product = this.find(reader.shop.id, id);
    const [detail] = this.detailsOf([id], reader);
    if (!product || !detail) return [];
    const category = catalogue.find((other) => other.id === product.categoryId);
    return [
      {
        ...this.summary(product, reader),
        ...detail,
        // In a set nobody gets a second discount.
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
