import { act, screen } from '@testing-library/react-native';
import { eventNames } from '#/config/names';
import { emit } from '#/framework/pageResults';
import { stores } from '#/store/registry';
import { aroundTheCorner } from '../../server/world/addresses';
import type { Customer } from '../../server/world/customers';
import { standIn } from './setup';
import { callsTo, press } from './steps';
import {
  drinksOf,
  fill,
  later,
  openCheckout,
  openForNewMember,
  orderEndsOf,
  takeCoupon,
} from './wholeApp';

/*
 * Shared by tests that pay at the checkout. Each of them begins with the whole app and a new customer.
 */

const { shoppingBagStore: bags } = stores;

/** Requests that an order and its payment send. */
export const submit = '/api/service-order/vip/mart/combine/submit';
export const detail = '/api/service-order/vip/mart/order/detail';
export const prepay = '/api/service-order/vip/combination/prepay';
export const cancel = '/api/service-order/vip/mart/order/orderCancel';

export let customer: Customer;
beforeEach(async () => {
  customer = await openForNewMember();
});

export const orders = () => orderEndsOf(customer);
export const bag = () => bags.bagOf().list.map(({ quantity }) => quantity);
export const calls = (path: string) => callsTo(path).length;
/** What the foot of the checkout asks for. */
export const amount = () => screen.getAllByText(/^￥[\d.]+$/).at(-1)?.props.children;

/** The money for all orders arrives. */
export function settleAll() {
  const { world } = standIn();
  for (const order of world.orders.of(customer)) world.orders.settle(order);
}

/** Fills the bag and opens the checkout. */
export async function fillCheckout(shopId = 1, quantities?: number[]) {
  await act(() => fill(shopId, quantities));
  await openCheckout();
}

/** Taps on "pay" once taps count again after the last one. */
export const pay = async () => {
  await later();
  await press('付款');
};

/** The first drink stays in the bag, and another one is ordered. */
export async function chooseOther() {
  const [, other] = await act(() => drinksOf(1, 2));
  const { uniqueId = '' } = other ?? {};
  act(() => {
    bags.changeShoppingBagItem([], uniqueId, 1, other);
    bags.setShoppingBagSelectedItemUniqueIds([{ type: 'zolvea', uniqueId }]);
  });
}

/** Chooses a coupon that takes 5 yuan off the order. */
export async function chooseCoupon() {
  const coupon = standIn().world.coupons.give(customer, { kind: 'welcome', days: [0, 5] });
  await takeCoupon(coupon.id);
  return coupon;
}

/** Chooses delivery to the customer's home for the next order. */
export function letDeliver({ isPacked }: { isPacked: boolean }) {
  const { addresses } = standIn().world;
  bags.setTakeoutAddress(addresses.add(customer, aroundTheCorner(customer)));
  bags.setIsSelectPackingFee(isPacked);
}

export const writeRemark = (text: string) => act(async () => emit(eventNames.zolveaRemark, text));
