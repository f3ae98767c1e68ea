import type { Page } from 'playwright-core';
import { openApp, openAsMember, openLink, ordersOf, tapTwice } from './app';

const menu = (shopId: number) => `/pages/index/index?shopId=${shopId}`;
const button = (page: Page, name: string | RegExp) => page.getByRole('button', { name });
const addFirstOf = async (page: Page, category: string) => {
  await page.getByRole('tab', { name: category }).click();
  await button(page, /^加一/).first().click();
};
const bagOf = (page: Page) => button(page, /^购物袋/).first();

test('two windows of the app share one bag', async () => {
  const { page: first, errors } = await openApp(menu(1));
  await addFirstOf(first, '现烤与甜品');
  const second = await first.context().newPage();
  await second.goto(first.url());
  await addFirstOf(second, '现烤与甜品');
  const both = String(await bagOf(second).getAttribute('aria-label'));
  await button(first, both).waitFor();
  await button(first, /^减一/).first().click();
  await button(second, both).waitFor({ state: 'detached' });
  expect(errors).toEqual([]);
});

test('in a new window, the Store can order the drinks of the last visit', async () => {
  const { page, errors } = await openAsMember();
  await openLink(page, menu(1));
  await addFirstOf(page, '现烤与甜品');
  await bagOf(page).waitFor();
  const next = await page.context().newPage();
  await page.close();
  await next.goto(new URL('/pages/mall_fusion/index', page.url()).href);
  await bagOf(next).click();
  await button(next, /^购物袋 ￥\d/).waitFor();
  await button(next, '去结算').click();
  await next.waitForURL(/settlement/);
  expect(errors).toEqual([]);
});

test('the checkout waits until somebody knows the prices of the shop', async () => {
  const { page, errors } = await openAsMember();
  await openLink(page, menu(1));
  await addFirstOf(page, '现烤与甜品');
  await bagOf(page).waitFor();

  let failures = 3;
  await page.route('**/shop/categories?*', (route) => {
    failures -= 1;
    return failures < 0 ? route.continue() : route.fulfill({ json: { code: 4711 } });
  });
  await openLink(page, menu(3));
  await button(page, '科技园南店').waitFor();
  const isUnknown = page.getByText('暂时无法核对价格，请重试');
  for (let tap = 0; tap < 2; tap += 1) {
    await button(page, '去结算').click();
    await isUnknown.waitFor();
    await isUnknown.waitFor({ state: 'detached' });
  }
  await button(page, '去结算').click();
  await page.waitForURL(/settlement/);
  expect(errors).toEqual([]);
});

test('on a small phone the bag covers nothing of what the shop tells of itself', async () => {
  const { page, errors } = await openApp(menu(1), { width: 320, height: 568 });
  await addFirstOf(page, '现烤与甜品');
  await bagOf(page).waitFor();
  await tapTwice(button(page, '更多').first());
  // The last entry isn't covered by the bar after scrolling to it.
  const hours = page.getByText(/^外卖时间/);
  await hours.click({ trial: true });
  await page.waitForFunction(() => history.state.trail.at(-1).startsWith('layer'));
  await page.goBack();
  await hours.waitFor({ state: 'detached' });
  await tapTwice(bagOf(page));
  await button(page, '清空购物袋').click({ trial: true });
  expect(errors).toEqual([]);
});

test('the bag says what a free cup takes off, and the customer pays exactly that much less', async () => {
  const { page, errors } = await openAsMember();
  for (const soda of [1101, 1104, 1103]) {
    await openLink(page, `${menu(3)}&productId=${soda}`);
    await button(page, '加入购物袋').click();
    await button(page, '加入购物袋').waitFor({ state: 'detached' });
  }
  await button(page, '购物袋 ￥55').waitFor();
  await page.getByText('结算时减￥18').waitFor();
  await button(page, '去结算').click();
  await page.waitForURL(/settlement/);
  await page.getByText('￥37').first().waitFor();
  await button(page, '付款').click();
  await button(page, '确认支付').click();
  await page.waitForURL(/code\/code/);
  const [order] = await ordersOf(page);
  expect([Number(order?.payment), errors]).toEqual([37, []]);
});

test('drinks can come along to another country, at the prices there', async () => {
  const { page, errors } = await openApp(`${menu(1)}&productId=1012`);
  await button(page, '加入购物袋').click();
  await button(page, '购物袋 ￥18.4').waitFor();
  await openLink(page, menu(81));
  await page.getByText('芝士水蜜桃 中杯500ml：$7.40').waitFor();
  await button(page, '按新价加入').click();
  // One drink alone doesn't earn the member price of this shop.
  await button(page, '购物袋 $7.40').waitFor();
  await page.getByText('满$14.40享会员8折').waitFor();
  expect(errors).toEqual([]);
});
