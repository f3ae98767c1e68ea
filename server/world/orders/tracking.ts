import type { OrderDelivery, OrderWait, RiderPosition } from '#/api/records/order';
import type { Sent } from '../../routes';
import { words } from '../../wording';
import { metresBetween } from '../shops/places';
import type { Order } from './order';
import { tolerance } from './queue';
import { riderOf } from './records';
import type { Asker } from './tea';
import { dueAt, minute, stepAt, type TeaState, type TeaStep, wholeMinute } from './timeline';

const ready: TeaState[] = ['WAIT_BUYER_CONFIRM_GOODS', 'DELIVERY_MAKE_COMPLETED'];

/** Time left until the drinks are ready, and the cups and orders still ahead of them. */
export function waitFor(order: Order, { world }: Asker): Sent<OrderWait> {
  const now = world.clock.now();
  const { course = [], ahead = { cups: 0, orders: 0, share: 0 } } = order.tea ?? {};
  const at = (...states: TeaState[]) => course.find(({ state }) => states.includes(state))?.at;
  const begun = at('WAIT_SELLER_SEND_GOODS') ?? now;
  const done = at(...ready) ?? now;
  const left = Math.min(1, Math.max(0, (done - now) / (done - begun || 1)));
  // Share of the queue that is left. The order's own cups are made last.
  const leftAhead = ahead.share ? Math.max(0, (left - 1 + ahead.share) / ahead.share) : 0;
  const due = wholeMinute(dueAt(course) ?? now);
  return {
    orderId: order.id,
    totalCups: Math.ceil(ahead.cups * leftAhead),
    totalOrders: Math.ceil(ahead.orders * leftAhead),
    historyTotalCups: ahead.cups,
    mins: Math.max(1, Math.ceil((due - now) / minute)),
    expectTimeDifferenceMinute: tolerance,
  };
}

type Event = TeaState | NonNullable<OrderDelivery['delivery_status']>;

const events: Partial<Record<Event, ReturnType<typeof words>>> = {
  BUYER_PAY: words('门店已接单', '店舖已接單', 'The shop has your order', 'ご注文を受け付けました'),
  WAIT_SELLER_SEND_GOODS: words('正在制作', '製作中', 'Being made', '準備中です'),
  DELIVERY_MAKE_COMPLETED: words('制作完成', '製作完成', 'Ready to go', '準備ができました'),
  CONFIRMED: words(
    '骑手已接单，正赶往门店',
    '外送員已接單，正趕往店舖',
    'A rider is heading to the shop',
    '配達員が店舗に向かっています',
  ),
  REACHED: words(
    '骑手已到店',
    '外送員已到店',
    'The rider is at the shop',
    '配達員が店舗に到着しました',
  ),
  DISPATCHED: words(
    '骑手已取餐，正在配送',
    '外送員已取餐，正在配送',
    'The rider is on the way',
    '配達員が向かっています',
  ),
  CLOSED: words('已送达', '已送達', 'Delivered', 'お届けしました'),
};

interface Spot {
  latitude: number;
  longitude: number;
}

/** Where a rider is when accepting an order. */
const roundTheCorner = ({ latitude, longitude }: Spot): Spot => ({
  latitude: latitude + 0.004,
  longitude: longitude - 0.003,
});

/** Riders go to the shop and then straight to the customer, at an even speed. */
function riderAt(course: readonly TeaStep[], now: number, shop: Spot, home: Spot): Spot {
  const at = (status: TeaStep['rider']) => course.find(({ rider }) => rider === status)?.at ?? now;
  const isOnRoad = now >= at('DISPATCHED');
  const [start, end] = isOnRoad
    ? (['DISPATCHED', 'CLOSED'] as const)
    : (['CONFIRMED', 'REACHED'] as const);
  const [from, to] = isOnRoad ? [shop, home] : [roundTheCorner(shop), shop];
  const share = Math.min(1, Math.max(0, (now - at(start)) / (at(end) - at(start) || 1)));
  return {
    latitude: from.latitude + (to.latitude - from.latitude) * share,
    longitude: from.longitude + (to.longitude - from.longitude) * share,
  };
}

const spot = ({ latitude, longitude }: Record<keyof Spot, number | string>): Spot => ({
  latitude: Number(latitude),
  longitude: Number(longitude),
});

export function ride(order: Order, { world, ...asker }: Asker): RiderPosition {
  const { tea } = order;
  const now = world.clock.now();
  if (!tea?.address) return {};
  const progress = tea.course
    .filter(({ at }) => at <= now)
    .map(({ state, rider, at }) => ({
      created_at: asker.localTime(at),
      describe: asker.say(events[rider ?? state] ?? words('', '', '', '')),
    }));
  const shop = world.shops.find(tea.form.shop_id, asker);
  if (!shop || !stepAt(tea.course, now)?.rider) return { progress };

  const home = spot(tea.address);
  const rider = riderAt(tea.course, now, spot(shop), home);
  return {
    rider: {
      result: {
        rider_name: riderOf(order).delivery_name,
        rider_lat: rider.latitude,
        rider_lng: rider.longitude,
        distance: Math.round(metresBetween(rider, home)),
      },
    },
    progress,
  };
}
