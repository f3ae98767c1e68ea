import type { MemberCardPurchaseRecord } from '#/api/records/membership';
import type { Call } from '../routes';
import { words } from '../wording';
import type { Customer } from './customers';
import { starLimits } from './levels';
import { monthlyGifts, yearlyDrinks } from './memberGifts';
import { clockIn, dayInChina, midnightInChina, monthsAfter } from './shops/places';
import type { Subjects, World } from './world';

const day = 86_400_000;
/** Days before the end from which a membership can be renewed. */
const renewal = 15;
/** Days after the end in which a new membership continues at the old level. */
const grace = 30;
/** Month and day. */
const memberDay = '05-28';

export const cardName = words(
  'Nebbix会员年卡',
  'Nebbix會員年卡',
  'Nebbix membership, 12 months',
  'Nebbix会员12か月',
);

export interface Purchase extends Pick<MemberCardPurchaseRecord, 'paidType'> {
  orderNo: string;
  /** In hundredths of a yuan. */
  price: number;
  at: number;
}

interface Term {
  start: number;
  end: number;
  /** Number of months whose gifts the member has received. */
  months: number;
}

const nextGift = ({ start, months }: Term) => monthsAfter(start, months);

/** Paid memberships: how long they last, and their gifts. `Levels` has the levels. */
class Memberships {
  private terms = new Map<Customer, Term>();
  private bought = new WeakMap<Customer, Purchase[]>();
  /** Occasions, each with its year, for which a member has received a free drink. */
  private celebrated = new WeakMap<Customer, Set<string>>();

  constructor(private world: World) {}

  private now = () => this.world.clock.now();

  purchasesOf = (customer: Customer) => this.bought.get(customer) ?? [];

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

  /** Adds twelve months, after any that are already paid. */
  buy(customer: Customer, purchase: Omit<Purchase, 'at'>) {
    this.bought.set(customer, [{ ...purchase, at: this.now() }, ...this.purchasesOf(customer)]);
    if (!this.isPaid(customer)) this.begin(customer);
    const { start, months } = this.terms.get(customer) ?? { start: this.now(), months: 0 };
    const end = monthsAfter(Math.max(this.endOf(customer), this.now()), 12);
    this.terms.set(customer, { start, end, months });
    this.upgrade(customer);
    this.tellEnd(customer);
  }

  mayBuy = (customer: Customer) => !this.isPaid(customer) || this.isDue(customer);

  private endOf = (customer: Customer) => this.terms.get(customer)?.end ?? 0;

  /** Counts from the date that the customer sees, like the app. */
  private isDue = (customer: Customer) =>
    midnightInChina(dayInChina(this.endOf(customer))) - this.now() <= renewal * day;

  /** Day of the month on which the monthly gifts come. */
  giftDay = (customer: Customer) =>
    clockIn('CN', this.terms.get(customer)?.start ?? this.now()).getUTCDate();

  /** Gives a membership without a purchase, to try out a level. */
  grant(customer: Customer, { level = 1, days = 365, upgrade = true }) {
    this.begin(customer, starLimits[level - 1]);
    this.terms.set(customer, { start: this.now(), end: this.now() + days * day, months: 0 });
    customer.record.upgrade = customer.club.upgrade = upgrade;
    this.tellEnd(customer);
  }

  upgrade({ record, club }: Customer) {
    record.upgrade = club.upgrade = true;
  }

  /** Members who return within the grace period keep their experience. */
  private begin(customer: Customer, exp?: number) {
    const { club } = customer;
    const isSoon = this.now() - midnightInChina(club.expireTime) <= grace * day;
    this.world.levels.begin(customer, exp ?? (isSoon ? club.starLevelExp : 0));
    club.starTime = dayInChina(this.now());
  }

  private tellEnd(customer: Customer) {
    const expireTime = dayInChina(this.endOf(customer));
    const isRenew = this.isDue(customer);
    Object.assign(customer.record, { expire_time: expireTime, is_renew: isRenew });
    Object.assign(customer.club, { expireTime, isRenew });
  }

  /** Gives the monthly and yearly gifts, and ends memberships that weren't renewed. */
  catchUp() {
    for (const [customer, term] of this.terms) {
      this.tellEnd(customer);
      while (nextGift(term) <= Math.min(this.now(), term.end - 1)) this.giveGifts(customer, term);
      this.celebrate(customer, dayInChina(Math.min(this.now(), term.end)));
      if (term.end > this.now()) continue;
      this.terms.delete(customer);
      this.world.levels.end(customer);
    }
  }

  private giveGifts(customer: Customer, term: Term) {
    const { star_level, upgrade } = customer.record;
    this.world.coupons.giveAll(customer, monthlyGifts(star_level, upgrade));
    term.months += 1;
  }

  /** Gives a free drink for each occasion since the membership began, once a year. */
  private celebrate(customer: Customer, today: string) {
    const { club, record } = customer;
    const year = today.slice(0, 4);
    const hasCome = (date: string) =>
      club.starTime <= `${year}-${date}` && `${year}-${date}` <= today;
    const give = (occasion: keyof typeof yearlyDrinks, count = 1) => {
      const had = this.celebrated.get(customer) ?? new Set();
      if (had.has(occasion + year)) return;
      this.celebrated.set(customer, had.add(occasion + year));
      this.world.coupons.giveAll(customer, [[yearlyDrinks[occasion], count]]);
    };
    if (record.birthday.slice(5, 7) === today.slice(5, 7)) give('birthday');
    if (hasCome(memberDay)) give('memberDay');
    const isAnniversary = hasCome(club.starTime.slice(5)) && !club.starTime.startsWith(year);
    if (isAnniversary) give('anniversary', record.star_level === starLimits.length ? 2 : 1);
  }
}

declare module './world' {
  interface World {
    memberships: Memberships;
  }
}

export default { memberships: (world) => new Memberships(world) } satisfies Subjects;
