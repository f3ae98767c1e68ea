import { setTimeout } from 'node:timers/promises';
import type { Locator, Page } from 'playwright-core';
import { eventually, openApp, openAsMember, openLink, tapTwice } from './app';

/** Texts of the menu's rows that lack a part of a line, or lie below their row. */
const cutTexts = (page: Page) =>
  page.getByRole('listitem').evaluateAll((rows) =>
    rows.flatMap((row) => {
      const end = row.getBoundingClientRect().bottom;
      return [...row.querySelectorAll('div')]
        .filter(({ children, textContent }) => !children.length && textContent)
        .filter((text) => {
          const { height, bottom } = text.getBoundingClientRect();
          const lines = height / Number.parseFloat(getComputedStyle(text).lineHeight);
          return Math.abs(lines - Math.max(1, Math.round(lines))) > 0.1 || bottom > end + 1;
        })
        .map(({ textContent }) => textContent);
    }),
  );

test('the menu of another shop begins at its top, and a search hides the bag', async () => {
  const { page, errors } = await openApp('/pages/index/index?shopId=3');
  const button = (name: string | RegExp) => page.getByRole('button', { name });
  const heading = page.getByRole('heading', { name: '超值组合' });
  const topOfMenu = async () => (await heading.boundingBox())?.y ?? 0;

  await heading.waitFor();
  const top = await topOfMenu();
  await page.mouse.move(250, 600);
  await page.mouse.wheel(0, 40);
  await page.waitForTimeout(500);
  // The banner scrolls with the menu and doesn't collapse.
  expect(await topOfMenu()).toBeCloseTo(top - 40);

  await page.getByRole('tab', { name: '现烤与甜品' }).click();
  await button(/^加一/).first().click();
  await button('科技园南店').click();
  await button(/^海岸公园店.*去点单/).click();
  await button('海岸公园店').waitFor();
  await heading.waitFor();
  // The menu of the other shop may stay a moment longer.
  await eventually(async () => expect(await topOfMenu()).toBe(top));

  const checkout = button('去结算');
  await checkout.click({ trial: true });
  await button('搜索商品').click();
  await page.getByRole('searchbox').waitFor();
  await page.locator('[inert] button', { hasText: '去结算' }).waitFor({ state: 'attached' });
  await page.keyboard.press('Escape');
  await checkout.click({ trial: true });
  expect(errors).toEqual([]);
});

test('only the search and the shop stay while the list moves, and each category comes right below them', async () => {
  const { page, errors } = await openApp('/pages/index/index?shopId=1');
  const placeOf = async (thing: Locator) => Math.round((await thing.boundingBox())?.y ?? 0);
  const categories = page.getByRole('tablist').first();
  const tabs = categories.getByRole('tab');
  await tabs.nth(5).waitFor();
  // Some labels continue with an offer.
  const names = await tabs.evaluateAll((all) =>
    all.map((tab) => String(tab.getAttribute('aria-label')?.split(' ')[0])),
  );
  const shop = page.getByRole('button', { name: '海岸公园店' });
  const more = page.getByRole('button', { name: '更多' });
  await more.click({ trial: true });
  const before = [await placeOf(shop), await placeOf(more)];

  for (const index of [names.length - 1, 0, 3]) {
    await tabs.nth(index).click();
    const heading = page.getByRole('heading', { name: names[index], exact: true });
    await eventually(async () => expect(await placeOf(heading)).toBe(await placeOf(categories)));
  }
  expect(await placeOf(categories)).toBeLessThan(Number(before[1]));
  expect(await placeOf(shop)).toBe(before[0]);
  // The tapped category stays marked for two seconds. After that, scrolling marks the category in view.
  await setTimeout(2500);
  await page.mouse.move(250, 600);
  await page.mouse.wheel(0, -10_000);
  await page.getByRole('tab', { name: names[0], selected: true }).waitFor();
  expect([await placeOf(shop), await placeOf(more)]).toEqual(before);
  expect(await cutTexts(page)).toEqual([]);
  expect(errors).toEqual([]);
});

test('a drink whose details fail is asked for again; two quick taps add it once, and press nothing beneath', async () => {
  const { page, errors } = await openApp('/pages/index/index?shopId=1&productId=1022');
  const button = (name: string | RegExp) => page.getByRole('button', { name });
  await page.route('**/shop/product-info*', (route) => route.abort(), { times: 2 });
  for (let time = 0; time < 2; time += 1) await button('重新加载').click();
  const title = page.getByRole('heading', { name: '手打柠檬茶' });
  await tapTwice(button('加入购物袋'));
  await title.waitFor({ state: 'detached' });
  await button(/^购物袋 ￥16$/).waitFor();
  await expect(page.getByRole('dialog').count()).resolves.toBe(0);
  expect(errors).toEqual([]);
});

test('in a tunnel, the menu and the bag stay when their tab is entered again, and come up to date after it', async () => {
  const { page, errors } = await openAsMember();
  await openLink(page, '/pages/index/index?shopId=1&productId=1022');
  const button = (name: string | RegExp) => page.getByRole('button', { name });
  const tab = (name: string) => page.getByRole('tab', { name });
  await button('加入购物袋').click();
  const bag = button(/^购物袋 ￥16$/);
  await bag.waitFor();
  await tab('首页').click();
  await button(/^自取/).waitFor();

  await page.context().setOffline(true);
  await tab('点单').click();
  const note = button('连接中断，内容可能不是最新');
  await note.getByText(/^更新于\d\d:\d\d$/).waitFor();
  await bag.click({ trial: true });
  await tab('现烤与甜品').click();
  await button(/^加一/).first().click({ trial: true });
  await button('去结算').click();
  await page.getByText('暂时无法核对价格').waitFor();

  const update = page.waitForResponse(/shop\/categories/);
  await page.context().setOffline(false);
  await update;
  await note.waitFor({ state: 'detached' });
  await bag.click({ trial: true });
  expect(errors).toEqual([]);
});
