import { setTimeout } from 'node:timers/promises';
import type { Page } from 'playwright-core';
import type { phone as Phone } from '#/platform/phone';
import { addAddress, button, control, openAsMember, openLink, ordersOf, tapTwice } from './app';

/** The simulated phone, as a global variable of the page. */
declare const phone: typeof Phone;

const strawberry = 1001;
const blossom = 1002;
const grape = 1011;
const toast = 1201;

/** Opens the menu of a shop as a member, with one of each product in the bag. */
async function choose(shopId: number, ...productIds: number[]) {
  const { page, errors, phone } = await openAsMember();
  for (const productId of productIds) {
    await openLink(page, `/pages/index/index?shopId=${shopId}&productId=${productId}`);
    await button(page, '加入购物袋').click();
  }
  return { page, phone, errors };
}

const settle = async (page: Page) => {
  await button(page, '去结算').click();
  await button(page, '付款').waitFor();
};

const bagOf = (page: Page) => button(page, /^购物袋/).first();

test('a drink is paid once, however often it is tapped, and stands among the orders', async () => {
  const { page, errors } = await choose(1, strawberry);
  await settle(page);
  await tapTwice(button(page, '付款'));
  await tapTwice(button(page, '确认支付'));
  await page.getByText('支付成功').waitFor();
  await page.waitForURL(/code\/code/);
  expect(await ordersOf(page)).toMatchObject([{ status: 'BUYER_PAY', payment: '22.00' }]);
  // The dialog says how many points the order has earned.
  await page.getByRole('dialog').getByRole('button').click();
  await page.getByRole('tab', { name: '点单' }).click();
  await bagOf(page).waitFor({ state: 'detached' });
  expect(errors).toEqual([]);
});

test('one order is made for two windows, though the first is reloaded while the server thinks', async () => {
  const { page, errors } = await choose(1, strawberry);
  await settle(page);
  const other = await page.context().newPage();
  await other.goto(page.url());
  await settle(other);
  let thinks = Promise.resolve();
  await page.route('**/mart/combine/submit', (route) => {
    thinks = setTimeout(1500)
      .then(() => route.fetch())
      // The page that sent the request has been reloaded.
      .then((response) => route.fulfill({ response }).catch(() => {}));
    return thinks;
  });
  await button(page, '付款').click();
  await button(other, '付款').click();
  await page.reload();
  // A click that waits while another window reloads may get lost in the automation.
  await button(other, '确认支付').waitFor();
  await button(other, '确认支付').click();
  await other.waitForURL(/code\/code/);
  await thinks;
  expect(await ordersOf(other)).toMatchObject([{ status: 'BUYER_PAY' }]);
  expect(errors).toEqual([]);
});

test('who stops waiting for an order hears of it when the connection is back, and pays it once', async () => {
  const { page, errors } = await choose(1, strawberry);
  await settle(page);
  // The order is made, but nothing answers. Once the browser has no more routes, it sends again what
  // they have held, so this one stays.
  await page.route('**/mart/combine/submit', (route) => void route.fetch());
  await page.route('**/mart/order/orderLists*', () => {});
  await button(page, '付款').click();
  await page.getByText('正在查询订单是否已提交').waitFor();
  await button(page, '先离开').click();
  await bagOf(page).waitFor();
  await page.unroute('**/mart/order/orderLists*');
  await page.context().setOffline(true);
  await page.context().setOffline(false);
  await button(page, '去支付').click();
  await button(page, '去付款').click();
  await button(page, '确认支付').click();
  await button(page, '去付款').waitFor({ state: 'detached' });
  expect(await ordersOf(page)).toMatchObject([{ status: 'BUYER_PAY' }]);
  expect(errors).toEqual([]);
});

test('a coupon is still there when the app was reloaded at the payment desk, also for another order', async () => {
  const { page, errors } = await choose(1, strawberry, grape);
  await settle(page);
  await button(page, /^优惠券/).click();
  await page.getByText('买一赠一券').click();
  await button(page, '确定').click();
  const total = page.getByText('应付合计：￥24', { exact: true });
  await total.waitFor();
  await button(page, '付款').click();
  await button(page, '确认支付').waitFor();
  const isChecked = page.waitForResponse(/order-usable-list/);
  await page.reload();
  await isChecked;
  await page.waitForTimeout(1000);
  await total.waitFor();
  await button(page, /^备注/).click();
  // The first payment may still succeed, so the customer decides. They are asked once they leave the checkout.
  await button(page, '取消订单').click();
  await page.getByRole('textbox', { name: '备注' }).fill('少冰');
  await button(page, '提交').click();
  await button(page, /备注.*少冰/).waitFor();
  await button(page, '付款').click();
  await button(page, '确认支付').click();
  await page.waitForURL(/code\/code/);
  expect(await ordersOf(page)).toMatchObject([
    { status: 'BUYER_PAY', payment: '24.00', remarks: '少冰' },
  ]);
  expect(errors).toEqual([]);
});

test('a window at the payment desk hears that another one has ordered in its place', async () => {
  const { page, errors } = await choose(1, strawberry);
  await settle(page);
  await button(page, '付款').click();
  await button(page, '确认支付').waitFor();
  const other = await page.context().newPage();
  await other.goto(page.url());
  await settle(other);
  await button(other, /^备注/).click();
  await other.getByRole('textbox', { name: '备注' }).fill('花生过敏');
  await button(other, '提交').click();
  await button(other, /备注.*花生过敏/).waitFor();
  await button(other, '付款').click();
  await button(other, '确认支付').click();
  // The other window also shows the points that were earned.
  await other.getByText('这笔订单为您累积了').waitFor();
  await button(page, '取消').click();
  await page.getByText('这些商品已下单').waitFor();
  await page.waitForURL(/code\/code/);
  expect(await ordersOf(page)).toMatchObject([{ remarks: '花生过敏' }]);
  expect(errors).toEqual([]);
});

test('a payment that is cancelled leaves an order that waits for it, until the drink is ordered again', async () => {
  const { page, phone, errors } = await choose(1, strawberry);
  await settle(page);
  await button(page, '付款').click();
  await button(page, '取消').click();
  await page.waitForURL(/code\/code/);
  expect(await ordersOf(page)).toMatchObject([{ status: 'WAIT_BUYER_PAY' }]);
  await page.getByRole('tab', { name: '点单' }).click();
  await bagOf(page).waitFor({ state: 'detached' });
  await control('gift-cards', { phone, amount: 100, isActive: true });
  await openLink(page, `/pages/index/index?shopId=1&productId=${strawberry}`);
  await button(page, '加入购物袋').click();
  await button(page, '去结算').click();
  await page.getByText('您有一笔订单还未支付').waitFor();
  await button(page, '取消订单').click();
  await page.getByRole('checkbox', { name: /^Tessivo礼品卡/ }).click();
  await button(page, '付款').click();
  await button(page, '确认').click();
  await page.waitForURL(/code\/code/);
  expect(await ordersOf(page)).toMatchObject([{ status: 'BUYER_PAY', payment: '22.00' }]);
  expect(errors).toEqual([]);
});

test('when a drink sells out while it is paid, nothing is ordered, and the bag is still there', async () => {
  const { page, errors } = await choose(13, grape, blossom);
  await settle(page);
  await control('menus/13', { productId: grape, soldOut: true });
  await button(page, '付款').click();
  await page.getByText('芝士葡萄已售罄').waitFor();
  await button(page, '我知道了').click();
  await bagOf(page).waitFor();
  expect(await ordersOf(page)).toEqual([]);
  await control('menus/13', { productId: grape, soldOut: false });
  expect(errors).toEqual([]);
});

test('who takes a drink again at its new price finds it in the bag, and reads nothing else', async () => {
  const { page, errors } = await choose(13, blossom);
  await settle(page);
  await control('menus/13', { productId: blossom, price: 66 });
  await page.evaluate(() => {
    const { now } = Date;
    Date.now = () => now() + 61 * 60_000;
    phone.emit('return', undefined);
  });
  await button(page, '按新价加入').waitFor();
  // The customer reads the question.
  await page.waitForTimeout(500);
  await button(page, '按新价加入').click();
  await bagOf(page).click({ trial: true });
  await control('menus/13', { productId: blossom, price: 21 });
  expect(errors).toEqual([]);
});

test('lunch for the office comes to its door tomorrow at half past twelve, with a coupon, also after a reload', async () => {
  const { page, phone, errors } = await choose(1, strawberry, grape, toast);
  await settle(page);
  await page.getByRole('radio', { name: '外卖' }).click();
  await addAddress(page, phone);
  await button(page, /^永安花园 2栋503/).click();

  await button(page, '可预约其他时间').click();
  const days = page.getByRole('tab', { name: /\d月\d+日/ });
  await days.nth(1).click();
  await page.getByRole('radio', { name: '12:30' }).click();
  await button(page, /12:30 送达/).waitFor();
  await button(page, /^优惠券/).click();
  await page.getByText('免运费券').click();
  await button(page, '确定').click();
  // 22 + 24 + 16, and 3 for the cooler bag.
  await page.getByText('￥65').last().waitFor();
  await page.reload();
  await button(page, /12:30 送达/).waitFor();
  await page.getByText('￥65').last().waitFor();
  await button(page, '付款').click();
  await button(page, '确认支付').click();
  await page.waitForURL(/code\/code/);
  const [order] = await ordersOf(page);
  expect(order).toMatchObject({ status: 'BUYER_PAY', payment: '65.00', is_takeaway: true });
  expect(order?.pickup_time_period).toMatch(/ 12:30$/);
  expect(errors).toEqual([]);
});

test('an address, an allergy and a coupon reach the checkout, though each of their pages was reloaded, and it, too', async () => {
  const { page, phone, errors } = await choose(1, strawberry, grape);
  await control('addresses', { phone });
  await settle(page);
  await page.getByRole('radio', { name: '外卖' }).click();
  await page.waitForURL(/shopping_address/);
  await page.reload();
  await button(page, /^海岸公寓/).click();
  await button(page, /^备注/).click();
  await page.waitForURL(/remark/);
  await page.reload();
  await page.getByRole('textbox', { name: '备注' }).fill('花生过敏');
  await button(page, '提交').click();
  await button(page, /备注.*花生过敏/).waitFor();
  // The script of the coupon page doesn't arrive until the reload.
  await page.route('**/*.js', () => {}, { times: 1 });
  await button(page, /^优惠券/).click();
  await page.waitForURL(/order_coupon/);
  await page.reload();
  await page.getByText('免运费券').click();
  await button(page, '确定').click();
  await page.getByText('免运费券').waitFor();
  await page.reload();
  await page.getByText('免运费券').waitFor();
  await button(page, '付款').click();
  await button(page, '确认支付').click();
  await page.waitForURL(/code\/code/);
  expect(await ordersOf(page)).toMatchObject([
    { remarks: '花生过敏', is_takeaway: true, coupon_fee: '2.00' },
  ]);
  expect(errors).toEqual([]);
});

test('a note and a sticker that the customer writes go with the order', async () => {
  const { page, errors } = await choose(1, strawberry);
  await settle(page);
  await tapTwice(button(page, '定制杯贴'));
  await button(page, '送给谁').waitFor();
  // The second click must not select text of the page that has just opened.
  expect(await page.evaluate(() => String(getSelection()))).toBe('');
  await button(page, '送给谁').click();
  await page.keyboard.type('小雨');
  await tapTwice(button(page, '完成'));
  await button(page, /有特别要求/).click();
  await button(page, '不需要吸管').click();
  await tapTwice(button(page, '提交'));
  await button(page, /备注.*不需要吸管/).waitFor();
  await button(page, '付款').click();
  await button(page, '确认支付').click();
  await page.waitForURL(/code\/code/);
  expect(await ordersOf(page)).toMatchObject([
    {
      remarks: '不需要吸管',
      posCupStickerVO: {
        info: JSON.stringify({ to: '小雨:', from: '', content: '今天也要甜甜的' }),
      },
    },
  ]);
  expect(errors).toEqual([]);
});
