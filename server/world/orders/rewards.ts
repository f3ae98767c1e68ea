import type { OrderReward } from '../../../src/api/records/order';
import type { Customer } from '../customers';

/** Experience for each piece. */
const each = 10;
/** How much more each level asks for. */
const step = 500;

const levelOf = ({ club }: Customer) => Number(club.levenName.replace(/\D/g, '')) || 1;

/** What a paid order does for the member, who may rise by it. */
export function reward(customer: Customer, pieces: number): OrderReward {
  const { club, record } = customer;
  const level = levelOf(customer);
  const vy_exp = pieces * each;
  club.levelExp += vy_exp;
  while (club.levelExp >= club.levelExpMax) {
    club.levenName = `Lv${levelOf(customer) + 1}`;
    club.levelExpMax += step;
  }
  club.levelNextNeed = club.levelExpMax - club.levelExp;
  const { star_level } = record;
  return {
    is_star_member: star_level > 0,
    level,
    upgrade_level: levelOf(customer),
    star_level,
    upgrade_star_level: star_level,
    vy_exp,
    star_exp: 0,
  };
}
