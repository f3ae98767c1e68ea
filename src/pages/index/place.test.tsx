import { act } from '@testing-library/react-native';
import { runInAction } from 'mobx';
import { AppEvents } from '#/adapter/appEvents';
import type { DeliveryAddress } from '#/api/records/address';
import type { ShopRecord } from '#/api/records/shop';
import { getClosetStore } from '#/api/shop';
import { askDeliveryShops } from '#/components/shop/delivery';
import { pickUp } from '#/components/shop/pickUp';
import { hideToast } from '#/framework/feedbackState';
import { mapLocation } from '#/platform/mapLocation';
import { phone } from '#/platform/phone';
import { MenuProductCache } from '#/store/menu/menuProductCache';
import { stores } from '#/store/registry';
import { signIn, signOut } from '#/testing/customer';
import { drink } from '#/testing/goods';
import { showPage } from '#/testing/render';
import { standIn } from '#/testing/setup';
import { callsTo, pass, press } from '#/testing/steps';
import { aroundTheCorner } from '../../../server/world/addresses';
import MenuTabPage from './index';

/* Where the customer orders: the latest choice decides, whatever arrives after it. */

const { shoppingBagStore: bags } = stores;
const cache = MenuProductCache.getInstance();
const closest = '/api/service-portal/vip/grayapi/v2/user/closest/shop';
const deliverers = '/api/service-portal/vip/addresses';
const menuPath = '/api/service-portal/vip/grayapi/v4/shop/categories';

const home = { latitude: 22.519635, longitude: 113.942118 };
const shanghai = { latitude: 31.230416, longitude: 121.454701 };
const nearShop = 1;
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

test('after a delivery to another city, pickup means a shop near by, unless the customer knows the other', async () => {
  await choose(shopInShanghai, far);
  await pass(1500);
  await act(async () => pickUp(stores));
  await pass(1500);
  expect(place()).toEqual([nearShop, undefined]);

  const shop = await shopWith(shopInShanghai);
  await act(async () => bags.choosePlace(shop, far));
  await pass(1500);
  await act(async () => pickUp(stores));
  expect(place()).toEqual([shopInShanghai, far.id]);
  await press('确定');
  expect(place()).toEqual([shopInShanghai, undefined]);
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

test('the distance appears once the position is known', async () => {
  const { getCurrentLocation } = mapLocation;
  jest.spyOn(mapLocation, 'getCurrentLocation').mockImplementation(async () => {
    await new Promise((resolve) => setTimeout(resolve, 3000));
    return getCurrentLocation();
  });
  stores.user.setUserLocation({ latitude: 0, longitude: 0 });
  await scan(3);
  await pass(900);
  expect([bags.shop.id, bags.shop.distance]).toEqual([3, 0]);
  await pass(3000);
  await pass(3000);
  expect(bags.shop.distance).toBeGreaterThan(0);
});

test('a login above the menu brings the member’s menu', async () => {
  signOut();
  await comeBack();
  await pass(1500);
  const before = callsTo(menuPath).length;
  await act(async () => void signIn());
  await pass(1500);
  expect(callsTo(menuPath).length).toBeGreaterThan(before);
});
