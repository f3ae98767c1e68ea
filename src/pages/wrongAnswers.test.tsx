import { runInThisContext } from 'node:vm';
import { act, screen } from '@testing-library/react-native';
import { Image } from 'react-native';
import '#/app/session';
import { phone } from '#/platform/phone';
import { stores } from '#/store/registry';
import { signIn } from '#/testing/customer';
import { everyPage, pageAt } from '#/testing/everyPage';
import { lineUp } from '#/testing/flashSale';
import { bagAt } from '#/testing/menuBag';
import { orderMugs } from '#/testing/order';
import { placeParty } from '#/testing/party';
import { showPage } from '#/testing/render';
import { settled, standIn } from '#/testing/setup';

jest.mock('#/platform/PdfView', () => ({ PdfView: () => null }));

jest.spyOn(Image, 'getSize').mockImplementation(() => {});

/** The test's own one doesn't hear of promises that nobody caught. */
const process: NodeJS.Process = runInThisContext('process');
let errors: Error[] = [];
const note = (error: Error) => void errors.push(error);
beforeAll(() => void process.on('unhandledRejection', note));
afterAll(() => void process.off('unhandledRejection', note));

beforeEach(() => {
  errors = [];
  phone.set({ position: { latitude: 22.519635, longitude: 113.942118 } });
  jest.useFakeTimers({ doNotFake: ['setImmediate', 'Date'] });
});
afterEach(() => jest.useRealTimers());

/** A member with something on most pages; answers the parameters that lead to it. */
async function settle(): Promise<object> {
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
  await bagAt(1, { 1041: 1 });
  return {
    ...place,
    orderId: order.id,
    orderNo: order.no,
    id,
    cardNo,
    no: party.id,
    pagefrom: 'ZOLVEA',
  };
}

/** What is asked for within two seconds. Answers the texts that the page shows then. */
async function visit(path: string, params: object) {
  let texts: string[] = [];
  const page = await pageAt(path, params);
  try {
    const { unmount } = await showPage(page, 'en-US');
    for (const milliseconds of [600, 600, 800]) {
      await act(async () => {
        jest.advanceTimersByTime(milliseconds);
        await settled();
      });
    }
    texts = screen.queryAllByText(/./).map(({ props }) => [props.children].flat(9).join(''));
    unmount();
  } catch (error) {
    note(error as Error);
  }
  page.dispose();
  return texts;
}

/** The same answer, with something else in place of some of its parts, and a null in each list. */
function altered(value: unknown, change: (part: unknown) => unknown): unknown {
  const changed = change(value);
  if (changed !== value || typeof value !== 'object' || !value) return changed;
  if (Array.isArray(value)) return [null, ...value.map((entry) => altered(entry, change))];
  const fields = Object.entries(value).map(([name, part]) => [name, altered(part, change)]);
  return Object.fromEntries(fields);
}

const wrongsFor = (usual: unknown) => [
  null,
  {},
  [{}],
  'x',
  altered(usual, (part) => (typeof part === 'object' ? part : null)),
  altered(usual, (part) => (typeof part === 'string' ? 7 : typeof part === 'number' ? 'x' : part)),
  altered(usual, (part) => (Array.isArray(part) ? {} : part)),
];

/** The same answer, where the server has nothing to say of one field. */
const without = (field: string, value: unknown): unknown =>
  Array.isArray(value)
    ? value.map((entry) => without(field, entry))
    : typeof value === 'object' && value
      ? Object.fromEntries(
          Object.entries(value).map(([name, part]) => [
            name,
            name === field ? null : without(field, part),
          ]),
        )
      : value;

function fieldsIn(value: unknown): string[] {
  if (typeof value !== 'object' || !value) return [];
  const own = Array.isArray(value) ? [] : Object.keys(value);
  return [...new Set([...own, ...Object.values(value).flatMap(fieldsIn)])];
}

/** The calls of a page, and what the server says to each. */
async function answersTo(path: string, params: object) {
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

test.each(everyPage)('$path stands whatever a call answers', async ({ path, params }) => {
  const known = { ...(await settle()), ...params };
  const { switches } = standIn();
  const faults: string[] = [];
  for (const [call, usual] of await answersTo(path, known)) {
    for (const data of wrongsFor(usual)) {
      switches.reset();
      switches.answer({ path: call, code: 0, data, times: Number.POSITIVE_INFINITY });
      await visit(path, known);
      const found = errors.splice(0).map(({ stack }) => stack?.split('\n').slice(0, 4).join('\n'));
      if (found.length)
        faults.push(`${call}: ${JSON.stringify(data).slice(0, 200)}\n${found.join('\n')}`);
    }
  }
  expect(faults).toEqual([]);
});

test.each(everyPage)('$path says what it knows where a field is missing', async (page) => {
  const known = { ...(await settle()), ...page.params };
  const { switches } = standIn();
  const answers = [...(await answersTo(page.path, known))].map(([path, usual]) => ({
    path,
    usual,
    fields: fieldsIn(usual),
  }));
  const faults: string[] = [];
  // One of each call at a time.
  const most = Math.max(0, ...answers.map(({ fields }) => fields.length));
  for (let place = 0; place < most; place += 1) {
    switches.reset();
    const missing = answers.filter(({ fields }) => place < fields.length);
    for (const { path, usual, fields } of missing) {
      const data = without(String(fields[place]), usual);
      switches.answer({ path, code: 0, data, times: Number.POSITIVE_INFINITY });
    }
    const texts = await visit(page.path, known);
    const senseless = texts.filter((text) => /\b(undefined|null|NaN)\b/.test(text));
    const found = [...senseless, ...errors.splice(0).map(({ stack }) => stack?.slice(0, 300))];
    const names = missing.map(({ path, fields }) => `${path} ${fields[place]}`);
    if (found.length) faults.push([...names, ...found].join('\n'));
  }
  expect(faults).toEqual([]);
});
