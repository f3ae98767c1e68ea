import { screen } from '@testing-library/react-native';
import { feedbackState } from '#/framework/feedbackState';
import type { AnyPage } from '#/framework/page';
import { signIn } from '#/testing/customer';
import { pageAt } from '#/testing/everyPage';
import { orderMugs, placeOrder } from '#/testing/order';
import { showPage } from '#/testing/render';
import { standIn } from '#/testing/setup';
import { press } from '#/testing/steps';
import type { Customer } from '../../server/world/customers';

let page: AnyPage;
afterEach(() => page.dispose());

const cancelOrder = async (isAsked = true) => {
  await press('Cancel order');
  if (isAsked) await press('Cancel order');
  await press('It takes too long', 'radio');
  await press('Cancel order');
};
const ofDrinks = async () => ({ orderNo: (await placeOrder()).no });
const ofMugs = async (customer: Customer) => ({ orderNo: (await orderMugs(customer)).no });

test.each<[string, (customer: Customer) => Promise<object>, () => Promise<void>]>([
  ['code/code', ofDrinks, () => cancelOrder()],
  ['code/order_detail/index', ofDrinks, () => cancelOrder()],
  ['code/mall_order/index', ofMugs, () => cancelOrder(false)],
  ['member/mission_center/index', async () => ({}), () => press('Check in')],
])('a tap that a busy server turns away loads nothing again: %s', async (name, settle, tap) => {
  const { switches } = standIn();
  page = await pageAt(`pages/${name}`, await settle(signIn()));
  await showPage(page, 'en-US');
  switches.answer({ path: '/api/', code: 503001, msg: 'Busy', times: 99 });
  switches.calls = [];
  await tap();
  const sent = switches.calls.filter((call) => call.path.startsWith('/api/'));
  expect(sent.map((call) => call.path)).toEqual([expect.stringMatching(/orderCancel$|award/)]);
  expect(feedbackState.shown?.title ?? screen.getByRole('alert')).toBeTruthy();
});
