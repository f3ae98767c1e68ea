import type { OrderCoupon } from '#/api/records/coupon';
import { tabMemory } from '#/platform/tabMemory';
import { stores } from '#/store/registry';
import { like } from '#/utils/shape';

/** What the customer has written and begun at a checkout. It outlives a reload, as the page does. */
export interface Begun {
  /** Which opening of the page. */
  page: string;
  remark: string;
  /** Coupons are being chosen for the drinks, or for the goods. */
  couponsFor: 'tea' | 'mall';
  /** Those of the drinks. The checkout holds them against the order again. */
  coupons: OrderCoupon[];
}

const key = 'checkout';
const sound = like<Begun>({ page: '', remark: '', couponsFor: 'tea', coupons: [{ id: 0 }] });

export function begunAt(page: string) {
  const begun = tabMemory.read(key, sound);
  return begun?.page === page ? begun : undefined;
}

export const keepBegun = (begun: Begun | null) => tabMemory.write(key, begun);

stores.user.onCustomerChange(() => keepBegun(null));
