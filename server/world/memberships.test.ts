import { signIn } from '#/testing/customer';
import { standIn } from '#/testing/setup';
import memberTexts from '../cdn/lang/member.json';
import { starLimits } from './levels';

const year = 365 * 86_400_000;
/** Noon in mainland China. */
const noon = (date: string) => Date.parse(`${date}T04:00:00Z`);

const world = () => standIn().world;
const card = { orderNo: '1', price: 17900, paidType: 1 } as const;
const say = (wording: { 'en-US': string }) => wording['en-US'];
const spend = (yuan: number, orderNo = '') => ({ orderNo, payment: yuan * 100, shopId: 1 });

function goTo(date: string) {
  world().clock.set(noon(date));
  world().memberships.catchUp();
}

/** Names and numbers of the coupons that the customer receives through `deed`. */
function gifts(deed: () => void) {
  const { coupons } = world();
  const customer = world().customers.byContact({ phone: '13800000001' });
  if (!customer) throw new Error('Nobody is there');
  const before = coupons.of(customer).length;
  deed();
  const counts: Record<string, number> = {};
  for (const { terms } of coupons.of(customer).slice(0, -before)) {
    const name = say(terms.name) + (terms.off ? ` ${terms.off}` : '');
    counts[name] = (counts[name] ?? 0) + 1;
  }
  return counts;
}

test('a renewal adds a year to the membership, and levels are kept for a while after its end', () => {
  const { memberships, levels } = world();
  const customer = signIn();
  const { record, club } = customer;
  goTo('2026-03-01');
  memberships.buy(customer, card);
  expect(record).toMatchObject({ star_level: 1, expire_time: '2027-03-01', is_renew: false });
  expect(levels.reward(customer, spend(500))).toMatchObject({
    star_level: 1,
    upgrade_star_level: 2,
    star_exp: 1000,
  });

  goTo('2027-02-13');
  expect(record.is_renew).toBe(false);
  // The app offers the renewal from the first minute of a day.
  world().clock.set(Date.parse('2027-02-14T00:01:00+08:00'));
  memberships.catchUp();
  expect(record.is_renew).toBe(true);
  memberships.buy(customer, card);
  expect(record).toMatchObject({ star_level: 2, expire_time: '2028-03-01', is_renew: false });

  goTo('2028-03-20');
  expect(record.star_level).toBe(0);
  expect(club).toMatchObject({ isStar: false, starLevel: 0, starLevelName: '黄金' });
  memberships.buy(customer, card);
  expect(record).toMatchObject({ star_level: 2, expire_time: '2029-03-20' });
  world().clock.set(noon('2028-03-20') + 2 * year);
  memberships.catchUp();
  memberships.buy(customer, card);
  expect(record.star_level).toBe(1);
  expect(memberships.purchasesOf(customer)).toHaveLength(4);
});

test('levels begin at the experience that the pages state, and stop at the highest', () => {
  const texts = Object.entries(memberTexts).filter(([key]) =>
    /^member_star_level\d_exp$/.test(key),
  );
  expect(texts.map(([, text]) => Number.parseInt(text['en-US'], 10))).toEqual(starLimits);

  const { memberships, levels } = world();
  const customer = signIn();
  memberships.buy(customer, card);
  for (const [index, limit] of starLimits.slice(1).entries()) {
    levels.gain(customer, 0, limit - 1 - customer.club.starLevelExp);
    expect(customer.club).toMatchObject({ starLevel: index + 1, starLevelExpMax: limit });
    levels.gain(customer, 0, 1);
    expect(customer.record.star_level).toBe(index + 2);
  }
  levels.gain(customer, 100_000);
  expect(customer.club).toMatchObject({ levenName: 'Lv30', levelNextNeed: 0, starLevel: 6 });
});

test('the gifts of a level are given once', () => {
  const { memberships, levels, points } = world();
  const customer = signIn();
  goTo('2026-03-01');
  expect(gifts(() => levels.reward(customer, spend(400, 'A')))).toEqual({
    'Money-off coupon 5': 3,
    'Buy 6, get 1 free': 2,
  });
  memberships.buy(customer, card);
  memberships.catchUp();
  const before = points.of(customer);
  expect(gifts(() => levels.gain(customer, 0, 3000))).toEqual({ 'Nebbix free drink': 3 });
  expect(points.of(customer)).toBe(before + 500);

  // A refund takes the level away. Reaching it again brings no second gifts.
  levels.takeBack(customer, spend(400, 'A'), { before: 0, whole: 40_000 });
  expect(customer.record.level).toBe('Lv1');
  expect(gifts(() => levels.gain(customer, 400))).toEqual({});
  expect(customer.record.level).toBe('Lv2');
});

test('paid members earn twice the points, and more on member day', () => {
  const { memberships, levels, points } = world();
  const customer = signIn();
  goTo('2026-03-27');
  levels.reward(customer, spend(10.9));
  expect(points.of(customer)).toBe(210);
  memberships.grant(customer, { level: 4 });
  levels.reward(customer, spend(10));
  expect(points.of(customer)).toBe(230);
  goTo('2026-03-28');
  expect(levels.reward(customer, spend(50, 'A'))).toMatchObject({ vy_exp: 100, star_exp: 100 });
  expect(points.of(customer)).toBe(350);

  // The refund comes in two parts, and the customer's level has changed since the purchase.
  memberships.grant(customer, { level: 1 });
  levels.takeBack(customer, spend(16.67, 'A'), { before: 0, whole: 5000 });
  levels.takeBack(customer, spend(33.33, 'A'), { before: 1667, whole: 5000 });
  expect(points.of(customer)).toBe(230);
});

test('paid members get the gifts of their level throughout the year', () => {
  const { memberships } = world();
  const customer = signIn({ phone: '13800000001', birthday: '1990-07-31' });
  goTo('2026-03-15');
  const monthly = { 'Priority coupon': 1, 'Money-off coupon 3': 1, 'Money-off coupon 5': 1 };
  const month = { ...monthly, '10% off an order': 1 };
  memberships.buy(customer, card);
  expect(gifts(() => goTo('2026-03-16'))).toEqual(month);
  expect(gifts(() => goTo('2026-03-17'))).toEqual({});
  expect(gifts(() => goTo('2026-04-16'))).toEqual(month);
  expect(gifts(() => goTo('2026-05-28'))).toEqual({ ...month, 'Member day free drink': 1 });
  goTo('2026-06-20');
  expect(gifts(() => goTo('2026-07-01'))).toEqual({ 'Birthday free drink': 1 });
  expect(gifts(() => goTo('2026-07-14'))).toEqual({});
  goTo('2027-03-14');
  // The last day of the membership is the anniversary, also for members who don't renew.
  expect(gifts(() => goTo('2027-03-20'))).toEqual({ 'Anniversary free drink': 1 });
  expect(gifts(() => goTo('2027-07-20'))).toEqual({});
});

test('members who join at the end of a month get gifts on the last day of shorter ones', () => {
  const customer = signIn();
  // Gifts come at the hour of the purchase, so this is a little before noon.
  world().clock.set(noon('2026-12-31') - 60_000);
  world().memberships.buy(customer, card);
  world().memberships.catchUp();
  const days = ['2027-01-30', '2027-01-31', '2027-02-27', '2027-02-28', '2027-03-30', '2027-03-31'];
  const counts = days.map((day) => Object.keys(gifts(() => goTo(day))).length);
  expect(counts).toEqual([0, 4, 0, 4, 0, 4]);
});

test('members with the old benefits get the old gifts', () => {
  const customer = signIn();
  world().memberships.grant(customer, { level: 4, upgrade: false });
  expect(gifts(() => world().memberships.catchUp())).toMatchObject({
    'Money-off coupon 6': 3,
    '10% off selected drinks': 3,
    'Buy 2, get 1 free': 2,
  });
});
