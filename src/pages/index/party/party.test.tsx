import { act, fireEvent, screen } from '@testing-library/react-native';
import { Platform } from 'react-native';
import { AppEvents } from '#/adapter/appEvents';
import { Navigator } from '#/adapter/navigate';
import { UiFeedback } from '#/adapter/uiFeedback';
import type { ComboDetailReply } from '#/api/records/menu';
import { getClosetStore, getComboMealDetail } from '#/api/shop';
import { handOverDrinks } from '#/components/bag/handOver';
import { eventNames } from '#/config/names';
import { feedbackState } from '#/framework/feedbackState';
import { PageFrame, setCurrentFrame } from '#/framework/frame';
import * as stack from '#/framework/stack';
import type { Page } from '#/pages/Page';
import { phone } from '#/platform/phone';
import {
  type IShoppingBagItem,
  isProduct,
  type MallShoppingBagItem,
  type TeaBagItem,
} from '#/rules/bag/records';
import { comboEntry, firstChoices } from '#/rules/menu/comboChoice';
import { ShopState } from '#/rules/shop/shopState';
import { stores } from '#/store/registry';
import { endSession, logInAgain, signIn, signOut } from '#/testing/customer';
import { bagAt } from '#/testing/menuBag';
import { noteOpened } from '#/testing/opened';
import { keepOpen, ordered, orderForm, placeOrder } from '#/testing/order';
import { pressBack } from '#/testing/pressBack';
import { show, showPage } from '#/testing/render';
import { settled, standIn } from '#/testing/setup';
import { aroundTheCorner } from '../../../../server/world/addresses';
import { OpenScreenCoupons } from '../_menu/dialogs/OpenScreenCoupons';
import { PartyStart } from '../_menu/party/PartyStart';
import SettlementPage from '../settlement';
import PartyDefaultPage from './default';
import PartyMenuPage from './menu';
import PartyRoomPage from './party';

type Customer = ReturnType<typeof signIn>;

const { shoppingBagStore: bags } = stores;
const service = '/api/service-order/vip/spell';
const blossom = 1002;
const toast = 1201;
const matchaCake = 1209;

const parties = () => standIn().world.parties;
const asked = (path = '/api/') =>
  standIn().switches.calls.filter((call) => call.path.startsWith(path)).length;
const pass = (ms = 2100) => act(() => jest.advanceTimersByTimeAsync(ms).then(settled));
const press = async (name: string | RegExp, times = 1) => {
  for (let time = 0; time < times; time += 1) {
    fireEvent.press(screen.getAllByRole('button', { name }).at(-1) ?? {});
  }
  await act(settled);
};
/** The drinks of a member as the server stores them. */
const drinksOf = (customer: Customer): TeaBagItem[] => {
  const party = parties().of(customer, no);
  return JSON.parse(parties().memberOf(party, customer)?.products || '[]');
};

let opened: string[];
let page: PartyRoomPage;
let no: string;
let me: Customer;
let friend: Customer;
let drinks: TeaBagItem[];
/** Set for a group order with delivery. */
let address_id: number | undefined;

const fail = (path: string) => standIn().switches.answer({ path, none: true });
const milkTea = () => drinks.find(({ name }) => name === '樱花草莓奶茶') as TeaBagItem;

const choose = (customer: Customer, products: TeaBagItem[]) =>
  parties().choose(customer, no, { isChoosing: false, products: JSON.stringify(products) });

async function enter(master: Customer, ...members: Customer[]) {
  ({ uniqueId: no } = parties().start(master, { shop_id: 1, address_id }));
  for (const member of members) parties().join(member, no);
  page = new PartyRoomPage({ no });
  await showPage(page, 'zh-CN');
  await pass(1000);
}

beforeEach(async () => {
  phone.reset();
  opened = noteOpened();
  me = signIn();
  friend = standIn().world.customers.add({ name: 'Mia', phone: '13800000002' });
  await bagAt(1, { [blossom]: 1, [toast]: 2 });
  drinks = [...bags.shoppingBagList];
  address_id = undefined;
});
afterEach(() => {
  page.componentWillUnmount();
  page.dispose();
  jest.restoreAllMocks();
});

test('changes of others appear within two seconds; without changes only the version is requested', async () => {
  await enter(me);
  parties().join(friend, no);
  await pass();
  expect(screen.getByText('Mia')).toBeOnTheScreen();
  choose(friend, drinks);
  await pass();
  expect(screen.getByText('樱花草莓奶茶')).toBeOnTheScreen();
  expect(screen.getByText('1人已选好')).toBeOnTheScreen();
  parties().choose(me, no, { isChoosing: true });
  await pass();
  expect(screen.getByText('1人已选好，1人选购中')).toBeOnTheScreen();

  const before = asked();
  await pass(20_000);
  expect(asked() - before).toBe(10);
  act(() => setCurrentFrame(new PageFrame()));
  await pass(20_000);
  expect(asked() - before).toBe(10);
});

test('copying a friend’s drinks adds them once to the customer’s own', async () => {
  await enter(friend, me);
  choose(friend, drinks);
  choose(me, drinks.slice(0, 1));
  await pass();
  await press('来份一样的', 2);
  // The second tap of a double tap may come after the server's answer.
  await press('来份一样的');
  const sum = (items: TeaBagItem[]) => items.reduce((count, { quantity }) => count + quantity, 0);
  expect([sum(drinksOf(friend)), sum(drinksOf(me))]).toEqual([3, 3 + (drinks[0]?.quantity ?? 0)]);
  expect(drinksOf(me)).toHaveLength(2);
});

test('the menu opens with the member’s own drinks, not with everybody’s', async () => {
  await enter(friend, me);
  choose(friend, drinks);
  choose(me, [milkTea()]);
  await pass();
  await press('修改');
  expect(opened).toEqual(['to /pages/index/party/menu?shopId=1']);
  expect(bags.partyBagList.map(({ name, quantity }) => [name, quantity])).toEqual([
    ['樱花草莓奶茶', 1],
  ]);
});

test.each([false, true])(
  'the checkout gets everybody’s latest drinks, each with its member (sparse responses: %s)',
  async (isSparse) => {
    standIn().switches.isSparse = isSparse;
    await enter(me, friend);
    choose(me, drinks);
    await pass();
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

test.each<[what: string, entry: (drink: IShoppingBagItem) => unknown, cups: number]>([
  [
    'numbers as texts and fields that are missing or of another type',
    ({ uniqueId, productId, skuId, specificationIds, materialIds, price: { originPrice } }) => ({
      ...{ uniqueId, specificationIds, materialIds, productId: String(productId) },
      ...{ skuId: String(skuId), quantity: '2', price: { originPrice: String(originPrice) } },
      ...{ attrs: { size: 'L' }, reverseId: null, addOns: 1, spell_users: { 1: 9 } },
    }),
    2,
  ],
  ['another price', (drink) => ({ ...drink, price: { originPrice: -1000 } }), 0],
  ['a negative number of cups', (drink) => ({ ...drink, quantity: -1 }), 0],
  ['half a cup', (drink) => ({ ...drink, quantity: 1.5 }), 0],
  ['a drink without a key', (drink) => ({ ...drink, uniqueId: undefined }), 0],
  [
    'a set without its drinks',
    ({ quantity }) => ({ type: 'IComboMealItem', uniqueId: 'S', comboMealNo: 'S', quantity }),
    0,
  ],
  ['nothing', () => null, 0],
])('a friend’s phone sends %s: the others still get their drinks', async (_, entry, cups) => {
  const drink = milkTea() as IShoppingBagItem;
  const other = standIn().world.customers.add({ name: 'Noa', phone: '13800000003' });
  await enter(me, friend, other);
  choose(friend, [entry(drink) as TeaBagItem]);
  choose(other, [drink]);
  await pass();
  expect(screen.queryAllByText(/无法下单|已失效|^现价/)).toHaveLength(cups ? 0 : 1);
  if (screen.queryByText('清空失效商品')) await press('清空失效商品');
  await pass();
  await press('去结算');
  await press('去结算');
  await pass(300);
  expect(opened).toEqual(['to /pages/index/settlement/index?isParty=1']);
  const shares = { ...(cups && { [friend.record.id]: cups }), [other.record.id]: 1 };
  expect(bags.selectedPartyShoppingBagList).toMatchObject([
    { name: drink.name, quantity: 1 + cups, price: { originPrice: drink.price.originPrice } },
  ]);
  expect(bags.selectedPartyShoppingBagList[0]?.spell_users).toEqual(shares);
  const spell_users = Object.entries(shares).map(([id, spell_quantity]) => ({
    spell_user_id: Number(id),
    spell_quantity,
  }));
  const products = [ordered(drink.skuId, 1 + cups, { spell_users })];
  expect(parties().agreesWith(me, orderForm({ spell_unique_id: no, products }))).toBe(true);
});

test('a friend’s drink with the key of another member’s drink doesn’t replace it', async () => {
  const { uniqueId } = milkTea();
  const [cake] = drinks.filter(({ name }) => name !== milkTea().name) as IShoppingBagItem[];
  await enter(me, friend);
  choose(friend, [{ ...cake, uniqueId, originUniqueId: uniqueId } as TeaBagItem]);
  choose(me, [milkTea()]);
  await pass();
  expect(screen.getAllByText(milkTea().name)).toHaveLength(1);
  await press('去结算');
  await press('去结算');
  await pass(300);
  expect(bags.selectedPartyShoppingBagList).toMatchObject([
    { name: milkTea().name, spell_users: { [me.record.id]: 1 } },
    { name: cake?.name, spell_users: { [friend.record.id]: cake?.quantity } },
  ]);
});

test('a friend’s set with the key of another member’s drink doesn’t replace it', async () => {
  const { data } = await getComboMealDetail({ shopId: 1, comboMealNo: 'SET1', activityNo: 'SA1' });
  const way = { isAppointment: false, isTakeaway: false };
  const choice = firstChoices(data?.partitions ?? [], way, () => undefined);
  const set = comboEntry(data as ComboDetailReply, choice, bags.shop);
  await enter(me, friend);
  choose(friend, [{ ...set, uniqueId: milkTea().uniqueId }]);
  choose(me, [milkTea()]);
  await pass();
  await press('去结算');
  await press('去结算');
  await pass(300);
  expect(bags.selectedPartyShoppingBagList).toMatchObject([
    { name: milkTea().name, spell_users: { [me.record.id]: 1 } },
    { name: set.name, spell_users: { [friend.record.id]: 1 } },
  ]);
});

test('a topping below nothing doesn’t make a friend’s drink cheaper, even without the options', async () => {
  const drink = milkTea() as IShoppingBagItem;
  const originPrice = drink.price.originPrice - 15;
  await enter(me, friend);
  choose(friend, [{ ...drink, price: { ...drink.price, originPrice, materialPrice: -15 } }]);
  fail('/api/service-portal/vip/grayapi/v4/shop/product-info');
  await pass();
  const { originPrice: now } = drink.price;
  expect(screen.getByText(`现价￥${now}，请重新选择`)).toBeOnTheScreen();
});

test('a response without members changes nothing; a member without an id keeps their drinks', async () => {
  await enter(friend, me);
  choose(me, [milkTea()]);
  choose(friend, drinks);
  const { data } = parties().choicesFor(me, no);
  const nameless = data.map((member) => (member.isMine ? member : { ...member, userId: null }));
  standIn().switches.answer({ path: `${service}/get/goods`, data: { data: nameless } });
  await pass();
  expect(screen.getByText('Mia')).toBeOnTheScreen();
  expect(page.room.bagList).toHaveLength(1 + drinks.length);
  standIn().switches.answer({ path: `${service}/go/choice`, code: 0 });
  await press('修改');
  expect(bags.partyBagList.map(({ name }) => name)).toEqual(['樱花草莓奶茶']);
  choose(me, drinks);
  standIn().switches.answer({ path: `${service}/get/goods`, code: 0, data: {} });
  await pass();
  expect(screen.getByText('Mia')).toBeOnTheScreen();
  await pass();
  expect(page.room.mineBagList).toHaveLength(drinks.length);
});

test.each([
  ['without a status it is open', () => ({ uniqueId: 'P1' }), /party\/party\?no=P1$/],
  [
    'its master, whose id is a string, is led to the order',
    () => ({ uniqueId: 'P1', orderNo: 'N1', userId: String(me.record.id) }),
    /order_detail.*orderNo=N1$/,
  ],
  [
    'a member is led to the group order',
    () => ({ uniqueId: 'P1', orderNo: 'N1', userId: friend.record.id }),
    /party\/party\?no=P1$/,
  ],
  ['if it is over, a new one can begin', () => ({ uniqueId: 'P1', status: '3' }), undefined],
  ['a positive response without data counts as none', () => undefined, undefined],
  ['empty data counts as none', () => ({}), undefined],
])('the group order that is under way: %s', async (_, running, leadsTo) => {
  await enter(me);
  jest.spyOn(UiFeedback, 'showModal').mockImplementation((asked) => {
    asked.onConfirmPress?.();
    return undefined;
  });
  const start = new PartyStart(stores, () => true);
  standIn().switches.answer({ path: `${service}/check`, code: 0, data: running() });
  await start.clickPartyButton();
  expect(start.showPartModel).toBe(!leadsTo);
  expect(opened).toEqual(leadsTo ? [expect.stringMatching(leadsTo)] : []);
});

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
    await pass();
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
    await pass();
    await press('去结算');
    standIn().switches.answer({ path, delay: 30_000 });
    await press('去结算');
    await pass(10_000);
    // What the button “先离开” does.
    act(() => feedbackState.leave());
    page.componentWillUnmount();
    page.dispose();
    page = new PartyRoomPage({ no });
    await showPage(page, 'zh-CN');
    await pass(1000);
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

test('members are told when a master who doesn’t pay loses the lock, and can then leave', async () => {
  const { clock } = standIn().world;
  await enter(friend, me);
  parties().lock(friend, no);
  await pass();
  expect(screen.getByText('等待发起人付款')).toBeOnTheScreen();
  expect(screen.queryByRole('button', { name: '退出拼单' })).toBeNull();
  clock.set(clock.now() + 10 * 60_000);
  await pass();
  expect(feedbackState.shown).toMatchObject({ title: '拼单已解锁，可以继续选购' });
  expect(screen.getByRole('button', { name: '退出拼单' })).toBeOnTheScreen();
});

test('if the only member with drinks leaves, no empty checkout opens and the group order is unlocked', async () => {
  await enter(me, friend);
  choose(friend, drinks);
  await pass();
  await press('去结算');
  parties().exit(friend, no);
  await press('去结算');
  await pass(300);
  expect([opened, parties().of(me, no).status]).toEqual([[], 0]);
  expect(feedbackState.shown).toMatchObject({ title: '还没有人选商品' });
});

test('everybody learns that the shop closes soon, and that it has closed', async () => {
  const { clock, shops } = standIn().world;
  await enter(me, friend);
  choose(me, [milkTea()]);
  await pass();
  clock.set(new Date('2026-12-23T22:10:00+08:00').getTime());
  await pass(12_000);
  expect(screen.getByText('门店自取22:30截止，请尽快结算')).toBeOnTheScreen();
  // Alone, the customer could book a time there. A group can't.
  shops.setState(1, ShopState.SupportAppointment);
  clock.set(new Date('2026-12-23T22:30:05+08:00').getTime());
  await pass(12_000);
  expect(screen.getByRole('status')).toHaveTextContent('门店休息中');
  expect(bags.isAppointmentStatus).toBe(false);
});

test('a shop that has closed since the last change is noticed before the checkout', async () => {
  await enter(me);
  choose(me, [milkTea()]);
  await pass();
  standIn().world.shops.setState(1, ShopState.OutOfService);
  await press('去结算');
  await press('更换门店');
  expect(opened).toEqual([`to /pages/index/store/choose_shop/index?partyId=${no}`]);
  expect(asked(`${service}/lock`)).toBe(0);
});

test('the master is asked about each busy shop, also if the next one is busy, too', async () => {
  standIn().world.shops.setState(1, ShopState.Busy);
  await enter(me);
  await press('留在本店');
  // The master changes the shop in another window.
  parties().move(me, no, { shop_id: 6 });
  await pass();
  await press('更换门店');
  expect(opened).toEqual([`to /pages/index/store/choose_shop/index?partyId=${no}`]);
});

async function openCheckout() {
  await press('去结算');
  await press('去结算');
  await pass(300);
  const checkout = new SettlementPage({ isParty: '1' });
  await showPage(checkout, 'zh-CN');
  await pass(1000);
  return checkout;
}

test('a shop that closes during the checkout can be replaced there', async () => {
  await enter(me);
  choose(me, [milkTea()]);
  await pass();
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
  await pass();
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
  await pass();
  await press('去结算');
  await press('去结算');
  await pass(300);
  const checkout = new SettlementPage({ isParty: '1' });
  expect(checkout.tea.items).toHaveLength(drinks.length);
  checkout.dispose();
});

test('a member’s unsent drinks are kept while the master is at the checkout', async () => {
  await enter(friend, me);
  await press('选商品');
  act(() => bags.setPartyBagList(drinks, no));
  parties().lock(friend, no);
  await act(() => handOverDrinks(stores, {}));
  act(() => page.componentDidShow());
  // The checkout uses the same bag for the drinks of all members.
  act(() => bags.setPartyBagList([]));
  parties().unlock(friend, no);
  await pass();
  await press('选商品');
  expect(bags.partyBagList.map(({ name }) => name)).toEqual(drinks.map(({ name }) => name));
  await act(() => handOverDrinks(stores, {}));
  await press('修改');
  expect(bags.partyBagList).toHaveLength(drinks.length);
});

test('cleared drinks don’t come back, and neither do unsent ones', async () => {
  await enter(friend, me);
  choose(me, [milkTea()]);
  await pass();
  await press('修改');
  act(() => bags.setPartyBagList(drinks, no));
  act(() => page.componentDidShow());
  await pass();
  await press('清空');
  await press('确认');
  expect(drinksOf(me)).toEqual([]);
  await press('选商品');
  expect(bags.partyBagList).toEqual([]);
});

test('after an ended session, the chosen drinks are sent once the same member has logged in', async () => {
  await enter(friend, me);
  await press('选商品');
  act(() => bags.setPartyBagList(drinks));
  endSession();
  await act(() => handOverDrinks(stores, {}));
  expect(drinksOf(me)).toEqual([]);
  await act(async () => logInAgain(me));
  await act(settled);
  expect(drinksOf(me)).toHaveLength(drinks.length);

  choose(friend, drinks);
  await pass();
  endSession();
  await press('来份一样的');
  await act(async () => logInAgain(standIn().world.customers.add({ phone: '13800000009' })));
  await act(settled);
  expect(drinksOf(me).map(({ quantity }) => quantity)).toEqual(
    drinks.map(({ quantity }) => quantity),
  );
});

test('too many cups for one order don’t lock the group order', async () => {
  await enter(me, friend);
  choose(me, [{ ...milkTea(), quantity: 21 }]);
  await pass();
  await press('去结算');
  expect(feedbackState.shown).toMatchObject({ title: expect.stringMatching(/最多.*20.*21/) });
  await press('去结算');
  expect(asked(`${service}/lock`)).toBe(0);
});

test('an order that the master made in another window is opened instead of unlocked', async () => {
  const redirect = jest.spyOn(Navigator, 'redirect').mockReturnValue();
  await enter(me);
  choose(me, drinks);
  await pass();
  await press('去结算');
  parties().ordered(no, 'T1');
  await press('去结算');
  expect(opened).toEqual([]);
  expect(redirect.mock.calls).toEqual([['/pages/code/order_detail/index?orderNo=T1']]);
  expect(screen.queryByText('解锁，继续选购')).toBeNull();
});

test.each<[what: string, answer: () => Promise<object>]>([
  ['nobody knows its shop', async () => ({ status: 500 })],
  [
    'the server names another shop',
    async () => ({ data: (await getClosetStore({ shopId: 4, location: '' })).data }),
  ],
])('a group order stays locked while %s, and the shop is asked for again', async (_, answer) => {
  const path = '/api/service-portal/vip/grayapi/v2/user/closest/shop';
  standIn().switches.answer({ path, times: 99, ...(await answer()) });
  await enter(me);
  choose(me, drinks);
  parties().lock(me, no);
  await pass();
  const goOn = async () => {
    fireEvent.press(screen.getByRole('link', { name: '不解锁，去结算' }));
    await pass(1000);
  };
  await goOn();
  expect(parties().of(me, no).status).toBe(1);
  expect(opened).toEqual([]);
  standIn().switches.reset();
  await pass(4200);
  await goOn();
  expect(opened.at(-1)).toMatch(/settlement/);
});

test('a group order with delivery is warned before deliveries end, even without pickup hours', async () => {
  const path = '/api/service-portal/vip/grayapi/v2/user/closest/shop';
  const { data } = await getClosetStore({ shopId: 1, location: '' });
  jest.setSystemTime(new Date('2026-12-23T23:40:00+08:00'));
  const business_time_list = [null, { type: 2, openAt: '10:00', closeAt: '00:00' }];
  standIn().switches.answer({ path, data: { ...data, business_time_list }, times: 99 });
  address_id = standIn().world.addresses.add(me, aroundTheCorner(me)).id;
  await enter(me);
  expect(screen.getByText('门店外卖00:00截止，请尽快结算')).toBeOnTheScreen();
});

test('after a change of shop, nothing is ordered from the old one', async () => {
  await enter(me);
  choose(me, drinks);
  await pass();
  const path = '/api/service-portal/vip/grayapi/v2/user/closest/shop';
  standIn().switches.answer({ path, status: 500, times: 99 });
  // The master changes the shop in another window.
  parties().move(me, no, { shop_id: 3 });
  await pass();
  await press('去结算');
  await press('去结算');
  await pass(1000);
  expect([asked(`${service}/lock`), opened]).toEqual([0, []]);
  standIn().switches.reset();
  await pass(4200);
  await press('去结算');
  await press('去结算');
  await pass(1000);
  expect(bags.shop.id).toBe(3);
  expect(opened.at(-1)).toMatch(/settlement/);
});

test('pages opened from the group order use the customer’s own shop', async () => {
  await bagAt(3, { [blossom]: 1 });
  await enter(me);
  expect(bags.shop.id).toBe(1);
  act(() => page.componentWillUnmount());
  expect(bags.shop.id).toBe(3);
});

test('the packing of the customer’s own order isn’t paid by the group, and is chosen again after it', async () => {
  act(() => bags.setIsSelectPackingFee(true));
  await enter(me);
  expect(bags.isSelectPackingFee).toBe(false);
  act(() => page.componentWillUnmount());
  expect(bags.isSelectPackingFee).toBe(true);
});

test('after a change of shop, the menu of the group order changes, too', async () => {
  await enter(me);
  const menu = new PartyMenuPage({ shopId: '1' });
  await showPage(menu, 'zh-CN');
  const { data: shop } = await getClosetStore({ shopId: 3, location: '' });
  await act(async () => {
    void bags.setShop(shop, { isParty: true });
    const { events } = AppEvents.getInstance();
    events.trigger(eventNames.refreshMenu);
    events.trigger(eventNames.updatePartyShop, { id: 3, shopName: 'Qianhai' });
    await settled();
  });
  expect([bags.shop.id, menu.menu.shopId]).toEqual([3, 3]);
  menu.dispose();
});

test('the shop offers its coupon in the menu of the group order, not in the customer’s own below it', async () => {
  standIn().world.couponOffers.open(1, 5);
  await enter(me);
  await show(<OpenScreenCoupons />);
  const menu = new PartyMenuPage({ shopId: '1' });
  await showPage(menu, 'zh-CN');
  await pass(1000);
  expect(screen.getByRole('button', { name: '立即领取' })).toBeOnTheScreen();
  expect(asked('/api/service-member/vip/activity/open/screen/partake/status')).toBe(1);
  menu.dispose();
});

test('sold-out drinks are cleared for all members; a menu that fails to load marks nothing as sold out', async () => {
  await enter(me, friend);
  choose(friend, drinks);
  standIn().switches.answer({
    path: '/api/service-portal/vip/grayapi/v4/shop/categories',
    code: 600,
  });
  await pass();
  expect(screen.queryByText('已失效')).toBeNull();
  standIn().world.menus.sellOut(1, blossom, true);
  choose(me, drinks);
  await pass();
  expect(screen.getAllByText('已失效')).toHaveLength(2);
  await press('去结算');
  expect(asked(`${service}/lock`)).toBe(0);
  await press('清空失效商品');
  await pass();
  expect(screen.queryByText('已失效')).toBeNull();
  expect([drinksOf(me), drinksOf(friend)].map((items) => items.map(({ name }) => name))).toEqual([
    ['岩盐芝士吐司'],
    ['岩盐芝士吐司'],
  ]);
});

test('an offer that depended on a cleared drink returns to its ordinary price at the checkout', async () => {
  const [cake] = drinks.filter(isProduct).filter(({ productId }) => productId === toast);
  if (!cake) throw new Error('There is no toast');
  const uniqueId = `${cake.uniqueId}-RD8`;
  const price = { ...cake.price, redemptionDiscountPrice: 1 };
  const offer = { ...cake, uniqueId, originUniqueId: uniqueId, redemptionNo: 'RD8', price };
  await enter(me, friend);
  standIn().world.menus.sellOut(1, blossom, true);
  choose(friend, [milkTea(), offer]);
  await pass();
  await press('清空失效商品');
  await pass();
  await press('去结算');
  await press('去结算');
  await pass(300);
  expect(opened).toEqual(['to /pages/index/settlement/index?isParty=1']);
  expect(bags.partyBagList).toMatchObject([
    { quantity: 2, spell_users: { [friend.record.id]: 2 } },
  ]);
  expect(bags.partyBagTotalPrice).toBe(2 * cake.price.originPrice);
  expect(feedbackState.shown?.title).toMatch(/恢复原价/);
});

test.each<[way: string, lookAgain: () => unknown]>([
  ['taps the button to the checkout', () => press('去结算')],
  ['wants to clear them', () => press('清空失效商品')],
  ['comes back to the page', () => act(() => page.componentDidShow())],
])(
  'sold-out drinks cause no requests, and can be ordered if they are sold again when the master %s',
  async (_, lookAgain) => {
    const { menus } = standIn().world;
    menus.sellOut(1, blossom, true);
    await enter(me);
    choose(me, drinks);
    await pass();
    expect(screen.getByText('已失效')).toBeOnTheScreen();
    const before = asked();
    await pass(20_000);
    // Only the version, every two seconds.
    expect(asked() - before).toBe(10);
    menus.sellOut(1, blossom, false);
    await lookAgain();
    await pass(0);
    expect(screen.queryByText('已失效')).toBeNull();
    expect([drinksOf(me).length, feedbackState.shown]).toEqual([drinks.length, undefined]);
  },
);

test('drinks that aren’t delivered must be cleared from a group order with delivery before the checkout', async () => {
  await bagAt(1, { [matchaCake]: 1 });
  const cakes = bags.shoppingBagList.filter(({ name }) => name === '抹茶千层');
  address_id = standIn().world.addresses.add(me, aroundTheCorner(me)).id;
  await enter(me, friend);
  choose(me, drinks);
  await pass();
  await press('去结算');
  // Before the next check, which comes every two seconds.
  choose(friend, cakes);
  await press('去结算');
  await pass();
  expect([opened, parties().of(me, no).status]).toEqual([[], 0]);
  expect(screen.getByText('仅限自取')).toBeOnTheScreen();
  await press('清空失效商品');
  await pass();
  expect(drinksOf(friend)).toEqual([]);
  await press('去结算');
  await press('去结算');
  await pass(300);
  expect(opened).toEqual(['to /pages/index/settlement/index?isParty=1']);
});

test('all members of a group order with delivery can choose from a shop that only delivers', async () => {
  standIn().world.shops.setState(1, ShopState.OnlyTakeaway);
  address_id = standIn().world.addresses.add(friend, aroundTheCorner(friend)).id;
  // The address isn't in this member's book, so the menu mustn't wait for that.
  standIn().switches.answer({ path: '/api/service-portal/vip/v2/addresses-takeaway', delay: 9000 });
  await enter(friend, me);
  const menu = new PartyMenuPage({ shopId: '1' });
  await showPage(menu, 'zh-CN');
  await pass(1000);
  expect(screen.getAllByRole('button', { name: '选规格' })).not.toHaveLength(0);
  menu.dispose();
});

test('a group order with delivery keeps its address where the shop stops delivering', async () => {
  address_id = standIn().world.addresses.add(me, aroundTheCorner(me)).id;
  await enter(me);
  standIn().world.shops.change(1, { support_takeaway: false });
  choose(me, drinks);
  await pass();
  await press('去结算');
  // The master is offered the shops that deliver there.
  expect([feedbackState.shown, bags.takeoutAddress?.id]).toEqual([undefined, address_id]);
});

test('where a busy shop still sells something, the master is led to that, not to another shop', async () => {
  const ask = jest.spyOn(UiFeedback, 'showModal');
  const answers = () => ask.mock.lastCall?.[0];
  standIn().world.shops.setState(1, ShopState.BusySupportPreMade);
  await enter(me);
  expect(answers()).toMatchObject({ cancelText: '更换门店', confirmText: '留在本店' });
  await press('留在本店');
  choose(me, drinks.slice(-1));
  await pass();
  await press('去结算');
  expect(answers()).toMatchObject({ cancelText: '更换门店', confirmText: '继续结算' });
});

test('a drink at an old price must be chosen again, although a friend has it at the new one', async () => {
  const { price, ...drink } = milkTea() as IShoppingBagItem;
  const originPrice = price.originPrice - 3;
  await enter(me, friend);
  choose(me, [milkTea()]);
  await pass();
  await press('去结算');
  // Before the next check, which comes every two seconds.
  choose(friend, [{ ...drink, price: { ...price, originPrice } }]);
  await press('去结算');
  await pass();
  expect([opened, parties().of(me, no).status]).toEqual([[], 0]);
  const outdated = () => screen.queryByText(`现价￥${price.originPrice}，请重新选择`);
  expect(outdated()).toBeOnTheScreen();

  standIn().switches.answer({ path: `${service}/changeGoods`, status: 500 });
  await press('清空失效商品');
  expect(feedbackState.shown?.title).toBe('服务出小差啦');
  expect(outdated()).toBeOnTheScreen();
  await press('清空失效商品');
  await pass();
  expect([outdated(), drinksOf(me).length, drinksOf(friend).length]).toEqual([null, 1, 0]);
});

test('drinks with a new id in the menu are updated for each member, in the same quantity', async () => {
  const old = {
    ...drinks.find(({ name }) => name === '樱花草莓奶茶'),
    productId: 9,
    uniqueId: 'old',
  };
  const units = (quantity: number) => [{ ...old, originUniqueId: 'old', quantity } as TeaBagItem];
  await enter(friend, me);
  choose(friend, units(3));
  choose(me, units(1));
  await pass();
  expect([drinksOf(friend), drinksOf(me)]).toMatchObject([
    [{ productId: blossom, quantity: 3 }],
    [{ productId: blossom, quantity: 1 }],
  ]);
});

test.each([
  [4014, '这个拼单已结束'],
  [4008, '这个拼单已关闭'],
  [4013, '这个拼单暂时不能加入或修改'],
  [4004, '这个拼单不存在或已失效'],
])('a refusal with code %i is explained, and leads to the menu', async (code, text) => {
  standIn().switches.answer({ path: `${service}/join`, code, data: null });
  await enter(friend);
  expect(screen.getByText(text)).toBeOnTheScreen();
  await press('知道了');
  expect(opened).toEqual(['tab /pages/index/index']);
});

test.each([
  ['change', []],
  ['lock', ['去结算', '去结算']],
  ['cancelReason', ['取消拼单']],
])('a refused request to %s changes nothing and shows no message', async (path, taps) => {
  await enter(me);
  choose(me, drinks);
  await pass();
  feedbackState.clear();
  standIn().switches.answer({ path: `${service}/${path}`, code: 4004, msg: 'Refused', data: null });
  for (const name of taps) await press(name);
  await pass(1000);
  expect(standIn().switches.calls.some((call) => call.path.includes(`${service}/${path}`))).toBe(
    true,
  );
  expect(screen.queryByText('这个拼单不存在或已失效')).toBeNull();
  expect([feedbackState.shown, opened]).toEqual([undefined, []]);
  expect(screen.getByText('樱花草莓奶茶')).toBeOnTheScreen();
});

test('members are told once when the master cancels the group order', async () => {
  await enter(friend, me);
  parties().callOff(friend, no);
  await pass();
  const before = asked();
  await pass(10_000);
  expect(screen.getAllByText('这个拼单已关闭')).toHaveLength(1);
  expect(asked()).toBe(before);
  await press('知道了');
});

test('a lost connection keeps the last state, and updates resume by themselves', async () => {
  await enter(friend, me);
  standIn().switches.answer({ path: `${service}/change`, none: true, times: 2 });
  await pass();
  expect(screen.queryByRole('status')).toBeNull();
  await pass(8000);
  expect(screen.getByRole('status')).toBeOnTheScreen();
  expect(screen.getByText('Mia')).toBeOnTheScreen();
  await pass(14_000);
  expect(screen.queryByRole('status')).toBeNull();
});

test('after a long failure, one successful reload is enough to see what friends choose', async () => {
  await enter(me, friend);
  const path = `${service}/change`;
  standIn().switches.answer({ path, code: 503001, times: 100 });
  await pass(60_000);
  expect(screen.getByText('访问人数较多，内容可能不是最新')).toBeOnTheScreen();
  standIn().switches.reset();
  standIn().switches.answer({ path, delay: 2000 });
  const reload = screen.getByRole('button', { name: /访问人数较多/ });
  fireEvent.press(reload);
  await pass(1000);
  expect(reload).toBeBusy();
  await pass();
  expect(screen.queryByRole('status')).toBeNull();
  choose(friend, drinks);
  await pass();
  expect(screen.getByText('樱花草莓奶茶')).toBeOnTheScreen();
});

test('a customer who is already in another group order is led there', async () => {
  await enter(friend, me);
  page.dispose();
  const theirs = new PartyDefaultPage({});
  await showPage(theirs, 'zh-CN');
  const redirect = jest.spyOn(Navigator, 'redirect').mockReturnValue();
  await press('查看我的拼单');
  expect(redirect).toHaveBeenCalledWith(`/pages/index/party/party?no=${no}`);
  theirs.dispose();
});

test('only the button leaves the group order, not the way back', async () => {
  jest.replaceProperty(Platform, 'OS', 'ios');
  await enter(friend, me);
  await press('退出拼单');
  pressBack();
  await act(settled);
  expect(parties().runningOf(me)).toMatchObject({ uniqueId: no });
  await press('退出拼单');
  await press('退出拼单');
  expect(parties().runningOf(me)).toBeNull();
  expect(opened).toEqual(['tab /pages/index/index']);
});

test('joining can be tried again after a failure; a guest logs in first', async () => {
  standIn().switches.answer({ path: `${service}/join`, none: true });
  await enter(friend);
  await press('重新加载');
  expect(screen.getByText('Mia')).toBeOnTheScreen();

  page.dispose();
  act(signOut);
  await enter(friend);
  expect(asked(`${service}/join`)).toBe(2);
  expect(screen.getByRole('button', { name: '手机号或邮箱登录' })).toBeOnTheScreen();
  const { customers } = standIn().world;
  await act(async () => {
    stores.user.setToken(customers.logIn(me));
    stores.user.setUser(me.record);
    stores.user.loginHandleCallBack();
    await settled();
  });
  expect(screen.getAllByText('Mia').length).toBeGreaterThan(0);
});

test('a guest who logs in after a while sees at once what friends choose', async () => {
  act(signOut);
  await enter(friend);
  await pass(22_000);
  await act(async () => {
    logInAgain(me);
    await settled();
  });
  choose(friend, drinks);
  await pass();
  expect(screen.getByText('樱花草莓奶茶')).toBeOnTheScreen();
});

test('after a reload, the menu and the checkout lead back to the group order', async () => {
  await enter(friend, me);
  const leave = jest.spyOn(stack, 'leavePage').mockReturnValue(undefined);
  const open = async (shown: Page) => {
    await showPage(shown, 'zh-CN');
    shown.dispose();
    return leave.mock.calls.length;
  };
  const menu = () => new PartyMenuPage({ shopId: '1' });
  const checkout = () => new SettlementPage({ isParty: '1' });
  expect(await open(menu())).toBe(0);
  act(() => stores.user.setPartyOrder(null));
  expect(await open(menu())).toBe(1);
  expect(await open(checkout())).toBe(2);
});
