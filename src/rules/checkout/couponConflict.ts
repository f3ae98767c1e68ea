import type { OrderCoupon } from '#/api/records/coupon';

export const isSame = (a: OrderCoupon, b: OrderCoupon) => Number(a.id) === Number(b.id);

const allows = ({ share }: OrderCoupon, { type_num }: OrderCoupon) =>
  Array.isArray(share) && share.includes(String(type_num));

/**
 * Whether a coupon can't be combined with the selected ones. The last selected coupon decides,
 * because the earlier ones can only be removed after it.
 */
export function hasConflict(coupon: OrderCoupon, selected: readonly OrderCoupon[]): boolean {
  return selected.reduce((isFlagged, chosen) => {
    if (isSame(chosen, coupon)) return false;
    const { share = [] } = chosen;
    if (isFlagged || !Array.isArray(share)) return isFlagged;
    // A coupon that names no types leaves the decision to the other one.
    return share.length ? !allows(chosen, coupon) : !allows(coupon, chosen);
  }, false);
}
