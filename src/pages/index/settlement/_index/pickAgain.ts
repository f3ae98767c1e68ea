import { tell } from '#/adapter/feedback';
import type { OrderCoupon } from '#/api/records/coupon';
import { checkoutTexts } from '#/texts/checkout';

/** Finds the coupons of an earlier order, by their ids or numbers, and tells the customer if one is missing. */
export function pickAgain(usable: readonly OrderCoupon[], names: readonly string[]) {
  const again = usable.filter(({ id, codeId }) =>
    [String(id), codeId].some((name) => names.includes(name)),
  );
  if (again.length < names.length) tell(checkoutTexts.couponDropped, 3000);
  return again;
}
