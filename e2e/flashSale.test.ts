import type { Page } from 'playwright-core';
import { routes } from '#/config/routes';
import { url } from '#/framework/address';
import { button, control, logIn, newPhone, openApp, openLink } from './app';

async function openSale(page: Page, sale: object) {
  const answer = await control('flash-sales', sale);
  await openLink(page, url(routes.seckillHome, await answer.json()));
}

/** Impatiently. */
async function getInLine(page: Page, value: string) {
  await button(page, /一杯好茶.*马上抢/).click();
  await page.getByRole('radio', { name: value }).click();
  await button(page, /^立即抢购/).dblclick();
}

test('a customer waits for a sale, wins a card and pays; another one is lost without it', async () => {
  const { page, errors } = await openApp();
  await logIn(page, newPhone());
  await page.waitForURL('**/profile/index');

  await openSale(page, { startsIn: 6 });
  await button(page, /一杯好茶/).click();
  await page.getByText('活动还未开始').waitFor();
  await getInLine(page, '￥200');
  await page.waitForURL(/seckill\/line_up/);
  await page.waitForURL(/seckill\/settlement/);
  await button(page, '确认支付 ￥100').click();
  await page.getByRole('radio', { name: '支付宝' }).click();
  await button(page, '确认支付').click();
  await page.getByText('购买成功').waitFor();

  await openSale(page, { paysWithin: 6 });
  await getInLine(page, '￥100');
  await page.getByText('订单超时未支付，请返回重新下单').waitFor();
  await page.goBack();
  // One place for both taps, each time.
  await page.getByRole('tab', { name: '抢购订单' }).click();
  await page.getByRole('tab', { name: '全部(2)' }).waitFor();
  await page.getByRole('tab', { name: '抢购成功(1)' }).waitFor();
  expect(errors).toEqual([]);
});
