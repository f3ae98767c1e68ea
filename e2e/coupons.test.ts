import type { Page } from 'playwright-core';
import { button, control, openAsMember, openLink, ordersOf, tapTwice } from './app';

const strawberry = 1001;
const tabs = ['可使用', '已使用'];

/** Counts the coupons of the scanned code in a tab of the coupon list. */
async function held(page: Page, tab: string) {
  await openLink(page, '/pages/coupon/index');
  await page.getByRole('tab', { name: tab }).click();
  const list = page.getByTestId(`coupons${tabs.indexOf(tab)}`).last();
  await list.getByRole('button').first().waitFor();
  return list.getByRole('button', { name: /买一赠一券/ }).count();
}

test('a coupon of a scanned code pays for a drink, and comes back with its refund', async () => {
  const { page, errors } = await openAsMember();
  const before = await held(page, '可使用');

  await openLink(page, '/pages/index/index?shopId=1&coupon_id=8001');
  await tapTwice(button(page, '领取到账户'));
  await button(page, '去使用').waitFor();
  // An earlier tap would count as one of the double tap.
  await page.waitForTimeout(500);
  await button(page, '去使用').click();
  expect(await held(page, '可使用')).toBe(before + 2);

  for (const _ of [1, 2]) {
    await openLink(page, `/pages/index/index?shopId=1&productId=${strawberry}`);
    await button(page, '加入购物袋').click();
  }
  await button(page, '去结算').click();
  await button(page, /^优惠券/).click();
  await page.getByText('买一赠一券').first().click();
  await button(page, '确定').click();
  await button(page, '付款').click();
  await button(page, '确认支付').click();
  await page.waitForURL(/code\/code/);
  const [order] = await ordersOf(page);
  expect(order?.payment).toBe('22.00');
  expect(await held(page, '可使用')).toBe(before + 1);
  expect(await held(page, '已使用')).toBe(1);

  const no = order?.no ?? '';
  await control(`orders/${no}`, { state: 'WAIT_SELLER_SEND_GOODS' });
  await openLink(page, `/pages/code/order_detail/index?orderNo=${no}`);
  await page.getByRole('link', { name: '申请退款' }).click();
  await page.getByRole('radio', { name: '饮品制作有误' }).click();
  await page.getByRole('textbox').fill('奶盖是咸的');
  await button(page, '提交').click();
  await page.getByText('退款审核中').waitFor();
  await control(`refunds/${no}`, { state: 'REFUNDED' });
  expect(await held(page, '可使用')).toBe(before + 2);
  expect(errors).toEqual([]);
});
