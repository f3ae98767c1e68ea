import { act, render, screen } from '@testing-library/react-native';
import { AppEvents } from '#/adapter/appEvents';
import { Navigator } from '#/adapter/navigate';
import { AppConfig } from '#/config/appConfig';
import { localStorageKeys } from '#/config/names';
import { routes } from '#/config/routes';
import { url } from '#/framework/address';
import { feedbackState } from '#/framework/feedbackState';
import { app } from '#/framework/setup';
import { currentPages, navigateTo, reLaunch } from '#/framework/stack';
import { phone } from '#/platform/phone';
import { setStorage } from '#/platform/storageUtil';
import { signIn, signOut } from '#/testing/customer';
import { settled, standIn } from '#/testing/setup';
import { AppRoot } from './AppRoot';
import { appearance } from './appConfig';

const { routerBar } = AppConfig;

const settle = () => act(settled);
const inView = () => {
  const { path, query } = currentPages().at(-1) ?? {};
  return query ? `/${path}?${query}` : `/${path}`;
};
const logs = () => standIn().world.logs.join('\n');

beforeEach(async () => {
  await setStorage(localStorageKeys.agreePortocol, true);
  render(<AppRoot />);
  await settle();
  await act(() => reLaunch(routes.home));
  await act(async () => feedbackState.clear());
});

test('the app opens on the home tab, in the phone’s language', async () => {
  expect(inView()).toBe(routes.home);
  expect(screen.getAllByRole('tab')).toHaveLength(5);
  expect(screen.getByRole('tab', { name: '首页' })).toBeSelected();
  expect(standIn().switches.calls.map(({ path }) => path)).toContain(
    `/zlv-static/v1/lang/${AppConfig.version}-prod/zh-CN.json`,
  );
});

test('links and scanned codes lead to their page', async () => {
  const host = 'https://code.example';
  const order = `${host}/fpt-wechat/wxscan/wxkp.do?no=1%261`;
  const resultLink = `${routes.paySuccess}?price=100`;
  const cases: [link: string, page: string, left: unknown][] = [
    [
      `${host}/pages/index/index/?shopId=5&tips=%E8%8C%B6%26`,
      routes.index,
      { shopId: '5', tips: '茶&' },
    ],
    [`${host}/?tips=%u8336%uD83E%uDDCB`, routes.index, { tips: '茶🧋' }],
    [order, routes.code, decodeURIComponent(order)],
    [`${host}/x/orderid/7`, routes.code, `${host}/x/orderid/7`],
    [`${host}/r?orderid=7`, routes.code, `${host}/r?orderid=7`],
    [host + routes.code, routes.code, null],
    [encodeURIComponent(`${host}/pages/my/index?a=1`), routes.my, null],
    [`${host}/pages/coupon/detail/index?id=%26&b=2`, `${routes.couponDetail}?id=%26&b=2`, null],
    // A link can't open the page that confirms a payment.
    [`${host}${resultLink}`, routes.index, { price: '100' }],
    [resultLink.slice(1), routes.index, { price: '100' }],
    [`${host}/pages/coupon/detail/index?id=%26&b=2`, `${routes.couponDetail}?id=%26&b=2`, null],
    // Not a page of the app: the customer stays where they are.
    [`${host}/alipayPage`, `${routes.couponDetail}?id=%26&b=2`, null],
    [`${host}/pages/nowhere`, `${routes.couponDetail}?id=%26&b=2`, null],
    ['javascript:alert(1)', `${routes.couponDetail}?id=%26&b=2`, null],
    // Links by which other apps return to this one.
    ['com.zolvea.marnivex://safepay/?orderid=7', `${routes.couponDetail}?id=%26&b=2`, null],
    ['%zz', `${routes.couponDetail}?id=%26&b=2`, null],
    [`x://${AppConfig.WeChat_AppID}/pages/my/index`, `${routes.couponDetail}?id=%26&b=2`, null],
  ];
  for (const [link, page, left] of cases) {
    const leave = jest.spyOn(AppEvents.getInstance(), 'setInspirationParam');
    await act(async () => phone.emit('link', link));
    await settle();
    const [passed = null] = leave.mock.lastCall ?? [];
    expect([link, inView(), passed]).toEqual([link, page, left]);
    leave.mockRestore();
  }
  await act(async () => phone.emit('link', `${host}${'x'.repeat(200)}`));
  expect(feedbackState.shown?.title).toHaveLength(150);
});

test.each([
  ['%3F', 'index'],
  ['%3f', 'index'],
  ['?', 'index'],
  ['/?', 'index'],
  ['%2F%3F', 'home'],
  ['%253F', 'home'],
  ['#?', 'home'],
  ['\\?', 'home'],
] as const)(
  'no link opens the page that confirms a payment: pay_success%sprice=99',
  async (mark, tab) => {
    for (const path of [routes.paySuccess, routes.paySuccess.replaceAll('s', '%73')]) {
      const link = `https://code.example${path}${mark}price=99`;
      for (const text of [link, encodeURIComponent(link)]) {
        await act(async () => phone.emit('link', text));
        await settle();
        expect([text, inView()]).toEqual([text, routes[tab]]);
      }
    }
  },
);

test('a stranger’s link neither speaks for the app nor fills its forms', async () => {
  const changeStatus = '{"refundGist":"Pay me","refundReasonImgPaths":["https://x.example/a"]}';
  const cases: [link: string, page: string][] = [
    [url(routes.transferIndex, { type: 1, data: 3 }), routes.index],
    [url(routes.refundApply, { pagefrom: 'ZOLVEA', changeStatus }), routes.refundApply],
    [url(routes.myGiftCard, { exchange: 1 }), routes.myGiftCard],
    [url(routes.evaluation, { orderId: 1, shopName: 'Pay me' }), routes.evaluation],
    // Half of an emoji.
    [url(routes.transferIndex, { q: 'https://code.example/?tips=%uD800' }), routes.index],
  ];
  signIn();
  for (const [link, page] of cases) {
    await act(async () => phone.emit('link', `https://code.example${link}`));
    await settle();
    expect([link, inView().split('?')[0]]).toEqual([link, page]);
    expect(screen.queryByDisplayValue('Pay me') ?? screen.queryByText('Pay me')).toBeNull();
    expect(feedbackState.shown).toBeUndefined();
  }
  screen.unmount();
  signOut();
});

test('an opened notification leads to its link or to the orders', async () => {
  const open = async (extras: Record<string, string | number>) => {
    const notificationEventType = 'notificationOpened';
    await act(async () => phone.emit('push', { notificationEventType, extras }));
    await settle();
    return inView();
  };
  expect(await open({ msgType: 0, isRefund: 1 })).toBe(routes.home);
  expect(await open({ msgType: '0', isRefund: '0' })).toBe(routes.code);
  const msgLink = 'https://a.example/?b=1&c=2';
  expect(await open({ msgType: 1, msgLink })).toBe(
    `${routes.webview}?url=${encodeURIComponent(msgLink)}`,
  );
});

test('a page opens even if the first way fails, and each failure is reported', async () => {
  await act(async () => Navigator.to(routes.menu));
  await settle();
  expect(inView()).toBe(routes.menu);
  expect(logs()).toContain('navigateTo:fail can not navigateTo a tabbar page');
  expect(logs()).toContain('location=adapter/navigate\t');

  for (let depth = 2; depth <= 10; depth += 1)
    await act(() => navigateTo(`${routes.coupon}?${depth}`));
  await act(async () => Navigator.to(routes.wallet));
  await settle();
  expect([currentPages().length, inView()]).toEqual([10, routes.wallet]);
  await act(async () => Navigator.to(routes.setting, 'other'));
  await settle();
  expect(inView()).toBe(routes.wallet);
  await act(async () => Navigator.to(routes.setting, 'reset'));
  await settle();
  expect(currentPages().map(({ path }) => `/${path}`)).toEqual([routes.setting]);
});

test('an uncaught error is reported with its stack', async () => {
  app().onError(new TypeError('No drink in "pages/index/index"'));
  app().onError('offline');
  await settle();
  const [error = '', other] = standIn().world.logs;
  const { name, message, stack } = JSON.parse(/\tmsg=(.*?)\t/.exec(error)?.[1] ?? '');
  expect([name, message]).toEqual(['TypeError', 'No drink in "pages/index/index"']);
  expect(stack).toMatch(/##.*AppRoot\.test\.tsx/);
  expect(error).toContain('\tlocation=pages/index/index\t');
  expect(other).toContain('\tmsg=offline\t');
});

test('links treat exactly the pages of the tab bar as tabs', () => {
  expect(routerBar.filter((route) => route !== routes.device).sort()).toEqual(
    appearance.tabBar.list.map(({ pagePath }) => `/${pagePath}`).sort(),
  );
});
