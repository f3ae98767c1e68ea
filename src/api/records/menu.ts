import { listFrom, number, type Readings, recordOf, type Shape, text } from '#/utils/shape';
import {
  type MemberActivityRecord,
  memberActivityIn,
  type OrderActivityRecord,
  orderActivityIn,
} from './activity';
import type { Amount } from './order';
import {
  menuSkuIn,
  type Picture,
  type ProductDetailRecord,
  type ProductPrices,
  type ProductSku,
  type ProductSummary,
  pictureIn,
  priceReadings,
  productDetailIn,
  summaryReadings,
} from './product';
import type { Weekday } from './shop';

export interface MenuReply {
  /** Changes whenever the menu changes. Missing: always treated as changed. */
  hash_code?: string;
  categories: MenuCategory[];
  combo_meal_category?: ComboMealCategory;
  /** Only the first activity of each type counts. */
  activities: MemberActivityRecord[];
  actived: OrderActivityRecord[];
}

interface CategoryLooks {
  id: number;
  name: string;
  bg_color?: string;
  category_image_url?: string;
  categoryAds?: Picture[];
}

export interface MenuCategory extends CategoryLooks {
  /** Empty, except for categories of combo meals. */
  type?: string;
  /** Shown if its type is 1. */
  label?: { type: number; name: string; label_color: string } | null;
  products: MenuProduct[];
}

export interface MenuProduct extends ProductSummary, ProductPrices {
  /** Price of the first SKU, always as text. */
  price: string;
  /** Without options to choose, so that it goes straight into the bag. */
  is_single: boolean;
  /** Whether the product is in stock. */
  is_enable: boolean;
  skus?: ProductSku[];
}

export interface ComboMealCategory extends CategoryLooks {
  combo_meals: ComboMealEntry[];
}

/** Products that are cheaper together, at certain times. */
interface ComboMeal {
  combo_meal_no: string;
  activity_no: string;
  name: string;
  image: string;
  /** Whether it is sold at the moment. */
  on_sale_time: boolean;
  /** Hours of the day and days of the week on which it is sold. */
  start_time: string;
  end_time: string;
  limit_days?: Weekday[];
  /** How many more this customer can buy at the reduced price. */
  user_left_count: number;
  /** Whether it can be ordered for a later time. */
  appointable?: boolean;
  /** When it can be ordered for later: 1 always, 2 during pickup hours, others outside of them. */
  appointment_type?: number;
  /** "YYYY-MM-DD HH:mm:ss" */
  current_time: string;
}

/** The discount is in one of `show_price`, `show_discount` and `show_reduce`. */
export interface ComboMealEntry extends ComboMeal {
  desc?: string;
  is_support_takeaway?: boolean;
  /** Lowest price, shown as "from" this price. */
  show_low_price?: Amount;
  show_price?: Amount;
  /** Tenths of the price: 8.5 is 85 %. */
  show_discount?: number;
  /** Amount taken off the price. */
  show_reduce?: number;
  highest_save?: number;
  stock: number;
  limit_by_day?: number;
  limit_by_order?: number;
}

const comboReadings: Readings<ComboMeal> = {
  combo_meal_no: '',
  activity_no: '',
  name: '',
  image: '',
  on_sale_time: false,
  start_time: '',
  end_time: '',
  limit_days: [1],
  user_left_count: 0,
  appointable: false,
  appointment_type: number,
  current_time: '',
};
const looksReadings: Readings<CategoryLooks> = {
  id: 0,
  name: '',
  bg_color: '',
  category_image_url: '',
  categoryAds: [pictureIn],
};

const productIn = recordOf<MenuProduct>(
  {
    ...summaryReadings,
    ...priceReadings,
    price: '',
    is_single: false,
    is_enable: false,
    skus: [menuSkuIn],
  },
  'id',
  'name',
);
const shelfIn = recordOf<MenuCategory>(
  {
    ...looksReadings,
    type: '',
    label: recordOf<NonNullable<MenuCategory['label']>>({ type: 0, name: '', label_color: '' }),
    products: listFrom(productIn),
  },
  'id',
);
/** Ignores categories without a usable product, so that the bag keeps their products. */
const categoryIn: Shape<MenuCategory> = (sent) => {
  const shelf = shelfIn(sent);
  return shelf?.products && shelf;
};

/** 0 stands for a menu that always counts as changed. */
const hashIn: Shape<string> = (sent) => (String(sent) === '0' ? undefined : text(sent));

export const menuIn = recordOf<MenuReply>({
  hash_code: hashIn,
  categories: [categoryIn],
  combo_meal_category: recordOf<ComboMealCategory>({
    ...looksReadings,
    combo_meals: [
      recordOf<ComboMealEntry>({
        ...comboReadings,
        desc: '',
        is_support_takeaway: true,
        show_low_price: number,
        show_price: number,
        show_discount: number,
        show_reduce: number,
        highest_save: number,
        stock: 0,
        limit_by_day: number,
        limit_by_order: number,
      }),
    ],
  }),
  activities: [memberActivityIn],
  actived: [orderActivityIn],
});

export interface ComboDetailReply extends ComboMeal {
  /** 0: sold out. */
  is_enable: 0 | 1;
  /** Empty if there is no fixed price. `discount` or `reduce` then gives the discount. */
  price?: Amount;
  /** Factor of the price; 1: no discount. */
  discount?: number;
  /** Amount taken off the price. */
  reduce?: Amount;
  partitions: ComboPartition[];
}

/** The customer chooses one product of each partition. */
export interface ComboPartition {
  no: string;
  name: string;
  products: ProductDetailRecord[];
}

/** Fills in the numbers of the combo meal, which the response may lack. */
export const comboDetailIn = (combo_meal_no: string, activity_no: string) =>
  recordOf<ComboDetailReply>({
    ...comboReadings,
    combo_meal_no,
    activity_no,
    is_enable: 0,
    price: number,
    discount: number,
    reduce: number,
    partitions: [{ no: '', name: '', products: [productDetailIn] }],
  });
