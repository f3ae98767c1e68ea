import type { Page } from 'playwright-core';
import { button, newPhone, openAsMember, openLink, ordersOf, tapTwice } from './app';

/** Puts a seasonal drink into the bag in the menu of the group order. */
async function choose(page: Page, place: number) {
  await page.waitForURL(/party\/menu/);
  await page.getByRole('tab', { name: '当季新品' }).last().click();
  await page.getByRole('button', { name: '选规格' }).nth(place).click();
  await button(page, '加入购物袋').click();
  await button(page, '选好了').waitFor();
}

/** Adds what is in the bag to the group order. */
async function send(page: Page) {
  await button(page, '选好了').click();
  await page.waitForURL(/party\/party/);
  // "去结算" appears where this tap was. An earlier tap would count as the second half of a double tap.
  await page.waitForTimeout(500);
}

/** Goes to the checkout. The question appears once the shop has answered. */
async function settle(page: Page) {
  await button(page, '去结算').click();
  await page.getByText('去结算吗？').waitFor();
  await button(page, '去结算').click();
}

test('two friends fill one order in two windows, and one of them pays for both', async () => {
  const phone = newPhone();
  const { page: host, errors } = await openAsMember(phone);
  const guest = await openAsMember(phone.replace(/^137/, '138'));
  const friend = guest.page;

  await openLink(host, '/pages/index/index?shopId=1');
  await button(host, /^拼单/).click();
  await button(host, '发起拼单').click();
  await host.waitForURL(/party\/party\?no=/);
  const room = new URL(host.url());
  await openLink(friend, '/pages/index/index?shopId=3');
  await button(friend, '科技园南店').waitFor();
  await openLink(friend, room.pathname + room.search);
  await host.getByText('未选择').nth(1).waitFor();

  // Both customers see each other's drinks.
  await button(friend, '选商品').click();
  await host.getByText('选购中', { exact: true }).waitFor();
  await choose(friend, 0);
  // The drink is still there after a reload.
  await friend.reload();
  await friend.waitForURL(/party\/party/);
  await button(friend, '选商品').click();
  await send(friend);
  await button(host, '来份一样的').waitFor();
  await tapTwice(button(host, '来份一样的'));
  await button(host, '修改').click();
  await choose(host, 1);
  await send(host);
  await friend.getByText('樱花草莓奶茶').last().waitFor();

  await settle(host);
  await button(host, '付款').waitFor();
  await friend.getByText('等待发起人付款').waitFor();
  await expect(button(friend, '修改').count()).resolves.toBe(0);
  await host.goBack();
  await button(host, '解锁，继续选购').click();
  await button(friend, '修改').waitFor();

  await settle(host);
  await button(host, '付款').click();
  await button(host, '确认支付').click();
  await host.waitForURL(/code\/code/);
  // Two drinks for 22 yuan and one for 21.
  expect(await ordersOf(host)).toMatchObject([{ status: 'BUYER_PAY', payment: '65.00' }]);
  await friend.waitForURL(/party\/order\?id=/);
  // The customer's own shop is chosen again.
  await friend.goBack();
  await friend.waitForURL(/index\/index/);
  await button(friend, '科技园南店').waitFor();
  expect([...errors, ...guest.errors]).toEqual([]);
});
