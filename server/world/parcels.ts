/*
 * Works out a parcel's tracking messages from a fixed timetable instead of storing them. A journey
 * is only a sending time and perhaps a time of receipt; `stopsOf` compares these with the world's
 * clock, so the answer moves on as the clock does. `track` gathers the customer's parcels from
 * orders and refunds, picks the one asked for and words its stops for the asker.
 */
import type { MallLogisticsRecord } from '#/api/records/logistics';
import type { CourierCode } from '#/texts/couriers';
import { Refusal } from '../routes';
import { type Wording, words } from '../wording';
import { shipmentOf } from './orders/records';
import type { Asker } from './orders/tea';

const hour = 3_600_000;

interface Stop {
  /** Milliseconds since the parcel was sent. */
  after: number;
  state: Wording;
  about: Wording;
}

const start: Stop = {
  after: 0,
  state: words('已揽收', '已收件', 'Collected', '集荷済み'),
  about: words(
    '快递员已收取快件',
    '速遞員已收取快件',
    'The courier has your parcel',
    '荷物をお預かりしました',
  ),
};
const end: Stop = {
  after: 43 * hour,
  state: words('已签收', '已簽收', 'Delivered', '配達完了'),
  about: words('快件已送达', '快件已送達', 'The parcel has arrived', 'お届けしました'),
};
/**
 * Keep these in ascending order of `after`: `stopsOf` only reverses the list and doesn't sort it.
 */
const road: Stop[] = [
  start,
  {
    after: 18 * hour,
    state: words('运输中', '運送中', 'On its way', '輸送中'),
    about: words(
      '快件已到达收件城市',
      '快件已到達收件城市',
      'The parcel has reached the city of its receiver',
      'お届け先の地域に到着しました',
    ),
  },
  {
    after: 40 * hour,
    state: words('派送中', '派送中', 'Out for delivery', '配達中'),
    about: words(
      '快递员正在派送',
      '速遞員正在派送',
      'The courier is on the way to the receiver',
      '配達員がお届けに向かっています',
    ),
  },
  end,
];

const nobodysParcel = words(
  '没有找到这个快递单号',
  '找不到這個速遞單號',
  'There is no parcel with this number',
  'この送り状番号の荷物が見つかりません',
);

interface Parcel extends Journey {
  company: CourierCode;
  no: string;
}

interface Journey {
  /** When the parcel was sent. */
  at: number;
  /** When the customer confirmed receipt, which may be before the courier's planned delivery. */
  takenAt?: number;
}

/** Newest first. */
export function stopsOf({ at: sentAt, takenAt = Number.POSITIVE_INFINITY }: Journey, now: number) {
  // An early receipt cuts the journey short. Sent at hour 0 and confirmed at hour 20, the parcel
  // shows stops at 0, 18 and 20; the one planned for hour 40 is dropped.
  const arrivesAt = Math.min(sentAt + end.after, takenAt);
  // `end` is recognised by identity, so `road` must hold that very object and not a copy.
  return road
    .map((stop) => ({ ...stop, at: stop === end ? arrivesAt : sentAt + stop.after }))
    .filter((stop) => stop.at <= Math.min(now, arrivesAt))
    .toReversed();
}

/** Finds a parcel that the department store has sent to the customer. */
function orderedParcel({ world, customer }: Asker, no: string): Parcel | undefined {
  const order = world.orders.of(customer).find(({ id }) => shipmentOf(id).shippingNo === no);
  const begunAt = (state: string) => order?.mall?.course.find((step) => step.state === state)?.at;
  const at = begunAt('GOODS_DELIVERY');
  // A delivery step that lies in the future counts as not sent yet.
  if (!order || !at || at > world.clock.now()) return undefined;
  return { company: shipmentOf(order.id).shippingCode, no, at, takenAt: begunAt('ACCEPTANCE') };
}

/** Tracks a parcel that the customer is waiting for, or has sent back. */
export function track(asker: Asker, company: string, shippingNo: string): MallLogisticsRecord {
  const { world, customer, say, localTime } = asker;
  const no = shippingNo.trim();
  // Number and company must both match. The first entry is undefined when no order fits, hence
  // `other?.no`.
  const parcel = [orderedParcel(asker, no), ...world.refunds.parcelsOf(customer)].find(
    (other) => other?.no === no && other.company === company,
  );
  if (!parcel) throw new Refusal(1165, nobodysParcel);
  return {
    waybillId: no,
    company: parcel.company,
    data: stopsOf(parcel, world.clock.now()).map(({ at, state, about }) => ({
      logisticsType: say(state),
      context: say(about),
      time: localTime(at),
    })),
  };
}
