import { act, fireEvent, screen } from '@testing-library/react-native';
import { AppEvents } from '#/adapter/appEvents';
import { UiFeedback } from '#/adapter/uiFeedback';
import { getClosetStore } from '#/api/shop';
import { eventNames } from '#/config/names';
import { feedbackState } from '#/framework/feedbackState';
import { ShopState } from '#/rules/shop/shopState';
import { stores } from '#/store/registry';
import { bagAt } from '#/testing/menuBag';
import {
  asked,
  blossom,
  choose,
  drinks,
  drinksOf,
  enter,
  friend,
  letDeliver,
  me,
  milkTea,
  nextCheck,
  no,
  opened,
  page,
  parties,
  service,
} from '#/testing/partyRoom';
import { show, showPage } from '#/testing/render';
import { settled, standIn } from '#/testing/setup';
import { pass, press } from '#/testing/steps';
import { OpenScreenCoupons } from '../_menu/dialogs/OpenScreenCoupons';
import PartyMenuPage from './menu';

const { shoppingBagStore: bags } = stores;
const matchaCake = 1209;

test('everybody learns that the shop closes soon, and that it has closed', async () => {
  const { clock, shops } = standIn().world;
  await enter(me, friend);
  choose(me, [milkTea()]);
  await nextCheck();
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
  await nextCheck();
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
  await nextCheck();
  await press('更换门店');
  expect(opened).toEqual([`to /pages/index/store/choose_shop/index?partyId=${no}`]);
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
  await nextCheck();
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

test('after a change of shop, nothing is ordered from the old one', async () => {
  await enter(me);
  choose(me, drinks);
  await nextCheck();
  const path = '/api/service-portal/vip/grayapi/v2/user/closest/shop';
  standIn().switches.answer({ path, status: 500, times: 99 });
  // The master changes the shop in another window.
  parties().move(me, no, { shop_id: 3 });
  await nextCheck();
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

test('after a change of shop, the menu of the group order changes, too', async () => {
  await enter(me);
  await press('选商品');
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
  await press('选商品');
  await show(<OpenScreenCoupons />);
  const menu = new PartyMenuPage({ shopId: '1' });
  await showPage(menu, 'zh-CN');
  await pass(1000);
  expect(screen.getByRole('button', { name: '立即领取' })).toBeOnTheScreen();
  expect(asked('/api/service-member/vip/activity/open/screen/partake/status')).toBe(1);
  menu.dispose();
});

test('where a busy shop still sells something, the master is led to that, not to another shop', async () => {
  const ask = jest.spyOn(UiFeedback, 'showModal');
  const answers = () => ask.mock.lastCall?.[0];
  standIn().world.shops.setState(1, ShopState.BusySupportPreMade);
  await enter(me);
  expect(answers()).toMatchObject({ cancelText: '更换门店', confirmText: '留在本店' });
  await press('留在本店');
  choose(me, drinks.slice(-1));
  await nextCheck();
  await press('去结算');
  expect(answers()).toMatchObject({ cancelText: '更换门店', confirmText: '继续结算' });
});

test('a group order with delivery is warned before deliveries end, even without pickup hours', async () => {
  const path = '/api/service-portal/vip/grayapi/v2/user/closest/shop';
  const { data } = await getClosetStore({ shopId: 1, location: '' });
  jest.setSystemTime(new Date('2026-12-23T23:40:00+08:00'));
  const business_time_list = [null, { type: 2, openAt: '10:00', closeAt: '00:00' }];
  standIn().switches.answer({ path, data: { ...data, business_time_list }, times: 99 });
  letDeliver(me);
  await enter(me);
  expect(screen.getByText('门店外卖00:00截止，请尽快结算')).toBeOnTheScreen();
});

test('drinks that aren’t delivered must be cleared from a group order with delivery before the checkout', async () => {
  await bagAt(1, { [matchaCake]: 1 });
  const cakes = bags.shoppingBagList.filter(({ name }) => name === '抹茶千层');
  letDeliver(me);
  await enter(me, friend);
  choose(me, drinks);
  await nextCheck();
  await press('去结算');
  // Before the next check, which comes every two seconds.
  choose(friend, cakes);
  await press('去结算');
  await nextCheck();
  expect([opened, parties().of(me, no).status]).toEqual([[], 0]);
  expect(screen.getByText('仅限自取')).toBeOnTheScreen();
  await press('清空失效商品');
  await nextCheck();
  expect(drinksOf(friend)).toEqual([]);
  await press('去结算');
  await press('去结算');
  await pass(300);
  expect(opened).toEqual(['to /pages/index/settlement/index?isParty=1']);
});

test('all members of a group order with delivery can choose from a shop that only delivers', async () => {
  standIn().world.shops.setState(1, ShopState.OnlyTakeaway);
  letDeliver(friend);
  // The address isn't in this member's book, so the menu mustn't wait for that.
  standIn().switches.answer({ path: '/api/service-portal/vip/v2/addresses-takeaway', delay: 9000 });
  await enter(friend, me);
  await press('选商品');
  const menu = new PartyMenuPage({ shopId: '1' });
  await showPage(menu, 'zh-CN');
  await pass(1000);
  expect(screen.getAllByRole('button', { name: '选规格' })).not.toHaveLength(0);
  menu.dispose();
});

test('a group order with delivery keeps its address where the shop stops delivering', async () => {
  const address_id = letDeliver(me);
  await enter(me);
  standIn().world.shops.change(1, { support_takeaway: false });
  choose(me, drinks);
  await nextCheck();
  await press('去结算');
  // The master is offered the shops that deliver there.
  expect([feedbackState.shown, bags.takeoutAddress?.id]).toEqual([undefined, address_id]);
});
