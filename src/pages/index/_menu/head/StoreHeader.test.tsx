import { act, fireEvent, screen } from '@testing-library/react-native';
import { observable, runInAction } from 'mobx';
import { Observer } from 'mobx-react-lite';
import { StyleSheet } from 'react-native';
import type { DeliveryAddress } from '#/api/records/address';
import type { ShopNotice } from '#/api/records/shop';
import { getClosetStore, getStoreNotices } from '#/api/shop';
import { routes } from '#/config/routes';
import { url } from '#/framework/address';
import { hideToast } from '#/framework/feedbackState';
import { PageFrame } from '#/framework/frame';
import { PlaceProvider, Shown } from '#/framework/shown';
import type { CurrentShop } from '#/store/currentShop';
import { stores } from '#/store/registry';
import { signIn, signOut } from '#/testing/customer';
import { noteOpened } from '#/testing/opened';
import { pressBack } from '#/testing/pressBack';
import { show } from '#/testing/render';
import { resizeWindow, standIn } from '#/testing/setup';
import { pass, press } from '#/testing/steps';
import { shownNotices } from './menuTop';
import { ShopFeverTip } from './ShopFeverTip';
import { ShopLine } from './ShopLine';
import { StoreHeader } from './StoreHeader';
import { StoreNotices } from './StoreNotices';

const { shoppingBagStore: store, activityStore, user } = stores;
const office = { id: 7, address: 'Sea Tower', description: ' 12F' } as DeliveryAddress;

let opened: string[];
let shown: Shown;

beforeEach(async () => {
  signOut();
  await enter(1);
  runInAction(() => {
    store.takeoutAddress = null;
    store.isShowShopDetailInfo = false;
  });
  activityStore.setOrderActivities([]);
  user.setPartyOrder(null);
  opened = noteOpened();
  shown = new Shown();
});
afterEach(() => {
  hideToast();
  jest.restoreAllMocks();
});

async function enter(shopId: number, change: CurrentShop = {}) {
  const { data } = await getClosetStore({ location: '', shopId });
  runInAction(() => {
    store.shop = { ...data, ...change } as CurrentShop;
  });
}

type Props = Partial<Parameters<typeof StoreHeader>[0]>;

const header = (props: Props = {}) => (
  <>
    <StoreHeader isShowSearch={false} handleToggleSearch={() => {}} {...props} />
    <ShopLine isParty={props.isParty} notices={[]} />
  </>
);
/** Shows the header on a page. Returns a function that changes its props. */
async function showOnPage(first: Props = {}) {
  const props = observable.box(first, { deep: false });
  await show(
    <PlaceProvider place={{ frame: new PageFrame(), shown }}>
      <Observer>{() => header(props.get())}</Observer>
    </PlaceProvider>,
  );
  return (next: Props) => act(() => runInAction(() => props.set(next)));
}

const comeBack = () => act(() => shown.set(true));
const radio = (name: string) => screen.getByRole('radio', { name });

test('choosing an address switches to delivery, and a tap on "pickup" ends it', async () => {
  await showOnPage();
  await press('Delivery', 'radio');
  await pass(200);
  expect(opened).toEqual([`to ${routes.shoppingAddress}?isShowUselessAddress=0`]);
  // The customer returns without an address.
  comeBack();
  expect(radio('Pickup')).toBeChecked();

  act(() => store.setTakeoutAddress(office));
  comeBack();
  expect(radio('Delivery')).toBeChecked();
  expect(screen.queryByRole('checkbox')).toBeNull();
  opened.length = 0;
  await press('Sea Tower 12F');
  await press(`${store.shop.name} delivers to you`);
  expect(opened).toEqual([
    `to ${routes.shoppingAddress}?addressId=7`,
    `to ${routes.chooseTakeawayStore}`,
  ]);

  await pass(1000);
  await press('Pickup', 'radio');
  expect(store.takeoutAddress).toBeNull();
  expect(radio('Pickup')).toBeChecked();
});

test('a customer who comes for pickup drops the address, but only once', async () => {
  store.setTakeoutAddress(office);
  const redraw = await showOnPage({ initTakeawayStatus: 2 });
  expect(store.takeoutAddress).toBeNull();
  act(() => store.setTakeoutAddress(office));
  redraw({ initTakeawayStatus: 2, isShowSearch: true });
  expect(store.takeoutAddress).toEqual(office);
});

test('a customer who came for a delivery can switch to pickup', async () => {
  await showOnPage({ initTakeawayStatus: 1 });
  expect(screen.getByRole('radio', { name: 'Pickup' })).toBeChecked();
});

test.each([
  [0, 'Distance unknown'],
  [1000, '1000m away'],
  [1500, '1.5km away'],
])('a shop at %i m', async (distance, text) => {
  await enter(1, { distance });
  await show(<ShopLine notices={[]} />);
  expect(screen.getByText(text)).toBeOnTheScreen();
});

test('on a slow server, the last tap on the star counts', async () => {
  signIn();
  await showOnPage();
  const path = '/api/service-member/vip/collection/collectionOrCancel';
  standIn().switches.answer({ path, delay: 2000 });
  for (let tap = 0; tap < 3; tap += 1) {
    await press('Favourite shop', 'checkbox');
    await pass(300);
  }
  await pass(2000);
  await pass(0);
  const sent = standIn().switches.calls.filter((call) => call.path === path);
  const wishes = sent.map(({ body }) => JSON.parse(String(body)).collectionFlag);
  expect(wishes).toEqual([true, false, true]);
  expect(screen.getByRole('checkbox')).toBeChecked();
});

test('quick taps on the star send one request, and a failed one is undone', async () => {
  const path = '/api/service-member/vip/collection/collectionOrCancel';
  const requests = () =>
    standIn()
      .switches.calls.filter((call) => call.path === path)
      .map(({ body }) => JSON.parse(String(body)));
  const star = () => screen.getByRole('checkbox');
  signIn();
  const redraw = await showOnPage();
  for (let tap = 0; tap < 3; tap += 1) await press('Favourite shop', 'checkbox');
  expect(requests()).toEqual([]);
  await pass(200);
  expect(requests()).toEqual([{ shopId: 1, collectionFlag: true }]);
  expect(screen.getByText('Added to favourites')).toBeOnTheScreen();
  redraw({ isShowSearch: true });
  expect(star()).toBeChecked();

  standIn().switches.answer({ path, code: 500 });
  await press('Favourite shop', 'checkbox');
  expect(star()).not.toBeChecked();
  await pass(200);
  expect(screen.getByText(/^Couldn't remove this shop/)).toBeOnTheScreen();
  expect(star()).toBeChecked();
});

test('in a group order, only the master can change the shop', async () => {
  const search = jest.fn();
  signIn();
  user.setPartyOrder({ uniqueId: 'p1', isMaster: false, addressId: 7 });
  await show(header({ isParty: true, handleToggleSearch: search }));
  expect(screen.queryByRole('radio')).toBeNull();
  const shop = new RegExp(`^${store.shop.name}`);
  await press(shop);
  expect(screen.getByText('Only the host can change the shop')).toBeOnTheScreen();
  expect(opened).toEqual([]);

  act(() => user.setPartyOrder({ uniqueId: 'p1', isMaster: true }));
  await press(shop);
  act(() => user.setPartyOrder({ uniqueId: 'p1', isMaster: true, addressId: 7 }));
  await press(shop);
  expect(opened).toEqual([
    `to ${routes.chooseShop}?partyId=p1`,
    `to ${routes.chooseTakeawayStore}?partyId=p1`,
  ]);
  await press('Search');
  expect(search).toHaveBeenCalledWith(true);
});

test('shops abroad have no switch, except for the way back from a delivery', async () => {
  await enter(61);
  await show(header());
  expect(screen.queryByRole('radio')).toBeNull();
  act(() => store.setTakeoutAddress(office));
  await press('Pickup', 'radio');
  expect([store.takeoutAddress, screen.queryByRole('radio')]).toEqual([null, null]);
});

const notices: ShopNotice[] = [
  { id: 1, content: 'New strawberry tea' },
  { id: 2, content: 'Three for two', activity_id: 301 },
  { id: 3, content: 'Of another time', activity_id: 9 },
];

test('the shop’s details unfold below its header, and close when a page opens from them', async () => {
  const policy_rule = { cup: 3, free: 1 };
  const cups = { id: 301, name: '', policy: 'CupFreeActivePolicy', policy_rule };
  activityStore.setOrderActivities([cups]);
  const { data } = await getStoreNotices({ shopId: 1 });
  const licenses = data?.license ?? [];
  expect(licenses.length).toBeGreaterThan(0);
  const texts = [{ activity_id: 301, contents: ['The cheapest is free'] }];
  await show(
    <>
      <Observer>
        {() => <ShopLine notices={shownNotices(notices, activityStore.activeCupFreeActivity)} />}
      </Observer>
      <StoreNotices licenses={licenses} notices={notices} orderActivityContents={texts} />
    </>,
  );
  expect(screen.queryByText('Shop info')).toBeNull();
  await press('More');
  const seen = screen.getAllByText(/strawberry|Three|another/).map(({ props }) => props.children);
  expect(seen).toEqual(['Three for two', 'New strawberry tea']);
  for (const text of [
    'The cheapest is free',
    'Minimum order: ￥30',
    'Delivers within 5 km by Shunfeng or Meituan',
    'Opening hours: 09:30~22:30',
    'Delivery hours: 10:00~21:30',
  ]) {
    expect(screen.getByText(text)).toBeOnTheScreen();
  }
  expect(screen.queryByText('Inspection reports')).toBeNull();
  await press('Licences and certificates', 'link');
  expect(opened).toEqual([`to ${url(routes.license, { licenses: JSON.stringify(licenses) })}`]);
  expect(screen.queryByText('Shop info')).toBeNull();

  // "Back" closes the details. The second of two quick taps doesn't.
  const more = screen.getByRole('button', { name: 'More' });
  for (let tap = 0; tap < 2; tap += 1) {
    fireEvent.press(more, { nativeEvent: { pageX: 300, pageY: 90, timestamp: 100 * tap } });
  }
  expect(screen.getByText('Shop info')).toBeOnTheScreen();
  await pressBack();
  expect(screen.queryByText('Shop info')).toBeNull();

  // The notice and terms of an activity disappear with it.
  act(() => activityStore.setOrderActivities([]));
  await press('More');
  expect(screen.queryByText(/Three for two|The cheapest/)).toBeNull();
  fireEvent.press(screen.getByText('Minimum order: ￥30'));
  expect(screen.queryByText('Minimum order: ￥30')).toBeNull();
});

test('a larger text size, chosen while the app is open, cuts nothing off', async () => {
  runInAction(() => {
    store.shop = { ...store.shop, distance: 427, making_cups_count: 200 };
  });
  await show(
    <>
      {header()}
      <ShopFeverTip isParty={false} onClose={() => {}} />
    </>,
  );
  act(() => resizeWindow(375, 2));
  /** The height that the nearest element around a text is limited to. */
  const roomOf = (text: RegExp) => {
    for (let one = screen.getByText(text).parent; one; one = one.parent) {
      const { height } = StyleSheet.flatten(one.props.style) ?? {};
      if (height) return height;
    }
    throw new Error('no limit');
  };
  expect(roomOf(/ away$/)).toBeGreaterThanOrEqual(2 * 17 + 6);
  expect(roomOf(/200/)).toBeGreaterThanOrEqual(2 * 3 * 17);
  act(() => resizeWindow(375));
});
