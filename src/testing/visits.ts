import { runInThisContext } from 'node:vm';
import { screen } from '@testing-library/react-native';
import { Image } from 'react-native';
import { phone } from '#/platform/phone';
import { stores } from '#/store/registry';
import { belongingsFor } from './belongings';
import { signIn } from './customer';
import { pageAt } from './everyPage';
import { lineUp } from './flashSale';
import { bagAt } from './menuBag';
import { orderMugs } from './order';
import { placeParty } from './party';
import { showPage } from './render';
import { standIn } from './setup';
import { pass } from './steps';

/*
 * Shared by tests that open every page and collect all errors there.
 */

// Some tests open a page a hundred times.
jest.setTimeout(30 * 60_000);

jest.spyOn(Image, 'getSize').mockImplementation(() => {});

/** The real process object. The one that Jest gives to tests doesn't report unhandled rejections. */
const process: NodeJS.Process = runInThisContext('process');
/** Unhandled errors since the test began. */
export const errors: Error[] = [];
const note = (error: Error) => void errors.push(error);
beforeAll(() => void process.on('unhandledRejection', note));
afterAll(() => void process.off('unhandledRejection', note));

beforeEach(() => {
  errors.length = 0;
  phone.set({ position: { latitude: 22.519635, longitude: 113.942118 } });
});

/**
 * Logs in a member with orders, cards and coupons, and with what the given page is about. Returns the parameters that
 * pages need to show them.
 */
export async function settle(page?: { path: string; params: object }): Promise<object> {
  const { world, fetch } = standIn();
  const number = '13800000001';
  const customer = signIn({ phone: number, name: 'Mei' });
  const order = await orderMugs(customer);
  world.orders.bringTo(order, 'GOODS_DELIVERY');
  const control = async (path: string, more: object = {}) => {
    const request = { method: 'POST', body: JSON.stringify({ phone: number, ...more }) };
    return (await fetch(new Request(`http://localhost/control/${path}`, request))).json();
  };
  await control('orders/many', { count: 3 });
  await control('memberships', { level: 2 });
  const { id } = await control('coupons', { kind: 'welcome' });
  const { cardNo } = await control('gift-cards', { picture: 'love' });
  const place = await lineUp(customer);
  const party = placeParty([[customer, 1]]);
  stores.user.setPartyOrder({ uniqueId: party.id });
  stores.shoppingBagStore.choosingFor = party.id;
  await bagAt(1, { 1041: 1 });
  const known = {
    ...place,
    orderId: order.id,
    orderNo: order.no,
    id,
    cardNo,
    no: party.id,
    pagefrom: 'ZOLVEA',
  };
  if (!page) return known;
  const owner = { member: customer, path: page.path, orderNo: order.no };
  return { ...known, ...page.params, ...(await belongingsFor(owner)) };
}

const start = Date.now();

/** Stands for a button that can be pressed, in what `visit` returns. */
export const button = '[button]';

/**
 * Shows a page for two seconds and returns the texts on it, and its buttons. Each visit begins at the same time, and
 * ends with `look`.
 */
export async function visit(path: string, params: object, look?: () => Promise<void>) {
  jest.setSystemTime(start);
  let texts: string[] = [];
  const page = await pageAt(path, params);
  try {
    const { unmount } = await showPage(page, 'en-US');
    for (const milliseconds of [600, 600, 800]) await pass(milliseconds);
    await look?.();
    texts = screen.queryAllByText(/./).map(({ props }) => [props.children].flat(9).join(''));
    texts.push(...screen.queryAllByRole('button', { disabled: false }).map(() => button));
    unmount();
  } catch (error) {
    note(error as Error);
  }
  page.dispose();
  return texts;
}

/** Opens a page and returns the data of each response by the request's path. */
export async function answersTo(path: string, params: object) {
  const answers = new Map<string, unknown>();
  const { fetch } = globalThis;
  globalThis.fetch = async (url, init) => {
    const response = await fetch(url, init);
    const { pathname } = new URL(String(url));
    if (/^\/api\/|\/json\//.test(pathname)) {
      answers.set(pathname, (await response.clone().json()).data);
    }
    return response;
  };
  await visit(path, params);
  globalThis.fetch = fetch;
  return answers;
}
