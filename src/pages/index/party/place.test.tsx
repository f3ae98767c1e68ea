import { act, fireEvent, screen } from '@testing-library/react-native';
import { parseZvQrUrl } from '#/adapter/deepLinkRouter';
import { routes } from '#/config/routes';
import { url } from '#/framework/address';
import { navigateTo, switchTab } from '#/framework/stack';
import { phone } from '#/platform/phone';
import type { IShoppingBagItem, TeaBagItem } from '#/rules/bag/records';
import { ShopState } from '#/rules/shop/shopState';
import { stores } from '#/store/registry';
import { endSession, logInAgain, signIn } from '#/testing/customer';
import { keepOpen, placeOrder } from '#/testing/order';
import { pressBack } from '#/testing/pressBack';
import { delayAnswerOf, loseAnswerOf, standIn } from '#/testing/setup';
import { press } from '#/testing/steps';
import { drinksOf, fill, inView, later, openForNewMember } from '#/testing/wholeApp';
import { aroundTheCorner } from '../../../../server/world/addresses';
import type { Customer } from '../../../../server/world/customers';

/* The customer has a drink of shop 3 in their own bag, and chooses in the menu of a group order at shop 1. */

const { shoppingBagStore: bags } = stores;
const set = { shop_id: 1, activity_no: 'SA1', combo_meal_no: 'SET9', isParty: 1 };

async function open(address: string) {
  await act(() => navigateTo(address));
  await later(3000);
}

/** Adds the drink to the group's bag, too. */
function choose() {
  const [drink] = bags.shoppingBagList;
  if (!drink) return;
  bags.bagOf(true).select(drink.uniqueId);
  bags.changeShoppingBagItem([], drink.uniqueId, 1, drink, { isParty: true });
}

let customer: Customer;
let no: string;

beforeEach(async () => {
  customer = await openForNewMember();
  await act(() => fill(3));
  ({ uniqueId: no } = standIn().world.parties.start(customer, { shop_id: 1 }));
  await open(url(routes.partyOrder, { no }));
  await press('选商品');
  await later(3000);
  expect([inView(), bags.shop.id]).toEqual([routes.partyMenu, 1]);
});

test.each<[what: string, address: string, link: 'button' | 'link' | undefined]>([
  ['the shop’s reports', url(routes.shopReport, { shopId: 1 }), 'button'],
  ['a campaign', url(routes.landingPage, { id: 21 }), 'link'],
  ['a set that isn’t sold any more', url(routes.combo, set), undefined],
])('%s: the way to the menu leads back to the group’s', async (_, address, link) => {
  await open(address);
  if (link) fireEvent.press(screen.getAllByRole(link, { name: '去点单' }).at(-1) ?? {});
  await later();
  expect([inView(), bags.shop.id]).toEqual([routes.partyMenu, 1]);
});

test('after a reload, a set can’t be put into a bag that the room will replace', async () => {
  bags.choosingFor = undefined;
  await open(url(routes.combo, { ...set, combo_meal_no: 'SET1' }));
  expect(inView()).toBe(routes.partyOrder);
});

test('a campaign that the room has opened leads back to the room', async () => {
  await pressBack();
  await open(url(routes.landingPage, { id: 21 }));
  fireEvent.press(screen.getAllByRole('link', { name: '去点单' }).at(-1) ?? {});
  await later();
  expect([inView(), bags.shop.id]).toEqual([routes.partyOrder, 1]);
});

test('a member who goes back to the menu before the room has been checked still counts as choosing', async () => {
  const { switches, world } = standIn();
  switches.answer({ path: '/api/service-order/vip/spell/change', delay: 1500 });
  await pressBack();
  await press('选商品');
  await later(3000);
  const [member] = world.parties.of(customer, no).members;
  expect([inView(), member?.isChoosing]).toEqual([routes.partyMenu, true]);
});

test('a master who opens the menu before the address has arrived can choose for a delivery, too', async () => {
  const { switches, world } = standIn();
  world.shops.setState(1, ShopState.OnlyTakeaway);
  const { id: address_id } = world.addresses.add(customer, aroundTheCorner(customer));
  ({ uniqueId: no } = world.parties.start(customer, { shop_id: 1, address_id }));
  switches.answer({ path: '/api/service-portal/vip/v2/addresses-takeaway', delay: 5000 });
  await open(url(routes.partyOrder, { no }));
  await press('选商品');
  await later(5000);
  expect(inView()).toBe(routes.partyMenu);
  expect(screen.getAllByRole('button', { name: '选规格' })).not.toHaveLength(0);
});

test('the customer’s own bag in the store is ordered at their own shop; what they have chosen for the group waits for them', async () => {
  act(choose);
  await open(url(routes.mallFusionProductDetail, { itemNo: 3003 }));
  await press('购物袋');
  await later();
  await press('去结算');
  await later();
  expect([inView(), bags.shop.id]).toEqual([routes.settlement, 3]);
  act(() => bags.setPartyBagList([]));
  await open(url(routes.partyOrder, { no }));
  await press('选商品');
  expect(bags.partyBagList).toMatchObject([{ quantity: 1 }]);
});

describe('a member who opens the group order again by its link keeps what they have chosen', () => {
  const follow = async () => {
    await act(async () => parseZvQrUrl(`https://code.example${url(routes.partyOrder, { no })}`));
    await later(3000);
    expect(inView()).toBe(routes.partyOrder);
  };

  test('from the menu', async () => {
    act(choose);
    await follow();
    await press('选商品');
    await later(3000);
    expect([inView(), bags.partyBagList]).toMatchObject([routes.partyMenu, [{ quantity: 1 }]]);
  });

  test('from a page above the menu, if they go back there and choose more', async () => {
    act(choose);
    await open(url(routes.landingPage, { id: 21 }));
    await follow();
    await pressBack();
    await later(3000);
    expect(inView()).toBe(routes.partyMenu);
    act(choose);
    await pressBack();
    await press('选商品');
    expect(bags.partyBagList).toMatchObject([{ quantity: 2 }]);
  });

  test.each<[what: string, taps: string[], cups: number]>([
    ['copy a friend’s drinks', ['来份一样的'], 1 + 5],
    ['look at the checkout', ['去结算', '去结算', '返回', '解锁，继续选购'], 1],
  ])('from a page above the menu, if they %s and go back', async (_, taps, cups) => {
    const { customers, parties } = standIn().world;
    const friend = customers.add({ phone: '13800000002' });
    parties.join(friend, no);
    const products = JSON.stringify(bags.shoppingBagList.map((item) => ({ ...item, quantity: 5 })));
    parties.choose(friend, no, { isChoosing: false, products });
    act(choose);
    await open(url(routes.landingPage, { id: 21 }));
    await follow();
    for (const name of taps) {
      await press(name);
      await later(3000);
    }
    await pressBack();
    await later(3000);
    await press(/^(选商品|修改)$/);
    await later(3000);
    expect([inView(), bags.partyBagList]).toMatchObject([routes.partyMenu, [{ quantity: cups }]]);
  });
});

test('a drink that a member has unticked waits for them, and isn’t sent meanwhile', async () => {
  act(choose);
  act(() => bags.setShoppingBagSelectedItemUniqueIds([], { isParty: true }));
  await pressBack();
  await press('选商品');
  await later(3000);
  expect([inView(), bags.selectedPartyShoppingBagList]).toEqual([routes.partyMenu, []]);
  expect(bags.partyBagList).toMatchObject([{ quantity: 1 }]);

  // On another phone, they choose and send three cups.
  const products = JSON.stringify(bags.shoppingBagList.map((item) => ({ ...item, quantity: 3 })));
  standIn().world.parties.choose(customer, no, { isChoosing: false, products });
  await pressBack();
  await later(3000);
  await press('修改');
  await later(3000);
  expect(bags.partyBagList).toMatchObject([{ quantity: 3 }, { quantity: 1 }]);
  expect(bags.selectedPartyShoppingBagList).toMatchObject([{ quantity: 3 }]);
});

test('a drink that a member unticks because there was no response stays unticked, although it was sent', async () => {
  act(choose);
  loseAnswerOf('add/goods');
  await press('选好了');
  act(() => bags.setShoppingBagSelectedItemUniqueIds([], { isParty: true }));
  await pressBack();
  await later(3000);
  await press('修改');
  await later(3000);
  expect(bags.partyBagList).toMatchObject([{ quantity: 1 }]);
  expect(bags.selectedPartyShoppingBagList).toEqual([]);
});

test('a second cup that a member takes out because there was no response stays out, although it was sent', async () => {
  act(choose);
  await press('选好了');
  await later(3000);
  await press('修改');
  await later(3000);
  act(choose);
  loseAnswerOf('add/goods');
  await press('选好了');
  const { uniqueId = '' } = bags.partyBagList[0] ?? {};
  act(() => bags.changeShoppingBagItem([], uniqueId, -1, null, { isParty: true }));
  await pressBack();
  await later(3000);
  expect(screen.getByText('x2')).toBeOnTheScreen();
  await press('修改');
  await later(3000);
  expect(bags.partyBagList).toMatchObject([{ quantity: 1 }]);
});

test('a member’s only drink stays out of the menu once they have taken it out there, although it was sent', async () => {
  act(choose);
  await press('选好了');
  await later(3000);
  await press('修改');
  await later(3000);
  const { uniqueId = '' } = bags.partyBagList[0] ?? {};
  act(() => bags.changeShoppingBagItem([], uniqueId, -1, null, { isParty: true }));
  await pressBack();
  await later(3000);
  await press('修改');
  await later(3000);
  expect([inView(), bags.partyBagList]).toEqual([routes.partyMenu, []]);
});

describe('a member has sent two drinks. When the shop can make the first one again after a while,', () => {
  let drinks: TeaBagItem[];
  const send = (quantities: number[]) => {
    const chosen = drinks.map((item, index) => ({ ...item, quantity: quantities[index] }));
    const products = JSON.stringify(chosen);
    standIn().world.parties.choose(customer, no, { isChoosing: false, products });
  };
  const change = (index: number, delta: number) => {
    const { uniqueId = '' } = drinks[index] ?? {};
    act(() => bags.changeShoppingBagItem([], uniqueId, delta, null, { isParty: true }));
  };
  const openMenu = async () => {
    await later(3000);
    await press('修改');
    await later(3000);
  };

  test.each<[what: string, before: () => void, meanwhile: () => void, cups: number[]]>([
    ['both are in the menu', () => {}, () => {}, [1, 1]],
    ['the one that they had taken out isn’t', () => change(1, -1), () => {}, [1, 0]],
    ['the menu has what their other phone has sent', () => {}, () => send([2, 3]), [2, 3]],
    ['it stays out if they have chosen more of the other', () => {}, () => change(1, 1), [0, 2]],
  ])('%s', async (_, before, meanwhile, cups) => {
    const { menus } = standIn().world;
    drinks = await act(() => drinksOf(1, 2));
    const [{ productId } = { productId: 0 }] = drinks as IShoppingBagItem[];
    send([1, 1]);
    await pressBack();
    await openMenu();
    before();
    await pressBack();
    menus.sellOut(1, productId);
    await openMenu();
    await press('我知道了');
    meanwhile();
    await pressBack();
    menus.sellOut(1, productId, false);
    await openMenu();
    const left = new Map(bags.partyBagList.map((item) => [item.uniqueId, item.quantity]));
    expect(drinks.map(({ uniqueId }) => left.get(uniqueId) ?? 0)).toEqual(cups);
  });
});

test.each<[what: string, path: string, taps: string[], cups: number]>([
  ['has added their drink', 'add/goods', [], 1 + 1],
  ['has cleared it', 'clear/goods', ['清空', '确认'], 1],
  ['has copied a friend’s', 'add/goods', ['来份一样的'], 1 + 5 + 1],
])(
  'a late response that the server %s doesn’t disturb a member who is choosing again',
  async (_, path, taps, cups) => {
    const { customers, parties } = standIn().world;
    const friend = customers.add({ phone: '13800000002' });
    parties.join(friend, no);
    const products = JSON.stringify(bags.shoppingBagList.map((item) => ({ ...item, quantity: 5 })));
    parties.choose(friend, no, { isChoosing: false, products });
    act(choose);
    if (!taps.length) delayAnswerOf(path, 20_000);
    await press('选好了');
    if (taps.length) delayAnswerOf(path, 20_000);
    for (const name of taps) await press(name);
    await act(() => switchTab(routes.my));
    await open(url(routes.partyOrder, { no }));
    await press(/^(选商品|修改)$/);
    await later(3000);
    act(choose);
    await later(20_000);
    await act(async () => phone.emit('return', undefined));
    expect(inView()).toBe(routes.partyMenu);
    await pressBack();
    await press(/^(选商品|修改)$/);
    expect(bags.partyBagList).toMatchObject([{ quantity: cups }]);
  },
);

test('a late response to “done” doesn’t bring back what a friend has chosen before', async () => {
  const { customers, parties } = standIn().world;
  const friend = customers.add({ phone: '13800000002' });
  parties.join(friend, no);
  const take = (quantity: number) => {
    const products = JSON.stringify(bags.shoppingBagList.map((item) => ({ ...item, quantity })));
    parties.choose(friend, no, { products });
  };
  take(7);
  act(choose);
  delayAnswerOf('add/goods', 5000);
  await press('选好了');
  await pressBack();
  take(2);
  for (let second = 0; second < 8; second += 1) {
    await later(1000);
    if (second > 2) expect(screen.getByText('x2')).toBeOnTheScreen();
  }
});

test('drinks that a member is choosing stay there when an earlier group order turns out to be paid', async () => {
  act(choose);
  const { id: orderId, no: orderNo } = await placeOrder();
  const { uniqueId = '' } = bags.partyBagList[0] ?? {};
  const ordered = [{ uniqueId, quantity: 1 }];
  const customerId = customer.record.id;
  await keepOpen({ orderId, orderNo, state: 'waiting', isParty: true, ordered, customerId });
  const { orders } = standIn().world;
  for (const order of orders.of(customer)) orders.settle(order);
  await pressBack();
  await press('选商品');
  await later(3000);
  expect(bags.partyBagList).toMatchObject([{ quantity: 1 }]);
});

test('somebody else who logs in in the menu isn’t shown the group order', async () => {
  act(choose);
  endSession();
  await press('选好了');
  const next = standIn().world.customers.add({ phone: '13800000002' });
  await act(async () => logInAgain(next));
  await later(3000);
  expect(inView()).toBe(routes.menu);
});

test('the next customer on the phone doesn’t find in the group order what the last one has chosen', async () => {
  act(choose);
  await act(() => switchTab(routes.my));
  await later();
  act(() => void signIn());
  await open(url(routes.partyOrder, { no }));
  await press('选商品');
  await later(3000);
  expect([inView(), bags.partyBagList]).toEqual([routes.partyMenu, []]);
});
