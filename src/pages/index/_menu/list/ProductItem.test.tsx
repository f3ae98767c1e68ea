import { act, fireEvent, screen } from '@testing-library/react-native';
import { runInAction } from 'mobx';
import { observer } from 'mobx-react-lite';
import { getClosetStore } from '#/api/shop';
import type { MenuProductRow } from '#/rules/menu/menuData';
import { ShopState } from '#/rules/shop/shopState';
import { useLang } from '#/store/context';
import type { CurrentShop } from '#/store/currentShop';
import { stores } from '#/store/registry';
import { signIn, signOut } from '#/testing/customer';
import { row, sku } from '#/testing/goods';
import { noteOpened } from '#/testing/opened';
import { show } from '#/testing/render';
import { standIn } from '#/testing/setup';
import { press } from '#/testing/steps';
import { MenuProductItem } from './ProductItem';
import { rowShape } from './rowShape';

const { shoppingBagStore: bags, user } = stores;
const choose = jest.fn();

const Row = observer(({ product }: { product: MenuProductRow }) => {
  const { currency, shownTax } = bags;
  const texts = useLang('index');
  return (
    <MenuProductItem
      product={product}
      shape={rowShape(product, { texts, currency, shownTax, textScale: 1 })}
      categoryName="Fruit tea"
      onSelectSpecAction={choose}
    />
  );
});

async function showRow(change: Partial<MenuProductRow>, state = ShopState.SupportTakeaway) {
  await bags.restored;
  standIn().world.shops.setState(1, state);
  const { data } = await getClosetStore({ location: '', shopId: 1 });
  runInAction(() => {
    bags.shop = data as CurrentShop;
    bags.isAppointmentStatus = state === ShopState.SupportAppointment;
    bags.bagOf().list = [];
  });
  await show(<Row product={row(change)} />);
}

test('a product without options goes into the bag and out again with one tap', async () => {
  await showRow({ is_single_specification: true });
  await press('Add one Drink 12');
  await press('Add one Drink 12');
  expect(screen.getByText('2')).toBeOnTheScreen();
  await press('Remove one Drink 12');
  expect(bags.shoppingBagList).toMatchObject([{ name: 'Drink 12', quantity: 1, shopId: 1 }]);
  await press('Remove one Drink 12');
  expect(bags.shoppingBagList).toEqual([]);
});

test.each<[what: string, change: Partial<MenuProductRow>, shown: string[]]>([
  [
    'a drink',
    { price: '660', un_include_tax_price: 600 },
    ['￥600', 'excl. tax (￥660 incl. tax)'],
  ],
  [
    'a drink at a member price',
    {
      price: '660',
      discount_price: 528,
      un_include_tax_price: 600,
      un_include_discount_price: 480,
    },
    ['￥480', '￥600', 'excl. tax (￥528 incl. tax)'],
  ],
  ['a set', { price: '836', is_combo_product: true }, ['￥836', 'incl. tax']],
])('a price in Japan says what it is with tax: %s', async (_, change, shown) => {
  await showRow(change);
  const shop = { ...bags.shop, country_code: '392', currency: 6 as const };
  act(() =>
    runInAction(() => {
      bags.shop = shop;
    }),
  );
  for (const text of shown) expect(screen.getByText(text)).toBeOnTheScreen();
});

test('only guests have to log in before a combo meal, not members without a phone number', async () => {
  const set = { is_combo_product: true, combo_meal_no: 'SET1', activity_no: 'SA1' };
  const opened = noteOpened();
  signOut();
  await showRow(set);
  await press('Drink 12');
  expect([opened, user.showLogin]).toEqual([[], true]);
  signIn({ email: 'tea@example.com' });
  await press('Drink 12');
  expect(opened).toEqual([expect.stringContaining('combo_meal_no=SET1')]);
  jest.restoreAllMocks();
});

test.each<[name: string, change: Partial<MenuProductRow>, state: ShopState | undefined]>([
  ['Choose', { on_sale_time: true }, ShopState.BusySupportPreMade],
  ['Not on now', { start_time: '07:00', end_time: '11:00' }, undefined],
])('a set that can’t be ordered now keeps a grey button: %s', async (name, change, state) => {
  signIn();
  const opened = noteOpened();
  const set = { is_combo_product: true, combo_meal_no: 'SET1', activity_no: 'SA1' };
  await showRow({ ...set, ...change }, state);
  expect(screen.getByRole('button', { name: `${name} Drink 12` })).toBeDisabled();
  await press(`${name} Drink 12`);
  expect(opened).toEqual([]);
  expect(screen.queryByText('07:00 - 11:00') === null).toBe(!change.start_time);
  jest.restoreAllMocks();
});

const {
  Busy,
  BusySupportPreMade,
  OutOfService,
  OnlyTakeaway,
  SupportAppointment,
  SupportTakeaway,
} = ShopState;
test.each<[what: string, change: Partial<MenuProductRow>, state: ShopState, isOffered: boolean]>([
  ['an open shop', {}, SupportTakeaway, true],
  ['sold out', { has_stock: false }, SupportTakeaway, false],
  ['a closed shop', {}, OutOfService, false],
  [
    'a closed shop that takes bookings for sets',
    { skus: [sku({ appointable: true })] },
    SupportAppointment,
    false,
  ],
  ['a shop too busy to make it', {}, Busy, false],
  ['busy, and it must be made', {}, BusySupportPreMade, false],
  ['busy, but it is ready', { is_premade: 1 }, BusySupportPreMade, true],
  ['a shop that only delivers', {}, OnlyTakeaway, false],
])('options of a drink: %s', async (_, change, state, isOffered) => {
  choose.mockClear();
  await showRow(change, state);
  const button = screen.queryByText('Options');
  if (button) fireEvent.press(button);
  expect(choose).toHaveBeenCalledTimes(isOffered ? 1 : 0);
});
