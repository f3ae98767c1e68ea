import type { OrderCoupon } from '#/api/records/coupon';

export const isSame = (a: OrderCoupon, b: OrderCoupon) => Number(a.id) === Number(b.id);

const allows = ({ share }: OrderCoupon, { type_num }: OrderCoupon) =>
  Array.isArray(share) && share.includes(String(type_num));

/**
 * The coupon doesn't go with what is chosen. Of two chosen ones the later has the say: the earlier can be released
 * only after it.
 */
export function hasConflict(coupon: OrderCoupon, selected: readonly OrderCoupon[]): boolean {
  return selected.reduce((isFlagged, chosen) => {
    if (isSame(chosen, coupon)) return false;
    const { share = [] } = chosen;
    if (isFlagged || !Array.isArray(share)) return isFlagged;
    // A coupon that names no types leaves it to the others.
    return share.length ? !allows(chosen, coupon) : !allows(coupon, chosen);
  }, false);
}
