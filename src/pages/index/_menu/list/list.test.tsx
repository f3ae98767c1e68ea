import { act, fireEvent, screen } from '@testing-library/react-native';
import { reaction, runInAction } from 'mobx';
import { DeviceEventEmitter, NativeModules, ScrollView, StyleSheet, View } from 'react-native';
import { type AppEventPayloads, AppEvents } from '#/adapter/appEvents';
import type { ShopAd } from '#/api/records/ad';
import type { DeliveryAddress } from '#/api/records/address';
import type { Weekday } from '#/api/records/shop';
import { getClosetStore } from '#/api/shop';
import { routes } from '#/config/routes';
import { feedbackState } from '#/framework/feedbackState';
import { PageFrame } from '#/framework/frame';
import { PlaceProvider, Shown } from '#/framework/shown';
import { u } from '#/framework/units';
import type { MenuCategoryEntry, MenuProductRow } from '#/rules/menu/menuData';
import { ShopState } from '#/rules/shop/shopState';
import type { CurrentShop } from '#/store/currentShop';
import { showSelectSpecificationView } from '#/store/menu/menuProductCache';
import { stores } from '#/store/registry';
import { signIn } from '#/testing/customer';
import { drink, row, section } from '#/testing/goods';
import { noteOpened } from '#/testing/opened';
import { show } from '#/testing/render';
import { settled, standIn } from '#/testing/setup';
import type { MenuAd } from './ListAds';
import { anchorOf } from './listLayout';
import { MenuProductList } from './ProductList';

const { shoppingBagStore: bags } = stores;
const { events } = AppEvents.getInstance();
const reposition = jest.fn();
let scrolls: jest.SpyInstance;

beforeEach(async () => {
  await bags.restored;
  signIn();
  reposition.mockReset();
  scrolls = jest.spyOn(ScrollView.prototype, 'scrollTo').mockReturnValue(undefined);
});
afterEach(() => {
  jest.restoreAllMocks();
});

const soldOut = [14, 15, 16].map((id) => row({ id, name: `Drink ${id}`, has_stock: false }));
const fruit = [row(), ...soldOut, row({ id: 13, name: 'Drink 13' })];
const milk = row({ id: 21, name: 'Milk 21', category_id: 4, category_name: 'Milk tea' });
const category = (id: number, name: string): MenuCategoryEntry => ({
  id,
  name,
  label: undefined,
  bgColor: '',
  categoryImageUrl: '',
  isShowMemberActivity: false,
  activityName: '',
  hasStock: true,
});

interface Given {
  rows?: MenuProductRow[];
  ads?: MenuAd[];
  headHeight?: number;
  isParty?: boolean;
  /** Controls whether the list's page is in view. */
  shown?: Shown;
}

/** Shows fruit teas, three of which are sold out, then milk tea. */
async function showList(given: Given = {}) {
  const { rows = fruit, ads = [], shown = new Shown(), ...more } = given;
  shown.set(true);
  standIn().world.shops.setState(1, ShopState.SupportTakeaway);
  const { data } = await getClosetStore({ location: '', shopId: 1 });
  runInAction(() => {
    bags.shop = data as CurrentShop;
    bags.takeoutAddress = null;
    bags.bagOf().list = [];
  });
  await show(
    <PlaceProvider place={{ frame: new PageFrame(), shown }}>
      <MenuProductList
        menu={[category(3, 'Fruit tea'), category(4, 'Milk tea')]}
        products={[section(rows), { ...section([milk]), id: 4, name: 'Milk tea' }]}
        soldOutList={{ 3: rows.filter(({ has_stock }) => !has_stock) }}
        viewProductsAds={ads}
        onProductPositioning={reposition}
        {...more}
      />
    </PlaceProvider>,
  );
}
const press = (name: string | RegExp, role: 'button' | 'tab' | 'link' = 'button') =>
  fireEvent.press(screen.getByRole(role, { name }));
const tell = <Name extends keyof AppEventPayloads>(name: Name, ...values: AppEventPayloads[Name]) =>
  act(() => events.trigger(name, ...values));
const drinks = () => screen.queryAllByText(/^Drink \d+$/).map(({ props }) => props.children);
/** The last scroll target, in units of the 375-wide screen. */
const place = () => (scrolls.mock.lastCall ? scrolls.mock.lastCall[0].y / u(1) : null);
const selected = () =>
  screen.queryAllByRole('tab', { selected: true }).map(({ props }) => props.accessibilityLabel);

test('sold-out drinks are folded to one, and unfold in the list', async () => {
  await showList();
  expect(drinks()).toEqual(['Drink 12', 'Drink 13', 'Drink 14']);
  press('Show sold-out items (2 more)');
  expect(drinks()).toEqual(['Drink 12', 'Drink 14', 'Drink 15', 'Drink 16', 'Drink 13']);
  press('Hide sold-out items');
  expect(drinks()).toEqual(['Drink 12', 'Drink 13', 'Drink 14']);

  // Unfolds a sold-out product to scroll to it, and keeps it unfolded.
  for (const _ of ['folded', 'open']) {
    tell('openCategorySoldOutMore', { category_id: 3, product_id: 16 });
    expect(drinks()).toHaveLength(5);
    expect(place()).toBeCloseTo(30 + 3 * 104);
    scrolls.mockClear();
  }
});

/** The products whose sheets the menu has opened. */
const openedSheets = (isParty = false) => {
  const rows: MenuProductRow[] = [];
  const bag = bags.bagOf(isParty);
  const remove = reaction(
    () => bag.opened,
    (opened) => opened && rows.push(opened.row),
  );
  return { rows, remove };
};

test.each([
  ['the customer’s own menu', false],
  ['that of a group order', true],
] as const)('a drink with options opens its sheet: %s', async (_, isParty) => {
  const { rows: sheets, remove } = openedSheets(isParty);
  await showList({ isParty });
  fireEvent.press(screen.getAllByText('Options')[0] as never);
  press('Drink 14');
  const [onSuccess, onError] = [jest.fn(), jest.fn()];
  for (const productId of ['21', 99]) {
    act(() => showSelectSpecificationView({ productId, onSuccess, onError }));
  }
  remove();
  expect(sheets.map(({ id, category_name }) => [id, category_name])).toEqual([
    [12, 'Fruit tea'],
    [14, 'Fruit tea'],
    [21, 'Milk tea'],
  ]);
  expect([onSuccess, onError].map(({ mock }) => mock.calls.length)).toEqual([1, 1]);
  expect(bags.bagOf(isParty).list).toEqual([]);
});

test('with two entries of a product, the customer chooses in the bag which one to reduce', async () => {
  await showList({ rows: [row({ is_single_specification: true })] });
  const list = ['3-12----', '3-12--7--'].map((uniqueId) => drink({ uniqueId }));
  act(() =>
    runInAction(() => {
      bags.bagOf().list = list;
    }),
  );
  expect(screen.getByText('2')).toBeOnTheScreen();
  press('Remove one Drink 12');
  expect(bags.isShowShoppingBagDetail).toBe(true);
  expect(bags.shoppingBagList.map(({ quantity }) => quantity)).toEqual([1, 1]);
  act(() => bags.toggleDetail());
});

test.each<[string, head: number, above: number, sizes?: string[]]>([
  ['alone', 0, 0],
  ['below a flat ad', 0, 78 + 8, ['750x200']],
  ['below ads in different formats', 0, 150 + 8, ['750x216', '542x300']],
  ['below a tall ad', 0, 155 + 8, ['548x611']],
  ['below what is told of the shop, and an ad of unknown size', 60, 155 + 8, ['']],
])('the highlighted category follows taps and the list: %s', async (_, head, above, sizes = []) => {
  const ads = sizes.map((size, id) => {
    const [image_width, image_height] = size.split('x').map(Number);
    return { id, image_url: '/img/banner.png', image_width, image_height };
  });
  await showList({ headHeight: u(head), ads });
  const scroll = (distance: number) =>
    fireEvent.scroll(screen.getByText('Drink 12'), {
      nativeEvent: {
        contentOffset: { x: 0, y: u(distance) },
        contentSize: { width: 300, height: 3000 },
        layoutMeasurement: { width: 300, height: 600 },
      },
    });
  const milkPlace = head + above + 30 + 3 * 104 + 48;
  expect(selected()).toEqual(['Fruit tea']);

  press('Milk tea', 'tab');
  expect([selected(), place()]).toEqual([['Milk tea'], expect.closeTo(milkPlace)]);
  act(() => jest.advanceTimersByTime(1999));
  scroll(140);
  expect(selected()).toEqual(['Milk tea']);
  act(() => jest.advanceTimersByTime(1));
  scroll(milkPlace - 3);
  expect(selected()).toEqual(['Fruit tea']);
  // Lists stop at whole pixels.
  scroll(milkPlace - 0.9);
  expect(selected()).toEqual(['Milk tea']);

  tell('resetMenuList');
  expect(selected()).toEqual(['Fruit tea']);
  expect(reposition.mock.calls).toEqual([[0, 'p-index-list-c-ads']]);
  tell('rnOnProductPostioning', 'p-index-list-pro-21');
  expect([selected(), place()]).toEqual([['Milk tea'], expect.closeTo(milkPlace + 30)]);
  tell('maiZengAnchor', 3);
  expect([selected(), place()]).toEqual([['Fruit tea'], expect.closeTo(head + above)]);
  scrolls.mockClear();
  tell('maiZengAnchor', 0);
  expect([selected(), scrolls.mock.calls]).toEqual([[], []]);
});

test('after a jump, the categories take taps where the list has moved them', async () => {
  const { startListeningToAnimatedNodeValue: follow } = NativeModules.NativeAnimatedModule;
  jest.mocked(follow).mockClear();
  await showList({ headHeight: 70 });
  const column = () =>
    screen
      .UNSAFE_getAllByType(View)
      .flatMap(({ props }) => StyleSheet.flatten(props.style)?.transform ?? [])
      .filter((part: object) => 'translateY' in part);
  expect(column()).toEqual([{ translateY: 70 }]);

  press('Milk tea', 'tab');
  // iPhones move the column by themselves, and tell React nothing else after a scroll by script.
  const moved = { tag: jest.mocked(follow).mock.lastCall?.[0], value: 400 };
  act(() => DeviceEventEmitter.emit('onAnimatedValueUpdate', moved));
  fireEvent(screen.getByText('Drink 12'), 'momentumScrollEnd');
  expect(column()).toEqual([{ translateY: 0 }]);
});

test('only the menu in view handles menu events', async () => {
  const shown = new Shown();
  await showList({ shown });
  const { rows, remove } = openedSheets();
  const onError = jest.fn();
  for (const isInView of [false, true]) {
    act(() => shown.set(isInView));
    scrolls.mockClear();
    act(() => showSelectSpecificationView({ productId: 21, onError }));
    tell('maiZengAnchor', 4);
    const heard = [rows.length, selected(), scrolls.mock.calls.length > 0];
    expect(heard).toEqual(isInView ? [1, ['Milk tea'], true] : [0, ['Fruit tea'], false]);
  }
  // The menu in view may have no products, and thus no list.
  expect(onError).toHaveBeenCalledTimes(1);
  remove();
});

test.each<[target: string, ad: Partial<ShopAd>]>([
  [`tab ${routes.menu}?shopId=3`, { type: '3', self_app: true, value: `${routes.menu}?shopId=3` }],
  ['', { type: '3', value: 'pages/of/another/app' }],
  [`to ${routes.landingPage}?id=8`, { type: '6', self_app: true, activity_id: 8 }],
  ['sheet 21, scroll 583', { type: '4', product_id: 21 }],
  ['scroll 0, No matching items', { type: '4', product_id: 99 }],
  ['scroll 553', { type: '5', category_id: 4 }],
])('an ad leads to its target: %s', async (target, change) => {
  const opened = noteOpened();
  // As the page does it.
  reposition.mockImplementation((id, anchor = anchorOf(id, true)) =>
    events.trigger('rnOnProductPostioning', anchor),
  );
  const { rows, remove } = openedSheets();
  const inReports = { position: 1, idx: 0 };
  const ad = { id: 1, image_url: '/img/ad.png', content: 'New', place: inReports, ...change };
  const other = { id: 2, image_url: '/img/other.png', content: 'Other', place: inReports };
  // Tests a single ad, and one that rotates with another.
  for (const ads of [[ad], [ad, other]]) {
    for (const notes of [opened, rows]) notes.length = 0;
    scrolls.mockClear();
    await showList({ ads });
    fireEvent.press(screen.getAllByRole('link', { name: 'New' })[0] as never);
    const sheets = rows.map(({ id }) => `sheet ${id}`);
    const jumps = scrolls.mock.calls.map(() => `scroll ${Math.round(place() ?? 0)}`);
    const told = feedbackState.shown ? [feedbackState.shown.title] : [];
    expect([...opened, ...sheets, ...jumps, ...told].join(', ')).toBe(target);
    act(() => feedbackState.clear());
    screen.unmount();
  }
  remove();
});

test('a combo meal opens its own page while it is on sale', async () => {
  const opened = noteOpened();
  const combo = {
    is_combo_product: true,
    combo_meal_no: 'C1',
    activity_no: 'A1',
    support_takeaway: 0 as const,
  };
  const times = { limit_days: [6, 7] as Weekday[], start_time: '10:00', end_time: '12:00' };
  await showList({
    rows: [
      row({ ...combo, on_sale_time: true }),
      row({ ...combo, ...times, id: 13, combo_meal_no: 'C2' }),
    ],
  });
  press('Not on now');
  expect(screen.getByText('Sat, Sun')).toBeOnTheScreen();
  expect(screen.getByText('10:00 - 12:00')).toBeOnTheScreen();
  press('Got it');
  expect([screen.queryByText('Sat, Sun'), opened]).toEqual([null, []]);

  const page = `to ${routes.combo}?shop_id=1&activity_no=A1&combo_meal_no=C1&nav_title=0`;
  press('Choose');
  expect(opened).toEqual([page]);

  act(() => bags.setTakeoutAddress({ id: 1 } as DeliveryAddress));
  press('Choose');
  await act(settled);
  expect(opened).toEqual([page]);
  press('Switch to pickup');
  await act(settled);
  expect(bags.takeoutAddress).toBeNull();
});
