import { mallApp, type OrderCouponItem, type OrderCouponQuery, teaApp } from '#/api/records/coupon';
import { divide, minus, plus } from '#/utils/decimalMath';
import { countedAddOns } from '../bag/keys';
import { pieceFenOf } from '../bag/prices';
import {
  type IShoppingBagItem,
  isCombo,
  isProduct,
  type MallShoppingBagItem,
  type TeaBagItem,
} from '../bag/records';
import { type ModeType, modeNumber } from './records';

const afterColon = (choice: string) => choice.slice(choice.indexOf(':') + 1);

function bindsOf({ uniqueId, reverseId, price }: IShoppingBagItem) {
  return countedAddOns(uniqueId).map(({ sku, quantity }) => {
    const amounts = price.feedMaterialPrice?.flatMap((added) => added[sku] ?? []) ?? [];
    return {
      skuId: Number(sku),
      quantity,
      ...(reverseId?.[sku] !== undefined && { productId: reverseId[sku] }),
      ...(amounts.length > 0 && {
        price: divide(
          amounts.reduce((sum, amount) => plus(sum, amount), 0),
          quantity,
        ),
      }),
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
  items: goods.map((item) => ({
    product_id: item.id,
    price: divide(pieceFenOf(item), 100),
    quantity: item.quantity,
    categoryId: item.categoryId,
  })),
  shop_id: shopId,
});
