import { act, fireEvent, screen } from '@testing-library/react-native';
import { runInAction } from 'mobx';
import type { ComboDetailReply } from '#/api/records/menu';
import { getComboMealDetail } from '#/api/shop';
import { handOverDrinks } from '#/components/bag/handOver';
import { feedbackState } from '#/framework/feedbackState';
import { type IShoppingBagItem, isProduct, type TeaBagItem } from '#/rules/bag/records';
import { comboEntry, firstChoices } from '#/rules/menu/comboChoice';
import { stores } from '#/store/registry';
import { endSession, logInAgain } from '#/testing/customer';
import { ordered, orderForm } from '#/testing/order';
import {
  asked,
  blossom,
  choose,
  drinks,
  drinksOf,
  enter,
  fail,
  friend,
  me,
  milkTea,
  nextCheck,
  no,
  opened,
  page,
  parties,
  service,
  toast,
} from '#/testing/partyRoom';
import { settled, standIn } from '#/testing/setup';
import { pass, press } from '#/testing/steps';

const { shoppingBagStore: bags } = stores;

test('copying a friend’s drinks adds them once to the customer’s own', async () => {
  await enter(friend, me);
  choose(friend, drinks);
  choose(me, drinks.slice(0, 1));
  await nextCheck();
  fireEvent.press(screen.getByRole('button', { name: '来份一样的' }));
  await press('来份一样的');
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
  await nextCheck();
  await press('修改');
  expect(opened).toEqual(['to /pages/index/party/menu?shopId=1']);
  expect(bags.partyBagList.map(({ name, quantity }) => [name, quantity])).toEqual([
    ['樱花草莓奶茶', 1],
  ]);
});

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
  await nextCheck();
  expect(screen.queryAllByText(/无法下单|已失效|^现价/)).toHaveLength(cups ? 0 : 1);
  if (screen.queryByText('清空失效商品')) await press('清空失效商品');
  await nextCheck();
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
  await nextCheck();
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
  await nextCheck();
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
  await nextCheck();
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
  await nextCheck();
  expect(screen.getByText('Mia')).toBeOnTheScreen();
  expect(page.room.bagList).toHaveLength(1 + drinks.length);
  standIn().switches.answer({ path: `${service}/go/choice`, code: 0 });
  await press('修改');
  expect(bags.partyBagList.map(({ name }) => name)).toEqual(['樱花草莓奶茶']);
  choose(me, drinks);
  standIn().switches.answer({ path: `${service}/get/goods`, code: 0, data: {} });
  await nextCheck();
  expect(screen.getByText('Mia')).toBeOnTheScreen();
  await nextCheck();
  expect(page.room.mineBagList).toHaveLength(drinks.length);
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
  await nextCheck();
  await press('选商品');
  expect(bags.partyBagList.map(({ name }) => name)).toEqual(drinks.map(({ name }) => name));
  await act(() => handOverDrinks(stores, {}));
  await press('修改');
  expect(bags.partyBagList).toHaveLength(drinks.length);
});

test('a member who looks at the group order finds the menu’s bag as they left it, with its ticks', async () => {
  await enter(friend, me);
  await press('选商品');
  const bag = bags.bagOf(true);
  const tea = milkTea() as IShoppingBagItem;
  const [cake] = drinks.filter(({ name }) => name !== tea.name) as [TeaBagItem];
  const discounted = { ...tea, uniqueId: `${tea.uniqueId}--5` };
  const openAgain = async (...selected: TeaBagItem[]) => {
    runInAction(() => {
      bag.list = [cake, tea, discounted];
      bag.selection = [];
      bag.select(...selected.map(({ uniqueId }) => uniqueId));
    });
    await press('选商品');
    return bag.list.map((item) => [item.name, item.quantity, bag.selected.includes(item)]);
  };
  const { name, quantity } = cake;
  expect(await openAgain()).toEqual([
    [name, quantity, false],
    [tea.name, 2, false],
  ]);
  expect(await openAgain(cake)).toEqual([
    [name, quantity, true],
    [tea.name, 2, false],
  ]);
  // Nobody pays for the cup that they have unticked.
  expect(await openAgain(discounted)).toEqual([
    [tea.name, 1, true],
    [name, quantity, false],
    [tea.name, 1, false],
  ]);
});

test('after a member has sent some drinks, the menu has the others, and what they send from another phone', async () => {
  await enter(friend, me);
  const tea = milkTea();
  const [cake] = drinks.filter(({ name }) => name !== tea.name) as [TeaBagItem];
  const openAgain = async () => {
    await press('修改');
    const { list, selected } = bags.bagOf(true);
    return list.map((item) => [item.name, item.quantity, selected.includes(item)]);
  };
  await press('选商品');
  act(() => bags.setPartyBagList([tea], no, [cake]));
  await act(() => handOverDrinks(stores, {}));
  expect(await openAgain()).toEqual([
    [tea.name, 1, true],
    [cake.name, cake.quantity, false],
  ]);
  choose(me, [{ ...tea, quantity: 3 }]);
  await nextCheck();
  expect(await openAgain()).toEqual([
    [tea.name, 3, true],
    [cake.name, cake.quantity, false],
  ]);
});

test('cleared drinks don’t come back, and neither do unsent ones', async () => {
  await enter(friend, me);
  choose(me, [milkTea()]);
  await nextCheck();
  await press('修改');
  act(() => bags.setPartyBagList(drinks, no));
  act(() => page.componentDidShow());
  await nextCheck();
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
  await nextCheck();
  endSession();
  await press('来份一样的');
  await act(async () => logInAgain(standIn().world.customers.add({ phone: '13800000009' })));
  await act(settled);
  expect(drinksOf(me).map(({ quantity }) => quantity)).toEqual(
    drinks.map(({ quantity }) => quantity),
  );
});

test('sold-out drinks are cleared for all members; a menu that fails to load marks nothing as sold out', async () => {
  await enter(me, friend);
  choose(friend, drinks);
  standIn().switches.answer({
    path: '/api/service-portal/vip/grayapi/v4/shop/categories',
    code: 600,
  });
  await nextCheck();
  expect(screen.queryByText('已失效')).toBeNull();
  standIn().world.menus.sellOut(1, blossom, true);
  choose(me, drinks);
  await nextCheck();
  expect(screen.getAllByText('已失效')).toHaveLength(2);
  await press('去结算');
  expect(asked(`${service}/lock`)).toBe(0);
  await press('清空失效商品');
  await nextCheck();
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
  await nextCheck();
  await press('清空失效商品');
  await nextCheck();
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
    await nextCheck();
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

test('a drink at an old price must be chosen again, although a friend has it at the new one', async () => {
  const { price, ...drink } = milkTea() as IShoppingBagItem;
  const originPrice = price.originPrice - 3;
  await enter(me, friend);
  choose(me, [milkTea()]);
  await nextCheck();
  await press('去结算');
  // Before the next check, which comes every two seconds.
  choose(friend, [{ ...drink, price: { ...price, originPrice } }]);
  await press('去结算');
  await nextCheck();
  expect([opened, parties().of(me, no).status]).toEqual([[], 0]);
  const outdated = () => screen.queryByText(`现价￥${price.originPrice}，请重新选择`);
  expect(outdated()).toBeOnTheScreen();

  standIn().switches.answer({ path: `${service}/changeGoods`, status: 500 });
  await press('清空失效商品');
  expect(feedbackState.shown?.title).toBe('服务出小差啦');
  expect(outdated()).toBeOnTheScreen();
  await press('清空失效商品');
  await nextCheck();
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
  await nextCheck();
  expect([drinksOf(friend), drinksOf(me)]).toMatchObject([
    [{ productId: blossom, quantity: 3 }],
    [{ productId: blossom, quantity: 1 }],
  ]);
});
