import type { Page } from 'playwright-core';
import { button, openAsMember, openLink, ordersOf } from './app';

const menu = '/pages/index/index?shopId=1';
const bagOf = (page: Page) => button(page, /^购物袋/).first();

/** The phone closes the app while its customer is in the payment app. Returns the next start of it. */
async function closeWhilePaying(page: Page, { isPaid = false } = {}) {
  const payment = page.waitForRequest(/connect\/payments\/[^/]+$/);
  await button(page, '去结算').click();
  await button(page, '付款').click();
  await button(page, '确认支付').waitFor();
  const address = (await payment).url();
  const next = await page.context().newPage();
  await page.close();
  if (isPaid) await fetch(`${address}/paid`, { method: 'POST', body: '{}' });
  return { next, start: (path: string) => next.goto(new URL(path, address).href) };
}

test('a customer who has paid when the phone closes the app finds the order, and nothing of it in the bag', async () => {
  const { page } = await openAsMember();
  await openLink(page, `${menu}&productId=1001`);
  await button(page, '加入购物袋').click();
  const { next, start } = await closeWhilePaying(page, { isPaid: true });
  await start('/pages/home/home');
  await next.getByText('上一笔订单已支付').waitFor();
  expect(await ordersOf(next)).toMatchObject([{ status: 'BUYER_PAY' }]);
  await next.getByRole('tab', { name: '点单' }).click();
  await next.getByText('选套餐').first().waitFor();
  await bagOf(next).waitFor({ state: 'detached' });
});

test('an unpaid order that uses up the reduced sets is named, and cancelling it gives them back', async () => {
  const { page } = await openAsMember();
  await openLink(page, menu);
  for (const count of [1, 2]) {
    await page.getByText('选套餐').first().click();
    await button(page, '加入购物袋').click();
    await page
      .getByText(`￥${27 * count}`, { exact: true })
      .first()
      .waitFor();
  }
  const { next, start } = await closeWhilePaying(page);
  await start(menu);
  await next.getByText(/^订单已提交，请在\d\d:\d\d前付款/).waitFor();
  await button(next, '取消订单').click();
  await next.getByText('￥54', { exact: true }).first().waitFor();
  await button(next, '去结算').click();
  await button(next, '付款').click();
  await button(next, '确认支付').click();
  await next.waitForURL(/code\/code/);
  expect(await ordersOf(next)).toMatchObject([{ payment: '54.00' }]);
});

test('an order from abroad that waits is paid on the home page, at its price', async () => {
  const { page } = await openAsMember();
  await openLink(page, '/pages/index/index?shopId=61&productId=1001');
  await button(page, '加入购物袋').click();
  const { next, start } = await closeWhilePaying(page);
  await start('/pages/home/home');
  await button(next, '去支付').click();
  const [{ payment = '' } = {}] = await ordersOf(next);
  await next.getByText(`支付方式 HKD${Number(payment)}`).waitFor();
  await button(next, '微信支付').click();
  await button(next, '确认支付').click();
  await next.waitForURL(/code\/code/);
  expect(await ordersOf(next)).toMatchObject([{ status: 'BUYER_PAY', payment }]);
});
