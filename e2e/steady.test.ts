import type { Locator, Page } from 'playwright-core';
import { button, control, openApp, openAsMember, openLink } from './app';

/** Delays the responses to `path`. */
const delay = (page: Page, path: string) =>
  page.route(path, async (route) => {
    await new Promise((resolve) => setTimeout(resolve, 400));
    await route.continue();
  });

const placeOf = async (thing: Locator) => Math.round((await thing.boundingBox())?.y ?? 0);

test('nothing moves away under the finger when the last answers arrive', async () => {
  const { page, phone } = await openAsMember();
  await control('wallets', { phone, gift: 60, password: '135790' });
  for (const path of ['**/notice/*', '**/v2/ads*', '**/cupOption*', '**/prepaid-card/account'])
    await delay(page, path);

  await openLink(page, '/pages/index/index?shopId=1');
  const drink = page.getByText('双杯下午茶').first();
  await drink.click({ trial: true });
  const inMenu = await placeOf(drink);
  await page.waitForTimeout(1000);
  expect(await placeOf(drink)).toBe(inMenu);

  await openLink(page, '/pages/index/index?shopId=1&productId=1022');
  await button(page, '加入购物袋').click();
  await button(page, '去结算').click();
  const note = page.getByText('备注', { exact: true });
  await note.waitFor();
  const inCheckout = await placeOf(note);
  await page.waitForTimeout(1000);
  expect(await placeOf(note)).toBe(inCheckout);
});

test('titles stand at one height, whoever draws the header', async () => {
  const { page } = await openApp();
  const titles = {
    coupon: '优惠券',
    'index/settlement/remark': '订单备注',
    mall_fusion: 'Zolvea百货',
  };
  const heights: number[] = [];
  for (const [path, name] of Object.entries(titles)) {
    await openLink(page, `/pages/${path}/index`);
    const title = page.getByRole('heading', { name, exact: true }).last();
    await title.waitFor();
    const { y = 0, height = 0 } = (await title.boundingBox()) ?? {};
    heights.push(Math.round(y + height / 2));
  }
  expect(new Set(heights).size).toBe(1);
});
