import AsyncStorage from '@react-native-async-storage/async-storage';
import { act, fireEvent, screen, within } from '@testing-library/react-native';
import { AppConfig } from '#/config/appConfig';
import { localStorageKeys as keys } from '#/config/names';
import { setStorage } from '#/platform/storageUtil';
import { endApp } from '#/testing/restart';
import { settled, standIn } from '#/testing/setup';
import { press } from '#/testing/steps';
import type { Customer } from '../../server/world/customers';

const mockPicker = {
  launchImageLibraryAsync: jest.fn(),
  launchCameraAsync: jest.fn(),
  getPendingResultAsync: jest.fn(),
  getMediaLibraryPermissionsAsync: async () => ({ granted: true }),
  requestMediaLibraryPermissionsAsync: async () => ({ granted: true }),
};
jest.mock('expo-image-picker', () => mockPicker);

const photo = (name: string) => ({
  canceled: false,
  assets: [{ uri: `${AppConfig.hosts.cdn}/lang/1/hashKey.json?${name}` }],
});

let customer: Customer;

/** The modules of the app that runs now. Each start has its own. */
const appNow = async () => ({
  ...(await import('#/testing/wholeApp')),
  ...(await import('#/testing/customer')),
  ...(await import('#/testing/order')),
  ...(await import('#/framework/stack')),
});
let app: Awaited<ReturnType<typeof appNow>>;

async function start() {
  app = await appNow();
  await app.openApp();
}

beforeEach(async () => {
  await AsyncStorage.clear();
  await setStorage(keys.userLang, 'en-US');
  await endApp();
  customer = (await import('#/testing/customer')).signIn();
  await start();
});

/** Opens a page above the page in view. */
async function open(address: string) {
  await act(() => app.navigateTo(address));
  await act(settled);
}

/** Adds a first photo to a form. */
async function addPhoto() {
  mockPicker.launchImageLibraryAsync.mockResolvedValue(photo('first'));
  await press(/^Add photo/);
  await press(/Choose a photo/);
}

/** The phone closes the app while the customer takes a photo. */
async function endDuringPhoto(taken: object | null = photo('second')) {
  mockPicker.launchCameraAsync.mockReturnValue(new Promise(() => {}));
  await press(/^Add photo/);
  await press(/Take a photo/);
  await endApp();
  mockPicker.getPendingResultAsync.mockResolvedValue(taken);
}

const write = (hint: RegExp, text: string) =>
  fireEvent.changeText(screen.getByLabelText(hint), text);
const sentTo = (path: string) =>
  standIn()
    .switches.calls.filter((call) => call.method === 'POST' && call.path === path)
    .map(({ body }) => JSON.parse(String(body)));
const twoPhotos = [expect.any(Number), expect.any(Number)];

async function fillRefund() {
  const { id, no } = await app.placeOrder();
  await open(`/pages/code/refund_apply/index?orderId=${id}&orderNo=${no}&pagefrom=ZOLVEA`);
  await press('I waited too long', 'radio');
  write(/^Details$/, 'Half an hour');
}

async function fillReturn() {
  const { GetRoutePassParamSingleton } = await import('#/adapter/routePassParams');
  const item = { id: '7', itemNo: '3003', itemName: 'Mug', thumbnail: '', itemCount: 2, payFee: 1 };
  GetRoutePassParamSingleton().mallRefundGoods = { refundOrderNo: 'S1', goods: [item] };
  await open('/pages/code/refund_apply_mall/index?refundType=2&goodStateN=3');
  await press(/^Item received/);
  await press('Not received', 'radio');
  await press(/^Reason/);
  await press('It arrived damaged', 'radio');
  write(/^Details$/, 'In pieces');
}

async function fillReview() {
  const { id, no } = await app.placeOrder();
  const { orders } = standIn().world;
  orders.bringTo(orders.find(customer, no), 'TRADE_CLOSED');
  await open(
    `/pages/code/evaluation/index?orderId=${id}&shopName=Raffles&isTakeaway=true&company=1`,
  );
  const rate = async (what: string, grade: string) => {
    fireEvent.press(within(screen.getByLabelText(what)).getByRole('radio', { name: grade }));
    await act(settled);
  };
  await rate('Shunfeng', 'Poor');
  await press('Spilled', 'checkbox');
  await rate('Raffles', 'Poor');
  await rate('Taste', 'Terrible');
  await press('Too sweet', 'checkbox');
  write(/^How did you like/, 'Cold: ');
  await press('Jasmine milk tea', 'checkbox');
}

test.each<[string, () => Promise<void>, send: string, path: string, sent: object]>([
  [
    'refund of drinks',
    fillRefund,
    'Submit',
    '/api/service-order/vip/order/refund',
    { reason_tag: ['I waited too long'], reason: 'Half an hour', image_id: twoPhotos },
  ],
  [
    'refund of goods',
    fillReturn,
    'Submit',
    '/api/service-order/vip/mart/order/orderRefund',
    {
      orderNo: 'S1',
      refundReason: 'It arrived damaged',
      refundGist: 'In pieces',
      goodsStatus: 0,
      imgRefundReason: [expect.any(String), expect.any(String)],
      requestItemDTOS: [{ itemCount: 2, itemNo: '3003', orderItemId: '7' }],
    },
  ],
  [
    'review',
    fillReview,
    'Send review',
    '/api/service-order/vip/order/comment',
    {
      comment: 'Cold: #Jasmine milk tea#',
      delivery_appraise: 0,
      rider_label: { content: expect.stringMatching(/^\d+$/), label_group_id: 1 },
      score: 2,
      selected_item_form_list: [{ order_item_id: 1041 }],
      label: [
        { order_score_item_id: 1, score: 1, selected: true, id: 110 },
        { order_score_item_id: 1, score: 1, selected: false },
      ],
      image_id: twoPhotos,
    },
  ],
])('a %s is found again as it was, with the new photo', async (_, fill, send, path, sent) => {
  await fill();
  await addPhoto();
  await endDuringPhoto();
  await start();
  expect(screen.getByText('2/3')).toBeOnTheScreen();
  await press(send);
  expect(sentTo(path)).toMatchObject([sent]);
});

test('a form is found again even if the phone has lost the photo', async () => {
  await fillRefund();
  await endDuringPhoto(null);
  await start();
  expect(screen.getByText(/^Your phone closed the app/)).toBeOnTheScreen();
  expect(screen.getByDisplayValue('Half an hour')).toBeOnTheScreen();
});

test.each<[string, () => Promise<unknown>]>([
  ['the next customer', async () => (await import('#/testing/customer')).signIn({ phone: '2' })],
  ['somebody who opens the app on another day', async () => jest.setSystemTime(Date.now() + 1e8)],
])('%s isn’t led to the form', async (_, change) => {
  await fillRefund();
  await endDuringPhoto();
  await change();
  await start();
  expect(app.inView()).toBe('/pages/home/home');
  expect(await AsyncStorage.getItem(keys.leftPages)).toBeNull();
});

test('the next customer doesn’t find what the last one has entered on a page below', async () => {
  await fillRefund();
  await open('/pages/member/profile/index');
  await act(async () => app.signIn({ phone: '2' }));
  mockPicker.launchImageLibraryAsync.mockReturnValue(new Promise(() => {}));
  await press('Profile photo');
  await press('Choose a photo');
  await endApp();
  await start();
  expect(app.inView()).toBe('/pages/member/profile/index');
  await act(() => app.navigateBack());
  await act(settled);
  expect(app.inView()).toBe('/pages/code/refund_apply/index');
  expect(screen.queryByDisplayValue('Half an hour')).toBeNull();
});

test('a photo that has arrived leads nobody back', async () => {
  await fillRefund();
  await addPhoto();
  await endApp();
  await start();
  expect(app.inView()).toBe('/pages/home/home');
});

test('a new profile photo is saved, and the new nickname stays in its field', async () => {
  await open('/pages/member/profile/index');
  write(/^Nickname/, 'Mei');
  mockPicker.launchImageLibraryAsync.mockReturnValue(new Promise(() => {}));
  await press('Profile photo');
  await press('Choose a photo');
  await endApp();
  mockPicker.getPendingResultAsync.mockResolvedValue(photo('me'));
  await start();
  expect(screen.getByDisplayValue('Mei')).toBeOnTheScreen();
  expect(customer.record.avatar_url).toMatch(/uploads/);
});

test('a code is read from the photo', async () => {
  await open('/pages/member/exchange_code/exchange_area/index?type=coupon');
  mockPicker.launchCameraAsync.mockReturnValue(new Promise(() => {}));
  await press('Take a photo of the code');
  await press('Take photo');
  await endApp();
  mockPicker.getPendingResultAsync.mockResolvedValue(photo('code'));
  standIn().world.exchangeCodes.show('CP26000001');
  await start();
  expect(screen.getByDisplayValue('CP26000001')).toBeOnTheScreen();
});
