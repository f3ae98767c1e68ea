import { button, kept, openAsMember, openLink, ordersOf } from './app';

test('Singapore: a card is saved on the gateway’s page, and pays', async () => {
  const { page, errors } = await openAsMember();
  await openLink(page, '/pages/index/index?shopId=81&productId=1001');
  await button(page, '加入购物袋').click();
  await button(page, '去结算').click();
  await button(page, /^支付方式/).click();
  await page.getByText('添加银行卡').click();
  await page.waitForURL('**/card/first_data/index?*');
  await button(page, '添加银行卡').click();
  await button(page, '添加').click();
  const gateway = page.frameLocator('iframe');
  await gateway.getByRole('textbox', { name: '卡号' }).fill('4111222233334444');
  await gateway.getByRole('textbox', { name: '有效期' }).fill('12/30');
  await gateway.getByRole('textbox', { name: '安全码' }).fill('987');
  await gateway.getByRole('button').press('Enter');
  await page.getByText('VISA').or(page.getByText('MASTERCARD')).waitFor();

  await page.goBack();
  await button(page, /^支付方式/).click();
  await page.getByRole('radio', { name: /\*{4}/ }).click();
  await button(page, '付款').click();
  await page.waitForURL('**/first_data/pay/**');
  await page.locator('iframe').waitFor();
  const used = page.url();
  // After a reload, the customer can still pay and go back.
  await page.reload();
  await gateway.getByRole('button').press('Enter');
  await page.waitForURL(/code\/code/);
  expect((await ordersOf(page))[0]?.order_status).toBe('BUYER_PAY');
  // The address of the payment page doesn't work as a link.
  await openLink(page, new URL(used).pathname + new URL(used).search);
  await page.getByText('这里没有进行中的付款').waitFor();
  for (const what of ['calls', 'logs']) {
    expect(JSON.stringify(await kept(what))).not.toContain('4111222233334444');
  }
  expect(errors).toEqual([]);
});
