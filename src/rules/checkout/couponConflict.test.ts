import type { OrderCoupon } from '#/api/records/coupon';
import { hasConflict } from './couponConflict';

/** Some servers send no list in `share`. */
const coupon = (id: number | string, type_num?: number, share?: unknown) =>
  ({ id, type_num, share }) as OrderCoupon;

const cut = coupon(1, 0, ['1']);
const delivery = coupon(2, 1, ['0', '3']);
const pair = coupon(3, 2, ['5']);
const alone = coupon(4, 4, []);
const silent = coupon(5, 3);
const oddShare = coupon(6, 3, null);
const openToAll = coupon(7, 5, ['0', '1', '2', '3', '4', '5']);
/** Coupons of the department store have no type. */
const [mall, otherMall] = [coupon('8'), coupon(9)];

test.each<[what: string, OrderCoupon, selected: OrderCoupon[], boolean]>([
  ['nothing is chosen', cut, [], false],
  ['the chosen one lists its type', delivery, [cut], false],
  ['the chosen one lists other types', pair, [cut], true],
  ['the chosen one lists nothing, but the other lists its type', openToAll, [alone], false],
  ['neither lists the other', cut, [alone], true],
  ['neither has a usable list', alone, [silent], true],
  ['the chosen one has null instead of a list', cut, [oddShare], false],
  ['it can’t be combined with one of several', delivery, [cut, pair], true],
  ['it is the only one chosen', alone, [alone], false],
  ['it is chosen after one that excludes it', openToAll, [cut, openToAll], false],
  ['it is chosen before one that excludes it', openToAll, [openToAll, cut], true],
  ['it is chosen under the same number as a text', coupon(8, 0, []), [mall], false],
  ['a coupon without type is chosen', openToAll, [mall], true],
  ['the last of two without types', otherMall, [mall, otherMall], false],
  ['the first of two without types', mall, [mall, otherMall], true],
])('a conflict when %s', (_, one, selected, expected) => {
  expect(hasConflict(one, selected)).toBe(expected);
});
