import '#/app/session';
import { act, fireEvent, screen } from '@testing-library/react-native';
import { Platform } from 'react-native';
import { AppEvents } from '#/adapter/appEvents';
import { Navigator } from '#/adapter/navigate';
import { UiFeedback } from '#/adapter/uiFeedback';
import { getClosetStore } from '#/api/shop';
import { handOverGoods } from '#/components/bag/handOver';
import { eventNames } from '#/config/names';
import { feedbackState } from '#/framework/feedbackState';
import { PageFrame, setCurrentFrame } from '#/framework/frame';
import * as stack from '#/framework/stack';
import type { Page } from '#/pages/Page';
import { phone } from '#/platform/phone';
import { isProduct, type MallShoppingBagItem, type TeaBagItem } from '#/rules/bag/records';
import { stores } from '#/store/registry';
import { endSession, logInAgain, signIn, signOut } from '#/testing/customer';
import { bagAt } from '#/testing/menuBag';
import { noteOpened } from '#/testing/opened';
import { pressBack } from '#/testing/pressBack';
import { showPage } from '#/testing/render';
import { settled, standIn } from '#/testing/setup';
import { aroundTheCorner } from '../../../../server/world/addresses';
import { PartyStart } from '../_menu/PartyStart';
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
/** As the server keeps them. */
const goodsOf = (customer: Customer): TeaBagItem[] => {
  const party = parties().of(customer, no);
  return JSON.parse(parties().memberOf(party, customer)?.products || '[]');
};

let opened: string[];
let page: PartyRoomPage;
let no: string;
let me: Customer;
let friend: Customer;
let drinks: TeaBagItem[];
/** Of a group that has its drinks delivered. */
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
  jest.useFakeTimers({ doNotFake: ['setImmediate'], now: new Date('2026-12-23T12:00:00+08:00') });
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
  jest.useRealTimers();
});

test('what others do is there within two seconds; while nobody does anything, hardly anything is asked', async () => {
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

test('the same as a friend is taken once, and joins what is there already', async () => {
  await enter(friend, me);
  choose(friend, drinks);
  choose(me, drinks.slice(0, 1));
  await pass();
  await press('来份一样的', 2);
  const sum = (goods: TeaBagItem[]) => goods.reduce((count, { quantity }) => count + quantity, 0);
  expect([sum(goodsOf(friend)), sum(goodsOf(me))]).toEqual([3, 3 + (drinks[0]?.quantity ?? 0)]);
  expect(goodsOf(me)).toHaveLength(2);
});

test('a member goes on choosing with their own drinks, not with everybody’s', async () => {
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
  'the checkout gets what everybody wants at that moment, and each drink knows whose it is; a server of few words: %s',
  async (isSparse) => {
    standIn().switches.isSparse = isSparse;
    await enter(me, friend);
    choose(me, drinks);
    await pass();
    await press('去结算');
    // Within the two seconds in which nobody hears of it.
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

test('an answer that names no members takes nothing from anybody; a member without a number keeps their drinks', async () => {
  await enter(friend, me);
  choose(me, [milkTea()]);
  choose(friend, drinks);
  const { data } = parties().goodsFor(me, no);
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
  ['one of no state is open', () => ({ uniqueId: 'P1' }), /party\/party\?no=P1$/],
  [
    'its master, whose number is a text, follows the order',
    () => ({ uniqueId: 'P1', orderNo: 'N1', userId: String(me.record.id) }),
    /order_detail.*orderNo=N1$/,
  ],
  [
    'a member looks into the room',
    () => ({ uniqueId: 'P1', orderNo: 'N1', userId: friend.record.id }),
    /party\/party\?no=P1$/,
  ],
  ['of one that is over another begins', () => ({ uniqueId: 'P1', status: '3' }), undefined],
  ['a yes without a group order is none', () => undefined, undefined],
  ['neither is an empty one', () => ({}), undefined],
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

/** What comes between the master's "yes" and the checkout. */
test.each<[what: string, happens: () => unknown, told: RegExp]>([
  ['the lock fails', () => fail(`${service}/lock`), /./],
  ['its goods can’t be read', () => fail(`${service}/get/goods/${no}`), /./],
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

test('whoever waits for a master who never pays hears when the wait is over, and can leave', async () => {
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

test('whoever alone had chosen something leaves: no empty checkout opens, and nobody is locked out', async () => {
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

test('goods that were to be bought at once don’t stand in the way of the drinks', async () => {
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

test('what a member has put into the bag waits there while the master is at the checkout', async () => {
  await enter(friend, me);
  await press('选商品');
  act(() => bags.setPartyBagList(drinks));
  parties().lock(friend, no);
  await act(() => handOverGoods(stores, {}));
  act(() => page.componentDidShow());
  // Where the master fills the same bag with everybody's drinks.
  act(() => bags.setPartyBagList([]));
  parties().unlock(friend, no);
  await pass();
  await press('选商品');
  expect(bags.partyBagList.map(({ name }) => name)).toEqual(drinks.map(({ name }) => name));
  await act(() => handOverGoods(stores, {}));
  await press('修改');
  expect(bags.partyBagList).toHaveLength(drinks.length);
});

test('what a member has cleared doesn’t come back, nor does what waited in the bag', async () => {
  await enter(friend, me);
  choose(me, [milkTea()]);
  await pass();
  await press('修改');
  act(() => bags.setPartyBagList(drinks));
  act(() => page.componentDidShow());
  await pass();
  await press('清空');
  await press('确认');
  expect(goodsOf(me)).toEqual([]);
  await press('选商品');
  expect(bags.partyBagList).toEqual([]);
});

test('drinks that were chosen arrive after the login of a member whose session had ended; nobody else’s do', async () => {
  await enter(friend, me);
  await press('选商品');
  act(() => bags.setPartyBagList(drinks));
  endSession();
  await act(() => handOverGoods(stores, {}));
  expect(goodsOf(me)).toEqual([]);
  await act(async () => logInAgain(me));
  await act(settled);
  expect(goodsOf(me)).toHaveLength(drinks.length);

  choose(friend, drinks);
  await pass();
  endSession();
  await press('来份一样的');
  await act(async () => logInAgain(standIn().world.customers.add({ phone: '13800000009' })));
  await act(settled);
  expect(goodsOf(me).map(({ quantity }) => quantity)).toEqual(
    drinks.map(({ quantity }) => quantity),
  );
});

test('more cups than the shop makes for one order lock nobody out', async () => {
  await enter(me, friend);
  choose(me, [{ ...milkTea(), quantity: 21 }]);
  await pass();
  await press('去结算');
  expect(feedbackState.shown).toMatchObject({ title: expect.stringMatching(/最多.*20.*21/) });
  await press('去结算');
  expect(asked(`${service}/lock`)).toBe(0);
});

test('an order that the master made in another window is shown, and can’t be unlocked', async () => {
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

test('a delivered group is warned of the end of the delivery, though the shop names no hours of pickup', async () => {
  const path = '/api/service-portal/vip/grayapi/v2/user/closest/shop';
  const { data } = await getClosetStore({ shopId: 1, location: '' });
  const inTwentyMinutes = new Date(Date.now() + 20 * 60_000).toTimeString().slice(0, 5);
  const business_time_list = [null, { type: 2, openAt: '10:00', closeAt: inTwentyMinutes }];
  standIn().switches.answer({ path, data: { ...data, business_time_list }, times: 99 });
  address_id = standIn().world.addresses.add(me, aroundTheCorner(me)).id;
  await enter(me);
  expect(screen.getByText(`门店外卖${inTwentyMinutes}截止，请尽快结算`)).toBeOnTheScreen();
});

test('a group that was moved elsewhere doesn’t order from the shop before', async () => {
  await enter(me);
  choose(me, drinks);
  await pass();
  const path = '/api/service-portal/vip/grayapi/v2/user/closest/shop';
  standIn().switches.answer({ path, status: 500, times: 99 });
  // In another window.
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

test('whoever is led from the room to another page is in their own shop there', async () => {
  await bagAt(3, { [blossom]: 1 });
  await enter(me);
  expect(bags.shop.id).toBe(1);
  act(() => page.componentWillUnmount());
  expect(bags.shop.id).toBe(3);
});

test('the menu of the group goes with it to another shop', async () => {
  await enter(me);
  const menu = new PartyMenuPage({ shopId: '1' });
  await showPage(menu, 'zh-CN');
  const { data: shop } = await getClosetStore({ shopId: 3, location: '' });
  await act(async () => {
    void bags.setShop(shop, { isParty: true });
    AppEvents.getInstance().events.trigger(eventNames.refreshMenu);
    await settled();
  });
  expect(bags.shop.id).toBe(3);
  menu.dispose();
});

test('what is sold out is cleared for everybody; a menu that fails says nothing about it', async () => {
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
  expect([goodsOf(me), goodsOf(friend)].map((goods) => goods.map(({ name }) => name))).toEqual([
    ['岩盐芝士吐司'],
    ['岩盐芝士吐司'],
  ]);
});

test('an offer whose drink was cleared has its ordinary price at the checkout', async () => {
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

test('what was sold out and is sold again can be ordered again', async () => {
  const { menus } = standIn().world;
  menus.sellOut(1, blossom, true);
  await enter(me);
  choose(me, drinks);
  await pass();
  expect(screen.getByText('已失效')).toBeOnTheScreen();
  menus.sellOut(1, blossom, false);
  await pass(12_000);
  expect(screen.queryByText('已失效')).toBeNull();
});

test('what nobody delivers leaves a delivered group order for good, before the checkout', async () => {
  await bagAt(1, { [matchaCake]: 1 });
  const cakes = bags.shoppingBagList.filter(({ name }) => name === '抹茶千层');
  address_id = standIn().world.addresses.add(me, aroundTheCorner(me)).id;
  await enter(me, friend);
  choose(me, drinks);
  await pass();
  await press('去结算');
  // Within the two seconds in which nobody hears of it.
  choose(friend, cakes);
  await press('去结算');
  await pass();
  expect([opened, parties().of(me, no).status]).toEqual([[], 0]);
  expect(screen.getByText('仅限自取')).toBeOnTheScreen();
  await press('清空失效商品');
  await pass();
  expect(goodsOf(friend)).toEqual([]);
  await press('去结算');
  await press('去结算');
  await pass(300);
  expect(opened).toEqual(['to /pages/index/settlement/index?isParty=1']);
});

test('goods that the menu has as another product are changed for each member, as many as they were', async () => {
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
  expect([goodsOf(friend), goodsOf(me)]).toMatchObject([
    [{ productId: blossom, quantity: 3 }],
    [{ productId: blossom, quantity: 1 }],
  ]);
});

test.each([
  [4014, '这个拼单已结束'],
  [4008, '这个拼单已关闭'],
  [4013, '这个拼单暂时不能加入或修改'],
  [4004, '这个拼单不存在或已失效'],
])('whoever is refused with %i hears why, and goes on with the menu', async (code, text) => {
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
])('a refused call to %s leaves the room as it was, without a word', async (path, taps) => {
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

test('when the master calls it off, the others hear of it once', async () => {
  await enter(friend, me);
  parties().callOff(friend, no);
  await pass();
  const before = asked();
  await pass(10_000);
  expect(screen.getAllByText('这个拼单已关闭')).toHaveLength(1);
  expect(asked()).toBe(before);
  await press('知道了');
});

test('a lost connection leaves what was known, and is over by itself', async () => {
  await enter(friend, me);
  standIn().switches.answer({ path: `${service}/change`, none: true, times: 2 });
  await pass();
  expect(screen.queryByRole('status')).toBeNull();
  await pass();
  expect(screen.getByRole('status')).toBeOnTheScreen();
  expect(screen.getByText('Mia')).toBeOnTheScreen();
  await pass();
  expect(screen.queryByRole('status')).toBeNull();
});

test('whoever can join no other group order is led to theirs', async () => {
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

test('a room that could not be entered can be tried again; a guest logs in first', async () => {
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

test('a reload forgets whose drinks these are: the menu and the checkout lead back to the room', async () => {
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
