import type { Page } from 'playwright-core';
import { localStorageKeys } from '#/config/names';
import type { phone as Phone } from '#/platform/phone';
import { button, openApp, openLink, slowDown } from './app';

/** The simulated phone, as a global variable of the page. */
declare const phone: typeof Phone;

test('the five tabs open, each at its address', async () => {
  const { page, errors } = await openApp();
  const tabs = [
    ['首页', 'home/home'],
    ['点单', 'index/index'],
    ['百货', 'mall_fusion/index'],
    ['订单', 'code/code'],
    ['我的', 'my/index'],
  ];
  for (const [name = '', path] of tabs) {
    const tab = page.getByRole('tab', { name, exact: true });
    await tab.click();
    await page.waitForURL(`**/pages/${path}`);
    expect(await tab.getAttribute('aria-selected')).toBe('true');
    if (!['百货', '订单'].includes(name)) continue;
    // These tabs ask guests to log in.
    await page.getByRole('dialog').waitFor();
    await page.keyboard.press('Escape');
  }
  expect(errors).toEqual([]);
});

test('what moves away under the finger is pressed all the same, and what the finger slides off is not', async () => {
  const { page } = await openApp();
  const tab = page.getByRole('tab', { name: '点单', exact: true });
  const { x = 0, y = 0 } = (await tab.boundingBox()) ?? {};
  const press = async (release: () => Promise<unknown>) => {
    await page.mouse.move(x + 20, y + 20);
    await page.mouse.down();
    await release();
    await page.mouse.up();
  };
  await press(() => page.mouse.move(x + 20, y - 100));
  expect(await tab.getAttribute('aria-selected')).toBe('false');
  await press(() => tab.evaluate((element) => element.style.setProperty('margin-top', '-200px')));
  await page.waitForURL('**/pages/index/index');
});

test('an English browser meets an English app, with a shop nearby', async () => {
  const { page, errors } = await openApp('/', { locale: 'en-GB' });
  await page.getByRole('tab', { name: 'Menu' }).click();
  await page.getByRole('button', { name: 'Orchard Road' }).waitFor();
  await page.getByText(/^\d+m away$/).waitFor();
  expect(await page.locator('html').getAttribute('lang')).toBe('en-US');
  expect(errors).toEqual([]);
});

test('a shop on the mainland speaks Chinese, also after a reload, but only there', async () => {
  const { page, errors } = await openApp('/pages/index/index?shopId=1', { locale: 'en-GB' });
  const menu = page.getByRole('tab', { name: '点单' });
  await menu.waitFor();
  await page.reload();
  await menu.waitFor();
  const next = await page.context().newPage();
  await next.goto(new URL('/', page.url()).href);
  await next.getByRole('tab', { name: 'Home' }).waitFor();
  expect(errors).toEqual([]);
});

test('reload, back and a pasted address show the page they name', async () => {
  const { page, errors } = await openApp();
  await page.getByRole('tab').first().waitFor();
  await openLink(page, '/pages/webview/index?title=%E8%8C%B6');
  const title = page.getByRole('heading', { name: '茶' });
  await title.waitFor();
  await page.reload();
  await title.waitFor();
  await page.goBack();
  await page.getByRole('tab').first().waitFor();
  expect(await title.isVisible()).toBe(false);

  await page.goto(new URL('/pages/webview/index?title=100%', page.url()).href);
  await page.getByRole('heading', { name: '100%' }).waitFor();
  await page.getByRole('button', { name: '返回' }).click();
  await page.waitForURL('**/pages/home/home');
  await page.goto(new URL('/pages/nowhere/index?a=%zz', page.url()).href);
  await page.waitForURL('**/pages/home/home');
  expect(errors).toEqual([]);
});

test('a page of another site can’t reach into the app', async () => {
  const site = encodeURIComponent('data:text/html,x');
  const { page } = await openApp(`/pages/webview/index?title=x&url=${site}`);
  await page.getByText('出了点问题，请重试').waitFor();
  expect(await page.locator('iframe').count()).toBe(0);

  const own = encodeURIComponent(new URL('/control/logs', page.url()).href);
  await page.goto(new URL(`/pages/webview/index?url=${own}`, page.url()).href);
  await page.locator('iframe').waitFor();
  expect(await page.locator('iframe').getAttribute('sandbox')).not.toContain('same-origin');
});

test('without its server the app still starts', async () => {
  const { page, errors } = await openApp('/', {
    // Pictures are left alone: the browser may wait forever for one that was refused.
    prepare: (page) =>
      page.route('**/zlv-static/**/*.json*', (route) => route.abort(), { times: 3 }),
  });
  await page.getByRole('tab').first().waitFor();
  expect(errors).toEqual([]);
});

/** Ways in which the browser storage can be unusable. Each function gets the app's storage keys. */
const memories: Record<string, (keys: string[]) => void> = {
  blocked: () => {
    const get = () => {
      throw new DOMException('Access is denied', 'SecurityError');
    };
    for (const name of ['localStorage', 'sessionStorage'])
      Object.defineProperty(globalThis, name, { get });
  },
  'of another shape': (keys) => {
    for (const key of keys) localStorage.setItem(key, '{"a":1}');
  },
  'full of lists of nothing': (keys) => {
    for (const key of keys) localStorage.setItem(key, '[null]');
  },
};

test.each(Object.entries(memories))('the menu opens with a memory that is %s', async (_, spoil) => {
  const { page, errors } = await openApp('/', {
    fresh: true,
    locale: 'en-GB',
    prepare: (opened) =>
      opened.addInitScript(spoil, [...Object.values(localStorageKeys), 'langPack_prod_en-US']),
  });
  await button(page, /^Agree/).click();
  await page.getByRole('tab', { name: 'Menu' }).click();
  await page.getByRole('button', { name: 'Orchard Road' }).waitFor();
  await page.getByText(/^\$\d/).first().waitFor();
  expect(errors).toEqual([]);
});

/** Aborts the first `times` requests to an address. */
async function breakOff(page: Page, address: string, times: number) {
  let left = times;
  await page.route(address, (route) => {
    left -= 1;
    return left < 0 ? route.continue() : route.abort();
  });
}

test('a first start on 2G leads to the menu, although no texts can be downloaded', async () => {
  const { page, errors } = await openApp('/', {
    locale: 'en-GB',
    prepare: async (opened) => {
      await slowDown(opened, '2G');
      // Phones have the scripts already. What the journey itself fetches isn't slowed down.
      await opened.route(/\/(_expo|assets|img)\//, async (route) =>
        route.fulfill({ response: await route.fetch() }),
      );
      await opened.route('**/lang/**', () => {});
    },
  });
  await page.getByRole('tab', { name: 'Menu' }).click();
  await page.getByRole('button', { name: 'Orchard Road' }).waitFor();
  await page.getByText(/^\$\d/).first().waitFor();
  expect(errors).toEqual([]);
});

test('texts that can’t be renewed stay, also when the server says nothing', async () => {
  const { page } = await openApp('/', { locale: 'en-GB' });
  const home = page.getByRole('tab', { name: 'Home' });
  await home.waitFor();
  // The texts are stored as soon as their hash is.
  await page.waitForFunction(() => localStorage.getItem('langPackprodhashKey_en-US'));
  await page.route('**/lang/**', () => {});
  await page.reload();
  await home.waitFor();
});

test('an app that can’t be downloaded says so, and can be asked for again', async () => {
  const { page } = await openApp('/', {
    locale: 'en-GB',
    prepare: (opened) => breakOff(opened, '**/web/index-*.js', 1),
  });
  await button(page, 'Reload').click();
  await page.getByRole('tab', { name: 'Home' }).waitFor();
});

test('a wide window shows the phone and its panel', async () => {
  const { page } = await openApp('/pages/my/index', { width: 1280, height: 900 });
  const app = page.frameLocator('iframe');
  await app.getByRole('tab').first().waitFor();
  await page
    .getByRole('textbox', { name: 'Open link' })
    .fill('https://a/pages/webview/index?title=tea');
  await page.getByRole('button', { name: 'Open', exact: true }).click();
  await app.getByRole('heading', { name: 'tea' }).waitFor();
  await page.waitForURL('**/pages/webview/index?title=tea');
  await page.getByRole('button', { name: 'Back key' }).click();
  await page.waitForURL('**/pages/my/index');

  await page.getByRole('radiogroup', { name: 'SIM' }).getByRole('radio', { name: 'Japan' }).click();
  await page.getByRole('button', { name: 'Restart app' }).click();
  await app.getByRole('tab', { name: 'ホーム' }).waitFor();
  // This notification opens a tab like a page, which works but is reported as an error.
  await page.frames()[1]?.evaluate(() => {
    const extras = { msgType: 0, isRefund: 0 };
    phone.emit('push', { notificationEventType: 'notificationOpened', extras });
  });
  await page.waitForURL('**/pages/code/code');
  await page.getByText('adapter/navigate').first().waitFor();

  // The back key first closes the sheet, then the page.
  await page.getByRole('button', { name: 'Share sheet' }).click();
  await app.getByRole('button', { name: '分享按钮1' }).click();
  const sheet = app.getByRole('button', { name: 'モーメンツ' });
  await sheet.waitFor();
  await page.getByRole('button', { name: 'Back key' }).click();
  await sheet.waitFor({ state: 'detached' });
  await page.waitForURL('**/pages/share/index');
  await page.getByRole('button', { name: 'Back key' }).click();
  await page.waitForURL('**/pages/code/code');
});
