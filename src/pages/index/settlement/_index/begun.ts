import { type OrderCoupon, orderCouponIn } from '#/api/records/coupon';
import { tabMemory } from '#/platform/tabMemory';
import type { ChosenSlot, ModeType } from '#/rules/checkout/records';
import { stores } from '#/store/registry';
import { number, recordOf } from '#/utils/shape';

/** What the customer has written and chosen at a checkout. It survives a reload. */
export interface Begun {
  /** Key of the page's frame, which differs each time a checkout is opened. */
  page: string;
  mode: ModeType;
  remark: string;
  mallRemark: string;
  slot: ChosenSlot;
  coupons: Record<'tea' | 'mall', OrderCoupon[]>;
  /** Whether coupons are being chosen for the drinks or for the department store's goods. */
  couponsFor: 'tea' | 'mall';
}

const key = 'checkout';
const sound = recordOf<Begun>({
  page: '',
  mode: 'store',
  remark: '',
  mallRemark: '',
  slot: { date: '', timeValue: '', timeId: '', orderFlag: true, deliverFee: number },
  coupons: { tea: [orderCouponIn], mall: [orderCouponIn] },
  couponsFor: 'tea',
});

/** What was chosen at this checkout before a reload. */
export function begunAt(page: string): Begun | undefined {
  const begun = tabMemory.read(key, sound);
  return begun?.page === page ? begun : undefined;
}

export const keepBegun = (begun: Begun | null) => tabMemory.write(key, begun);

stores.user.onCustomerChange(() => keepBegun(null));
