import type { OrderActivityRecord } from '#/api/records/activity';
import type { OrderCoupon } from '#/api/records/coupon';
import { plus } from '#/utils/decimalMath';
import type { TeaBagItem } from '../bag/records';
import { chosenPrices } from '../bag/unitPrice';
import { computerZolveaActivity, computerZolveaCoupons } from './discounts';
import { type ModeType, modeType, type ZolveaGoods } from './records';
import { getTaxDetail } from './taxes';
import { getZolveaGoodsInfo } from './unitPrices';

export interface TeaOrder {
  items: readonly TeaBagItem[];
  /** In Japan the way of pickup, elsewhere the mode of the page. */
  mode: ModeType;
  /** 0 or less if there is no fee or the customer wants no packing. */
  boxFee: number;
  /** Result of `getDeliveryFee`; ignored for pickup. */
  deliveryFee: number;
  coupons: readonly OrderCoupon[];
  activities: readonly OrderActivityRecord[];
  isJapan: boolean;
}

export function priceTeaOrder(order: TeaOrder): ZolveaGoods {
  const { mode, coupons, activities } = order;
  const shoppingcart = order.items.map(
    (item): TeaBagItem => ({ ...item, price: chosenPrices(item) }),
  );
  const { goodsTotal, goodsPayment, ...info } = getZolveaGoodsInfo(shoppingcart, mode);
  const packing = Math.max(0, order.boxFee);
  const deliveryPrice = mode === modeType.TAKEOUT ? order.deliveryFee : 0;
  const full: ZolveaGoods = {
    ...info,
    shoppingcart,
    totalPrice: plus(goodsTotal, packing, deliveryPrice),
    paymentPrice: plus(goodsPayment, packing, deliveryPrice),
    deliveryPrice,
    activityLists: [...activities],
    zolveaCoupons: [...coupons],
    goodsSortPrice: [],
    taxCategory: [],
  };
  const reduced = coupons.length
    ? computerZolveaCoupons(full, mode)
    : computerZolveaActivity(full, mode);
  if (!order.isJapan) return reduced;
  return { ...reduced, ...getTaxDetail(reduced.goodsUnTaxPriceList, packing) };
}
