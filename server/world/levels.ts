import type { StarLevelName } from '#/api/records/membership';
import type { OrderReward } from '#/api/records/order';
import type { Customer } from './customers';
import { levelGifts, riseGifts, risePoints } from './memberGifts';
import type { Spending } from './points';
import { clockIn } from './shops/places';
import type { Subjects, World } from './world';

/** Names of the paid membership's levels, from level 1 on. */
export const starNames: StarLevelName[] = ['白银', '黄金', '铂金', '钻石', '黑金', '黑钻'];
/** Experience from which each level of the paid membership begins. */
export const starLimits = [0, 1000, 3000, 6000, 12_000, 24_000];

const highest = 30;
/** Experience needed for each ordinary level. */
const step = 500;
/** Day of the month on which paid members get extra points. */
const memberDay = 28;

interface Earned {
  points: number;
  exp: number;
  starExp: number;
}

const levelOf = ({ club }: Customer) => Math.min(highest, 1 + Math.floor(club.levelExp / step));
const starsFor = (exp: number) => starLimits.filter((limit) => exp >= limit).length;

/**
 * Every member has an ordinary level, and paid members have a second one. Both depend on the
 * experience that members gain with their purchases. Only this class writes the levels into
 * `customer.record` and `customer.club`.
 */
class Levels {
  /** Highest levels whose gifts each member has received. */
  private gifted = new WeakMap<Customer, { level: number; stars: number }>();
  /** Points and experience gained with each purchase, by its number. */
  private earned = new Map<string, Earned>();

  constructor(private world: World) {}

  /** Gives one point and as much experience for each yuan, and twice as much to paid members. */
  reward(customer: Customer, spending: Spending): OrderReward {
    const { points } = this.world;
    const stars = customer.record.star_level;
    const before = { level: levelOf(customer), star_level: stars };
    const exp = Math.floor(spending.payment / 100) * (stars ? 2 : 1);
    const isMemberDay = clockIn('CN', this.world.clock.now()).getUTCDate() === memberDay;
    const more = isMemberDay ? Math.round((exp * 5 * stars) / 100) : 0;
    const starExp = stars ? exp : 0;
    points.add(customer, { source: 'order', points: exp, spending });
    points.add(customer, { source: 'memberDay', points: more, spending });
    if (spending.orderNo) this.earned.set(spending.orderNo, { points: exp + more, exp, starExp });
    this.gain(customer, exp, starExp);
    return {
      ...before,
      is_star_member: stars > 0,
      upgrade_level: levelOf(customer),
      upgrade_star_level: customer.record.star_level,
      vy_exp: exp,
      star_exp: starExp,
    };
  }

  /**
   * Takes back the points and experience for the part of a purchase that is being refunded.
   * `before` is what was refunded earlier, `whole` the price of the purchase, all in hundredths.
   */
  takeBack(
    customer: Customer,
    spending: Spending,
    { before, whole }: { before: number; whole: number },
  ) {
    const earned = this.earned.get(spending.orderNo);
    if (!earned || !whole) return;
    const until = (sum: number, gained: number) => Math.floor((gained * sum) / whole);
    const part = (gained: number) =>
      until(before + spending.payment, gained) - until(before, gained);
    this.world.points.add(customer, { source: 'refund', points: -part(earned.points), spending });
    this.gain(customer, -part(earned.exp), -part(earned.starExp));
  }

  gain(customer: Customer, exp: number, starExp = 0) {
    const { club, record } = customer;
    club.levelExp = Math.max(0, club.levelExp + exp);
    club.starLevelExp = Math.max(0, club.starLevelExp + starExp);
    const level = levelOf(customer);
    record.level = club.levenName = `Lv${level}`;
    club.levelExpMax = level * step;
    club.levelNextNeed = level < highest ? club.levelExpMax - club.levelExp : 0;
    if (record.star_level) this.setStars(customer, starsFor(club.starLevelExp));
    this.giveGifts(customer, level);
  }

  /** Starts the paid membership with the given experience. */
  begin(customer: Customer, exp: number) {
    const { level = 1 } = this.gifted.get(customer) ?? {};
    this.gifted.set(customer, { level, stars: starsFor(exp) });
    customer.club.starLevelExp = exp;
    this.setStars(customer, starsFor(exp));
  }

  end = (customer: Customer) => this.setStars(customer, 0);

  private setStars({ club, record }: Customer, stars: number) {
    record.star_level = club.starLevel = stars;
    record.is_vip = Number(stars > 0);
    club.isStar = stars > 0;
    // Former members keep the name of their last level.
    if (stars) club.starLevelName = starNames[stars - 1] ?? '';
    club.starLevelNext = starNames[stars] ?? '';
    club.starLevelExpMax = starLimits[Math.max(1, stars)] ?? Number(starLimits.at(-1));
    club.starLevelNextNeed = Math.max(0, club.starLevelExpMax - club.starLevelExp);
    record.star_exp_need = club.starLevelNextNeed;
  }

  /** Gives the gifts of each level once, even if a refund takes it away and it is reached again. */
  private giveGifts(customer: Customer, level: number) {
    const had = this.gifted.get(customer) ?? { level: 1, stars: 1 };
    const stars = customer.record.star_level;
    this.gifted.set(customer, {
      level: Math.max(had.level, level),
      stars: Math.max(had.stars, stars),
    });
    const { coupons, points } = this.world;
    for (let next = had.level + 1; next <= level; next += 1) {
      coupons.giveAll(customer, levelGifts(next));
    }
    for (let next = had.stars + 1; next <= stars; next += 1) {
      points.add(customer, { source: 'levelUp', points: risePoints[next] ?? 0 });
      coupons.giveAll(customer, riseGifts[next] ?? []);
    }
  }
}

declare module './world' {
  interface World {
    levels: Levels;
  }
}

export default { levels: (world) => new Levels(world) } satisfies Subjects;
