import type { QueueEstimate } from '#/api/records/checkout';
import type { ShopRecord } from '#/api/records/shop';
import type { World } from '../world';
import { type Line, piecesOf } from './lines';

/** Cups that a shop makes in a minute. */
const efficiency = 2;
/** Minutes that one drink takes, however few there are. */
const least = 3;
const ride = 18;
/** Minutes by which an estimate must change before customers are told. */
export const tolerance = 3;

/** What has to be made for the order. */
export const freshCups = (lines: readonly Line[]) =>
  piecesOf(lines).reduce((sum, { piece, quantity }) => sum + (piece.is_premade ? 0 : quantity), 0);

/** What the shop makes before an order that comes now: what others ordered, and what went through here. */
function before(world: World, shop: ShopRecord) {
  const own = world.orders.inTheMaking(shop.id);
  return {
    orders: (shop.making_order_count ?? 0) + own.length,
    cups: (shop.making_cups_count ?? 0) + own.reduce((sum, { lines }) => sum + freshCups(lines), 0),
  };
}

export function estimateFor(world: World, shop: ShopRecord, cups: number): QueueEstimate {
  const queue = before(world, shop);
  const wait_time = Math.ceil(queue.cups / efficiency);
  const expect_time = Math.max(least, Math.ceil(cups / efficiency));
  const mins = cups ? wait_time + expect_time : least;
  return {
    mins,
    takeaway_mins: mins + ride,
    total_orders: queue.orders,
    total_cups: queue.cups,
    total: queue.orders,
    expect_cups: cups,
    efficiency,
    efficiency_time: 1,
    wait_time,
    expect_time,
    shop_limit_time: 0,
    estimate_time_type: shop.estimate_time_type ?? 1,
  };
}

export const estimate = (world: World, shop: ShopRecord, lines: readonly Line[]) =>
  estimateFor(world, shop, freshCups(lines));
