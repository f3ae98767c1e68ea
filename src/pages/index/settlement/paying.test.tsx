import AsyncStorage from '@react-native-async-storage/async-storage';
import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { runInAction } from 'mobx';
import type { Refusal } from '../../../../server/routes';
import type { Order } from '../../../../server/world/orders/orders';
import { AppRoot } from '../../../app/AppRoot';
import { holdAgainstMenu } from '../../../components/bag/holdAgainstMenu';
import { getClosetStore, getProductDetail, getStoreMenu } from '../../../api/shop';
import { AppConfig } from '../../../config/appConfig';
import { feedbackState } from '../../../framework/feedbackState';
import { emit } from '../../../framework/pageResults';
import { currentPages, navigateBack, navigateTo, reLaunch } from '../../../framework/stack';
import { phone } from '../../../platform/phone';
import { setStorage } from '../../../platform/storageUtil';
import { entryOf } from '../../../store/bag/entry';
import { generateProductDetailData } from '../../../store/menu/productDetail';
import { stores } from '../../../store/registry';
import { signIn, signOut } from '../../../testing/customer';
import { settled, standIn } from '../../../testing/setup';

const { routes, localStorageKeys: keys } = AppConfig;
const { shoppingBagStore: bags } = stores;

/** Calls of the way to pay. */
const submit = '/api/service-order/vip/mart/combine/submit';
const prepay = '/api/service-order/vip/combination/prepay';
const detail = '/api/service-order/vip/mart/order/detail';

const calls = (path: string) =>
  standIn().switches.calls.filter((call) => call.path === path).length;
const inView = () => `/${currentPages().at(-1)?.path}`;
const bag = () => bags.bagOf().list.map(({ quantity }) => quantity);

/** Puts the shop's first drinks into the bag. */
async function fill(shopId: number, quantities = [1]) {
  const { data: shop } = await getClosetStore({ location: '', shopId });
  const { data: menu } = await getStoreMenu({ shopId, menuType: false });
  const rows = (menu?.categories ?? []).flatMap(({ id, products }) =>
    products
      .filter(({ is_enable, activity_ids }) => is_enable && !activity_ids?.length)
      .map((product) => ({ ...product, category_id: id })),
  );
  const chosen = rows.slice(0, quantities.length);
  const productIds = chosen.map(({ id }) => id).join();
  const { data } = await getProductDetail({ shopId, productIds });
  await bags.restored;
  runInAction(() => {
    bags.shop = shop ?? {};
  });
  bags.clearShoppingBag();
  chosen.forEach((row, index) => {
    const quantity = quantities[index] ?? 1;
    const known = data?.products?.find(({ product_id }) => product_id === row.id);
    const product = { specifications: [], videos: [], skus: [], ...row, ...known };
    const entry = entryOf(generateProductDetailData(product), { quantity, shopId });
    bags.changeShoppingBagItem([], entry.uniqueId, quantity, entry);
  });
  await holdAgainstMenu(stores);
}

async function press(name: string | RegExp) {
  fireEvent.press(screen.getAllByRole('button', { name }).at(-1) ?? {});
  await act(settled);
}
const later = (ms = 1600) => act(() => jest.advanceTimersByTimeAsync(ms).then(settled));
const pay = async () => {
  await later();
  await press('付款');
};

async function openCheckout(shopId = 1, quantities?: number[]) {
  await act(() => fill(shopId, quantities));
  await act(() => navigateTo(routes.settlement));
  await act(settled);
}

let orders: () => Order[];

beforeEach(async () => {
  jest.useFakeTimers({ doNotFake: ['setImmediate'], now: new Date('2026-12-23T12:00:00+08:00') });
  await AsyncStorage.clear();
  phone.reset();
  feedbackState.clear();
  await setStorage(keys.agreePortocol, true);
  const customer = signIn();
  orders = () => standIn().world.orders.of(customer);
  render(<AppRoot />);
  await act(settled);
  await act(() => reLaunch(routes.my));
  await act(settled);
});
afterEach(() => jest.useRealTimers());

test('a payment', async () => {
  await openCheckout(1, [1, 2]);
  expect(bag()).toEqual([1, 2]);
  await press('付款');
  await press('确认支付');
  expect([inView(), bag(), orders().length]).toEqual([routes.code, [], 1]);
});
