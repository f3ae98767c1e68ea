import type { CourierCode, MallLogisticsRecord } from '../../src/api/records/logistics';
import { Refusal } from '../routes';
import { type Wording, words } from '../wording';
import type { Customer } from './customers';
import { clockIn } from './shops/places';
import type { Subjects, World } from './world';

const hour = 3_600_000;

interface Parcel {
  customer: Customer;
  company: CourierCode;
  no: string;
  sentAt: number;
}

interface Stop {
  /** Since it was sent. */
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

interface Teller {
  say: (wording: Wording) => string;
}

/** What couriers know of the parcels that leave the department store, and of those that customers send back. */
export class Parcels {
  private returned: Parcel[] = [];

  constructor(private world: World) {}

  /** A customer has handed goods to a courier; the same number again mends a slip of the pen. */
  sendBack(customer: Customer, company: CourierCode, no: string) {
    const parcel = { customer, company, no: no.trim(), sentAt: this.world.clock.now() };
    this.returned = this.returned.filter((other) => other.no !== parcel.no);
    this.returned.push(parcel);
    return parcel;
  }

  track(customer: Customer, company: string, no: string, teller: Teller): MallLogisticsRecord {
    const wanted = no.trim();
    const returned = this.returned.find(
      (parcel) =>
        parcel.customer === customer && parcel.no === wanted && parcel.company === company,
    );
    const sent = returned ? undefined : this.ordered(customer, company, wanted);
    const parcel = returned ?? sent;
    if (!parcel) throw new Refusal(1165, nobodysParcel);
    return {
      waybillId: parcel.no,
      company: parcel.company,
      data: this.stops(parcel.sentAt, sent?.takenAt).map(({ at, state, about }) => ({
        logisticsType: teller.say(state),
        context: teller.say(about),
        time: clockIn('CN', at).toISOString().slice(0, 19).replace('T', ' '),
      })),
    };
  }

  private ordered(customer: Customer, company: string, no: string) {
    const order = this.world.orders
      .of(customer)
      .find(({ id, mall }) => mall && shipmentOf(id).shippingNo === no);
    const at = (state: string) => order?.mall?.course.find((step) => step.state === state)?.at;
    const sentAt = at('GOODS_DELIVERY');
    const { shippingCode } = shipmentOf(order?.id ?? 0);
    if (!sentAt || sentAt > this.world.clock.now() || company !== shippingCode) return undefined;
    return { company: shippingCode, no, sentAt, takenAt: at('ACCEPTANCE') };
  }

  /** The newest first. Whoever says that they have it was faster than the courier's notes. */
  private stops(sentAt: number, takenAt = Number.POSITIVE_INFINITY) {
    const now = this.world.clock.now();
    const arrivesAt = Math.min(sentAt + end.after, takenAt);
    return road
      .map((stop) => ({ ...stop, at: stop === end ? arrivesAt : sentAt + stop.after }))
      .filter((stop) => stop.at <= now && (stop === end || stop.at <= arrivesAt))
      .toReversed();
  }
}

/** How the department store sends the goods of an order. */
export const shipmentOf = (orderId: number) => ({
  shippingCode: 'shunfeng' as const,
  shippingNo: `SF10${orderId}`,
});

declare module './world' {
  interface World {
    parcels: Parcels;
  }
}

export default { parcels: (world) => new Parcels(world) } satisfies Subjects;
