import type { Page } from 'playwright-core';
import { logIn, newPhone, openApp } from './app';

/** What the keys would act on now, as it is read aloud. */
const focused = (page: Page) =>
  page.evaluate(() => {
    const { activeElement: element } = document;
    return element?.getAttribute('aria-label') ?? element?.textContent ?? '';
  });

/** Goes there by Tab, and answers all that lay on the way. */
async function reach(page: Page, name: RegExp, key = 'Tab') {
  const passed: string[] = [];
  while (!name.test(passed.at(-1) ?? '')) {
    if (passed.length > 60) throw new Error(`${name} is not among ${passed}`);
    await page.keyboard.press(key);
    passed.push(await focused(page));
  }
  return passed;
}

const hasSteps = (page: Page, count: number) =>
  page.waitForFunction((wanted) => history.state.trail.length === wanted, count);
const isAtHome = (page: Page) => page.getByRole('tab', { name: '首页', selected: true }).waitFor();

test('a drink is chosen, and the bag and its offers are opened, by keys alone', async () => {
  const { page, errors } = await openApp('/');
  // Guests get no offers.
  await logIn(page, newPhone());
  await page.waitForURL('**/profile/index');
  await page.goto(new URL('/', page.url()).href);
  await page.getByRole('tab', { name: '点单' }).focus();
  await page.keyboard.press('Enter');
  await page.getByRole('button', { name: /^草莓雪顶.*￥22/ }).waitFor();
  const sheet = (name: string | RegExp) => page.getByRole('dialog', { name });
  const press = async (name: RegExp, key?: string) => {
    const passed = await reach(page, name, key);
    await page.keyboard.press('Enter');
    return passed;
  };

  // Of the menu, Tab finds one row, and arrows all others.
  await reach(page, /^双杯下午茶/);
  await press(/^草莓雪顶/, 'ArrowDown');
  await sheet('草莓雪顶').getByRole('radio').first().waitFor();
  expect(await focused(page)).toBe('草莓雪顶');
  // It waits for the shop, too.
  await page.getByRole('button', { name: '加入购物袋', disabled: false }).waitFor();
  const onSheet = await press(/加入购物袋/);
  expect(onSheet).toEqual(expect.arrayContaining(['分享', '少糖70%']));
  await sheet('草莓雪顶').waitFor({ state: 'detached' });
  expect(await focused(page)).toMatch(/^草莓雪顶/);

  // From each row, Tab leads past all others.
  await page.keyboard.press('ArrowDown');
  const next = await focused(page);
  expect(next).toMatch(/^(?!草莓雪顶).*￥/);
  expect(await reach(page, /^购物袋 ￥22/)).toEqual([
    expect.stringMatching(/^选规格/),
    '购物袋 ￥22',
  ]);
  expect((await reach(page, /￥/, 'Shift+Tab')).at(-1)).toBe(next);

  // Nothing below an open sheet is on the way, however far the customer goes.
  await press(/^购物袋 ￥22/);
  await sheet('购物袋').waitFor();
  for (let time = 0; time < 2; time += 1) {
    expect(await reach(page, /去结算/)).not.toContain('点单');
  }
  await page.keyboard.press('Escape');
  await sheet('购物袋').waitFor({ state: 'detached' });
  expect(await focused(page)).toMatch(/^购物袋 ￥22/);

  await page.getByRole('button', { name: '去换购' }).waitFor();
  await press(/去换购/, 'Shift+Tab');
  await sheet(/换购/).waitFor();
  await hasSteps(page, 3);
  await page.goBack();
  await sheet(/换购/).waitFor({ state: 'detached' });
  expect(page.url()).toMatch(/index\/index/);
  expect(await focused(page)).toMatch(/去换购/);
  await page.goBack();
  await isAtHome(page);
  expect(errors).toEqual([]);
});

test('links open by Enter; arrows lead from one choice to the next, and Space takes it', async () => {
  const { page } = await openApp('/pages/setting/language/index');
  await page.getByRole('radio', { name: '简体中文' }).focus();
  await page.keyboard.press('ArrowUp');
  expect(await focused(page)).toBe('跟随系统');
  await page.keyboard.press('ArrowUp');
  expect(await focused(page)).toBe(await page.getByRole('radio').last().textContent());
  await page.getByRole('radio', { name: 'English' }).focus();
  await page.keyboard.press('Space');
  await page.getByRole('tab', { name: 'Home' }).waitFor();

  await page.goto(new URL('/pages/invoice/invoice_open_log/index', page.url()).href);
  await page.getByRole('link', { name: 'Privacy policy' }).focus();
  await page.keyboard.press('Enter');
  await page.waitForURL(/protocol/);
});

test('a sheet that was open at a reload leaves no step behind', async () => {
  const { page } = await openApp('/');
  await page.getByRole('tab', { name: '点单' }).click();
  const row = page.getByRole('button', { name: /^草莓雪顶/ });
  await row.click();
  await hasSteps(page, 3);
  await page.reload();
  await row.waitFor();
  await hasSteps(page, 2);
  await page.goBack();
  await isAtHome(page);
});
