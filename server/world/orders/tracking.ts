import type { OrderWait, RiderPosition } from '../../../src/api/records/order';
import { words } from '../../wording';
import { metresBetween } from '../shops/places';
import type { Order } from './orders';
import { tolerance } from './queue';
import { localTime, riderOf } from './records';
import type { Asker } from './tea';
import { minute, stepAt, type TeaState } from './timeline';

/** How long drinks still take, and what is made before them. */
export function waitFor(order: Order, { world }: Asker): OrderWait {
  const { tea, paidAt = 0 } = order;
  const now = world.clock.now();
  const before = world.orders
    .inTheMaking(tea?.form.shop_id ?? 0)
    .filter((other) => other !== tea && (other.course[0]?.at ?? 0) < paidAt);
  const cups = before
    .flatMap(({ lines }) => lines)
    .reduce((sum, { quantity }) => sum + quantity, 0);
  const ends: TeaState[] = ['WAIT_BUYER_CONFIRM_GOODS', 'TRADE_CLOSED'];
  const readyAt = tea?.course.find(({ state }) => ends.includes(state))?.at ?? now;
  return {
    orderId: order.id,
    totalCups: cups,
    totalOrders: before.length,
    historyTotalCups: cups,
    mins: Math.max(1, Math.ceil((readyAt - now) / minute)),
    expectTimeDifferenceMinute: tolerance,
  };
}

const events: Partial<Record<TeaState, ReturnType<typeof words>>> = {
  BUYER_PAY: words('门店已接单', '店舖已接單', 'The shop has your order', 'ご注文を受け付けました'),
  WAIT_SELLER_SEND_GOODS: words('正在制作', '製作中', 'Being made', '調理中です'),
  DELIVERY_MAKE_COMPLETED: words('制作完成', '製作完成', 'Ready to go', '調理が完了しました'),
  DISPATCHING_GOODS: words(
    '骑手已取餐，正在配送',
    '騎手已取餐，正在配送',
    'The rider is on the way',
    '配達員が向かっています',
  ),
  TRADE_CLOSED: words('已送达', '已送達', 'Delivered', 'お届けしました'),
};

/** The rider goes straight from the shop to the customer, at an even speed. */
export function ride(order: Order, { world, ...asker }: Asker): RiderPosition {
  const { tea } = order;
  const now = world.clock.now();
  if (!tea?.address) return {};
  const progress = tea.course
    .filter(({ at }, index, steps) => at <= now && steps[index - 1]?.state !== steps[index]?.state)
    .map(({ state, at }) => ({
      created_at: localTime(at, order),
      describe: asker.say(events[state] ?? words('', '', '', '')),
    }));
  const shop = world.shops.find(tea.form.shop_id, asker);
  if (!shop || !stepAt(tea.course, now)?.rider) return { progress };

  const start = tea.course.find(({ state }) => state === 'DISPATCHING_GOODS')?.at ?? now;
  const end = tea.course.find(({ state }) => state === 'TRADE_CLOSED')?.at ?? now;
  const share = Math.min(1, Math.max(0, (now - start) / (end - start)));
  const between = (from: number | string, to: number | string) =>
    Number(from) + (Number(to) - Number(from)) * share;
  const at = {
    latitude: between(shop.latitude, tea.address.latitude),
    longitude: between(shop.longitude, tea.address.longitude),
  };
  const { latitude, longitude } = tea.address;
  const there = { latitude: Number(latitude), longitude: Number(longitude) };
  return {
    rider: {
      result: {
        rider_name: riderOf(order).delivery_name,
        rider_lat: at.latitude,
        rider_lng: at.longitude,
        distance: Math.round(metresBetween(at, there)),
      },
    },
    progress,
  };
}
