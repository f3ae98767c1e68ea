import { act, fireEvent, screen } from '@testing-library/react-native';
import { Platform } from 'react-native';
import { Navigator } from '#/adapter/navigate';
import { UiFeedback } from '#/adapter/uiFeedback';
import { feedbackState } from '#/framework/feedbackState';
import { PageFrame, setCurrentFrame } from '#/framework/frame';
import * as stack from '#/framework/stack';
import type { Page } from '#/pages/Page';
import { stores } from '#/store/registry';
import { logInAgain, signOut } from '#/testing/customer';
import {
  asked,
  choose,
  drinks,
  enter,
  friend,
  me,
  nextCheck,
  no,
  opened,
  page,
  parties,
  service,
} from '#/testing/partyRoom';
import { pressBack } from '#/testing/pressBack';
import { showPage } from '#/testing/render';
import { settled, standIn } from '#/testing/setup';
import { pass, press } from '#/testing/steps';
import { PartyStart } from '../_menu/party/PartyStart';
import SettlementPage from '../settlement';
import PartyDefaultPage from './default';
import PartyMenuPage from './menu';

test('changes of others appear within two seconds; without changes only the version is requested', async () => {
  await enter(me);
  parties().join(friend, no);
  await nextCheck();
  expect(screen.getByText('Mia')).toBeOnTheScreen();
  choose(friend, drinks);
  await nextCheck();
  expect(screen.getByText('樱花草莓奶茶')).toBeOnTheScreen();
  expect(screen.getByText('1人已选好')).toBeOnTheScreen();
  parties().choose(me, no, { isChoosing: true });
  await nextCheck();
  expect(screen.getByText('1人已选好，1人选购中')).toBeOnTheScreen();

  const before = asked();
  await pass(20_000);
  expect(asked() - before).toBe(10);
  act(() => setCurrentFrame(new PageFrame()));
  await pass(20_000);
  expect(asked() - before).toBe(10);
});

test.each([
  ['without a status it is open', () => ({ uniqueId: 'P1' }), /party\/party\?no=P1$/],
  [
    'its master, whose id is a string, is led to the order',
    () => ({ uniqueId: 'P1', orderNo: 'N1', userId: String(me.record.id) }),
    /order_detail.*orderNo=N1$/,
  ],
  [
    'a member is led to the group order',
    () => ({ uniqueId: 'P1', orderNo: 'N1', userId: friend.record.id }),
    /party\/party\?no=P1$/,
  ],
  ['if it is over, a new one can begin', () => ({ uniqueId: 'P1', status: '3' }), undefined],
  ['a positive response without data counts as none', () => undefined, undefined],
  ['empty data counts as none', () => ({}), undefined],
])('the group order that is under way: %s', async (_, running, leadsTo) => {
  await enter(me);
  jest.spyOn(UiFeedback, 'showModal').mockImplementation((asked) => {
    asked.onConfirmPress?.();
    return undefined;
  });
  const start = new PartyStart(stores, () => true);
  standIn().switches.answer({ path: `${service}/check`, code: 0, data: running() });
  await act(() => start.clickPartyButton());
  expect(start.showPartModel).toBe(!leadsTo);
  expect(opened).toEqual(leadsTo ? [expect.stringMatching(leadsTo)] : []);
});

test('members are told when a master who doesn’t pay loses the lock, and can then leave', async () => {
  const { clock } = standIn().world;
  await enter(friend, me);
  parties().lock(friend, no);
  await nextCheck();
  expect(screen.getByText('等待发起人付款')).toBeOnTheScreen();
  expect(screen.queryByRole('button', { name: '退出拼单' })).toBeNull();
  clock.set(clock.now() + 10 * 60_000);
  await nextCheck();
  expect(feedbackState.shown).toMatchObject({ title: '拼单已解锁，可以继续选购' });
  expect(screen.getByRole('button', { name: '退出拼单' })).toBeOnTheScreen();
});

test.each([
  [4014, '这个拼单已结束'],
  [4008, '这个拼单已关闭'],
  [4013, '这个拼单暂时不能加入或修改'],
  [4004, '这个拼单不存在或已失效'],
])('a refusal with code %i is explained, and leads to the menu', async (code, text) => {
  standIn().switches.answer({ path: `${service}/join`, code, data: null });
  await enter(friend);
  expect(screen.getByText(text)).toBeOnTheScreen();
  await press('知道了');
  expect(opened).toEqual(['tab /pages/index/index']);
});

test.each([
  ['change', []],
  ['lock', ['去结算', '去结算']],
  ['cancelReason', ['取消拼单']],
])('a refused request to %s changes nothing and shows no message', async (path, taps) => {
  await enter(me);
  choose(me, drinks);
  await nextCheck();
  feedbackState.clear();
  standIn().switches.answer({ path: `${service}/${path}`, code: 4004, msg: 'Refused', data: null });
  for (const name of taps) await press(name);
  await pass(1000);
  expect(standIn().switches.calls.some((call) => call.path.includes(`${service}/${path}`))).toBe(
    true,
  );
  expect(screen.queryByText('这个拼单不存在或已失效')).toBeNull();
  expect([feedbackState.shown, opened]).toEqual([undefined, []]);
  expect(screen.getByText('樱花草莓奶茶')).toBeOnTheScreen();
});

test('members are told once when the master cancels the group order', async () => {
  await enter(friend, me);
  parties().callOff(friend, no);
  await nextCheck();
  const before = asked();
  await pass(10_000);
  expect(screen.getAllByText('这个拼单已关闭')).toHaveLength(1);
  expect(asked()).toBe(before);
  await press('知道了');
});

test('a lost connection keeps the last state, and updates resume by themselves', async () => {
  await enter(friend, me);
  standIn().switches.answer({ path: `${service}/change`, none: true, times: 2 });
  await nextCheck();
  expect(screen.queryByRole('status')).toBeNull();
  await pass(8000);
  expect(screen.getByRole('status')).toBeOnTheScreen();
  expect(screen.getByText('Mia')).toBeOnTheScreen();
  await pass(14_000);
  expect(screen.queryByRole('status')).toBeNull();
});

test('after a long failure, one successful reload is enough to see what friends choose', async () => {
  await enter(me, friend);
  const path = `${service}/change`;
  standIn().switches.answer({ path, code: 503001, times: 100 });
  await pass(60_000);
  expect(screen.getByText('访问人数较多，内容可能不是最新')).toBeOnTheScreen();
  standIn().switches.reset();
  standIn().switches.answer({ path, delay: 2000 });
  const reload = screen.getByRole('button', { name: /访问人数较多/ });
  fireEvent.press(reload);
  await pass(1000);
  expect(reload).toBeBusy();
  await nextCheck();
  expect(screen.queryByRole('status')).toBeNull();
  choose(friend, drinks);
  await nextCheck();
  expect(screen.getByText('樱花草莓奶茶')).toBeOnTheScreen();
});

test('a customer who is already in another group order is led there', async () => {
  await enter(friend, me);
  page.dispose();
  const theirs = new PartyDefaultPage({});
  await showPage(theirs, 'zh-CN');
  const redirect = jest.spyOn(Navigator, 'redirect').mockReturnValue();
  await press('查看我的拼单');
  expect(redirect).toHaveBeenCalledWith(`/pages/index/party/party?no=${no}`);
  theirs.dispose();
});

test('only the button leaves the group order, not the way back', async () => {
  jest.replaceProperty(Platform, 'OS', 'ios');
  await enter(friend, me);
  await press('退出拼单');
  await pressBack();
  await act(settled);
  expect(parties().runningOf(me)).toMatchObject({ uniqueId: no });
  await press('退出拼单');
  await press('退出拼单');
  expect(parties().runningOf(me)).toBeNull();
  expect(opened).toEqual(['tab /pages/index/index']);
});

test('joining can be tried again after a failure; a guest logs in first', async () => {
  standIn().switches.answer({ path: `${service}/join`, none: true });
  await enter(friend);
  await press('重新加载');
  expect(screen.getByText('Mia')).toBeOnTheScreen();

  page.dispose();
  act(signOut);
  await enter(friend);
  expect(asked(`${service}/join`)).toBe(2);
  expect(screen.getByRole('button', { name: '手机号或邮箱登录' })).toBeOnTheScreen();
  const { customers } = standIn().world;
  await act(async () => {
    stores.user.setToken(customers.logIn(me));
    stores.user.setUser(me.record);
    stores.user.loginHandleCallBack();
    await settled();
  });
  expect(screen.getAllByText('Mia').length).toBeGreaterThan(0);
});

test('a guest who logs in after a while sees at once what friends choose', async () => {
  act(signOut);
  await enter(friend);
  await pass(22_000);
  await act(async () => {
    logInAgain(me);
    await settled();
  });
  choose(friend, drinks);
  await nextCheck();
  expect(screen.getByText('樱花草莓奶茶')).toBeOnTheScreen();
});

test('after a reload, the menu and the checkout lead back to the group order', async () => {
  await enter(friend, me);
  const leave = jest.spyOn(stack, 'leavePage').mockReturnValue(undefined);
  const open = async (shown: Page) => {
    await showPage(shown, 'zh-CN');
    shown.dispose();
    return leave.mock.calls.length;
  };
  const menu = () => new PartyMenuPage({ shopId: '1' });
  const checkout = () => new SettlementPage({ isParty: '1' });
  await press('选商品');
  expect(await open(menu())).toBe(0);
  act(() => stores.user.setPartyOrder(null));
  stores.shoppingBagStore.choosingFor = undefined;
  expect(await open(menu())).toBe(1);
  expect(await open(checkout())).toBe(2);
});
