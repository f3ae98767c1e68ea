import { screen } from '@testing-library/react-native';
import { runInAction } from 'mobx';
import { AppEvents } from '#/adapter/appEvents';
import { Navigator } from '#/adapter/navigate';
import { eventNames } from '#/config/names';
import { hideToast } from '#/framework/feedbackState';
import { stores } from '#/store/registry';
import { signIn } from '#/testing/customer';
import { showPage } from '#/testing/render';
import { standIn } from '#/testing/setup';
import { press } from '#/testing/steps';
import type { Customer } from '../../../../../server/world/customers';
import ChooseTakeawayShopPage from './index';

const { shoppingBagStore: store } = stores;
const path = '/api/service-portal/vip/addresses';
const movePath = '/api/service-order/vip/spell/update';

const office = {
  name: 'Mei',
  phone: '13800000001',
  sex: 'female',
  is_default: 0,
  address: 'Sea Tower',
  complete_address: '',
  description: '12F',
  latitude: '22.5178',
  longitude: '113.9392',
  citycode: '',
  ad_code: '',
  country: '',
  province: '',
  city: '',
} as const;

let customer: Customer;
/** Events in the order in which they happened. */
let steps: unknown[];
let listeners: { remove: () => void }[];
beforeEach(() => {
  customer = signIn();
  runInAction(() => {
    store.shop = {};
    store.takeoutAddress = standIn().world.addresses.add(customer, office);
  });
  steps = [];
  jest.spyOn(Navigator, 'back').mockImplementation(() => void steps.push('back'));
  const { events } = AppEvents.getInstance();
  listeners = [
    events.on(eventNames.refreshMenu, () => steps.push('menu')),
    events.on(eventNames.updatePartyShop, ({ id, shopName }) => steps.push([id, shopName])),
  ];
});
afterEach(() => {
  for (const listener of listeners) listener.remove();
  hideToast();
  jest.restoreAllMocks();
});

const open = (params: ConstructorParameters<typeof ChooseTakeawayShopPage>[0] = {}) =>
  showPage(new ChooseTakeawayShopPage(params), 'en-US');
const calls = (start: string) =>
  standIn().switches.calls.filter((call) => call.path.startsWith(start));

test('the chosen shop becomes the current one', async () => {
  standIn().switches.answer({ path, code: 0, data: [] });
  await open();
  expect(screen.getByText('Mei 13800000001')).toBeOnTheScreen();
  expect(screen.getByText(/can't deliver to that address/)).toBeOnTheScreen();
  await press('Reload');
  expect(screen.getAllByText('Best match')).toHaveLength(1);
  await press(/^Tech Park South/);
  expect([store.shop.id, steps, calls(movePath)]).toEqual([3, ['menu', 'back'], []]);
  expect(store.takeoutAddress?.address).toBe('Sea Tower');
});

test('without an address no shops are requested', async () => {
  store.setTakeoutAddress(null);
  await open();
  expect(calls(path)).toEqual([]);
});

test('a group order moves to the shop, or nothing changes', async () => {
  const { uniqueId: partyId } = standIn().world.parties.start(customer, { shop_id: 4 });
  standIn().switches.answer({ path: movePath, code: 4030, msg: 'Being paid' });
  await open({ partyId });
  await press(/^Coast Park/);
  expect(screen.getByText('Being paid')).toBeOnTheScreen();
  expect([store.shop.id, steps]).toEqual([undefined, []]);
  await press(/^Coast Park/);
  expect([store.shop.id, steps]).toEqual([1, [[1, 'Coast Park'], 'menu', 'back']]);
});
