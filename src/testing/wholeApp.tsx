import AsyncStorage from '@react-native-async-storage/async-storage';
import { act, render, screen } from '@testing-library/react-native';
import { runInAction } from 'mobx';
import { getOrderUsableCoupon } from '#/api/member';
import { getClosetStore, getProductDetail, getStoreMenu } from '#/api/shop';
import { AppRoot } from '#/app/AppRoot';
import { eventNames, localStorageKeys as keys } from '#/config/names';
import { routes } from '#/config/routes';
import { feedbackState } from '#/framework/feedbackState';
import { emit } from '#/framework/pageResults';
import { currentPages, navigateTo, reLaunch } from '#/framework/stack';
import { phone } from '#/platform/phone';
import { setStorage } from '#/platform/storageUtil';
import { entryOf } from '#/rules/bag/entry';
import { couponQueryOf } from '#/rules/checkout/couponQuery';
import { generateProductDetailData } from '#/rules/menu/productDetail';
import { holdAgainstMenu } from '#/store/bag/presentMenu';
import { stores } from '#/store/registry';
import type { Customer } from '../../server/world/customers';
import { signIn } from './customer';
import { settled, standIn } from './setup';
import { pass } from './steps';

const { shoppingBagStore: bags } = stores;

/** Renders the app, with the home page in view. */
export async function openApp() {
  await setStorage(keys.agreePortocol, true);
  render(<AppRoot />);
  await act(settled);
}

/** Opens the app on a new phone, for a new member who looks at their own page. */
export async function openForNewMember(): Promise<Customer> {
  await AsyncStorage.clear();
  phone.reset();
  feedbackState.clear();
  const customer = signIn();
  // The stores still have the shop and the bag of the last test.
  runInAction(() => {
    bags.shop = {};
  });
  bags.clearShoppingBag();
  bags.setMallFusionBagList([]);
  bags.setMallFusionImmediatelyBuyBagList([]);
  bags.setTakeoutAddress(null);
  await openApp();
  await act(() => reLaunch(routes.my));
  await act(settled);
  return customer;
}

/** What has become of the customer's orders, the latest first. */
export const orderEndsOf = (customer: Customer) =>
  standIn()
    .world.orders.of(customer)
    .map(({ paidAt, canceledAt }) => (paidAt ? 'paid' : canceledAt ? 'over' : 'unpaid'));

/** Path of the page in view. */
export const inView = () => `/${currentPages().at(-1)?.path}`;

/** The same as `pass`. By default, the next tap on "pay" counts again afterwards. */
export const later = (ms = 1600) => pass(ms);

/** Enters a shop, and returns the first drinks of its menu as the bag has them, one of each. */
export async function drinksOf(shopId: number, count: number) {
  const { data: shop } = await getClosetStore({ location: '', shopId });
  const { data: menu } = await getStoreMenu({ shopId, menuType: false });
  const rows = (menu?.categories ?? []).flatMap(({ id, products }) =>
    products
      .filter(({ is_enable, activity_ids }) => is_enable && !activity_ids?.length)
      .map((product) => ({ ...product, category_id: id })),
  );
  const chosen = rows.slice(0, count);
  const productIds = chosen.map(({ id }) => id).join();
  const { data } = await getProductDetail({ shopId, productIds });
  await bags.restored;
  runInAction(() => {
    bags.shop = shop ?? {};
  });
  return chosen.map((row) => {
    const known = data?.products?.find(({ product_id }) => product_id === row.id);
    const product = { specifications: [], videos: [], skus: [], ...row, ...known };
    return entryOf(generateProductDetailData(product), { quantity: 1, shopId });
  });
}

/** Puts the first drinks of the menu into the bag, in these quantities. */
export async function fill(shopId: number, quantities = [1]) {
  const drinks = await drinksOf(shopId, quantities.length);
  bags.clearShoppingBag();
  drinks.forEach((drink, index) => {
    const quantity = quantities[index] ?? 1;
    bags.changeShoppingBagItem([], drink.uniqueId, quantity, { ...drink, quantity });
  });
  bags.bagOf().select(...bags.bagOf().list.map(({ uniqueId }) => uniqueId));
  await holdAgainstMenu(stores);
}

/** Opens the checkout above the page in view. */
export async function openCheckout() {
  await act(() => navigateTo(routes.settlement));
  await act(settled);
}

/** Chooses a coupon at the checkout, as the list of coupons does. Nothing changes if it can't be used. */
export async function takeCoupon(couponId: number) {
  const items = bags.selectedShoppingBagList;
  const shopId = bags.shop.id ?? 0;
  const query = couponQueryOf({ items, mode: 'store', shopId, boxFee: 0, deliveryFee: 0 });
  const { data } = await getOrderUsableCoupon(query);
  const coupon = data?.find(({ id }) => Number(id) === couponId);
  if (coupon) await act(async () => emit(eventNames.selectOrderCoupon, [coupon]));
  return coupon;
}

/** An element that is drawn now. */
interface Drawn {
  props: Record<string, unknown>;
  children: (Drawn | string)[] | null;
}

function findLast(drawn: Drawn | string, isWanted: (one: Drawn) => boolean): Drawn | undefined {
  if (typeof drawn === 'string') return undefined;
  if (isWanted(drawn)) return drawn;
  for (const child of drawn.children?.toReversed() ?? []) {
    const found = findLast(child, isWanted);
    if (found) return found;
  }
  return undefined;
}

const textsIn = (drawn: Drawn | string): string[] =>
  typeof drawn === 'string' ? [drawn] : (drawn.children ?? []).flatMap(textsIn);

/**
 * The sheet, the question or the payment app that covers the page. The queries of the library take ten
 * times as long in the whole app.
 */
export function topLayer() {
  const drawn = { props: {}, children: [screen.toJSON()].flat() as Drawn[] };
  const layer = findLast(drawn, ({ props }) => props['aria-modal'] === true);
  if (!layer) return undefined;
  const { role, 'aria-label': name } = layer.props;
  return { isQuestion: role === 'alertdialog', name: String(name), texts: textsIn(layer) };
}
