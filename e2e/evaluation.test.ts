import type { Page } from 'playwright-core';
import { button, control, logIn, newPhone, openApp, openLink, ordersOf, tapTwice } from './app';

/** Opens the review page of a drink that was picked up. */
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

const place = 'Exif\0\0taken at 22.5, 113.9';

/** A photo file as phones write it, with metadata before the image data. */
async function takePhoto(page: Page) {
  const photo = await page.screenshot({ scale: 'css', type: 'jpeg' });
  const head = Buffer.from([0xff, 0xe1, 0, place.length + 2]);
  return Buffer.concat([photo.subarray(0, 2), head, Buffer.from(place), photo.subarray(2)]);
}

async function addPhoto(page: Page) {
  await button(page, /^添加图片/).click();
  const chooser = page.waitForEvent('filechooser');
  await button(page, '从相册选择').click();
  const photo = { name: 'cup.jpg', mimeType: 'image/jpeg', buffer: await takePhoto(page) };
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
  await tapTwice(button(page, '提交评价'));
  await page.getByText('感谢您的评价').waitFor();

  await control(`comments/${no}`, { text: '草莓是今早到的' });
  await openLink(page, `/pages/code/evaluation/detail/index?${order}`);
  await page.getByText('“清爽解渴”').waitFor();
  await page.getByText('草莓很新鲜').waitFor();
  await page.getByText('“草莓是今早到的”').waitFor();
  // The photo is a picture of this window, which is 390 wide.
  const shown = await page.waitForFunction(
    () =>
      [...document.images].find(
        (image) => image.src.includes('/uploads/') && image.naturalWidth === 390,
      )?.src,
  );
  const photo = await page.request.get((await shown.jsonValue()) ?? '');
  expect((await photo.body()).includes('taken at')).toBe(false);
  expect(errors).toEqual([]);
});
