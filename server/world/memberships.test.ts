import '#/app/session';
import { expect, test } from '@jest/globals';
import { signIn } from '#/testing/customer';
import { standIn } from '#/testing/setup';

const year = 365 * 86_400_000;

test('a paid membership lasts a year from the last one, and rises with what is ordered', () => {
  const { memberships, clock } = standIn().world;
  const customer = signIn();
  const { record, club } = customer;
  clock.set(Date.parse('2026-03-01T04:00:00Z'));
  const buy = (orderNo: string) =>
    memberships.buy(customer, { orderNo, price: 17900, paidType: 1 });
  buy('1');
  expect(record).toMatchObject({ star_level: 1, expire_time: '2027-03-01', is_renew: false });
  expect(memberships.reward(customer, 60)).toMatchObject({
    star_level: 1,
    upgrade_star_level: 2,
    star_exp: 600,
  });

  clock.set(Date.parse('2027-02-20T04:00:00Z'));
  memberships.catchUp();
  expect(record.is_renew).toBe(true);
  buy('2');
  expect(record).toMatchObject({ star_level: 2, expire_time: '2028-03-01', is_renew: false });

  clock.set(Date.parse('2027-02-20T04:00:00Z') + 2 * year);
  memberships.catchUp();
  expect(record.star_level).toBe(0);
  expect(club).toMatchObject({ isStar: false, starLevel: 0, starLevelName: '黄金' });
  expect(memberships.purchasesOf(customer)).toHaveLength(2);
});

test('the highest levels are the last', () => {
  const { memberships } = standIn().world;
  const customer = signIn();
  memberships.buy(customer, { orderNo: '1', price: 17900, paidType: 1 });
  memberships.reward(customer, 100_000);
  expect(customer.club).toMatchObject({ levenName: 'Lv30', levelNextNeed: 0, starLevel: 6 });
});
