import { fireEvent, screen } from '@testing-library/react-native';
import { runInAction } from 'mobx';
import { StyleSheet } from 'react-native';
import type { DeliveryAddress } from '#/api/records/address';
import type { ShopRecord } from '#/api/records/shop';
import { ShopState } from '#/rules/shop/shopState';
import { stores } from '#/store/registry';
import { show } from '#/testing/render';
import { standIn } from '#/testing/setup';
import { AddressAlertModal } from './AddressAlertModal';
import { ItemShop } from './ItemShop';

const { user, shoppingBagStore: store } = stores;

beforeEach(() =>
  runInAction(() => {
    store.takeoutAddress = null;
  }),
);

/** A shop of the stand-in with changed fields. */
function shopIn(state: ShopState, change: Partial<ShopRecord> = {}) {
  const { shops } = standIn().world;
  shops.setState(1, state);
  shops.change(1, { making_order_count: 3, making_cups_count: 12, distance: 850, ...change });
  return shops.find(1, { say: (wording) => wording['en-US'] }) as ShopRecord;
}

/** All texts on the card, and the width and colour of its bar. */
function card() {
  const texts = screen.getAllByText(/./).map(({ props }) => [props.children].flat().join(''));
  const [bar] = screen.queryAllByTestId('busy');
  const { width, backgroundColor } = StyleSheet.flatten(bar?.props.style) ?? {};
  return { texts, bar: bar && `${width} ${backgroundColor}` };
}

const green = '#A5D785';
const yellow = '#F8DC8A';
const red = '#F18787';

const {
  OutOfService,
  ComingSoon,
  Busy,
  BusySupportPreMade,
  TakeawayBusy,
  InService,
  SupportTakeaway,
  SupportAppointment,
  OnlyTakeaway,
} = ShopState;

test.each<[state: ShopState, tags: string[], action: string, hasBar: boolean]>([
  [OutOfService, ['Closed'], 'View', false],
  [ComingSoon, ['Opens in May'], 'View', false],
  [Busy, ['Busy'], 'Order', true],
  [BusySupportPreMade, ['Very busy'], 'Order', true],
  [TakeawayBusy, [], 'Order', true],
  [InService, [], 'Order', true],
  [SupportTakeaway, ['Delivers'], 'Order', true],
  [SupportAppointment, ['Closed', 'Pre-order'], 'Order', false],
  [OnlyTakeaway, ['Delivery only'], 'Order', true],
])('what a card says of a shop in state %i', async (state, tags, action, hasBar) => {
  const shop = shopIn(state, { closed_label: 'Opens in May', shop_labels: [] });
  await show(<ItemShop shop={shop} index={0} />);
  expect(card().texts).toEqual([
    'Coast Park',
    ...(hasBar ? ['Making 3 orders/12 cups'] : []),
    ...tags,
    '1F, 88 Haide 2nd Road',
    '09:30~22:30',
    action,
    '850m',
  ]);
});

test.each<[what: string, state: ShopState, change: Partial<ShopRecord>, bar: string]>([
  ['nothing to make', InService, { making_cups_count: 0 }, `10% ${green}`],
  ['a quarter of the usual limit', InService, { making_cups_count: 33 }, `25% ${green}`],
  ['half of it', InService, { making_cups_count: 66 }, `50% ${green}`],
  ['more than half of it', InService, { making_cups_count: 67 }, `51% ${yellow}`],
  [
    'a limit of its own',
    InService,
    { making_cups_count: 33, busy_max_cup_status: true, busy_max_cup_limit: 40 },
    `75% ${yellow}`,
  ],
  [
    'almost at its limit',
    InService,
    { making_cups_count: 20, busy_max_cup_status: true, busy_max_cup_limit: 20 },
    `91% ${red}`,
  ],
  [
    'a limit whose tenth is half a cup',
    InService,
    { making_cups_count: 10, busy_max_cup_status: true, busy_max_cup_limit: 15 },
    `59% ${yellow}`,
  ],
  ['more than it can make', InService, { making_cups_count: 200 }, `100% ${red}`],
  ['a busy shop', Busy, { making_cups_count: 1 }, `90% ${red}`],
  ['no fresh drinks', BusySupportPreMade, { making_cups_count: 200 }, `90% ${yellow}`],
])('how busy a counter looks: %s', async (_, state, change, bar) => {
  await show(<ItemShop shop={shopIn(state, change)} index={0} />);
  expect(card().bar).toBe(bar);
});

test.each<[distance: number, language: string, shown: string | null]>([
  [999, 'en-US', '999m'],
  [1000, 'en-US', '1.0km'],
  [1234, 'en-US', '1.2km'],
  [1250, 'zh-CN', '距您1.3km'],
  [0, 'zh-CN', null],
])('%i metres in %s', async (distance, language, shown) => {
  await show(<ItemShop shop={shopIn(InService, { distance })} index={0} />, language);
  expect(card().texts.find((text) => /\d(k?)m$/.test(text)) ?? null).toBe(shown);
});

test('labels of other channels and needless ones are hidden', async () => {
  const labels = [1, 2, 3, 4, 5, 6, 7].map((showChannel) => ({
    id: showChannel,
    name: `Label ${showChannel}`,
    showChannel,
    borderColor: red,
    copyWritingColor: red,
  }));
  await show(
    <ItemShop shop={shopIn(SupportTakeaway, { shop_labels: labels })} index={0} pageType={2} />,
  );
  const { texts, bar } = card();
  expect(texts.filter((text) => text.startsWith('Label'))).toEqual(
    [2, 3, 6, 7].map((channel) => `Label ${channel}`),
  );
  expect([texts.includes('Delivers'), !!bar]).toEqual([false, true]);
});

test.each<[distance: number, latitude: number, warning: string | null]>([
  [4949, 22.5, null],
  [4950, 22.5, 'This address is 5.0km from you'],
  [80_000, 0, null],
])('an address %i m away, seen from latitude %d', async (distance, latitude, warning) => {
  user.setUserLocation({ longitude: latitude && 113.9, latitude });
  const address = { address: 'Sea Tower', description: '12F', name: 'Mei', sex: '', phone: '138' };
  const data = { ...address, distance } as unknown as DeliveryAddress;
  const taps: string[] = [];
  await show(
    <AddressAlertModal
      show
      data={data}
      changeAddr={() => taps.push('change')}
      confirm={() => taps.push('confirm')}
    />,
  );
  expect(screen.getByText('Sea Tower 12F')).toBeOnTheScreen();
  expect(screen.getByText('Ms Mei 138')).toBeOnTheScreen();
  expect(screen.queryByText(/from you/)?.props.children ?? null).toBe(warning);
  fireEvent.press(screen.getByRole('button', { name: 'Change' }));
  fireEvent.press(screen.getByRole('button', { name: 'Deliver here' }));
  expect(taps).toEqual(['change', 'confirm']);
});
