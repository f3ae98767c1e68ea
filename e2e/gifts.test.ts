import type { Page } from 'playwright-core';
import { button, control, openAsMember, openLink, ordersOf, tapTwice, toldTo } from './app';

const strawberry = 1001;
const coupon = '满60减10券';

const pointsOf = async (page: Page) =>
  Number((await toldTo(page, '/api/service-member/vip/member/usable-score')).usableScore ?? 0);

test('a virtual gift is used at the next checkout', async () => {
  const { page, errors } = await openAsMember();
  await openLink(page, '/pages/mall/index');
  await page.getByRole('link', { name: coupon }).click();
  await tapTwice(button(page, '立即兑换'));
  await tapTwice(button(page, '兑换'));
  await page.getByText('兑换成功').waitFor();
  expect(await pointsOf(page)).toBe(0);

  for (const _ of [1, 2, 3]) {
    await openLink(page, `/pages/index/index?shopId=1&productId=${strawberry}`);
    await button(page, '加入购物袋').click();
  }
  await button(page, '去结算').click();
  await button(page, /^优惠券/).click();
  await page.getByText(coupon).last().click();
  await button(page, '确定').click();
  await button(page, '付款').click();
  await button(page, '确认支付').click();
  await page.waitForURL(/code\/code/);
  const [order] = await ordersOf(page);
  expect(order?.payment).toBe('56.00');
  expect(errors).toEqual([]);
});

test('who reloads while points are spent pays once, and reads how it ended', async () => {
  const { page, errors, phone } = await openAsMember();
  await control('points', { phone, points: 1000 });
  await control('addresses', { phone });
  await page.route('**/mall_product/exchange/*', async (route) => {
    await route.fetch();
    await page.reload();
  });

  await openLink(page, '/pages/mall/mall_detail/index?id=507&type=0');
  await button(page, '立即兑换').click();
  await button(page, '兑换').click();
  const done = page.getByText('兑换成功');
  await done.waitFor();
  await done.waitFor({ state: 'hidden' });

  await openLink(page, '/pages/mall/mall_detail/index?id=510&type=0');
  await button(page, '立即兑换').click();
  await page.getByText('请选择收货地址').click();
  await page.getByText('海岸公寓').first().click();
  await page.waitForURL(/mall_sure_exchange/);
  await button(page, '立即兑换').click();
  await done.waitFor();
  expect(await pointsOf(page)).toBe(340);
  expect(errors).toEqual([]);
});
