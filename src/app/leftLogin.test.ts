import AsyncStorage from '@react-native-async-storage/async-storage';
import { act, fireEvent, screen } from '@testing-library/react-native';
import { routes } from '#/config/routes';
import { endApp } from '#/testing/restart';
import { settled, standIn } from '#/testing/setup';
import { press } from '#/testing/steps';

/** The modules of the app that runs now. Each start has its own. */
const appNow = async () => ({
  ...(await import('#/testing/wholeApp')),
  ...(await import('#/testing/customer')),
  ...(await import('#/framework/stack')),
  ...(await import('#/platform/phone')),
  user: (await import('#/store/registry')).stores.user,
  links: await import('#/platform/links'),
});
let app: Awaited<ReturnType<typeof appNow>>;

const codePage = [routes.home, routes.loginPhone, routes.verCode];
const stack = () => app.currentPages().map(({ path }) => `/${path}`);
const type = async (name: string, text: string) => {
  fireEvent.changeText(screen.getByLabelText(name), text);
  await act(settled);
};
const messages = () => standIn().world.textMessages;
const typeCode = () => type('输入验证码', String(messages().at(-1)?.text.match(/\d{6}/)));

async function start(link: string | null = null) {
  app = await appNow();
  jest.spyOn(app.links, 'initialLink').mockResolvedValue(link);
  await app.openApp();
}

/** The phone closes the app. Its customer opens it again after some seconds, possibly by a link. */
async function restart(seconds = 0, link?: string) {
  await endApp();
  jest.setSystemTime(Date.now() + seconds * 1000);
  await start(link);
}

const byPhone = async () => {
  await press('国家或地区代码 +86');
  await press(/香港/);
  await type('请输入手机号', '51234567');
  await press('下一步');
};

/** A guest wants something for members, and has a code sent for the login. */
async function askForCode(enter = byPhone) {
  await press('会员码');
  await press('手机号或邮箱登录');
  await enter();
  expect(stack()).toEqual(codePage);
}

beforeEach(async () => {
  await AsyncStorage.clear();
  await endApp();
  await start();
});

test.each<[how: string, ask: () => Promise<void>, to: string, field: string, typed: string]>([
  ['by phone', askForCode, '+852 51234567', '请输入手机号', '51234567'],
  [
    'by email',
    () =>
      askForCode(async () => {
        await press('使用邮箱登录');
        await type('请输入邮箱', 'mei@example.com');
        await press('下一步');
      }),
    'mei@example.com',
    '请输入邮箱',
    'mei@example.com',
  ],
  [
    'by the messenger',
    async () => {
      await press('会员码');
      await press('微信登录');
      await press('允许');
      await byPhone();
    },
    '+852 51234567',
    '请输入手机号',
    '51234567',
  ],
])('a login %s goes on after the phone has closed the app', async (_, ask, to, field, typed) => {
  await ask();
  await restart(20);
  expect(stack()).toEqual(codePage);
  expect(screen.getByText('100秒后可重新获取')).toBeOnTheScreen();

  // The customer has noticed a mistake.
  await act(() => app.navigateBack());
  await act(settled);
  expect(screen.getByLabelText(field)).toHaveDisplayValue(typed);
  await press('下一步');
  expect(messages().map((message) => message.to)).toEqual([to, to]);

  await restart(130);
  await press('重新获取验证码');
  await restart(290);
  await typeCode();
  expect([stack(), app.user.isMember]).toEqual([[routes.home], true]);
  const signed = standIn().switches.calls.findLast(({ path }) => path.endsWith('/agreement/sign'));
  expect(signed?.body).toContain('CN-privacy.pdf');

  await act(() => app.user.logOut());
  await restart();
  expect(stack()).toEqual([routes.home]);
});

test('a member goes on with their new phone number', async () => {
  const { record } = await act(async () => app.signIn());
  await act(() => app.navigateTo(`${routes.loginPhone}?type=phone&mode=change`));
  await act(settled);
  await type('请输入手机号', '13900000002');
  await press('下一步');
  await restart(20);
  await typeCode();
  expect([app.inView(), record.phone]).toEqual([routes.my, '13900000002']);
});

test.each<[what: string, leave: () => Promise<void>, page: string]>([
  ['once the code is too old', () => restart(301), routes.home],
  [
    'if a link opens the app',
    () => restart(0, 'https://a.example/pages/coupon/index'),
    routes.coupon,
  ],
  [
    'if a link opens the home page',
    () => restart(0, `https://a.example${routes.home}`),
    routes.home,
  ],
  [
    'if a notification opens the app',
    async () => {
      await restart();
      const notificationEventType = 'notificationOpened';
      const extras = { msgType: 0, isRefund: 0 };
      await act(async () => app.phone.emit('push', { notificationEventType, extras }));
      await act(settled);
    },
    routes.code,
  ],
  [
    'if a notification has opened a page meanwhile',
    async () => {
      await endApp();
      app = await appNow();
      void app.navigateTo(routes.coupon);
      await app.openApp();
    },
    routes.coupon,
  ],
  [
    'after the customer has left it',
    async () => {
      await act(() => app.navigateBack({ delta: 2 }));
      await restart();
    },
    routes.home,
  ],
])('the page for the code isn’t opened again %s', async (_, leave, page) => {
  await askForCode();
  await leave();
  expect(app.inView()).toBe(page);
  await restart();
  expect(stack()).toEqual([routes.home]);
});
