import { number, recordOf } from '#/utils/shape';
import type { Amount } from './order';

export type MemberActivityRecord = ProductActivity | DeliveryActivity;

export const memberActivityIn = recordOf<MemberActivityRecord>(
  { id: 0, activity_name: '', product_ids: [0] },
  'id',
);

/** Makes products cheaper. */
export interface ProductActivity {
  id: number;
  type: 2;
  activity_name: string;
  /** Factor of the price. */
  discount_fee: Amount;
  product_ids: number[];
  /** Least number of its products, least sum, most products at the lower price; 0: no bound. */
  lower_count?: number;
  lower_pay?: Amount;
  max_count?: number;
}

/** Makes the delivery cheaper. */
export interface DeliveryActivity {
  id: number;
  type: 4;
  activity_name: string;
  discount_fee?: Amount;
  /** 0: only orders of `product_ids`. */
  is_all_product: 0 | 1;
  product_ids?: number[];
  /** Least sum of the order. */
  lower_pay: Amount;
  reduce?: Amount;
  /** Takes the place of the fee. */
  price?: Amount;
}

/** What a whole order can earn. */
export interface OrderActivityRecord {
  id: number;
  name: string;
  /** "CupFreeActivePolicy": of so many cups some are free, as the fields below say. */
  policy: string;
  /** `free` of `cup` cups. */
  policy_rule?: { cup: number; free: number };
  /** The products that count, when one of the two limits is 1. */
  limit_product_ids?: number[];
  category_limit?: 0 | 1;
  product_limit?: 0 | 1;
  /** Which are free: 0 the dearest, 1 the dearest but one, 2 the cheapest but one, 3 the cheapest. */
  valen?: 0 | 1 | 2 | 3;
  /** 1: not for delivery, 2: only for delivery. */
  use_limit?: 0 | 1 | 2;
}

export const orderActivityIn = recordOf<OrderActivityRecord>(
  {
    id: 0,
    name: '',
    policy: '',
    policy_rule: recordOf<{ cup: number; free: number }>(
      { cup: number, free: number },
      'cup',
      'free',
    ),
    limit_product_ids: [0],
  },
  'id',
);
