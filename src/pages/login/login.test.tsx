import { act, fireEvent, screen } from '@testing-library/react-native';
import { Pressable, Text } from 'react-native';
import { requestSenderCodeDetail } from '#/api/giftCard';
import { pageTable } from '#/app/pageTable';
import { LoginWrapper } from '#/components/login/LoginWrapper';
import { localStorageKeys } from '#/config/names';
import { routes } from '#/config/routes';
import { type Query, url } from '#/framework/address';
import { feedbackState } from '#/framework/feedbackState';
import { currentPages, navigateBack, navigateTo, reLaunch } from '#/framework/stack';
import { LangStore } from '#/lang/langStore';
import { phone } from '#/platform/phone';
import { setStorage } from '#/platform/storageUtil';
import { stores } from '#/store/registry';
import { endSession, signIn, signOut } from '#/testing/customer';
import { loseAnswerOf, settled, standIn } from '#/testing/setup';
import { press } from '#/testing/steps';
import { openApp } from '#/testing/wholeApp';
import type { Customer } from '../../../server/world/customers';
import { Page } from '../Page';
import { lastZone } from './_login/shared';

const { user } = stores;
const number = '13800000001';
const ordered = jest.fn();

/** A page with an action for members only. */
class ShopPage extends Page {
  render() {
    const order = () =>
      void user.checkLoginPipeline({ triggerPath: routes.menu, loginCallBack: ordered });
    return (
      <LoginWrapper identityPath={routes.menu}>
        <Pressable role="button" onPress={order}>
          <Text>Order tea</Text>
        </Pressable>
      </LoginWrapper>
    );
  }
}
pageTable[routes.menu.slice(1)] = async () => ({ default: ShopPage });
const type = async (name: string, text: string) => {
  fireEvent.changeText(screen.getByLabelText(name), text);
  await act(settled);
};
const open = async (path: string, query: Query = {}) => {
  await act(() => navigateTo(url(path, query)));
  await act(settled);
};
const stack = () => currentPages().map(({ path }) => `/${path}`);
const lastCode = () => String(standIn().world.textMessages.at(-1)?.text.match(/\d{6}/));
const lastCall = (path: string) =>
  standIn().switches.calls.findLast((call) => call.path.endsWith(path));

beforeEach(async () => {
  phone.reset();
  phone.set({ simCountry: 'sg' });
  signOut();
  ordered.mockClear();
  lastZone.code = '';
  await openApp();
  await act(() => LangStore.setLang('en-US'));
  await act(() => reLaunch(routes.menu));
  await act(settled);
});

test('after logging in by phone, a guest’s action continues', async () => {
  await press('Order tea');
  await press('Phone or email');
  await press('Next');
  expect(lastCall('/verifiyCode/send')).toBeUndefined();
  await type('Phone number', '+86 138 0000-0001');
  await press('Use email instead');
  await type('Email', ' mei@example.com');
  await press('Use phone instead');
  await press('Next');
  expect(stack()).toEqual([routes.menu, routes.loginPhone, routes.verCode]);
  expect(standIn().world.textMessages.at(-1)?.to).toBe(`+86 ${number}`);

  const code = lastCode();
  await type('Enter your code', code === '000000' ? '111111' : '000000');
  expect(feedbackState.shown?.title).toBe('That code is wrong or too old');
  expect(screen.getByLabelText('Enter your code')).toHaveDisplayValue('');
  expect(ordered).not.toHaveBeenCalled();

  await type('Enter your code', code);
  expect(stack()).toEqual([routes.menu]);
  expect(ordered).toHaveBeenCalledTimes(1);
  expect(screen.queryByText('Welcome to Zolvea')).toBeNull();
  const { record } = standIn().world.customers.byContact({ phone: number }) ?? {};
  expect(user.userInfo).toEqual(record);
  expect(lastCall('/agreement/sign')?.headers.authorization).toBe(
    `Bearer ${user.getToken().token}`,
  );
});

test('a login without a token fails', async () => {
  await open(routes.verCode, { type: 'email', value: 'a@b.c', mode: 'login' });
  standIn().switches.answer({ path: '/api/service-login', code: 0, data: null });
  await type('Enter your code', '123456');
  expect(stack()).toEqual([routes.menu, routes.verCode]);
  expect(user.loginStatus).toBe(false);
  expect(screen.getByText("We're having a problem. Please try again")).toBeOnTheScreen();
});

test('after a WeChat login, a guest has to give a phone number', async () => {
  await press('Order tea');
  await press('Log in with WeChat');
  await press('允许');
  expect(stack()).toEqual([routes.menu, routes.loginPhone]);
  expect(screen.getByRole('button', { name: 'Use email instead' })).toBeOnTheScreen();
  const guest = user.getToken().token;
  await type('Phone number', number);
  await press('Next');
  await type('Enter your code', lastCode());
  expect(lastCall('/login_v2')?.headers.authorization).toBe(`Bearer ${guest}`);
  expect([stack(), ordered.mock.calls.length]).toEqual([[routes.menu], 1]);
  expect(user.userInfo).toMatchObject({ phone: number, uid: 1, is_guest: false });
});

test('a WeChat guest can add a phone number even if the server refuses the page below', async () => {
  await open(routes.acceptGiftCard, { codeKey: 'G1' });
  await press('Log in with WeChat');
  await press('允许');
  // The page below repeats its request as a guest.
  expect(await act(() => requestSenderCodeDetail('G1'))).toMatchObject({ code: 1002 });
  await type('Phone number', number);
  await press('Next');
  await type('Enter your code', lastCode());
  expect(stack()).toEqual([routes.menu, routes.acceptGiftCard]);
  expect(user.isMember).toBe(true);
  // The server now answers that the gift doesn't exist.
  expect(screen.getByRole('button', { name: 'Order now' })).toBeOnTheScreen();
});

test.each<[what: string, log: (customer: Customer) => Promise<void>]>([
  [
    'by phone',
    async () => {
      await press('Phone or email');
      await type('Phone number', number);
      await press('Next');
      await type('Enter your code', lastCode());
    },
  ],
  [
    'by WeChat',
    async () => {
      await press('Log in with WeChat');
      await press('允许');
    },
  ],
  [
    'in another window',
    async (customer) => {
      await setStorage(localStorageKeys.token, standIn().world.customers.logIn(customer));
      await setStorage(localStorageKeys.user, customer.record);
      await act(() => user.followOtherWindow());
      await act(settled);
    },
  ],
])('a page that asks only once goes on after a login %s', async (_, logIn) => {
  const customer = standIn().world.customers.add({ phone: number }, 'mei');
  phone.set({ weChatAccount: 'mei' });
  const state = '/exchange/state';
  const asked = () => standIn().switches.calls.filter(({ path }) => path.endsWith(state)).length;
  const login = () => screen.queryByText('Welcome to Zolvea');
  await open(routes.giftCardExchange);
  expect([!!login(), asked()]).toEqual([true, 0]);
  await logIn(customer);
  expect([stack(), !!login(), asked()]).toEqual([[routes.menu, routes.giftCardExchange], false, 1]);
});

test('a form that a customer has begun closes if another one logs in above it', async () => {
  await act(() => signIn({ phone: '13800000002' }));
  await open(routes.logisticsWrite, { refundOrderNo: 'R1' });
  endSession();
  await open(routes.loginPhone, { type: 'phone', mode: 'login' });
  await type('Phone number', number);
  await press('Next');
  await type('Enter your code', lastCode());
  expect([stack(), user.userInfo.phone]).toEqual([[routes.menu], number]);
});

test('a form closes alone, though two others have logged in above it', async () => {
  await act(() => signIn({ phone: '13800000002' }));
  await open(routes.setting);
  await open(routes.logisticsWrite, { refundOrderNo: 'R1' });
  await open(routes.appInfo);
  for (const next of ['13800000003', '13800000004']) await act(async () => signIn({ phone: next }));
  await act(() => navigateBack());
  await act(settled);
  expect(stack()).toEqual([routes.menu, routes.setting]);
});

test('leaving a WeChat login before giving a phone number requires a new login', async () => {
  await press('Order tea');
  await press('Log in with WeChat');
  await press('允许');
  await act(() => reLaunch(routes.menu));
  await act(settled);
  await press('Order tea');
  await press('Log in with WeChat');
  await press('允许');
  expect(stack()).toEqual([routes.menu, routes.loginPhone]);
});

test('another code may be asked for after two minutes, even if the phone slept', async () => {
  await open(routes.verCode, { type: 'phone', value: number, mode: 'login', zone: '86' });
  // No timer runs while the phone sleeps.
  jest.setSystemTime(Date.now() + 118_000);
  act(() => jest.advanceTimersByTime(1000));
  expect(screen.getByText('New code in 1s')).toBeOnTheScreen();
  act(() => jest.advanceTimersByTime(1000));
  await press('Send a new code');
  expect(standIn().world.textMessages).toHaveLength(1);
  expect(screen.getByText('New code in 120s')).toBeOnTheScreen();
});

describe('on a bad line', () => {
  const retry = 'Try again';
  const another = 'Send a new code';
  const codeField = () => screen.getByLabelText('Enter your code');
  const giveNumber = async () => {
    await type('Phone number', number);
    await press('Next');
  };
  const askFor = async (mode: string) => {
    await open(routes.loginPhone, { type: 'phone', mode });
    await giveNumber();
  };
  /** Holds back the requests to `path` until the returned function is called. */
  const holdBack = (path: string) => {
    const ask = globalThis.fetch;
    let release = () => {};
    const isReleased = new Promise<void>((resolve) => {
      release = resolve;
    });
    globalThis.fetch = async (address, init) => {
      if (String(address).includes(path)) await isReleased;
      return ask(address, init);
    };
    return async () => {
      release();
      await act(settled);
    };
  };

  test('the customer goes on before their record has arrived', async () => {
    await press('Order tea');
    await press('Phone or email');
    await giveNumber();
    const release = holdBack('/wx/info');
    await type('Enter your code', lastCode());
    expect([stack(), ordered.mock.calls.length]).toEqual([[routes.menu], 1]);
    expect(user.userInfo).toMatchObject({ id: 0, phone: number, is_guest: false });
    await release();
    expect(user.userInfo).toEqual(standIn().world.customers.byContact({ phone: number })?.record);
  });

  test('a WeChat guest who turns out to be a member stays in the group order', async () => {
    const { customers, parties } = standIn().world;
    const friend = customers.add({ name: 'Mia', phone: '13800000002' });
    const me = customers.add({ name: 'Mei', phone: number });
    const { uniqueId: no } = parties.start(friend, { shop_id: 1 });
    await open(routes.partyOrder, { no });
    await press('Log in with WeChat');
    await press('允许');
    await giveNumber();
    const release = holdBack('/wx/info');
    await type('Enter your code', lastCode());
    expect(parties.memberOf(parties.of(me, no), me)).toBeDefined();
    await release();
    expect([stack().at(-1), user.userInfo.id]).toEqual([routes.partyOrder, me.record.id]);
    expect(screen.getAllByText('Mia')).not.toHaveLength(0);
  });

  test.each([false, true])(
    'a guest who needs customer service logs in, and their chat opens unless they leave (%s)',
    async (hasLeft) => {
      phone.set({ simCountry: 'cn' });
      const chats: unknown[] = [];
      const subscription = phone.on('outside', ({ what, details }) => {
        if (what.startsWith('Customer service')) chats.push(details);
      });
      await open(routes.invoiceAssistant);
      await press(/top-up/);
      await press('Contact us');
      await press('Phone or email');
      await giveNumber();
      const release = holdBack('/wx/info');
      await type('Enter your code', lastCode());
      expect(stack()).toEqual([routes.menu, routes.invoiceAssistant]);
      if (hasLeft) await act(() => navigateBack());
      await release();
      subscription.remove();
      const sdkToken = String(user.userInfo.id);
      expect(chats).toEqual(hasLeft ? [] : [expect.objectContaining({ sdkToken })]);
    },
  );

  test.each([0, 1, 2])('a login that arrives after going back %i pages is used', async (delta) => {
    await open(routes.personProfile);
    await press('Phone or email');
    await giveNumber();
    const release = holdBack('/login_v1');
    await type('Enter your code', lastCode());
    if (delta) await act(() => navigateBack({ delta }));
    await release();
    expect(stack()).toEqual([routes.menu, routes.personProfile]);
    expect(screen.queryByText('Welcome to Zolvea')).toBeNull();
  });

  test('a login that arrives after another one is dropped', async () => {
    await askFor('login');
    const release = holdBack('/login_v1');
    await type('Enter your code', lastCode());
    const { record } = await act(async () => signIn({ phone: '13900000008' }));
    await release();
    expect([stack(), user.userInfo.id]).toEqual([[routes.menu], record.id]);
  });

  test('a code can be typed although no response said that it was sent', async () => {
    loseAnswerOf('/verifiyCode/send');
    await askFor('login');
    expect(screen.getByText(/^The connection failed/)).toBeOnTheScreen();
    const first = lastCode();
    await press(another);
    expect(standIn().world.textMessages).toHaveLength(2);
    expect(screen.queryByText(/^The connection failed/)).toBeNull();
    expect(screen.getByText('New code in 120s')).toBeOnTheScreen();
    await type('Enter your code', lastCode());
    expect([stack(), first === lastCode()]).toEqual([[routes.menu], false]);
  });

  test('a code that was neither accepted nor refused is sent again as it is', async () => {
    await askFor('login');
    const code = lastCode();
    standIn().switches.answer({ path: '/api/service-login', code: 503001, msg: 'Busy' });
    await type('Enter your code', code);
    expect(screen.getByText('Busy')).toBeOnTheScreen();
    expect(codeField()).toHaveDisplayValue(code);
    await press(retry);
    expect([stack(), user.isMember]).toEqual([[routes.menu], true]);
  });

  test.each(['login', 'wechat'])(
    'a code that was used up without a response is replaced at once (%s)',
    async (mode) => {
      const { customers } = standIn().world;
      const owner = customers.add({ phone: number });
      if (mode === 'wechat') user.setToken(customers.logIn(customers.add({}, 'mei')));
      await askFor(mode);
      const code = lastCode();
      loseAnswerOf('/api/service-login');
      await type('Enter your code', code);
      expect(codeField()).toHaveDisplayValue(code);
      await press(retry);
      expect(feedbackState.shown?.title).toBe('That code is wrong or too old');
      expect(codeField()).toHaveDisplayValue('');
      await press(another);
      await type('Enter your code', lastCode());
      expect([stack(), user.userInfo.id]).toEqual([[routes.menu], owner.record.id]);
    },
  );

  test.each([
    ['change', '13900000009', routes.my],
    ['bind', '', routes.menu],
  ])('a number that was saved without a response is found (%s)', async (mode, phone, next) => {
    signIn({ phone, email: 'mei@example.com' });
    await askFor(mode);
    loseAnswerOf('/service-member/vip/user/phone');
    await type('Enter your code', lastCode());
    expect(user.userInfo.phone).toBe(phone);
    await press(retry);
    expect([stack(), user.userInfo.phone]).toEqual([[next], number]);
    expect(feedbackState.shown?.title).not.toBe('That code is wrong or too old');
  });
});

describe('a member', () => {
  const email = 'mei@example.com';

  test.each(['login', 'change'])(
    'can’t be tricked by a link into giving a stranger their code (%s)',
    async (mode) => {
      const page = url(routes.verCode, { type: 'phone', value: '13900000009', mode, zone: '86' });
      await act(async () => phone.emit('link', `https://code.example${page}`));
      await act(settled);
      expect(stack()).toEqual([routes.menu]);
    },
  );

  test('changes the phone number', async () => {
    signIn({ phone: number, email });
    standIn().world.customers.add({ phone: '13900000002' });
    await open(routes.loginPhone, { type: 'phone', mode: 'change' });
    expect(screen.queryByRole('button', { name: /instead/ })).toBeNull();
    await type('Phone number', '13900000002');
    await press('Next');
    await type('Enter your code', lastCode());
    expect(feedbackState.shown?.title).toBe('Another account uses this already');
    expect(screen.getByLabelText('Enter your code')).not.toHaveDisplayValue('');

    await act(() => reLaunch(routes.menu));
    await open(routes.loginPhone, { type: 'phone', mode: 'change' });
    await type('Phone number', '13900000003');
    await press('Next');
    // The customer corrects a digit while the wrong code is being checked.
    const code = lastCode();
    const field = screen.getByLabelText('Enter your code');
    fireEvent.changeText(field, `${code.slice(0, 5)}${(Number(code[5]) + 1) % 10}`);
    fireEvent.changeText(field, code.slice(0, 5));
    await type('Enter your code', code);
    expect(stack()).toEqual([routes.my]);
    expect(user.userInfo).toMatchObject({ phone: '13900000003', email });
  });

  test.each([
    ['expires', endSession],
    ['passes to somebody else', () => signIn({ phone: '13900000008' })],
  ])('leaves the change of their phone number if the session %s', async (_, change) => {
    signIn({ phone: number });
    await open(routes.personProfile);
    await open(routes.loginPhone, { type: 'phone', mode: 'change' });
    await type('Phone number', '13900000003');
    await press('Next');
    await act(async () => void change());
    if (change === endSession) await type('Enter your code', lastCode());
    await act(settled);
    expect(stack()).toEqual([routes.menu, routes.personProfile]);
    expect(!!screen.queryByText('Welcome to Zolvea')).toBe(change === endSession);
  });

  test.each([
    ['email', 'Email', email, { phone: number }, { bindEmail: true, phone: number }],
    ['phone', 'Phone number', number, { email }, { bindPhone: true, email }],
  ])('gives a first %s', async (kind, field, value, known, expected) => {
    signIn(known);
    await open(routes.personProfile);
    await open(routes.loginPhone, { type: kind, mode: 'bind' });
    await type(field, value);
    await press('Next');
    await type('Enter your code', lastCode());
    expect(stack()).toEqual([routes.menu, routes.personProfile]);
    expect(feedbackState.shown?.title).toBe('Done');
    expect(user.userInfo).toMatchObject({ ...expected, [kind]: value });
  });
});

test('a calling code is chosen from the list of all countries', async () => {
  await open(routes.loginPhone, { type: 'phone', mode: 'login' });
  const { switches } = standIn();
  switches.answer({ path: '/zlv-static/v1/json/country_phone_code', none: true });
  switches.answer({ path: '/zlv-static/v1/json/country_phone_code', data: null });
  await press('Country code +86');
  await press('Reload');
  await press('Reload');
  fireEvent.press(screen.getAllByRole('button', { name: /Hong Kong/ })[0] as never);
  await act(settled);
  await type('Phone number', '51234567');
  await press('Next');
  expect(standIn().world.textMessages.at(-1)?.to).toBe('+852 51234567');
  expect(currentPages().at(-1)?.query).toContain('zone=852');

  await act(() => reLaunch(routes.menu));
  await open(routes.loginPhone, { type: 'phone', mode: 'login' });
  expect(screen.getByRole('button', { name: 'Country code +86' })).toBeOnTheScreen();
  await act(() => LangStore.setLang('ja-JP'));
  await open(routes.zoneSelect);
  expect(screen.getAllByText('中国')).not.toHaveLength(0);

  // The page for login by text message starts with the calling code chosen last.
  await open(routes.loginPhoneSmscode);
  expect(screen.getByRole('button', { name: '国番号 +852' })).toBeOnTheScreen();
});

test('login by text message reports a number that belongs to another account', async () => {
  const { customers } = standIn().world;
  customers.add({ phone: number }, 'somebody');
  user.setToken(customers.logIn(customers.add({}, 'guest')));
  await open(routes.loginPhoneSmscode);
  await press('Get code');
  await press('Log in');
  expect(standIn().world.textMessages).toHaveLength(0);
  const written = `+86 ${number.slice(0, 3)} ${number.slice(3)}`;
  await type('Phone number', written);
  await press('Get code');
  expect(screen.getByText('60s')).toBeOnTheScreen();
  await type('Code', `${lastCode()}\n`);
  await press('Log in');
  expect(screen.getByText(/^This phone number belongs to another account/)).toBeOnTheScreen();
  await press('Got it');
  expect(screen.queryByRole('button', { name: 'Got it' })).toBeNull();
  expect(screen.getByLabelText('Phone number')).toHaveDisplayValue(written);
});
