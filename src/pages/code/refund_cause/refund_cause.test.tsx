import { act, fireEvent, screen } from '@testing-library/react-native';
import { getOrderDetail } from '#/api/order';
import { getOrderRefundCause } from '#/api/refund';
import { hideToast } from '#/framework/feedbackState';
import { showPictures } from '#/framework/pictureViewer';
import { signIn } from '#/testing/customer';
import { ordered, placeOrder } from '#/testing/order';
import { paidParty } from '#/testing/party';
import { showPage } from '#/testing/render';
import { settled, standIn } from '#/testing/setup';
import { pass } from '#/testing/steps';
import type { Customer } from '../../../../server/world/customers';
import RefundCausePage from './index';

jest.mock('#/framework/pictureViewer', () => ({ showPictures: jest.fn() }));

const path = '/api/service-order/vip/order/refundDetail';
const detail = '/api/service-order/vip/mart/order/detail';

let customer: Customer;
let page: RefundCausePage;
beforeEach(() => {
  customer = signIn();
});
afterEach(() => {
  page.dispose();
  hideToast();
});

const open = async (orderNo = '1') => {
  page = new RefundCausePage({ orderNo });
  return showPage(page);
};

test('a declined refund shows the shop’s reason and the customer’s request', async () => {
  const { no } = await placeOrder();
  const { orders, refunds, uploads } = standIn().world;
  const order = orders.find(customer, no);
  orders.bringTo(order, 'WAIT_SELLER_SEND_GOODS');
  const pictures = [1, 2, 3].map(() => uploads.add(customer, new ArrayBuffer(1)).path);
  const refund = refunds.ask(order, { reason: 'Made wrong', words: 'It was cold', pictures });
  refunds.bringTo(refund, 'REFUSED', { reason: 'It is served cold' });
  await open(no);
  for (const text of [
    'Refund declined',
    'It is served cold',
    '#Made wrong#',
    'It was cold',
    '￥32.00',
    'x2',
  ]) {
    expect(screen.getAllByText(text)[0]).toBeOnTheScreen();
  }
  fireEvent.press(screen.getByRole('button', { name: 'Photo 3' }));
  await act(settled);
  const urls = pictures.map((one) => expect.stringContaining(one));
  expect(showPictures).toHaveBeenCalledWith(urls, urls[2], undefined);
});

test.each([
  ['WAIT_EXAMINE', 'Refund in review', undefined],
  ['REFUNDING', 'Refund on its way', /depends on your bank/],
  ['REFUNDED', 'Refunded', undefined],
  ['FAIL', 'Refund failed', /contact us/],
])('%s: the page shows the state and the next step', async (status, text, next) => {
  standIn().switches.answer({ path, data: { status, boxFee: 0, deliveryFee: 3 } });
  await open();
  expect(screen.getByText(text)).toBeOnTheScreen();
  if (next) expect(screen.getByText(next)).toBeOnTheScreen();
  else expect(screen.queryByText(/depends on your bank|contact us/)).toBeNull();
  expect(screen.getByText('￥3')).toBeOnTheScreen();
  expect(screen.queryByText('Packing fee')).toBeNull();
  expect(screen.queryByText('Reason')).toBeNull();
});

/** Amounts on the page, from top to bottom. */
const amounts = () =>
  screen.getAllByText(/^-?((JP)?￥|HKD|MOP|\$)/).map(({ props }) => String(props.children));

const askFor = async (change: Parameters<typeof placeOrder>[0]) => {
  const { no } = await placeOrder(change);
  const { orders, refunds } = standIn().world;
  const order = orders.find(customer, no);
  if (order.region === 'CN') orders.till.prepay(customer, { order_no: no, selectWallet: true });
  orders.bringTo(order, 'WAIT_SELLER_SEND_GOODS');
  refunds.ask(order, { reason: 'Made wrong', words: 'It was cold', pictures: [] });
  return no;
};

test('the rows add up to the refund, and so do the ways by which it goes back', async () => {
  const { coupons, wallets } = standIn().world;
  wallets.of(customer).gift = 2000;
  const { id } = coupons.give(customer, { kind: 'welcome' });
  const products = [ordered(10411, 2), ordered(10421)];
  await open(await askFor({ products, total_fee: 43, coupon_library_id: String(id) }));
  const [refund, ...rows] = amounts();
  expect(refund).toBe('￥43.00');
  expect(rows).toEqual(['￥32.00', '￥16.00', '￥48.00', '-￥5.00', '￥20.00', '￥23.00']);
  for (const text of ['Coupon', 'Tessivo gift card', 'Online payment']) screen.getByText(text);
});

test('fees are those of the refund; what it doesn’t name is the order’s', async () => {
  const no = await askFor({ total_fee: 16, products: [ordered(10421)] });
  const { data: refund } = await getOrderRefundCause(no);
  const { data: order } = await getOrderDetail(no);
  const fees = { is_takeaway: true, box_fee: '1.00', delivery_fee: '6.00' };
  standIn().switches.answer({ path, data: { ...refund, boxFee: 2, deliveryFee: '' } });
  standIn().switches.answer({
    path: detail,
    data: { orderInfo: { ...order?.orderInfo, ...fees } },
  });
  await open(no);
  expect(amounts()).toEqual(expect.arrayContaining(['￥2.00', '￥6.00']));
  expect(amounts()).not.toContain('￥1.00');
});

test.each([
  [1, 16, '￥16.00'],
  [61, 26, 'HKD26.00'],
  [71, 26, 'MOP26.00'],
  [81, 5.1, '$5.10'],
  [101, 495, 'JP￥495'],
])(
  'shop %i refunds in its own currency, whatever the refund says',
  async (shop_id, fee, amount) => {
    const no = await askFor({ shop_id, total_fee: fee, products: [ordered(10421)] });
    const { data } = await getOrderRefundCause(no);
    const refund = { ...data, currency_type: undefined, payment: undefined };
    standIn().switches.answer({ path, data: refund });
    await open(no);
    expect(new Set(amounts())).toEqual(new Set([amount]));
  },
);

test('no amount is shown before its currency is known', async () => {
  const no = await askFor({ shop_id: 61, total_fee: 26, products: [ordered(10421)] });
  const { data } = await getOrderRefundCause(no);
  standIn().switches.answer({ path, data: { ...data, currency_type: undefined } });
  standIn().switches.answer({ path: detail, delay: 5000 });
  await open(no);
  screen.getByText('It was cold');
  expect(screen.queryByText(/26/)).toBeNull();
  await pass(5000);
  expect(amounts()[0]).toBe('HKD26.00');
});

test('an amount won back earlier in a group order’s draw is listed', async () => {
  const { clock, customers, orders, partyDraws: draws, refunds } = standIn().world;
  const friend = customers.add({ phone: '13800000002' });
  const { no, order } = paidParty(
    [
      [customer, 1],
      [friend, 2],
    ],
    { shop_id: 15 },
  );
  draws.nextWinner = friend.record.id;
  draws.draw(customer, no);
  orders.bringTo(order, 'TRADE_CLOSED');
  clock.set(clock.now() + 2 * 60_000);
  standIn().world.catchUp();
  refunds.ask(order, { reason: 'Cold', words: '', pictures: [] });
  await open(no);
  expect(amounts()).toEqual(['￥16.00', '￥48.00', '￥48.00', '-￥32.00', '￥16.00']);
  expect(screen.getByText('Free share (already refunded)')).toBeOnTheScreen();
});

test('a refund that failed to load shows no amounts and can be reloaded', async () => {
  standIn().switches.answer({ path, code: 7, msg: 'There is no refund' });
  await open();
  expect(screen.getByText('There is no refund')).toBeOnTheScreen();
  expect(screen.queryByText(/￥/)).toBeNull();
  const refundOrderItemList = [{ materials: 'Less sugar', quantity: '2' }];
  const refund = { status: 'REFUNDED', payment: '28.00', reason: 'Cold', refundOrderItemList };
  standIn().switches.answer({ path, data: refund });
  fireEvent.press(screen.getByRole('button', { name: 'Reload' }));
  await act(settled);
  for (const text of ['￥28.00', 'Cold', 'Less sugar', 'x2']) {
    expect(screen.getByText(text)).toBeOnTheScreen();
  }
});
