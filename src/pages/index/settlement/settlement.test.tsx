import { act, fireEvent, screen } from '@testing-library/react-native';
import { runInAction } from 'mobx';
import { Navigator } from '#/adapter/navigate';
import { GetRoutePassParamSingleton } from '#/adapter/routePassParams';
import { getOrderUsableCoupon } from '#/api/member';
import type { DeliveryAddress } from '#/api/records/address';
import type { OrderCoupon, OrderCouponQuery } from '#/api/records/coupon';
import type { LoginResult } from '#/api/records/login';
import { hearTime } from '#/api/serverTime';
import { eventNames } from '#/config/names';
import { routes } from '#/config/routes';
import { feedbackState, hideToast } from '#/framework/feedbackState';
import { emit } from '#/framework/pageResults';
import { phone, positions } from '#/platform/phone';
import type { TeaBagItem } from '#/rules/bag/records';
import { holdAgainstMenu } from '#/store/bag/presentMenu';
import { stores } from '#/store/registry';
import { numberIn } from '#/testing/checkout';
import { signIn, signOut } from '#/testing/customer';
import { combo, drink } from '#/testing/goods';
import { bagAt } from '#/testing/menuBag';
import { noteOpened } from '#/testing/opened';
import { showPage } from '#/testing/render';
import { settled, standIn } from '#/testing/setup';
import { callsTo, pass, press } from '#/testing/steps';
import { plus } from '#/utils/decimalMath';
import { aroundTheCorner } from '../../../../server/world/addresses';
import { places } from '../../../../server/world/shops/list';
import { dayInChina } from '../../../../server/world/shops/places';
import SettlementPage from './index';

const { shoppingBagStore: bags } = stores;
const menuPath = '/api/service-portal/vip/grayapi/v4/shop/categories';
const detailsPath = '/api/service-portal/vip/grayapi/v4/shop/product-info';
const timesPath = '/api/service-portal/vip/shop/appointment/selectShopAppiontemtTimeDetail';
const couponsPath = '/api/service-coupon/couponLibrary/order-usable-list';
const walletPath = '/api/service-member/vip/prepaid-card/account';
const queuePath = '/api/service-order/vip/order/settlement/expect-time';
const submitPath = '/api/service-order/vip/mart/combine/submit';
const [jasmine, oolong] = [1041, 1042];

let opened: string[];
let address: DeliveryAddress;
let page: SettlementPage;
let close = () => {};

const redirected = jest.fn();

beforeEach(() => {
  // The same day from Honolulu to Auckland.
  jest.setSystemTime(new Date('2026-03-05T18:05:00+08:00'));
  opened = noteOpened();
  jest.spyOn(Navigator, 'redirect').mockImplementation(redirected.mockClear());
  const customer = signIn({ phone: '13800000001' });
  address = standIn().world.addresses.add(customer, aroundTheCorner(customer));
  bags.setTakeoutAddress(null);
});
afterEach(() => {
  close();
  stores.activityStore.setOrderActivities([]);
  hideToast();
  phone.reset();
  jest.restoreAllMocks();
});

async function open(params = {}) {
  page = new SettlementPage({ isAppoint: '0', ...params });
  const drawn = await showPage(page);
  close = () => {
    drawn.unmount();
    page.componentWillUnmount();
    page.dispose();
  };
}
const run = (change: () => unknown) =>
  act(async () => {
    change();
    await settled();
  });
/** The total in the bar at the foot of the page. */
const total = () => screen.getAllByText(/^￥/).at(-1)?.props.children;
const failing = (path: string, times = 1) => standIn().switches.answer({ path, times, code: 500 });

/** Returns the total directly after the change, and again after all responses. */
async function totalsAfter(change: () => unknown) {
  act(() => void change());
  const atOnce = total();
  await act(settled);
  return [atOnce, total()];
}
const usable = async () =>
  (await getOrderUsableCoupon(page.tea.couponQuery as OrderCouponQuery)).data ?? [];
const tap = (role: 'button' | 'radio' | 'checkbox', name: string | RegExp) => () =>
  fireEvent.press(screen.getAllByRole(role, { name }).at(-1) ?? {});

const toAddress = () => emit(eventNames.takeawayAddress, { ...address, malladdress: false });

test('every change shows the final total at once', async () => {
  await bagAt(1, { [jasmine]: 2, [oolong]: 1 });
  await open();
  expect(total()).toBe('￥48');

  // A delivery includes a cooler bag by default.
  await press('Delivery', 'radio');
  expect(opened).toEqual([`to ${routes.shoppingAddress}?isShowUselessAddress=1`]);
  expect(await totalsAfter(toAddress)).toEqual(['￥53', '￥53']);
  expect(await totalsAfter(tap('checkbox', /￥3/))).toEqual(['￥50', '￥50']);

  const [coupon] = await usable();
  await press(/^Coupon/);
  const off = 50 - Number(coupon?.discount);
  const choose = () => emit(eventNames.selectOrderCoupon, coupon ? [coupon] : []);
  expect(await totalsAfter(choose)).toEqual([`￥${off}`, `￥${off}`]);
  expect(await totalsAfter(tap('radio', 'Pickup'))).toEqual(['￥48', '￥48']);
  expect(screen.getByText(/your coupon was put back/)).toBeOnTheScreen();
  // The choice against the cooler bag is remembered.
  expect(await totalsAfter(tap('radio', 'Delivery'))).toEqual(['￥50', '￥50']);
});

const deal = { id: 1, name: 'Free cup', policy: 'CupFreeActivePolicy' };
const buyOneGetOne = { ...deal, policy_rule: { cup: 2, free: 1 } };

/** What the rows above the total of the drinks add up to, and that total. */
function sumAndTotal() {
  const texts = screen.getAllByText(/./).map(({ props }) => [props.children].flat().join(''));
  const place = texts.findIndex((text) => text.startsWith('Total ('));
  const rows = texts.slice(0, place).filter((text) => /^-?(\p{Sc}|[A-Z]{3})\d/u.test(text));
  return [rows.reduce((sum, row) => plus(sum, numberIn(row)), 0), numberIn(texts[place + 1] ?? '')];
}

test.each<[what: string, change: () => unknown, total: number]>([
  ['a delivery with a cooler bag', toAddress, 39],
  ['a coupon', async () => emit(eventNames.selectOrderCoupon, (await usable()).slice(0, 1)), 16],
  ['a free cup', () => stores.activityStore.setOrderActivities([buyOneGetOne]), 16],
])('the rows of an order with %s add up to its total', async (_, change, sum) => {
  await bagAt(1, { [jasmine]: 1, [oolong]: 1 });
  await open();
  await run(change);
  expect(sumAndTotal()).toEqual([sum, sum]);
});

test('the rows of an order add up to its total at every shop', async () => {
  const faults: unknown[] = [];
  for (const { id } of places) {
    await bagAt(id, { [jasmine]: 1, [oolong]: 1 });
    await open();
    const [sum, total] = sumAndTotal();
    if (sum !== total) faults.push({ shop: id, sum, total });
    close();
  }
  expect(faults).toEqual([]);
});

/** Opens the checkout with a set and nothing else. */
async function openWithSet() {
  await bagAt(1, {});
  const set = combo();
  act(() =>
    runInAction(() => {
      bags.bagOf().list = [set];
      bags.bagOf().select(set.uniqueId);
    }),
  );
  await open();
}

test('an order of only a set shows when it will be ready, too', async () => {
  await openWithSet();
  expect(callsTo(queuePath)).toHaveLength(1);
  expect(screen.getByText(/ahead of you/)).toBeOnTheScreen();
});

test('a coupon for an order of only a set stays as long as the server offers it', async () => {
  await openWithSet();
  await run(toAddress);
  const free = { id: 1, name: 'Free delivery', type_num: 1, discount: 5 };
  await press(/^Coupon/);
  await run(() => emit(eventNames.selectOrderCoupon, [free as OrderCoupon]));
  const answer = (data: object[]) => standIn().switches.answer({ path: couponsPath, data });
  answer([free]);
  await press(/￥/, 'checkbox');
  expect(page.tea.zolveaCoupons).toHaveLength(1);
  answer([]);
  await press(/￥/, 'checkbox');
  expect(page.tea.zolveaCoupons).toEqual([]);
});

test('a checkout that is shown again after an hour updates the estimated time', async () => {
  await bagAt(1, { [jasmine]: 1 });
  await open();
  const readyThisHour = () =>
    RegExp(`ready at about ${String(new Date().getHours()).padStart(2, '0')}:`);
  expect(screen.getByText(readyThisHour())).toBeOnTheScreen();
  for (const code of [0, 500]) {
    jest.setSystemTime(Date.now() + 3_600_000);
    // If the server doesn't tell it now, the wait counts as before.
    if (code) standIn().switches.answer({ path: queuePath, code });
    await run(() => page.componentDidShow());
    expect(screen.getByText(readyThisHour())).toBeOnTheScreen();
  }
});

test('who returns to the checkout in another city reads how far away the shop is now', async () => {
  const { Shenzhen, Shanghai } = positions;
  stores.user.setUserLocation(Shenzhen);
  await bagAt(1, { [jasmine]: 1 });
  runInAction(() => {
    bags.shop = { ...bags.shop, nearby_shop_count: 2 };
  });
  await open();
  expect(screen.getByRole('link', { name: /^\d+m away$/ })).toBeOnTheScreen();
  // Only a phone that may be located already is asked.
  phone.set({ position: Shanghai });
  await run(() => page.componentDidShow());
  expect(screen.getByRole('link', { name: /^\d+m away$/ })).toBeOnTheScreen();

  phone.set({ permissions: { coarseLocation: 'granted', locationWhenInUse: 'granted' } });
  await run(() => page.componentDidShow());
  expect(screen.getByRole('link', { name: /^12\d\d\.\dkm away$/ })).toBeOnTheScreen();
  await press('Pay');
  expect(screen.getByRole('button', { name: 'Yes, this one' })).toBeOnTheScreen();
  expect(screen.getAllByText(/12\d\d\.\dkm/)).toHaveLength(2);
});

test.each<[what: string, message: RegExp, left: (coupon?: OrderCoupon) => object[]]>([
  ['no longer fits', /no longer applies to this order/, () => []],
  [
    'takes off another amount now',
    /your coupon was put back/,
    (coupon) => [{ ...coupon, discount: Number(coupon?.discount) - 1 }],
  ],
])('a coupon that %s is dropped, and the customer is told', async (_, message, left) => {
  await bagAt(1, { [jasmine]: 2, [oolong]: 1 });
  await open();
  const [coupon] = await usable();
  await press(/^Coupon/);
  await run(() => emit(eventNames.selectOrderCoupon, coupon ? [coupon] : []));
  const reduced = total();
  // The coupon stays if it can't be checked.
  failing(couponsPath);
  await run(() => page.tea.checkCoupons());
  expect(total()).toBe(reduced);
  standIn().switches.answer({ path: couponsPath, data: left(coupon) });
  await run(() => page.tea.checkCoupons());
  expect(total()).toBe('￥48');
  expect(screen.getByText(message)).toBeOnTheScreen();
});

test('a coupon that has run out is dropped if the customer chooses to keep it', async () => {
  await bagAt(1, { [jasmine]: 2 });
  await open();
  const full = total();
  const coupons = await usable();
  await press(/^Coupon/);
  const choose = () => run(() => emit(eventNames.selectOrderCoupon, coupons.slice(0, 1)));
  await choose();
  expect(total()).not.toBe(full);
  standIn().switches.answer({ path: couponsPath, data: [] });
  await choose();
  expect(total()).toBe(full);
  expect(screen.getByText(/no longer applies to this order/)).toBeOnTheScreen();
});

test('a coupon that an open order holds isn’t dropped when the phone’s clock turns out to be wrong', async () => {
  await bagAt(1, { [jasmine]: 2 });
  await open();
  const coupons = await usable();
  await press(/^Coupon/);
  await run(() => emit(eventNames.selectOrderCoupon, coupons.slice(0, 1)));
  const reduced = total();
  standIn().switches.answer({ path: couponsPath, data: [] });
  hearTime(new Date(Date.now() + 7_200_000).toUTCString(), Date.now());
  await run(() => page.componentDidShow());
  expect(total()).toBe(reduced);
});

test.each<[what: string, item: TeaBagItem, isTold: boolean]>([
  ['a set', combo(), true],
  ['a member price', drink({ activityId: 7, price: { discountPrice: 12 } }), true],
  ['an offer', drink({ redemptionNo: 'R9', price: { redemptionDiscountPrice: 9 } }), true],
  ['an offer that isn’t taken', drink({ price: { redemptionDiscountPrice: 9 } }), false],
])('whether the customer is told that a coupon replaces %s', async (_, item, isTold) => {
  await bagAt(1, { [jasmine]: 2 });
  await open();
  const [coupon] = await usable();
  await run(() => {
    bags.bagOf().list = [...bags.shoppingBagList, item];
    bags.bagOf().select(item.uniqueId);
  });
  await press(/^Coupon/);
  await run(() => emit(eventNames.selectOrderCoupon, coupon ? [coupon] : []));
  expect(screen.queryAllByText('Your coupon replaces the other offers')).toHaveLength(
    isTold ? 1 : 0,
  );
});

test('a coupon that costs more than it saves says so before and after it is taken', async () => {
  await bagAt(1, { [jasmine]: 2 });
  await open();
  const offer = drink({ activityId: 7, price: { originPrice: 20, discountPrice: 7 } });
  await run(() => {
    bags.bagOf().list = [...bags.shoppingBagList, offer];
    bags.bagOf().select(offer.uniqueId);
  });
  const before = Number(total().slice(1));
  const welcome = (await usable()).filter(({ name }) => name === 'Welcome coupon');
  await press(/^Coupon/);
  const { orderPrices } = GetRoutePassParamSingleton();
  expect(orderPrices).toEqual({ totalPrice: before + 13, paymentPrice: before });
  await run(() => emit(eventNames.selectOrderCoupon, welcome));
  expect(total()).toBe(`￥${before + 8}`);
  expect(screen.getByText(/you pay ￥8 more/)).toBeOnTheScreen();
});

test('nothing is ordered at another price than the one at the tap', async () => {
  await bagAt(1, { [jasmine]: 2, [oolong]: 1 });
  await open();
  const [coupon] = await usable();
  await press(/^Coupon/);
  await run(() => emit(eventNames.selectOrderCoupon, coupon ? [coupon] : []));
  const ordered = () => callsTo(submitPath).length;
  /** Changes the bag as another window would. */
  const addCup = () => {
    const [entry] = bags.shoppingBagList;
    bags.changeShoppingBagItem([], entry?.uniqueId ?? '', 1);
  };
  const later = () => run(() => jest.advanceTimersByTimeAsync(2000));

  // The coupon is checked against the new order and doesn't fit any more.
  standIn().switches.answer({ path: couponsPath, data: [], delay: 1000 });
  await run(addCup);
  expect(total()).toBe(`￥${64 - Number(coupon?.discount)}`);
  await press('Pay');
  await later();
  expect([total(), ordered()]).toEqual(['￥64', 0]);

  // The bag changes while the customer is asked to confirm the shop.
  act(() =>
    runInAction(() => Object.assign(bags, { shop: { ...bags.shop, nearby_shop_count: 2 } })),
  );
  await press('Pay');
  await run(addCup);
  await press('Yes, this one');
  expect([total(), ordered()]).toEqual(['￥80', 0]);
  await later();
  await press('Pay');
  expect(ordered()).toBe(1);
});

test('changing to delivery and back keeps the packing that was chosen for pickup', async () => {
  await bagAt(1, { [jasmine]: 2, [oolong]: 1 });
  const { box_fee_vo: fee } = bags.shop;
  runInAction(() => {
    bags.shop = { ...bags.shop, box_fee_vo: fee && { ...fee, selfTake: 1 } };
  });
  await open();
  expect(total()).toBe('￥48');
  await press('Delivery', 'radio');
  await run(toAddress);
  await press('Pickup', 'radio');
  expect(total()).toBe('￥48');
});

test.each<[shopId: number, localeCountry: string, way: string, isKept: boolean]>([
  [1, 'CN', 'Pickup', false],
  [101, 'JP', 'Eat in', true],
])('in shop %i (%s), changing from delivery to "%s" keeps the remark: %s', async (...scene) => {
  const [shopId, localeCountry, way, isKept] = scene;
  phone.set({ localeCountry });
  await bagAt(shopId, { [jasmine]: 2 });
  await open();
  await press('Delivery', 'radio');
  await run(toAddress);
  await run(() => emit(eventNames.zolveaRemark, 'No nuts'));
  await press(way, 'radio');
  expect(screen.getByRole('radio', { name: way, checked: true })).toBeOnTheScreen();
  expect(!!screen.queryByText('No nuts')).toBe(isKept);
});

test('a closed checkout shows no messages for late responses', async () => {
  await bagAt(1, { [jasmine]: 2 });
  standIn().switches.answer({ path: walletPath, code: 500, delay: 1000 });
  await open();
  close();
  hideToast();
  await pass(2000);
  expect(callsTo(walletPath)).toHaveLength(1);
  expect(feedbackState.shown).toBeUndefined();
});

test('a customer who returns without an address finds the pickup unchanged', async () => {
  await bagAt(1, { [jasmine]: 2 });
  await open();
  const [coupon] = await usable();
  await press(/^Coupon/);
  await run(() => emit(eventNames.selectOrderCoupon, coupon ? [coupon] : []));
  await run(() => emit(eventNames.zolveaRemark, 'No nuts'));
  await press('Or book a time');
  await press('22:00', 'radio');
  const reduced = `￥${32 - Number(coupon?.discount)}`;
  opened.length = 0;
  await press('Delivery', 'radio');
  await run(() => page.componentDidShow());
  expect(screen.getByRole('radio', { name: 'Pickup', checked: true })).toBeOnTheScreen();
  // In another time zone than the shop's, the day may precede the time.
  expect(screen.getByRole('button', { name: /\b22:00 pickup$/ })).toBeOnTheScreen();
  expect(screen.getByText('No nuts')).toBeOnTheScreen();
  expect(total()).toBe(reduced);

  // The address in use is deleted in the address book.
  await press('Delivery', 'radio');
  await run(toAddress);
  await run(() => bags.forgetAddress(address.id));
  await run(() => page.componentDidShow());
  expect(total()).toBe('￥32');
  await press('Delivery', 'radio');
  expect(opened).toHaveLength(3);
});

test('amounts that may be outdated are hidden and checked again', async () => {
  await bagAt(1, { [jasmine]: 2 });
  bags.distrustBags();
  failing(menuPath);
  await open();
  expect(screen.queryByText(/￥/)).toBeNull();
  await press('Reload');
  expect(total()).toBe('￥32');

  // Another window changes the bag.
  await act(() => jest.advanceTimersByTimeAsync(5000));
  act(() => bags.distrustBags());
  expect(screen.queryByText(/￥/)).toBeNull();
  await act(settled);
  expect(total()).toBe('￥32');
  // A second change shortly afterwards isn't checked by itself, to prevent a loop of two windows.
  const before = callsTo(menuPath).length;
  await run(() => bags.distrustBags());
  expect(callsTo(menuPath)).toHaveLength(before);
  await press('Reload');
  expect(total()).toBe('￥32');
  // A window in another shop has taken over the bag.
  await act(() => jest.advanceTimersByTimeAsync(5000));
  const takeElsewhere = () => {
    bags.setShoppingBagList(bags.shoppingBagList.map((item) => ({ ...item, shopId: 3 })));
    bags.distrustBags();
  };
  await run(() => runInAction(takeElsewhere));
  expect(callsTo(menuPath)).toHaveLength(before + 1);
  await press('Reload');
  expect(total()).toBe('￥32');

  await run(() => bags.clearShoppingBag());
  await pass(100);
  await press('OK');
  expect(opened).toEqual([`tab ${routes.menu}`]);
});

test('the customer is told only once what is sold out after a reload', async () => {
  await bagAt(1, { [jasmine]: 2 });
  bags.distrustBags();
  standIn().world.menus.sellOut(1, jasmine, true);
  await open();
  expect(screen.getAllByText(/no longer available/)).toHaveLength(1);
  await press('Got it');
  expect(opened).toEqual([`tab ${routes.menu}`]);
});

test('pickup times that failed to load can be reloaded and chosen', async () => {
  await bagAt(1, { [jasmine]: 2 });
  const msg = 'Back from stocktaking at noon';
  standIn().switches.answer({ path: timesPath, times: 2, code: 4711, msg });
  await open({ isAppoint: '1' });
  expect(screen.getByText('Order ahead')).toBeOnTheScreen();
  expect(screen.queryByText(/ahead of you|start soon/)).toBeNull();
  await press('Reload');
  expect(screen.getByText(msg)).toBeOnTheScreen();
  // The tap also opens the choice of a time.
  await press('Reload');
  expect(screen.queryByText('As soon as possible')).toBeNull();
  await press('22:00', 'radio');
  expect(screen.getByRole('button', { name: /\b22:00 pickup$/ })).toBeOnTheScreen();

  // The chosen time is kept after a reload, as long as it is offered.
  const { times } = page.tea;
  const chosen = times.pickupTimePeriod;
  await run(() => times.getOrderPeriodTime(chosen));
  expect(times.pickupTimePeriod).toEqual(chosen);
  standIn().switches.answer({ path: timesPath, data: [] });
  await run(() => times.getOrderPeriodTime(chosen));
  expect(times.pickupTimePeriod.timeValue).toBe('');
  expect(screen.getByText(/no longer available/)).toBeOnTheScreen();
});

test('what can’t be booked is named if only a later time is left', async () => {
  const iceCream = 1216;
  await bagAt(1, { [iceCream]: 1 });
  await open({ isAppoint: '1' });
  await press('Choose a time');
  await press('22:00', 'radio');
  expect(screen.getByText(/can't be booked ahead: Milk ice cream/)).toBeOnTheScreen();
});

test.each([
  ['has no times left', [{ appointmentDay: '2026-03-05', timeDetailVos: [] }]],
  ['is left out', []],
])('drinks are made at once only today, also if today %s', async (_, today) => {
  await bagAt(1, { [jasmine]: 2 });
  const timeDetailVos = [{ timeValue: '10:00', orderFlag: true }];
  const data = [...today, { appointmentDay: '2026-03-06', timeDetailVos }];
  standIn().switches.answer({ path: timesPath, data, times: 2 });
  await open();
  await press(/Or book a time/);
  const time = () => screen.getByRole('radio', { name: /^(As soon as|\d\d:)/ });
  expect(screen.getByRole('tab', { selected: true })).toHaveTextContent('Today, Mar 5');
  expect(time()).toHaveTextContent('As soon as possible');
  await press('Mar 6', 'tab');
  expect(time()).toHaveTextContent('10:00');
});

test('failed requests are repeated when the connection is back, and “today” changes at midnight', async () => {
  // The phone's midnight, wherever it is.
  jest.setSystemTime(new Date('2026-03-05T23:50:00'));
  await bagAt(1, { [jasmine]: 2 });
  for (const path of [timesPath, couponsPath, queuePath, walletPath])
    standIn().switches.answer({ path, none: true });
  phone.set({ network: 'none' });
  await open();
  expect(screen.getByRole('button', { name: 'Reload' })).toBeOnTheScreen();
  const asked = () => [couponsPath, queuePath, walletPath].map((path) => callsTo(path).length);
  expect(asked()).toEqual([1, 1, 1]);
  phone.set({ network: 'wifi' });
  await pass(1);
  expect(asked()).toEqual([2, 2, 2]);

  await press('Or book a time');
  await press(/Mar 6/, 'tab');
  await pass(601_000);
  expect(screen.getByRole('tab', { name: /^Today.*Mar 6/ })).toBeOnTheScreen();
  // The first day is the shop's, where it may still be the day before.
  const shopDay = Number(dayInChina(Date.now()).slice(-2));
  expect(screen.getAllByRole('tab')[0]).toHaveAccessibleName(RegExp(`Mar ${shopDay}\\b`));
});

test('drinks that wait at the checkout overnight are checked again', async () => {
  await bagAt(1, { [jasmine]: 2, [oolong]: 1 });
  bags.distrustBags();
  await open();
  standIn().world.menus.setPrice(1, jasmine, 30);
  jest.setSystemTime(Date.now() + 12 * 3_600_000);
  await pass(301_000);
  expect(bags.shoppingBagList).toMatchObject([{ productId: oolong }]);
});

/** Makes the server send every number as a string. */
function writeNumbersAsTexts() {
  const { fetch } = globalThis;
  jest.spyOn(globalThis, 'fetch').mockImplementation(async (url, init) => {
    const response = await fetch(url, init);
    if (!String(url).includes('/api/')) return response;
    const { data, ...rest } = await response.json();
    const written = JSON.stringify({ data }, (_, value) =>
      typeof value === 'number' ? String(value) : value,
    );
    return Response.json({ ...rest, ...JSON.parse(written) });
  });
}

test('the requests are the same if the server sends numbers as strings', async () => {
  /** Tries to order a delivery with a time and a coupon, and returns the requests. */
  const questions = async () => {
    standIn().switches.calls = [];
    await bagAt(1, { [jasmine]: 2, [oolong]: 1 });
    bags.setTakeoutAddress(null);
    await open();
    await press('Delivery', 'radio');
    await run(toAddress);
    const [coupon] = await usable();
    await press(/^Coupon/);
    await run(() => emit(eventNames.selectOrderCoupon, coupon ? [coupon] : []));
    await press('Or book a time');
    await press(/^21:00/, 'radio');
    standIn().switches.answer({ path: submitPath, code: 1102 });
    await press('Pay');
    close();
    const bodies = [submitPath, couponsPath, queuePath, timesPath].map((path) =>
      callsTo(path).map(({ body }) => JSON.parse(String(body))),
    );
    expect(bodies[0]).toMatchObject([
      { apiOrderSubmitForm: { pickup_time_period: expect.stringMatching(/:/) } },
    ]);
    return bodies;
  };
  const usual = await questions();
  writeNumbersAsTexts();
  expect(await questions()).toEqual(usual);
});

test('in Japan the tax depends on drinking in the shop or taking away', async () => {
  phone.set({ localeCountry: 'JP' });
  await bagAt(101, { [jasmine]: 2 });
  await open();
  expect(total()).toBe('￥990');
  expect(screen.getByText('10% rate: ￥990 (tax ￥90)')).toBeOnTheScreen();
  expect(await totalsAfter(tap('radio', 'Take away'))).toEqual(['￥972', '￥972']);
  expect(screen.getByText('8% rate: ￥972 (tax ￥72)')).toBeOnTheScreen();
});

test('a guest logs in before anything is ordered', async () => {
  await bagAt(1, { [jasmine]: 1 });
  signOut();
  opened.length = 0;
  await open();
  await press('Pay');
  expect(screen.getByText('Welcome to Zolvea')).toBeOnTheScreen();
  await run(() => signIn());
  await run(() => stores.user.upLogin(false));
  expect(redirected).toHaveBeenCalledWith(`${routes.settlement}?isAppoint=0`);
  expect(callsTo(submitPath)).toEqual([]);
});

test('a guest who hasn’t finished their login by the messenger is asked to log in', async () => {
  await bagAt(1, { [jasmine]: 1 });
  await run(signOut);
  const { customers } = standIn().world;
  // The server knows their phone number, but its response was lost.
  const customer = customers.add({ phone: '13800000002' });
  const session = { ...customers.logIn(customer), guest: false } as LoginResult;
  stores.user.setToken(session);
  stores.user.setUser({ ...customer.record, is_guest: true });
  redirected.mockClear();
  await open();
  await press('Pay');
  expect(screen.getByText('Welcome to Zolvea')).toBeOnTheScreen();
  expect(redirected).not.toHaveBeenCalled();
  // Members have other coupons and prices.
  await run(() => stores.user.completeLogin(session, { phone: '13800000002' }));
  await run(() => stores.user.upLogin(false));
  expect(redirected).toHaveBeenCalledWith(`${routes.settlement}?isAppoint=0`);
  expect(callsTo(submitPath)).toEqual([]);
});

test('a member can pay before their record has arrived', async () => {
  await bagAt(1, { [jasmine]: 1 });
  await run(signOut);
  const { switches, world } = standIn();
  const { customers } = world;
  switches.answer({ path: '/api/service-member/vip/user/wx/info', none: true, times: 99 });
  stores.user.setToken(customers.logIn(customers.add({ phone: '13800000002' })));
  stores.user.setUser({ phone: '13800000002', is_guest: false });
  redirected.mockClear();
  await open();
  await press('Pay');
  expect(redirected).not.toHaveBeenCalled();
  expect(callsTo(submitPath)).toHaveLength(1);
});

test('the phone number of the last customer isn’t offered to the next one', async () => {
  await bagAt(1, { [jasmine]: 1 });
  await open();
  await run(() => fireEvent.changeText(screen.getByLabelText('Phone number'), '13999999999'));
  await run(() => signIn({ phone: '13800000002' }));
  expect(opened).toEqual([`tab ${routes.menu}`]);
  close();
  await open();
  expect(screen.getByLabelText('Phone number')).toHaveDisplayValue('13800000002');
});

test('the checkout follows the member’s phone number, unless another one was typed there', async () => {
  await bagAt(1, { [jasmine]: 1 });
  const shown = async () => {
    await open();
    return screen.getByLabelText('Phone number').props.value;
  };
  const type = (phone: string) =>
    run(() => fireEvent.changeText(screen.getByLabelText('Phone number'), phone));
  const change = (phone: string) => act(() => stores.user.updateUser({ phone }));

  expect(await shown()).toBe('13800000001');
  close();
  change('13800000002');
  expect(await shown()).toBe('13800000002');
  await type('13999999999');
  close();
  change('13800000003');
  expect(await shown()).toBe('13999999999');
  // Whoever returns to their own number keeps none for the checkout.
  await press('Use mine');
  close();
  change('13800000004');
  expect(await shown()).toBe('13800000004');
});

test('the shop gets the whole number that a phone fills in with its calling code', async () => {
  await bagAt(1, { [jasmine]: 1 });
  await open();
  const written = '\u202d+86 139 9999 9999\u202c';
  await run(() => fireEvent.changeText(screen.getByLabelText('Phone number'), written));
  await press('Pay');
  const { apiOrderSubmitForm } = JSON.parse(String(callsTo(submitPath)[0]?.body));
  expect(apiOrderSubmitForm.phone).toBe('13999999999');
});

test('another check of the bag makes the checkout check it, too, and bank cards are still loaded', async () => {
  const wait = (ms: number) => act(() => jest.advanceTimersByTimeAsync(ms).then(settled));
  await bagAt(61, { [jasmine]: 1 });
  await open();
  const before = callsTo(menuPath).length;
  standIn().switches.answer({ path: menuPath, delay: 200, times: 99 });
  standIn().switches.answer({ path: detailsPath, delay: 100, times: 99 });
  const goBy = async (tenths: number) => {
    for (let tenth = 0; tenth < tenths; tenth += 1) await wait(100);
  };
  await wait(5000);
  void holdAgainstMenu(stores);
  await goBy(20);
  expect(callsTo(menuPath)).toHaveLength(before + 2);
  // The checkout doesn't check again so soon, and uses the amounts of the other check.
  void holdAgainstMenu(stores);
  await goBy(4);
  expect(callsTo(menuPath)).toHaveLength(before + 3);

  const { cards, customers } = standIn().world;
  const member = customers.named({ phone: '13800000001' });
  const saved = cards.add(member, 'acquirer', 'HKD');
  await run(() => page.componentDidShow());
  await press(/^Payment method/);
  expect(screen.getByRole('radio', { name: saved.maskedAccountNumber })).toBeOnTheScreen();
});

test('an address chosen for the order is one question each about times, queue and coupons', async () => {
  await bagAt(1, { [jasmine]: 1 });
  await open();
  const paths = [timesPath, queuePath, couponsPath];
  const before = paths.map((path) => callsTo(path).length);
  await run(() => page.componentDidHide());
  await run(toAddress);
  // The address page closes.
  await act(() => jest.advanceTimersByTimeAsync(400));
  await run(() => page.componentDidShow());
  expect(paths.map((path, i) => callsTo(path).length - (before[i] ?? 0))).toEqual([1, 1, 1]);
});
