import { act, fireEvent, screen } from '@testing-library/react-native';
import { observable, runInAction } from 'mobx';
import { Observer } from 'mobx-react-lite';
import type { DeliveryAddress } from '#/api/records/address';
import { getClosetStore } from '#/api/shop';
import { routes } from '#/config/routes';
import { feedbackState } from '#/framework/feedbackState';
import { phone } from '#/platform/phone';
import { cityLabel } from '#/rules/shop/delivery';
import { ShopState } from '#/rules/shop/shopState';
import { stores } from '#/store/registry';
import { signIn, signOut } from '#/testing/customer';
import { searchUntilFound } from '#/testing/lateFix';
import { noteOpened } from '#/testing/opened';
import { show } from '#/testing/render';
import { settled, standIn } from '#/testing/setup';
import { pass, press } from '#/testing/steps';
import { PartyTypeModal } from './PartyTypeModal';

const book = '/api/service-portal/vip/v2/addresses-takeaway';
const delivering = '/api/service-portal/vip/addresses';
const around = '/api/service-portal/vip/user/closest/share-order/shop-list';

const clickSelfPart = jest.fn();
const clickTakeawayPart = jest.fn();

const address = (id: number, change: Partial<DeliveryAddress> = {}) =>
  ({
    id,
    name: `Li ${id}`,
    phone: '138',
    sex: 'male',
    address: 'Sea Tower',
    description: '12F',
    complete_address: '广东省深圳市南山区',
    latitude: 22.5,
    longitude: 113.9,
    distance: 800,
    ...change,
  }) as DeliveryAddress;

const shown = observable.box(true);
const setShown = (isShown: boolean) => act(() => runInAction(() => shown.set(isShown)));

async function open({ takeoutAddress = null as DeliveryAddress | null, shopId = 1 } = {}) {
  const { data: shop = null } = await getClosetStore({ location: '', shopId });
  runInAction(() => {
    stores.shoppingBagStore.shop = shop ?? {};
  });
  standIn().switches.calls.length = 0;
  await show(
    <Observer>
      {() => (
        <PartyTypeModal
          showPartModel={shown.get()}
          shop={shop}
          takeoutAddress={takeoutAddress}
          hidePartTypeModel={() => runInAction(() => shown.set(false))}
          clickSelfPart={clickSelfPart}
          clickTakeawayPart={clickTakeawayPart}
        />
      )}
    </Observer>,
  );
}

const start = () => press('Start');
/** The grey button tells what is missing, both when it is read out and when it is pressed. */
async function startInVain(lack: string) {
  expect(screen.getByRole('button', { name: `Start, ${lack}` })).toBeDisabled();
  await press(`Start, ${lack}`);
  expect(feedbackState.shown).toMatchObject({ title: lack });
}
const cards = () => screen.queryAllByRole('radio');
const chosen = () => cards().findIndex(({ props }) => props.accessibilityState?.checked);
const asked = (wanted: string) => standIn().switches.calls.filter(({ path }) => path === wanted);
const answerBook = (addressList: DeliveryAddress[]) =>
  standIn().switches.answer({ path: book, code: 0, data: { addressList } });

beforeEach(() => {
  phone.reset();
  signIn();
  jest.clearAllMocks();
  runInAction(() => shown.set(true));
});
afterEach(() => {
  jest.restoreAllMocks();
});

test('a late position still adds the distances of the shops', async () => {
  const find = searchUntilFound();
  await open();
  await pass(1500);
  expect(cards()).not.toEqual([]);
  await find();
  const user_location = '113.9392,22.5178';
  expect(asked(around).map(({ query }) => query)).toEqual([
    { shopId: '1' },
    { user_location, shopId: '1' },
  ]);
});

test('addresses appear before the position is found, and the picked one stays', async () => {
  const find = searchUntilFound();
  await open();
  answerBook([1, 2, 3].map((id) => address(id)));
  await press(/Delivery/, 'tab');
  await pass(1500);
  await press(/Li 2/, 'radio');
  answerBook([3, 1, 2].map((id) => address(id, { phone: '139' })));
  await find();
  expect(screen.getByRole('radio', { checked: true })).toHaveTextContent(/Li 2 139/);
  await start();
  expect(clickTakeawayPart.mock.calls).toEqual([[expect.any(Number), 2, true]]);
});

test('a group picks up at the first shop, or at another that is chosen', async () => {
  const opened = noteOpened();
  await open();
  expect(asked(around).map(({ query }) => query)).toEqual([
    { user_location: '113.942118,22.519635', shopId: '1' },
  ]);
  expect(chosen()).toBe(0);
  await start();
  await press(/^Software Base/, 'radio');
  await start();
  expect(clickSelfPart.mock.calls.map(([{ name }]) => name)).toEqual([
    'Coast Park',
    'Software Base',
  ]);

  await press('Not now');
  expect(screen.queryByRole('tab')).toBeNull();
  setShown(true);
  await act(settled);
  expect(chosen()).toBe(1);
  await press('More shops', 'link');
  expect(opened).toEqual([`to ${routes.chooseShop}?creatParty=1`]);
});

test('without loaded shops no group order can start, and an empty list offers a way on', async () => {
  const opened = noteOpened();
  standIn().switches.answer({ path: around, code: 500 });
  standIn().switches.answer({ path: around, code: 0, data: [] });
  await open();
  expect(screen.queryByText('No shops nearby for a group order')).toBeNull();
  await startInVain('Loading…');
  setShown(false);
  setShown(true);
  await act(settled);
  await startInVain('No shops nearby for a group order');
  await press('Choose a shop', 'link');
  await press(/Delivery/, 'tab');
  await press('Add an address', 'link');
  expect(opened).toEqual([
    `to ${routes.chooseShop}?creatParty=1`,
    `to ${routes.insertAddress}?isParty=1`,
  ]);
});

test('the customer chooses between two addresses, and the shop that delivers there is used', async () => {
  await open();
  answerBook([1, 2, 3].map((id) => address(id)));
  await press(/Delivery/, 'tab');
  expect([cards().length, chosen()]).toEqual([2, -1]);
  await startInVain('Choose a delivery address');
  await press(/Mr Li 2 138/, 'radio');
  standIn().switches.answer({ path: delivering, delay: 50 });
  await act(async () => {
    fireEvent.press(screen.getByRole('button', { name: 'Start' }));
    fireEvent.press(screen.getByRole('button', { name: 'Start' }));
  });
  await pass(80);
  expect(asked(delivering)).toHaveLength(1);
  expect(clickTakeawayPart.mock.calls).toEqual([[expect.any(Number), 2, true]]);
});

test('closing the sheet cancels a group order that is being started', async () => {
  await open();
  answerBook([address(1)]);
  await press(/Delivery/, 'tab');
  await press(/Li 1/, 'radio');
  standIn().switches.answer({ path: delivering, delay: 50 });
  // `fireEvent` taps before the response arrives, even on a slow machine.
  fireEvent.press(screen.getByRole('button', { name: 'Start' }));
  await press('Not now');
  await pass(80);
  expect([shown.get(), clickTakeawayPart.mock.calls]).toEqual([false, []]);
});

test.each([
  ['near', { distance: 4949 }, 22, false],
  ['far', { distance: 4950 }, 22, true],
  ['anywhere, from a position that failed', { distance: 10 }, 0, true],
  ['anywhere, without a position', { distance: 99_000 }, null, false],
])('an address %s', async (_, place, latitude, isAsked) => {
  await open();
  answerBook([address(1, place)]);
  await press(/Delivery/, 'tab');
  await press(/Li 1/, 'radio');
  if (latitude === null)
    phone.set({
      permissions: {
        fineLocation: 'denied',
        locationWhenInUse: 'denied',
        coarseLocation: 'denied',
      },
    });
  else phone.set({ position: { latitude, longitude: 113 } });
  await start();
  expect(clickTakeawayPart).toHaveBeenCalledTimes(isAsked ? 0 : 1);
  if (!isAsked) return;
  await press('Change');
  expect([shown.get(), clickTakeawayPart.mock.calls.length]).toEqual([true, 0]);
  await start();
  await press('Deliver here');
  expect([shown.get(), clickTakeawayPart.mock.calls.length]).toEqual([false, 1]);
});

test.each<[keyof typeof ShopState, boolean]>([
  ['Busy', true],
  ['BusySupportPreMade', true],
  ['SupportTakeaway', true],
  ['TakeawayBusy', false],
  ['InService', false],
  ['OnlyTakeaway', false],
])('a shop in the state %s delivers to a group: %s', async (state, delivers) => {
  await open();
  answerBook([address(1)]);
  await press(/Delivery/, 'tab');
  await press(/Li 1/, 'radio');
  standIn().world.shops.setState(1, ShopState[state]);
  const { data } = await getClosetStore({ location: '', shopId: 1 });
  standIn().switches.answer({ path: delivering, code: 0, data: [data] });
  await start();
  const regret = screen.queryByRole('heading', { name: /^We can't deliver/ });
  expect([clickTakeawayPart.mock.calls.length, !!regret]).toEqual([delivers ? 1 : 0, !delivers]);
});

test.each([
  ['Macau, where no shop delivers', false, 71],
  ['a shop in Hong Kong near one that delivers', true, 62],
  ['a shop in Shenzhen that doesn’t deliver', true, 4],
])('%s: delivery is offered: %s', async (_, isOffered, shopId) => {
  await open({ shopId });
  expect(screen.getAllByRole('tab')).toHaveLength(isOffered ? 2 : 1);
});

test('a menu that delivers keeps its address and its shop', async () => {
  await open({ takeoutAddress: address(9, { sex: 'female' }) });
  expect(screen.getByText('Sea Tower 12F')).toBeOnTheScreen();
  expect(screen.getByText('Ms Li 9 138')).toBeOnTheScreen();
  expect(screen.getByText(/ delivers to you$/)).toBeOnTheScreen();
  await start();
  expect(clickTakeawayPart.mock.calls).toEqual([[1, 9, true]]);
  expect([book, delivering, around].flatMap(asked)).toEqual([]);
});

test.each([
  ['广东省深圳市南山区海德二道', '深圳市'],
  ['内蒙古自治区锡林郭勒盟锡林浩特市', '锡林郭勒盟'],
  ['上海市闵行区都市路5001号', '上海市'],
  ['新疆维吾尔自治区喀什地区喀什市人民路', '喀什市'],
  ['海南省陵水黎族自治县城市花园', ''],
  ['香港九龙旺角花园街街市', ''],
  [undefined, ''],
])('the city of %s is "%s"', (complete, city) => expect(cityLabel(complete)).toBe(city));

test('the previous customer’s addresses aren’t shown', async () => {
  answerBook([address(1)]);
  await open();
  await press(/Delivery/, 'tab');
  expect(screen.getByRole('radio', { name: /Li 1/ })).toBeOnTheScreen();
  act(signOut);
  expect(screen.queryByRole('radio', { name: /Li 1/ })).toBeNull();
});
