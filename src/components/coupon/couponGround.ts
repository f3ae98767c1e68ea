/** Background of coupon lists. It shows through the notches in the coupons' sides. */
export const couponGround = '#F5F6F7';
