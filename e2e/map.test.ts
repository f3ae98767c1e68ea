import type { Page } from 'playwright-core';
import { type phone as Phone, positions } from '#/platform/phone';
import { button, openApp, restingPlace } from './app';

/** The simulated phone, as a global variable of the page. */
declare const phone: typeof Phone;

test('the map loads when it is opened, moves with the hand and comes back to the chosen place', async () => {
  const { page, errors } = await openApp('/pages/index/settlement/select_address/index');
  const pin = page.locator('.map-pin');
  /** Allows a difference of one pixel. */
  const near = (place: number) => expect.closeTo(place, -0.5);
  await page.locator('img.leaflet-tile-loaded').first().waitFor();
  const row = page.getByRole('button', { name: /^星河/ }).first();
  await row.click();
  const middle = await restingPlace(pin);

  await page.mouse.move(200, 150);
  await page.mouse.down();
  await page.mouse.move(120, 200, { steps: 5 });
  await page.waitForTimeout(200);
  await page.mouse.up();
  expect(await restingPlace(pin)).toEqual({ x: near(middle.x - 80), y: near(middle.y + 50) });

  await button(page, '回到所选位置').click();
  expect(await restingPlace(pin)).toEqual({ x: near(middle.x), y: near(middle.y) });
  expect(errors).toEqual([]);
});

test('a folded map keeps its place, and a shop on it is chosen by its name', async () => {
  const { page, errors } = await openApp('/pages/index/store/choose_shop/index');
  const houhai = page.locator('button.map-pin[aria-label^="后海地铁店"]');
  await houhai.waitFor();
  await page.mouse.move(200, 250);
  await page.mouse.wheel(0, 150);
  const before = await restingPlace(houhai);
  await button(page, '收起地图').click();
  await button(page, '展开地图').click();
  expect(await restingPlace(houhai)).toEqual(before);

  await houhai.click();
  await page.locator('button.map-bubble', { hasText: '后海地铁店' }).click();
  await page.getByRole('button', { name: '后海地铁店' }).waitFor();
  await page.getByRole('tab', { name: '点单', selected: true }).waitFor();
  expect(errors).toEqual([]);
});

test('a shop that is tapped on the map moves to the top of a long list, also once the list is sorted by distance', async () => {
  const count = 120;
  const lengthen = (page: Page) =>
    page.route('**/closest/shop-list*', async (route) => {
      const response = await route.fetch();
      const { data, ...answer } = await response.json();
      const isPlaceKnown = route.request().url().includes('user_location');
      const shops = Array.from({ length: count }, (_, at) => ({
        ...data[0],
        id: 5000 + at,
        name: `${at}号店`,
        // Rows have different heights.
        address: '海德二道'.repeat(at % 3 ? 1 : 9),
        distance: isPlaceKnown ? (at * 7) % count : at,
      }));
      await route.fulfill({ response, json: { ...answer, data: shops } });
    });
  const { page, errors } = await openApp('/pages/index/store/choose_shop/index', {
    stored: { 'phone.state': { position: null } },
    prepare: lengthen,
  });
  const row = (at: number) => page.locator('[role=button]', { hasText: `${at}号店` }).first();
  const { y: top } = await restingPlace(row(0));
  await page.evaluate((position) => phone.set({ position }), positions.Shenzhen);
  // The second nearest shop.
  await row(103).waitFor();

  for (const at of [69, 50]) {
    await page.locator(`button.map-pin[aria-label^="${at}号店"]`).dispatchEvent('click');
    await row(at).waitFor();
    await page.waitForFunction(
      (shop) => Math.abs((shop.element?.getBoundingClientRect().y ?? 0) - shop.top) < 3,
      { element: await row(at).elementHandle(), top },
    );
  }
  expect(errors).toEqual([]);
});
