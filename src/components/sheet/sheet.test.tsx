import { act, fireEvent, screen } from '@testing-library/react-native';
import { runInAction } from 'mobx';
import { Image, type ImageProps, PixelRatio, View } from 'react-native';
import { Analytics } from '#/api/analytics';
import type { MenuReply } from '#/api/records/menu';
import { getClosetStore, getStoreMenu } from '#/api/shop';
import { IEventName } from '#/config/analyticsEvents';
import { localStorageKeys } from '#/config/names';
import { hideToast } from '#/framework/feedbackState';
import { u } from '#/framework/units';
import { type } from '#/kit/type';
import { MenuProductList } from '#/pages/index/_menu/list/ProductList';
import { setStorage } from '#/platform/storageUtil';
import { withAddOns } from '#/rules/bag/keys';
import type { IShoppingBagItem } from '#/rules/bag/records';
import { MenuData } from '#/rules/menu/menuData';
import { ShopState } from '#/rules/shop/shopState';
import type { CurrentShop } from '#/store/currentShop';
import { type SheetRequest, showSelectSpecificationView } from '#/store/menu/menuProductCache';
import { stores } from '#/store/registry';
import { signIn } from '#/testing/customer';
import { drink } from '#/testing/goods';
import { show } from '#/testing/render';
import { standIn } from '#/testing/setup';
import { pass } from '#/testing/steps';
import { ProductDetailPanel } from './ProductDetailPanel';

const { shoppingBagStore: bags } = stores;
const details = '/api/service-portal/vip/grayapi/v4/shop/product-info';
const optional = '/api/service-portal/vip/grayapi/v4/shop/reverse/optional-products';

beforeEach(async () => {
  await bags.restored;
  signIn();
  fill();
});
afterEach(() => {
  hideToast();
});

const fill = (...list: IShoppingBagItem[]) =>
  act(() =>
    runInAction(() => {
      bags.bagOf().list = list;
      bags.bagOf().selection = [];
    }),
  );
const bag = () => bags.shoppingBagList.map(({ name, quantity }) => [name, quantity]);

/** Opens the menu of the first shop, hidden from queries as if covered by the sheet. */
async function enter(state = ShopState.InService) {
  await setStorage(localStorageKeys.userLang, 'en-US');
  standIn().world.shops.setState(1, state);
  const [shop, menu] = await Promise.all([
    getClosetStore({ location: '', shopId: 1 }),
    getStoreMenu({ shopId: 1, menuType: false }),
  ]);
  runInAction(() => {
    bags.shop = shop.data as CurrentShop;
    bags.takeoutAddress = null;
  });
  const data = new MenuData(menu.data as MenuReply);
  stores.activityStore.setMemberActivities(data.memberActivities);
  await show(
    <>
      <View aria-hidden>
        <MenuProductList
          menu={data.menu}
          products={data.productsArr}
          soldOutList={data.soldOutList}
          viewProductsAds={[]}
          onProductPositioning={jest.fn()}
        />
      </View>
      <ProductDetailPanel />
    </>,
  );
}
const open = async (productId: number, payload?: SheetRequest['payload']) => {
  act(() => showSelectSpecificationView({ productId, payload }));
  await pass(300);
};
const press = async (name: string | RegExp, role: 'button' | 'radio' | 'checkbox' = 'button') => {
  fireEvent.press(screen.getByRole(role, { name }));
  await pass(10);
};
const title = () => screen.queryByRole('heading')?.props.children;
const amount = (yuan: number) => screen.queryByText(bags.money(yuan));
const toBag = () => press('Add to bag');

test('the chosen options make the price and the bag entry', async () => {
  await enter();
  await open(1001);
  expect([title(), amount(22)]).toEqual(['Strawberry cloud', expect.anything()]);

  await press('Large 700 ml', 'radio');
  await press('Half sugar', 'radio');
  await press('Crystal boba', 'checkbox');
  await press('Cheese cloud', 'checkbox');
  await press('Ice cream', 'checkbox');
  expect(screen.getByText("This doesn't go with your other options")).toBeOnTheScreen();
  const words = 'Large 700 ml, Half sugar, Regular ice, Crystal boba, Cheese cloud, Paper straw';
  expect([amount(33), screen.queryByText(words)]).not.toContain(null);

  await press(/^Remove one/);
  await press(/^Add one/);
  await toBag();
  expect(title()).toBeUndefined();
  const [entry] = bags.selectedShoppingBagList;
  expect(entry).toMatchObject({
    productId: 1001,
    quantity: 2,
    skuId: 10012,
    attrs: words.replaceAll(', ', ','),
    price: { originPrice: 33, materialPrice: 8 },
  });

  // The same options make the same entry, in whatever order they were chosen.
  await open(1001);
  for (const topping of ['Cheese cloud', 'Crystal boba']) await press(topping, 'checkbox');
  await press('Large 700 ml', 'radio');
  for (const topping of ['Cheese cloud', 'Crystal boba']) await press(topping, 'checkbox');
  await press('Half sugar', 'radio');
  await toBag();
  await open(1001);
  await toBag();
  expect(bag()).toEqual([
    ['Strawberry cloud', 1],
    ['Strawberry cloud', 3],
  ]);
  expect(bags.selectedShoppingBagList).toHaveLength(2);
});

test('a response for a closed sheet is ignored', async () => {
  await enter();
  standIn().switches.answer({ path: details, delay: 2000 });
  await open(1001);
  await open(1002);
  await pass(2000);
  expect(title()).toBe('Sakura strawberry milk tea');
  expect(amount(21)).toBeOnTheScreen();

  fill(drink({ productId: 1041 }));
  standIn().switches.answer({ path: optional, delay: 2000 });
  await open(1251);
  await press('Close');
  await pass(2000);
  expect(title()).toBeUndefined();
  standIn().switches.answer({ path: optional, delay: 2000 });
  await open(1251);
  await open(1204);
  await pass(2000);
  expect([title(), amount(9)]).toEqual(['Egg tart', expect.anything()]);
});

test('the time that the sheet was open is reported, even if its product never loaded', async () => {
  const event = jest.spyOn(Analytics, 'event').mockImplementation();
  await enter();
  standIn().switches.answer({ path: details, delay: 20_000 });
  const startTime = Date.now();
  await open(1001);
  await pass(5000);
  await press('Close');
  const stays = event.mock.calls.filter(([name]) => name === IEventName.GOODS_DETAIL_STAY_TIME);
  expect(stays.map(([, , track]) => track?.data)).toEqual([
    { startTime, endTime: startTime + 5300 },
  ]);
  event.mockRestore();
});

test('a product can’t be ordered until its details load, which can be retried repeatedly', async () => {
  await enter();
  const msg = 'Back from stocktaking at noon';
  const failures = [{ code: 4711, msg }, { none: true }, { code: 0, data: { products: [] } }];
  for (const failure of failures) standIn().switches.answer({ path: details, ...failure });
  await open(1001);
  expect(screen.getByText(msg)).toBeOnTheScreen();
  for (const _ of failures) {
    expect(screen.getByText("That didn't work. Please try again later")).toBeOnTheScreen();
    await toBag();
    expect(bag()).toEqual([]);
    await pass(2000);
    await press('Reload');
  }
  await toBag();
  expect(bag()).toEqual([['Strawberry cloud', 1]]);
});

test('after a retry, a second response doesn’t reset the options', async () => {
  await enter();
  standIn().switches.answer({ path: details, delay: 12_000 });
  await open(1001);
  await pass(8000);
  expect(screen.getByText(/longer than usual/)).toBeOnTheScreen();
  await press('Reload');
  await press('Large 700 ml', 'radio');
  await pass(12_000);
  expect(screen.getByRole('radio', { name: 'Large 700 ml' })).toBeChecked();

  // Another shop has other prices, so its sheet closes.
  act(() =>
    runInAction(() => {
      bags.shop = { ...bags.shop, id: 3 };
    }),
  );
  expect(title()).toBeUndefined();
});

test.each([
  ['sold out', ShopState.InService, 1001, 'Sold out', 0],
  ['the shop is closed', ShopState.OutOfService, 1001, 'Add to bag', 0],
  ['the shop only delivers', ShopState.OnlyTakeaway, 1204, 'Add to bag', 0],
  ['too busy to make it', ShopState.BusySupportPreMade, 1002, 'Add to bag', 0],
  ['busy, but it is ready', ShopState.BusySupportPreMade, 1204, 'Add to bag', 1],
])('%s', async (_, state, productId, button, added) => {
  standIn().world.menus.sellOut(1, 1001, button === 'Sold out');
  await enter(state);
  await open(productId);
  await press(/^Add one/);
  await press(button);
  expect(bag()).toEqual(added ? [['Egg tart', 2]] : []);
});

test('a member price also applies in the bag', async () => {
  await enter();
  await open(1012);
  await press('Large 700 ml', 'radio');
  await press('Crystal boba', 'checkbox');
  // Discounts don't apply to toppings.
  expect([amount(26 * 0.8 + 3), amount(26 + 3)]).not.toContain(null);
  await toBag();
  expect(bags.selectedShoppingBagList).toEqual([
    expect.objectContaining({
      activityId: 201,
      quantity: 1,
      price: expect.objectContaining({ originPrice: 29, discountPrice: 23.8 }),
    }),
  ]);
});

test('only one of a redeemed product can be ordered', async () => {
  await enter();
  fill(drink({ productId: 1041 }));
  await open(1204, {
    redemption_no: 'RD8',
    redemption_discount_value: '0.5',
    category_name: 'Bakery',
    category_id: 112,
  });
  expect([amount(4.5), amount(9)]).not.toContain(null);
  await press(/^Add one/);
  await toBag();
  expect(bags.shoppingBagList[0]).toMatchObject({
    uniqueId: '112-1204-----RD8',
    quantity: 1,
    price: { originPrice: 9, redemptionDiscountPrice: 4.5 },
  });

  await open(1204);
  expect(amount(4.5)).toBeNull();
});

describe('an add-on', () => {
  const tea = drink({ productId: 1041, name: 'Milk tea', quantity: 2 });
  const toast = drink({ productId: 1201, name: 'Toast' });
  const other = drink({ productId: 1042, name: 'Full tea' });
  const full = { ...other, uniqueId: withAddOns(other.uniqueId, [12510, 12510, 12520]) };
  const cup = (name: string, index = 0) =>
    screen.getAllByRole('radio', { name: new RegExp(`^${name}`) })[index];
  const choose = async (name: string, index?: number) => {
    fireEvent.press(cup(name, index) as NonNullable<ReturnType<typeof cup>>);
    await pass(10);
  };
  const says = (text: string) => expect(screen.getByText(text)).toBeOnTheScreen();

  test('goes into one cup of the bag, which takes three', async () => {
    await enter();
    fill(tea, toast, full);
    await open(1251);
    await toBag();
    says('Choose a drink to add it to');
    await choose('Toast');
    says("This topping doesn't go with that drink");
    await choose('Full tea (full)'.replace(/[()]/g, '.'));
    says('Up to 3 toppings per drink');
    act(() => void hideToast());

    await choose('Milk tea', 1);
    expect(cup('Milk tea', 0)).not.toBeChecked();
    expect(cup('Milk tea', 1)).toBeChecked();
    for (let count = 1; count < 4; count += 1) await press(/^Add one/);
    says('Up to 3 toppings per drink');
    await toBag();
    expect(bag()).toEqual([
      ['Milk tea', 1],
      ['Milk tea', 1],
      ['Toast', 1],
      ['Full tea', 1],
    ]);
    expect(bags.selectedShoppingBagList).toEqual([
      expect.objectContaining({
        uniqueId: withAddOns(tea.uniqueId, [12510, 12510, 12510]),
        price: expect.objectContaining({ originPrice: 18 + 3 * 4 }),
      }),
    ]);
  });

  test('goes into the bag by itself', async () => {
    await enter();
    await open(1251);
    await press('Into a drink', 'radio');
    says("There's no drink in your bag to add it to");
    await toBag();
    expect(bag()).toEqual([['A scoop of boba', 1]]);

    fill(tea);
    await open(1251);
    await choose('Milk tea');
    await press('By itself', 'radio');
    await choose('Milk tea');
    for (let count = 1; count < 4; count += 1) await press(/^Add one/);
    await toBag();
    expect(bag()).toEqual([
      ['A scoop of boba', 4],
      ['Milk tea', 2],
    ]);
  });
});

test('reviews load late, unfold and can be liked', async () => {
  await enter();
  await open(1201);
  const first = 'With a plain tea beside it the afternoon is complete.';
  expect(screen.queryByText(first)).toBeNull();
  await pass(1000);

  const linesOfFirst = (count: number) => {
    const layout = { height: u(type.text.lineHeight) * count };
    fireEvent(screen.getByText(first), 'layout', { nativeEvent: { layout } });
    return screen.getByText(first).props.numberOfLines;
  };
  expect([linesOfFirst(3), linesOfFirst(4)]).toEqual([undefined, 3]);
  await press('Show all');
  expect(screen.getByText(first)).not.toHaveProp('numberOfLines', 3);

  const like = () => screen.getAllByRole('button', { name: 'Like' })[0] as never;
  expect(screen.getByText('46')).toBeOnTheScreen();
  fireEvent.press(like());
  await pass(400);
  fireEvent.press(like());
  await pass(400);
  expect(screen.getByText('47')).toBeOnTheScreen();
  const liked = standIn().switches.calls.filter(({ path }) => path.includes('/like/'));
  expect(liked.map(({ path }) => path.split('/').pop())).toEqual(['12010']);

  act(() =>
    runInAction(() => {
      bags.shop = { ...bags.shop, region_code: 'HK' };
    }),
  );
  expect(screen.queryByText(first)).toBeNull();
});

/** Pixels along a side that Android keeps of a square photo (`JpegTranscoderUtils` and `DownsampleUtil` of Fresco). */
function keptOf(photo: number, place: number, look: ImageProps & { resizeMultiplier?: number }) {
  if (look.resizeMethod !== 'resize') return photo > 2048 ? photo / 2 : photo;
  const eighths = Math.floor(2 / 3 + (8 * place * (look.resizeMultiplier ?? 1)) / photo);
  return (photo * Math.min(8, Math.max(1, eighths))) / 8;
}

test('photos in reviews are sharp, and together need less than 20 MB on Android', async () => {
  const records = [1, 2, 3, 4, 5].map((commentId) => ({
    commentId,
    images: [1, 2, 3].map((at) => ({ path: `http://localhost/photo-${commentId}-${at}.jpg` })),
  }));
  const path = '/api/service-portal/vip/grayapi/shop/product-comment/list';
  standIn().switches.answer({ path, data: { records } });
  await enter();
  await open(1201);
  await pass(1000);
  const looks = screen
    .UNSAFE_getAllByType(Image)
    .map(({ props }) => props)
    .filter(({ source }) => source.uri?.includes('photo'));
  expect(looks).toHaveLength(15);

  const place = PixelRatio.getPixelSizeForLayoutSize(u(72));
  const bytes = looks.map((look) => 4 * keptOf(4000, place, look) ** 2);
  expect(bytes.reduce((sum, each) => sum + each)).toBeLessThan(20e6);
  const hardest = 6.1 * place;
  for (const look of looks) expect(keptOf(hardest, place, look)).toBeGreaterThanOrEqual(place);
});
