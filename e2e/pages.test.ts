import type { Page } from 'playwright-core';
import { button, logIn, newPhone, openApp, openAsMember, openLink, slowDown } from './app';

async function openSettings(page: Page) {
  await page.getByRole('tab', { name: '我的' }).click();
  await button(page, '设置').click();
  await page.waitForURL('**/setting/index');
}

test('after a reload on a slow line the page on top answers, and both ways back are one', async () => {
  const { page, errors } = await openApp();
  await logIn(page, newPhone());
  await button(page, '返回').click();
  await page.waitForURL('**/my/index');
  await openSettings(page);
  await button(page, /^关于/).click();
  await page.waitForURL('**/about/index');

  await slowDown(page);
  await page.reload({ waitUntil: 'commit' });
  await button(page, /官网/).click();
  await page.waitForURL('**/webview/index**');
  await button(page, '返回').click();
  await page.waitForURL('**/about/index');
  await button(page, '返回').click();
  await page.waitForURL('**/setting/index');
  await page.goForward();
  await page.waitForURL('**/about/index');
  await page.goBack();
  await page.waitForURL('**/setting/index');
  await page.goBack();
  await page.waitForURL('**/my/index');
  expect(errors).toEqual([]);
});

test('each visit to a tab is a step of the browser', async () => {
  const { page, errors } = await openApp();
  // The browser's history follows a moment after the visit. These tabs open no dialogs,
  // which would be steps, too.
  for (const [name, path] of [
    ['点单', 'index/index'],
    ['首页', 'home/home'],
    ['我的', 'my/index'],
  ]) {
    await page.getByRole('tab', { name }).click();
    await page.waitForURL(`**/pages/${path}`);
  }
  for (const path of ['home/home', 'index/index', 'home/home']) {
    await page.goBack();
    await page.waitForURL(`**/pages/${path}`);
  }
  expect(await page.getByRole('tab', { name: '首页' }).getAttribute('aria-selected')).toBe('true');
  expect(errors).toEqual([]);
});

test('a link to the menu that is in view opens the shop that it names', async () => {
  const { page, errors } = await openApp('/pages/index/index');
  await button(page, '海岸公园店').waitFor();
  await openLink(page, '/pages/index/index?shopId=3');
  await button(page, '科技园南店').waitFor();
  expect(errors).toEqual([]);
});

test('a step back closes a question or a picker, the next one leaves the page', async () => {
  const { page, errors } = await openApp('/pages/index/index');
  // The browser's history follows a moment after a question or picker has opened.
  const stepBack = async () => {
    await page.waitForFunction(() => history.state.trail.at(-1).startsWith('layer'));
    await page.goBack();
  };
  await button(page, '海岸公园店').click();
  await button(page, /^科技园南店/).click();
  // The app asks because the shop is more than a kilometre away.
  const question = page.getByRole('alertdialog');
  await question.waitFor();
  await stepBack();
  await question.waitFor({ state: 'detached' });
  await button(page, /^科技园南店/).waitFor();
  await page.goBack();
  await page.waitForURL('**/pages/index/index');

  await logIn(page, newPhone());
  // Questions also work on the first page after a start.
  await page.reload();
  await button(page, /^手机号/).click();
  await question.waitFor();
  await stepBack();
  await question.waitFor({ state: 'detached' });
  await button(page, /^生日/).click();
  await button(page, '确认').waitFor();
  await stepBack();
  await button(page, '确认').waitFor({ state: 'detached' });
  await button(page, /^生日/).waitFor();
  await page.goBack();
  await page.waitForURL('**/my/index');
  expect(errors).toEqual([]);
});

test('a newcomer who comes by a link is where it leads once they have agreed', async () => {
  const { page, errors } = await openApp('/pages/index/index', { fresh: true });
  await button(page, '同意').waitFor();
  await openLink(page, '/pages/my/index');
  await button(page, '同意').click();
  await page.waitForURL('**/pages/my/index');
  await page.getByRole('tab', { name: '点单' }).click();
  await page.waitForURL('**/pages/index/index');
  expect(errors).toEqual([]);
});

test('a page that can’t be downloaded says so, leads back, and comes with a later try', async () => {
  const { page } = await openApp('/pages/my/index');
  await page.getByRole('tab').first().waitFor();
  const connect = (isOnline: boolean) => page.context().setOffline(!isOnline);
  await connect(false);
  await openLink(page, '/pages/login/login_rn/login_phone');
  await page.getByText('网络开小差了').waitFor();
  // Its picture must not need a connection. Browsers add the element once it has loaded.
  await page.locator('img[src^="data:image"]').waitFor({ state: 'attached' });
  const retry = button(page, '重新加载');
  await retry.click();
  await retry.waitFor();
  await button(page, '返回').waitFor();
  await connect(true);
  await retry.click();
  await page.getByRole('textbox', { name: '请输入手机号' }).waitFor();
  await button(page, '返回').click();
  await page.waitForURL('**/my/index');
});

test('the member code can be left without a connection, too', async () => {
  const { page } = await openAsMember();
  const leave = async () => {
    await button(page, '返回').click();
    await page.waitForURL((address) => !address.pathname.includes('member_code'));
  };
  await openLink(page, '/pages/member/member_code/index');
  await page.getByText('出示此码').waitFor();
  await leave();
  await page.context().setOffline(true);
  await openLink(page, '/pages/member/member_code/index');
  await button(page, '重试').waitFor();
  await leave();
});

test('the main button of every box over the first pages can be pressed', async () => {
  const { page, errors } = await openApp('/', { fresh: true });
  /** Replaces the next response to this customer. */
  const answer = (call: string, json: object) =>
    page.route(`**/${call}*`, (route) => route.fulfill({ json }), { times: 1 });
  const version = { versionCode: '99.0.0', forceUpdate: true, title: '新版本', md5: 'x', url: '' };
  await answer('app/version', { code: 0, data: { version } });
  await button(page, '同意').click();
  await button(page, '立即更新').click();
  await page.getByText('更新中').waitFor();

  await page.reload();
  await logIn(page, newPhone());
  await answer('event/1', { code: 1251 });
  await page.goto(new URL('/pages/index/index', page.url()).href);
  await page.getByRole('dialog').getByRole('checkbox').click();
  await button(page, '我已了解').click();
  await page.getByRole('tab', { name: '点单' }).waitFor();

  await button(page, '拼单').click();
  await button(page, '发起拼单').click();
  await page.waitForURL('**/party/party**');
  expect(errors).toEqual([]);
});

test('a document that the browser lays out late is there to its end', async () => {
  const { page, errors } = await openAsMember();
  await page.addInitScript(() => {
    if (window === top) return;
    addEventListener('DOMContentLoaded', () => {
      const { style } = document.documentElement;
      style.display = 'none';
      setTimeout(() => {
        style.display = '';
      }, 300);
    });
  });
  await page.goto(new URL('/pages/protocol/privacy', page.url()).href);
  const last = page.frameLocator('iframe').locator('p').last();
  await last.waitFor();
  const frame = page.locator('iframe');
  await page.waitForFunction(() => document.querySelector('iframe')?.offsetHeight !== 600);
  const end = await last.evaluate((element) => element.getBoundingClientRect().bottom);
  expect(await frame.evaluate((element) => element.clientHeight)).toBeGreaterThanOrEqual(end);
  expect(errors).toEqual([]);
});
