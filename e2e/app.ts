import { randomInt } from 'node:crypto';
import { type Browser, chromium, type Locator, type Page } from 'playwright-core';
import type { OrderRecord } from '#/api/records/order';
import type { phone as Phone } from '#/platform/phone';
import { mallEntry } from '#/rules/bag/mallEntry';
import { mallItem } from '#/rules/bag/mallItem';
import type { TextMessage } from '../server/world/world';

/** In the page: the simulated phone. */
declare const phone: typeof Phone;

/** Ends what hangs. A slow machine needs a tenth of it. */
jest.setTimeout(15 * 60_000);

let browser: Browser;

beforeAll(async () => {
  browser = await chromium.launch({
    executablePath: process.env.CHROME || 'chromium',
    // While it is driven from outside, a frame that moves to a process of its own may stay blank.
    args: ['--disable-features=IsolateSandboxedIframes'],
  });
});

afterAll(async () => {
  // An open page may still be asking for something that its journey answers.
  const contexts = browser?.contexts() ?? [];
  for (const routed of contexts.flatMap((context) => [context, ...context.pages()]))
    await routed.unrouteAll({ behavior: 'ignoreErrors' });
  await browser?.close();
});

/** `npm test` serves the app for itself; by hand a journey runs on what `npm start` serves. */
const served = process.env.APP_ADDRESS || 'http://localhost:3000';
/** By number: where a machine knows no IPv6 address of "localhost", `route.fetch` looks for one for seconds. */
const address = served.replace('//localhost:', '//127.0.0.1:');

export interface Opened {
  page: Page;
  /** Errors that no part of the app caught. */
  errors: string[];
}

const hasAgreed = {
  cookies: [],
  origins: [{ origin: address, localStorage: [{ name: 'agreePortocol', value: 'true' }] }],
};

interface Options {
  width?: number;
  height?: number;
  fresh?: boolean;
  /** Of the browser. */
  locale?: string;
  /** Comes before anything is loaded. */
  prepare?: (page: Page) => Promise<unknown>;
}

/** A customer's phone. On a fresh one the app asks them to accept its agreements first. */
export async function openApp(
  path = '/',
  { width = 375, height = 812, fresh = false, locale = 'zh-CN', prepare }: Options = {},
): Promise<Opened> {
  const context = await browser.newContext({
    viewport: { width, height },
    locale,
    // Beside the shops.
    timezoneId: 'Asia/Shanghai',
    storageState: fresh ? undefined : hasAgreed,
  });
  // Sooner than the test itself, so that it says what it waited for.
  context.setDefaultTimeout(3 * 60_000);
  const page = await context.newPage();
  const errors: string[] = [];
  page.on('pageerror', (error) => errors.push(String(error)));
  await prepare?.(page);
  await page.goto(address + path);
  return { page, errors };
}

/** Another app, or the camera, opens a page's address with this app. */
export const openLink = (page: Page, address: string) =>
  page.evaluate((link) => phone.emit('link', link), new URL(address, 'https://code.example').href);

export const button = (page: Page, name: string | RegExp) =>
  page.getByRole('button', { name, exact: typeof name === 'string' }).last();

/** A double tap of 200 milliseconds, as the browser reads it, however busy the machine is. */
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

/** Of somebody who has no account yet. */
export const newPhone = () => `137${randomInt(10_000_000, 100_000_000)}`;

/** Logs in for the member's profile, from the "my" tab. */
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

/** The phone of a new member, on their profile. */
export async function openAsMember(phone = newPhone()) {
  const opened = await openApp();
  await logIn(opened.page, phone);
  return { ...opened, phone };
}

/** Has a drink for 22 yuan; answers the order's number. */
export async function drinkOnGiftCard(page: Page): Promise<string> {
  await openLink(page, '/pages/index/index?shopId=1&productId=1001');
  await button(page, '加入购物袋').click();
  await button(page, '去结算').click();
  await page.getByRole('checkbox', { name: 'Tessivo卡' }).click();
  await button(page, '付款').click();
  await button(page, '确认').click();
  await page.waitForURL(/code\/code/);
  const [order] = await ordersOf(page);
  return order?.no ?? '';
}

/** From the address book. */
export async function addAddress(page: Page, phone: string) {
  await button(page, '+ 收货地址').click();
  await writeAddress(page, phone);
}

/** With the house found by its name: the address begins with "永安花园 2栋503". */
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

/** The speed of a slow mobile line. */
export async function slowDown(page: Page) {
  const session = await page.context().newCDPSession(page);
  await session.send('Network.enable');
  await session.send('Network.emulateNetworkConditions', {
    offline: false,
    latency: 300,
    downloadThroughput: 100_000,
    uploadThroughput: 50_000,
  });
}

/** What the app has asked the phone's owner for. */
export const permissionsOf = (page: Page) => page.evaluate(() => phone.state.permissions);

/** What the stand-in keeps for whoever asks: its "calls", "logs" or "messages". */
export const kept = async (what: string) => (await fetch(`${address}/control/${what}`)).json();

/** The verification code of the last text message to a number. */
export async function codeSentTo(to: string) {
  const messages: TextMessage[] = await kept('messages');
  return String(messages.findLast((message) => message.to === to)?.text.match(/\d{6}/));
}

/** What the server tells whoever is logged in; with a body, what it is sent. */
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

/** The current orders of who is logged in, as the server tells them. */
export const ordersOf = async (page: Page): Promise<OrderRecord[]> =>
  (await toldTo(page, '/api/service-order/vip/mart/order/orderLists')).records ?? [];

/** Turns a switch of the stand-in. One that it doesn't know, or refuses, ends the journey here. */
export async function control(path: string, body: object) {
  const request = { method: 'POST', body: JSON.stringify(body) };
  const answer = await fetch(`${address}/control/${path}`, request);
  if (!answer.ok) throw new Error(`${path}: ${await answer.text()}`);
  return answer;
}

/** Puts a mug of the department store into the bag, as its pages do. */
export async function putMug(page: Page) {
  const path = '/api/service-mall-portal/item/query/item_sku_list?itemNoList=3003';
  const item = mallItem((await toldTo(page, path))[0]);
  if (!item) throw new Error('The store has no mug');
  const mug = mallEntry(item, undefined, 1);
  const stored = {
    mallFusionBag: JSON.stringify([mug]),
    selectedBagItemUniqueIds: JSON.stringify([{ type: 'mallFusion', uniqueId: mug.uniqueId }]),
  };
  const menu = page.url();
  // Beside the app, which would write its empty bag over it.
  await page.goto(`${address}/control/calls`);
  await page.evaluate((entries) => void Object.assign(localStorage, entries), stored);
  await page.goto(menu);
}

/** Has it sent to an address of their own; answers the order's number. */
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
