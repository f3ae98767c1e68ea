import { act, fireEvent, screen } from '@testing-library/react-native';
import { Image } from 'react-native';
import { feedbackState } from '#/framework/feedbackState';
import { endSession, logInAgain, signIn } from '#/testing/customer';
import { paidParty } from '#/testing/party';
import { showPage } from '#/testing/render';
import { settled, standIn } from '#/testing/setup';
import { pass } from '#/testing/steps';
import type { Customer } from '../../../../server/world/customers';
import PartyActivityPage from './activity';

const service = '/api/service-order/vip/spell';

let me: Customer;
let friends: Customer[];
let page: PartyActivityPage;

const asked = (path: string) =>
  standIn().switches.calls.filter((call) => call.path === `${service}/${path}`);
const press = async (name: string, times = 1) => {
  for (let time = 0; time < times; time += 1) {
    fireEvent.press(screen.getAllByRole('button', { name }).at(-1) ?? {});
  }
  await act(settled);
};
/** Address of the picture in a window whose text is part of the picture. */
const windowPicture = (name: string) =>
  screen.getAllByLabelText(name).find(({ props }) => props.source)?.props.source[0].uri;
const open = async (params: { id?: string; no?: string }) => {
  page = new PartyActivityPage(params);
  await showPage(page, 'zh-CN');
};
const party = () =>
  paidParty(
    [me, ...friends].map((customer) => [customer, 1]),
    { shop_id: 15 },
  );
const winnerIs = (customer?: Customer) => {
  standIn().world.partyDraws.nextWinner = customer?.record.id ?? 0;
};

beforeEach(() => {
  jest.spyOn(Image, 'getSize').mockImplementation(() => {});
  me = signIn({ phone: '13800000001', name: 'Ada' });
  friends = Array.from('BCDEFGHIJ', (name) => standIn().world.customers.add({ name }));
});
afterEach(() => {
  page.dispose();
  jest.restoreAllMocks();
});

test('several taps draw once, and the result appears after the animation', async () => {
  const { id, no } = party();
  winnerIs(me);
  await open({ id, no });
  await press('抽免单', 2);
  fireEvent.press(screen.getByLabelText('正在抽奖'));
  await press('抽免单');
  await pass(2200);
  expect(screen.queryByText('恭喜 Ada 抽中免单')).toBeNull();
  await pass(100);
  expect(asked('activity/click')).toHaveLength(1);
  expect(screen.getByText('恭喜 Ada 抽中免单')).toBeOnTheScreen();
  expect(windowPicture('恭喜 Ada 抽中免单')).toMatch(/won\.zh-CN/);
  await press('关闭');
  await press('如何领取');
  expect(windowPicture('如何领取')).toMatch(/way\.zh-CN/);
});

test('without pictures, the windows show their texts', async () => {
  const { id, no } = party();
  winnerIs(me);
  standIn().switches.answer({ path: `${service}/theme`, data: { actId: 1 } });
  await open({ id, no });
  expect(screen.getByText('抽免单')).toBeOnTheScreen();
  await press('抽免单');
  await pass(2300);
  // In the window, and on the page below.
  expect(screen.getAllByText('恭喜 Ada 抽中免单')).toHaveLength(2);
});

test('a customer whose session has ended logs in, and the draw goes on', async () => {
  const { id, no } = party();
  winnerIs(me);
  await open({ id, no });
  endSession();
  await press('抽免单');
  expect(screen.getByRole('button', { name: '手机号或邮箱登录' })).toBeOnTheScreen();
  await act(async () => logInAgain(me));
  await pass(2300);
  expect(screen.getByText('恭喜 Ada 抽中免单')).toBeOnTheScreen();
});

test('a later visitor sees the winner once; only the first eight other members are shown', async () => {
  const { id, no } = party();
  const [ben] = friends as [Customer];
  winnerIs(ben);
  standIn().world.partyDraws.draw(ben, no);
  await open({ id, no });
  expect(screen.getByText('B抽中了免单，下次就轮到您')).toBeOnTheScreen();
  await press('关闭');
  expect(screen.queryByRole('button', { name: '如何领取' })).toBeNull();
  expect(screen.queryByText('J')).toBeNull();
  await press('展开全部');
  expect(screen.getByText('J')).toBeOnTheScreen();
  act(() => page.dispose());
  await open({ id, no });
  expect(screen.queryByText('B抽中了免单，下次就轮到您')).toBeNull();
});

test.each([
  ['before the order is paid', {}, '拼单付款后即可参与抽奖'],
  ['for an order that has no draw', { no: '1' }, '这个拼单没有抽奖机会'],
])('%s the button says why nothing is drawn', async (_, params, text) => {
  await open(params);
  await press('抽免单');
  expect(screen.getByText(text)).toBeOnTheScreen();
  expect(screen.queryByLabelText('正在抽奖')).toBeNull();
});

test('a draw that seemed impossible is shown if the server allows it', async () => {
  const { id, no } = party();
  winnerIs();
  standIn().switches.answer({ path: `${service}/activity/check/rights`, none: true });
  await open({ id, no });
  await press('抽免单');
  await pass(2300);
  expect(screen.getByText('这次没有人抽中，下次再来试试')).toBeOnTheScreen();
});

test('a failed draw can be tried again, and so can a page that failed to load', async () => {
  const { id, no } = party();
  standIn().switches.answer({ path: `${service}/theme`, none: true });
  standIn().switches.answer({ path: `${service}/activity/click`, none: true });
  await open({ id, no });
  await press('重新加载');
  await press('抽免单');
  expect(feedbackState.shown).toBeTruthy();
  expect(screen.queryByLabelText('正在抽奖')).toBeNull();
  const data = { msg: '还有人没付款' };
  standIn().switches.answer({ path: `${service}/activity/click`, code: 4, data });
  await press('抽免单');
  expect(feedbackState.shown?.title).toBe(data.msg);
  await press('抽免单');
  await pass(2300);
  expect(screen.getByText('已开奖')).toBeOnTheScreen();
});

test('the winner is shown even if the result doesn’t say that somebody won', async () => {
  const spell_users = [
    { user_name: 'Ben', free: '1', free_amount: '16.00' },
    { user_name: 'Cleo' },
  ];
  standIn().switches.answer({
    path: `${service}/activity/check/rights`,
    data: { click_result: { spell_users } },
  });
  await open(party());
  expect(screen.getByText('恭喜 Ben 抽中免单')).toBeOnTheScreen();
  expect(screen.getByText('Cleo')).toBeOnTheScreen();
});

test('notifications that were enabled in the messenger can only be switched off here', async () => {
  const { id, no } = party();
  const { partyDraws } = standIn().world;
  partyDraws.setCurious(me, id, true);
  await open({ id, no });
  expect(screen.getByRole('switch', { checked: true })).toBeOnTheScreen();
  for (const told of [undefined, '这里暂时不能开启提醒']) {
    fireEvent.press(screen.getByRole('switch', { name: '开奖提醒' }));
    await act(settled);
    expect(partyDraws.isCurious(me, id)).toBe(false);
    expect(screen.getByRole('switch', { checked: false })).toBeOnTheScreen();
    expect(feedbackState.shown?.title).toBe(told);
  }
});
