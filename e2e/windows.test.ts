import type { Locator, Page } from 'playwright-core';
import { button, openApp, restingPlace } from './app';

/** Waits until the element is in view, with nothing above it, and at least so wide. */
async function seen(target: Locator, least = 1) {
  await target.waitFor();
  const element = await target.elementHandle();
  const isSeen = ({ element, least }: { element: Element | null; least: number }) => {
    const { left = 0, top = 0, width = 0, height = 0 } = element?.getBoundingClientRect() ?? {};
    const shown = document.elementFromPoint(left + width / 2, top + height / 2);
    return width >= least && element?.contains(shown);
  };
  await target.page().waitForFunction(isSeen, { element, least });
}

const row = (page: Page, name: string) => button(page, new RegExp(`^${name} .*￥`));

test('in a split screen, there is room for the options of a drink, the button of food, shops and places', async () => {
  const { page, errors } = await openApp('/pages/index/index', { height: 420 });
  await row(page, '草莓雪顶').click();
  const sheet = page.getByRole('dialog');
  await sheet.getByRole('radio', { name: '标准糖' }).scrollIntoViewIfNeeded();
  await seen(sheet.getByRole('radio', { name: '标准糖' }));
  await seen(sheet.getByText('甜度', { exact: true }));
  await button(page, '关闭').click();

  await page.getByRole('tab', { name: '现烤与甜品' }).click();
  await row(page, '岩盐芝士吐司').click();
  await seen(button(page, '加入购物袋'));

  await page.goto(new URL('/pages/index/store/choose_shop/index', page.url()).href);
  await seen(page.getByText('去点单').first());
  await page.goto(new URL('/pages/index/settlement/select_address/index', page.url()).href);
  await seen(page.getByText('深圳市南山区翠屏路33号', { exact: true }));
  expect(errors).toEqual([]);
});

test('who unfolds and folds their phone sees the same products of the menu', async () => {
  const { page } = await openApp('/pages/index/index', { width: 344, height: 882 });
  await page.getByRole('tab', { name: '气泡茶' }).click();
  const drink = row(page, '柚子气泡茶');
  await seen(drink);
  // The menu glides to the category.
  await restingPlace(drink);
  await page.setViewportSize({ width: 673, height: 841 });
  await seen(drink, 300);
  await page.setViewportSize({ width: 344, height: 882 });
  await seen(drink);
});
