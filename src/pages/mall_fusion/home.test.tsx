/*
 * Drives the store's home page through loading, paging, refreshing, failures, login, shops without
 * a store, and the bag. A new page object is made before each test, shown with showPage, and told
 * directly about events such as componentDidShow. Server answers are set and requests are counted
 * through standIn. The stores are shared between tests, so the shop is set before each one and the
 * bags are emptied after it.
 */
import { act, fireEvent, screen } from '@testing-library/react-native';
import { runInAction } from 'mobx';
import { LocationAdapter } from '#/adapter/location';
import { LogReporter } from '#/adapter/logReporter';
import { localStorageKeys } from '#/config/names';
import { routes } from '#/config/routes';
import { PlainImage } from '#/platform/PlainImage';
import { phone } from '#/platform/phone';
import { setStorage } from '#/platform/storageUtil';
import { stores } from '#/store/registry';
import { signIn, signOut } from '#/testing/customer';
import { goods } from '#/testing/goods';
import { bagAt } from '#/testing/menuBag';
import { noteOpened } from '#/testing/opened';
import { pressBack } from '#/testing/pressBack';
import { showPage } from '#/testing/render';
import { settled, standIn } from '#/testing/setup';
import { callsTo, press } from '#/testing/steps';
import MallFusionHomePage from '.';
import { sharedPicture } from './_goods/MallScreen';

const { shoppingBagStore: bags } = stores;
const composed = '/api/service-mall-portal/ma/config/home_page';
const closest = '/api/service-portal/vip/grayapi/v2/user/closest/shop';
const menu = '/api/service-portal/vip/grayapi/v4/shop/categories';
const recommended = '/api/service-mall-portal/recommend/list';

let page: MallFusionHomePage;

beforeEach(() => {
  // The customer and the shop are set before the page is constructed, so it starts out with both.
  signIn();
  enter({ id: 1, country_code: '156' });
  page = new MallFusionHomePage({});
});
afterEach(() => {
  page.dispose();
  // The stores outlive a test, and goods left in a bag would show up in the next one.
  bags.setMallFusionBagList([]);
  bags.clearDrinks();
  jest.restoreAllMocks();
});

/**
 * Replaces the whole shop, so enter({}) means that no shop is chosen. The change is one MobX
 * action, and act lets React finish drawing before the test goes on.
 */
const enter = (shop: object) =>
  act(() =>
    runInAction(() => {
      bags.shop = shop;
    }),
  );

/**
 * Lists size and number of the pages requested from one path, in order: 10/2 is the second page of
 * ten.
 */
const asked = (path: string) =>
  standIn()
    .switches.calls.filter((call) => call.path === path)
    .map(({ query: { pageSize, pageNo } }) => `${pageSize}/${pageNo}`);

const names = () => page.liked.records.map(({ itemNo }) => itemNo).join(' ');

test('goods load in three pages, those in stock first, and are refreshed when the customer returns', async () => {
  await showPage(page);
  const list = standIn().world.goods.onSale();
  await act(() => page.liked.loadMore());
  await act(() => page.liked.loadMore());
  // The list ends at thirty records, so this call sends no request for 10/4, although more goods
  // are on sale.
  await act(() => page.liked.loadMore());
  expect(asked(recommended)).toEqual(['10/1', '10/2', '10/3']);
  expect(list.length).toBeGreaterThan(30);
  expect(page.liked.records).toHaveLength(30);

  // Forgets the earlier requests, so the first one recorded from here on belongs to the customer's
  // return.
  standIn().switches.reset();
  const entry = (itemNo: string, itemStock?: number | null) => ({
    itemNo,
    name: itemNo,
    itemStock,
  });
  standIn().switches.answer({
    path: recommended,
    data: [entry('none', null), entry('five', 5), null, entry('unknown'), entry('two', 2)],
  });
  await act(async () => {
    page.componentDidHide();
    page.componentDidShow();
    await settled();
  });
  // The thirty records on display are refreshed by one request for 30 instead of three for 10.
  expect(asked(recommended)[0]).toBe('30/1');
  // Goods in stock move to the front, and both groups keep the order of the answer: five before
  // two, none before unknown. The null entry is dropped.
  expect(names()).toBe('five two none unknown');
  expect(screen.getAllByText('Sold out')).toHaveLength(1);
});

test('a page of nine recommendations isn’t the last', async () => {
  const nine = Array.from({ length: 9 }, (_, index) => ({ itemNo: `${index}`, name: 'Cup' }));
  standIn().switches.answer({ path: recommended, data: nine });
  await showPage(page);
  expect(asked(recommended)).toEqual(['10/1']);
  // Nine is less than the ten asked for, yet paging has to go on: 9 + 10 = 19 records.
  await act(() => page.liked.loadMore());
  expect(page.liked.records).toHaveLength(19);
});

test('the shop’s advertisement covers the page while it loads, but not forever', async () => {
  // The answer takes longer than the simulated time of this test, so the page has to manage
  // without it.
  standIn().switches.answer({ path: composed, delay: 60_000 });
  await showPage(page);
  const cover = () => screen.queryByRole('status', { name: /Loading/ });
  const pictures = screen.UNSAFE_getAllByType(PlainImage).map(({ props }) => props.uri);
  expect(pictures).toContainEqual(expect.stringContaining('take-tea'));
  const pass = (seconds: number) => act(() => jest.advanceTimersByTime(seconds * 1000));
  // After five simulated seconds the cover has to be gone, with the answer still 55 seconds away.
  pass(5);
  expect(cover()).toBeNull();
  pass(3);
  // After eight seconds in total the customer can ask again, and this request brings the composed
  // page.
  fireEvent.press(screen.getByRole('button', { name: 'Reload' }));
  await act(settled);
  expect(screen.getAllByRole('link', { name: 'New Year gifts' })).not.toHaveLength(0);
});

test('after a start, the cover shows the advertisement of the last shop', async () => {
  // With no shop in the bag store, the stored id is what is left to tell which advertisement to
  // show.
  await setStorage(localStorageKeys.shop, { id: 2 });
  enter({});
  standIn().switches.answer({ path: composed, delay: 60_000 });
  await showPage(page);
  const pictures = screen.UNSAFE_getAllByType(PlainImage).map(({ props }) => props.uri);
  expect(pictures).toContainEqual(expect.stringContaining('take-tea'));
});

test('a double tap on the tab refreshes the page once', async () => {
  await showPage(page);
  standIn().switches.reset();
  const now = jest.spyOn(Date, 'now');
  const tapAt = (ms: number) =>
    act(async () => {
      // A pinned clock makes the gap between taps exact, however fast the test runs.
      now.mockReturnValue(1_800_000_000_000 + ms);
      page.onTabItemTap();
      await settled();
    });
  await tapAt(0);
  // Taps 1000 ms apart count as two single taps, so nothing is requested.
  await tapAt(1000);
  expect(asked(recommended)).toEqual([]);
  // This tap comes 300 ms after the last one, which makes a double tap and refreshes the page. The
  // tap at 1600 is also 300 ms later, but the pair is used up, so there is still one request.
  await tapAt(1300);
  await tapAt(1600);
  expect(asked(recommended)).toEqual(['10/1']);
});

test('a broken composed page still shows the goods and can be reloaded', async () => {
  const report = jest.spyOn(LogReporter, 'api').mockResolvedValue();
  standIn().switches.answer({ path: composed, data: { homeConfig: '{' } });
  await showPage(page);
  // toMatchObject compares the length of arrays too, so a second report would fail the test.
  expect(report.mock.calls).toMatchObject([
    [{ msg: 'Unexpected data', url: expect.stringMatching(/home_page$/) }],
  ]);
  // Nothing covers the goods.
  expect(screen.queryByRole('button', { name: 'Try again' })).toBeNull();
  const tea = page.liked.records[0]?.name ?? '';
  expect(screen.getByRole('link', { name: tea })).toHaveTextContent(/￥/);
  // Without a readable composed page, the shared message falls back to the default picture.
  expect(page.onShareAppMessage()).toMatchObject({ imageUrl: sharedPicture });

  fireEvent.press(screen.getByRole('button', { name: 'Reload' }));
  await act(settled);
  expect(screen.getAllByRole('link', { name: 'New Year gifts' })).not.toHaveLength(0);
  expect(page.onShareAppMessage()).toMatchObject({
    title: 'Zolvea Store',
    path: routes.mallFusion,
    imageUrl: expect.stringMatching(/^http.*\.png/),
  });
});

test('a failed request for recommendations doesn’t affect the rest of the page', async () => {
  standIn().switches.answer({ path: recommended, status: 500 });
  await showPage(page);
  expect(screen.getAllByRole('link', { name: 'New Year gifts' })).not.toHaveLength(0);
  // The failure stays quiet, and the customer can fetch the first ten goods with the Reload
  // button.
  expect(screen.queryByText(/busy/i)).toBeNull();
  fireEvent.press(screen.getByRole('button', { name: 'Reload' }));
  await act(settled);
  expect(page.liked.records).toHaveLength(10);
});

test('a guest is asked to log in, and then sees the goods', async () => {
  // The page was constructed for a signed-in customer, so it has to notice the change when it is
  // shown.
  signOut();
  await showPage(page);
  expect(screen.getByText('Welcome to Zolvea')).toBeOnTheScreen();
  await act(async () => {
    signIn();
    // Returns from the login page.
    page.componentDidShow();
    await settled();
  });
  expect(screen.queryByText('Welcome to Zolvea')).toBeNull();
  expect(page.liked.records).not.toHaveLength(0);
});

// The last value is the expected number of Change shop buttons: none where no other shop would
// help, and one otherwise.
test.each([
  ['abroad, where no shop has one', { id: 81, country_code: '702' }, 0],
  ['at an airport that takes other payments', { id: 113, country_code: '156' }, 1],
])('a shop %s says that it has no store', async (_, shop, ways) => {
  enter(shop);
  await showPage(page);
  const why = /isn't available/;
  expect(screen.getByText(why)).toBeOnTheScreen();
  expect(screen.queryAllByRole('button', { name: 'Change shop' })).toHaveLength(ways);
  expect(asked(recommended)).toEqual([]);

  // The page isn't constructed again: after a change of shop, it has to recover when it is shown
  // the next time.
  enter({ id: 1, country_code: '156' });
  await act(async () => {
    page.componentDidShow();
    await settled();
  });
  expect(screen.queryByText(why)).toBeNull();
  expect(page.liked.records).toHaveLength(10);
});

test.each([
  ['in Hong Kong', 'Asia/Hong_Kong', false],
  ['in mainland China', 'Asia/Shanghai', true],
])(
  'before a shop is chosen, a foreign phone %s sees the store (time zone %s): %s',
  async (_, zone, isOffered) => {
    phone.set({ simCountry: '', localeCountry: 'US' });
    jest.spyOn(LocationAdapter, 'getTimeZone').mockReturnValue(zone);
    // Removes the shop chosen in beforeEach, so that the phone's country and time zone decide.
    enter({});
    await showPage(page);
    // The Change shop button belongs to the notice that there is no store, so its absence means
    // that the store is offered.
    expect(!screen.queryByRole('button', { name: 'Change shop' })).toBe(isOffered);
    expect(asked(recommended).length > 0).toBe(isOffered);
    phone.reset();
  },
);

test.each([1, 81])(
  'drinks of shop %i can be ordered before the menu was opened',
  async (shopId) => {
    const opened = noteOpened();
    await bagAt(shopId, { 1001: 1 });
    // After a restart of the app, the bag is known, but no shop.
    enter({});
    bags.distrustBags();
    await showPage(page);
    await press('Bag');
    // At least one price, in either currency, has to begin with a digit from 1 to 9, which a price
    // of zero wouldn't.
    expect(screen.getAllByText(/^[￥$][1-9]/)).not.toHaveLength(0);
    await press(/^(Checkout|去结算)$/);
    expect(opened).toEqual([`to ${routes.settlement}?isAppoint=0`]);
  },
);

test('no menu is requested while the shop of the drinks is unknown', async () => {
  await bagAt(1, { 1001: 1 });
  enter({});
  bags.distrustBags();
  standIn().switches.answer({ path: closest, code: 500 });
  // Empties the log after the bag is prepared, so the counts below belong to the page.
  standIn().switches.calls.length = 0;
  await showPage(page);
  await press('Bag');
  // The closest shop is asked for once and the request fails; without a shop, there is no menu to
  // ask for.
  expect([callsTo(closest).length, callsTo(menu).length]).toEqual([1, 0]);
});

/** The mug exists in the store; unknown goods would be removed when the bag opens. */
const mug = goods({
  uniqueId: '31-3003',
  id: 3003,
  itemNo: '3003',
  barcode: '6930030',
  categoryId: 31,
});

test('the bag opens over the goods, closes with the back button, and disappears once it is empty', async () => {
  bags.setMallFusionBagList([mug]);
  await showPage(page);
  const open = () => fireEvent.press(screen.getByRole('button', { name: 'Bag' }));
  // This button shows while the bag is open, so the test takes it as the sign of an open bag.
  const clear = () => screen.queryByRole('button', { name: 'Empty bag' });
  open();
  expect(clear()).toBeOnTheScreen();
  await pressBack();
  expect(clear()).toBeNull();

  open();
  act(() => bags.setMallFusionBagList([]));
  expect(clear()).toBeNull();
  // Goods that come back must not reopen the bag by themselves, since emptying it has closed it.
  act(() => bags.setMallFusionBagList([mug]));
  expect(clear()).toBeNull();
});
