import type { PointsRecord } from '#/api/records/points';
import type { Call } from '../routes';
import type { Wording } from '../wording';
import type { Customer } from './customers';
import type { Order } from './orders/orders';
import { sumOf } from './sums';
import type { Subjects, World } from './world';

/** What earned or spent points, as the app numbers it. */
export const sources = {
  order: 1,
  activity: 2,
  mall: 3,
  other: 4,
  levelUp: 5,
  memberDay: 6,
  mission: 7,
  refund: 10,
  mallExchange: 11,
  cardRefund: 12,
  cover: 17,
};

export interface Movement {
  source: keyof typeof sources;
  /** Negative: they were spent. */
  points: number;
  /** Whose payment it was about. */
  order?: Pick<Order, 'no' | 'tea' | 'payment'>;
  text?: Wording;
  /** Something else than an order, as "MemberCardRecord". */
  sourceType?: string;
}

/** Their amounts are told without a sign. */
const spending: Movement['source'][] = ['refund', 'mallExchange', 'cardRefund', 'cover'];

/** For joining. */
const welcome = 200;

/** What each member may spend in the points mall, and how they came by it. */
export class Points {
  private moved = new WeakMap<Customer, (Movement & { id: number; at: number })[]>();
  private frozen = new WeakSet<Customer>();
  private lastId = 0;

  constructor(private world: World) {}

  private movementsOf = (customer: Customer) => this.moved.get(customer) ?? [];

  of = (customer: Customer) =>
    Math.max(0, welcome + sumOf(this.movementsOf(customer), ({ points }) => points));

  /** Without those that a gift is locked with. */
  free = (customer: Customer) => this.of(customer) - this.world.gifts.lockedBy(customer);

  /** Somebody looks into how they came by them. */
  isFrozen = (customer: Customer) => this.frozen.has(customer);

  setFrozen(customer: Customer, isFrozen: boolean) {
    if (isFrozen) this.frozen.add(customer);
    else this.frozen.delete(customer);
  }

  add(customer: Customer, movement: Movement) {
    if (!movement.points) return;
    this.lastId += 1;
    const last = { ...movement, id: this.lastId, at: this.world.clock.now() };
    this.moved.set(customer, [last, ...this.movementsOf(customer)]);
  }

  /** A point for each yuan. Only the mainland has them. */
  reward(order: Order) {
    if (order.region !== 'CN') return;
    this.add(order.customer, { source: 'order', points: Math.floor(order.payment / 100), order });
  }

  /** What came with money that went back, in hundredths. */
  takeBack(order: Order, amount: number) {
    if (order.region !== 'CN') return;
    const { no, tea } = order;
    const points = -Math.floor(amount / 100);
    this.add(order.customer, { source: 'refund', points, order: { no, tea, payment: amount } });
  }

  /** The newest first. */
  recordsOf(
    customer: Customer,
    { say, localTime }: Pick<Call, 'say' | 'localTime'>,
  ): PointsRecord[] {
    return this.movementsOf(customer).map(({ id, at, source, points, order, text, sourceType }) => {
      const shop = order?.tea && this.world.shops.find(order.tea.form.shop_id, { say });
      return {
        id,
        method: sources[source],
        scoreChange: spending.includes(source) ? Math.abs(points) : points,
        payment: order ? order.payment / 100 : null,
        description: text ? say(text) : '',
        shopName: shop?.name ?? (order ? 'Zolvea' : ''),
        createAt: localTime(at),
        client: order && !order.tea ? 6 : 1,
        orderNo: order?.no ?? '',
        sourceType: sourceType ?? '',
      };
    });
  }
}

declare module './world' {
  interface World {
    points: Points;
  }
}

export default { points: (world) => new Points(world) } satisfies Subjects;
