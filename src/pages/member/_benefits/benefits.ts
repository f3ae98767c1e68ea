import { LangStore } from '#/lang/langStore';
import { together } from '#/lang/phrases';
import type { Texts } from '#/lang/texts';

type Key = keyof Texts<'member'>;

/** A level of the paid membership, or a range of ordinary levels. */
type Levels = number | readonly [from: number, to: number];

export interface MemberBenefitItem {
  title: Key;
  /** Start of the address of its pictures. */
  icon: string;
  detailIcon: string;
  /** Lowest paid level that has the benefit; 0 for gifts that come with the purchase. */
  startLevel: number;
  tip?: Key;
  /** Value of the benefit at each level. */
  contents: { level: Levels; text: Key }[];
}

export interface MemberBenefitGroup {
  title: Key;
  /** "paid": depends on the level of the paid membership. "gift": comes with its purchase. */
  kind: 'paid' | 'everybody' | 'gift';
  data: MemberBenefitItem[];
}

const folder = '/img/my/member_benefits/me_rights_icon_';

/**
 * Text keys are made from the title: `<title>_tip` explains the benefit, `<title>_txt1` the first
 * level.
 */
function benefit(
  title: string,
  icon: string,
  levels: readonly Levels[],
  { startLevel, stem = title }: { startLevel?: number; stem?: string } = {},
): MemberBenefitItem {
  const [first] = levels;
  return {
    title: title as Key,
    icon: `${folder}${icon}`,
    detailIcon: `${folder}${icon.replace('_new', '')}_large.png`,
    startLevel: startLevel ?? (typeof first === 'number' ? first : 1),
    tip: `${stem}_tip` as Key,
    contents: levels.map((level, index) => ({ level, text: `${stem}_txt${index + 1}` as Key })),
  };
}

const from = (first: number, last = 6) =>
  Array.from({ length: last - first + 1 }, (_, index) => first + index);

const ordinary = [
  [1, 4],
  [5, 9],
  [10, 14],
  [15, 19],
  [20, 24],
  [25, 30],
] as const;

const monthly = [
  benefit('member_monthly_first_coupon', 'youxian_new', from(2)),
  benefit('member_full_reduce_coupon', 'danbiman', from(1)),
  benefit('member_limited_discount_coupon', 'discount', from(1)),
  benefit('member_day_extra_points', 'huiyuanrijifen0423', from(1)),
  benefit('member_buying_coupons', 'maizeng_new', from(3)),
  benefit('member_full_benefits', 'manzeng_new', from(4)),
];

/** Changes a benefit to its version in the new scheme. */
const upgraded = (
  old: MemberBenefitItem | undefined,
  title: Key,
  texts: readonly [level: number, number: number][],
): MemberBenefitItem => {
  const stem = String(old?.title);
  return {
    ...(old as MemberBenefitItem),
    title,
    startLevel: 1,
    tip: `${stem}_tip_upgrade` as Key,
    contents: texts.map(([level, number]) => ({
      level,
      text: `${stem}_txt${number}_upgrade` as Key,
    })),
  };
};

const newMonthly = [
  upgraded(
    monthly[0],
    'member_monthly_first_coupon',
    from(1).map((level) => [level, level - 1]),
  ),
  upgraded(monthly[1], 'member_full_reduce_coupon', [
    [1, 11],
    [1, 12],
    ...from(2).map((level) => [level, level] as [number, number]),
  ]),
  upgraded(
    monthly[2],
    'member_limited_discount_coupon_upgrade',
    from(1).map((level) => [level, level]),
  ),
  ...monthly.slice(3),
];

const gift = (title: Key, icon: string): MemberBenefitItem => ({
  ...benefit(title, icon, [], { startLevel: 0 }),
  tip: undefined,
});

const others: MemberBenefitGroup[] = [
  {
    title: 'member_star_benefits',
    kind: 'paid',
    data: [
      benefit('member_birth_send_coupon', 'birthday', from(1)),
      benefit('member_anniversary_send_coupon', 'jinianrizeng', from(1)),
      benefit('member_member_day_send_coupon', 'huiyuanrizeng', from(1)),
      benefit('member_points_double_exp', 'jifenfanbei', [], { startLevel: 1 }),
      benefit('member_take_out_discount', 'waimai_new', from(2)),
      benefit('member_activity_first_apply', 'huodongyouxian', from(5)),
      benefit('member_appoint_product_exchange', 'duihuan_new', from(5)),
    ],
  },
  {
    title: 'member_upgrade_benefits',
    kind: 'everybody',
    data: [
      benefit('member_upgrade_bonus_points', 'shengjijifen', from(1, 5), {
        stem: 'member_upgrade_benefits',
      }),
      benefit('member_upgrade_coupon', 'shengjizengyin', from(1, 5)),
    ],
  },
  {
    title: 'member_level_benefit',
    kind: 'everybody',
    data: [
      benefit('member_zolvea_reduced_full_coupon', 'danbiman', ordinary),
      benefit('member_zolvea_bug_gift_coupon', 'maizeng_new', ordinary),
    ],
  },
  {
    title: 'member_open_gift',
    kind: 'gift',
    data: [
      gift('member_free_drink', 'free'),
      gift('member_bug_one_free_one', '1jia1'),
      gift('member_bug_two_free_one', '2jia1'),
      gift('member_dessert', 'qingshi'),
      gift('member_first_coupon', 'youxian_new'),
      gift('member_free_freight_coupon', 'waimai_new'),
    ],
  },
];

const group = (data: MemberBenefitItem[]): MemberBenefitGroup[] => [
  { title: 'member_monthly_benefit', kind: 'paid', data },
  ...others,
];

export const benefitsConfig = group(monthly);
export const benefitsUpgradedConfig = group(newMonthly);

/** Groups for one tier. In the list, those of the paid membership come first. */
export const groupsFor = (isPaid: boolean, hasUpgraded: boolean) => {
  const groups = hasUpgraded ? benefitsUpgradedConfig : benefitsConfig;
  return isPaid ? groups.slice(0, 3) : groups.slice(3);
};

export const isUnlocked = (
  { kind }: Pick<MemberBenefitGroup, 'kind'>,
  { startLevel }: Pick<MemberBenefitItem, 'startLevel'>,
  starLevel: number,
) => kind === 'everybody' || (kind === 'paid' && starLevel >= startLevel);

export const isCurrent = (
  level: Levels,
  { starLevel, ordinaryLevel }: { starLevel: number; ordinaryLevel: number },
) =>
  typeof level === 'number'
    ? level === starLevel
    : ordinaryLevel >= level[0] && ordinaryLevel <= level[1];

/** Parses level names like "Lv12". */
export const ordinaryLevelOf = ({ levenName }: { levenName: string }) =>
  Number(levenName.slice(2)) || 0;

const levelNames = [
  undefined,
  'member_level_silver',
  'member_level_gold',
  'member_level_platinum',
  'member_level_diamond',
  'member_level_blackgold',
  'member_level_blackdiamond',
] as const;

/**
 * Name of a paid level, such as "Gold"; "VY" without a paid membership. The chain's Chinese text
 * says "Vy", but the points mall and all other places write "VY".
 */
export function starNameOf(starLevel: number) {
  const texts = LangStore.getLang('', 'my');
  const paid = levelNames[starLevel];
  return paid ? texts[paid] : texts.member_level_vy?.toUpperCase();
}

/** Title of a member, such as "Gold member". */
export const memberNameOf = (starLevel: number) =>
  together(starNameOf(starLevel), LangStore.getLang('', 'my').common_member);
