import { button, control, openAsMember, openLink, ordersOf } from './app';

test('whoever has drinks brought follows the rider on the map until they are at the door', async () => {
  const { page, errors, phone } = await openAsMember();
  await control('addresses', { phone });
  for (const productId of [1001, 1011]) {
    await openLink(page, `/pages/index/index?shopId=1&productId=${productId}`);
    await button(page, '加入购物袋').click();
  }
  await button(page, '去结算').click();
  await page.getByRole('radio', { name: '外卖' }).click();
  await button(page, /^海岸公寓/).click();
  await button(page, '付款').click();
  await button(page, '确认支付').click();
  await page.waitForURL('**/code/code**');

  const no = (await ordersOf(page))[0]?.no ?? '';
  const moveOn = () => control(`orders/${no}`, { state: 'next' });
  /** The script that only maps need. */
  const hasMap = () =>
    page.evaluate(() =>
      performance.getEntriesByType('resource').some(({ name }) => name.includes('/mapPage-')),
    );
  await openLink(page, `/pages/code/order_detail/index?orderNo=${no}`);
  await page.getByText('门店已接单').waitFor();
  await control(`orders/${no}`, { state: 'DELIVERY_MAKE_COMPLETED' });
  await page.getByText('饮品已做好').waitFor();
  expect(await hasMap()).toBe(false);

  await moveOn();
  await page.reload();
  await button(page, /^骑手正赶往门店/).waitFor();
  expect(await hasMap()).toBe(true);
  await moveOn();
  await button(page, '刷新').click();
  await button(page, /^骑手已到店/).waitFor();
  await moveOn();
  await button(page, '刷新').click();
  // Late in the evening, the date comes before the time.
  await button(page, /^距您\d+m.*预计(\d\d\/\d\d )?\d\d:\d\d送达/s).click();
  await page.getByText('骑手已取餐，正在配送').waitFor();

  // An update doesn't close what the customer has opened.
  await moveOn();
  await page.getByText('已送达', { exact: true }).nth(1).waitFor();
  await page.getByText('配送进度').waitFor();
  await button(page, '关闭').click();
  await page.getByText('订单已送达').waitFor();
  await button(page, '去评价').waitFor();
  expect(await page.locator('.map-bubble').count()).toBe(0);
  expect(errors).toEqual([]);
});
