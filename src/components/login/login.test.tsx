import { act, fireEvent, screen } from '@testing-library/react-native';
import { observable, runInAction } from 'mobx';
import { observer } from 'mobx-react-lite';
import { AppState, Pressable, Text } from 'react-native';
import { LogReporter } from '#/adapter/logReporter';
import type { ApiResponse } from '#/api/client';
import { routes } from '#/config/routes';
import { url } from '#/framework/address';
import { feedbackState } from '#/framework/feedbackState';
import { PageFrame } from '#/framework/frame';
import { PlaceProvider, Shown } from '#/framework/shown';
import { phone } from '#/platform/phone';
import { type AuthAnswer, weChat } from '#/platform/wechat';
import { stores } from '#/store/registry';
import { signIn, signOut } from '#/testing/customer';
import { noteOpened } from '#/testing/opened';
import { pressBack } from '#/testing/pressBack';
import { show } from '#/testing/render';
import { settled, standIn } from '#/testing/setup';
import { pass, press } from '#/testing/steps';
import { LoginWrapper } from './LoginWrapper';

const { user } = stores;
const path = '/pages/a';
const retry = jest.fn();
const goOn = jest.fn();

/** The latest response of the page. */
const answer = observable.box<ApiResponse>({ code: 0 }, { deep: false });
const answers = (next: ApiResponse) => act(() => runInAction(() => answer.set(next)));
const force = observable.box(false);

const Shop = observer(() => (
  <Pressable testID="page" onPress={() => {}}>
    <LoginWrapper
      identityPath={path}
      resMainData={answer.get()}
      loginForce={force.get()}
      onReLoad={retry}
    >
      <Text>Content</Text>
    </LoginWrapper>
  </Pressable>
));

const popUp = () => screen.queryByRole('heading', { name: 'Welcome to Zolvea' });
const ask = (triggerPath: string, isForce = false) =>
  act(() => user.checkLoginPipeline({ triggerPath, isForce, loginCallBack: goOn }));

beforeEach(async () => {
  phone.reset();
  signOut();
  user.loginCloseAction();
  feedbackState.clear();
  answers({ code: 0 });
  act(() => runInAction(() => force.set(false)));
  jest.clearAllMocks();
});

test('the login is shown on the page that needs it until it is closed', async () => {
  await show(<Shop />);
  expect(popUp()).toBeNull();
  await ask('/pages/b');
  expect(popUp()).toBeNull();
  await ask(path);
  expect(popUp()).toBeOnTheScreen();
  await press('Close');
  expect(popUp()).toBeNull();
  act(() => user.loginHandleCallBack());
  expect(goOn).not.toHaveBeenCalled();

  // A forced login closes only with its page.
  await ask(path, true);
  expect(popUp()).toBeOnTheScreen();
  expect(screen.queryByRole('button', { name: 'Close' })).toBeNull();
  expect(screen.queryByText('Content')).toBeNull();
  // Phones would put it above the page's own header if they left this view out.
  const [, wrapper] = screen.getByTestId('page').findAllByType('View' as never);
  expect(wrapper?.props.collapsable).toBe(false);
  await act(() => screen.unmount());
  expect(user.showLogin).toBe(false);
});

test('points and coupons are advertised only where members get them', async () => {
  const { shoppingBagStore } = stores;
  for (const [region_code, promised] of [
    ['JP', /^Log in to order and see your orders$/],
    ['CN', /earn points/],
  ] as const) {
    act(() =>
      runInAction(() => {
        shoppingBagStore.shop = { id: 1, region_code };
      }),
    );
    await show(<Shop />);
    await ask(path);
    await act(settled);
    expect(screen.getByText(promised)).toBeOnTheScreen();
    screen.unmount();
  }
});

test('a response can ask for a login, and the page decides whether it can be dismissed', async () => {
  await show(<Shop />);
  for (const code of [1002, '401011', -1]) {
    answers({ code });
    expect([code, !!popUp()]).toEqual([code, true]);
  }
  await pressBack();
  expect(popUp()).toBeNull();

  // A dismissed response doesn't return with the next login.
  await ask(path);
  await press('Close');
  expect(popUp()).toBeNull();

  await ask(path);
  act(() => runInAction(() => force.set(true)));
  answers({ code: 1002 });
  await act(settled);
  expect(popUp()).toBeOnTheScreen();
  expect(screen.queryByRole('button', { name: 'Close' })).toBeNull();
});

test('a busy server can be retried after fifteen seconds, an unreachable one at once', async () => {
  await show(<Shop />);
  const button = () => screen.queryByRole('button', { name: /\D/ });
  for (const code of [500, 599, 600, 500000, 500001, 500002, 503001]) {
    answers({ code });
    expect([code, !!button()]).toEqual([code, true]);
  }
  for (const code of [404, 601, 0]) {
    answers({ code });
    expect([code, !!button()]).toEqual([code, false]);
  }

  const wait = (seconds: number) => {
    for (let second = 0; second < seconds; second += 1) act(() => jest.advanceTimersByTime(1000));
  };
  const tap = () => act(async () => void fireEvent.press(screen.getByRole('button')));
  answers({ code: 503001, told: { desc: 'Back at noon' } });
  expect(screen.getByText('Back at noon')).toBeOnTheScreen();
  wait(10);
  expect(screen.getByText(/\(5s\)$/)).toBeOnTheScreen();
  // An early tap doesn't restart the countdown.
  await tap();
  wait(4);
  expect(screen.getByText(/\(1s\)$/)).toBeOnTheScreen();
  expect(retry).not.toHaveBeenCalled();
  // A retry is possible after no response, the same one, and a different one.
  for (const [index, answered] of [undefined, answer.get(), { code: 500 }].entries()) {
    wait(15);
    await tap();
    expect(retry).toHaveBeenCalledTimes(index + 1);
    if (answered) answers(answered);
  }
  answers({ code: 600 });
  expect(screen.getByText(/^No connection/)).toBeOnTheScreen();
  await tap();
  await tap();
  expect(retry).toHaveBeenCalledTimes(5);
  answers({ code: 0 });
  expect(button()).toBeNull();
});

test('a login by WeChat continues at once, and a refused one stays on the page', async () => {
  const { customers } = standIn().world;
  customers.add({ phone: '13800000001', name: 'Mei' }, 'mei');
  phone.set({ weChatAccount: 'mei' });
  await show(<Shop />);
  await ask(path);

  await press('Log in with WeChat');
  await press('拒绝');
  expect(feedbackState.shown?.title).toBe("WeChat didn't log you in");
  standIn().switches.answer({ path: '/api/service-login', code: 0, data: null });
  await press('Log in with WeChat');
  await press('允许');
  expect(feedbackState.shown?.title).toBe("We're having a problem. Please try again");
  expect([user.loginStatus, goOn.mock.calls.length, !!popUp()]).toEqual([false, 0, true]);

  // The page's own request failed for lack of a login, too, and is repeated.
  answers({ code: 1002 });
  const weChat = screen.getByRole('button', { name: 'Log in with WeChat' });
  fireEvent.press(weChat);
  fireEvent.press(weChat);
  await act(settled);
  await press('允许');
  expect([goOn.mock.calls.length, retry.mock.calls.length]).toEqual([1, 1]);
  expect(popUp()).toBeNull();
  expect(user.userInfo).toMatchObject({ name: 'Mei', phone: '13800000001', is_guest: false });
});

test('who comes back from WeChat without a decision can try again, and a late one counts', async () => {
  const opened = noteOpened();
  const responses: ((answer: AuthAnswer) => void)[] = [];
  const request = jest
    .spyOn(weChat, 'sendAuthRequest')
    .mockImplementation(() => new Promise((resolve) => responses.push(resolve)));
  const respond = (answer: AuthAnswer) =>
    act(async () => {
      for (const resolve of responses.splice(0)) resolve(answer);
      await settled();
    });
  const tap = () => press('Log in with WeChat');
  await show(<Shop />);
  await ask(path);

  await tap();
  const { currentState } = AppState;
  Object.assign(AppState, { currentState: 'background' });
  await pass(60_000);
  Object.assign(AppState, { currentState });
  // The response may still be on its way.
  await pass(2000);
  await tap();
  expect(request).toHaveBeenCalledTimes(1);
  await pass(1000);
  await tap();
  expect(request).toHaveBeenCalledTimes(2);

  // A native module may give a response to all requests that wait for one.
  await respond({ errCode: 0, code: 'simulated-new-1', state: 'foreign' });
  expect(feedbackState.shown?.title).toBe("WeChat didn't log you in");
  await tap();
  await pass(3000);
  await tap();
  await respond({ errCode: 0, code: 'simulated-new-2', state: request.mock.calls[0]?.[1] });
  expect(feedbackState.shown).toBeUndefined();
  // New customers add their phone number.
  expect(opened).toEqual([`to ${url(routes.loginPhone, { type: 'phone', mode: 'wechat' })}`]);
  jest.restoreAllMocks();
});

test('if WeChat’s module can’t be called, the customer and the chain hear of it', async () => {
  const report = jest.spyOn(LogReporter, 'script');
  const error = new Error('called with 1 arguments');
  jest.spyOn(weChat, 'sendAuthRequest').mockRejectedValueOnce(error);
  await show(<Shop />);
  await ask(path);
  await press('Log in with WeChat');
  expect(feedbackState.shown?.title).toBe("WeChat didn't log you in");
  expect(report).toHaveBeenCalledWith(error, expect.anything());
  jest.restoreAllMocks();
});

test('a page in the stack goes on once after each login that it needed, when it comes into view', async () => {
  const shown = new Shown();
  const come = (isInView: boolean) => act(() => shown.set(isInView));
  const enter = () => act(() => signIn());
  const expired = { token: '', expired_at: '' };
  await show(
    <PlaceProvider place={{ frame: new PageFrame(), shown }}>
      <Shop />
    </PlaceProvider>,
  );
  await come(true);
  answers({ code: 1002 });
  expect([!!popUp(), retry.mock.calls.length]).toEqual([true, 0]);
  await come(false);
  await enter();
  expect(retry).not.toHaveBeenCalled();
  await come(true);
  expect([!!popUp(), retry.mock.calls.length]).toEqual([false, 1]);
  // The response takes long, and the customer looks at another page.
  await come(false);
  await come(true);
  expect(retry).toHaveBeenCalledTimes(1);

  // The server refuses the new session, too.
  act(() => user.setToken(expired));
  answers({ code: 1002 });
  expect([!!popUp(), retry.mock.calls.length]).toEqual([true, 1]);
  await press('Close');
  await enter();
  expect([!!popUp(), retry.mock.calls.length]).toEqual([false, 2]);

  // A refusal of the earlier session arrives late.
  answers({ code: 1002 });
  expect(popUp()).toBeNull();
  answers({ code: 0 });
  await enter();
  act(() => signOut());
  expect([!!popUp(), retry.mock.calls.length]).toEqual([false, 2]);
});

test('without WeChat there is one way to log in', async () => {
  phone.set({ apps: [] });
  answers({ code: -1 });
  await show(<Shop />);
  expect(screen.getByRole('button', { name: 'Phone or email' })).toBeOnTheScreen();
  expect(screen.queryByRole('button', { name: 'Log in with WeChat' })).toBeNull();
  expect(screen.queryByText('Other ways to log in')).toBeNull();
});
