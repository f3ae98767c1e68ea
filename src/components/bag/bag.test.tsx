import { act, fireEvent, screen, within } from '@testing-library/react-native';
import { runInAction } from 'mobx';
import type { ReactElement } from 'react';
import { View } from 'react-native';
import { Navigator } from '#/adapter/navigate';
import type { OrderActivityRecord, ProductActivity } from '#/api/records/activity';
import type { MallSku } from '#/api/records/mall';
import { getClosetStore } from '#/api/shop';
import { routes } from '#/config/routes';
import { feedbackState, hideToast } from '#/framework/feedbackState';
import { PageFrame, setCurrentFrame } from '#/framework/frame';
import { LangStore } from '#/lang/langStore';
import type { MallShoppingBagItem, RedemptionOffer, TeaBagItem } from '#/rules/bag/records';
import type { MenuProductRow } from '#/rules/menu/menuData';
import { ShopState } from '#/rules/shop/shopState';
import { addMallGoods } from '#/store/bag/mallGoods';
import { presentMenu } from '#/store/bag/presentMenu';
import type { CurrentShop } from '#/store/currentShop';
import { stores } from '#/store/registry';
import { signIn, signOut } from '#/testing/customer';
import { combo, drink, goods, row, section, sku } from '#/testing/goods';
import { bagAt } from '#/testing/menuBag';
import { noteOpened } from '#/testing/opened';
import { show } from '#/testing/render';
import { settled, standIn } from '#/testing/setup';
import { callsTo, pass } from '#/testing/steps';
import { OrderActivityBar } from './OrderActivityBar';
import { RedemptionSelect } from './RedemptionSelect';
import { ShoppingBagBar } from './ShoppingBagBar';
import { MallShoppingBagPopup, ShoppingBagDetail } from './ShoppingBagDetail';
import { ShoppingBagMallItem } from './ShoppingBagMallItem';

const { shoppingBagStore: bags, activityStore, user } = stores;
const address = { id: 5, latitude: '22.5', longitude: '113.9' } as never;
const stockCall = '/api/service-mall-portal/item/query/item/stock';
const slotsCall = '/api/service-portal/vip/shop/appointment/selectShopAppiontemtTimeDetail';
const checkout = `to ${routes.settlement}?isAppoint=0`;
let opened: string[];

const buyTwoGetOne: OrderActivityRecord = {
  id: 1,
  name: 'Free cup',
  policy: 'CupFreeActivePolicy',
  policy_rule: { cup: 3, free: 1 },
};

const member: ProductActivity = {
  id: 4,
  type: 2,
  activity_name: '20% off',
  discount_fee: 0.8,
  product_ids: [13],
};

interface Scene {
  state?: ShopState;
  shop?: Partial<CurrentShop>;
  tea?: TeaBagItem[];
  mall?: MallShoppingBagItem[];
  isDelivered?: boolean;
  isNothingSelected?: boolean;
  offer?: OrderActivityRecord;
  /** Conditions of a member discount. */
  terms?: Partial<ProductActivity>;
}

/** Signs in with a bag at the nearest shop. */
async function enter(element: ReactElement, scene: Scene = {}) {
  const { state = ShopState.SupportTakeaway, tea = [drink()], mall = [] } = scene;
  signIn();
  standIn().world.shops.setState(1, state);
  const { data } = await getClosetStore({ location: '', shopId: 1 });
  runInAction(() => {
    bags.shop = { ...(data as CurrentShop), ...scene.shop };
    bags.isAppointmentStatus = state === ShopState.SupportAppointment;
    bags.takeoutAddress = scene.isDelivered ? address : null;
    bags.keptMallGoods = mall;
    bags.departmentSaleStrategy = {};
    bags.bagOf().list = tea;
    bags.bagOf().isChecked = true;
    bags.bagOf().selection = scene.isNothingSelected
      ? []
      : [
          ...tea.map(({ uniqueId }) => ({ type: 'zolvea' as const, uniqueId })),
          ...mall.map(({ uniqueId }) => ({ type: 'mallFusion' as const, uniqueId })),
        ];
    bags.bagOf().isShowDetail = false;
    for (const isParty of [false, true]) bags.bagOf(isParty).offers.clear();
    activityStore.orderActivities = scene.offer ? [scene.offer] : [];
    activityStore.memberActivities = scene.terms ? [{ ...member, ...scene.terms }] : [];
    bags.bagOf().shareOffers();
  });
  await show(element);
}

const press = async (name: string | RegExp, role: 'button' | 'checkbox' = 'button', place = 0) => {
  fireEvent.press(screen.getAllByRole(role, { name })[place] as never);
  await act(settled);
};
const selected = () => bags.shoppingBagSelectedItemUniqueIds.map(({ uniqueId }) => uniqueId);

beforeEach(async () => {
  await bags.restored;
  opened = noteOpened();
});
afterEach(() => {
  hideToast();
  jest.restoreAllMocks();
});

describe('the way to the checkout', () => {
  const both = { mall: [goods()] };
  test.each<[what: string, Scene, says: RegExp, left: string[], answer: string]>([
    ['nothing is selected', { isNothingSelected: true }, /Choose something first/, [], ''],
    [
      'a closed shop, with Store goods in the order',
      { ...both, state: ShopState.OutOfService },
      /is closed. Only Store items/,
      ['3-12----', '7-70'],
      'Keep choosing',
    ],
    [
      'a busy shop, with Store goods in the order',
      { ...both, state: ShopState.Busy },
      /we have paused orders here/,
      ['3-12----', '7-70'],
      'Keep choosing',
    ],
    [
      'fewer Store goods than wanted',
      { mall: [goods({ barcode: 'scarce' }), goods({ uniqueId: '7-71', id: 71 })] },
      /short of stock/,
      ['3-12----', '7-71'],
      '',
    ],
    [
      'a closed shop, and no Store goods left either',
      { mall: [goods({ barcode: 'scarce' })], state: ShopState.OutOfService },
      /short of stock/,
      ['3-12----'],
      '',
    ],
    [
      'no time left to book',
      { state: ShopState.SupportAppointment },
      /Pickup is fully booked/i,
      ['3-12----'],
      'Got it',
    ],
  ])('is barred: %s', async (_, scene, says, left, answer) => {
    await enter(<ShoppingBagBar />, scene);
    standIn().world.scarce.set('scarce', 1);
    standIn().switches.answer({ path: slotsCall, code: 0, data: [] });
    await press('Checkout');
    expect(screen.getByText(says)).toBeOnTheScreen();
    expect(!!screen.queryByText('Keep choosing')).toBe(answer === 'Keep choosing');
    if (answer) await press(answer);
    expect(opened).toEqual([]);
    expect(selected()).toEqual(left);
  });

  const soldLater = combo({ appointable: true, on_sale_time: false });
  test.each<[what: string, Scene]>([
    ['drinks, if a set to be booked isn’t selected', { tea: [drink(), soldLater] }],
    ['parcels, if the shop is closed', { ...both, tea: [], state: ShopState.SupportAppointment }],
  ])('needs no time for %s', async (_, scene) => {
    await enter(<ShoppingBagBar />, scene);
    const [first] = bags.shoppingBagSelectedItemUniqueIds;
    act(() => bags.setShoppingBagSelectedItemUniqueIds(first ? [first] : []));
    standIn().switches.answer({ path: slotsCall, code: 0, data: [] });
    await press('Checkout');
    expect(opened).toEqual([checkout]);
  });

  test.each([
    ['no list', {}],
    ['days without a date', [{ timeDetailVos: [{ timeValue: '12:00', orderFlag: true }] }]],
    ['a day whose times are no list', [{ appointmentDay: '2026-12-24', timeDetailVos: {} }]],
  ])('an odd response about the times bars it only once: %s', async (_, data) => {
    await enter(<ShoppingBagBar />, { state: ShopState.SupportAppointment });
    standIn().switches.answer({ path: slotsCall, code: 0, data });
    await press('Checkout');
    expect(feedbackState.shown).toBeUndefined();
    await press('Got it');
    expect(opened).toEqual([]);
    await press('Checkout');
    expect(opened).toEqual([`to ${routes.settlement}?isAppoint=1`]);
  });

  test('a closed shop lets the Store goods of a mixed order go alone', async () => {
    // Two are in stock, as many as the order needs.
    standIn().world.scarce.set('last', 2);
    const mall = [goods({ barcode: 'last', quantity: 2 })];
    const tea = [drink({ quantity: 2 })];
    const scene = { mall, tea, offer: buyTwoGetOne, state: ShopState.OutOfService };
    await enter(<ShoppingBagBar />, scene);
    await press('Checkout');
    await press('Checkout', 'button', 1);
    expect([opened, selected()]).toEqual([[checkout], ['7-70']]);
    expect(screen.queryByText(/for a free drink/)).toBeNull();
  });

  test('Store goods have the offer that has begun since they came into the bag', async () => {
    const tin = goods({ uniqueId: '32-3011', itemNo: '3011' });
    await enter(<ShoppingBagBar />, { mall: [tin, goods()] });
    await press('Checkout');
    expect(opened).toEqual([checkout]);
    const offers = bags.mallFusionBagList.map(({ mallActivityId }) => mallActivityId);
    expect(offers).toEqual(['MA1', undefined]);
  });

  test('a guest is asked to log in', async () => {
    await enter(<ShoppingBagBar />);
    await act(async () => signOut());
    await press('Checkout');
    expect(user.showLogin).toBe(true);
    expect(opened).toEqual([]);
  });

  test('a cup short of a free one is offered first', async () => {
    const scene = { offer: buyTwoGetOne, tea: [drink({ quantity: 2 })] };
    await enter(<ShoppingBagBar />, scene);
    await press('Checkout');
    expect(screen.getByText('Add 1 more for a free drink')).toBeOnTheScreen();
    await press('Add more');
    expect([screen.queryByText(/for a free drink/), opened]).toEqual([null, []]);
    await press('Checkout');
    await press('No, thanks');
    expect(opened).toEqual([checkout]);
    act(() =>
      runInAction(() => {
        bags.bagOf().list = [drink({ quantity: 3 })];
      }),
    );
    await press('Checkout');
    expect(opened).toEqual([checkout, checkout]);
  });

  test('taps during the stock check open one checkout, and later taps work again', async () => {
    await enter(<ShoppingBagBar />, both);
    standIn().switches.answer({ path: stockCall, delay: 2000 });
    await press('Checkout');
    await press('Checkout');
    expect(opened).toEqual([]);
    await act(async () => {
      await jest.advanceTimersByTimeAsync(2000);
      await settled();
    });
    expect([opened, callsTo(stockCall).length]).toEqual([[checkout], 1]);
    await press('Checkout');
    expect(opened).toEqual([checkout, checkout]);
  });
});

describe('the goods of a group order', () => {
  const handOver = '/api/service-order/vip/spell/add/goods';
  const enterParty = async (answer: { code: number; data?: unknown; delay?: number }) => {
    await enter(<ShoppingBagBar isParty />);
    act(() =>
      runInAction(() => {
        user.partyOrder = { uniqueId: 'P1' };
        bags.bagOf(true).list = [drink()];
        bags.bagOf(true).isChecked = true;
        bags.bagOf(true).selection = [{ type: 'zolvea', uniqueId: '3-12----' }];
      }),
    );
    standIn().switches.answer({ path: handOver, times: 2, ...answer });
  };

  test('are added once, however often the button is tapped', async () => {
    await enterParty({ code: 0, data: {} });
    const done = screen.getByRole('button', { name: 'Done' });
    fireEvent.press(done);
    fireEvent.press(done);
    await act(settled);
    expect(opened).toEqual([`reset ${routes.partyOrder}?no=P1`]);
    const sent = callsTo(handOver).map(({ body }) => JSON.parse(String(body)));
    expect(sent).toEqual([{ unique_id: 'P1', products: JSON.stringify([drink()]) }]);
  });

  test.each([
    ['returns to the group order after waiting', false, [`reset ${routes.partyOrder}?no=P1`]],
    ['stays on the page opened meanwhile', true, []],
  ])('on a slow connection, taps are blocked, and the customer %s', async (_, hasLeft, leads) => {
    await enterParty({ code: 0, data: {}, delay: 5000 });
    fireEvent.press(screen.getByRole('button', { name: 'Done' }));
    await act(() => jest.advanceTimersByTimeAsync(1000));
    expect(feedbackState.shown).toMatchObject({ kind: 'loading', mask: true });
    if (hasLeft) act(() => setCurrentFrame(new PageFrame()));
    await pass(5000);
    expect([opened, feedbackState.shown]).toEqual([leads, undefined]);
  });

  test.each([
    [4014, 'This group order has ended', [`tab ${routes.menu}`]],
    [4, 'This group order has been closed', [`tab ${routes.menu}`]],
    [4008, 'This group order has been closed', [`tab ${routes.menu}`]],
    [4013, /can't join or change this group order/, ['back']],
  ])('are refused with %i', async (code, says, leads) => {
    jest.spyOn(Navigator, 'back').mockImplementation(() => {
      opened.push('back');
    });
    await enterParty({ code });
    await press('Done');
    expect(screen.getByText(says)).toBeOnTheScreen();
    await press('Got it');
    expect(opened).toEqual(leads);
  });

  test('stay in the bag when the server can’t be reached, and the customer is told', async () => {
    await enterParty({ code: 600 });
    await press('Done');
    expect([feedbackState.shown?.title, opened]).toEqual([expect.stringMatching(/./), []]);
    expect(bags.selectedPartyShoppingBagList).toHaveLength(1);
  });
});

test.each<[label: string, Scene]>([
  ['+ ￥5 delivery', { isDelivered: true, shop: { min_charge: '18' } }],
  [
    '+ ￥5 night delivery',
    { isDelivered: true, shop: { min_charge: '18', is_increase_delivery_fee: 1 } },
  ],
  ['Minimum ￥30.1, add ￥12.1', { isDelivered: true, shop: { min_charge: '30.1' } }],
  ['Add ￥12 (min. ￥30), shipping ￥12', { isDelivered: true, mall: [goods()] }],
  [
    '+ ￥5 delivery, ￥12 shipping',
    { isDelivered: true, shop: { min_charge: '18' }, mall: [goods()] },
  ],
  ['+ about ￥12 shipping', { mall: [goods()] }],
  ['+ about ￥12 shipping', { isDelivered: true, tea: [], mall: [goods()] }],
])('the bar says "%s"', async (label, scene) => {
  await enter(<ShoppingBagBar />, scene);
  expect(screen.getByText(label)).toBeOnTheScreen();
});

test('a member with an expired session logs in and reaches the checkout', async () => {
  await enter(<ShoppingBagBar />);
  const session = user.getToken();
  act(() => user.setToken({ token: '', expired_at: '' }));
  await press('Checkout');
  expect([opened, user.showLogin]).toEqual([[], true]);
  await act(async () => {
    user.setToken(session);
    user.loginHandleCallBack();
    await settled();
  });
  expect(opened).toEqual([checkout]);
});

test('the bar names no shipping cost for goods sent free, even before the bag is opened', async () => {
  await enter(<ShoppingBagBar />, { mall: [goods({ itemNo: '3003', salePrice: 5900 })] });
  await act(settled);
  expect(screen.queryByText(/shipping/)).toBeNull();
});

test('Store goods and drinks are selected separately, and removing the last item needs a confirmation', async () => {
  // The limit of this item is two.
  const plush = goods({ uniqueId: '7-70', itemNo: '3022', quantity: 1 });
  await enter(<ShoppingBagDetail />, { mall: [plush] });
  await act(async () => {
    runInAction(() => {
      bags.bagOf().isShowDetail = true;
    });
    await settled();
  });
  expect(screen.getByRole('checkbox', { name: 'Select all' })).toBeChecked();
  await press('Plush boba', 'checkbox');
  expect(selected()).toEqual(['3-12----']);
  expect(screen.getByRole('checkbox', { name: 'Select all' })).not.toBeChecked();
  await press('Select all', 'checkbox');
  expect(selected()).toEqual(['3-12----', '7-70']);

  const pieces = () => bags.mallFusionBagList.map(({ quantity }) => quantity);
  await press('Add one Plush boba');
  expect(screen.getByText('You can buy up to 2')).toBeOnTheScreen();
  await press('Add one Plush boba');
  expect([pieces(), feedbackState.shown?.title]).toEqual([[2], 'You can buy up to 2']);
  await press('Remove one Plush boba');
  await press('Remove one Plush boba');
  await press('Cancel');
  expect(pieces()).toEqual([1]);
  await press('Remove one Plush boba');
  await press('Confirm');
  expect(pieces()).toEqual([]);
  expect(bags.shoppingBagList).toHaveLength(1);
});

test('a row of Store goods says what the total contains, even if the item has a member price', async () => {
  const sku = { skuId: 1, salePrice: 1990, memberPrice: 1590 } as MallSku;
  const cup = goods({ quantity: 1, salePrice: 2500, memberPrice: 2000, sku });
  const rowAndBar = (
    <>
      <ShoppingBagMallItem item={cup} />
      <ShoppingBagBar />
    </>
  );
  await enter(rowAndBar, { tea: [], mall: [cup] });
  expect(screen.getAllByText('￥19.9')).toHaveLength(2);
  expect(screen.queryByText(/15\.9/)).toBeNull();
});

test('in the Store, too, the bag shows current items in the current language', async () => {
  signIn();
  await LangStore.setLang('zh-CN');
  await bagAt(1, { 1301: 1 });
  const [{ name = '' } = {}] = bags.shoppingBagList;
  addMallGoods(bags, [
    goods({ uniqueId: '31-3003', itemNo: '3003', name: '茶叶马克杯', quantity: 1 }),
  ]);
  const open = async () => {
    const { unmount } = await show(<MallShoppingBagPopup onClose={() => {}} />);
    const has = (text: string) => !!screen.queryByText(text);
    const seen = [name, 'Tea leaf mug', 'No longer sold'].map(has);
    unmount();
    return seen;
  };
  standIn().world.goods.withdraw('3003', true);
  expect(await open()).toEqual([false, false, true]);
  standIn().world.goods.withdraw('3003', false);
  expect(await open()).toEqual([false, true, false]);
  // An item that is sold again isn't selected by itself.
  expect([bags.mallBagTotalCount, bags.selectedMallFusionBagListCount]).toEqual([1, 0]);
});

test('the open bag shows an offer that has begun, and the way to more goods closes it', async () => {
  const tin = goods({ uniqueId: '32-3011', itemNo: '3011', quantity: 1 });
  bags.openMallBag();
  await enter(<MallShoppingBagPopup onClose={() => {}} />, { mall: [tin] });
  fireEvent.press(screen.getByRole('link', { name: 'Add more' }));
  expect([opened, bags.isMallBagOpen]).toEqual([[`tab ${routes.mallFusion}`], false]);
});

describe('the line about offers', () => {
  const cheaper = drink({ productId: 13, activityId: 4, price: { discountPrice: 9 } });
  const redeemed = drink({
    redemptionNo: '6',
    price: { originPrice: 19, redemptionDiscountPrice: 15.2 },
  });
  const two = [drink({ quantity: 2 })];
  const three = [20, 18, 15].map((originPrice, productId) =>
    drink({ productId, price: { originPrice } }),
  );
  const onlyDelivered = { ...buyTwoGetOne, use_limit: 2 as const };
  const onlyOthers = { ...buyTwoGetOne, product_limit: 1 as const, limit_product_ids: [99] };
  const busy = ShopState.BusySupportPreMade;
  test.each<[what: string, Scene, says: RegExp | null]>([
    ['a cup is missing', { offer: buyTwoGetOne, tea: two }, /^Buy 2, get 1 free: add 1 more$/],
    [
      'enough cups',
      { offer: buyTwoGetOne, tea: [drink({ quantity: 4 })] },
      /^Offer applied: buy 2, get 1 free$/,
    ],
    ['what the free cup takes off', { offer: buyTwoGetOne, tea: three }, /^￥18 off at checkout$/],
    ['enough cups, but not for pickup', { offer: onlyDelivered, tea: three }, null],
    ['another discount', { offer: buyTwoGetOne, tea: [...two, cheaper] }, null],
    ['none of its products', { offer: onlyOthers, tea: two }, null],
    ['only ready-made items', { state: busy }, /^Fresh drinks are paused/],
    ['the same with Store goods', { state: busy, tea: [], mall: [goods()] }, /^Fresh drinks are/],
    ['the same beside an add-on', { state: busy, tea: [redeemed] }, /^Fresh drinks are paused/],
    ['the free cup comes first', { state: busy, offer: buyTwoGetOne }, /^Buy 2, get 1 free/],
    ['an add-on was chosen', { state: busy, tea: [redeemed] }, /^Saved on add-ons: 3\.8 yuan$/],
    ['an empty bag', { state: busy, offer: buyTwoGetOne, tea: [] }, null],
  ])('%s', async (_, scene, says) => {
    await enter(<OrderActivityBar />, scene);
    if (says) expect(screen.getByText(says)).toBeOnTheScreen();
    else expect(screen.queryByText(/./)).toBeNull();
  });

  const deal = drink({ productId: 13, price: { originPrice: 23, discountPrice: 18.4 } });
  const usual = drink({ productId: 14, quantity: 2, price: { originPrice: 24 } });
  const spend = { lower_pay: '45' };
  test.each<[what: string, Scene, says: string | null, paid: number]>([
    ['too little', { terms: spend, tea: [deal] }, 'Spend ￥45 for 20% off', 23],
    ['enough together with other drinks', { terms: spend, tea: [deal, usual] }, null, 66.4],
    [
      'nothing that has a member price',
      { terms: spend, tea: [{ ...usual, quantity: 1 }] },
      null,
      24,
    ],
    [
      'too few that have one',
      { terms: { lower_count: 2 }, tea: [deal, usual] },
      '20% off for 2+ at member price',
      71,
    ],
    ['no condition', { terms: {}, tea: [deal] }, null, 18.4],
  ])('a member discount is announced until the bag has it: %s', async (_, scene, says, paid) => {
    await enter(<OrderActivityBar />, scene);
    expect([screen.queryByText(/./)?.props.children ?? null, bags.bagOf().totalPrice]).toEqual([
      says,
      paid,
    ]);
  });

  test('a free cup takes nothing off while too few cups are selected', async () => {
    await enter(<OrderActivityBar />, { offer: buyTwoGetOne, tea: three });
    act(() => bags.setShoppingBagSelectedItemUniqueIds(bags.bagOf().selection.slice(1)));
    expect(screen.getByText(/add 1 more$/)).toBeOnTheScreen();
    expect(screen.queryByText(/off at checkout/)).toBeNull();
  });
});

const cake = row({
  id: 20,
  name: 'Cake',
  price: '19',
  skus: [sku({ id: 200, price: 19 })],
  is_single_specification: true,
});

describe('add-ons', () => {
  const offer = { categoryId: '3', productId: '20', activityNo: '6', discountValue: '0.8' };
  const enterMenu = (change: Partial<MenuProductRow> = {}) =>
    enter(
      <>
        <OrderActivityBar products={[section([{ ...cake, ...change }])]} />
        <RedemptionSelect products={[section([{ ...cake, ...change }])]} />
      </>,
    );
  const offered = (...offers: RedemptionOffer[]) =>
    act(() =>
      runInAction(() => {
        bags.bagOf().offers.list = offers;
      }),
    );

  test('are offered beside the reason why drinks are grey, even if a free cup is near', async () => {
    const scene = { state: ShopState.BusySupportPreMade, offer: buyTwoGetOne };
    await enter(<OrderActivityBar products={[section([cake])]} />, scene);
    expect(screen.queryByText(/^Fresh drinks are paused/)).toBeNull();
    offered(offer);
    expect(screen.getByRole('button', { name: 'Choose' })).toBeOnTheScreen();
    expect(screen.getByText(/^Fresh drinks are paused/)).toBeOnTheScreen();
  });

  test('one is chosen at its lower price and goes into the bag', async () => {
    await enterMenu();
    offered(offer, { ...offer, productId: '404' });
    await press('Choose');
    const panel = within(screen.getByLabelText('Choose an add-on'));
    for (const price of ['￥15.2', '￥19']) expect(panel.getByText(price)).toBeOnTheScreen();
    await press(/Cake$/, 'button', 1);
    expect(screen.queryByLabelText('Choose an add-on')).toBeNull();
    expect(bags.isShowShoppingBagDetail).toBe(true);
    expect(bags.selectedShoppingBagList.find(({ name }) => name === 'Cake')).toMatchObject({
      uniqueId: '3-20-----6',
      redemptionNo: '6',
      price: { originPrice: 19, redemptionDiscountPrice: 15.2 },
    });
  });

  test('one that was unticked is only ticked when it is taken again', async () => {
    await enterMenu();
    const take = async () => {
      offered(offer);
      await press('Choose');
      await press(/Cake$/, 'button', 1);
    };
    await take();
    act(() => bags.setShoppingBagSelectedItemUniqueIds([]));
    await take();
    expect(bags.selectedShoppingBagList).toMatchObject([{ name: 'Cake', quantity: 1 }]);
  });

  test('one without SKUs on the menu has its lower price there, too', async () => {
    await enterMenu({ skus: [], is_single_specification: false });
    offered(offer);
    await press('Choose');
    for (const price of ['￥15.2', '￥19']) expect(screen.getByText(price)).toBeOnTheScreen();
  });

  test('one whose offer has no number stays in the bag', async () => {
    await enterMenu();
    const { categoryId, productId, discountValue } = offer;
    const data = { discountProducts: [{ categoryId, productId }], discountValue };
    const path = '/api/service-member/vip/activity/discount/rules-new';
    standIn().switches.answer({ path, code: 0, data, times: 9 });
    const refresh = () =>
      act(async () => {
        await bags.getRedemptionsActivity({});
        jest.advanceTimersByTime(1200);
      });
    await refresh();
    await press('Choose');
    await press(/Cake$/, 'button', 1);
    await refresh();
    expect(bags.selectedShoppingBagList.map(({ name }) => name)).toContain('Cake');
  });

  test('one that is sold out is not offered', async () => {
    await enterMenu({ has_stock: false });
    offered(offer);
    act(() => bags.bagOf().offers.setIsOpen(true));
    expect(screen.queryByText(/./)).toBeNull();
  });
});

describe('a group order’s menu above the customer’s own', () => {
  const menus = { own: false, group: true };
  const products = [section([cake])];
  const enterMenus = async (offer?: OrderActivityRecord) => {
    const tea = [drink({ quantity: 2 })];
    await enter(
      <View>
        {Object.entries(menus).map(([name, isParty]) => (
          <View key={name} testID={name}>
            <OrderActivityBar isParty={isParty} products={products} />
            <RedemptionSelect isParty={isParty} products={products} />
          </View>
        ))}
      </View>,
      { tea, offer },
    );
    act(() => {
      bags.setPartyBagList(tea);
    });
  };
  const says = (text: string) =>
    Object.keys(menus).filter((name) => within(screen.getByTestId(name)).queryByText(text));

  test.each(Object.entries(menus))('add-ons of the %s bag stay there', async (name, isParty) => {
    await enterMenus();
    const data = { discountProducts: [{ categoryId: '3', productId: '20' }], activityNo: '6' };
    const path = '/api/service-member/vip/activity/discount/rules-new';
    standIn().switches.answer({ path, code: 0, data });
    await act(async () => {
      await bags.getRedemptionsActivity({ isParty });
      jest.advanceTimersByTime(1200);
    });
    expect(says('Choose')).toEqual([name]);
    await press('Choose');
    expect(screen.getAllByLabelText('Choose an add-on')).toHaveLength(1);
    expect(bags.bagOf(isParty).offers.isOpen).toBe(true);
    await press(/Cake$/, 'button', 1);
    expect(bags.bagOf(isParty).list).toHaveLength(2);
    // Unselected items stay in the customer's bag and never reach the group order.
    expect(bags.selectedPartyShoppingBagList).toHaveLength(isParty ? 2 : 1);
  });

  test('a group order’s menu doesn’t end offers of the customer’s own bag', async () => {
    await enterMenus(buyTwoGetOne);
    const tip = 'Buy 2, get 1 free: add 1 more';
    expect(says(tip)).toEqual(['own']);
    await act(async () => {
      await presentMenu(stores, 1, true);
    });
    expect(says(tip)).toEqual(['own']);
  });
});
