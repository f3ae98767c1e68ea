import AsyncStorage from '@react-native-async-storage/async-storage';
import { act, fireEvent, screen } from '@testing-library/react-native';
import { AppEvents } from '#/adapter/appEvents';
import { Navigator } from '#/adapter/navigate';
import { walletApiFilter } from '#/api/wallet';
import { eventNames } from '#/config/names';
import { routes } from '#/config/routes';
import { feedbackState } from '#/framework/feedbackState';
import { PageFrame, setCurrentFrame } from '#/framework/frame';
import type { AnyPage } from '#/framework/page';
import { stores } from '#/store/registry';
import { endSession, signIn, signInAs } from '#/testing/customer';
import { noteOpened } from '#/testing/opened';
import { showPage } from '#/testing/render';
import { settled, standIn } from '#/testing/setup';
import { callsTo, pass, press } from '#/testing/steps';
import WalletActivityPage from './activity/index';
import WalletRechargePage from './card_recharge/index';
import WalletRecordsPage from './expenses_record/index';
import WalletHomePage from './index';
import ModifyWalletPasswordPage from './modify_pwd/index';
import ResetWalletPasswordPage from './reset_pwd/index';
import SetWalletPasswordPage from './set_pwd/index';

const account = '/api/service-account/wallet/account';
const password = '246802';

let opened: string[];
let pages: AnyPage[] = [];

beforeEach(async () => {
  await AsyncStorage.clear();
  opened = noteOpened();
  jest.spyOn(Navigator, 'redirect').mockImplementation((address) => {
    opened.push(`redirect ${address}`);
  });
  jest.spyOn(Navigator, 'back').mockImplementation((delta = 1) => {
    opened.push(`back ${delta}`);
  });
});

afterEach(() => {
  for (const page of pages) page.dispose();
  pages = [];
  jest.restoreAllMocks();
});

async function show(page: AnyPage) {
  pages.push(page);
  await showPage(page);
}

/** Types into a field, and waits until the page has checked the text. */
async function type(label: string, text: string) {
  fireEvent.changeText(screen.getByLabelText(label), text);
  await act(settled);
  await pass(500);
}

const member = (cash: number | null = 0, known = password) => {
  const customer = signIn();
  Object.assign(standIn().world.wallets.of(customer), { cash, password: known });
  return customer;
};
const walletOf = (customer: ReturnType<typeof signIn>) => standIn().world.wallets.of(customer);
const calls = (path: string) =>
  standIn().switches.calls.filter((call) => call.path.startsWith(path)).length;

test('opening a wallet needs the charter’s acceptance, and leads to its first password', async () => {
  const customer = signIn();
  // A login by itself doesn't tell the id.
  stores.user.setUser({ ...customer.record, id: 0 });
  const page = new WalletActivityPage({});
  await show(page);
  // The button appears once the customer has scrolled down.
  expect(screen.queryByRole('button', { name: 'Open wallet' })).toBeNull();
  act(() => page.onPageScroll({ scrollTop: 200 }));
  await press('Open wallet');
  expect(screen.queryByText(/Open your wallet now/)).toBeNull();
  await press(/I agree/, 'checkbox');
  await press('Open wallet');
  await press('Confirm');
  expect(opened).toEqual([`redirect ${routes.setPwd}`]);
  screen.unmount();

  await show(new SetWalletPasswordPage({}));
  const first = 'Choose a 6-digit payment password';
  await type(first, '654321');
  expect(screen.getByRole('alert')).toHaveTextContent(/too easy/);
  await type(first, password);
  await type('Enter it again', '246803');
  expect(screen.getByText(/don't match/)).toBeTruthy();
  await type(first, password);
  await type('Enter it again', password);
  expect(walletOf(customer)).toMatchObject({ cash: 0, password });
  expect(opened.at(-1)).toBe(`redirect ${routes.openAccount}`);
});

test('a password counts as saved if only the response was lost', async () => {
  const customer = member(0, '');
  await show(new SetWalletPasswordPage({}));
  const ask = globalThis.fetch;
  globalThis.fetch = async (url, init) => {
    const response = await ask(url, init);
    if (String(url).endsWith('/set-password')) throw new TypeError('Network request failed');
    return response;
  };
  await type('Choose a 6-digit payment password', password);
  await type('Enter it again', password);
  expect([walletOf(customer).password, opened]).toEqual([
    password,
    [`redirect ${routes.openAccount}`],
  ]);
});

test('a customer who opened another page while the password was saved continues on return', async () => {
  member(0, '');
  const page = new SetWalletPasswordPage({});
  await show(page);
  await type('Choose a 6-digit payment password', password);
  act(() => setCurrentFrame(new PageFrame()));
  await type('Enter it again', password);
  expect(opened).toEqual([]);
  setCurrentFrame(page.frame);
  page.componentDidShow();
  expect(opened).toEqual([`redirect ${routes.openAccount}`]);
});

test('a new password must differ from the old one, and errors are shown', async () => {
  const customer = member();
  await show(new ModifyWalletPasswordPage({}));
  await type('Enter your current password', '111112');
  expect(screen.getByRole('alert')).toHaveTextContent(/Wrong password/);
  await type('Enter your current password', password);
  await type('Enter a new password', password);
  expect(screen.getByRole('alert')).toHaveTextContent(/must be different/);
  await type('Enter a new password', '975311');
  for (const [answer, told] of [
    ['{"code":5,"errorMsg":"Not today","message":"no"}', 'Not today'],
    ['{"code":5,"errorMsg":"","message":""}', /That didn't work/],
  ] as const) {
    standIn().switches.answer({ path: `${account}/update-password`, text: answer });
    await type('Enter the new password again', '975311');
    expect(screen.getByText(told)).toBeTruthy();
    await type('Enter a new password', '975311');
  }
  await type('Enter the new password again', '975311');
  expect(walletOf(customer).password).toBe('975311');
  await pass(2000);
  expect(opened).toEqual(['back 1']);
});

test('a password page goes on after a login, and begins anew for another customer', async () => {
  const customer = member();
  await show(new ModifyWalletPasswordPage({}));
  const login = () => screen.queryByText(/Log in/);
  standIn().switches.answer({ path: `${account}/password-check`, code: 1002, times: 1 });
  await type('Enter your current password', password);
  expect(login()).toBeTruthy();
  await act(async () => {
    signInAs(customer);
    // A login by itself doesn't tell the id.
    stores.user.setUser({ ...customer.record, id: 0 });
  });
  expect(login()).toBeNull();
  await type('Enter your current password', password);
  expect(screen.getByLabelText('Enter a new password')).toBeTruthy();
  const { body } = callsTo(`${account}/password-check`).at(-1) ?? {};
  expect(JSON.parse(String(body)).userId).toBe(String(customer.record.id));

  // The login page is in view.
  act(() => setCurrentFrame(new PageFrame()));
  await act(async () => signIn({ phone: '13800000002' }));
  expect(screen.getByLabelText('Enter your current password')).toHaveDisplayValue('');
});

test('a text message code resets the password and unlocks the wallet', async () => {
  const customer = member(1050);
  const { world } = standIn();
  const pay = (typed: string) => {
    try {
      return world.wallets.takeCash(customer, 50, typed);
    } catch (refusal) {
      return (refusal as { code: number }).code;
    }
  };
  expect(['1', '2', '3', '4', '5', password].map(pay)).toEqual([
    500011, 500011, 500011, 500011, 500013, 500013,
  ]);
  await show(new WalletHomePage({}));
  expect(screen.getByText(/Your wallet is locked/)).toBeTruthy();
  expect(screen.getByText('￥10.50')).toBeTruthy();
  await press('Top up');
  expect(opened).toEqual([]);

  // The customer has just logged in again, by the messenger.
  stores.user.setUser({ is_guest: false });
  await press('Reset password');
  expect(screen.getByText(/138XXXX0001/)).toBeTruthy();
  await press('Confirm');
  await pass(2000);
  expect(opened).toEqual([`to ${routes.resetWalletPwd}`]);
  screen.unmount();

  await show(new ResetWalletPasswordPage({}));
  const code = world.textMessages.at(-1)?.text.match(/\d{6}/)?.[0] ?? '';
  await type('Enter your code', code === '000000' ? '000001' : '000000');
  expect(screen.getByRole('alert')).toHaveTextContent(/wrong or too old/);
  // Phones offer to fill in the code, but no password.
  const offered = (label: string) => screen.getByLabelText(label).props.autoComplete;
  expect(offered('Enter your code')).toBe('one-time-code');
  // Japanese keyboards write wide digits, except in fields for passwords.
  await type(
    'Enter your code',
    code.replace(/\d/g, (digit) => '０１２３４５６７８９'.charAt(+digit)),
  );
  expect(offered('Choose a 6-digit payment password')).toBe('off');
  await type('Choose a 6-digit payment password', '975311');
  await type('Enter it again', '975311');
  expect(pay('975311')).toBeUndefined();

  // The codes must not appear in storage, logs or addresses.
  const kept = JSON.stringify(await AsyncStorage.multiGet(await AsyncStorage.getAllKeys()));
  const told = [kept, ...world.logs, ...opened].join();
  expect(told).toContain('check-code');
  expect(told).not.toMatch(new RegExp(`975311|${code}`));
});

test('a lock expires', () => {
  const customer = member(100);
  const { wallets, clock } = standIn().world;
  for (let time = 0; time < 5; time += 1) {
    expect(() => wallets.checkPassword(customer, '0')).toThrow();
  }
  expect(wallets.spendable(customer)).toBe(0);
  clock.set(clock.now() + 31 * 60_000);
  expect(wallets.spendable(customer)).toBe(100);
});

test('a top-up needs a password first; a failed refresh keeps the balance in view', async () => {
  const customer = member(2000, '');
  const page = new WalletHomePage({});
  await show(page);
  await press('Top up');
  expect(screen.getByText('Keep your wallet safe')).toBeTruthy();
  await press('Close');
  expect(screen.queryByText('Keep your wallet safe')).toBeNull();

  walletOf(customer).password = password;
  standIn().switches.answer({ path: `${account}/detail`, none: true });
  await act(async () => {
    page.componentDidShow();
    await settled();
  });
  expect(screen.getByText(/Couldn't load your wallet/)).toBeTruthy();
  expect(screen.getByText('￥20.00')).toBeTruthy();

  act(() => feedbackState.clear());
  const unheardOf = { accStatus: 'AS03', balance: 2000 };
  standIn().switches.answer({ path: `${account}/detail`, data: unheardOf });
  await act(async () => {
    page.componentDidShow();
    await settled();
  });
  expect(screen.getByText(/Couldn't load your wallet/)).toBeTruthy();
});

test('“Top up” opens the login again if it was closed', async () => {
  member();
  endSession();
  await show(new WalletHomePage({}));
  await press('Close');
  expect(screen.queryByText('Welcome to Zolvea')).toBeNull();
  await press('Top up');
  expect(screen.getByText('Welcome to Zolvea')).toBeTruthy();
});

test('a wallet can be topped up although the server says nothing of it', async () => {
  member();
  standIn().switches.answer({ path: `${account}/detail`, data: null });
  await show(new WalletHomePage({}));
  await press('Top up');
  expect(opened).toEqual([`to ${routes.cardRecharge}`]);
});

test('an order that the older service doesn’t confirm isn’t called a success', async () => {
  member();
  standIn().world.recharges.isNewService = false;
  standIn().switches.answer({ path: '/api/service-order/vip/order/wallet/recharge', data: {} });
  await recharge(new WalletRechargePage({}));
  expect(feedbackState.shown?.title).toBe("Couldn't top up. Please try again later");
});

test('a tap on “Top up” waits until the app knows whether there is a password', async () => {
  member();
  standIn().switches.answer({ path: `${account}/has-pay-password`, none: true, times: 1 });
  await show(new WalletHomePage({}));
  fireEvent.press(screen.getByRole('button', { name: 'Top up' }));
  expect(screen.queryByText('Keep your wallet safe')).toBeNull();
  await act(settled);
  expect(opened).toEqual([`to ${routes.cardRecharge}`]);
});

/** Chooses the outcome in the payment dialog. */
async function payAt(choice: string) {
  await act(settled);
  await press(choice);
}

/** Neither the payment app nor the wallet says that the customer has paid. */
async function payUnheard() {
  const { switches } = standIn();
  switches.answer({ path: `${account}/trade-record`, none: true, times: 20 });
  await payAt('已付款，但应用收不到结果');
  await pass(12_000);
  switches.reset();
}

async function recharge(page: AnyPage, card = /￥100/) {
  await show(page);
  await press(card, 'radio');
  await press('Top up');
  await press('Top up');
}

test.each([true, false])(
  'a recharge is paid once and adds its bonus (new service: %s)',
  async (isNewService) => {
    const customer = member();
    standIn().world.recharges.isNewService = isNewService;
    const refreshed = jest.fn();
    const stop = AppEvents.getInstance().events.on(eventNames.refreshCash, refreshed);
    await recharge(new WalletRechargePage({ fromPage: 'settlement' }));
    await payAt('确认支付');
    await pass(100);
    stop.remove();
    expect(walletOf(customer).cash).toBe(10_500);
    expect(refreshed).toHaveBeenCalledTimes(1);
    expect(opened).toEqual([`to ${routes.rechargeResult}?fromPage=settlement`]);

    // Another top-up of the same amount is charged again.
    await press('Top up');
    await press('Top up');
    await payAt('确认支付');
    await pass(100);
    expect(walletOf(customer).cash).toBe(21_000);
  },
);

test.each([
  { isSame: true, answer: { none: true } },
  { isSame: false, answer: { none: true } },
  { isSame: false, answer: { code: 500000 } },
])(
  'an earlier top-up is checked before another one is paid: $isSame, $answer',
  async ({ isSame, answer }) => {
    const customer = member();
    await recharge(new WalletRechargePage({}));
    const order = '/api/service-order/vip/order/wallet/recharge';
    standIn().switches.answer({ path: `${account}/trade-record`, times: 20, ...answer });
    await payAt('已付款，但应用收不到结果');
    await pass(12_000);
    expect(screen.getByText(/haven't heard back/)).toBeTruthy();
    expect(walletOf(customer).cash).toBe(10_500);

    // While the outcome is unknown, nothing else is ordered and no failure is reported.
    act(() => feedbackState.clear());
    await press('Top up');
    await press('Top up');
    expect(calls(order)).toBe(1);
    expect(screen.getByText(/haven't heard back/)).toBeTruthy();
    standIn().switches.reset();
    if (!isSame) await press(/￥500/, 'radio');
    await press('Top up');
    await press('Top up');
    expect([calls(order), opened]).toEqual([0, []]);
    expect(screen.getByText('Your last top-up of ￥100 has arrived')).toBeTruthy();
    expect(walletOf(customer).cash).toBe(10_500);
  },
);

test('a top-up without a bonus isn’t paid twice if its result was lost', async () => {
  const customer = member();
  // The older service credits an order each time it is paid.
  standIn().world.recharges.isNewService = false;
  await recharge(new WalletRechargePage({}), /￥50$/);
  await payUnheard();
  await press('Top up');
  await press('Top up');
  expect(screen.getByText('Your last top-up of ￥50 has arrived')).toBeTruthy();
  expect(walletOf(customer).cash).toBe(5000);
});

test.each([true, false])(
  'a top-up that the wallet lists together with its bonus has arrived (new service: %s)',
  async (isNewService) => {
    const customer = member();
    const { recharges, wallets } = standIn().world;
    recharges.isNewService = isNewService;
    const list = wallets.recharge.bind(wallets);
    jest.spyOn(wallets, 'recharge').mockImplementation((owner, amount, bonus) => {
      list(owner, amount + bonus, 0);
    });
    await recharge(new WalletRechargePage({}));
    await payUnheard();
    await press('Top up');
    await press('Top up');
    expect(screen.getByText('Your last top-up of ￥100 has arrived')).toBeTruthy();
    expect([opened, walletOf(customer).cash]).toEqual([[], 10_500]);
  },
);

test('a paid top-up of the older service isn’t charged again though the wallet is busy for a moment', async () => {
  const customer = member();
  standIn().world.recharges.isNewService = false;
  await recharge(new WalletRechargePage({}));
  await payUnheard();
  const { cash } = walletOf(customer);
  jest.setSystemTime(Date.now() + 31 * 60_000);
  standIn().switches.answer({ path: `${account}/trade-record`, code: 500 });
  await press('Top up');
  await press('Top up');
  expect(screen.queryByRole('button', { name: '确认支付' })).toBeNull();
  expect([opened, walletOf(customer).cash]).toEqual([[], cash]);
});

test('a paid top-up that the wallet lists late doesn’t count as a new one', async () => {
  const customer = member();
  await recharge(new WalletRechargePage({}));
  await payUnheard();
  standIn().switches.answer({ path: `${account}/trade-record`, data: { records: [] }, times: 4 });
  await pass(60_000);
  await press('Top up');
  await press('Top up');
  expect(screen.getByText('Your last top-up of ￥100 has arrived')).toBeTruthy();
  expect([opened, walletOf(customer).cash]).toEqual([[], 10_500]);
});

test.each([true, false])(
  'money that was spent isn’t taken for a top-up that nobody has paid (new service: %s)',
  async (isNewService) => {
    const customer = member(20_000);
    const { recharges, wallets } = standIn().world;
    recharges.isNewService = isNewService;
    await recharge(new WalletRechargePage({}));
    await payAt('取消');
    wallets.takeCash(customer, 10_000, password);
    await press('Top up');
    await press('Top up');
    expect(screen.queryByText(/has arrived/)).toBeNull();
    await payAt('确认支付');
    await pass(100);
    expect(walletOf(customer).cash).toBe(20_500);
  },
);

test.each([500, 500000])(
  'a new wallet can be topped up although the list of its movements fails (%i)',
  async (code) => {
    const customer = member();
    standIn().switches.answer({ path: `${account}/trade-record`, code, times: 99 });
    await recharge(new WalletRechargePage({}));
    await payAt('确认支付');
    await pass(100);
    expect(walletOf(customer).cash).toBe(10_500);
  },
);

test('without a list of movements, the older service takes no top-up that nobody could find again', async () => {
  const customer = member();
  standIn().world.recharges.isNewService = false;
  standIn().switches.answer({ path: `${account}/trade-record`, code: 500 });
  await recharge(new WalletRechargePage({}));
  expect(screen.queryByRole('button', { name: '确认支付' })).toBeNull();
  await press('Top up');
  await press('Top up');
  await payUnheard();
  await press('Top up');
  await press('Top up');
  expect(screen.getByText('Your last top-up of ￥100 has arrived')).toBeTruthy();
  expect(walletOf(customer).cash).toBe(10_500);
});

test.each([true, false])(
  'a new wallet can be topped up although the server refuses to list its movements (new service: %s)',
  async (isNewService) => {
    const customer = member();
    standIn().world.recharges.isNewService = isNewService;
    standIn().switches.answer({ path: `${account}/trade-record`, code: 4004, times: 20 });
    await recharge(new WalletRechargePage({}));
    await payAt('取消');
    await press('Top up');
    await press('Top up');
    await payAt('确认支付');
    await pass(100);
    expect([opened, walletOf(customer).cash]).toEqual([[`to ${routes.rechargeResult}`], 10_500]);
  },
);

test('the chosen top-up stays chosen if the offers are loaded again in another order', async () => {
  const customer = member();
  const page = new WalletRechargePage({});
  await show(page);
  await press(/￥100/, 'radio');
  const { list = [], ...rest } = page.offer.data ?? {};
  const data = { ...rest, list: [...list].reverse() };
  standIn().switches.answer({ path: `${account}/card-list`, data });
  await act(() => page.offer.reload());
  await press('Top up');
  await press('Top up');
  await payAt('确认支付');
  await pass(100);
  expect(walletOf(customer).cash).toBe(10_500);
});

test('taps during a payment neither start another one nor change its amount', async () => {
  const customer = member();
  await recharge(new WalletRechargePage({}));
  await press(/￥500/, 'radio');
  await press('Top up');
  await press('Top up');
  expect(calls('/api/service-order/vip/order/wallet/recharge')).toBe(1);
  expect(screen.getByRole('radio', { name: /￥100/ })).toBeChecked();
  await payAt('确认支付');
  await pass(100);
  expect(walletOf(customer).cash).toBe(10_500);
});

test('a customer who opened another page while paying sees a message and stays there', async () => {
  const customer = member();
  await recharge(new WalletRechargePage({}));
  act(() => setCurrentFrame(new PageFrame()));
  await payAt('确认支付');
  await pass(100);
  expect([walletOf(customer).cash, opened]).toEqual([10_500, []]);
  expect(screen.getByText("You've topped up")).toBeTruthy();
});

/** Logs the same customer in again. */
async function logInAgain(customer: ReturnType<typeof signIn>) {
  const { user } = stores;
  expect(screen.getByText(/Log in/)).toBeTruthy();
  signInAs(customer);
  await act(async () => user.loginHandleCallBack());
  await act(settled);
}

test.each([
  '/api/service-order/vip/order/wallet/recharge',
  '/api/service-order/vip/combination/prepay',
])('an expired session at %s needs a login, and the top-up continues', async (path) => {
  const customer = member();
  await show(new WalletRechargePage({}));
  await press(/￥100/, 'radio');
  standIn().switches.answer({ path, code: 1002, times: 1 });
  await press('Top up');
  await press('Top up');
  await logInAgain(customer);
  await payAt('确认支付');
  await pass(100);
  expect([walletOf(customer).cash, opened]).toEqual([10_500, [`to ${routes.rechargeResult}`]]);
});

test('a session that expires while paying needs a login, and the payment counts', async () => {
  const customer = member();
  await recharge(new WalletRechargePage({}));
  const path = `${account}/trade-record`;
  standIn().switches.answer({ path, code: 1002, times: 1 });
  await payAt('已付款，但应用收不到结果');
  await pass(12_000);
  await press('Top up');
  await press('Top up');
  await logInAgain(customer);
  expect(screen.getByText('Your last top-up of ￥100 has arrived')).toBeTruthy();
  expect(walletOf(customer).cash).toBe(10_500);
});

test.each([
  ['取消', true, 1],
  ['取消', false, 1],
  // Another window may have started to pay the same order.
  ['支付失败', true, 1],
  ['支付失败', false, 2],
])(
  'a top-up can be paid later, after %s (new service: %s), with order %i',
  async (choice, isNewService, orders) => {
    const customer = member();
    standIn().world.recharges.isNewService = isNewService;
    await recharge(new WalletRechargePage({}));
    await payAt(choice);
    await pass(100);
    expect([walletOf(customer).cash, opened]).toEqual([0, []]);
    await press('Top up');
    await press('Top up');
    await payAt('确认支付');
    await pass(100);
    expect(walletOf(customer).cash).toBe(10_500);
    expect(calls('/api/service-order/vip/order/wallet/recharge')).toBe(orders);
    // These services don't know about top-ups.
    for (const call of ['order/isPay', 'mart/order/orderCancel'])
      expect(calls(`/api/service-order/vip/${call}`)).toBe(0);
  },
);

test.each([1, 25])(
  'a top-up that was spent before its result arrived isn’t charged again, after %i payments',
  async (payments) => {
    const customer = member();
    await recharge(new WalletRechargePage({}));
    await payUnheard();
    const { wallets } = standIn().world;
    for (let left = payments; left > 0; left -= 1) wallets.setCash(customer, left - 1);
    const prepay = '/api/service-order/vip/combination/prepay';
    standIn().switches.answer({ path: prepay, code: 1161, msg: 'Paid already' });
    await press('Top up');
    await press('Top up');
    expect(screen.getByText('Your last top-up of ￥100 has arrived')).toBeTruthy();
    expect(calls('/api/service-order/vip/order/wallet/recharge')).toBe(0);
  },
);

test('a successful response without an order number shows an error', async () => {
  member();
  standIn().switches.answer({ path: '/api/service-order/vip/order/wallet/recharge', data: null });
  await recharge(new WalletRechargePage({}));
  expect(screen.getByText(/^Couldn't top up/)).toBeTruthy();
});

test.each([
  ['without a card', 0, /Choose an amount/],
  ['above the limit', 499_000, /over your wallet's limit/],
])('a recharge %s is refused', async (_, cash, why) => {
  const customer = member(cash);
  await show(new WalletRechargePage({}));
  if (cash) await press(/￥100/, 'radio');
  await press('Top up');
  await press('Top up');
  expect(screen.getByText(why)).toBeTruthy();
  expect(walletOf(customer).cash).toBe(cash);
});

test.each([
  [true, '{"code":5021,"message":"Top-ups are closed tonight"}'],
  [false, '{"responseCode":"5021","responseMsg":"Top-ups are closed tonight"}'],
])('a refused recharge shows the server’s reason (new service: %s)', async (isNewService, text) => {
  member();
  standIn().world.recharges.isNewService = isNewService;
  standIn().switches.answer({ path: '/api/service-order/vip/order/wallet/recharge', text });
  await recharge(new WalletRechargePage({}));
  expect(screen.getByText('Top-ups are closed tonight')).toBeTruthy();
});

test('the transactions contain every change and add up to the balance', async () => {
  const customer = member(null);
  const { wallets } = standIn().world;
  walletOf(customer).gift = 500;
  wallets.recharge(customer, 3000, 0);
  wallets.takeGift(customer, 800, { orderNo: 'A' });
  wallets.takeCash(customer, 1850, password);
  wallets.giveBack(customer, { cash: 1850 }, { orderNo: 'A' });
  await show(new WalletRecordsPage({}));
  const rows = screen.getAllByText(/^Zolvea wallet|^[+-]￥/).map(({ props }) => props.children);
  expect(rows).toEqual([
    'Zolvea wallet: Refund',
    '+￥18.50',
    'Zolvea wallet: Payment',
    '-￥18.50',
    'Zolvea wallet: Top-up',
    '+￥30.00',
  ]);
  expect(walletOf(customer).cash).toBe(3000);
});

test('equal and new transactions leave no gaps or duplicates in the list', async () => {
  const customer = member();
  const { wallets, clock } = standIn().world;
  const recharge = () => {
    clock.set(clock.now() + 1000);
    wallets.recharge(customer, 100, 0);
  };
  for (let count = 0; count < 44; count += 1) recharge();
  wallets.recharge(customer, 100, 0);
  const page = new WalletRecordsPage({});
  await show(page);
  recharge();
  while (!page.list.isComplete) await act(() => page.list.loadMore());
  expect(page.list.records).toHaveLength(45);
  expect(new Set(page.list.records.map(page.list.keyOf)).size).toBe(45);
});

test('an unknown operation isn’t sent', () => {
  // @ts-expect-error: no such code
  expect(walletApiFilter('toString')).toBeUndefined();
});
