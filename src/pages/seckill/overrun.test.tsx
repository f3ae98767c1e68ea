import { act, fireEvent, screen } from '@testing-library/react-native';
import { Navigator } from '#/adapter/navigate';
import { routes } from '#/config/routes';
import type { AnyPage } from '#/framework/page';
import { signIn } from '#/testing/customer';
import { lineUp, wonBy } from '#/testing/flashSale';
import { noteOpened } from '#/testing/opened';
import { showPage } from '#/testing/render';
import { settled, standIn } from '#/testing/setup';
import { pass } from '#/testing/steps';
import type { Customer } from '../../../server/world/customers';
import SeckillHomePage from '.';
import SeckillSettlementPage from './settlement';

const service = '/api/service-seckill/vip/seckill/activity/';

let customer: Customer;
let page: AnyPage;
let opened: string[];

beforeEach(() => {
  jest.setSystemTime(Date.parse('2026-12-24T04:00:00Z'));
  customer = signIn();
  opened = noteOpened();
});
afterEach(() => {
  page.dispose();
  jest.restoreAllMocks();
});

async function show(wanted: AnyPage) {
  page = wanted;
  await showPage(page);
  standIn().switches.calls = [];
}
const openSale = () =>
  show(new SeckillHomePage({ activityNo: standIn().world.flashSales.start({}) }));
const beBusy = (code = 500001) =>
  standIn().switches.answer({ path: service, code, msg: 'Busy', times: 999 });
const asked = () =>
  standIn()
    .switches.calls.filter(({ path }) => path.startsWith(service))
    .map(({ path }) => path.replace(service, ''));

const loads = () => asked().filter((path) => path === 'products/list');

async function later(seconds: number) {
  for (let passed = 0; passed < seconds; passed += 1) await pass(1000);
}
/** Taps whatever has this name at the moment. */
async function tap(name: string | RegExp) {
  const [button] = screen.queryAllByRole('button', { name });
  if (button) fireEvent.press(button);
  await act(settled);
}
/** Taps like an impatient customer, for 12 seconds. */
async function hammer(name: string | RegExp) {
  for (let taps = 0; taps < 24; taps += 1) {
    await tap(name);
    await pass(500);
  }
}

test('a busy server is asked once for a place, and again after the pause', async () => {
  await openSale();
  await tap(/A good cup/);
  standIn().switches.calls = [];
  beBusy();
  await hammer(/^Get it for/);
  expect(asked()).toEqual(['part/in']);
  expect(screen.getByRole('alert')).toHaveTextContent(/^It's very busy/);
  expect(screen.getByRole('button', { name: 'Please wait (3s)' })).toBeDisabled();
  expect(opened).toEqual([]);

  standIn().switches.reset();
  await later(3);
  await tap('Get it for ￥50');
  expect(opened).toEqual([expect.stringContaining(routes.seckillLineUp)]);
});

test('a sale that can’t be opened is requested once for each count to "try again"', async () => {
  const activityNo = standIn().world.flashSales.start({});
  beBusy();
  await show(new SeckillHomePage({ activityNo }));
  for (let round = 1; round <= 3; round += 1) {
    await later(12);
    await tap('Refresh');
    await later(3);
    expect(loads()).toHaveLength(round - 1);
    await tap('Try again');
    expect(loads()).toHaveLength(round);
  }
  standIn().switches.reset();
  await later(15);
  await tap('Try again');
  expect(screen.getAllByText('Get it')).not.toEqual([]);
});

test('a card whose values can’t be loaded is requested again after the pause', async () => {
  await openSale();
  beBusy();
  await tap(/A good cup/);
  await hammer(/^(Try again|Reload|Please wait)/);
  expect(asked()).toEqual(['product/detail']);
  standIn().switches.reset();
  await later(3);
  await tap('Try again');
  expect(screen.getByRole('button', { name: 'Get it for ￥50' })).toBeEnabled();
});

test('a sale that can’t be refreshed stays open, and the note doesn’t blame the connection', async () => {
  await openSale();
  beBusy();
  await hammer('Refresh');
  await tap(/out of date/);
  expect(asked()).toEqual(['orders/count', 'products/list']);
  expect(screen.getByText("We're very busy. This may be out of date")).toBeOnTheScreen();
  expect(screen.getAllByText('Get it')).not.toEqual([]);
  standIn().switches.reset();
  await later(3);
  await tap(/out of date/);
  expect(screen.queryByText(/out of date/)).toBeNull();
});

test('quick taps on "refresh" ask a server that responds once a second', async () => {
  await openSale();
  await hammer('Refresh');
  expect(loads()).toHaveLength(12);
});

test('the orders are requested once from a busy server, and stay', async () => {
  await lineUp(customer, { pieces: 1, rivals: 1 });
  await show(new SeckillHomePage({ activityNo: 'SALE1', tabType: 'orders' }));
  beBusy();
  await hammer('Refresh');
  expect(asked()).toEqual(['order/queue']);
  expect(screen.getByRole('button', { name: 'Leave queue' })).toBeOnTheScreen();
});

test('a payment that a busy server refuses requests nothing else, and succeeds later', async () => {
  jest.spyOn(Navigator, 'redirect').mockImplementation((to) => void opened.push(to));
  await lineUp(customer);
  await later(1);
  standIn().world.catchUp();
  await show(new SeckillSettlementPage({ seckillOrderNo: wonBy(customer) }));
  const payBy = async () => {
    await tap('Pay ￥50');
    fireEvent.press(screen.getByRole('button', { name: 'Alipay' }));
    await later(4);
  };
  beBusy();
  await payBy();
  await payBy();
  expect(asked()).toEqual(['preorder/check', 'preorder/check']);
  standIn().switches.reset();
  await payBy();
  await tap('确认支付');
  await later(1);
  expect(opened).toEqual([expect.stringContaining(routes.myGiftCard)]);
});
