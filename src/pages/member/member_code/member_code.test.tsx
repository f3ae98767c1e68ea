import { act, fireEvent, screen } from '@testing-library/react-native';
import { Platform } from 'react-native';
import { Navigator } from '#/adapter/navigate';
import { routes } from '#/config/routes';
import { feedbackState } from '#/framework/feedbackState';
import { PageFrame, setCurrentFrame } from '#/framework/frame';
import { stores } from '#/store/registry';
import { endSession, signIn, signInAs } from '#/testing/customer';
import { noteOpened } from '#/testing/opened';
import { showPage } from '#/testing/render';
import { settled, standIn } from '#/testing/setup';
import { callsTo, press } from '#/testing/steps';
import { rest } from '#/utils/asyncUtil';
import MemberCodePage from './index';

const codePath = '/api/service-member/vip/user/card/code';
const pollPath = '/api/service-order/vip/zolvea/trade/polling';
const toast = () => feedbackState.shown?.title;

let page: MemberCodePage;
let customer: ReturnType<typeof signIn>;
let opened: string[];

async function pass(seconds: number) {
  for (let passed = 0; passed < seconds; passed += 1) {
    act(() => void jest.advanceTimersByTime(1000));
    if (passed % 2 || passed === seconds - 1) await act(settled);
  }
}
const till = (amount: number) => {
  const { payCodes } = standIn().world;
  return payCodes.scan(payCodes.shownBy(customer), amount * 100);
};
const type = async (password: string) => {
  fireEvent.changeText(screen.getAllByLabelText('Payment password').at(-1), password);
  await act(settled);
};

function leave() {
  setCurrentFrame(new PageFrame());
  page.componentDidHide();
}
function comeBack() {
  setCurrentFrame(page.frame);
  page.componentDidShow();
}

async function open() {
  page = new MemberCodePage({});
  await showPage(page, 'en-US');
}

beforeEach(async () => {
  feedbackState.clear();
  opened = noteOpened();
  jest.spyOn(Navigator, 'redirect').mockImplementation((to) => void opened.push(`redirect ${to}`));
  customer = signIn();
  const { world } = standIn();
  world.clock.set(Date.now());
  Object.assign(world.wallets.of(customer), { gift: 6000, cash: 5000, password: '123456' });
  await open();
});
afterEach(() => {
  page.dispose();
  jest.restoreAllMocks();
});

test('a member code is renewed while it is in view, and the old one stops working', async () => {
  const { payCodes, points } = standIn().world;
  const first = payCodes.shownBy(customer);
  expect(till(5)).toBe('member');
  expect(points.of(customer)).toBe(205);
  await pass(31);
  expect(payCodes.shownBy(customer)).not.toBe(first);
  expect(payCodes.scan(first, 500)).toBe('unknown');

  standIn().switches.answer({ path: codePath, data: { code: '', img: '' } });
  await pass(30);
  expect(toast()).toBe("Couldn't get your code. Please try again");
  act(() => page.componentDidHide());
  const before = callsTo(codePath).length;
  await pass(60);
  expect(callsTo(codePath)).toHaveLength(before);
  expect(callsTo(pollPath)).toEqual([]);
});

test('yesterday’s member code isn’t shown until the new one arrives, and can be asked for', async () => {
  const hasCode = () => screen.queryAllByText('Reload').length === 0;
  const returnAfter = async (seconds: number) => {
    act(() => page.componentDidHide());
    jest.setSystemTime(Date.now() + seconds * 1000);
    standIn().switches.answer({ path: codePath, code: 500 });
    act(() => page.componentDidShow());
    await act(settled);
  };
  await returnAfter(4);
  expect(hasCode()).toBe(true);
  await returnAfter(10 * 3600);
  expect(hasCode()).toBe(false);
  await press('Reload');
  expect(hasCode()).toBe(true);

  // Who waits at the till on a bad line keeps the code, which may still work.
  standIn().switches.answer({ path: codePath, code: 500, times: 20 });
  await pass(400);
  expect(hasCode()).toBe(true);
});

test('whoever lost the line can pay as soon as it is back', async () => {
  const path = '/api/service-member/vip/prepaid-card/account';
  const { switches } = standIn();
  screen.unmount();
  page.dispose();
  switches.answer({ path, none: true });
  await open();
  // Nobody knows yet whether there is a card.
  expect(screen.queryByText(/no card/)).toBeNull();
  await press(/Tessivo/, 'switch');
  expect(page.isPayMode).toBe(true);

  switches.answer({ path, none: true });
  act(() => page.componentDidShow());
  await act(settled);
  expect(screen.getByText(/60.00 to spend/)).toBeOnTheScreen();
  // A till may be scanning the code.
  expect(feedbackState.shown).toMatchObject({
    title: expect.stringContaining('balance'),
    isHigh: true,
  });

  switches.answer({ path: pollPath, none: true, times: 99 });
  await pass(60);
  switches.reset();
  till(80);
  await pass(4);
  expect(screen.getByText('￥80')).toBeOnTheScreen();
});

test('a response about the balance that never arrives soon lets the customer pay', async () => {
  const path = '/api/service-member/vip/prepaid-card/account';
  screen.unmount();
  page.dispose();
  standIn().switches.answer({ path, delay: 600_000 });
  await open();
  await press(/Tessivo/, 'switch');
  expect(feedbackState.isWaiting).toBe(true);
  await pass(12);
  expect([page.isPayMode, feedbackState.isWaiting]).toEqual([true, false]);
});

test('the balance that the server never tells doesn’t delay the password, also after a look at another app', async () => {
  const ask = globalThis.fetch;
  let open = 0;
  // Android sends only five requests to a host at once.
  globalThis.fetch = async (url, init) => {
    while (open === 5) await rest(100);
    open += 1;
    const aborted = new Promise<never>((_, reject) => {
      init?.signal?.addEventListener('abort', reject);
    });
    return Promise.race([ask(url, init), aborted]).finally(() => {
      open -= 1;
    });
  };
  await press(/Tessivo/, 'switch');
  const path = '/api/service-member/vip/prepaid-card/account';
  standIn().switches.answer({ path, delay: 600_000, times: 99 });
  for (let visit = 0; visit < 2; visit += 1) {
    act(() => page.componentDidHide());
    act(() => page.componentDidShow());
    await pass(28);
  }
  till(80);
  await pass(3);
  expect(screen.getByText('￥80')).toBeOnTheScreen();
});

test.each([
  ['question about the payment', pollPath, 12],
  ['confirmation', '/api/service-order/vip/zolvea/trade/confirm', 4],
])('a response to the %s that never arrives holds up nobody', async (_, path, seconds) => {
  await press(/Tessivo/, 'switch');
  const { payCodes } = standIn().world;
  const code = payCodes.shownBy(customer) ?? '';
  if (path !== pollPath) {
    till(80);
    await pass(2);
  }
  standIn().switches.answer({ path, delay: 600_000 });
  await pass(2);
  if (path === pollPath) till(80);
  else await type('123456');
  payCodes.confirm(customer, code, '123456');
  await pass(seconds);
  expect(opened).toHaveLength(1);
});

test('small amounts are paid once and without a password', async () => {
  await press(/Tessivo/, 'switch');
  const wallet = standIn().world.wallets.of(customer);
  wallet.isFrozen = true;
  expect(till(25.5)).toBe('password');
  wallet.isFrozen = false;
  expect(till(25.5)).toBe('paid');
  await pass(3);
  expect(opened).toEqual([`to ${routes.paySuccess}?price=25.5`]);
  expect(till(25.5)).toBe('unknown');
  expect(wallet).toMatchObject({ gift: 3450, cash: 5000 });
  expect(standIn().world.points.of(customer)).toBe(225);
});

test('whoever has left before the till’s answer arrives reads of the payment when they return', async () => {
  await press(/Tessivo/, 'switch');
  expect(till(25.5)).toBe('paid');
  standIn().switches.answer({ path: pollPath, delay: 1000, data: { zolveaStatus: 'SUCCESS' } });
  await pass(2);
  act(leave);
  await pass(4);
  expect(opened).toEqual([]);
  act(comeBack);
  await pass(3);
  expect(opened).toEqual([`to ${routes.paySuccess}?price=25.5`]);
});

test('larger amounts need the right password', async () => {
  await press(/Tessivo/, 'switch');
  expect(till(500)).toBe('short');
  await pass(2);
  expect(screen.queryByLabelText('Payment password')).toBeNull();

  expect(till(80)).toBe('password');
  await pass(2);
  expect(screen.getByText('￥80')).toBeOnTheScreen();
  await type('111111');
  expect(screen.getByText('Reason: Wrong password. Please try again')).toBeOnTheScreen();
  await press('Confirm');
  // The payment works, but its response is lost.
  await type('11111');
  const path = '/api/service-order/vip/zolvea/trade/confirm';
  standIn().world.payCodes.confirm(
    customer,
    standIn().world.payCodes.shownBy(customer) ?? '',
    '123456',
  );
  standIn().switches.answer({ path, none: true });
  await type('123456');
  expect(screen.queryByText(/Reason/)).toBeNull();
  expect(opened).toEqual([`to ${routes.paySuccess}?price=80`]);
  expect(standIn().world.wallets.of(customer)).toMatchObject({ gift: 0, cash: 3000 });
  expect(standIn().world.points.of(customer)).toBe(280);
});

test('the password is asked for at once although the server knew no trade before', async () => {
  await press(/Tessivo/, 'switch');
  standIn().switches.answer({ path: pollPath, code: 4404, times: 99 });
  await pass(60);
  standIn().switches.reset();
  till(80);
  await pass(2);
  expect(screen.getByText('￥80')).toBeOnTheScreen();
});

test('a customer whose session ended logs in at the till and then pays', async () => {
  await press(/Tessivo/, 'switch');
  till(50);
  await pass(2);
  standIn().switches.answer({ path: '/api/service-order/vip/zolvea/trade/confirm', code: 1002 });
  await type('123456');
  expect(screen.queryByText(/Reason/)).toBeNull();
  expect(screen.getByText(/^Log in to order/)).toBeOnTheScreen();
  signInAs(customer);
  // A login by itself doesn't tell the id.
  act(() => stores.user.setUser({ ...customer.record, id: 0 }));
  await act(async () => stores.user.loginHandleCallBack());
  await pass(2);
  await type('123456');
  expect(opened).toEqual([`redirect ${routes.paySuccess}?price=50`]);
});

test('a customer whose session has ended is asked to log in before the till waits for the password', async () => {
  await press(/Tessivo/, 'switch');
  endSession();
  await pass(2);
  const login = /^Log in to order/;
  expect(screen.getByText(login)).toBeOnTheScreen();
  await press('Close');
  await pass(20);
  expect(screen.queryByText(login)).toBeNull();
  await act(async () => void signInAs(customer));
  till(80);
  await pass(2);
  expect(screen.getByText('￥80')).toBeOnTheScreen();
});

test('whoever has declined the login hears when their pay code expires', async () => {
  await press(/Tessivo/, 'switch');
  endSession();
  await pass(2);
  await press('Close');
  await pass(300);
  await press('Confirm');
  expect(screen.getByText(/^Log in to order/)).toBeOnTheScreen();
});

test('the result of a confirmed payment replaces the code page', async () => {
  await press(/Tessivo/, 'switch');
  till(50);
  await pass(2);
  await type('123456');
  await pass(4);
  expect(opened).toEqual([`redirect ${routes.paySuccess}?price=50`]);
});

test('a pay code is replaced after five minutes: first on request, then automatically', async () => {
  const { payCodes } = standIn().world;
  await press(/Tessivo/, 'switch');
  const first = payCodes.shownBy(customer);
  await pass(302);
  expect(till(5)).toBe('unknown');
  await press('Confirm');
  const second = payCodes.shownBy(customer);
  expect(second).not.toBe(first);
  await pass(302);
  expect(screen.queryByText(/has expired/)).toBeNull();
  expect(payCodes.shownBy(customer)).not.toBe(second);
  expect(till(5)).toBe('paid');
});

test('a customer who declines a new pay code keeps the old one, and can still confirm a payment with it', async () => {
  await press(/Tessivo/, 'switch');
  await pass(302);
  const code = page.image;
  await press('Cancel');
  expect(page.image).toBe(code);
  const data = { zolveaStatus: 'PROCESSING', amount: 80 };
  standIn().switches.answer({ path: pollPath, data });
  await pass(2);
  expect(screen.getAllByLabelText('Payment password').length).toBeGreaterThan(0);
  await pass(302);
  expect(screen.queryByText(/has expired/)).toBeNull();
});

test('whoever has kept an expired pay code can pay when they come back another day', async () => {
  await press(/Tessivo/, 'switch');
  await pass(302);
  await press('Cancel');
  act(leave);
  await pass(600);
  act(comeBack);
  await pass(4);
  expect(till(5)).toBe('paid');
});

test('the question about a new pay code makes way for a payment, and comes back if that fails', async () => {
  jest.replaceProperty(Platform, 'OS', 'ios');
  await press(/Tessivo/, 'switch');
  await pass(302);
  const data = { zolveaStatus: 'PROCESSING', amount: 80 };
  const { switches } = standIn();
  switches.answer({ path: pollPath, data });
  await pass(2);
  expect(screen.queryByText(/has expired/)).toBeNull();
  switches.answer({ path: '/api/service-order/vip/zolvea/trade/confirm', code: 500011, msg: 'No' });
  await type('123456');
  expect(screen.getByText(/Reason/)).toBeOnTheScreen();
  await press('Confirm');
  switches.answer({ path: pollPath, data: {} });
  await press('Close');
  await pass(2);
  expect(screen.getByText(/has expired/)).toBeOnTheScreen();
});

test('a payment made while the page was hidden is shown, even if the code has expired', async () => {
  await press(/Tessivo/, 'switch');
  await pass(302);
  await press('Confirm');
  expect(till(5)).toBe('paid');
  act(leave);
  await pass(600);
  // Phones often lose the first request after a while.
  standIn().switches.answer({ path: pollPath, none: true });
  act(comeBack);
  await pass(4);
  expect(opened).toEqual([`to ${routes.paySuccess}?price=5`]);
});

test('whoever leaves while their pay code expires gets a new one when they return', async () => {
  await press(/Tessivo/, 'switch');
  await pass(302);
  act(leave);
  await press('Confirm');
  act(comeBack);
  await pass(2);
  await press('Confirm');
  await pass(296);
  standIn().switches.answer({ path: pollPath, delay: 7000, times: 2 });
  await pass(12);
  act(leave);
  await pass(10);
  act(comeBack);
  await pass(2);
  expect(till(5)).toBe('paid');
});

test('on a slow line, a payment is shown although its code expires meanwhile', async () => {
  await press(/Tessivo/, 'switch');
  await pass(302);
  await press('Confirm');
  await pass(296);
  const data = { zolveaStatus: 'SUCCESS', amount: 5 };
  standIn().switches.answer({ path: pollPath, delay: 9000, data, times: 99 });
  await pass(20);
  expect(opened).toEqual([`to ${routes.paySuccess}?price=5`]);
});

test('a payment in the last moments of a code is shown although the server is busy meanwhile', async () => {
  await press(/Tessivo/, 'switch');
  await pass(302);
  await press('Confirm');
  await pass(297);
  expect(till(5)).toBe('paid');
  standIn().switches.answer({ path: pollPath, code: 503, times: 2 });
  await pass(30);
  expect(opened).toEqual([`to ${routes.paySuccess}?price=5`]);
});

test.each([
  ['the server tells whether somebody has paid with it', { none: true }, true, 4],
  ['half a minute has passed without a connection', { none: true }, false, 32],
  ['half a minute has passed with a busy server', { code: 503 }, false, 32],
])('an expired pay code stays until %s', async (_, failure, isAnswered, seconds) => {
  await press(/Tessivo/, 'switch');
  await pass(302);
  await press('Confirm');
  const before = callsTo(codePath).length;
  await pass(284);
  standIn().switches.answer({ path: pollPath, ...failure, times: 99 });
  await pass(24);
  expect(callsTo(codePath)).toHaveLength(before);
  if (isAnswered) standIn().switches.reset();
  await pass(seconds);
  expect(callsTo(codePath).length).toBe(isAnswered ? 1 : before + 1);
});

test('a new pay code that was lost on the way is soon requested again', async () => {
  await press(/Tessivo/, 'switch');
  await pass(302);
  standIn().switches.answer({ path: codePath, delay: 600_000 });
  await press('Confirm');
  expect(till(5)).toBe('unknown');
  await pass(36);
  expect(till(5)).toBe('paid');
});

test('whoever comes back after a new pay code was refused gets one at once', async () => {
  await press(/Tessivo/, 'switch');
  await pass(302);
  standIn().switches.answer({ path: codePath, code: 503 });
  await press('Confirm');
  act(leave);
  await pass(2);
  act(comeBack);
  await pass(4);
  expect(till(5)).toBe('paid');
});

test('no failure is shown while the outcome of a payment is unknown', async () => {
  await press(/Tessivo/, 'switch');
  till(50);
  await pass(2);
  const { payCodes } = standIn().world;
  payCodes.confirm(customer, payCodes.shownBy(customer) ?? '', '123456');
  standIn().switches.answer({ path: '/api/service-order/vip/zolvea/trade/confirm', none: true });
  standIn().switches.answer({ path: pollPath, none: true });
  await type('123456');
  expect(screen.queryByText('Payment failed')).toBeNull();
  expect(screen.getByRole('alert')).toHaveTextContent(/\S/);
  await pass(2);
  expect(opened).toEqual([`to ${routes.paySuccess}?price=50`]);
});

test.each([
  [5000, '', true],
  [5000, '123456', false],
  [0, '', false],
])(
  'with %i in the wallet and the password "%s", the advice to set one appears: %s',
  async (cash, password, is) => {
    screen.unmount();
    page.dispose();
    Object.assign(standIn().world.wallets.of(customer), { cash, password });
    await open();
    const advice = () => !!screen.queryByText('Keep your wallet safe');
    expect(advice()).toBe(false);
    await press(/Tessivo/, 'switch');
    expect(advice()).toBe(is);
    if (is) await press('Close');
    expect(advice()).toBe(false);
    // Gift cards need no wallet password.
    expect(till(25)).toBe('paid');
  },
);

test('gift cards can pay without a wallet', async () => {
  const data = { giftCard: { accountState: 0, balance: '60' }, cashStorage: null };
  standIn().switches.answer({ path: '/api/service-member/vip/prepaid-card/account', data });
  act(() => page.componentDidShow());
  await act(settled);
  await press(/Tessivo/, 'switch');
  expect(till(5)).toBe('paid');
});

test('a customer who can’t pay is told why', async () => {
  const state = (gift: number, cash: number) => ({
    giftCard: { accountState: gift, balance: '1' },
    cashStorage: { accountState: cash, balance: '1' },
  });
  const cases: [data: unknown, row: RegExp, why: string][] = [
    [state(1, 1), /account frozen/, "Your account is frozen, so you can't pay by code"],
    [state(1, 0), /no card to use/, "You can't pay with gift cards right now"],
    [null, /no card to use/, "You can't pay with gift cards right now"],
  ];
  for (const [data, row, why] of cases) {
    standIn().switches.answer({ path: '/api/service-member/vip/prepaid-card/account', data });
    act(() => page.componentDidShow());
    await act(settled);
    await press(row, 'switch');
    expect(toast()).toBe(why);
  }
  expect(page.isPayMode).toBe(false);
});

test.each([
  [0, []],
  [1, ['baiyin']],
  [6, ['henzuan']],
])('at the paid level %i, the header shows %j', async (star_level, shown) => {
  screen.unmount();
  stores.user.updateUser({ star_level });
  await open();
  const pictures = JSON.stringify(screen.toJSON()).matchAll(/me_payment_img_(\w+)/g);
  expect([...pictures].map(([, level]) => level)).toEqual(shown);
});

test('the code appears in no log', async () => {
  await press(/Tessivo/, 'switch');
  const code = standIn().world.payCodes.shownBy(customer) ?? '';
  standIn().switches.answer({ path: pollPath, code: 500 });
  await pass(4);
  const { logs } = standIn().world;
  expect(logs.join()).toContain('trade/polling');
  expect(logs.join()).not.toContain(code);
});
