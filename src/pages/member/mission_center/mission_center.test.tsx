import { act, fireEvent, screen } from '@testing-library/react-native';
import { routes } from '#/config/routes';
import { feedbackState } from '#/framework/feedbackState';
import { LangStore } from '#/lang/langStore';
import { signIn } from '#/testing/customer';
import { noteOpened } from '#/testing/opened';
import { placeOrder } from '#/testing/order';
import { showPage } from '#/testing/render';
import { settled, standIn } from '#/testing/setup';
import { callsTo } from '#/testing/steps';
import { rewardText } from './_mission_center/rewardText';
import MissionCenterPage from './index';

let opened: string[];
let page: MissionCenterPage;

beforeEach(() => {
  opened = noteOpened();
});
afterEach(() => {
  page.dispose();
  jest.restoreAllMocks();
});

const open = async () => {
  page = new MissionCenterPage({});
  await showPage(page);
};
const press = async (text: string, index = 0) => {
  fireEvent.press(screen.getAllByText(text)[index] ?? {});
  await act(settled);
};
async function order(count: number) {
  const { orders } = standIn().world;
  for (let each = 0; each < count; each += 1) {
    const { no } = await placeOrder();
    const made = orders.byName(no);
    if (made) orders.settle(made);
  }
}

test('a mission opens the page where it is completed, and its reward is claimed once', async () => {
  const customer = signIn();
  const { points } = standIn().world;
  await open();
  await press('Go');
  expect(opened).toEqual([`tab ${routes.my}`]);
  const button = screen.getByText('Check in');
  fireEvent.press(button);
  fireEvent.press(button);
  await act(settled);
  // In the mission's row and in the toast.
  expect(screen.getAllByText('+2 points')).toHaveLength(2);
  expect(screen.queryByText('Check in')).toBeNull();
  expect(points.of(customer)).toBe(202);
  expect(screen.getByText('Your points: 202')).toBeOnTheScreen();
});

test('orders count towards missions, and twenty of them earn a gift', async () => {
  const customer = signIn();
  await order(3);
  await open();
  expect(screen.getByText('Order this week (3/3)')).toBeOnTheScreen();
  expect(screen.getByText('Order again and again (3/10)')).toBeOnTheScreen();
  expect(screen.getByText('17 more orders to go')).toBeOnTheScreen();
  await order(17);
  await act(async () => {
    page.componentDidShow();
    await settled();
  });
  const { coupons } = standIn().world;
  const before = coupons.of(customer).length;
  await press('Claim');
  expect(coupons.of(customer)).toHaveLength(before + 1);
  expect(screen.getByText('20 more orders to go')).toBeOnTheScreen();
});

test('groups are identified by their position, and a gift with only a count can be claimed', async () => {
  signIn();
  await order(20);
  const gift = { type: 'Rewards', taskAchievedBoList: [{ achieveTimes: '20' }] };
  const cycle = { type: 'Daily', taskAchievedBoList: [{ memberTask: { taskId: 21 } }, {}] };
  const told = [gift, null, cycle] as unknown[];
  jest.spyOn(standIn().world.missions, 'of').mockReturnValueOnce(told as []);
  await open();
  expect(screen.getByText('Daily')).toBeOnTheScreen();
  expect(screen.getAllByText('Go')).toHaveLength(1);
  const path = '/api/service-member/vip/task/gift/star_coupon';
  standIn().switches.answer({ path, code: 0, data: null, times: 1 });
  await press('Claim');
  expect(screen.getByText(/^Claimed/)).toBeOnTheScreen();

  // Without a count, nobody knows how many orders are missing.
  screen.unmount();
  page.dispose();
  const unknown = [{ type: 'Rewards' }] as unknown[];
  jest.spyOn(standIn().world.missions, 'of').mockReturnValueOnce(unknown as []);
  await open();
  expect(screen.getByText('Rewards')).toBeOnTheScreen();
  expect(screen.queryByText(/more orders to go/)).toBeNull();
});

test('a failed request can be repeated', async () => {
  signIn();
  standIn().switches.answer({ path: '/api/service-member/vip/task', code: 1, times: 3 });
  await open();
  await press('Reload');
  expect(screen.getByText('Check in today')).toBeOnTheScreen();
});

test('a failed claim shows a message, unless the reward was already claimed', async () => {
  const customer = signIn();
  const { missions, points } = standIn().world;
  const { switches } = standIn();
  await open();
  switches.answer({ path: '/api/service-member/vip/task/award/21', status: 500, times: 1 });
  await press('Check in');
  expect(screen.getByText(/^Couldn't claim your reward/)).toBeOnTheScreen();
  act(() => feedbackState.clear());
  // The reward is claimed in another window.
  missions.receive(customer, 21);
  await press('Check in');
  expect(screen.queryByText(/^Couldn't claim your reward/)).toBeNull();
  expect(screen.queryByText('Check in')).toBeNull();
  expect(screen.getByText('Your points: 202')).toBeOnTheScreen();
  expect(points.of(customer)).toBe(202);
});

test('the group’s own missions are shown when the next pages fail', async () => {
  signIn();
  standIn().switches.answer({ path: '/api/service-member/vip/task/gift/grow', status: 500 });
  await open();
  expect(screen.getByText('Check in today')).toBeOnTheScreen();
  expect(screen.getByText('Order again and again (0/10)')).toBeOnTheScreen();
  expect(screen.queryByText('Reload')).toBeNull();
});

test('the second page of missions follows the first, however many the group has itself', async () => {
  signIn();
  const missions = (from: number) =>
    Array.from({ length: 10 }, (_, index) => ({
      memberTask: { taskId: from + index, taskName: `Mission ${from + index}` },
    }));
  const growing = { type: 'Growing', taskAchievedBoList: missions(100) };
  const told = [null, null, null, growing] as unknown[];
  jest.spyOn(standIn().world.missions, 'of').mockReturnValueOnce(told as []);
  const path = '/api/service-member/vip/task/gift/grow';
  for (const from of [200, 300]) {
    standIn().switches.answer({ path, data: { dataList: missions(from), pageNum: 2 } });
  }
  await open();
  await act(() => page.growing.loadMore());
  expect(callsTo(path).map(({ query }) => query.page)).toEqual(['1', '2']);
  expect(page.growing.records).toHaveLength(30);
});

test.each([
  [{ score: 10, exp: 5, expType: 1 as const }, '+10 points +5 Nebbix experience'],
  [{ score: 0, exp: 5, expType: 0 as const }, '+5 experience'],
  [{ score: 10, exp: 0, expType: 0 as const }, '+10 points'],
  [{ score: 0, exp: 0, expType: 0 as const }, ''],
])('the reward %j reads "%s"', async (reward, text) => {
  await LangStore.setLang('en-US');
  expect(rewardText(reward)).toBe(text);
});
