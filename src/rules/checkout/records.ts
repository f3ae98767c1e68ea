import type { OrderActivityRecord } from '#/api/records/activity';
import type { DeliveryAddress } from '#/api/records/address';
import type { PickupSlot } from '#/api/records/checkout';
import type { OrderCoupon } from '#/api/records/coupon';
import type { MallCoupon } from '#/api/records/mallOrder';
import type { IShoppingBagItem, MallShoppingBagItem, TeaBagItem } from '../bag/records';

/** Ways to get the drinks. In Japan, `CANTEEN` is in the shop and `SELFOUT` taken away. */
export const modeType = {
  STORE: 'store',
  TAKEOUT: 'take_out',
  SELFOUT: 'self_out',
  CANTEEN: 'canteen',
} as const;
export type ModeType = (typeof modeType)[keyof typeof modeType];

/** Numbers of the modes on the server. */
export const modeNumber = { store: 0, take_out: 1, canteen: 2, self_out: 3 } as const;

type EarnedActivity = OrderActivityRecord & { discount?: number };

/** One cup or one combo meal. */
export interface PricedUnit {
  uniqueId: string;
  currentPrice: number;
  materialPrice: number;
  preTaxPrice: number;
  /** Tax rate as a fraction. */
  tax: number;
}

/** Total of everything with the same tax rate, and the tax included in it. */
export interface TaxLine {
  /** Tax rate in percent. */
  tax: number;
  totalPrice: number;
  taxTotal: number;
}

/** The drinks of an order and their prices, in the shop's currency. */
export interface ZolveaGoods {
  shoppingcart: TeaBagItem[];
  /** Price before discounts, including packing and delivery. */
  totalPrice: number;
  paymentPrice: number;
  taxPrice: number;
  deliveryPrice: number;
  activityLists: EarnedActivity[];
  zolveaCoupons: OrderCoupon[];
  goodsQuantity: number;
  /** Cups that can become free, most expensive first. */
  goodsSortPrice: (IShoppingBagItem & { activityPrice: number })[];
  goodsUnTaxPriceList: PricedUnit[];
  taxCategory: TaxLine[];
}

/** Department-store goods with the server's prices, in yuan. */
export interface MallGoods {
  mallShoppingcart: MallShoppingBagItem[];
  totalPrice: number;
  paymentPrice: number;
  deliveryPrice: number;
  mallActivityLists: { activityNo: string; activityDiscount: number }[];
  mallCoupons: MallCoupon[];
  goodsQuantity: number;
  mallAddress: DeliveryAddress | null;
  preOrderNo?: string;
}

/** Chosen time; an empty `timeValue` means as soon as possible. */
export interface ChosenSlot extends PickupSlot {
  /** Format "YYYY-MM-DD". */
  date: string;
  timeId: string;
}
