import type { Customer } from '#/../server/world/customers';
import { type ModalOptions, UiFeedback } from '#/adapter/uiFeedback';
import type { OrderState } from '#/rules/checkout/orderStates';
import { signIn } from '#/testing/customer';
import { keepOpen, orderMugs, placeOrder } from '#/testing/order';
import { standIn } from '#/testing/setup';
import { pass } from '#/testing/steps';
import { followInterrupted } from './followInterrupted';

const detail = '/api/service-order/vip/mart/order/detail';

let customer: Customer;
let questions: ModalOptions[];
let told: string[];

beforeEach(() => {
  questions = [];
  told = [];
  jest
    .spyOn(UiFeedback, 'showModal')
    .mockImplementation((options) => void questions.push(options) as undefined);
  jest
    .spyOn(UiFeedback, 'showToast')
    .mockImplementation(async ({ title }) => void told.push(title));
  customer = signIn();
});

test('a bad line at the start delays the question about an unpaid order by seconds only', async () => {
  const { no: orderNo } = await placeOrder();
  await keepOpen({ state: 'waiting', orderNo });
  standIn().switches.answer({ path: detail, none: true, times: 2 });
  void followInterrupted();
  await pass(100);
  expect(questions).toEqual([]);
  await pass(15_000);
  expect(questions).toMatchObject([{ cancelText: '取消订单' }]);
});

const arriving = '上一笔订单还未收到付款，正在查询';

test.each<[string, number, string[], number]>([
  ['arrives', 8000, [arriving, '上一笔订单已支付，请在订单中查看'], 0],
  ['never arrives', 0, [arriving], 1],
])(
  'nobody is asked about an interrupted payment while its money may arrive: it %s',
  async (_, after, messages, asked) => {
    const { no: orderNo } = await placeOrder();
    await keepOpen({ state: 'paying', orderNo, payments: 1 });
    void followInterrupted();
    await pass(after);
    const { orders } = standIn().world;
    const order = orders.byName(orderNo);
    if (after && order) orders.settle(order);
    expect(questions).toEqual([]);
    await pass(12_000);
    expect([told, questions.length]).toEqual([messages, asked]);
  },
);

test.each<[string, OrderState, object]>([
  ['whose payment has failed is cancelled', 'made', { isOver: true, asked: 0 }],
  ['whose payment was cancelled is asked about', 'listed', { isOver: false, asked: 1 }],
])('an order %s at once, without waiting for money', async (_, state, expected) => {
  const { no: orderNo } = await placeOrder();
  await keepOpen({ state, orderNo, payments: 1 });
  void followInterrupted();
  await pass(500);
  const isOver = !!standIn().world.orders.byName(orderNo)?.canceledAt;
  expect([told, { isOver, asked: questions.length }]).toEqual([[], expected]);
});

test('two unpaid orders are asked about one after the other, and each is named', async () => {
  const drinks = await placeOrder();
  const goods = await orderMugs(customer);
  await keepOpen(
    ...[drinks, goods].map(({ no: orderNo }) => ({ state: 'waiting', orderNo }) as const),
  );
  void followInterrupted();
  await pass(100);
  expect(questions).toMatchObject([{ title: '茉莉奶绿' }]);
  questions[0]?.onClose?.();
  await pass(100);
  expect(questions).toMatchObject([{}, { title: '茉莉奶绿、茶叶马克杯' }]);
});
