import { randomInt } from 'node:crypto';
import { setTimeout } from 'node:timers/promises';
import { type Browser, chromium, type Locator, type Page } from 'playwright-core';
import { itemIn } from '#/api/records/mall';
import type { OrderRecord } from '#/api/records/order';
import { localStorageKeys } from '#/config/names';
import type { phone as Phone } from '#/platform/phone';
import { mallEntry } from '#/rules/bag/mallEntry';
import type { TextMessage } from '../server/world/world';

/** The simulated phone, as a global variable of the page. */
declare const phone: typeof Phone;

/** Only ends journeys that hang. Even slow machines need a tenth of it. */
jest.setTimeout(15 * 60_000);

/** Milliseconds to wait for one thing. Shorter than the limit of a test, so that the error names what was missing. */
const patience = 3 * 60_000;

/** Repeats expectations until they are met. If they never are, the last failure ends the test. */
export async function eventually(expectations: () => unknown) {
  const end = Date.now() + patience;
  for (;;) {
    try {
      return await expectations();
    } catch (failure) {
      if (Date.now() > end) throw failure;
    }
    await setTimeout(100);
  }
}

/** Features of the browser that disturb journeys. Browsers ignore names that they don't know. */
const disabledFeatures = [
  // Frames that move to a process of their own may stay blank in an automated browser.
  'IsolateSandboxedIframes',
  // The address bar's suggestions load a page of their own in every window. It costs more time than the app.
  'WebUIOmniboxPopup',
  'WebUIOmniboxAimPopup',
];

let browser: Browser;

beforeAll(async () => {
  browser = await chromium.launch({
    executablePath: process.env.CHROME || 'chromium',
    args: [
      `--disable-features=${disabledFeatures}`,
      // Pages are too short-lived for compilers that optimize.
      '--js-flags=--no-opt --no-maglev',
    ],
  });
});

afterEach(async () => {
  for (const context of browser.contexts()) {
    // A page may still be sending a request that its journey handles.
    for (const routed of [context, ...context.pages()])
      await routed.unrouteAll({ behavior: 'ignoreErrors' });
    await context.close();
  }
});

afterAll(() => browser?.close());

/** `npm test` serves the app and sets its address. By default, journeys use what `npm start` serves. */
const served = process.env.APP_ADDRESS || 'http://localhost:3000';
/** The numeric address saves `route.fetch` seconds of looking for an IPv6 address of "localhost". */
const address = served.replace('//localhost:', '//127.0.0.1:');

export interface Opened {
  page: Page;
  /** Uncaught errors of the page. */
  errors: string[];
}

/** The browser storage of a customer who has accepted the agreements. */
const storageWith = (records: Record<string, unknown>) => ({
  cookies: [],
  origins: [
    {
      origin: address,
      localStorage: Object.entries({ agreePortocol: true, ...records }).map(([name, value]) => ({
        name,
        value: JSON.stringify(value),
      })),
    },
  ],
});

interface Options {
  width?: number;
  height?: number;
  fresh?: boolean;
  /** Language of the browser. */
  locale?: string;
  /** Records that an earlier visit has stored. */
  stored?: Record<string, unknown>;
  /** Runs before anything is loaded. */
  prepare?: (page: Page) => Promise<unknown>;
}

/** Opens the app in a new browser profile. If it is `fresh`, the app first asks to accept its agreements. */
export async function openApp(
  path = '/',
  {
    width = 390,
    height = 844,
    fresh = false,
    locale = 'zh-CN',
    stored = {},
    prepare,
  }: Options = {},
): Promise<Opened> {
  const context = await browser.newContext({
    viewport: { width, height },
    // Places on such a phone are rarely whole pixels.
    deviceScaleFactor: 3,
    locale,
    // The time zone of the shops.
    timezoneId: 'Asia/Shanghai',
    storageState: fresh ? undefined : storageWith(stored),
  });
  context.setDefaultTimeout(patience);
  const page = await context.newPage();
  const errors: string[] = [];
  page.on('pageerror', (error) => errors.push(String(error)));
  await prepare?.(page);
  await page.goto(address + path);
  return { page, errors };
}

/** Opens a link with the app, as another app or the camera does. */
export const openLink = (page: Page, address: string) =>
  page.evaluate((link) => phone.emit('link', link), new URL(address, 'https://code.example').href);

export const button = (page: Page, name: string | RegExp) =>
  page.getByRole('button', { name, exact: typeof name === 'string' }).last();

/** The position of an element that hasn't moved for a third of a second. */
export const restingPlace = (locator: Locator) =>
  locator.evaluate(
    (element) =>
      new Promise<{ x: number; y: number }>((tell) => {
        let last = element.getBoundingClientRect();
        let frames = 0;
        const look = () => {
          const now = element.getBoundingClientRect();
          frames = now.x === last.x && now.y === last.y ? frames + 1 : 0;
          last = now;
          if (frames < 20) requestAnimationFrame(look);
          else tell({ x: now.x, y: now.y });
        };
        look();
      }),
  );

/** Taps twice within 200 milliseconds of browser time, however busy the machine is. */
export async function tapTwice(target: Locator) {
  await target.click({ trial: true });
  const { x = 0, y = 0, width = 0, height = 0 } = (await target.boundingBox()) ?? {};
  const session = await target.page().context().newCDPSession(target.page());
  const began = Date.now() / 1000;
  for (const [type, seconds, clickCount] of [
    ['mousePressed', 0, 1],
    ['mouseReleased', 0.05, 1],
    ['mousePressed', 0.15, 2],
    ['mouseReleased', 0.2, 2],
  ] as const) {
    const place = { x: x + width / 2, y: y + height / 2, button: 'left', clickCount } as const;
    await session.send('Input.dispatchMouseEvent', {
      ...place,
      type,
      timestamp: began + seconds,
    });
  }
  await session.detach();
}

/** A random phone number without an account. */
export const newPhone = () => `137${randomInt(10_000_000, 100_000_000)}`;

/** Logs in from the "my" tab, by opening the profile. */
export async function logIn(page: Page, phone: string) {
  await page.getByRole('tab', { name: '我的' }).click();
  await button(page, '个人资料').click();
  await button(page, '手机号或邮箱登录').click();
  await page.getByRole('textbox', { name: '请输入手机号' }).fill(phone);
  await button(page, '下一步').click();
  const code = page.getByRole('textbox', { name: '输入验证码' });
  await code.waitFor();
  await code.fill(await codeSentTo(`+86 ${phone}`));
  await page.waitForURL('**/profile/index');
}

/** Sends a request as the app does, and returns the data of the response. */
async function post(path: string, body: object) {
  const request = { method: 'POST', headers: { 'Content-Type': 'application/json' } };
  const answer = await fetch(address + path, { ...request, body: JSON.stringify(body) });
  return (await answer.json()).data;
}

/** Opens the profile of a new member, who is already logged in. */
export async function openAsMember(phone = newPhone()) {
  const [mobile, zone] = [phone, '86'];
  await post('/api/service-member/openapi/vip/user/sms/verifiyCode/send', { mobile, zone });
  const smsCode = await codeSentTo(`+${zone} ${phone}`);
  const { token, expired_at, guest, nickName } = await post(
    '/api/service-login/openapi/vip/user/login_v1',
    { loginType: 'AUTH_PHONE', phone, zone, smsCode },
  );
  const opened = await openApp('/pages/member/profile/index', {
    stored: {
      [localStorageKeys.token]: { token, expired_at },
      [localStorageKeys.user]: { id: 0, is_guest: guest, name: nickName, phone, zone },
    },
  });
  return { ...opened, phone };
}

/** Buys a drink for 22 yuan from the gift cards. Returns the order's number. */
export async function drinkOnGiftCard(page: Page): Promise<string> {
  await openLink(page, '/pages/index/index?shopId=1&productId=1001');
  await button(page, '加入购物袋').click();
  await button(page, '去结算').click();
  await page.getByRole('checkbox', { name: /^Tessivo礼品卡/ }).click();
  await button(page, '付款').click();
  await button(page, '确认').click();
  await page.waitForURL(/code\/code/);
  const [order] = await ordersOf(page);
  return order?.no ?? '';
}

/** Adds a delivery address from the address book. */
export async function addAddress(page: Page, phone: string) {
  await button(page, '+ 收货地址').click();
  await writeAddress(page, phone);
}

/** Fills in the address form and finds the building by name. The address begins with "永安花园 2栋503". */
export async function writeAddress(page: Page, phone: string) {
  const write = (name: string, text: string) => page.getByRole('textbox', { name }).fill(text);
  await write('联系人', '李梅');
  await write('手机号', phone);
  await write('门牌号', '2栋503');
  await button(page, /^收货地址/).click();
  await button(page, '搜索小区、写字楼或学校').click();
  await page.getByRole('searchbox').last().fill('永安花园');
  await button(page, /海德二道451号/).click();
  await button(page, '确定').click();
  await button(page, /^收货地址 ?永安花园/).waitFor();
  await button(page, '保存').click();
}

const lines = {
  '3G': { latency: 300, downloadThroughput: 100_000, uploadThroughput: 50_000 },
  '2G': { latency: 600, downloadThroughput: 6250, uploadThroughput: 6250 },
};

/** Slows the page's network down to a slow mobile connection. */
export async function slowDown(page: Page, line: keyof typeof lines = '3G') {
  const session = await page.context().newCDPSession(page);
  await session.send('Network.enable');
  await session.send('Network.emulateNetworkConditions', { offline: false, ...lines[line] });
}

/** The permissions that the app has asked for, and the decisions. */
export const permissionsOf = (page: Page) => page.evaluate(() => phone.state.permissions);

/** Reads the "calls", "logs" or "messages" that the stand-in server has recorded. */
export const kept = async (what: string) => (await fetch(`${address}/control/${what}`)).json();

/** The verification code in the last text message to a phone number. */
export async function codeSentTo(to: string) {
  const messages: TextMessage[] = await kept('messages');
  return String(messages.findLast((message) => message.to === to)?.text.match(/\d{6}/));
}

/** Sends a request as the customer who is logged in, a POST if `sent` is given. Returns the response's data. */
export async function toldTo(page: Page, path: string, sent?: object) {
  const stored = await page.evaluate(() => localStorage.getItem('token'));
  const { token } = JSON.parse(stored ?? '{}');
  const answer = await fetch(address + path, {
    method: sent ? 'POST' : 'GET',
    headers: { Authorization: `Bearer ${token}`, 'Content-Type': 'application/json' },
    body: sent && JSON.stringify(sent),
  });
  return (await answer.json()).data;
}

/** The current orders of the customer who is logged in. */
export const ordersOf = async (page: Page): Promise<OrderRecord[]> =>
  (await toldTo(page, '/api/service-order/vip/mart/order/orderLists')).records ?? [];

/** Changes a switch of the stand-in server. Fails if the server doesn't know or refuses it. */
export async function control(path: string, body: object) {
  const request = { method: 'POST', body: JSON.stringify(body) };
  const answer = await fetch(`${address}/control/${path}`, request);
  if (!answer.ok) throw new Error(`${path}: ${await answer.text()}`);
  return answer;
}

/** Puts a mug of the department store into the bag, by way of the browser storage. */
export async function putMug(page: Page) {
  const path = '/api/service-mall-portal/item/query/item_sku_list?itemNoList=3003';
  const item = itemIn((await toldTo(page, path))[0]);
  if (!item) throw new Error('The store has no mug');
  const mug = mallEntry(item, undefined, 1);
  const stored = {
    mallFusionBag: JSON.stringify([mug]),
    selectedBagItemUniqueIds: JSON.stringify([{ type: 'mallFusion', uniqueId: mug.uniqueId }]),
  };
  const menu = page.url();
  // Outside the app, which would overwrite the stored bag with its empty one.
  await page.goto(`${address}/control/calls`);
  await page.evaluate((entries) => void Object.assign(localStorage, entries), stored);
  await page.goto(menu);
}

/** Buys a mug for delivery. Returns the order's number. */
export async function buyMug(page: Page, phone: string): Promise<string> {
  await control('addresses', { phone });
  await openLink(page, '/pages/index/index?shopId=1');
  await putMug(page);
  await page.getByRole('button', { name: '海岸公园店' }).first().waitFor();
  await button(page, '去结算').click();
  await page.waitForURL(/settlement/);
  await page.getByText('请选择收货地址').click();
  await page.getByText('海岸公寓').first().click();
  await button(page, '付款').click();
  await button(page, '确认支付').click();
  await page.waitForURL(/code\/code/);
  const [order] = await ordersOf(page);
  return order?.no ?? '';
}
