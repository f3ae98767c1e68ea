import { listFrom, number, type Readings, recordOf, type Shape } from '#/utils/shape';
import {
  type MemberActivityRecord,
  memberActivityIn,
  type OrderActivityRecord,
  orderActivityIn,
} from './activity';
import type { Amount } from './order';
import {
  type Picture,
  type ProductDetailRecord,
  type ProductPrices,
  type ProductSku,
  type ProductSummary,
  productDetailIn,
  skuIn,
  summaryReadings,
} from './product';
import type { Weekday } from './shop';

export interface MenuReply {
  /** Another one whenever the menu changes; 0: it always counts as changed. */
  hash_code: number | string;
  categories?: MenuCategory[];
  combo_meal_category?: ComboMealCategory | null;
  /** The first of each type counts. */
  activities?: MemberActivityRecord[];
  actived?: OrderActivityRecord[];
}

interface CategoryLooks {
  id: number;
  name: string;
  bg_color?: string;
  category_image_url?: string;
  categoryAds?: Picture[];
}

export interface MenuCategory extends CategoryLooks {
  /** Empty but for categories of combo meals. */
  type?: string;
  /** Shown when its type is 1. */
  label?: { type: number; name: string; label_color: string } | null;
  products: MenuProduct[];
}

export interface MenuProduct extends ProductSummary, ProductPrices {
  /** Of its first SKU, always as text. */
  price: string;
  /** There is nothing to choose: it goes straight into the bag. */
  is_single: boolean;
  /** In stock. */
  is_enable: boolean;
  skus?: ProductSku[];
}

export interface ComboMealCategory extends CategoryLooks {
  combo_meals?: ComboMealEntry[];
}

/** Products that are cheaper together, and when they are sold so. */
interface ComboMeal {
  combo_meal_no: string;
  activity_no: string;
  name: string;
  image: string;
  /** It is sold at this moment. */
  on_sale_time: boolean;
  /** The hours of the day and the days when it is sold. */
  start_time: string;
  end_time: string;
  limit_days?: Weekday[];
  /** How many more this customer gets at the lower price. */
  user_left_count: number;
  /** It can be ordered for later. */
  appointable?: boolean;
  /** When that is offered: 1 always, 2 during the hours of pickup, others outside of them. */
  appointment_type?: number;
  /** "YYYY-MM-DD HH:mm:ss" */
  current_time: string;
}

/** One of `show_price`, `show_discount` and `show_reduce` says how it is cheaper. */
export interface ComboMealEntry extends ComboMeal {
  desc?: string;
  is_support_takeaway?: boolean;
  /** Shown as "from" this price. */
  show_low_price?: Amount;
  show_price?: Amount;
  /** Tenths of the price: 8.5 is 85 %. */
  show_discount?: number;
  /** Taken off the price. */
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
  categoryAds: [{ url: '' }],
};

const productIn = recordOf<MenuProduct>(
  { ...summaryReadings, price: '', is_single: false, is_enable: false, skus: [skuIn] },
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
/** Where none of the products is sound, nothing is known of the category, and nothing leaves the bag for it. */
const categoryIn: Shape<MenuCategory> = (sent) => {
  const shelf = shelfIn(sent);
  return shelf?.products && shelf;
};

export const menuIn = recordOf<MenuReply>({
  categories: [categoryIn],
  combo_meal_category: recordOf<ComboMealCategory>({
    ...looksReadings,
    combo_meals: [
      recordOf<ComboMealEntry>({
        ...comboReadings,
        desc: '',
        is_support_takeaway: true,
        show_discount: number,
        show_reduce: number,
        highest_save: number,
        stock: 0,
      }),
    ],
  }),
  activities: [memberActivityIn],
  actived: [orderActivityIn],
});

export interface ComboDetailReply extends ComboMeal {
  /** 0: sold out. */
  is_enable: 0 | 1;
  /** One of the three says how it is cheaper. Empty: no fixed price. */
  price?: Amount;
  /** Factor of the price; 1: it costs what its products cost. */
  discount?: number;
  /** Taken off the price. */
  reduce: Amount;
  partitions: ComboPartition[];
}

/** The customer takes one product of each. */
export interface ComboPartition {
  no: string;
  name: string;
  products: ProductDetailRecord[];
}

/** Of the set that was asked for by these numbers. */
export const comboDetailIn = (combo_meal_no: string, activity_no: string) =>
  recordOf<ComboDetailReply>({
    ...comboReadings,
    combo_meal_no,
    activity_no,
    is_enable: 0,
    discount: number,
    partitions: [{ no: '', name: '', products: [productDetailIn] }],
  });
