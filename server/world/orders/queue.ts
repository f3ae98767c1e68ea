import type { QueueEstimate } from '#/api/records/checkout';
import type { ShopRecord } from '#/api/records/shop';
import type { World } from '../world';
import { type Line, piecesOf } from './lines';
import { dueAt, minute, teaCourse, wholeMinute } from './timeline';

/** Cups that a shop makes per minute. */
const efficiency = 2;
/** Minutes that even the smallest order takes. */
const least = 3;
/** Minutes by which an estimate must change before the app tells the customer. */
export const tolerance = 3;

/** Cups that have to be freshly made. */
export const freshCups = (lines: readonly Line[]) =>
  piecesOf(lines).reduce((sum, { piece, quantity }) => sum + (piece.is_premade ? 0 : quantity), 0);

/** Orders and cups ahead of a new order: those in the shop's record, and those ordered here. */
function before(world: World, shop: ShopRecord) {
  const own = world.orders.inTheMaking(shop.id);
  return {
    orders: (shop.making_order_count ?? 0) + own.length,
    cups: (shop.making_cups_count ?? 0) + own.reduce((sum, { lines }) => sum + freshCups(lines), 0),
  };
}

/** Minutes for the cups ahead, and for the order's own. Premade products don't have to wait. */
export function kitchenTime(world: World, shop: ShopRecord, cups: number) {
  const ahead = before(world, shop);
  const first = cups ? Math.ceil(ahead.cups / efficiency) : 0;
  return { ahead, first, own: Math.max(least, Math.ceil(cups / efficiency)) };
}

/** Estimate for an order paid now. It has to match the time on the order's page afterwards. */
export function estimateFor(world: World, shop: ShopRecord, cups: number): QueueEstimate {
  const { ahead, first, own } = kitchenTime(world, shop, cups);
  const now = world.clock.now();
  const minutesUntilHad = (isDelivered: boolean) => {
    const due = dueAt(teaCourse({ paidAt: now, making: first + own, isDelivered })) ?? now;
    return Math.ceil((wholeMinute(due) - now) / minute);
  };
  const mins = minutesUntilHad(false);
  return {
    mins,
    takeaway_mins: minutesUntilHad(true),
    total_orders: ahead.orders,
    total_cups: ahead.cups,
    total: ahead.orders,
    expect_cups: cups,
    efficiency,
    efficiency_time: 1,
    wait_time: mins,
    expect_time: own,
    shop_limit_time: 0,
    estimate_time_type: shop.estimate_time_type ?? 1,
  };
}
