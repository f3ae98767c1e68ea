import AsyncStorage from '@react-native-async-storage/async-storage';
import { act, fireEvent, screen } from '@testing-library/react-native';
import { AppEvents } from '#/adapter/appEvents';
import { Navigator } from '#/adapter/navigate';
import { eventNames } from '#/config/names';
import { hideToast } from '#/framework/feedbackState';
import type { AnyPage } from '#/framework/page';
import { stores } from '#/store/registry';
import { signIn } from '#/testing/customer';
import { goods } from '#/testing/goods';
import { bagAt } from '#/testing/menuBag';
import { noteOpened } from '#/testing/opened';
import { pressBack } from '#/testing/pressBack';
import { showPage } from '#/testing/render';
import { standIn } from '#/testing/setup';
import { pass, press } from '#/testing/steps';
import { aroundTheCorner } from '../../server/world/addresses';
import type { Customer } from '../../server/world/customers';
import MenuTabPage from './index/index';
import CupStickersPage from './index/settlement/cup_stickers/index';
import SettlementPage from './index/settlement/index';
import InsertAddressPage from './index/settlement/insert_address/index';
import OrderRemarkPage from './index/settlement/remark/index';

const { shoppingBagStore: bags } = stores;

let customer: Customer;
let opened: string[];
let page: AnyPage;

beforeEach(async () => {
  await AsyncStorage.clear();
  customer = signIn();
  bags.setTakeoutAddress(null);
  opened = noteOpened();
  jest.spyOn(Navigator, 'back').mockImplementation(() => void opened.push('back'));
  jest.spyOn(Navigator, 'redirect').mockImplementation((to) => void opened.push(`instead ${to}`));
});
afterEach(() => {
  page.componentWillUnmount();
  page.dispose();
  hideToast();
  jest.restoreAllMocks();
});

const answer = (path: string, code: number, data?: unknown) =>
  standIn().switches.answer({ path, code, data });
const write = (label: string, text: string) =>
  fireEvent.changeText(screen.getAllByLabelText(label)[0] ?? {}, text);

async function open(next: AnyPage) {
  page = next;
  await showPage(page, 'en-US');
}

async function payAt(shopId: number) {
  await bagAt(shopId, { 1041: 1 });
  await open(new SettlementPage({}));
  await press('Pay');
}

/** Opens the checkout of a flash sale that delivers to the customer's address. */
async function openSale() {
  standIn().world.saleAddresses.add(customer, aroundTheCorner(customer));
  const activityNo = standIn().world.flashSales.start({ kind: 'goods' });
  bags.setMallFusionImmediatelyBuyBagList([goods({ itemNo: '3011', quantity: 1 })]);
  await open(new SettlementPage({ isSeckill: 'true', activityNo }));
}
const saleCheck = '/api/service-seckill/vip/seckill/address/delivery/check';

/** `kept` is what the customer has chosen or typed, and `left` the question's left button. */
test.each<[question: string, kept: string | RegExp, left: string, ask: () => Promise<unknown>]>([
  [
    'the shop is too busy for the order',
    '13800000001',
    'Back to menu',
    async () => {
      answer('/api/service-order/vip/mart/combine/submit', 1242);
      await payAt(1);
    },
  ],
  [
    'the shop is at an airport',
    '13800000001',
    'Change shop',
    async () => {
      await payAt(93);
      // This shop has others nearby, too.
      await press('Yes, this one');
    },
  ],
  ['the shop is at a station', '13800000001', 'Change shop', () => payAt(191)],
  [
    'the shipping of a flash sale can’t be had',
    /Glass cup/,
    'Order again',
    async () => {
      for (let time = 0; time < 4; time += 1) answer(saleCheck, 500);
      await openSale();
      for (let time = 0; time < 3; time += 1) await press('Try again');
    },
  ],
  [
    'a flash sale doesn’t deliver to the address',
    /^海岸公寓/,
    'Cancel',
    async () => {
      answer(saleCheck, 0, { success: 0 });
      await openSale();
    },
  ],
  [
    'the new address is incomplete',
    'Mei',
    'Not now',
    async () => {
      await open(new InsertAddressPage({}));
      write('Name', 'Mei');
      write('Phone', '13800000001');
      write('Flat or floor', '12F');
      const place = { name: 'Sea Tower', address: '', latitude: 22.5, longitude: 113.9 };
      act(() => AppEvents.getInstance().events.trigger(eventNames.mapSelectAddress, place));
      answer('/api/service-member/vip/addresses', 1240);
      await press('Save');
    },
  ],
  [
    'the remark isn’t submitted',
    'No ice',
    "Don't submit",
    async () => {
      await open(new OrderRemarkPage({}));
      write('Order note', 'No ice');
      await press('Back');
    },
  ],
  [
    'the cup’s texts aren’t saved',
    'Mei',
    "Don't save",
    async () => {
      await open(new CupStickersPage({}));
      fireEvent.press(screen.getAllByRole('button', { name: 'Who is it for?' })[0] ?? {});
      write('Who is it for?', 'Mei');
      await pass(800);
      await press('Back');
    },
  ],
  [
    'the shop makes only some drinks',
    '珠江新城店',
    '更换门店',
    async () => {
      bags.clearShoppingBag();
      await open(new MenuTabPage({ shopId: '22' }));
      act(() => AppEvents.getInstance().events.trigger(eventNames.refreshMenu));
      await pass(1500);
    },
  ],
  [
    'a group order is under way',
    '海岸公园店',
    '再拼一单',
    async () => {
      await open(new MenuTabPage({ shopId: '1' }));
      await pass(1500);
      answer('/api/service-order/vip/spell/check', 0, { uniqueId: 'P1', orderNo: 'N1' });
      await press('拼单');
    },
  ],
])('%s: closing the question changes nothing', async (_, kept, left, ask) => {
  await ask();
  expect(screen.getByRole('button', { name: left })).toBeOnTheScreen();
  await pressBack();
  expect([screen.queryByRole('alertdialog'), screen.queryByRole('dialog')]).toEqual([null, null]);
  expect(opened).toEqual([]);
  expect(screen.queryByText(kept) ?? screen.queryByDisplayValue(kept)).toBeOnTheScreen();
});
