import { listFrom, number, type Readings, recordOf, type Shape, text } from '#/utils/shape';
import { type Amount, amount } from './order';

export interface Picture {
  id?: number;
  url: string;
}

export const pictureIn = recordOf<Picture>({ id: number, url: '' });

export interface ProductLabel {
  id?: number;
  /** 2 sale, 3 locked; others: plain. */
  type: number;
  name: string;
  label_color?: string;
}

/** Fields that the menu and the product details have in common. */
export interface ProductSummary {
  id: number;
  name: string;
  /** Picture after the name. */
  name_image?: string;
  show_trademark?: boolean;
  description?: string;
  images: Picture[];
  labels?: ProductLabel[];
  /** Member activities that include the product. */
  activity_ids?: number[];
  /** 1: can be delivered. */
  support_takeaway: 0 | 1;
  /** 1: ready-made. */
  is_premade: 0 | 1;
  /** 1: needs packing. */
  has_box_fee: 0 | 1;
  is_sold_out_forever?: 0 | 1;
}

export const summaryReadings: Readings<ProductSummary> = {
  id: 0,
  name: '',
  name_image: '',
  show_trademark: false,
  description: '',
  images: [pictureIn],
  labels: [{ id: number, type: 0, name: '', label_color: text }],
  activity_ids: [0],
  support_takeaway: 0,
  is_premade: 0,
  has_box_fee: 0,
  is_sold_out_forever: 0,
};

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
  /** Activity that sells the product for less together with others, set by the app. */
  redemption_no?: string;
  /** Pictures of the product and then of its SKUs, collected by the app. */
  imagesList?: Picture[];
}

export interface SpecificationGroup {
  id: number;
  name: string;
  values: { id: number; name: string }[];
}

/** Prices of one product. A discount price that is missing or -1 means no discount. */
export interface ProductPrices {
  price: Amount;
  discount_price?: Amount;
  un_include_tax_price?: Amount;
  un_include_discount_price?: Amount;
  /** With the tax for taking away. */
  include_take_self_tax_price?: Amount;
  /** Tax rates as fractions, for eating in and for taking away. */
  tax_rate?: number;
  take_self_rate?: number;
}

export interface ProductSku extends ProductPrices {
  id: number;
  no: string;
  /** Unique in the menu. Bags and old orders find their drink by it. */
  name: string;
  /** The option value that selects this SKU, as "groupId:valueId"; empty without options. */
  specifications: string;
  is_enable: boolean;
  appointable?: boolean;
  /** Whether it is an extra that can be added to a drink in the bag. */
  support_reverse_election?: boolean;
  /** 1: making it takes a place in the queue. */
  is_join_queue?: 0 | 1;
  /** 0: ready-made, so that stock is limited. */
  is_now_making?: 0 | 1;
  images?: Picture[];
  materials: MaterialGroup[];
  /** Calculated by the app for a `RedemptionActivity`. */
  redemption_discount_price?: Amount;
  un_include_tax_redemption_discount_price?: Amount;
  /** Set by the app: position of the SKU's first picture among those of the product. */
  imgIndex?: number;
}

/** A group of options, such as sweetness, ice or toppings. */
export interface MaterialGroup {
  id: number;
  group_name: string;
  is_mandatory: boolean;
  is_multi_select: boolean;
  /** How many values of the group can be combined. */
  multi_number: number;
  /** Whether the options protect the environment. */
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
  /** For extras: 1 is an entry of its own in the bag, 2 goes into a drink. */
  meta_type?: 0 | 1 | 2;
  /** Position in the group for deliveries. */
  takeaway_sort?: number;
  exclusive?: MaterialExclusion[];
}

/** Values of another group that can't be combined with this one. */
interface MaterialExclusion {
  group_id: number;
  /** 0 has no effect, 1 excludes materials. */
  exclusive_type: 0 | 1;
  data: { exclusive_id: number }[];
}

/** The price without tax. If there is none, the price contains no tax. */
export const untaxedPrice = ({ price, un_include_tax_price: untaxed }: Partial<ProductPrices>) =>
  Number(untaxed) ? untaxed : price;

const withUntaxed =
  <T extends Partial<ProductPrices>>(shape: Shape<T>): Shape<T> =>
  (sent) => {
    const found = shape(sent);
    return found && { ...found, un_include_tax_price: untaxedPrice(found) };
  };

const materialIn = recordOf<MaterialGroup>(
  {
    id: 0,
    group_name: '',
    is_mandatory: false,
    is_multi_select: false,
    multi_number: Number.POSITIVE_INFINITY,
    is_environment: false,
    values: [
      withUntaxed(
        recordOf<MaterialValue>(
          {
            id: 0,
            name: '',
            price: 0,
            un_include_tax_price: number,
            include_take_self_tax_price: number,
            is_enable: false,
            meta_type: 0,
            takeaway_sort: 0,
            exclusive: [{ group_id: 0, exclusive_type: 1, data: [{ exclusive_id: 0 }] }],
          },
          'id',
        ),
      ),
    ],
  },
  'id',
);

export const priceReadings: Readings<Omit<ProductPrices, 'price'>> = {
  // "0" is a drink for nothing, but 0 no discount.
  discount_price: amount,
  un_include_tax_price: number,
  un_include_discount_price: amount,
  include_take_self_tax_price: number,
  tax_rate: number,
  take_self_rate: number,
};

type SentSku = Omit<ProductSku, 'imgIndex' | `${string}redemption_discount_price`>;

const skuReadings: Readings<SentSku> = {
  ...priceReadings,
  id: 0,
  no: '',
  name: '',
  price: number,
  specifications: '',
  is_enable: true,
  appointable: false,
  support_reverse_election: false,
  is_join_queue: 1,
  is_now_making: 1,
  images: [pictureIn],
  materials: [materialIn],
};

/** An SKU of the menu. Its price is empty if only the product has one. */
export const menuSkuIn = withUntaxed(
  recordOf<SentSku>({ ...skuReadings, price: (sent) => number(sent) ?? '' }, 'id'),
);

/** The price is required, because an SKU without one can't be sold. */
export const skuIn = withUntaxed(recordOf<SentSku>(skuReadings, 'id', 'price'));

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

export const productDetailIn = recordOf<Omit<ProductDetailRecord, 'redemption_no' | 'imagesList'>>(
  { ...summaryReadings, ...optionReadings, price: number, category_id: 0, category_name: '' },
  'id',
  'name',
);

/** Asks into which drinks of the bag an extra can go. */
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
    /** Key of the bag entry. */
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

/** Contents of the bag. All ids are texts. */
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

/** Products that are cheaper together with what is in the bag. */
export interface RedemptionActivity {
  /** Null: the offer has ended, and the customer is told so. Missing: there is no offer. */
  discountProducts?: RedemptionProduct[] | null;
  /** Factor of the price, such as "0.8". */
  discountValue: string;
  activityNo: string;
}

/** Entries of the bag are redeemed if they have the number of an offer, so each offer gets one. */
const offerNo: Shape<string> = (sent) => text(sent) || '0';

const redeemableIn = listFrom(
  recordOf<RedemptionProduct>({ categoryId: 0, productId: 0 }, 'productId'),
);

export const redemptionIn = recordOf<RedemptionActivity>({
  discountProducts: (sent) => (sent === null ? null : redeemableIn(sent)),
  discountValue: '1',
  activityNo: offerNo,
});
