/** What coupons lie on: it shows through the notches in their sides. */
export const couponGround = '#F5F6F7';
