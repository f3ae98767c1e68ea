import { listFrom, number, type Readings, recordOf, type Shape } from '#/utils/shape';
import type { Amount } from './order';

export interface Picture {
  id: number;
  url: string;
}

export interface ProductLabel {
  id: number;
  /** 2 sale, 3 locked, others plain. */
  type: number;
  name: string;
  label_color?: string;
}

/** What the menu and the product's sheet both show. */
export interface ProductSummary {
  id: number;
  name: string;
  /** Picture behind the name. */
  name_image?: string;
  show_trademark?: boolean;
  description?: string;
  images: Picture[];
  labels?: ProductLabel[];
  /** Member activities that it takes part in. */
  activity_ids?: number[];
  /** 1: it can be delivered. */
  support_takeaway: 0 | 1;
  /** 1: it needs no making. */
  is_premade: 0 | 1;
  /** 1: it needs packing. */
  has_box_fee: 0 | 1;
  is_sold_out_forever?: 0 | 1;
}

/** For the records that hold such fields. */
export const summaryReadings: Readings<ProductSummary> = {
  id: 0,
  name: '',
  name_image: '',
  show_trademark: false,
  description: '',
  images: [{ url: '' }],
  labels: [{ type: 0, name: '' }],
  activity_ids: [0],
  support_takeaway: 0,
  is_premade: 0,
  has_box_fee: 0,
  is_sold_out_forever: 0,
};

/** What a customer can choose of a product. */
export interface ProductOptions {
  specifications: SpecificationGroup[];
  skus: ProductSku[];
  videos: { url: string }[];
}

export interface ProductInfo extends ProductOptions {
  product_id: number;
}

export interface ProductDetailRecord extends ProductSummary, ProductOptions {
  price?: Amount;
  category_id: number;
  category_name?: string;
  /** The activity that sells it cheaper along with others. */
  redemption_no?: string;
  /** Its own pictures, then those of its SKUs; the app puts them together. */
  imagesList?: Picture[];
}

export interface SpecificationGroup {
  id: number;
  name: string;
  values: { id: number; name: string }[];
}

/** Prices of one product; a discount that is absent or -1 doesn't exist. */
export interface ProductPrices {
  price: Amount;
  discount_price?: Amount;
  un_include_tax_price?: Amount;
  un_include_discount_price?: Amount;
  /** With the tax of what is taken away. */
  include_take_self_tax_price?: Amount;
  /** Fractions: eaten in the shop, and taken away. */
  tax_rate?: number;
  take_self_rate?: number;
}

export interface ProductSku extends ProductPrices {
  id: number;
  no: string;
  /** Unique in the menu: bags and old orders find their drink by it. */
  name: string;
  /** The value that selects it, "groupId:valueId"; empty where there is nothing to select. */
  specifications: string;
  is_enable: boolean;
  appointable?: boolean;
  /** An extra that can go into a drink of the bag. */
  support_reverse_election?: boolean;
  /** 1: its making takes a place in the queue. */
  is_join_queue?: 0 | 1;
  /** 0: it isn't made for the order, so there are only so many. */
  is_now_making?: 0 | 1;
  images?: Picture[];
  materials: MaterialGroup[];
  /** The app works these out for a redemption. */
  redemption_discount_price?: Amount;
  un_include_tax_redemption_discount_price?: Amount;
  /** Where the app shows its first picture among those of the product. */
  imgIndex?: number;
}

/** Sweetness, ice, toppings. */
export interface MaterialGroup {
  id: number;
  group_name: string;
  is_mandatory: boolean;
  is_multi_select: boolean;
  /** How many of its values go together. */
  multi_number: number;
  /** Choosing here spares the environment. */
  is_environment?: boolean;
  values: MaterialValue[];
}

export interface MaterialValue {
  id: number;
  name: string;
  price: Amount;
  un_include_tax_price?: Amount;
  include_take_self_tax_price?: Amount;
  is_enable: boolean;
  /** Of an extra: 1 goes into the bag by itself, 2 into a drink. */
  meta_type?: 0 | 1 | 2;
  /** Its place in the group when the order is delivered. */
  takeaway_sort?: number;
  exclusive?: MaterialExclusion[];
}

/** Values of another group that don't go with this one. */
interface MaterialExclusion {
  group_id: number;
  /** 0 has no effect, 1 excludes materials. */
  exclusive_type: 0 | 1;
  data: { exclusive_id: number }[];
}

/** Where a price before tax isn't told, there is no tax in the price. */
const withUntaxed =
  <T extends Partial<ProductPrices>>(shape: Shape<T>): Shape<T> =>
  (sent) => {
    const found = shape(sent);
    return found && { un_include_tax_price: found.price, ...found };
  };

const materialIn = recordOf<MaterialGroup>(
  {
    id: 0,
    group_name: '',
    is_mandatory: false,
    is_multi_select: false,
    multi_number: Number.POSITIVE_INFINITY,
    is_environment: false,
    values: listFrom(
      withUntaxed(
        recordOf<MaterialValue>(
          {
            id: 0,
            name: '',
            price: 0,
            is_enable: false,
            meta_type: 0,
            takeaway_sort: 0,
            exclusive: [{ group_id: 0, exclusive_type: 1, data: [{ exclusive_id: 0 }] }],
          },
          'id',
        ),
      ),
    ),
  },
  'id',
);

/** Nobody can buy what has no price. */
export const skuIn = withUntaxed(
  recordOf<ProductSku>(
    {
      id: 0,
      no: '',
      name: '',
      price: number,
      specifications: '',
      is_enable: false,
      appointable: false,
      support_reverse_election: false,
      is_join_queue: 1,
      is_now_making: 1,
      images: [{ url: '' }],
      materials: [materialIn],
    },
    'id',
    'price',
  ),
);

const optionReadings: Readings<ProductOptions> = {
  specifications: [
    recordOf<SpecificationGroup>({ id: 0, name: '', values: [{ id: 0, name: '' }] }, 'id'),
  ],
  skus: [skuIn],
  videos: [{ url: '' }],
};

export const productInfoIn = recordOf<ProductInfo>(
  { product_id: 0, ...optionReadings },
  'product_id',
);

export const productDetailIn = recordOf<ProductDetailRecord>(
  { ...summaryReadings, ...optionReadings, category_id: 0, category_name: '' },
  'id',
  'name',
);

/** Asks which drinks of the bag an extra can go into. */
export interface OptionalProductsQuery {
  categoryId: number;
  productId: number;
  shopId: number;
  skuId?: number;
  optionalProducts: {
    categoryId: number;
    materialIds: number[];
    productId: number;
    skuId: number;
    skuNo: string;
    /** Key of the bag's entry. */
    uniqueNo: string;
  }[];
}

export interface OptionalProduct {
  uniqueNo: string;
  isOptional: boolean;
}

export const optionalProductsIn = listFrom(
  recordOf<OptionalProduct>({ uniqueNo: '', isOptional: false }, 'uniqueNo'),
);

/** What is in the bag, as ids in texts. */
export interface RedemptionQuery {
  categoryIds: string[];
  productIds: string[];
  shopId: string;
  region: string;
}

export interface RedemptionProduct {
  categoryId: number;
  productId: number;
}

/** Products that are cheaper along with what is in the bag. */
export interface RedemptionActivity {
  /** Null: nothing is earned any more, and the customer is told so. Absent: there are none. */
  discountProducts?: RedemptionProduct[] | null;
  /** Factor of the price, "0.8". */
  discountValue: string;
  activityNo: string;
}

export const redemptionIn = recordOf<RedemptionActivity>({ discountValue: '1', activityNo: '' });
export const redemptionProductsIn = listFrom(
  recordOf<RedemptionProduct>({ categoryId: 0, productId: 0 }, 'productId'),
);
