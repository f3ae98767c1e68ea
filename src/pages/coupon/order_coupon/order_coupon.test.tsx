import { act, fireEvent, screen } from '@testing-library/react-native';
import { Navigator } from '#/adapter/navigate';
import { GetRoutePassParamSingleton } from '#/adapter/routePassParams';
import type { OrderCoupon } from '#/api/records/coupon';
import { PageFrame, setCurrentFrame } from '#/framework/frame';
import { on } from '#/framework/pageResults';
import { signIn } from '#/testing/customer';
import { noteOpened } from '#/testing/opened';
import { showPage } from '#/testing/render';
import { settled, standIn } from '#/testing/setup';
import OrderCouponPage from './index';

const library = '/api/service-coupon/couponLibrary';
const passed = GetRoutePassParamSingleton();
let page: OrderCouponPage;
let opened: string[];
let results: OrderCoupon[][];
let listener: { remove: () => void };

beforeEach(() => {
  standIn().world.clock.set(Date.parse('2026-12-23T12:00:00+08:00'));
  signIn();
  opened = noteOpened();
  results = [];
  listener = on('selectOrderCoupon', (coupons) => results.push(coupons));
  passed.selectedOrderCoupons = null;
  passed.orderCouponParam = {
    appId: 100001,
    is_take: 1,
    shop_id: 1,
    delivery_fee: 5,
    items: [{ product_id: 1041, price: 16, quantity: 3 }],
  };
});
afterEach(() => {
  page.dispose();
  listener.remove();
  jest.restoreAllMocks();
});

const open = async () => {
  page = new OrderCouponPage({});
  return showPage(page);
};
const press = async (element: ReturnType<typeof screen.getByText>) => {
  fireEvent.press(element);
  await act(settled);
};
const card = (name: RegExp) => screen.getByRole('checkbox', { name });
const names = (coupons: readonly OrderCoupon[] = []) => coupons.map(({ name }) => name);

test('coupons can be combined if their rules allow it, and the checkout receives the choice', async () => {
  const warned = jest.spyOn(console, 'warn');
  await open();
  await press(card(/Welcome/));
  await press(card(/Free delivery/));
  expect(screen.getByText('Coupons chosen: 2')).toBeOnTheScreen();
  await press(card(/Buy 1/));
  expect(screen.getByText(/can't combine this/)).toBeOnTheScreen();
  expect(card(/Buy 1/)).not.toBeChecked();
  await press(screen.getByText('OK'));
  expect(results.map(names)).toEqual([['Welcome coupon', 'Free delivery']]);
  expect(results[0]?.map(({ discount }) => discount)).toEqual([5, 5]);
  expect(warned.mock.calls).toEqual([]);
});

test.each([
  ['drinks', 100001, ['Five off 5', 'Made first 0', 'First, too 0']],
  // The server calculates the store's prices, so the value of its coupons isn't needed.
  ['the store', 100003, ['Five off 5', 'Unknown 0', 'Made first 0', 'First, too 0']],
])(
  'coupons for %s are only offered if their value is known or not needed',
  async (_, appId, offered) => {
    passed.orderCouponParam = { appId, is_take: 1, shop_id: 1, items: [] };
    const coupons = [
      { id: '1', name: 'Five off', discount: '5.00', share: [0, 4, 5] },
      { id: 2, name: 'Unknown', share: [0, 4, 5] },
      { id: 3, name: 'Made first', type_num: '4', codeId: null, share: [0, 5] },
      { id: 4, name: 'First, too', type_num: 5, share: [0, 4] },
      { name: 'Nobody’s', discount: 3 },
    ];
    standIn().switches.answer({ path: `${library}/order-usable-list`, data: coupons });
    await open();
    for (const choice of screen.getAllByRole('checkbox')) await press(choice);
    await press(screen.getByText('OK'));
    expect(results[0]?.map(({ name, discount }) => `${name} ${discount}`)).toEqual(offered);
  },
);

test('a coupon bars others by an empty list, but not by null, and shows its hours unless it is marked usable', async () => {
  const coupons = [
    { id: 1, name: 'Bars none', discount: 1, type_num: 0, share: null, interval_time: '14-17' },
    { id: 2, name: 'Alone', discount: 1, type_num: 2, share: [] },
    { id: 3, name: 'Silent', discount: 1, type_num: 3, usable: true, interval_time: '18-20' },
  ];
  standIn().switches.answer({ path: `${library}/order-usable-list`, data: coupons });
  await open();
  expect(screen.getByText('Only valid 14-17')).toBeOnTheScreen();
  expect(screen.queryByText(/18-20/)).toBeNull();
  await press(card(/Bars none/));
  await press(card(/Alone/));
  await press(card(/Silent/));
  await press(screen.getByText('OK'));
  expect(results.map(names)).toEqual([['Bars none', 'Alone']]);
});

test('chosen coupons come first, and none moves while the customer chooses; one refusal explains all', async () => {
  const refusal = "Can't be combined with your other choices";
  const places = () => page.usable.data?.map(({ id }) => id);
  await open();
  const before = places();
  expect(screen.queryByText(refusal)).toBeNull();
  await press(card(/Free delivery/));
  await press(card(/Welcome/));
  expect(places()).toEqual(before);
  expect(screen.getAllByText('Takes ￥5 off this order')).toHaveLength(2);
  expect(screen.getAllByRole('checkbox', { disabled: true }).length).toBeGreaterThan(1);
  expect(screen.getAllByText(refusal)).toHaveLength(1);

  passed.selectedOrderCoupons = [...page.selected];
  screen.unmount();
  page.dispose();
  await open();
  const cards = screen.getAllByRole('checkbox');
  expect(cards.slice(0, 2)).toEqual(screen.getAllByRole('checkbox', { checked: true }));
  expect(cards.at(-1)).toBeDisabled();
});

test('coupons say what the order would cost more, alone or with those already chosen', async () => {
  // Other offers save 8 yuan. Both coupons take off 5.
  passed.orderPrices = { totalPrice: 53, paymentPrice: 45 };
  await open();
  const dearer = () => screen.queryAllByText(/pay ￥3 more/).length;
  const alone = dearer();
  await press(card(/Welcome/));
  await press(card(/Free delivery/));
  expect([alone, dearer()]).toEqual([2, 0]);
});

test('coupons say that they save nothing if the order costs the same without them', async () => {
  // Other offers save as much as each of the two coupons.
  passed.orderPrices = { totalPrice: 53, paymentPrice: 48 };
  await open();
  expect(screen.getAllByText(/you save nothing/)).toHaveLength(2);
});

test('a coupon that runs out while the customer chooses can still be given up', async () => {
  const { shown } = await open();
  await press(card(/Welcome/));
  jest.setSystemTime(Date.now() + 60 * 60_000);
  standIn().switches.answer({ path: `${library}/order-usable-list`, data: [] });
  await act(async () => {
    shown.set(true);
    await settled();
  });
  await press(card(/Welcome/));
  await press(screen.getByText('OK'));
  expect(results).toEqual([[]]);
});

test('a double tap on "OK" doesn’t close the checkout', async () => {
  const back = jest.spyOn(Navigator, 'back').mockImplementation(() => {
    setCurrentFrame(new PageFrame());
  });
  await open();
  await press(card(/Welcome/));
  fireEvent.press(screen.getByText('OK'));
  fireEvent.press(screen.getByText('OK'));
  expect([results.length, back.mock.calls.length]).toEqual([1, 1]);
});

test('the selected coupons aren’t kept for the next customer', async () => {
  await open();
  await press(card(/Welcome/));
  await act(async () => {
    signIn({ phone: '13800000002' });
    await settled();
  });
  await press(screen.getByText('OK'));
  expect(results).toEqual([[]]);
});

test('the checkout’s coupons are preselected, even if their ids are strings', async () => {
  await open();
  const [first] = page.usable?.data ?? [];
  screen.unmount();
  page.dispose();
  passed.selectedOrderCoupons = [{ ...first, id: String(first?.id) } as unknown as OrderCoupon];
  await open();
  const [chosen] = screen.getAllByRole('checkbox', { checked: true });
  if (!chosen) throw new Error('Nothing is chosen');
  await press(chosen);
  await press(screen.getByText('OK'));
  expect(results).toEqual([[]]);
});

test('each list can be reloaded, and a failed one doesn’t affect the other', async () => {
  standIn().switches.answer({ path: `${library}/order-usable-list`, code: 1, times: 2 });
  await open();
  expect(page.unusable?.data?.length).toBeGreaterThan(0);
  await press(screen.getByText('Reload'));
  await press(screen.getByText('Reload'));
  expect(screen.getAllByRole('checkbox').length).toBeGreaterThan(3);
  const asked = standIn().switches.calls.filter(({ path }) => path.startsWith(library));
  const kinds = asked.map(({ path, body }) => [path, JSON.parse(String(body)).isUsable]);
  expect(Object.fromEntries(kinds)).toEqual({
    [`${library}/order-usable-list`]: 1,
    [`${library}/order-unusable-list`]: 0,
  });

  await press(screen.getByRole('tab', { name: 'Unavailable' }));
  await press(screen.getByText('Drinks for everyone'));
  expect(opened).toEqual([expect.stringMatching(/coupon\/detail\/index\?id=\d+&ordercounpon=1$/)]);
});

test('without an order nothing is requested, and there is nothing to confirm', async () => {
  passed.orderCouponParam = null;
  await open();
  expect(screen.getAllByText('No coupons here').length).toBeGreaterThan(0);
  expect(screen.queryByText('OK')).toBeNull();
  expect(standIn().switches.calls.filter(({ path }) => path.startsWith(library))).toEqual([]);
});

test('a chosen coupon takes off what it is worth now, and can be given up once it can’t be used any more', async () => {
  const coupon = { name: 'Half price', type_num: 3, share: [], discount: 20 };
  const other = { ...coupon, id: 2, name: 'Five off', discount: 5 };
  const path = `${library}/order-usable-list`;
  passed.selectedOrderCoupons = [{ ...coupon, id: 1 } as unknown as OrderCoupon];
  standIn().switches.answer({ path, data: [other, { ...coupon, id: 1, discount: 18 }] });
  await open();
  expect(screen.getByText('Takes ￥18 off this order')).toBeOnTheScreen();
  await press(screen.getByText('OK'));
  expect(results[0]).toMatchObject([{ id: 1, discount: 18 }]);

  screen.unmount();
  page.dispose();
  standIn().switches.answer({ path, data: [other] });
  await open();
  await press(card(/Half price/));
  await press(card(/Five off/));
  await press(screen.getByText('OK'));
  expect(results[1]).toMatchObject([{ id: 2, discount: 5 }]);
});
