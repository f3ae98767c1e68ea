import AsyncStorage from '@react-native-async-storage/async-storage';
import { act, fireEvent, screen } from '@testing-library/react-native';
import { AppConfig } from '#/config/appConfig';
import { localStorageKeys as keys } from '#/config/names';
import { setStorage } from '#/platform/storageUtil';
import { endApp } from '#/testing/restart';
import { settled, standIn } from '#/testing/setup';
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

/** Opens a form in which one photo has been added. */
async function open(address: string) {
  await act(() => app.navigateTo(address));
  await act(settled);
  mockPicker.launchImageLibraryAsync.mockResolvedValue(photo('first'));
  await app.press(/^Add photo/);
  await app.press(/Choose a photo/);
}

/** The phone closes the app while the customer takes a photo. */
async function photographAndEnd(taken: unknown = photo('second')) {
  mockPicker.launchCameraAsync.mockReturnValue(new Promise(() => {}));
  await app.press(/^Add photo/);
  await app.press(/Take a photo/);
  await endApp();
  mockPicker.getPendingResultAsync.mockResolvedValue(taken);
}

const write = (hint: RegExp, text: string) =>
  fireEvent.changeText(screen.getByPlaceholderText(hint), text);

async function openRefund() {
  const { id, no } = await app.placeOrder();
  const { orders } = standIn().world;
  const order = orders.find(customer, no);
  orders.bringTo(order, 'WAIT_SELLER_SEND_GOODS');
  await open(`/pages/code/refund_apply/index?orderId=${id}&orderNo=${no}&pagefrom=ZOLVEA`);
  await app.press('I waited too long', 'radio');
  write(/Tell us what happened/, 'Half an hour');
  return () => standIn().world.refunds.of(order);
}

test('a refund request is found again as it was, with the new photo', async () => {
  const refund = await openRefund();
  await photographAndEnd();
  await start();
  expect(app.inView()).toBe('/pages/code/refund_apply/index');
  expect(screen.getByText('2/3')).toBeOnTheScreen();
  await app.press('Submit');
  expect(refund()).toMatchObject({
    reason: 'I waited too long',
    words: 'Half an hour',
    pictures: [expect.any(String), expect.any(String)],
  });
});
