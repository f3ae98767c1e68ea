import { act, fireEvent, screen } from '@testing-library/react-native';
import { Navigator } from '#/adapter/navigate';
import type { Message } from '#/api/records/message';
import { stores } from '#/store/registry';
import { signIn, signInAs } from '#/testing/customer';
import { showPage } from '#/testing/render';
import { settled, standIn } from '#/testing/setup';
import { press } from '#/testing/steps';
import type { Customer } from '../../../../server/world/customers';
import MessageCenterPage from './index';

const path = '/api/service-member/vip/message';
const opened = jest.spyOn(Navigator, 'to').mockImplementation(() => {});

let customer: Customer;
beforeEach(() => {
  opened.mockClear();
  customer = signIn();
});

const open = async () => {
  const page = new MessageCenterPage({});
  await showPage(page);
  return page;
};
const reachEnd = () =>
  act(async () => {
    fireEvent(screen.getByTestId('messages'), 'endReached');
    await settled();
  });
const box = () => standIn().world.messages.of(customer);
const asked = () =>
  standIn()
    .switches.calls.filter((call) => call.method === 'GET' && call.path === path)
    .map(({ query }) => query.current);

test('a tap on a message marks it as read and opens its page', async () => {
  await open();
  await press(/A coupon for you/);
  expect(opened).toHaveBeenLastCalledWith('/pages/coupon/index');
  expect(box().filter(({ read }) => read)).toHaveLength(1);

  standIn().switches.answer({ path: `${path}/tab-fade`, code: 1, msg: 'no' });
  await press(/Welcome to Zolvea/);
  expect(opened).toHaveBeenCalledTimes(1);

  await press('Mark all read');
  expect(screen.queryByText(/Unread messages/)).toBeNull();
  expect(screen.queryAllByLabelText('Unread')).toHaveLength(0);
  expect(box().every(({ read }) => read)).toBe(true);
});

test('the list continues after a failed page, and skips no message after one was deleted', async () => {
  const page = await open();
  standIn().switches.answer({ path, code: 600 });
  await reachEnd();
  await reachEnd();
  await press('Reload');
  expect(asked()).toEqual(['1', '2', '2']);
  expect(page.list.records).toHaveLength(12);

  standIn().switches.reset();
  const again = new MessageCenterPage({});
  again.componentDidShow();
  await act(settled);
  await act(() => again.delete(again.list.records[0] as Message));
  await act(() => again.list.loadMore());
  await act(() => again.list.loadMore());
  expect(again.list.records.map(({ id }) => id)).toEqual(box().map(({ id }) => String(id)));
});

test('a failed request can be repeated, and an empty list says so', async () => {
  standIn().switches.answer({ path, method: 'GET', times: 2, none: true });
  await open();
  expect(screen.queryByText('No messages yet')).toBeNull();
  for (const { id } of box()) standIn().world.messages.remove(customer, id);
  await press('Reload');
  expect(screen.getByText('No messages yet')).toBeOnTheScreen();
});

test('the messages appear after the login', async () => {
  const { token } = stores.user.tokenObj;
  stores.user.logOut();
  const page = await open();
  expect(screen.getByText('Welcome to Zolvea')).toBeOnTheScreen();
  stores.user.setToken({ token, expired_at: '' });
  await act(async () => {
    page.componentDidShow();
    await settled();
  });
  expect(screen.queryByRole('button', { name: 'Phone or email' })).toBeNull();
  expect(screen.getByText('A coupon for you')).toBeOnTheScreen();
});

test('a tap after the session has ended shows the login, and the next customer sees only their own messages', async () => {
  const { messages, customers } = standIn().world;
  const page = await open();
  await act(() => page.list.loadMore());
  const login = () => screen.queryByRole('button', { name: 'Phone or email' });
  const tapLate = async () => {
    customers.logOut(stores.user.tokenObj.token);
    await press(/A coupon for you/);
    expect([!!login(), opened.mock.calls.length]).toEqual([true, 0]);
  };
  await tapLate();
  const before = asked().length;
  act(() => void signInAs(customer));
  // Nothing reads as if the login had failed, even while the messages load.
  expect([login(), page.list.isOutOfDate]).toEqual([null, false]);
  await act(settled);
  expect(asked()).toHaveLength(before + 1);

  await tapLate();
  const next = await act(() => signIn({ phone: '13800000002' }));
  await act(settled);
  await act(() => page.list.loadMore());
  expect(page.list.records.map(({ id }) => id)).toEqual(
    messages.of(next).map(({ id }) => String(id)),
  );
});
