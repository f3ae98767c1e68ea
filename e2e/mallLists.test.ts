import type { Page } from 'playwright-core';
import { control, openAsMember, openLink } from './app';

afterAll(() => control('goods', { count: 46 }));

/** The first goods below the header and the tabs, and their position. */
const placeOf = (page: Page) =>
  page.getByRole('link').evaluateAll((cards) => {
    const places = cards
      .filter((card) => card.checkVisibility())
      .map((card) => ({
        name: card.textContent ?? '',
        top: Math.round(card.getBoundingClientRect().top),
      }));
    return places.find(({ top }) => top > 110);
  });

test('who looks at goods far down a list finds them there again, also after a reload', async () => {
  await control('goods', { count: 1000 });
  const { page, errors } = await openAsMember();
  await openLink(page, '/pages/mall_fusion/category_detail/index?categoryId=31');
  await page.getByRole('radio', { name: '价格' }).click();
  await page.getByRole('link').first().getByText('茶叶马克杯').waitFor();

  // The first response has ten goods.
  await page.mouse.move(180, 500);
  await page.mouse.wheel(0, 1800);
  await page.getByRole('link').nth(12).waitFor();
  await page.waitForTimeout(300);
  const place = await placeOf(page);
  const card = page.getByRole('link').filter({ hasText: place?.name });
  await card.click();
  await page.waitForURL(/product_detail/);
  await page.goBack();
  await card.waitFor();
  expect(await placeOf(page)).toEqual(place);

  // After a reload, the pages below the current one are created when the customer returns to them.
  await card.click();
  await page.waitForURL(/product_detail/);
  await page.reload();
  await page.goBack();
  await card.waitFor();
  const { y = 0 } = (await card.boundingBox()) ?? {};
  expect(y > 100 && y < 812).toBe(true);
  expect(await page.getByRole('radio', { name: '价格从低到高' }).isChecked()).toBe(true);
  expect(errors).toEqual([]);
});
