import { button, control, openAsMember, openLink, ordersOf } from './app';

test('a payment is cancelled, made up for among the orders, and the order is seen moving on, also in a tunnel', async () => {
  const { page, errors } = await openAsMember();
  await openLink(page, '/pages/index/index?shopId=1');
  await page.getByRole('tab', { name: '芝士鲜果茶' }).click();
  await button(page, /选规格|选择/).click();
  await button(page, '加入购物袋').click();
  await button(page, '去结算').click();
  await button(page, '付款').click();
  await button(page, '取消').click();

  await page.waitForURL('**/pages/code/code**');
  await page.getByText('待付款').waitFor();
  await button(page, '去付款').click();
  await button(page, '确认支付').click();
  await page.getByText('待付款').waitFor({ state: 'hidden' });
  const [order, ...others] = await ordersOf(page);
  expect(others).toEqual([]);
  expect(order?.order_status).not.toBe('WAIT_BUYER_PAY');

  await control(`orders/${order?.no}`, { state: 'WAIT_BUYER_CONFIRM_GOODS' });
  await page.getByText('请凭取餐码到店取餐').waitFor();
  const pickupNo = page.getByText(order?.pickup_no ?? '', { exact: true });
  await page.context().setOffline(true);
  await pickupNo.click();
  await page.getByText(/^更新于/).waitFor();
  await pickupNo.last().waitFor();
  // The note doesn't keep anything covered.
  await page.setViewportSize({ width: 375, height: 720 });
  await button(page, '复制').click({ trial: true });
  await page.context().setOffline(false);
  await page.getByText('商品金额').waitFor();
  await button(page, '返回').click();
  await page.getByRole('tab', { name: '点单' }).click();
  await page.getByRole('tab', { name: '芝士鲜果茶' }).waitFor();
  expect(await page.getByRole('button', { name: /^购物袋 ￥/ }).count()).toBe(0);
  expect(errors).toEqual([]);
});

test('the pickup number appears by itself if the connection was lost at the payment', async () => {
  const { page, errors } = await openAsMember();
  await openLink(page, '/pages/index/index?shopId=1&productId=1001');
  await button(page, '加入购物袋').click();
  await button(page, '去结算').click();
  await button(page, '付款').click();
  const phone = page.context();
  const lose = () => phone.setOffline(true);
  await page.route('**/order/orderLists', (route) => lose().then(() => route.abort()), {
    times: 1,
  });
  await button(page, '确认支付').click();
  await page.getByText('网络开小差了').first().waitFor();
  await phone.setOffline(false);
  const [order] = await ordersOf(page);
  await page.getByText(order?.pickup_no ?? '', { exact: true }).waitFor();
  expect(errors).toEqual([]);
});
