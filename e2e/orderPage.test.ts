import { button, control, openAsMember, openLink, ordersOf } from './app';

test('a customer pays for a drink, and sees it get ready until they have it', async () => {
  const { page, errors } = await openAsMember();
  await openLink(page, '/pages/index/index?shopId=1');
  await page.getByRole('tab', { name: '现烤与甜品' }).click();
  await page.getByRole('button', { name: /^加一/ }).first().click();
  await button(page, '去结算').click();
  await button(page, '付款').click();
  await button(page, '取消').click();
  await page.waitForURL('**/code/code**');

  const no = (await ordersOf(page))[0]?.no ?? '';
  const bringTo = (state: string) => control(`orders/${no}`, { state });
  await openLink(page, `/pages/code/order_detail/index?orderNo=${no}`);
  await page.getByText('等待付款').waitFor();
  await button(page, '去付款').click();
  await button(page, '确认支付').click();
  await page.getByText('取餐码').first().waitFor();
  await bringTo('WAIT_SELLER_SEND_GOODS');
  await button(page, '催单').waitFor();
  await bringTo('WAIT_BUYER_CONFIRM_GOODS');
  await button(page, '确认取餐').click();
  await button(page, '去评价').waitFor();
  expect(errors).toEqual([]);
});
