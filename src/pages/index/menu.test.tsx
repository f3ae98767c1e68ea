import { act, fireEvent, screen } from '@testing-library/react-native';
import { runInAction } from 'mobx';
import { AppEvents } from '#/adapter/appEvents';
import { Analytics } from '#/api/analytics';
import { getClosetStore } from '#/api/shop';
import { questions } from '#/api/turns';
import { eventNames, localStorageKeys } from '#/config/names';
import { routes } from '#/config/routes';
import { url } from '#/framework/address';
import { feedbackState, hideToast } from '#/framework/feedbackState';
import { PageFrame, setCurrentFrame } from '#/framework/frame';
import * as stack from '#/framework/stack';
import { LangStore } from '#/lang/langStore';
import { phone } from '#/platform/phone';
import { setStorage } from '#/platform/storageUtil';
import { ShopState } from '#/rules/shop/shopState';
import { MenuProductCache } from '#/store/menu/menuProductCache';
import { stores } from '#/store/registry';
import { signIn, signOut } from '#/testing/customer';
import { drink, goods } from '#/testing/goods';
import { searchUntilFound } from '#/testing/lateFix';
import { noteOpened } from '#/testing/opened';
import { placeParty } from '#/testing/party';
import { showPage } from '#/testing/render';
import { settled, standIn } from '#/testing/setup';
import { callsTo, pass, press } from '#/testing/steps';
import { commonTexts } from '#/texts/common';
import { menuTexts } from '#/texts/menu';
import MenuTabPage from './index';

const { shoppingBagStore: bags, user } = stores;
const closest = '/api/service-portal/vip/grayapi/v2/user/closest/shop';
const menuPath = '/api/service-portal/vip/grayapi/v4/shop/categories';
const events = () => AppEvents.getInstance();

let opened: string[];
let page: MenuTabPage;

beforeEach(async () => {
  await bags.restored;
  signOut();
  MenuProductCache.getInstance().want();
  user.setUserLocation({ latitude: 0, longitude: 0 });
  runInAction(() => {
    bags.shop = {};
    bags.takeoutAddress = null;
    bags.bagOf(false).list = [];
  });
  phone.set({ position: { latitude: 22.519635, longitude: 113.942118 } });
  opened = noteOpened();
});
afterEach(() => {
  page.dispose();
  hideToast();
  jest.restoreAllMocks();
});

const open = async (params: MenuTabPage['params'] = {}) => {
  page?.dispose();
  page = new MenuTabPage(params);
  await showPage(page, 'en-US');
  await pass(1500);
};
const drinks = () => page.menu.products.flatMap(({ data }) => data);

test('the nearest shop opens, unless another one is named', async () => {
  // Drinks of another shop are removed from the bag, with a message.
  runInAction(() => {
    bags.bagOf().list = [drink({ shopId: 61, sname: 'Plum tea' })];
  });
  await open();
  expect([bags.shop.id, drinks().length > 50]).toEqual([1, true]);
  expect(bags.shoppingBagList).toEqual([]);
  expect(screen.getByText(/Plum tea/)).toBeOnTheScreen();

  // The tab keeps its address, but a shop chosen later has priority.
  await open({ shopId: '4' });
  expect(bags.shop.id).toBe(4);
  await act(() => bags.setShop({ id: 3 } as never));
  await act(async () => page.componentDidShow());
  await pass(900);
  expect(bags.shop.id).toBe(3);

  events().setInspirationParam({ shopId: '11' });
  await open({ shopId: '4' });
  expect(bags.shop.id).toBe(11);
  events().setInspirationParam({ shopId: '3 or 1' });
  await open({ shopId: '4x' });
  expect(bags.shop.id).toBe(11);
  expect(callsTo(closest).every(({ query }) => /^\d*$/.test(query.id ?? ''))).toBe(true);
});

test('the tag beside the shop’s name leads to its reports, and stays closed until the shop changes', async () => {
  const tag = () => screen.queryByRole('link', { name: '查看检测报告' });
  await open({ shopId: '4' });
  await press('查看检测报告', 'link');
  expect(opened).toEqual([`to ${routes.shopReport}?shopId=4`]);
  await press('关闭');
  expect(tag()).toBeNull();
  await act(async () => page.componentDidShow());
  await pass(900);
  expect(tag()).toBeNull();
  await act(() => bags.setShop({ id: 1 } as never));
  await act(async () => page.componentDidShow());
  await pass(900);
  expect(tag()).toBeOnTheScreen();
});

test('a shop that changes the language while its menu loads shows the menu in that language', async () => {
  standIn().switches.answer({ path: menuPath, delay: 800 });
  await open({ shopId: '1' });
  await pass(1500);
  expect([bags.shop.name, drinks()[0]?.name]).toEqual(['海岸公园店', '双杯下午茶']);
});

test('two shops whose menus have the same hash each show their own', async () => {
  const menuOf = async (shopId: number, name: string) => {
    const products = [{ id: 1, name, skus: [{ id: 1, price: 10 }] }];
    const data = { hash_code: 5, categories: [{ id: 1, name: 'Tea', products }] };
    standIn().switches.answer({ path: menuPath, data });
    page.params = { shopId: String(shopId) };
    await act(async () => page.componentDidShow());
    await pass(900);
    return [bags.shop.id, drinks()[0]?.name];
  };
  await open();
  expect(await menuOf(3, 'Plum tea')).toEqual([3, 'Plum tea']);
  expect(await menuOf(4, 'Peach tea')).toEqual([4, 'Peach tea']);
});

test('notices and ads that can’t be updated stay, but not those of another shop', async () => {
  const seenAt = async (shopId: string, notices: object, ads: object) => {
    const { switches } = standIn();
    switches.answer({ path: `/api/service-portal/vip/openapi/shop/notice/${shopId}`, ...notices });
    switches.answer({ path: '/api/service-portal/vip/openapi/v2/ads', ...ads });
    await pass(61_000);
    page.params = { shopId };
    await act(async () => page.componentDidShow());
    await pass(900);
    const notice = screen.queryAllByText('Closed on Monday').length;
    return [bags.shop.id, notice > 0, page.onShareAppMessage().title === 'Tea at three?'];
  };
  const share = { id: 1, position: 'share', image_url: 'x.png', content: 'Tea at three?' };
  const ads = { data: { hash_code: 1, shop_advertise: [share] } };
  const notices = { data: { notice: [{ id: 1, content: 'Closed on Monday' }] } };
  const nothing = { data: {} };
  await open();
  expect(await seenAt('3', notices, ads)).toEqual([3, true, true]);
  expect(await seenAt('3', { none: true }, nothing)).toEqual([3, true, true]);
  expect(await seenAt('4', { none: true }, nothing)).toEqual([4, false, false]);
  // The customer stays, because the server refuses the shop of a link.
  standIn().switches.answer({ path: closest, code: 1207 });
  const late = { delay: 500 };
  expect(await seenAt('3', { ...notices, ...late }, { ...ads, ...late })).toEqual([
    4,
    false,
    false,
  ]);
});

test('the page is covered until the menu and its ads are there, also after the position was unknown', async () => {
  const openSlowly = async (start: () => Promise<unknown>) => {
    const { switches } = standIn();
    const ad = { id: 1, position: 'index', image_url: 'ad.png', content: 'Plum season' };
    const data = { hash_code: 1, shop_advertise: [ad] };
    switches.answer({ path: menuPath, delay: 2000 });
    switches.answer({ path: '/api/service-portal/vip/openapi/v2/ads', delay: 2500, data });
    await start();
    await pass(2300);
    expect(page.menu.loading).toBe(true);
    await pass(500);
    expect(drinks()).not.toHaveLength(0);
    expect(screen.queryAllByLabelText('Plum season')).not.toHaveLength(0);
  };
  phone.set({ position: null });
  await open();
  await pass(10_000);
  expect(screen.getByText('Let us find your nearest shop')).toBeOnTheScreen();
  phone.set({ position: { latitude: 22.519635, longitude: 113.942118 } });
  await openSlowly(() => act(async () => page.componentDidShow()));

  page.dispose();
  page = new MenuTabPage({ shopId: '81' });
  await openSlowly(() => showPage(page, 'en-US'));
});

test('late ads move no product that the customer sees, and none stay from another shop', async () => {
  const answerLate = (content: string) => {
    const shop_advertise = [{ id: 1, position: 'index', image_url: 'ad.png', content }];
    const path = '/api/service-portal/vip/openapi/v2/ads';
    const data = { hash_code: content, shop_advertise };
    standIn().switches.reset();
    standIn().switches.answer({ path, delay: 5000, data, times: 9 });
  };
  const hasAd = () => screen.queryAllByLabelText(/^Ad of/).length > 0;
  answerLate('Ad of 81');
  page = new MenuTabPage({ shopId: '81' });
  const { shown } = await showPage(page, 'en-US');
  await pass(1000);
  expect([bags.shop.id, drinks().length > 0]).toEqual([81, true]);
  await pass(5000);
  const hasAdAfterReturn = (y: number) => {
    const [drink] = screen.getAllByText(drinks()[0]?.name ?? '');
    fireEvent.scroll(drink ?? {}, { nativeEvent: { contentOffset: { y } } });
    act(() => shown.set(false));
    act(() => shown.set(true));
    return hasAd();
  };
  expect([hasAd(), hasAdAfterReturn(900), hasAdAfterReturn(0)]).toEqual([false, false, true]);

  answerLate('Ad of 82');
  await act(() => bags.setShop({ id: 82 } as never));
  await pass(1000);
  await pass(1000);
  expect([page.menu.shopId, hasAd()]).toEqual([82, false]);
});

test('the ads of a shop share one place, and each keeps its target and its reports', async () => {
  const reports: unknown[] = [];
  jest.spyOn(Analytics, 'postUserBase').mockImplementation(({ type, data }) => {
    if (data.eventId !== '1.3.4.2') return;
    reports.push([type, data.position, data.idx, data.bannerId]);
  });
  const ad = (id: number, slot?: number) => ({
    id,
    position: slot ? 'product' : 'index',
    ad_position_index: slot,
    image_url: `${id}.png`,
    content: `Ad ${id}`,
    type: '6',
    self_app: true,
    activity_id: id,
  });
  const shop_advertise = [ad(1, 5), ad(2, 3), ad(3), ad(4, 5)];
  const path = '/api/service-portal/vip/openapi/v2/ads';
  standIn().switches.answer({ path, data: { hash_code: 1, shop_advertise } });
  await open({ shopId: '81' });
  const pages = () => screen.getByRole('slider', { name: /^\d \/ 4$/ });
  const seen: unknown[] = [];
  for (let turn = 0; turn < 5; turn += 1) {
    const [shown] = screen.queryAllByLabelText(/^Ad \d$/);
    seen.push(shown?.props.accessibilityLabel ?? shown?.props['aria-label'] ?? shown?.props.alt);
    if (shown?.props.role === 'link') fireEvent.press(shown);
    fireEvent(pages(), 'accessibilityAction', { nativeEvent: { actionName: 'increment' } });
    await pass(600);
  }
  expect(seen).toEqual(['Ad 3', 'Ad 1', 'Ad 4', 'Ad 2', 'Ad 3']);
  expect(opened).toEqual([1, 4, 2].map((id) => `to ${routes.landingPage}?id=${id}`));
  expect(reports).toEqual([
    ['show', 1, 0, 1],
    ['click', 1, 0, 1],
    ['show', 1, 1, 4],
    ['click', 1, 1, 4],
    ['click', 2, 1, 2],
  ]);
});

test('a return refreshes the shop, and the menu only if that may have changed', async () => {
  const { record } = signIn();
  await open();
  const names = () =>
    standIn()
      .switches.calls.filter(({ path }) => path.startsWith('/api/'))
      .map(({ path }) => path.split('/').at(-1));
  const askedByReturn = async () => {
    const before = names().length;
    // With this delay, requests that wait for the shop come after those sent at once.
    standIn().switches.answer({ path: closest, delay: 500 });
    await act(async () => page.componentDidShow());
    await pass(100);
    const atOnce = names().slice(before).sort();
    await pass(2000);
    return { atOnce, later: names().slice(before + atOnce.length) };
  };
  const shopAlone = { atOnce: ['shop', 'shop-before-closed'], later: [] };
  expect(await askedByReturn()).toEqual(shopAlone);

  await pass(60_000);
  const all = ['1', '1', 'ads', 'categories', 'info', 'shop', 'shop-before-closed'];
  expect(await askedByReturn()).toEqual({ atOnce: all, later: [] });
  expect(await askedByReturn()).toEqual(shopAlone);

  // After a visit to the checkout, products may be sold out.
  const at = (path: string) => ({ path, query: '', key: path });
  const pages = [at(routes.menu), at(routes.settlement)];
  const covered = jest.spyOn(stack, 'currentPages').mockReturnValue(pages);
  page.componentDidHide();
  covered.mockRestore();
  expect((await askedByReturn()).atOnce).toContain('categories');
  page.componentDidHide();
  expect(await askedByReturn()).toEqual(shopAlone);

  // The bag has to be checked again, the member has a new level, or the shop is too busy.
  bags.distrustBags();
  expect((await askedByReturn()).atOnce).toContain('categories');
  record.star_level = 5;
  act(() => user.updateUser(record));
  expect((await askedByReturn()).atOnce).toContain('categories');
  standIn().world.shops.setState(1, ShopState.Busy);
  const { atOnce, later } = await askedByReturn();
  expect([atOnce, later.includes('categories')]).toEqual([shopAlone.atOnce, true]);
  standIn().world.shops.setState(1, ShopState.InService);
});

test('a link that arrives while the menu loads is kept if its shop fails at first', async () => {
  const { switches } = standIn();
  switches.answer({ path: menuPath, delay: 3000 });
  await open();
  switches.answer({ path: closest, status: 502 });
  page.params = { shopId: '3' };
  await act(async () => page.componentDidShow());
  await pass(3000);
  expect(bags.shop.id).toBe(1);
  await act(async () => page.componentDidShow());
  await pass(900);
  expect(bags.shop.id).toBe(3);
});

test('a link to a product opens its sheet, even while the menu is in view', async () => {
  const sheetOf = (wanted: number) => {
    const name = drinks().find(({ id }) => id === wanted)?.name ?? '';
    return screen.queryAllByRole('heading', { name }).length;
  };
  await open({ productId: '1001' });
  await pass(1500);
  expect(sheetOf(1001)).toBe(1);
  page.params = { productId: '1002' };
  await act(async () => page.componentDidShow());
  await pass(2500);
  expect([sheetOf(1001), sheetOf(1002)]).toEqual([0, 1]);
  // From another app, or from a scanned code.
  AppEvents.getInstance().setInspirationParam({ productId: '1001' });
  await act(async () => page.componentDidShow());
  await pass(2500);
  expect([sheetOf(1001), sheetOf(1002)]).toEqual([1, 0]);
});

test('a coupon code is offered once for each scan', async () => {
  signIn();
  events().setInspirationParam({ shopId: '1', coupon_id: '8001' });
  await open();
  await press('领取到账户');
  await press('去使用');
  await act(async () => page.componentDidShow());
  await pass(1500);
  expect(screen.queryByText(/^您有/)).toBeNull();

  events().setInspirationParam({ shopId: '1', coupon_id: '8001' });
  await act(async () => page.componentDidShow());
  await pass(1500);
  expect(screen.getByRole('button', { name: /已领取/ })).toBeOnTheScreen();
});

test('a link to a closed shop opens the nearest one, and checks the bag against its menu', async () => {
  const check = jest.spyOn(bags, 'checkShoppingBagList');
  await open({ shopId: '99' });
  expect([bags.shop.id, drinks().length > 50]).toEqual([1, true]);
  expect(check.mock.calls.map(([shopId, products]) => [shopId, products.length > 0])).toEqual([
    [1, true],
  ]);
});

test('messages for a shop without a menu and for a busy server', async () => {
  const { switches } = standIn();
  const cases: [path: string, code: number, words: string][] = [
    [closest, 1207, 'busy'],
    [closest, 4711, 'busy'],
    // Without the data that belongs to this code.
    [closest, 0, 'busy'],
    [closest, 1206, "We're not in your city yet"],
    [menuPath, 1125, 'This shop is opening soon'],
    [closest, 503001, 'busy'],
    [menuPath, 503001, 'busy'],
    [menuPath, 500000, 'busy'],
    [menuPath, 0, 'having a problem'],
    [menuPath, 4711, 'Something went wrong'],
    [menuPath, 1202, 'This shop has nothing to order'],
  ];
  for (const [path, code, words] of cases) {
    switches.answer({ path, code, times: 2 });
    await open(path === closest ? {} : { shopId: '81' });
    expect([code, page.menu.loading, screen.queryAllByText(new RegExp(words)).length]).toEqual([
      code,
      false,
      1,
    ]);
    switches.reset();
  }
  // The current shop stays, but its menu hasn't been loaded yet.
  switches.answer({ path: closest, code: 1207 });
  await open({ shopId: '3' });
  expect([bags.shop.id, screen.queryAllByText(/Something went wrong/).length]).toEqual([81, 1]);

  act(() =>
    runInAction(() => {
      bags.bagOf(false).list = [drink()];
    }),
  );
  // The shop has no menu yet, and the drinks in the bag wait for another one.
  switches.answer({ path: menuPath, code: 1125 });
  await open({ shopId: '81' });
  expect([drinks(), bags.shoppingBagList.length]).toEqual([[], 1]);
  // The shop has no menu any more, so the drinks in the bag can't be made.
  switches.answer({ path: menuPath, code: 1202 });
  await open({ shopId: '81' });
  expect([drinks(), bags.shoppingBagList]).toEqual([[], []]);

  switches.answer({ path: closest, none: true });
  await open({ shopId: '81' });
  expect(screen.getByText(/^No connection/)).toBeOnTheScreen();
  await act(async () => page.componentDidShow());
  await pass(900);
  expect(drinks().length).toBeGreaterThan(50);
});

test('an expired session shows the menu as for a guest', async () => {
  for (const path of [closest, menuPath]) {
    signIn();
    standIn().switches.answer({ path, code: 401011 });
    await open({ shopId: '81' });
    expect([drinks().length > 50, screen.queryByText(/busy/)]).toEqual([true, null]);
  }
});

test('a menu that fails twice or takes too long can be reloaded', async () => {
  const { switches } = standIn();
  const msg = 'Back from stocktaking at noon';
  switches.answer({ path: menuPath, code: 4711, msg, times: 2 });
  await open({ shopId: '81' });
  expect(screen.getByText(msg)).toBeOnTheScreen();
  for (const count of [0, 0, 50]) {
    expect(drinks().length >= count).toBe(true);
    if (!drinks().length) await press('Reload');
  }
  expect(drinks().length).toBeGreaterThan(50);

  switches.answer({ path: menuPath, delay: 65_000, code: 600 });
  await open({ shopId: '81' });
  expect(screen.queryByRole('button', { name: 'Reload' })).toBeNull();
  await pass(7000);
  await press('Reload');
  await pass(900);
  expect([page.menu.loading, drinks().length > 50]).toEqual([false, true]);
  // The first request has failed by now.
  await pass(60_000);
  expect(drinks().length).toBeGreaterThan(50);
});

test('without a network, the menu stays if it is still the wanted one, and is updated once after it', async () => {
  const { switches } = standIn();
  const note = () => !!screen.queryByText(commonTexts.outOfDate);
  const cover = () => !!screen.queryByText(commonTexts.noAnswer);
  const returnTo = async (change: () => unknown = () => {}) => {
    await pass(61_000);
    for (const path of [closest, menuPath]) switches.answer({ path, none: true });
    change();
    await act(async () => page.componentDidShow());
    await pass(1500);
  };
  const reconnect = async () => {
    const before = callsTo(menuPath).length;
    phone.set({ network: 'none' });
    phone.set({ network: 'wifi' });
    await pass(3000);
    return callsTo(menuPath).length - before;
  };

  signIn();
  await open({ shopId: '1' });
  await returnTo();
  expect([note(), cover(), drinks().length > 50]).toEqual([true, false, true]);
  expect(await reconnect()).toBe(1);
  expect(note()).toBe(false);

  const changes = [
    () => Object.assign(page.params, { shopId: '3' }),
    () => act(signOut),
    () => Object.assign(LangStore, { asked: 'ja-JP' }),
  ];
  for (const change of changes) {
    await returnTo(change);
    expect([note(), cover()]).toEqual([false, true]);
    expect(await reconnect()).toBe(1);
    expect([note(), cover()]).toEqual([false, false]);
  }
});

test('the menu of another shop is covered until that of the new one arrives', async () => {
  const isCovered = () => !!screen.queryByLabelText(/^(Loading|加载中)/);
  await open({ shopId: '1' });
  expect(isCovered()).toBe(false);
  standIn().switches.answer({ path: menuPath, delay: 5000 });
  page.params.shopId = '3';
  await act(async () => page.componentDidShow());
  await pass(2000);
  await pass(500);
  expect([bags.shop.id, isCovered()]).toEqual([3, true]);
  await pass(5000);
  expect(isCovered()).toBe(false);
});

test('whoever chooses a shop that the server refuses sees the menu of the one chosen before', async () => {
  await open({ shopId: '1' });
  standIn().switches.answer({ path: menuPath, delay: 2000 });
  await act(async () => bags.choosePlace({ ...bags.shop, id: 3 }, null));
  standIn().switches.answer({ path: closest, code: 1207, delay: 500 });
  page.params = { shopId: '4' };
  await act(async () => page.componentDidShow());
  for (let second = 0; second < 4; second += 1) await pass(1000);
  expect([page.menu.shopId, page.menu.loading, bags.shop.id]).toEqual([3, false, 3]);
});

test('the first shop is asked for once more if it fails, but not while its answer is awaited', async () => {
  const { switches } = standIn();
  switches.answer({ path: closest, delay: 9000 });
  await open({ shopId: '1' });
  // As after any action: the same question would be sent again.
  questions.clear();
  await pass(7000);
  expect([callsTo(closest).length, callsTo(menuPath).length]).toEqual([1, 1]);

  switches.reset();
  switches.answer({ path: closest, none: true, times: 2 });
  await open({ shopId: '1' });
  expect(callsTo(closest)).toHaveLength(1);
  await pass(5000);
  expect(callsTo(closest)).toHaveLength(2);
  await pass(20_000);
  expect(callsTo(closest)).toHaveLength(2);
});

test('without a position or a shop, the customer chooses a shop', async () => {
  phone.set({ position: null });
  await open();
  await press('Choose a shop myself');
  expect(opened).toEqual([`to ${routes.chooseShop}`]);
  await pass(10_000);
  expect(screen.getByText('Let us find your nearest shop')).toBeOnTheScreen();
  expect(callsTo(closest)).toEqual([]);
});

test.each(['Choose a shop myself', 'Open settings'])(
  '“%s” leaves the page as it is, and who comes back reads that a shop is being looked for',
  async (name) => {
    phone.set({ position: null });
    await open();
    await pass(10_000);
    await press(name);
    expect(screen.getByText('Let us find your nearest shop')).toBeOnTheScreen();
    searchUntilFound();
    await act(async () => page.componentDidShow());
    await pass(2000);
    expect(screen.getByText(menuTexts.findingShop)).toBeOnTheScreen();
  },
);

test.each([
  ['lost', { none: true }],
  ['late', { delay: 9000 }],
])(
  'a shop that was chosen without a position shows its menu even if its own response is %s',
  async (_, how) => {
    phone.set({ position: null });
    await open();
    await pass(10_000);
    const { data: shop } = await getClosetStore({ shopId: 81, location: '' });
    standIn().switches.answer({ path: closest, times: 9, ...how });
    await act(async () => bags.choosePlace({ ...shop }, null));
    await pass(3000);
    expect(drinks().length).toBeGreaterThan(50);
    expect(screen.queryByText('Let us find your nearest shop')).toBeNull();
  },
);

test('a shop that is starred while the phone searches for its position stays so', async () => {
  signIn();
  await open({ shopId: '1' });
  const find = searchUntilFound(22.6);
  await act(async () => page.componentDidShow());
  await pass(900);
  await press('收藏门店', 'checkbox');
  await pass(200);
  const { distance } = bags.shop;
  await find();
  expect(bags.shop.distance).not.toBe(distance);
  expect(screen.getByRole('checkbox', { name: '收藏门店' })).toBeChecked();
});

test('a menu that arrives after the customer has changed shops is ignored', async () => {
  standIn().switches.answer({ path: menuPath, delay: 3000 });
  await open({ shopId: '1' });
  await act(async () => {
    bags.setShop({ ...bags.shop, id: 63 });
    events().events.trigger(eventNames.refreshMenu);
  });
  await pass(1500);
  const [first] = drinks();
  await pass(3000);
  expect([bags.shop.id, drinks()[0]]).toEqual([63, first]);
});

test('an agreement has to be accepted before the notice about a busy shop appears', async () => {
  signIn();
  standIn().world.asksForSignatures = true;
  standIn().world.shops.setState(81, ShopState.Busy);
  await open({ shopId: '81' });
  expect(screen.queryByText('The shop is very busy')).toBeNull();
  const accept = screen.getByRole('button', { name: 'I understand' });
  fireEvent.press(screen.getByRole('checkbox', { name: /^Terms of service and/ }));
  fireEvent.press(accept);
  await act(settled);
  expect(screen.queryByRole('button', { name: 'I understand' })).toBeNull();
  expect(screen.getByText('The shop is very busy')).toBeOnTheScreen();
});

test('a busy shop shows its notice once, and offers other shops', async () => {
  await open({ shopId: '6' });
  expect(screen.getByText('门店繁忙')).toBeOnTheScreen();
  await press('更换门店');
  expect(opened).toEqual([`to ${routes.chooseShop}`]);
  await act(async () => page.componentDidShow());
  await pass(1500);
  expect(screen.queryByText('门店繁忙')).toBeNull();
});

test('questions about a shop close when a link opens another one', async () => {
  const follow = async (shopId: string) => {
    page.params = { shopId };
    await act(async () => page.componentDidShow());
    await pass(1500);
  };
  await open({ shopId: '6' });
  expect(screen.getByText('门店繁忙')).toBeOnTheScreen();
  await follow('4');
  expect(screen.queryByText('门店繁忙')).toBeNull();

  standIn().world.shops.closingSoon.add(3);
  await follow('3');
  expect(screen.getByText('即将打烊')).toBeOnTheScreen();
  // The next notice about this shop arrives when the customer has already left it.
  const path = '/api/service-portal/vip/openapi/event/pop-up/shop-before-closed';
  standIn().switches.answer({
    path,
    data: { zolveaPopup: { title: 'Late', content: 'Too late' } },
    delay: 2500,
  });
  await act(async () => page.componentDidShow());
  await follow('4');
  await pass(3000);
  expect([bags.shop.id, screen.queryByText(/^(即将打烊|Late)$/)]).toEqual([4, null]);
});

test('a customer who returns with another language reads only once that the shop closes soon', async () => {
  await open({ shopId: '81' });
  standIn().world.shops.closingSoon.add(81);
  standIn().switches.answer({ path: closest, delay: 900, times: 2 });
  await act(async () => {
    await setStorage(localStorageKeys.userLang, 'zh-HK');
    await LangStore.setLang('zh-HK');
    page.componentDidShow();
  });
  await pass(3000);
  expect(screen.getByText('即將打烊')).toBeOnTheScreen();
  await press('確認');
  expect(screen.queryByText('即將打烊')).toBeNull();
});

test('a shop that opens soon says so even if the shop of a link is refused', async () => {
  standIn().world.shops.setState(3, ShopState.ComingSoon);
  const { data: shop } = await getClosetStore({ shopId: 3, location: '' });
  await act(() => bags.setShop(shop));
  standIn().switches.answer({ path: closest, code: 1207 });
  await open({ shopId: '4' });
  expect([bags.shop.id, page.menu.curShopIsComingSoon]).toEqual([3, true]);
});

test('notices about an airport shop and about the bag wait until the customer returns, also from a group order', async () => {
  bags.setMallFusionBagList([goods()]);
  standIn().switches.answer({ path: closest, delay: 3000 });
  await open({ shopId: '231' });
  setCurrentFrame(new PageFrame());
  await pass(4000);
  expect([bags.shop.id, screen.queryByRole('alertdialog')]).toEqual([231, null]);
  setCurrentFrame(page.frame);
  await act(async () => page.componentDidShow());
  await pass(1500);
  expect(screen.getByText('机场门店')).toBeOnTheScreen();
  const { data: shop } = await getClosetStore({ shopId: 3, location: '' });
  await act(async () => {
    void bags.setShop(shop, { isParty: true });
  });
  expect(screen.queryByRole('alertdialog')).toBeNull();
  await act(async () => {
    bags.leaveParty();
    page.componentDidShow();
  });
  await pass(1500);
  expect(screen.getByText('机场门店')).toBeOnTheScreen();
  await press('确认');
  expect(screen.getByText(/百货商品已留在购物袋里/)).toBeOnTheScreen();
  bags.setMallFusionBagList([]);
});

test('the master who has just logged in is led to the order of their group, not back to its room', async () => {
  const customer = signIn();
  const { no } = placeParty([[customer, 1]]);
  await open({ shopId: '3' });
  // A login by itself doesn't tell the id.
  act(() => user.setUser({ ...customer.record, id: 0 }));
  await press('拼单');
  await press('查看拼单');
  expect(opened).toEqual([`to ${url(routes.teaOrderDetail, { orderNo: no })}`]);
});

test('a group order asks for pickup or delivery, then opens; a current one is resumed', async () => {
  const customer = signIn();
  await open({ shopId: '3' });
  standIn().switches.answer({ path: '/api/service-order/vip/spell/check', none: true });
  await press('拼单');
  const sheet = () => page.party.showPartModel;
  expect([sheet(), feedbackState.shown?.title]).toEqual([false, expect.stringMatching(/./)]);
  await press('拼单');
  expect(sheet()).toBe(true);
  act(() => page.party.clickSelfPart(bags.shop as never));
  await act(settled);
  const { uniqueId } = user.partyOrder ?? {};
  expect([sheet(), opened]).toEqual([false, [`to ${routes.partyOrder}?no=${uniqueId}`]]);
  expect(standIn().world.parties.runningOf(customer)).toMatchObject({ uniqueId });

  await press('拼单');
  expect([sheet(), opened.length, opened[1]]).toEqual([false, 2, opened[0]]);

  // The response arrives while another page is open, and must not open the sheet.
  fireEvent.press(screen.getByRole('button', { name: '拼单' }));
  act(() => setCurrentFrame(new PageFrame()));
  await act(settled);
  expect(opened).toHaveLength(2);
});
