import type { Page } from 'playwright-core';
import { button, control, openAsMember, openLink, ordersOf } from './app';

const goods = (itemNo: string) => `/pages/mall_fusion/product_detail/index?itemNo=${itemNo}`;
const bagOf = (page: Page) => button(page, /^购物袋/);
const sheet = (page: Page) => page.getByRole('dialog').last();

/** Opens the page of a product of the department store, as a member with an address. */
async function visit(itemNo: string) {
  const { page, errors, phone } = await openAsMember();
  await control('addresses', { phone });
  await openLink(page, goods(itemNo));
  return { page, phone, errors };
}

async function put(page: Page, value?: string) {
  await button(page, '加入购物袋').click();
  if (value) await page.getByRole('radio', { name: value }).click();
  // An earlier tap would count as the second half of a double tap.
  await page.waitForTimeout(500);
  await button(page, '确定').click();
  await page.getByText('已加入购物袋').waitFor();
}

test('a cup in the second colour and a tea are sent to a saved address, with postage', async () => {
  const { page, errors } = await visit('3004');
  await put(page, '葡萄');
  await openLink(page, '/pages/index/index?shopId=1&productId=1001');
  await button(page, '加入购物袋').click();
  await button(page, '去结算').click();
  await page.getByText('请选择收货地址').click();
  await button(page, /^海岸公寓/).click();
  // 89 plus 12 for delivery, and 22 for the tea.
  await page.getByText('￥101').waitFor();
  await page.getByText('￥123').waitFor();
  await button(page, '付款').click();
  await button(page, '确认支付').click();
  await page.waitForURL(/code\/code/);
  const [order] = await ordersOf(page);
  const ordered = order?.storeItems?.map(
    (item) => `${item.itemId} ${item.sku_id} ${item.quantity}`,
  );
  expect(ordered).toEqual(['3004 30042 1']);
  expect(errors).toEqual([]);
});

test('two windows together buy no more than a customer may', async () => {
  const { page, errors } = await visit('3022');
  await button(page, '加入购物袋').click();
  const other = await page.context().newPage();
  await other.goto(new URL(goods('3022'), page.url()).href);
  await put(other);
  await sheet(page).getByText('您还可下单1件').waitFor();
  await page.waitForTimeout(500);
  await button(page, '确定').click();
  await button(other, '加入购物袋').click();
  await sheet(other).getByText('您已达上限').waitFor();
  await bagOf(page).click();
  await page.getByText('最多购买2件哦').waitFor();
  expect(errors).toEqual([]);
});
