import type { MemberCardPurchaseRecord, StarLevelName } from '../../src/api/records/membership';
import type { OrderReward } from '../../src/api/records/order';
import type { Customer } from './customers';
import { clockIn } from './shops/places';
import type { Subjects, World } from './world';

/** Levels of the paid membership, from 1. */
export const starNames: StarLevelName[] = ['白银', '黄金', '铂金', '钻石', '黑金', '黑钻'];

/** Experience for each piece of an order. */
const each = 10;
const highest = 30;
/** How much more each level asks for. */
const step = 500;
const starStep = 600;
const month = 30 * 86_400_000;

export interface Purchase extends Pick<MemberCardPurchaseRecord, 'name' | 'paidType'> {
  orderNo: string;
  /** In hundredths. */
  price: number;
  at: number;
}

const levelOf = ({ club }: Customer) => Number(club.levenName.slice(2)) || 1;
const dayOf = (at: number) => clockIn('CN', at).toISOString().slice(0, 10);

/**
 * Every member has a level, which grows with what they order. Whoever bought the paid membership has a
 * second one for as long as it lasts. `customer.record` and `customer.club` both tell of it; only this
 * class writes there what they say about levels.
 */
export class Memberships {
  /** When the paid membership ends. */
  private ends = new Map<Customer, number>();
  private bought = new WeakMap<Customer, Purchase[]>();

  constructor(private world: World) {}

  private now = () => this.world.clock.now();

  purchasesOf = (customer: Customer) => this.bought.get(customer) ?? [];

  /** As the app reads them. */
  recordsOf = (customer: Customer): MemberCardPurchaseRecord[] =>
    this.purchasesOf(customer).map(({ name, orderNo, paidType, price, at }) => ({
      name,
      orderNo,
      paidType,
      price: price ? `￥${price / 100}` : '',
      createdAt: clockIn('CN', at).toISOString().slice(0, 16).replace('T', ' '),
    }));

  isPaid = ({ record }: Customer) => record.star_level > 0;

  /** What a paid order does for the member, who may rise by it. */
  reward(customer: Customer, pieces: number): OrderReward {
    const before = { level: levelOf(customer), star_level: customer.record.star_level };
    const exp = pieces * each;
    const isPaid = this.isPaid(customer);
    this.gain(customer, exp);
    if (isPaid) this.gainStars(customer, exp);
    return {
      ...before,
      is_star_member: isPaid,
      upgrade_level: levelOf(customer),
      upgrade_star_level: customer.record.star_level,
      vy_exp: exp,
      star_exp: isPaid ? exp : 0,
    };
  }

  gain(customer: Customer, exp: number) {
    const { club } = customer;
    club.levelExp += exp;
    while (club.levelExp >= club.levelExpMax && levelOf(customer) < highest) {
      club.levenName = `Lv${levelOf(customer) + 1}`;
      club.levelExpMax += step;
    }
    club.levelNextNeed = Math.max(0, club.levelExpMax - club.levelExp);
    customer.record.level = club.levenName;
  }

  gainStars(customer: Customer, exp: number) {
    const { club, record } = customer;
    club.starLevelExp += exp;
    while (club.starLevelExp >= club.starLevelExpMax && record.star_level < starNames.length) {
      this.setStar(customer, record.star_level + 1);
      club.starLevelExpMax += starStep;
    }
    club.starLevelNextNeed = Math.max(0, club.starLevelExpMax - club.starLevelExp);
    record.star_exp_need = club.starLevelNextNeed;
  }

  private setStar({ club, record }: Customer, level: number) {
    record.star_level = level;
    record.is_vip = Number(level > 0);
    club.starLevel = level;
    club.isStar = level > 0;
    // Whoever was a member once keeps the name.
    if (level) club.starLevelName = starNames[level - 1] ?? '';
    club.starLevelNext = starNames[level] ?? '';
  }

  /** Twelve months more, from the end of those that are paid already. */
  buy(customer: Customer, purchase: Omit<Purchase, 'at'>) {
    this.bought.set(customer, [{ ...purchase, at: this.now() }, ...this.purchasesOf(customer)]);
    const { club, record } = customer;
    if (!this.isPaid(customer)) {
      this.setStar(customer, 1);
      Object.assign(club, {
        starLevelExp: 0,
        starLevelExpMax: starStep,
        starTime: dayOf(this.now()),
      });
      this.gainStars(customer, 0);
    }
    const end = new Date(Math.max(this.ends.get(customer) ?? 0, this.now()));
    this.ends.set(customer, end.setUTCFullYear(end.getUTCFullYear() + 1));
    record.upgrade = club.upgrade = true;
    this.tellEnd(customer);
  }

  /** Whoever may renew it is reminded in the last month. */
  private tellEnd(customer: Customer) {
    const end = this.ends.get(customer) ?? 0;
    const expireTime = dayOf(end);
    const isRenew = end - this.now() < month;
    Object.assign(customer.record, { expire_time: expireTime, is_renew: isRenew });
    Object.assign(customer.club, { expireTime, isRenew });
  }

  /** Time ends what isn't renewed. */
  catchUp() {
    for (const [customer, end] of this.ends) {
      this.tellEnd(customer);
      if (end > this.now()) continue;
      this.ends.delete(customer);
      this.setStar(customer, 0);
    }
  }
}

declare module './world' {
  interface World {
    memberships: Memberships;
  }
}

export default { memberships: (world) => new Memberships(world) } satisfies Subjects;
