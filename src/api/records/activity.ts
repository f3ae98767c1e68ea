import { flag, number, recordOf, type Shape } from '#/utils/shape';
import type { Amount } from './order';

export type MemberActivityRecord = ProductActivity | DeliveryActivity;

export const memberActivityIn = recordOf<MemberActivityRecord>(
  {
    id: 0,
    type: number as Shape<never>,
    activity_name: '',
    discount_fee: number,
    product_ids: [0],
    lower_count: number,
    lower_pay: number,
    max_count: number,
    is_all_product: (sent) => (flag(sent) === false ? 0 : 1),
    reduce: number,
    price: number,
  },
  'id',
);

export interface ProductActivity {
  id: number;
  type: 2;
  activity_name: string;
  /** Factor by which prices are multiplied. */
  discount_fee?: Amount;
  product_ids: number[];
  /** Minimum quantity, minimum amount, maximum number of discounted products; 0: no limit. */
  lower_count?: number;
  lower_pay?: Amount;
  max_count?: number;
}

export interface DeliveryActivity {
  id: number;
  type: 4;
  activity_name: string;
  discount_fee?: Amount;
  /** 0: only for orders of `product_ids`. */
  is_all_product?: 0 | 1;
  product_ids?: number[];
  /** Minimum amount of the order. */
  lower_pay?: Amount;
  reduce?: Amount;
  /** Replaces the delivery fee. */
  price?: Amount;
}

/** Offer for a whole order. */
export interface OrderActivityRecord {
  id: number;
  name: string;
  /** "CupFreeActivePolicy": some of the cups are free, as the fields below specify. */
  policy: string;
  /** `free` out of every `cup` cups. */
  policy_rule: { cup: number; free: number };
  /** Only these products count if one of the two limits is 1. */
  limit_product_ids?: number[];
  category_limit?: 0 | 1;
  product_limit?: 0 | 1;
  /** Which cups are free: 0 dearest, 1 second dearest, 2 second cheapest, 3 cheapest. */
  valen?: 0 | 1 | 2 | 3;
  /** 1: not for delivery, 2: only for delivery. */
  use_limit?: 0 | 1 | 2;
}

export const orderActivityIn = recordOf<OrderActivityRecord>(
  {
    id: 0,
    name: '',
    policy: '',
    policy_rule: { cup: 2, free: 1 },
    limit_product_ids: [0],
    category_limit: (sent) => (flag(sent) ? 1 : 0),
    product_limit: (sent) => (flag(sent) ? 1 : 0),
    valen: number as Shape<never>,
    use_limit: number as Shape<never>,
  },
  'id',
);
