import { act, fireEvent, screen } from '@testing-library/react-native';
import { Text } from 'react-native';
import { ShareApi } from '#/adapter/share';
import type { LoginResult } from '#/api/records/login';
import { settings } from '#/config/settings';
import { url } from '#/framework/address';
import { hideToast } from '#/framework/feedbackState';
import { pathInView } from '#/framework/frame';
import { type PhoneEvents, phone } from '#/platform/phone';
import { stores } from '#/store/registry';
import { signIn, signOut } from '#/testing/customer';
import { noteOpened } from '#/testing/opened';
import { show } from '#/testing/render';
import { settled, standIn } from '#/testing/setup';
import { pass, press } from '#/testing/steps';
import { CustomerServiceButton } from './CustomerServiceButton';
import { LoginWrapper } from './login/LoginWrapper';
import { ShareWrapper } from './ShareWrapper';

let told: PhoneEvents['outside'][] = [];
phone.on('outside', (event) => told.push(event));

beforeEach(() => {
  told = [];
  phone.reset();
  hideToast();
});

test('the customer-service chat gets the customer’s name and opens in mainland China only', async () => {
  stores.user.setUser({ id: 42, name: 'Mei' });
  const started = jest.fn();
  await show(
    <CustomerServiceButton onCallBack={started}>
      <Text>Help</Text>
    </CustomerServiceButton>,
  );
  fireEvent.press(screen.getByRole('button'));
  await act(settled);
  expect(started).toHaveBeenCalledTimes(1);
  expect(told.at(-1)?.details).toEqual({ nickname: 'Mei', sdkToken: '42' });
  await press('关闭');

  phone.set({ simCountry: 'jp' });
  fireEvent.press(screen.getByRole('button'));
  await act(settled);
  expect(screen.getByText(/^Chat isn't available/)).toBeOnTheScreen();
  await press('Confirm');
  expect(started).toHaveBeenCalledTimes(1);
  expect(standIn().world.logs).toEqual([]);
});

describe('customers of the chat are told apart', () => {
  const record = '/api/service-member/vip/user/wx/info';
  const ids = () =>
    told.flatMap(({ details }) => (details as { sdkToken?: string }).sdkToken ?? []);
  const contact = async () => {
    await show(
      <LoginWrapper identityPath={pathInView()}>
        <CustomerServiceButton />
      </LoginWrapper>,
    );
    await press('Contact us');
  };

  test('a guest logs in first, and the chat waits for their id', async () => {
    signOut();
    await contact();
    expect(ids()).toEqual([]);
    expect(screen.getByText('Welcome to Zolvea')).toBeOnTheScreen();
    const { customers } = standIn().world;
    const customer = customers.add({ phone: '13800000001' });
    standIn().switches.answer({ path: record, delay: 300, data: customer.record, times: 2 });
    const session = { ...customers.logIn(customer), guest: false } as LoginResult;
    act(() => stores.user.logIn(session, { phone: '13800000001' }));
    await act(async () => stores.user.loginHandleCallBack());
    expect(ids()).toEqual([]);
    await pass(300);
    expect(ids()).toEqual([String(customer.record.id)]);
  });

  test('a guest whose login has expired before they gave a phone number logs in, too', async () => {
    signOut();
    stores.user.setToken({ token: 'expired', expired_at: '' });
    stores.user.setUser({ is_guest: true });
    await contact();
    expect(screen.getByText('Welcome to Zolvea')).toBeOnTheScreen();
  });

  test('nobody chats without an id', async () => {
    const customer = signIn();
    stores.user.setUser({ ...customer.record, id: 0 });
    standIn().switches.answer({ path: record, none: true, times: 9 });
    await contact();
    expect(screen.getByText(/^No connection/)).toBeOnTheScreen();
    expect(ids()).toEqual([]);
  });
});

test('a build without the chat’s module opens its web page', async () => {
  jest.replaceProperty(settings, 'isStandIn', false);
  const opened = noteOpened();
  await show(<CustomerServiceButton />);
  await press('Contact us');
  expect(opened).toEqual([
    `to ${url('/pages/webview/index', { url: settings.serviceWebChat, title: 'Contact us' })}`,
  ]);
  jest.restoreAllMocks();
});

test('sharing uses the chosen channel and reports one result', async () => {
  const result = jest.fn();
  const cancel = jest.fn();
  const sheet = (
    <ShareWrapper
      show
      channel={[2, 1]}
      shareData={{ title: 'Tea', path: '/pages/my/index', imageUrl: 'i' }}
      shareResult={result}
      shareCancel={cancel}
    />
  );
  const drawn = await show(sheet, 'zh-CN');
  expect(screen.queryByRole('button', { name: '支付宝' })).toBeNull();
  await press('微信');
  expect(told.at(-1)).toMatchObject({
    what: 'Share with a friend',
    details: { title: 'Tea', path: '/pages/my/index', miniProgramType: 0 },
  });
  // The share app covers this one, including its loading indicator.
  expect(screen.queryByText('loading...')).toBeNull();
  await press('取消');
  expect(result.mock.calls).toEqual([[{ code: 2, message: 'cancel' }]]);
  expect(screen.queryByRole('button', { name: '微信' })).toBeNull();
  drawn.unmount();

  await show(sheet, 'zh-CN');
  phone.set({ apps: [] });
  await press('朋友圈');
  expect(screen.getByText('uninstall')).toBeOnTheScreen();
  await press('取消');
  expect([cancel.mock.calls.length, result.mock.calls.length]).toEqual([1, 1]);
});

test('the customer is told if the installed messenger can’t be used for sharing', async () => {
  jest.spyOn(ShareApi, 'shareToFriend').mockResolvedValue({ code: 3, message: 'uninstall' });
  await show(<ShareWrapper show shareData={{ title: 'Tea' }} />, 'zh-CN');
  await press('微信');
  expect(screen.getByText('未能打开微信')).toBeOnTheScreen();
});
