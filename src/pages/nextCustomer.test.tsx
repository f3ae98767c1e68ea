import { act, fireEvent, screen } from '@testing-library/react-native';
import { TextInput } from 'react-native';
import type { AnyPage } from '#/framework/page';
import { signIn } from '#/testing/customer';
import { showPage } from '#/testing/render';
import { settled, standIn } from '#/testing/setup';
import GiftCardPurchasePage from './gift_card/purchase_detail/purchase_detail';
import { pointsFor } from './mall/_mall/usablePoints';
import PointsMallHomePage from './mall/index';
import ExchangeAreaPage from './member/exchange_code/exchange_area/index';
import MemberCodePage from './member/member_code/index';
import OpenNebbixPage from './member/open_nebbix/index';
import WalletRechargePage from './wallet/card_recharge/index';
import WalletRecordsPage from './wallet/expenses_record/index';
import WalletHomePage from './wallet/index';

let page: AnyPage;

afterEach(() => page.dispose());

/** Logs in a customer with both gift and cash balance. */
function enter(phone: string, cash: number) {
  const customer = signIn({ phone });
  Object.assign(standIn().world.wallets.of(customer), { gift: 6000, cash, password: '246802' });
}
const next = () =>
  act(async () => {
    enter('13800000002', 500);
    await settled();
  });

type Role = 'radio' | 'checkbox' | 'switch';

test.each<[what: string, open: () => AnyPage, role: Role, name: RegExp]>([
  ['amount to top up', () => new WalletRechargePage({}), 'radio', /￥100/],
  ['yes to the terms of the membership', () => new OpenNebbixPage({}), 'checkbox', /./],
  ['code that pays', () => new MemberCodePage({}), 'switch', /Tessivo/],
  ['gift to buy', () => new GiftCardPurchasePage({ id: '712' }), 'radio', /￥110/],
  ['gift card', () => new ExchangeAreaPage({ type: 'giftCard' }), 'checkbox', /./],
])('the next customer can’t continue the last one’s %s', async (_, open, role, name) => {
  enter('13800000001', 5000);
  page = open();
  await showPage(page);
  const choice = () => screen.getAllByRole(role, { name })[0];
  const typed = () => screen.UNSAFE_queryAllByType(TextInput).map(({ props }) => props.value);
  for (const field of screen.UNSAFE_queryAllByType(TextInput)) {
    fireEvent.changeText(field, 'TS26000001');
  }
  fireEvent.press(choice() ?? {});
  await act(settled);
  expect(choice()).toBeChecked();

  await next();
  expect(choice()).not.toBeChecked();
  expect(typed().join('')).toBe('');
});

test('the next customer never reads the last one’s balance', async () => {
  enter('13800000001', 4321);
  page = new WalletHomePage({});
  await showPage(page);
  expect(screen.getByText('￥43.21')).toBeOnTheScreen();
  standIn().switches.answer({ path: '/api/service-account/wallet/account/detail', none: true });
  await next();
  expect(screen.queryByText('￥43.21')).toBeNull();
});

test('the next customer never reads the last one’s records', async () => {
  const member = signIn({ phone: '13800000001' });
  standIn().world.wallets.setCash(member, 4321);
  page = new WalletRecordsPage({});
  await showPage(page);
  expect(screen.getByText('+￥43.21')).toBeOnTheScreen();
  await next();
  expect(screen.queryByText('+￥43.21')).toBeNull();
});

test('a gift doesn’t reckon with the last customer’s points', async () => {
  enter('13800000001', 5000);
  page = new PointsMallHomePage({});
  await showPage(page);
  expect(await pointsFor(150)).toBe(200);
  act(() => page.dispose());
  await next();
  expect(await pointsFor(150)).toBeUndefined();
});
