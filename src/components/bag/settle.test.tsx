import { act, fireEvent, screen } from '@testing-library/react-native';
import { runInAction } from 'mobx';
import { getClosetStore } from '#/api/shop';
import { routes } from '#/config/routes';
import { feedbackState, hideToast } from '#/framework/feedbackState';
import { ShopState } from '#/rules/shop/shopState';
import type { CurrentShop } from '#/store/currentShop';
import { stores } from '#/store/registry';
import { signIn } from '#/testing/customer';
import { drink, row, section, sku } from '#/testing/goods';
import { noteOpened } from '#/testing/opened';
import { pressBack } from '#/testing/pressBack';
import { show } from '#/testing/render';
import { settled, standIn } from '#/testing/setup';
import { pass } from '#/testing/steps';
import { CheckoutGate } from './checkoutGate';
import { ShoppingBag } from './ShoppingBag';
import { ShoppingBagDetail } from './ShoppingBagDetail';

const { shoppingBagStore: bags } = stores;
const address = { id: 5, latitude: '22.5', longitude: '113.9' } as never;
let opened: string[];

const bag = () => bags.shoppingBagList.map(({ name, quantity }) => [name, quantity]);
const press = async (name: string | RegExp, role: 'button' | 'checkbox' = 'button', place = 0) => {
  fireEvent.press(screen.getAllByRole(role, { name })[place] as never);
  await act(settled);
};

async function enter(state: ShopState, change: Partial<CurrentShop> = {}, isDelivered = false) {
  signIn();
  standIn().world.shops.setState(1, state);
  const { data } = await getClosetStore({ location: '', shopId: 1 });
  const list = [drink(), drink({ productId: 13, price: { originPrice: 20 } })];
  runInAction(() => {
    bags.shop = { ...(data as CurrentShop), ...change };
    bags.isAppointmentStatus = state === ShopState.SupportAppointment;
    bags.takeoutAddress = isDelivered ? address : null;
    bags.bagOf().list = list;
    bags.bagOf().isChecked = true;
    bags.bagOf().selection = list.map(({ uniqueId }) => ({ type: 'zolvea', uniqueId }));
    bags.bagOf().isShowDetail = false;
  });
  await show(
    <>
      <ShoppingBagDetail />
      <ShoppingBag />
    </>,
  );
}

beforeEach(async () => {
  await bags.restored;
  opened = noteOpened();
});
afterEach(() => {
  hideToast();
  jest.restoreAllMocks();
});

const checkout = [`to ${routes.settlement}?isAppoint=0`];
const later = [`to ${routes.settlement}?isAppoint=1`];
test.each<[what: string, state: ShopState, change: Partial<CurrentShop>, boolean, string[]]>([
  ['an open shop', ShopState.SupportTakeaway, {}, false, checkout],
  ['as many cups as it makes', ShopState.SupportTakeaway, { limit_cup: 2 }, false, checkout],
  ['more cups than it makes', ShopState.SupportTakeaway, { limit_cup: 1 }, false, []],
  ['enough for a delivery', ShopState.SupportTakeaway, { min_charge: '38' }, true, checkout],
  ['too little for a delivery', ShopState.SupportTakeaway, { min_charge: '60' }, true, []],
  ['a closed shop that takes bookings', ShopState.SupportAppointment, {}, false, later],
])('%s', async (_, state, change, isDelivered, expected) => {
  await enter(state, change, isDelivered);
  const settle = screen.getByText(/Check ?out/i);
  fireEvent.press(settle);
  fireEvent.press(settle);
  await act(settled);
  expect(opened).toEqual(expected);
});

test('items in the bag can be changed, deselected and removed', async () => {
  await enter(ShopState.SupportTakeaway);
  await press(/^Bag ￥38/);
  await press('Add one Drink 12');
  expect(screen.getAllByRole('button', { name: /^Bag ￥56/ })).not.toEqual([]);
  await press('Remove one Drink 12');
  await press('Remove one Drink 12');
  expect(bag()).toEqual([['Drink 13', 1]]);

  await press('Select all', 'checkbox');
  expect(screen.getAllByRole('button', { name: /^Bag ￥0/ })).not.toEqual([]);
  await press(/^Check ?out/i);
  expect(opened).toEqual([]);

  for (const refuse of [() => press('Cancel'), pressBack]) {
    await press(/Empty|Clear/);
    await refuse();
    expect(bag()).toEqual([['Drink 13', 1]]);
  }
  await press(/Empty|Clear/);
  await press('Confirm');
  expect(bag()).toEqual([]);
});

describe('a bag from another menu', () => {
  const menuCall = '/api/service-portal/vip/grayapi/v4/shop/categories';
  const detailsCall = '/api/service-portal/vip/grayapi/v4/shop/product-info';
  const today = { id: 12, name: 'Drink 12', is_enable: 1, is_single: true, price: 18, images: [] };
  const goods = (price: number) => ({
    path: detailsCall,
    data: {
      products: [{ product_id: 12, specifications: [], videos: [], skus: [sku({ price })] }],
    },
  });
  const categories = [{ id: 3, name: 'Tea', products: [{ ...today, skus: [sku()] }] }];
  const tellMenu = () =>
    standIn().switches.answer({ path: menuCall, times: 9, data: { categories } });
  const loseMenu = (...answers: { code?: number; data?: unknown }[]) => {
    standIn().switches.reset();
    for (const answer of answers) standIn().switches.answer({ path: menuCall, ...answer });
    tellMenu();
  };
  const settle = () => press(/^Check ?out/i);

  beforeEach(async () => {
    await enter(ShopState.SupportTakeaway);
    act(() =>
      runInAction(() => {
        bags.bagOf().list = [drink()];
        bags.bagOf().isChecked = false;
      }),
    );
    tellMenu();
  });

  test('is checked until its prices are known', async () => {
    loseMenu({ code: 500001 }, { data: { categories: [] } });
    await settle();
    await settle();
    expect([opened, feedbackState.shown?.title]).toEqual([[], expect.stringMatching(/price/)]);
    expect(bag()).toEqual([['Drink 12', 1]]);

    // The menu is enough when the product details can't be loaded.
    standIn().switches.answer({ path: detailsCall, code: 500001 });
    await settle();
    await settle();
    expect(opened).toEqual([...checkout, ...checkout]);
  });

  test('opens the checkout even if the menu page starts a check after the tap', async () => {
    const { switches } = standIn();
    switches.answer({ ...goods(18), delay: 300 });
    await settle();
    switches.answer({ ...goods(18), delay: 600 });
    const menu = bags.checkShoppingBagList(1, [section([row()])]);
    switches.answer(goods(18));
    await pass(600);
    await act(() => menu);
    expect([opened, feedbackState.shown?.title]).toEqual([checkout, undefined]);
  });

  test('is checked again when another window changes it on the way to the checkout', async () => {
    bags.bagOf().isChecked = true;
    const wayOn = jest.spyOn(CheckoutGate.prototype, 'checkOrderAppointStatusGoNext');
    wayOn.mockImplementationOnce(async () => {
      bags.bagOf().distrust();
      return { isAppointStatus: false, canGoNext: true };
    });
    loseMenu({ code: 500001 });
    await settle();
    expect([opened, feedbackState.shown?.title]).toEqual([[], expect.stringMatching(/price/)]);
  });

  test('doesn’t show another shop’s prices', async () => {
    act(() => bags.setShoppingBagList([{ ...drink(), shopId: 61 }]));
    await press(/^Bag …/);
    // In the drink's row, the page's bar and the bar of the open bag.
    expect(screen.getAllByText('…')).toHaveLength(3);
    standIn().switches.answer(goods(18));
    await settle();
    expect(opened).toEqual(checkout);
    expect(screen.getByRole('button', { name: /^Bag ￥18/ })).toBeOnTheScreen();
  });

  test('doesn’t open the checkout with an outdated price', async () => {
    standIn().switches.answer(goods(20));
    await settle();
    expect([opened, bag()]).toEqual([[], []]);
    expect(screen.getByText(/Drink 12 regular/)).toBeOnTheScreen();
  });

  test('is checked again after a night', async () => {
    standIn().switches.answer(goods(18));
    await settle();
    expect(opened).toEqual(checkout);
    const morning = Date.now() + 12 * 3_600_000;
    jest.spyOn(Date, 'now').mockImplementation(() => morning);
    standIn().switches.answer(goods(20));
    await settle();
    expect([opened, bag()]).toEqual([checkout, []]);
  });
});

test('a redemption price that no longer applies doesn’t reach the checkout', async () => {
  await enter(ShopState.SupportTakeaway);
  const cake = drink({
    productId: 40,
    uniqueId: '3-40-----R9',
    redemptionNo: 'R9',
    price: { redemptionDiscountPrice: 9 },
  });
  const earned = '/api/service-member/vip/activity/discount/rules-new';
  const offer = (ids: number[]) => {
    const discountProducts = ids.map((productId) => ({ productId }));
    standIn().switches.answer({ path: earned, data: { discountProducts, activityNo: 'R9' } });
  };
  act(() => {
    bags.setShoppingBagList([cake, drink()]);
    bags.bagOf().select(cake.uniqueId);
  });
  offer([40]);
  await press(/^Check ?out/i);
  expect(opened).toEqual(checkout);

  offer([]);
  await press(/^Check ?out/i);
  expect([opened, bag()]).toEqual([checkout, [['Drink 12', 1]]]);
  await press(/^Check ?out/i);
  expect(opened).toEqual([...checkout, ...checkout]);
});
