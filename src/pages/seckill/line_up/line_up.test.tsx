import { act, fireEvent, screen } from '@testing-library/react-native';
import { Navigator } from '#/adapter/navigate';
import * as stack from '#/framework/stack';
import { logInAgain, signIn } from '#/testing/customer';
import { lineUp, wonBy } from '#/testing/flashSale';
import { showPage } from '#/testing/render';
import { settled, standIn } from '#/testing/setup';
import type { Customer } from '../../../../server/world/customers';
import SeckillLineUpPage from './index';

/** A sale in which a rival gets the only piece. */
const lost = { pieces: 1, rivals: 1 };
const check = '/api/service-seckill/vip/seckill/activity/order/check';

let customer: Customer;
let page: SeckillLineUpPage;
let redirect: jest.SpyInstance;

beforeEach(() => {
  jest.setSystemTime(Date.parse('2026-12-24T04:00:00Z'));
  customer = signIn();
  redirect = jest.spyOn(Navigator, 'redirect').mockImplementation(() => {});
});
afterEach(() => {
  page.dispose();
  jest.restoreAllMocks();
});

async function open(params: ConstructorParameters<typeof SeckillLineUpPage>[0]) {
  page = new SeckillLineUpPage(params);
  await showPage(page);
}

/** Advances in steps of a second, so that responses can arrive in between. */
async function wait(seconds: number) {
  for (let passed = 0; passed < seconds; passed += 1) {
    await act(async () => {
      jest.advanceTimersByTime(1000);
      await settled();
    });
  }
}
const polls = () => standIn().switches.calls.filter(({ path }) => path === check).length;
const openedPages = () => redirect.mock.calls.flat();

test.each([
  ['cards', 'settlement'],
  ['goods', 'seckill_mall_detail'],
] as const)('a customer who has won %s is taken to the payment', async (kind, where) => {
  await open(await lineUp(customer, { kind }));
  await wait(3);
  const orderNo = wonBy(customer);
  expect(openedPages()).toEqual([`/pages/seckill/${where}/index?seckillOrderNo=${orderNo}`]);
  await wait(4);
  expect([polls(), openedPages().length]).toEqual([1, 1]);
});

test('a customer who gets nothing sees the longest waiting time and then the result', async () => {
  await open(await lineUp(customer, lost));
  expect(screen.getByText('32 seconds at most')).toBeOnTheScreen();
  await wait(31);
  expect(screen.getByText('1 second at most')).toBeOnTheScreen();
  await wait(3);
  expect(page.frame.title).toBe('Not this time');
  const asked = polls();
  await wait(5);
  expect(polls()).toBe(asked);
  fireEvent.press(screen.getByRole('button', { name: 'Back to the sale' }));
  expect(openedPages()).toEqual(['/pages/seckill/index?activityNo=SALE1']);

  // If the sale is open below, the button closes the queue.
  const leave = jest.spyOn(stack, 'leavePage').mockReturnValue(undefined);
  const opened = (path: string) => ({ path, query: '', key: path });
  const pages = [opened('pages/seckill/index'), opened('pages/seckill/line_up/index')];
  jest.spyOn(stack, 'currentPages').mockReturnValue(pages);
  fireEvent.press(screen.getByRole('button', { name: 'Back to the sale' }));
  expect([leave.mock.calls.length, openedPages().length]).toEqual([1, 1]);
});

const orders = '/pages/seckill/index?activityNo=SALE1&tabType=orders&tabIndex=0';

test.each<[when: string, delay: number, opens: string]>([
  ['arrives in the last response counts', 0, '/pages/seckill/settlement/index?seckillOrderNo=FS1'],
  ['arrives too late is shown in the orders', 9000, orders],
])('a success that %s', async (_, delay, opens) => {
  await open(await lineUp(customer, lost));
  await wait(31);
  expect(openedPages()).toEqual([]);
  standIn().switches.answer({
    path: check,
    data: { isCheck: 2, seckillOrderNo: 'FS1' },
    delay,
  });
  await wait(11);
  expect(openedPages()).toEqual([opens]);
});

test.each<[what: string, answer: object, asked: number]>([
  ['a request without a response is repeated', { none: true }, 16],
  ['a refused request isn’t repeated', { code: 8006 }, 1],
  ['a request to a busy server isn’t repeated', { code: 500001 }, 1],
])('%s, and without a result the orders open', async (_, answer, asked) => {
  await open(await lineUp(customer, lost));
  standIn().switches.answer({ path: check, ...answer, times: 99 });
  await wait(31);
  expect(openedPages()).toEqual([]);
  await wait(3);
  expect([polls(), openedPages()]).toEqual([asked, [orders]]);
});

test('a success is told soon after a request whose response is lost', async () => {
  standIn().switches.answer({ path: check, delay: 60_000, times: 1 });
  await open(await lineUp(customer));
  await wait(14);
  expect(openedPages()).toEqual([expect.stringContaining('settlement')]);
});

test('a customer whose session ends in the queue logs in once and gets the result', async () => {
  await open(await lineUp(customer));
  standIn().switches.answer({ path: check, code: 1002 });
  await wait(5);
  expect(screen.getByRole('heading', { name: 'Welcome to Zolvea' })).toBeOnTheScreen();
  expect([polls(), openedPages()]).toEqual([1, []]);
  await act(async () => {
    logInAgain(customer);
    page.componentDidShow();
    await settled();
  });
  expect(openedPages()).toEqual([expect.stringContaining('settlement')]);
});

test('the next customer doesn’t take over the place in the queue', async () => {
  await open(await lineUp(customer, lost));
  await act(async () => {
    signIn({ phone: '13800000002' });
    await settled();
  });
  expect(openedPages()).toEqual([orders]);
});

test('a purchase in another window isn’t shown as a failure', async () => {
  standIn().switches.answer({ path: check, data: { isCheck: 3 } });
  await open(await lineUp(customer));
  await wait(2);
  expect(screen.getByText('You have bought this already')).toBeOnTheScreen();
  expect(page.frame.title).not.toBe('Not this time');
  const leave = jest.spyOn(stack, 'leavePage').mockReturnValue(undefined);
  fireEvent.press(screen.getByRole('button', { name: 'Got it' }));
  await wait(3);
  expect([leave.mock.calls.length, polls()]).toEqual([1, 1]);
});

test('without a place in the queue nothing is requested', async () => {
  await open({ activityNo: 'SALE1', traceId: 'T1' });
  await wait(4);
  expect([page.frame.title, polls()]).toEqual(['Not this time', 0]);
});
