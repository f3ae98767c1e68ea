import { act, fireEvent, screen } from '@testing-library/react-native';
import { runInAction } from 'mobx';
import { Navigator } from '#/adapter/navigate';
import { GetRoutePassParamSingleton } from '#/adapter/routePassParams';
import type { DeliveryAddress } from '#/api/records/address';
import { getClosetStore, getComboMealDetail } from '#/api/shop';
import { routes } from '#/config/routes';
import { parseQuery, url } from '#/framework/address';
import { feedbackState, hideToast } from '#/framework/feedbackState';
import type { IComboMealItem } from '#/rules/bag/records';
import { stores } from '#/store/registry';
import { noteOpened } from '#/testing/opened';
import { showPage } from '#/testing/render';
import { settled, standIn } from '#/testing/setup';
import { press } from '#/testing/steps';
import ComboPage from './index';

const { shoppingBagStore: bags } = stores;
const back = jest.fn();
let opened: string[];

beforeEach(async () => {
  // Monday at noon: two combo meals are on sale, but breakfast is over.
  standIn().world.clock.set(Date.parse('2026-05-04T12:00:00+08:00'));
  const { data } = await getClosetStore({ location: '', shopId: 1 });
  await bags.restored;
  runInAction(() => {
    bags.shop = data ?? {};
    bags.takeoutAddress = null;
  });
  for (const isParty of [false, true]) bags.clearShoppingBag(isParty);
  opened = noteOpened();
  jest.spyOn(Navigator, 'back').mockImplementation(back.mockClear());
});
afterEach(() => {
  hideToast();
  jest.restoreAllMocks();
});

const tea = { shop_id: 1, activity_no: 'SA1', combo_meal_no: 'SET1' };
const teaPath = '/api/service-portal/vip/grayapi/v4/shop/1/combo/SET1/activity/SA1';
const breakfast = { shop_id: 1, activity_no: 'SA2', combo_meal_no: 'SET2' };

/** Opens the page with parameters as they arrive from its address. */
async function open(params: object) {
  const page = new ComboPage(parseQuery(url(routes.combo, { ...params }).split('?')[1] ?? ''));
  const drawn = await showPage(page);
  return {
    page,
    close: () => {
      drawn.unmount();
      page.componentWillUnmount();
      page.dispose();
    },
  };
}

/** Opens the options of the set's last drink. Each drink has a button with this name. */
async function changeLastDrink() {
  fireEvent.press(screen.getAllByRole('button', { name: 'Change options' }).at(-1) ?? {});
  await act(settled);
}
const isSheetOpen = () => !!screen.queryByText('Description');
const inBag = (isParty = false) => bags.bagOf(isParty).list as IComboMealItem[];
const drinks = (entry?: IComboMealItem) =>
  entry?.items.map(({ name, attrs }) => `${name}: ${attrs}`);

test('a combo meal goes to the checkout, and can be changed without losing other choices', async () => {
  const first = await open(tea);
  expect(first.page.frame.title).toBe('Set deal');
  expect(screen.getByText('Set price: you save ￥5')).toBeTruthy();

  await press(/Assam milk tea/, 'radio');
  await press(/Half/, 'radio');
  await press('Taro', 'checkbox');
  await press('Confirm');
  expect(isSheetOpen()).toBe(false);
  expect(screen.getByText('Selected: Assam milk tea+Hand-crushed lime tea')).toBeTruthy();
  expect(screen.getByText('Toppings are charged at full price')).toBeTruthy();

  await press('Add to bag');
  await press('Add to bag');
  first.close();
  const [entry] = inBag();
  expect(inBag()).toMatchObject([{ quantity: 1, shopId: 1, name: 'Afternoon tea for two' }]);
  expect(entry?.uniqueId).toMatch(/^SET1-<#\d+#>-SA1-/);
  expect(bags.selectedShoppingBagList).toEqual(inBag());
  expect(back).toHaveBeenCalledTimes(1);
  const assam = 'Assam milk tea: Regular 500 ml,Half sugar,Regular ice,Taro,Paper straw';
  expect(drinks(entry)?.[0]).toBe(assam);

  const second = await open({ ...tea, uniqueId: entry?.uniqueId });
  expect(screen.getByRole('radio', { name: /Assam milk tea/, checked: true })).toBeTruthy();
  await press(/orange/i, 'radio');
  await press('Confirm');
  await press('Confirm');
  second.close();
  expect(inBag()).toHaveLength(1);
  expect(drinks(inBag()[0])).toEqual([assam, expect.stringMatching(/orange/i)]);
  expect(inBag()[0]?.price).toMatchObject({ originPrice: 38, discountPrice: 31 });
  expect(bags.selectedShoppingBagList).toEqual(inBag());
});

test('customers who follow a link have no shop yet, and see prices in its currency', async () => {
  runInAction(() => {
    bags.shop = {};
  });
  const path = '/api/service-portal/vip/grayapi/v2/user/closest/shop';
  standIn().switches.answer({ path, code: 500001 });
  const { close } = await open({ ...tea, shop_id: 81 });
  expect(screen.queryByText(/￥|\$/)).toBeNull();
  await press('Reload');
  expect(screen.getAllByText(/^\$\d+\.\d\d$/).length).toBeGreaterThan(2);
  expect(screen.queryByText(/￥/)).toBeNull();
  close();
});

test('the options can be confirmed while the shop is closed, because the set can be booked', async () => {
  act(() =>
    runInAction(() => {
      bags.shop = { ...bags.shop, is_actived: false };
    }),
  );
  const { close } = await open(tea);
  await changeLastDrink();
  expect(screen.getByRole('button', { name: 'Confirm' })).toBeEnabled();
  close();
});

test('closing a sheet restores the drink', async () => {
  const { close } = await open(tea);
  const prices = () => screen.getAllByText(/^￥/).map(({ props }) => props.children);
  const before = prices();
  await changeLastDrink();
  await press(/Large/, 'radio');
  expect(prices()).not.toEqual(before);
  await press('Close');
  expect(prices()).toEqual(before);
  close();
});

test('a group order has its own bag, and a customer’s third combo meal costs the full price', async () => {
  for (let time = 0; time < 3; time += 1) {
    const { close } = await open({ ...tea, isParty: 1 });
    if (time === 2) expect(screen.getByText(/You've used up this deal/)).toBeTruthy();
    await press('Add to bag');
    close();
  }
  expect(inBag()).toEqual([]);
  expect(inBag(true).map(({ quantity, price }) => [quantity, price.discountPrice])).toEqual([
    [1, -1],
    [2, 27],
  ]);
  expect(inBag(true)[0]?.uniqueId).toContain('SET1-<#-1#>-SA1-');
});

test('outside its hours a combo meal tells when it is sold', async () => {
  const { close } = await open(breakfast);
  await press('Add to bag');
  expect(inBag()).toEqual([]);
  await press('Not available at this time');
  expect(screen.getByText('07:00 - 11:00')).toBeTruthy();
  await press('Got it');
  expect(screen.queryByText('07:00 - 11:00')).toBeNull();
  close();
});

test('sold-out products can’t be chosen, and aren’t preselected', async () => {
  standIn().world.menus.sellOut(1, 1041, true);
  const { close } = await open(tea);
  expect(screen.getByText('Sold out')).toBeTruthy();
  await press(/Jasmine/, 'radio');
  expect(isSheetOpen()).toBe(false);
  expect(screen.getByText(/^Selected: Oolong milk tea\+/)).toBeTruthy();
  close();
});

test('a set without any product in stock is sold out', async () => {
  const { data } = await getComboMealDetail({ shopId: 1, comboMealNo: 'SET1', activityNo: 'SA1' });
  const partitions = data?.partitions.map(({ products, ...partition }) => ({
    ...partition,
    products: products.map((product) => ({ ...product, skus: [] })),
  }));
  const reduced = { ...data, price: '', discount: 0.8, partitions };
  standIn().switches.answer({ path: teaPath, code: 0, data: reduced });
  const { close } = await open(tea);
  expect(screen.getByText('This set is sold out')).toBeTruthy();
  expect(screen.queryByText('￥0')).toBeNull();
  await press('Add to bag');
  expect(inBag()).toEqual([]);
  close();
});

/** Starts a delivery, and serves this many of the set's milk teas, the first for pickup only. */
async function deliver(count: number) {
  const { data } = await getComboMealDetail({ shopId: 1, comboMealNo: 'SET1', activityNo: 'SA1' });
  const [milk, ...others] = data?.partitions ?? [];
  const products = milk?.products
    .slice(0, count)
    .map((product, index) => ({ ...product, support_takeaway: index ? 1 : 0 }));
  const partitions = [{ ...milk, products }, ...others];
  standIn().switches.answer({ path: teaPath, code: 0, data: { ...data, partitions } });
  act(() => bags.setTakeoutAddress({ id: 1 } as DeliveryAddress));
}

test('products for pickup only can’t be chosen for a delivery, which can become a pickup', async () => {
  await deliver(3);
  const { close } = await open(tea);
  expect(screen.getByText('Pickup only')).toBeTruthy();
  await press(/Jasmine/, 'radio');
  expect(screen.getByText(/^Jasmine.*: Pickup only$/)).toBeTruthy();
  await press('Choose again');
  expect(screen.getByText(/^Selected: Oolong milk tea\+/)).toBeTruthy();

  await press(/Jasmine/, 'radio');
  await press('Switch to pickup');
  expect([bags.takeoutAddress, screen.queryByText('Pickup only')]).toEqual([null, null]);
  await press(/Jasmine/, 'radio');
  await press('Confirm');
  await press('Add to bag');
  expect(drinks(inBag()[0])?.[0]).toMatch(/^Jasmine/);
  close();
});

test('a combo meal without another choice can’t be added to a delivered group order', async () => {
  await deliver(1);
  const { close } = await open({ ...tea, isParty: 1 });
  await press('Add to bag');
  expect(screen.getByText(/^Jasmine.*: Pickup only$/)).toBeTruthy();
  expect([inBag(true), !!bags.takeoutAddress]).toEqual([[], true]);
  close();
});

test('a combo meal can be reloaded until it arrives', async () => {
  const msg = 'Back from stocktaking at noon';
  const failures = [{ status: 502, code: 502, msg }, { code: 0, data: null }, { none: true }];
  for (const failure of failures) standIn().switches.answer({ path: teaPath, ...failure });
  const { close } = await open(tea);
  expect(screen.getByText(msg)).toBeTruthy();
  for (const _ of failures) {
    expect(screen.queryByText('Add to bag')).toBeNull();
    await press('Reload');
  }
  await press('Add to bag');
  expect(inBag()).toHaveLength(1);
  close();
});

test('in Japan the price of a combo meal includes tax, but not in the bag', async () => {
  const { data } = await getClosetStore({ location: '', shopId: 101 });
  runInAction(() => {
    bags.shop = data ?? {};
  });
  const { close } = await open({ ...tea, shop_id: 101 });
  expect(screen.getAllByText('incl. tax').length).toBeGreaterThan(1);
  await press('Add to bag');
  close();
  const { price } = inBag()[0] as IComboMealItem;
  expect(price.unIncludeTaxPrice).toBeLessThan(price.originPrice);
  expect(price.unIncludeDiscountPrice).toBeLessThan(price.discountPrice);
});

test('a combo meal of a shop that the customer has left can’t go into the bag', async () => {
  const { page, close } = await open(tea);
  const left = jest.spyOn(page as unknown as { leave: () => void }, 'leave');
  act(() =>
    runInAction(() => {
      bags.shop = { ...bags.shop, id: 3 };
    }),
  );
  await press('Add to bag');
  expect([inBag(), left.mock.calls.length]).toEqual([[], 1]);
  close();
});

test('a missing combo meal leads back to the menu, unless the customer has left already', async () => {
  GetRoutePassParamSingleton().setMatchedComboMeal({});
  for (const params of [{ ...tea, combo_meal_no: 'SET9' }, { shop_id: 1 }]) {
    const { close } = await open(params);
    expect(screen.getByText('This set is no longer available')).toBeTruthy();
    act(() => jest.advanceTimersByTime(1000));
    expect(opened.splice(0)).toEqual([`tab ${routes.menu}`]);
    close();
    hideToast();
  }
  expect(GetRoutePassParamSingleton().matchedComboMeal).toBeNull();

  const left = new ComboPage({ shop_id: '1', activity_no: 'SA1', combo_meal_no: 'SET9' });
  left.componentDidMount();
  left.componentWillUnmount();
  left.dispose();
  await settled();
  expect(feedbackState.shown).toBeUndefined();
  jest.advanceTimersByTime(1000);
  expect(opened).toEqual([]);
});
