import type { OrderActivityRecord } from '#/api/records/activity';
import type { DeliveryAddress } from '#/api/records/address';
import type { PickupSlot } from '#/api/records/checkout';
import type { OrderCoupon } from '#/api/records/coupon';
import type { MallCoupon } from '#/api/records/mallOrder';
import type { IShoppingBagItem, MallShoppingBagItem, TeaBagItem } from '../bag/records';

/** How the customer gets the drinks. Japanese shops tell `CANTEEN` (there) from `SELFOUT` (taken away). */
export const modeType = {
  STORE: 'store',
  TAKEOUT: 'take_out',
  SELFOUT: 'self_out',
  CANTEEN: 'canteen',
} as const;
export type ModeType = (typeof modeType)[keyof typeof modeType];

/** As the server numbers them. */
export const modeNumber = { store: 0, take_out: 1, canteen: 2, self_out: 3 } as const;

/** An activity that the order earns, with what it takes off. */
type EarnedActivity = OrderActivityRecord & { discount?: number };

/** One cup, or one set. */
export interface PricedUnit {
  /** The entry that it is of. */
  uniqueId: string;
  currentPrice: number;
  materialPrice: number;
  preTaxPrice: number;
  /** Rate, as a fraction. */
  tax: number;
}

/** What is taxed at one rate, and the tax in it. */
export interface TaxLine {
  /** Per cent. */
  tax: number;
  totalPrice: number;
  taxTotal: number;
}

/** The drinks of the order and what they cost, in the shop's currency. */
export interface ZolveaGoods {
  shoppingcart: TeaBagItem[];
  /** Before discounts, with packing and delivery. */
  totalPrice: number;
  paymentPrice: number;
  taxPrice: number;
  deliveryPrice: number;
  activityLists: EarnedActivity[];
  zolveaCoupons: OrderCoupon[];
  goodsQuantity: number;
  /** The cups that a free one is chosen from, dearest first. */
  goodsSortPrice: (IShoppingBagItem & { activityPrice: number })[];
  goodsUnTaxPriceList: PricedUnit[];
  taxCategory: TaxLine[];
}

/** Goods of the department store as the server has priced them, in yuan. */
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

/** An empty `timeValue`: as soon as possible. */
export interface ChosenSlot extends PickupSlot {
  /** "YYYY-MM-DD" */
  date: string;
  timeId: string;
}
