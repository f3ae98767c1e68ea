import type { MemberCardPurchaseRecord, StarLevelName } from '#/api/records/membership';
import type { OrderReward } from '#/api/records/order';
import type { Call } from '../routes';
import { words } from '../wording';
import type { Customer } from './customers';
import { monthlyGifts } from './memberGifts';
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
const day = 86_400_000;
/** Days before its end in which a membership can be renewed. */
const renewal = 15;

export const cardName = words(
  'Nebbix 会员年卡',
  'Nebbix 會員年卡',
  'Nebbix membership, 12 months',
  'Nebbix会员 12か月',
);

export interface Purchase extends Pick<MemberCardPurchaseRecord, 'paidType'> {
  orderNo: string;
  /** In hundredths. */
  price: number;
  at: number;
}

/** Of a paid membership. */
interface Term {
  end: number;
  nextGift: number;
}

const levelOf = ({ club }: Customer) => Number(club.levenName.slice(2)) || 1;
const dayOf = (at: number) => clockIn('CN', at).toISOString().slice(0, 10);

/**
 * Every member has a level, which grows with what they order. Whoever bought the paid membership has a
 * second one for as long as it lasts. `customer.record` and `customer.club` both tell of it; only this
 * class writes there what they say about levels.
 */
export class Memberships {
  private terms = new Map<Customer, Term>();
  private bought = new WeakMap<Customer, Purchase[]>();

  constructor(private world: World) {}

  private now = () => this.world.clock.now();

  purchasesOf = (customer: Customer) => this.bought.get(customer) ?? [];

  /** As the app reads them. */
  recordsOf = (
    customer: Customer,
    { say, localTime }: Pick<Call, 'say' | 'localTime'>,
  ): MemberCardPurchaseRecord[] =>
    this.purchasesOf(customer).map(({ orderNo, paidType, price, at }) => ({
      name: say(cardName),
      orderNo,
      paidType,
      price: price ? `￥${price / 100}` : '',
      createdAt: localTime(at),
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
    if (!this.isPaid(customer)) this.begin(customer);
    const end = new Date(Math.max(this.endOf(customer), this.now()));
    this.terms.set(customer, {
      end: end.setUTCFullYear(end.getUTCFullYear() + 1),
      nextGift: this.terms.get(customer)?.nextGift ?? this.now(),
    });
    this.upgrade(customer);
    this.tellEnd(customer);
  }

  mayBuy = (customer: Customer) => !this.isPaid(customer) || this.isDue(customer);

  private endOf = (customer: Customer) => this.terms.get(customer)?.end ?? 0;

  /** Counted from the date that the customer reads, as the app counts. */
  private isDue = (customer: Customer) =>
    Math.ceil((Date.parse(dayOf(this.endOf(customer))) - this.now()) / day) <= renewal;

  /** Of the month on which gifts come. */
  giftDay = (customer: Customer) =>
    clockIn('CN', this.terms.get(customer)?.nextGift ?? this.now()).getUTCDate();

  /** For whoever tries what a level brings. */
  grant(customer: Customer, { level = 1, days = 365, upgrade = true }) {
    if (!this.isPaid(customer)) this.begin(customer);
    this.setStar(customer, level);
    this.terms.set(customer, { end: this.now() + days * day, nextGift: this.now() });
    customer.record.upgrade = customer.club.upgrade = upgrade;
    this.tellEnd(customer);
  }

  upgrade({ record, club }: Customer) {
    record.upgrade = club.upgrade = true;
  }

  private begin(customer: Customer) {
    this.setStar(customer, 1);
    Object.assign(customer.club, {
      starLevelExp: 0,
      starLevelExpMax: starStep,
      starTime: dayOf(this.now()),
    });
    this.gainStars(customer, 0);
  }

  private tellEnd(customer: Customer) {
    const expireTime = dayOf(this.endOf(customer));
    const isRenew = this.isDue(customer);
    Object.assign(customer.record, { expire_time: expireTime, is_renew: isRenew });
    Object.assign(customer.club, { expireTime, isRenew });
  }

  /** Gifts come each month, and time ends what isn't renewed. */
  catchUp() {
    for (const [customer, term] of this.terms) {
      this.tellEnd(customer);
      while (term.nextGift <= Math.min(this.now(), term.end - 1)) this.giveGifts(customer, term);
      if (term.end > this.now()) continue;
      this.terms.delete(customer);
      this.setStar(customer, 0);
    }
  }

  private giveGifts(customer: Customer, term: Term) {
    for (const [gift, count] of monthlyGifts[customer.record.star_level] ?? []) {
      for (let each = 0; each < count; each += 1) this.world.coupons.give(customer, gift);
    }
    const next = new Date(term.nextGift);
    term.nextGift = next.setUTCMonth(next.getUTCMonth() + 1);
  }
}

declare module './world' {
  interface World {
    memberships: Memberships;
  }
}

export default { memberships: (world) => new Memberships(world) } satisfies Subjects;
