import type { Page } from 'playwright-core';
import { button, control, logIn, newPhone, openApp, openLink, ordersOf } from './app';

const strawberry = 1001;
const grape = 1011;

/** A member on the menu of a shop, with one cup in the bag. */
async function chooseDrink(shopId: number, productId = strawberry) {
  const { page, errors } = await openApp();
  await logIn(page, newPhone());
  await page.waitForURL('**/profile/index');
  await openLink(page, `/pages/index/index?shopId=${shopId}&productId=${productId}`);
  await button(page, '加入购物袋').click();
  return { page, errors };
}

const settle = async (page: Page) => {
  await button(page, '去结算').click();
  await button(page, '付款').waitFor();
};

const bagOf = (page: Page) => button(page, /^购物袋/).first();

test('a drink is paid once, however often it is tapped, and stands among the orders', async () => {
  const { page, errors } = await chooseDrink(1);
  await settle(page);
  await button(page, '付款').dblclick();
  await button(page, '确认支付').dblclick();
  await page.getByText('支付成功').waitFor();
  await page.waitForURL(/code\/code/);
  expect(await ordersOf(page)).toMatchObject([{ status: 'BUYER_PAY', payment: '22.00' }]);
  await page.getByRole('tab', { name: '点单' }).click();
  await bagOf(page).waitFor({ state: 'detached' });
  expect(errors).toEqual([]);
});

test('a payment that is cancelled leaves an order that waits for it', async () => {
  const { page, errors } = await chooseDrink(1);
  await settle(page);
  await button(page, '付款').click();
  await button(page, '取消').click();
  await page.waitForURL(/code\/code/);
  expect(await ordersOf(page)).toMatchObject([{ status: 'WAIT_BUYER_PAY' }]);
  await page.getByRole('tab', { name: '点单' }).click();
  await bagOf(page).waitFor({ state: 'detached' });
  expect(errors).toEqual([]);
});

test('a drink that sells out while it is paid stays in the bag, and nothing is ordered', async () => {
  const { page, errors } = await chooseDrink(13, grape);
  await settle(page);
  await control('menus/13', { productId: grape, soldOut: true });
  await button(page, '付款').click();
  await page.getByText('芝士葡萄 已售罄').waitFor();
  await button(page, '我知道了').click();
  await bagOf(page).waitFor();
  expect(await ordersOf(page)).toEqual([]);
  await control('menus/13', { productId: grape, soldOut: false });
  expect(errors).toEqual([]);
});
