import type { Page } from 'playwright-core';
import { control, logIn, newPhone, openApp, ordersOf, toldTo } from './app';
import { prepareAxe, unreachableOn, violationsOf } from './axe';

/** The name of the focused element, as a screen reader reads it. */
const focused = (page: Page) =>
  page.evaluate(() => {
    const { activeElement: element } = document;
    return element?.getAttribute('aria-label') ?? element?.textContent ?? '';
  });

/** Presses a key until the focus reaches `name`. Returns the names of all elements on the way. */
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
  // Offers are for members only.
  await logIn(page, newPhone());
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

  // Tab stops at one row of the menu. Arrow keys lead to the others.
  await reach(page, /^双杯下午茶/);
  await press(/^草莓雪顶/, 'ArrowDown');
  await sheet('草莓雪顶').getByRole('radio').first().waitFor();
  expect(await focused(page)).toBe('草莓雪顶');
  // The button is disabled until the shop has loaded.
  await page.getByRole('button', { name: '加入购物袋', disabled: false }).waitFor();
  const onSheet = await press(/加入购物袋/);
  expect(onSheet).toEqual(expect.arrayContaining(['分享', '少糖70%']));
  await sheet('草莓雪顶').waitFor({ state: 'detached' });
  expect(await focused(page)).toMatch(/^草莓雪顶/);
  // The bag is drawn after the sheet has gone.
  await page.getByRole('button', { name: /^购物袋 ￥22/ }).waitFor();

  // From any row, Tab skips the other rows.
  await page.keyboard.press('ArrowDown');
  const next = await focused(page);
  expect(next).toMatch(/^(?!草莓雪顶).*￥/);
  expect(await reach(page, /^购物袋 ￥22/)).toEqual([
    expect.stringMatching(/^选规格/),
    '购物袋 ￥22',
  ]);
  expect((await reach(page, /￥/, 'Shift+Tab')).at(-1)).toBe(next);

  // Tab never leaves an open sheet.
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

/** Uses pages by keys and accessible names only, and collects accessibility errors on the way. */
function keysOf(page: Page) {
  const faults: string[] = [];
  const go = async (role: Parameters<Page['getByRole']>[0], name: string | RegExp, key = 'Tab') => {
    const wanted = page.getByRole(role, { name, disabled: false });
    await wanted.first().waitFor();
    const found = wanted.and(page.locator(':focus'));
    for (let steps = 0; !(await found.count()); steps += 1) {
      if (steps > 80) throw new Error(`No key leads to ${name}`);
      await page.keyboard.press(key);
    }
  };
  const press = async (...wanted: Parameters<typeof go>) => {
    await go(...wanted);
    const said = (await violationsOf(page)).filter(({ id }) => id !== 'color-contrast');
    faults.push(...said.map(({ id, html }) => `${id}: ${html}`), ...(await unreachableOn(page)));
    await page.keyboard.press('Enter');
  };
  return { go, press, faults };
}

test('a drink, a cup, a gift card and an invoice are had by keys alone, and each step can be heard', async () => {
  const { page, errors } = await openApp('/', { prepare: prepareAxe });
  const { go, press, faults } = keysOf(page);
  const number = newPhone();
  await logIn(page, number);
  await press('button', /^生日/);
  await go('radio', '2000');
  for (const year of ['1999', '1998', '1997']) {
    await page.keyboard.press('ArrowUp');
    await page.getByRole('radio', { name: year, checked: true }).waitFor();
  }
  const steps: number = await page.evaluate(() => history.state.trail.length);
  await page.keyboard.press('Escape');
  // The history step of the closing sheet would cancel the navigation to the next page.
  await hasSteps(page, steps - 1);

  await control('addresses', { phone: number });
  const open = (path: string) => page.goto(new URL(path, page.url()).href);
  const pay = async () => {
    await press('button', '确认支付');
    await page.waitForURL(/code\/code/);
  };

  await open('/pages/index/index?shopId=1&productId=1001');
  await press('button', '加入购物袋');
  await press('button', '去结算', 'Shift+Tab');
  await press('button', /^(可预约其他|请选择)时间/);
  await press('tab', /^\d+月/);
  await press('radio', /^\d\d:\d\d/);
  await press('button', /^支付方式/);
  await press('radio', '支付宝');
  await press('button', '付款');
  await pay();

  await open('/');
  await press('tab', '百货');
  await press('link', '杯壶');
  await press('link', /^随行杯/);
  await press('button', '立即购买');
  await press('radio', '墨黑');
  await press('button', '确定');
  await press('link', '请选择收货地址');
  await press('button', /^海岸公寓/);
  await press('button', '付款');
  await pay();
  expect(await ordersOf(page)).toHaveLength(2);

  await open('/');
  await press('button', '礼品卡');
  await press('link', '草莓生日');
  await press('radio', /^￥110/);
  await press('button', /^立即购买/);
  await press('button', '确认支付');
  await press('button', '送给好友');
  await go('textbox', '留下祝福');
  await page.keyboard.type('生日快乐');
  await press('button', '写好了');
  await press('button', '送给TA');
  await press('button', '发送');
  await page.waitForURL(/purchase_detail/);
  await page
    .getByRole('button', { name: /^立即购买/ })
    .and(page.locator(':focus'))
    .waitFor();

  await control('orders/many', { phone: number, count: 2 });
  await open('/pages/invoice/invoice_assistant/index');
  await press('button', /^饮品订单开票/);
  await go('checkbox', /￥/);
  await page.keyboard.press('Space');
  await press('button', '下一步');
  await press('radio', '个人');
  await go('textbox', '发票抬头');
  await page.keyboard.type('李梅');
  await go('textbox', '电子邮箱');
  await page.keyboard.type('lin@work.example');
  await press('button', '提交');
  // The button of this sheet has the same name.
  await page.getByRole('dialog').and(page.locator(':focus-within')).waitFor();
  await press('button', '提交');
  await page.waitForURL(/open_invoice_success/);
  const { records } = await toldTo(page, '/api/service-order/vip/invoice/history');
  expect(records).toHaveLength(1);
  expect(faults).toEqual([]);
  expect(errors).toEqual([]);
});

test('links open by Enter, and keep the focus; arrows lead from one choice to the next, and Space takes it', async () => {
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
  const link = page.getByRole('link', { name: 'Privacy policy' });
  await link.focus();
  await page.keyboard.press('Enter');
  await page.waitForURL(/protocol/);
  await page.goBack();
  await link.and(page.locator(':focus')).waitFor();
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
