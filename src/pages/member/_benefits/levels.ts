import type { NebbixCardOffer, StarLevelName } from '#/api/records/membership';
import type { Texts } from '#/lang/texts';
import type { memberTexts } from '#/texts/member';

type Key = keyof Texts<'member'>;

export interface BenefitRow {
  title: Key;
  /** Number of coupons or drinks, per month if `isMonthly`. */
  count?: number;
  isMonthly?: boolean;
  /** Points for reaching the next level. */
  value?: number;
  /** Label beside the title. */
  badge?: 'privilege' | 'first';
}

export interface BenefitList {
  title: Key;
  /** Smaller text after the title. */
  titleTip?: Key;
  /** Sentence below the title. */
  note?: keyof typeof memberTexts;
  data: BenefitRow[];
}

export const starLevels = [1, 2, 3, 4, 5, 6] as const;
type Level = (typeof starLevels)[number];

const key = (text: string) => text as Key;
const each = (title: Key, count: number): BenefitRow => ({ title, count, isMonthly: true });
const perk = (title: Key): BenefitRow => ({ title, badge: 'privilege' });

/** Number of coupons of each kind per month. */
interface Month {
  priority: number;
  moneyOff: [title: string, count: number][];
  discount: number;
}

const old: Record<Level, Month> = {
  1: { priority: 0, moneyOff: [['level1_full_reduction', 2]], discount: 1 },
  2: { priority: 1, moneyOff: [['level2_full_reduction', 2]], discount: 2 },
  3: { priority: 1, moneyOff: [['level3_full_reduction', 3]], discount: 3 },
  4: { priority: 2, moneyOff: [['level4_full_reduction', 3]], discount: 3 },
  5: { priority: 2, moneyOff: [['level5_full_reduction', 3]], discount: 5 },
  6: { priority: 3, moneyOff: [['level6_full_reduction', 3]], discount: 6 },
};

const sixty = 'level1_full_reduction_sixty';
const upgraded: Record<Level, Month> = {
  1: {
    priority: 1,
    moneyOff: [
      ['level1_full_reduction_thirty', 1],
      [sixty, 1],
    ],
    discount: 1,
  },
  2: { priority: 1, moneyOff: [[sixty, 2]], discount: 1 },
  3: { priority: 1, moneyOff: [['level3_full_reduction_upgrade', 2]], discount: 2 },
  4: { priority: 2, moneyOff: [['level4_full_reduction_upgrade', 3]], discount: 2 },
  5: { priority: 2, moneyOff: [['level5_full_reduction_upgrade', 4]], discount: 2 },
  6: { priority: 3, moneyOff: [['level6_full_reduction_upgrade', 4]], discount: 2 },
};

const buyAndGet: Partial<Record<Level, BenefitRow>> = {
  3: each('member_bug_thrid_send_one_coupon', 2),
  4: each('member_bug_two_free_one', 2),
  5: each('member_bug_two_free_one', 3),
  6: each('member_bug_one_free_one', 2),
};

function monthlyList(level: Level, hasUpgraded: boolean): BenefitList {
  const { priority, moneyOff, discount } = (hasUpgraded ? upgraded : old)[level];
  const sameForAll = buyAndGet[level];
  return {
    title: key(`member_star_level${level}_title`),
    data: [
      ...(priority ? [each('member_first_coupon', priority)] : []),
      ...moneyOff.map(([title, count]) => each(key(`member_star_${title}`), count)),
      each(
        hasUpgraded ? 'member_star_level1_discount_upgrade' : 'member_star_level1_discount',
        discount,
      ),
      ...(sameForAll ? [sameForAll] : []),
      ...(level > 3 ? [{ title: key(`member_star_level${level}_full_send`) }] : []),
      perk(key(`member_star_level${level}_send_points`)),
    ],
  };
}

const onlyForHighest: BenefitRow[] = [
  { title: 'member_star_first_application' },
  { title: 'member_points_design_exchange' },
];

const yearlyList = (level: Level): BenefitList => ({
  title: 'member_star_benefits',
  data: [
    { title: 'member_birth_send_coupon', count: 1 },
    { title: 'member_anniversary_free_drink', count: level === 6 ? 2 : 1 },
    { title: 'member_day_free_drink', count: 1 },
    { title: 'member_points_double' },
    ...(level > 1 ? [{ title: key(`member_star_level${level}_take_out`) }] : []),
    ...(level > 4 ? onlyForHighest : []),
  ],
});

const rises: Record<Level, [points: number, drinks: number]> = {
  1: [100, 0],
  2: [200, 1],
  3: [300, 2],
  4: [400, 2],
  5: [500, 3],
  6: [1000, 3],
};

/** Gifts for reaching a level. */
function riseList(to: Level): BenefitList {
  const [points, drinks] = rises[to];
  const data: BenefitRow[] = [{ title: 'member_presentation_points', value: points }];
  if (drinks) data.push({ title: 'coupon_drink', count: drinks });
  return { title: 'member_upgrade_benefits', data };
}

const levelIn = (level: number) => starLevels.find((other) => other === level);

/** Benefits of a paid level: monthly, yearly, and for reaching the next level. */
export function listsOf(level: number, hasUpgraded: boolean): BenefitList[] {
  const known = levelIn(level);
  if (!known) return [];
  const lists = [monthlyList(known, hasUpgraded), yearlyList(known)];
  const next = levelIn(level + 1);
  const titleTip = key(`member_level${level}_to_level${level + 1}`);
  return next ? [...lists, { ...riseList(next), titleTip }] : lists;
}

const names: unknown[] = ['白银', '黄金', '铂金', '钻石', '黑金', '黑钻'] satisfies StarLevelName[];

const levelNamed = (name: unknown) => levelIn(names.indexOf(name) + 1);

const highest = 6;

/** Level whose gifts an offer promises: the next one, or the highest if there is no next. */
const nextLevelOf = ({ starLevel, nextStarLevel }: NebbixCardOffer) =>
  levelNamed(starLevel) === highest || nextStarLevel === '' ? highest : levelNamed(nextStarLevel);

/** Adds the labels that the benefits have on the purchase page. */
const withBadge = (row: BenefitRow): BenefitRow => {
  if (row.title === 'member_birth_send_coupon') return { ...row, badge: 'first' };
  return row.count ? row : perk(row.title);
};

/**
 * Benefits of a membership offer, for new members those of the first level. Only members below the
 * highest level see those of the next one.
 */
export function listsOffered(offer: NebbixCardOffer) {
  const { starLevel, currentStarLevelId } = offer;
  const level = levelNamed(starLevel) ?? 1;
  const yearly = yearlyList(level);
  const lists: BenefitList[] = [
    { ...monthlyList(level, true), title: 'member_monthly_benefit', note: 'nebbixMonthlyTip' },
    { ...yearly, note: 'nebbixYearlyTip', data: yearly.data.map(withBadge) },
  ];
  const next = currentStarLevelId > 0 && currentStarLevelId < highest && nextLevelOf(offer);
  return next ? [...lists, { ...riseList(next), note: 'nebbixRiseTip' as const }] : lists;
}
