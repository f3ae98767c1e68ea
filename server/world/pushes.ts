/*
 * Builds the notifications about orders, refunds and prize draws anew whenever `sent` is read;
 * none of them is stored. Orders, refunds and draws all pass through `push`, which turns a pair of
 * title and text into a notification in the order's language, or into nothing if there is no news.
 * The results are then merged and sorted by time. Because ids are made of order numbers and
 * events, the same event has the same id at every reading.
 */
import { type Wording, words } from '../wording';
import type { Order } from './orders/order';
import { pickupNo } from './orders/records';
import type { TeaStep } from './orders/timeline';
import type { Refund } from './refunds/refund';
import type { Subjects, World } from './world';

/** A notification from the push service. */
interface Push {
  id: string;
  /** The customer's id, which the app has registered with the push service. */
  alias: string;
  at: number;
  title: string;
  text: string;
  extras: { msgType: 0; isRefund: 0 | 1 };
}

const ready = words('可以取餐了', '可以取餐了', 'Your order is ready', 'ご用意ができました');
const onTheWay = words('骑手已出发', '外送員已出發', 'On its way to you', '配達中です');
const arrived = words('订单已送达', '訂單已送達', 'Your order has arrived', 'お届けしました');

const pickup = (order: Order) => {
  const number = pickupNo(order);
  return words(
    `取餐码${number}，请到店取餐`,
    `取餐碼${number}，請到店取餐`,
    `Pick it up with number ${number}`,
    `受取番号${number}でお受け取りください`,
  );
};
const enjoy = words(
  '请趁新鲜享用',
  '請趁新鮮享用',
  'Enjoy it while it’s fresh',
  'できたてをお楽しみください',
);
const follow = words(
  '在订单中查看骑手位置',
  '在訂單中查看外送員位置',
  'See on the map where the rider is',
  'アプリで配達員の位置を確認できます',
);

const paidBack = words('已退款', '已退款', 'You have been refunded', '返金が完了しました');
const howPaidBack = words(
  '款项已按原支付方式退回',
  '款項已按原付款方式退回',
  'The money is back where you paid from',
  'お支払いに使われた方法へ返金しました',
);
const refused = words(
  '退款未通过',
  '退款未通過',
  'Your refund was declined',
  '返金は承認されませんでした',
);
const seeWhy = words(
  '在订单中查看原因',
  '在訂單中查看原因',
  'See why in your orders',
  '理由はご注文からご確認いただけます',
);

const drawn = words('开奖了', '開獎了', 'The draw is over', '抽選結果のお知らせ');
const whoWon = (name?: string) =>
  name === undefined
    ? words(
        '这次没有人抽中免单',
        '今次沒有人抽中免單',
        'Nobody won this time',
        '今回は当選者がいませんでした',
      )
    : words(
        `${name}抽中了免单`,
        `${name}抽中了免單`,
        `${name} won the free order`,
        `${name}様が当選しました`,
      );

type News = [title: Wording, text: Wording];

/** Steps of an order that are worth a notification. */
function newsOf(order: Order, { state, rider }: TeaStep): News | undefined {
  // The state is checked before the rider, so a step with WAIT_BUYER_CONFIRM_GOODS announces the
  // pickup number whatever its rider says.
  if (state === 'WAIT_BUYER_CONFIRM_GOODS') return [ready, pickup(order)];
  if (rider === 'DISPATCHED') return [onTheWay, follow];
  return rider === 'CLOSED' ? [arrived, enjoy] : undefined;
}

/**
 * States without an entry, such as WAIT_EXAMINE or REFUNDING, hand undefined to `push` and so stay
 * silent.
 */
const refundNews: Partial<Record<Refund['state'], News>> = {
  REFUNDED: [paidBack, howPaidBack],
  REFUSED: [refused, seeWhy],
};

/**
 * The result is a list of one or none, so that callers can drop silent events with `flatMap`.
 * `what` has to differ between the events of one order, as nothing else in the id tells them
 * apart.
 */
function push(order: Order, what: string, at: number, isRefund: 0 | 1, news?: News): Push[] {
  if (!news) return [];
  const [title, text] = news;
  return [
    {
      id: `${order.no}-${what}`,
      alias: String(order.customer.record.id),
      at,
      title: title[order.language],
      text: text[order.language],
      extras: { msgType: 0, isRefund },
    },
  ];
}

class Pushes {
  constructor(private world: World) {}

  get sent(): Push[] {
    this.world.catchUp();
    const refunds = this.world.refunds
      .everyones()
      .flatMap(({ order, no, state, since }) => push(order, no, since, 1, refundNews[state]));
    // Each customer to be told gets a copy of the order with their own id as the alias, though
    // still in the order's language. The customer's id after `draw-` keeps apart notifications
    // that share one order number.
    const draws = this.world.partyDraws.toTell.flatMap(({ order, customer, at, winner }) =>
      push({ ...order, customer }, `draw-${customer.record.id}`, at, 0, [drawn, whoWon(winner)]),
    );
    return [...this.ofOrders(), ...refunds, ...draws].sort((one, other) => one.at - other.at);
  }

  private ofOrders(): Push[] {
    const now = this.world.clock.now();
    return this.world.orders.everyones().flatMap((order) => {
      const { tea, canceledAt, gift, cash, channel } = order;
      if (canceledAt) {
        // An order cancelled before any payment has zero in all three amounts and sends nothing.
        // Either way, the steps of a cancelled order are no longer looked at.
        const isPaidBack = gift + cash + channel > 0;
        return push(order, 'CANCELED', canceledAt, 1, isPaidBack ? refundNews.REFUNDED : undefined);
      }
      // The last step has no successor, so only the clock can hold it back. With steps at 10:00,
      // 10:05 and 10:05, the first and the third pass the filter at 10:06.
      return (
        (tea?.course ?? [])
          // Steps that were skipped have the same time as the next one and send no notification.
          .filter(({ at }, index, steps) => at <= now && at !== steps[index + 1]?.at)
          .flatMap((step) => push(order, step.rider ?? step.state, step.at, 0, newsOf(order, step)))
      );
    });
  }
}

declare module './world' {
  interface World {
    pushes: Pushes;
  }
}

export default { pushes: (world) => new Pushes(world) } satisfies Subjects;
