import type { Page } from 'playwright-core';
import { button, control, logIn, newPhone, openApp, openLink, ordersOf } from './app';

/** Of a drink that was picked up. */
async function haveOrder(page: Page) {
  await logIn(page, newPhone());
  await openLink(page, '/pages/index/index?shopId=1&productId=1001');
  await button(page, '加入购物袋').click();
  await button(page, '去结算').click();
  await button(page, '付款').click();
  await button(page, '确认支付').click();
  await page.waitForURL(/code\/code/);
  const [order] = await ordersOf(page);
  if (!order) throw new Error('There is no order');
  await control(`orders/${order.no}`, { state: 'TRADE_CLOSED' });
  return order;
}

async function addPhoto(page: Page) {
  await button(page, /^添加图片/).click();
  const chooser = page.waitForEvent('filechooser');
  await button(page, '从相册选择').click();
  const photo = { name: 'cup.png', mimeType: 'image/png', buffer: await page.screenshot() };
  await (await chooser).setFiles([photo]);
}

test('a drink is rated with a photo, and the shop replies', async () => {
  const { page, errors } = await openApp();
  const { id, no } = await haveOrder(page);
  const order = `orderId=${id}&shopName=${encodeURIComponent('海岸公园店')}&isTakeaway=false`;
  await openLink(page, `/pages/code/evaluation/index?${order}`);
  const taste = page.getByRole('radiogroup', { name: '口味' });
  await taste.getByRole('radio', { name: '超赞' }).click();
  await page.getByRole('checkbox', { name: '清爽解渴' }).click();
  await page.getByRole('textbox', { name: /^说说饮品/ }).fill('草莓很新鲜');
  await addPhoto(page);
  await button(page, '添加图片 1/3').waitFor();
  await button(page, '提交评价').dblclick();
  await page.getByText('感谢您的评价').waitFor();

  await control(`comments/${no}`, { text: '草莓是今早到的' });
  await openLink(page, `/pages/code/evaluation/detail/index?${order}`);
  await page.getByText('“清爽解渴”').waitFor();
  await page.getByText('草莓很新鲜').waitFor();
  await page.getByText('“草莓是今早到的”').waitFor();
  // It was taken of the window.
  await page.waitForFunction(() =>
    [...document.images].some(
      (image) => image.src.includes('/uploads/') && image.naturalWidth === 375,
    ),
  );
  expect(errors).toEqual([]);
});
