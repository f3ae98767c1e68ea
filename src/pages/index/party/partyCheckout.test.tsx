import { act, fireEvent, screen } from '@testing-library/react-native';
import { Navigator } from '#/adapter/navigate';
import { feedbackState } from '#/framework/feedbackState';
import type { MallShoppingBagItem } from '#/rules/bag/records';
import { ShopState } from '#/rules/shop/shopState';
import { stores } from '#/store/registry';
import { keepOpen, placeOrder } from '#/testing/order';
import {
  asked,
  choose,
  drinks,
  enter,
  fail,
  friend,
  me,
  milkTea,
  nextCheck,
  no,
  opened,
  openRoom,
  page,
  parties,
  service,
} from '#/testing/partyRoom';
import { showPage } from '#/testing/render';
import { standIn } from '#/testing/setup';
import { pass, press } from '#/testing/steps';
import SettlementPage from '../settlement';

const { shoppingBagStore: bags } = stores;

async function openCheckout() {
  await press('去结算');
  await press('去结算');
  await pass(300);
  const checkout = new SettlementPage({ isParty: '1' });
  await showPage(checkout, 'zh-CN');
  await pass(1000);
  return checkout;
}

test.each([false, true])(
  'the checkout gets everybody’s latest drinks, each with its member (sparse responses: %s)',
  async (isSparse) => {
    standIn().switches.isSparse = isSparse;
    await enter(me, friend);
    choose(me, drinks);
    await nextCheck();
    await press('去结算');
    // Before the next check, which comes every two seconds.
    choose(friend, drinks);
    await press('去结算');
    await pass(300);
    expect(opened).toEqual(['to /pages/index/settlement/index?isParty=1']);
    const mine = me.record.id;
    const theirs = friend.record.id;
    expect(bags.selectedPartyShoppingBagList.map(({ spell_users }) => spell_users)).toEqual(
      drinks.map(({ quantity }) => ({ [mine]: quantity, [theirs]: quantity })),
    );
    expect(bags.bagOf(true).isChecked).toBe(true);
    expect(() => choose(friend, [])).toThrow();

    await press('解锁，继续选购');
    expect(() => choose(friend, [])).not.toThrow();
  },
);

/** Problems between the master's confirmation and the checkout. */
test.each<[what: string, happens: () => unknown, told: RegExp]>([
  ['the lock fails', () => fail(`${service}/lock`), /./],
  ['its drinks can’t be read', () => fail(`${service}/get/goods/${no}`), /./],
  [
    'the menu can’t be had',
    () => fail('/api/service-portal/vip/grayapi/v4/shop/categories'),
    /价格/,
  ],
  [
    'a friend takes more than the shop makes for one order',
    () => choose(friend, [{ ...milkTea(), quantity: 20 }]),
    /最多.*20.*21/,
  ],
])(
  '%s: the master is told, no checkout opens, and the group goes on choosing',
  async (_, happens, told) => {
    await enter(me, friend);
    choose(me, [milkTea()]);
    await nextCheck();
    await press('去结算');
    happens();
    await press('去结算');
    await pass(300);
    expect(opened).toEqual([]);
    expect(feedbackState.shown).toMatchObject({ title: expect.stringMatching(told) });
    expect(() => choose(friend, drinks)).not.toThrow();
  },
);

describe.each<[what: string, path: string]>([
  ['the lock', `${service}/lock`],
  ['the drinks', `${service}/get/goods`],
  ['their prices', '/api/service-portal/vip/grayapi/v4/shop/categories'],
])('a master who doesn’t want to wait for %s, and comes back', (_, path) => {
  beforeEach(async () => {
    await enter(me, friend);
    choose(me, [milkTea()]);
    choose(friend, drinks);
    await nextCheck();
    await press('去结算');
    standIn().switches.answer({ path, delay: 30_000 });
    await press('去结算');
    await pass(10_000);
    // What the button “先离开” does.
    act(() => feedbackState.leave());
    act(() => page.componentWillUnmount());
    page.dispose();
    await openRoom();
  });

  test('chooses only their own drinks', async () => {
    if (parties().of(me, no).status) await press('解锁，继续选购');
    await press('修改');
    await pass(30_000);
    expect(bags.partyBagList).toMatchObject([{ name: milkTea().name, quantity: 1 }]);
  });

  test('leaves the group order to the others', async () => {
    await pass(30_000);
    expect(() => choose(friend, [])).not.toThrow();
  });

  test('is at the checkout undisturbed', async () => {
    if (parties().of(me, no).status) {
      fireEvent.press(screen.getByRole('link', { name: '不解锁，去结算' }));
    } else {
      await press('去结算');
      await press('去结算');
    }
    await pass(30_000);
    expect(opened).toEqual(['to /pages/index/settlement/index?isParty=1']);
    expect(parties().of(me, no).status).toBe(1);
    expect(bags.partyBagList).toHaveLength(drinks.length);
  });
});

test('if the only member with drinks leaves, no empty checkout opens and the group order is unlocked', async () => {
  await enter(me, friend);
  choose(friend, drinks);
  await nextCheck();
  await press('去结算');
  parties().exit(friend, no);
  await press('去结算');
  await pass(300);
  expect([opened, parties().of(me, no).status]).toEqual([[], 0]);
  expect(feedbackState.shown).toMatchObject({ title: '还没有人选商品' });
});

test('too many cups for one order don’t lock the group order', async () => {
  await enter(me, friend);
  choose(me, [{ ...milkTea(), quantity: 21 }]);
  await nextCheck();
  await press('去结算');
  expect(feedbackState.shown).toMatchObject({ title: expect.stringMatching(/最多.*20.*21/) });
  await press('去结算');
  expect(asked(`${service}/lock`)).toBe(0);
});

test('an order that the master made in another window is opened instead of unlocked', async () => {
  const redirect = jest.spyOn(Navigator, 'redirect').mockReturnValue();
  await enter(me);
  choose(me, drinks);
  await nextCheck();
  await press('去结算');
  parties().ordered(no, 'T1');
  await press('去结算');
  expect(opened).toEqual([]);
  expect(redirect.mock.calls).toEqual([['/pages/code/order_detail/index?orderNo=T1']]);
  expect(screen.queryByText('解锁，继续选购')).toBeNull();
});

test('a shop that closes during the checkout can be replaced there', async () => {
  await enter(me);
  choose(me, [milkTea()]);
  await nextCheck();
  const checkout = await openCheckout();
  standIn().world.shops.setState(1, ShopState.OutOfService);
  const redirect = jest.spyOn(Navigator, 'redirect').mockReturnValue();
  await press('付款');
  await press('更换门店');
  expect(redirect).toHaveBeenCalledWith(`/pages/index/store/choose_shop/index?partyId=${no}`);
  expect(parties().of(me, no).status).toBe(0);
  checkout.dispose();
});

test('the master’s own unpaid order stays, though the group chooses the same drink', async () => {
  const { id: orderId, no: orderNo } = await placeOrder();
  const ordered = [{ uniqueId: milkTea().uniqueId, quantity: 1 }];
  await keepOpen({ state: 'listed', orderId, orderNo, ordered });
  await enter(me, friend);
  choose(friend, [milkTea()]);
  await nextCheck();
  const checkout = await openCheckout();
  await press('付款');
  const orders = standIn().world.orders.of(me);
  expect(orders.map(({ canceledAt }) => !!canceledAt)).toEqual([false, false]);
  checkout.dispose();
});

test('goods of a direct purchase don’t replace the drinks in the checkout', async () => {
  const mug = { type: 'MallShoppingBagItem', uniqueId: '1-2', quantity: 1 } as MallShoppingBagItem;
  act(() => bags.setMallFusionImmediatelyBuyBagList([mug]));
  await enter(me);
  choose(me, drinks);
  await nextCheck();
  await press('去结算');
  await press('去结算');
  await pass(300);
  const checkout = new SettlementPage({ isParty: '1' });
  expect(checkout.tea.items).toHaveLength(drinks.length);
  checkout.dispose();
});

test('the packing of the customer’s own order isn’t paid by the group, and is chosen again after it', async () => {
  act(() => bags.setIsSelectPackingFee(true));
  await enter(me);
  expect(bags.isSelectPackingFee).toBe(false);
  act(() => page.componentWillUnmount());
  expect(bags.isSelectPackingFee).toBe(true);
});
