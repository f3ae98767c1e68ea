import type { ProductSku } from '#/api/records/product';
import type {
  BagItemPrice,
  IComboMealItem,
  IShoppingBagItem,
  MallShoppingBagItem,
} from '#/rules/bag/records';
import type { MenuProductRow, MenuSection } from '#/rules/menu/menuData';

const price: BagItemPrice = {
  originPrice: 18,
  discountPrice: -1,
  originDiscountPrice: -1,
  redemptionDiscountPrice: -1,
  materialPrice: 0,
};

type Change<T> = Partial<Omit<T, 'price'>> & { price?: Partial<BagItemPrice> };

/** A drink in the bag: product 12 of category 3, with a key made from the product's id. */
export function drink({
  price: prices,
  ...change
}: Change<IShoppingBagItem> = {}): IShoppingBagItem {
  const productId = change.productId ?? 12;
  const uniqueId = change.uniqueId ?? `3-${productId}----`;
  return {
    type: 'IShoppingBagItem',
    uniqueId,
    originUniqueId: uniqueId,
    shopId: 1,
    categoryId: 3,
    categoryName: 'Fruit tea',
    productId,
    name: `Drink ${productId}`,
    sname: `Drink ${productId} regular`,
    skuId: productId * 10,
    skuNo: `S${productId}`,
    attributeIds: [],
    specificationIds: [],
    materialIds: [],
    materialIdNames: [],
    attrs: '',
    quantity: 1,
    activityId: -1,
    isPreMade: 0,
    isJoinQueue: 1,
    hasBoxFee: 1,
    supportTakeaway: true,
    productImgUrl: '',
    ...change,
    price: { ...price, originDiscountPrice: prices?.discountPrice ?? -1, ...prices },
  };
}

export const combo = ({
  price: prices,
  ...change
}: Change<IComboMealItem> = {}): IComboMealItem => ({
  type: 'IComboMealItem',
  uniqueId: 'C1-<#19.9#>-A1-3-12----',
  comboMealNo: 'C1',
  activityNo: 'A1',
  activityId: -1,
  name: 'Tea for two',
  shopId: 1,
  quantity: 1,
  supportTakeaway: true,
  isJoinQueue: 1,
  productImgUrl: '',
  items: [drink({ comboMealPartitionNo: '1' })],
  userLeftCount: 1,
  noDiscount: false,
  on_sale_time: true,
  start_time: '10:00',
  end_time: '22:00',
  ...change,
  price: {
    originPrice: 25,
    discountPrice: 19.9,
    materialPrice: -1,
    originDiscountPrice: -1,
    redemptionDiscountPrice: -1,
    ...prices,
  },
});

/** Goods of the department store in the bag. */
export const goods = (change: Partial<MallShoppingBagItem> = {}): MallShoppingBagItem => ({
  type: 'MallShoppingBagItem',
  uniqueId: '7-70',
  quantity: 2,
  id: 70,
  itemNo: 'I70',
  name: 'Glass cup',
  thumbnail: '',
  attrs: '',
  categoryId: 7,
  salePrice: 3000,
  memberPrice: 0,
  barcode: 'B70',
  ...change,
});

export const sku = (change: Partial<ProductSku> = {}): ProductSku => ({
  id: 120,
  no: 'S12',
  name: 'Drink 12 regular',
  specifications: '',
  is_enable: true,
  price: 18,
  materials: [],
  ...change,
});

/** The menu row of the product of `drink()`. */
export const row = (change: Partial<MenuProductRow> = {}): MenuProductRow => ({
  id: 12,
  category_id: 3,
  category_name: 'Fruit tea',
  name: 'Drink 12',
  description: '',
  images: [],
  img_url: '',
  name_image: '',
  show_trademark: false,
  labels: [],
  activity_ids: [],
  skus: [sku()],
  price: '18',
  support_takeaway: 1,
  is_premade: 0,
  has_box_fee: 1,
  is_sold_out_forever: 0,
  is_single_specification: false,
  has_stock: true,
  is_appointment: false,
  appointable: false,
  is_combo_product: false,
  on_sale_time: false,
  combo_meal_labels: [],
  product_activity_info: '',
  un_include_discount_price: -1,
  include_take_self_tax_price: 0,
  ...change,
});

export const section = (
  data: MenuProductRow[],
  type: MenuSection['type'] = 'CommonCategory',
): MenuSection => ({ id: 3, name: 'Fruit tea', data, categoryAds: [], type });
