import { act } from '@testing-library/react-native';
import { runInAction } from 'mobx';
import { AppEvents } from '#/adapter/appEvents';
import type { DeliveryAddress } from '#/api/records/address';
import type { ShopRecord } from '#/api/records/shop';
import { getClosetStore } from '#/api/shop';
import { askDeliveryShops } from '#/components/shop/delivery';
import { pickUp } from '#/components/shop/pickUp';
import { routes } from '#/config/routes';
import { feedbackState, hideToast } from '#/framework/feedbackState';
import { mapLocation } from '#/platform/mapLocation';
import { phone } from '#/platform/phone';
import { ShopState } from '#/rules/shop/shopState';
import { MenuProductCache } from '#/store/menu/menuProductCache';
import { stores } from '#/store/registry';
import { teaAtCheckout } from '#/testing/checkout';
import { signIn, signOut } from '#/testing/customer';
import { drink } from '#/testing/goods';
import { bagAt } from '#/testing/menuBag';
import { noteOpened } from '#/testing/opened';
import { showPage } from '#/testing/render';
import { standIn } from '#/testing/setup';
import { callsTo, pass, press } from '#/testing/steps';
import { aroundTheCorner } from '../../../server/world/addresses';
import MenuTabPage from './index';
import type { TeaShare } from './settlement/_index/TeaShare';

/* Where the customer orders: the latest choice decides, whatever arrives after it. */

const { shoppingBagStore: bags } = stores;
const cache = MenuProductCache.getInstance();
const closest = '/api/service-portal/vip/grayapi/v2/user/closest/shop';
const deliverers = '/api/service-portal/vip/addresses';
const menuPath = '/api/service-portal/vip/grayapi/v4/shop/categories';

const home = { latitude: 22.519635, longitude: 113.942118 };
const shanghai = { latitude: 31.230416, longitude: 121.454701 };
/** What the address book tells of an address in Shanghai. */
const fromHere = { distance: 1_212_000, same_city: false };
const nearShop = 1;
const officeShop = 13;
const shopInShanghai = 31;

let page: MenuTabPage;
let customer: ReturnType<typeof signIn>;
let here: DeliveryAddress;
let far: DeliveryAddress;

beforeEach(async () => {
  await bags.restored;
  customer = signIn();
  const { addresses } = standIn().world;
  here = addresses.add(customer, { ...aroundTheCorner(customer), ...home });
  far = addresses.add(customer, { ...aroundTheCorner(customer), ...shanghai });
  cache.want();
  runInAction(() => {
    Object.assign(bags, { shop: {}, takeoutAddress: null, ownPlace: null });
    bags.bagOf().list = [];
  });
  phone.set({ position: home });
  page = new MenuTabPage({});
  await showPage(page, 'en-US');
  await pass(1500);
});
afterEach(() => {
  page.dispose();
  hideToast();
  jest.restoreAllMocks();
});

const answer = (path: string, how: object) => standIn().switches.answer({ path, ...how });
const comeBack = () => act(async () => page.componentDidShow());
const shopWith = async (shopId: number) =>
  (await getClosetStore({ shopId, location: '' })).data as NonNullable<typeof bags.shop>;
const again = (shopId: number, address: DeliveryAddress | null) => {
  cache.setOMOItems([drink({ shopId })], address);
  return comeBack();
};
const scan = (shopId: number) => {
  AppEvents.getInstance().setInspirationParam({ shopId: String(shopId) });
  return comeBack();
};
const choose = async (shopId: number, address: DeliveryAddress | null = null) => {
  const shop = await shopWith(shopId);
  await act(async () => bags.choosePlace(shop, address, { isFound: !!address }));
};
const place = () => [bags.shop.id, bags.takeoutAddress?.id];

test.each<[string, object]>([
  ['has no menu', { code: 1202 }],
  ['has a menu that comes late', { delay: 3000 }],
  ['has a menu that gets lost', { code: 600 }],
])('who orders again where the shop %s can go to another one', async (_, how) => {
  answer(menuPath, how);
  await again(4, null);
  await pass(900);
  await choose(3);
  await pass(4000);
  await comeBack();
  await pass(1500);
  expect([place(), page.menu.shopId, bags.shoppingBagList]).toEqual([[3, undefined], 3, []]);
});

test('drinks of a shop that has closed for good are ordered again in the current one', async () => {
  const [row] = page.menu.products.flatMap(({ data }) => data).filter(({ skus }) => skus.length);
  answer(closest, { code: 1201 });
  cache.setOMOItems([drink({ shopId: 4, productId: row?.id, skuId: row?.skus[0]?.id })], null);
  await comeBack();
  await pass(1500);
  expect(feedbackState.shown?.title).toMatch('其他门店');
  expect(page.menu.obstacle).toBeUndefined();
  expect([place(), bags.shoppingBagList.length]).toEqual([[nearShop, undefined], 1]);
});

test.each([
  ['that has closed for good', 1201],
  ['whose record lacks its data', 0],
])('who returns to a shop without a menu %s can choose another one', async (_, code) => {
  answer(closest, { code, times: 2 });
  answer(menuPath, { code: 1202 });
  await act(async () => void page.menu.again());
  await pass(1500);
  expect([page.menu.obstacle, page.menu.emptiness]).toEqual([undefined, 'none']);
});

test('a menu without its data leaves the last one of the shop in view, and the way to other shops open', async () => {
  answer(menuPath, { code: 0, times: 2 });
  await act(async () => void page.menu.again());
  await pass(1500);
  expect([page.menu.isOutOfDate, page.menu.obstacle]).toEqual([true, undefined]);
  await choose(3);
  await pass(1500);
  expect([page.menu.obstacle, page.menu.emptiness]).toEqual([undefined, 'failed']);
  expect([page.menu.loading, page.menu.isOfOtherShop]).toEqual([false, false]);
});

test.each([
  ['that has closed for good', { code: 1201 }],
  ['whose record lacks its data', { code: 0, times: 2 }],
])('a link to a shop %s leads to the current one, and says so', async (_, how) => {
  answer(closest, how);
  await scan(4);
  await pass(1500);
  expect(feedbackState.shown?.title).toMatch('其他门店');
  expect([page.menu.obstacle, place()]).toEqual([undefined, [nearShop, undefined]]);
});

test('a link isn’t used up by a single record without its data', async () => {
  answer(closest, { code: 0 });
  await scan(4);
  await pass(1500);
  expect([place(), feedbackState.shown]).toEqual([[4, undefined], undefined]);
});

test('a delivery that is ordered again doesn’t undo a later change to pickup', async () => {
  answer(deliverers, { delay: 2000 });
  await again(nearShop, here);
  await act(async () => pickUp(stores));
  await pass(5000);
  expect(place()).toEqual([nearShop, undefined]);

  await again(nearShop, here);
  await pass(1500);
  expect(place()).toEqual([nearShop, here.id]);
  await act(async () => pickUp(stores));
  await comeBack();
  await pass(1500);
  expect(place()).toEqual([nearShop, undefined]);
});

test('a scanned code brings no old address, and ends with the next choice', async () => {
  await choose(nearShop, here);
  await pass(1500);
  await scan(shopInShanghai);
  await pass(1500);
  expect(place()).toEqual([shopInShanghai, undefined]);

  answer(closest, { code: 600 });
  await scan(81);
  await pass(1500);
  await again(3, null);
  await pass(1500);
  expect(place()).toEqual([3, undefined]);
});

test('a delivery that is ordered again waits while a group order is open', async () => {
  answer(closest, { delay: 2000 });
  await again(nearShop, here);
  const shop = await shopWith(3);
  await act(async () => void bags.setShop(shop, { isParty: true }));
  await pass(5000);
  expect(place()).toEqual([3, undefined]);
  await act(async () => bags.leaveParty());
  expect(place()).toEqual([nearShop, here.id]);
});

test('nobody reads that a shop has no menu while it is loading', async () => {
  answer(menuPath, { code: 1202 });
  await choose(4);
  await pass(1500);
  expect(page.menu.emptiness).toBe('none');
  answer(menuPath, { delay: 3000 });
  await scan(3);
  await pass(900);
  expect([bags.shop.id, page.menu.emptiness, page.menu.loading]).toEqual([3, undefined, true]);
});

describe('after a delivery to another city, pickup means a shop near by', () => {
  beforeEach(() => act(() => bagAt(shopInShanghai, { 1041: 2 })));

  test.each<[where: string, change: () => unknown, opened: string[]]>([
    ['on the menu', () => pickUp(stores), []],
    ['on the menu before the shop is loaded', () => pickUp(stores), []],
    ['at the checkout', () => teaAtCheckout().onSelectMode('store'), [`tab ${routes.menu}`]],
    [
      'at the checkout, where the address was deleted',
      () => {
        const tea = teaAtCheckout();
        bags.forgetAddress(far.id);
        tea.componentDidShow();
      },
      [`tab ${routes.menu}`],
    ],
    [
      'on the menu, after the address was deleted',
      () => {
        bags.forgetAddress(far.id);
        page.componentDidShow();
      },
      [],
    ],
  ])('%s', async (where, change, opened) => {
    const tabs = noteOpened();
    const [shop] = (await askDeliveryShops(far)).data as ShopRecord[];
    const isEarly = where.includes('before');
    if (isEarly) answer(closest, { delay: 3000 });
    await act(async () =>
      bags.choosePlace({ ...shop }, { ...far, ...fromHere }, { isFound: true }),
    );
    if (!isEarly) await pass(1500);
    await act(async () => void change());
    expect(feedbackState.shown?.title).toMatch('其他城市');
    await pass(5000);
    expect([place(), tabs, bags.bagOf().totalCount]).toEqual([[nearShop, undefined], opened, 2]);
  });

  test('unless the customer knows the other', async () => {
    const shop = await shopWith(shopInShanghai);
    await act(async () => bags.choosePlace(shop, far));
    await pass(1500);
    const tea = teaAtCheckout();
    for (const change of [() => pickUp(stores), () => tea.onSelectMode('store')]) {
      await act(async () => change());
      expect([place(), tea.mode]).toEqual([[shopInShanghai, far.id], 'take_out']);
      await press('取消');
    }
    await act(async () => tea.onSelectMode('store'));
    await press('确定');
    expect([place(), tea.mode]).toEqual([[shopInShanghai, undefined], 'store']);
    await comeBack();
    await pass(1500);
    expect(place()).toEqual([shopInShanghai, undefined]);
  });
});

test.each<[where: string, told: object, isAsked: boolean]>([
  ['in this city', {}, false],
  ['nobody knows in which city', { is_current_city: null }, true],
])('a shop for a delivery 12 km away, %s, stays for pickup', async (_, told, isAsked) => {
  const { shops, addresses } = standIn().world;
  shops.change(officeShop, told);
  const office = { latitude: 22.5331, longitude: 114.0579 };
  await choose(officeShop, addresses.add(customer, { ...here, ...office }));
  await pass(1500);
  await act(async () => pickUp(stores));
  if (isAsked) await press('确定');
  // Who lives in another city can still order ahead from there.
  phone.set({ position: shanghai });
  for (let time = 0; time < 2; time += 1) {
    await pass(1500);
    await comeBack();
  }
  await pass(1500);
  expect(place()).toEqual([officeShop, undefined]);
});

test('a phone that can’t be located still knows that a delivery comes from another city', async () => {
  await choose(shopInShanghai, { ...far, ...fromHere });
  jest.spyOn(mapLocation, 'getCurrentLocation').mockResolvedValue(null as never);
  stores.user.setUserLocation({ latitude: 0, longitude: 0 });
  await comeBack();
  await pass(3000);
  expect(bags.shop.distance).toBe(0);
  await act(async () => pickUp(stores));
  expect(feedbackState.shown?.title).toMatch('其他城市');
});

test('a shop near home stays for pickup when its delivery has ended and the customer travels', async () => {
  await choose(nearShop, here);
  await pass(1500);
  standIn().world.shops.change(nearShop, { support_takeaway: false });
  await comeBack();
  await pass(1500);
  phone.set({ position: shanghai });
  for (let time = 0; time < 3; time += 1) {
    await comeBack();
    await pass(1500);
  }
  expect([place(), feedbackState.shown]).toEqual([[nearShop, undefined], undefined]);
});

test('where there is no shop near by, pickup is only announced once', async () => {
  await choose(shopInShanghai, { ...far, ...fromHere });
  await pass(1500);
  answer(closest, { code: 1206 });
  await act(async () => pickUp(stores));
  await pass(4000);
  await comeBack();
  expect([place(), feedbackState.shown]).toEqual([[shopInShanghai, undefined], undefined]);
});

test('a late answer to the question about a far shop ends a delivery that was chosen meanwhile', async () => {
  const shop = await shopWith(shopInShanghai);
  await act(async () => bags.choosePlace(shop, far));
  await pass(1500);
  await act(async () => pickUp(stores));
  answer(deliverers, { delay: 2000 });
  await again(nearShop, here);
  await press('确定');
  await pass(5000);
  await pass(1500);
  expect([place(), page.menu.loading]).toEqual([[shopInShanghai, undefined], false]);
});

describe('an address that moves to another city', () => {
  const move = (to: object) => {
    const moved = { ...here, ...to };
    standIn().world.addresses.replace(customer, here, moved);
    act(() => bags.followAddresses([moved]));
  };
  beforeEach(async () => {
    await choose(nearShop, here);
    await pass(1500);
  });

  test('gets a shop there', async () => {
    move(shanghai);
    move({ ...shanghai, address: 'Door 2' });
    await comeBack();
    await pass(1500);
    expect([place(), bags.takeoutAddress?.address]).toEqual([[shopInShanghai, here.id], 'Door 2']);
  });

  test('keeps its shop if that still delivers there', async () => {
    const { data: shops = [] } = await askDeliveryShops(here);
    const other = shops.find(({ id }) => id !== nearShop) as ShopRecord;
    await act(async () => bags.choosePlace(other, here));
    await pass(1500);
    move({ latitude: home.latitude + 0.0015 });
    await comeBack();
    await pass(1500);
    expect(place()).toEqual([other.id, here.id]);
  });

  test('keeps its shop while all shops in reach are busy', async () => {
    for (const { id } of (await askDeliveryShops(here)).data ?? [])
      standIn().world.shops.setState(id, ShopState.Busy);
    move({ latitude: home.latitude + 0.0015 });
    await comeBack();
    await pass(1500);
    expect(place()).toEqual([nearShop, here.id]);
  });

  test.each<[what: string, choice: (tea: TeaShare) => void, isDelivery: boolean]>([
    ['another address', (tea) => tea.takeAddress({ ...here, id: 7 }), true],
    ['pickup', (tea) => tea.onSelectMode('store'), false],
  ])('doesn’t undo %s, chosen at the checkout after it', async (_, choice, isDelivery) => {
    const tea = teaAtCheckout();
    move({ latitude: home.latitude + 0.0015 });
    await act(async () => choice(tea));
    await comeBack();
    await pass(1500);
    expect(place()).toEqual([nearShop, isDelivery ? 7 : undefined]);
  });

  test('gets a shop there though the customer thinks of pickup at first', async () => {
    const tea = teaAtCheckout();
    move(shanghai);
    await act(async () => tea.onSelectMode('store'));
    await act(async () => tea.onSelectMode('take_out'));
    await comeBack();
    await pass(1500);
    expect(place()).toEqual([shopInShanghai, here.id]);
  });

  test('keeps its delivery if the answer gets lost, until it is asked for again', async () => {
    move(shanghai);
    answer(deliverers, { code: 600 });
    await comeBack();
    await pass(1500);
    expect([place(), page.menu.isOutOfDate]).toEqual([[nearShop, here.id], true]);
    await act(async () => void page.menu.again());
    await pass(1500);
    expect(place()).toEqual([shopInShanghai, here.id]);
  });

  test('is forgotten if it is deleted', async () => {
    move(shanghai);
    act(() => bags.forgetAddress(here.id));
    await comeBack();
    await pass(1500);
    expect(place()).toEqual([nearShop, undefined]);
  });
});

test('a late refusal for an old address leaves the newer choice alone', async () => {
  answer(deliverers, { delay: 2000, code: 1240 });
  await again(shopInShanghai, far);
  answer(closest, { delay: 4000 });
  await again(nearShop, here);
  await pass(2500);
  expect(feedbackState.shown).toBeUndefined();
  await pass(5000);
  expect(place()).toEqual([nearShop, here.id]);
});

test('drinks that are ordered again stay with the customer who changes to pickup meanwhile', async () => {
  await choose(shopInShanghai, far);
  await pass(1500);
  answer('/api/service-portal/vip/grayapi/v4/shop/product-info', { delay: 2000 });
  const [row] = page.menu.products.flatMap(({ data }) => data).filter(({ skus }) => skus.length);
  cache.setOMOItems([drink({ productId: row?.id, skuId: row?.skus[0]?.id })], far);
  await comeBack();
  await pass(1500);
  await act(async () => pickUp(stores));
  await pass(5000);
  expect([place(), bags.shoppingBagList.length]).toEqual([[nearShop, undefined], 1]);
});

test('the menu loads for the next customer, too, if the last one leaves while it does', async () => {
  answer(menuPath, { delay: 3000 });
  await scan(3);
  await pass(900);
  await act(async () => void signIn({ id: 77, phone: '13800000077' }));
  await pass(5000);
  expect([bags.shop.id, page.menu.loading]).toEqual([3, false]);
});

test('the distance and the city appear once the position is known', async () => {
  const { getCurrentLocation } = mapLocation;
  jest.spyOn(mapLocation, 'getCurrentLocation').mockImplementation(async () => {
    await new Promise((resolve) => setTimeout(resolve, 3000));
    return getCurrentLocation();
  });
  stores.user.setUserLocation({ latitude: 0, longitude: 0 });
  await scan(3);
  await pass(900);
  expect([bags.shop.id, bags.shop.distance, bags.shop.is_current_city]).toEqual([3, 0, false]);
  await pass(3000);
  await pass(3000);
  expect(bags.shop.distance).toBeGreaterThan(0);
  expect(bags.shop.is_current_city).toBe(true);
});

test('a login above the menu brings the member’s menu', async () => {
  act(signOut);
  await comeBack();
  await pass(1500);
  const before = callsTo(menuPath).length;
  await act(async () => void signIn());
  await pass(1500);
  expect(callsTo(menuPath).length).toBeGreaterThan(before);
});
