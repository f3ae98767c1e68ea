import { getPointCouponNumJava } from '#/api/member';
import { signIn } from '#/testing/customer';
import { standIn } from '#/testing/setup';

const control = (path: string, body: object) =>
  standIn().fetch(
    new Request(`http://localhost/control/${path}`, { method: 'POST', body: JSON.stringify(body) }),
  );

test('the next answer needs no more than its data, and a reset ends every switch', async () => {
  signIn();
  const path = '/api/service-member/vip/coupon-library';
  await control('answers', { path, data: { usableScore: 7 }, times: 2 });
  await control('clock', { now: 0 });
  expect(await getPointCouponNumJava()).toMatchObject({ code: 0, data: { usableScore: 7 } });
  expect(standIn().world.clock.now()).toBeLessThan(60_000);

  await control('reset', {});
  expect(await getPointCouponNumJava()).toMatchObject({ code: 0, data: { usableScore: 200 } });
  const late = Date.now() - standIn().world.clock.now();
  expect(late).toBeGreaterThanOrEqual(0);
  expect(late).toBeLessThan(1000);
});

test.each<[path: string, body: object]>([
  ['clock', {}],
  ['clock', { now: 'noon' }],
  ['coupons', { kind: 'welcome', days: 30 }],
  ['coupons', { kind: 'welcome', days: [3] }],
])('the switch “%s” refuses %j', async (path, body) => {
  const { phone } = signIn().record;
  expect((await control(path, { phone, ...body })).ok).toBe(false);
  expect(standIn().world.clock.now()).not.toBeNaN();
});
