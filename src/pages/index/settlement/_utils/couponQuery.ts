import type { OrderCouponItem, OrderCouponQuery } from '../../../../api/records/coupon';
import { addOnsOf } from '../../../../store/bag/keys';
import type { MallShoppingBagItem } from '../../../../store/bag/records';
import {
  type IShoppingBagItem,
  isCombo,
  isProduct,
  type TeaBagItem,
} from '../../../../store/bag/records';
import { divide, minus } from '../../../../utils/decimalMath';
import { type ModeType, modeNumber } from './records';

/** Drinks, and goods of the department store. */
const [teaApp, mallApp] = [100001, 100003];

const afterColon = (choice: string) => choice.slice(choice.indexOf(':') + 1);

/** Add-ons that were put into a drink, each with how often. */
function bindsOf({ uniqueId, reverseId, price, quantity }: IShoppingBagItem) {
  const addOns = addOnsOf(uniqueId);
  return [...new Set(addOns)].map((sku) => {
    const amount = price.feedMaterialPrice?.find((prices) => sku in prices)?.[sku];
    return {
      skuId: Number(sku),
      quantity: addOns.filter((other) => other === sku).length,
      ...(reverseId?.[sku] !== undefined && { productId: reverseId[sku] }),
      ...(amount !== undefined && { price: divide(amount, quantity) || 0 }),
    };
  });
}

function itemOf(item: IShoppingBagItem): OrderCouponItem {
  const binds = bindsOf(item);
  return {
    product_id: item.productId,
    price: minus(item.price.originPrice, item.price.materialPrice),
    quantity: item.quantity,
    material_ids: item.materialIds.map(afterColon),
    attribute_ids: item.attributeIds.map(afterColon),
    skuNo: item.skuNo ?? '',
    ...(binds.length > 0 && { binds }),
  };
}

interface TeaOrder {
  items: readonly TeaBagItem[];
  mode: ModeType;
  shopId: number;
  boxFee: number;
  deliveryFee: number;
}

/** Asks which coupons fit the drinks. */
export const couponQueryOf = ({
  items,
  mode,
  shopId,
  boxFee,
  deliveryFee,
}: TeaOrder): OrderCouponQuery => ({
  appId: teaApp,
  delivery_fee: deliveryFee,
  is_take: modeNumber[mode],
  is_usable: 1,
  has_combo_product: items.some(isCombo),
  items: items.filter(isProduct).map(itemOf),
  boxFee,
  shop_id: shopId,
});

/** The same for goods of the department store. */
export const mallCouponQueryOf = (
  goods: readonly MallShoppingBagItem[],
  shopId: number,
  deliveryFee: number,
): OrderCouponQuery => ({
  appId: mallApp,
  delivery_fee: deliveryFee,
  is_take: 1,
  is_usable: 1,
  has_combo_product: false,
  items: goods.map(({ id, salePrice, quantity, categoryId }) => ({
    product_id: id,
    price: divide(salePrice, 100),
    quantity,
    categoryId,
  })),
  shop_id: shopId,
});
