import type { PointsRecord } from '#/api/records/points';
import type { Call, Sent } from '../routes';
import { type Wording, words } from '../wording';
import type { Customer } from './customers';
import { sumOf } from './sums';
import type { Subjects, World } from './world';

/** Reasons for gaining or spending points, as the app numbers them. */
const sources = {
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

/** A purchase or refund; `payment` is in hundredths of a yuan. */
export interface Spending {
  /** Empty for purchases at a shop's till. */
  orderNo: string;
  payment: number;
  /** Undefined for the department store. */
  shopId?: number;
}

interface Movement {
  source: keyof typeof sources;
  /** Negative for points that were spent. */
  points: number;
  /** The purchase, or a text, that explains the movement. */
  spending?: Spending;
  text?: Wording;
  /** Kind of record behind the movement if it isn't an order, such as "MemberCardRecord". */
  sourceType?: string;
}

/** The app expects positive numbers for these. */
const withoutSign: Movement['source'][] = ['refund', 'mallExchange', 'cardRefund', 'cover'];

const welcome: Movement = {
  source: 'other',
  points: 200,
  text: words('注册会员', '登記成為會員', 'For joining', '会員登録'),
};

class Points {
  private moved = new WeakMap<Customer, (Movement & { id: number; at: number })[]>();
  private frozen = new WeakSet<Customer>();
  /** Id 1 belongs to the welcome points that every member has. */
  private lastId = 1;

  constructor(private world: World) {}

  private movementsOf = (customer: Customer) =>
    this.moved.get(customer) ?? [{ ...welcome, id: 1, at: customer.joinedAt }];

  of = (customer: Customer) =>
    Math.max(
      0,
      sumOf(this.movementsOf(customer), ({ points }) => points),
    );

  /** Points that aren't reserved for a gift. */
  free = (customer: Customer) => this.of(customer) - this.world.gifts.lockedBy(customer);

  /** Whether the points are blocked while their origin is being checked. */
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

  /** Newest first. */
  recordsOf(
    customer: Customer,
    { say, localTime }: Pick<Call, 'say' | 'localTime'>,
  ): Sent<PointsRecord[]> {
    return this.movementsOf(customer).map(
      ({ id, at, source, points, spending, text, sourceType }) => {
        const shop = spending?.shopId && this.world.shops.find(spending.shopId, { say });
        return {
          id,
          method: sources[source],
          scoreChange: withoutSign.includes(source) ? Math.abs(points) : points,
          payment: spending ? spending.payment / 100 : 0,
          description: text ? say(text) : '',
          shopName: shop ? shop.name : spending ? 'Zolvea' : '',
          createAt: localTime(at),
          client: spending && !spending.shopId ? 6 : 1,
          orderNo: spending?.orderNo ?? '',
          sourceType: sourceType ?? '',
        };
      },
    );
  }
}

declare module './world' {
  interface World {
    points: Points;
  }
}

export default { points: (world) => new Points(world) } satisfies Subjects;
