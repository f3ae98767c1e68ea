import type { TextKey } from '#/lang/texts';
import type { orderTexts } from '#/texts/order';

interface Coupon {
  name: keyof typeof orderTexts;
  count: number;
}

interface LevelRange {
  from: number;
  to: number;
  coupons: Coupon[];
}

/** Coupons for reaching a level of the free membership, by range of levels. */
export const VyUpgradeBenefits: LevelRange[] = [
  {
    from: 1,
    to: 4,
    coupons: [
      { name: 'upgradeOff120_5', count: 3 },
      { name: 'upgradeBuy6', count: 2 },
    ],
  },
  {
    from: 5,
    to: 9,
    coupons: [
      { name: 'upgradeOff110_10', count: 3 },
      { name: 'upgradeBuy5', count: 2 },
    ],
  },
  {
    from: 10,
    to: 14,
    coupons: [
      { name: 'upgradeOff110_15', count: 3 },
      { name: 'upgradeBuy4', count: 3 },
    ],
  },
  {
    from: 15,
    to: 19,
    coupons: [
      { name: 'upgradeOff100_15', count: 3 },
      { name: 'upgradeBuy3', count: 3 },
    ],
  },
  {
    from: 20,
    to: 24,
    coupons: [
      { name: 'upgradeOff100_20', count: 3 },
      { name: 'upgradeBuy3', count: 3 },
    ],
  },
  {
    from: 25,
    to: 30,
    coupons: [
      { name: 'upgradeOff100_25', count: 3 },
      { name: 'upgradeBuy2', count: 3 },
    ],
  },
];

export interface Benefit {
  name: TextKey<'member'>;
  /** Part of the file name `me_rights_icon_<icon>.png`. */
  icon: string;
  startLevel: number;
}

/** Points for reaching each star level. */
export const upgradePoints: Record<number, number> = { 2: 200, 3: 300, 4: 400, 5: 500, 6: 1000 };

/** Lasting benefits, shown for levels above their `startLevel`. */
export const StarUpgradeBenefits: Benefit[] = [
  { name: 'member_monthly_first_coupon', icon: 'youxian_new', startLevel: 2 },
  { name: 'member_full_reduce_coupon', icon: 'danbiman', startLevel: 1 },
  { name: 'member_limited_discount_coupon', icon: 'discount', startLevel: 1 },
  { name: 'member_day_extra_points', icon: 'huiyuanrijifen0423', startLevel: 1 },
  { name: 'member_buying_coupons', icon: 'maizeng_new', startLevel: 3 },
  { name: 'member_full_benefits', icon: 'manzeng_new', startLevel: 4 },
  { name: 'member_points_double_exp', icon: 'jifenfanbei', startLevel: 1 },
  { name: 'member_take_out_discount', icon: 'waimai_new', startLevel: 2 },
  { name: 'member_activity_first_apply', icon: 'huodongyouxian', startLevel: 5 },
  { name: 'member_appoint_product_exchange', icon: 'duihuan_new', startLevel: 5 },
];

/** Benefits of customers in the newer membership scheme. */
export const StarUpgradeBenefitsNew = StarUpgradeBenefits.map((benefit): Benefit => {
  if (benefit.icon === 'youxian_new') return { ...benefit, startLevel: 3 };
  if (benefit.icon === 'discount')
    return { ...benefit, name: 'member_limited_discount_coupon_upgrade' };
  return benefit;
});
