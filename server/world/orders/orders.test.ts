import { getOrderCount } from '#/api/checkout';
import { getOrderComment } from '#/api/evaluation';
import { getOrderUsableCoupon } from '#/api/member';
import {
  fetchCurrentOrder,
  fetchOrderRemainingTime,
  fetchZolveaHistoryOrder,
  getDeliveryLocation,
  getOrderDetail,
  orderCheckDone,
  postCancelOrder,
  postCreateOrder,
  postDelOrder,
  postOrderReminder,
} from '#/api/order';
import {
  fetchWireCardSign,
  getIsOrderPay,
  type PrepayRequest,
  postAgainOrderPayment,
  postOrderpayment,
  postTradeConfirm,
} from '#/api/payment';
import type { TeaOrderForm } from '#/api/records/checkout';
import type { OrderRecord } from '#/api/records/order';
import type { PrepayEntry } from '#/api/records/payment';
import { postOrderRefund } from '#/api/refund';
import { getEstimateTime } from '#/pages/code/_order/orderState';
import { ShopState } from '#/rules/shop/shopState';
import { signIn } from '#/testing/customer';
import { ordered, orderForm, placeOrder } from '#/testing/order';
import { standIn } from '#/testing/setup';
import { timeFormat } from '#/utils/timeUtils';
import { aroundTheCorner } from '../addresses';
import type { Order } from './order';
import { dueAt, wholeMinute } from './timeline';

const minute = 60_000;
const noon = Date.parse('2026-12-23T04:00:00Z');

const pass = (minutes: number) => {
  const { clock } = standIn().world;
  clock.set(clock.now() + minutes * minute);
};

beforeEach(() => standIn().world.clock.set(noon));

const prepay = async (orderNo: string, request: Partial<PrepayRequest> = {}) => {
  const { data, code } = await postOrderpayment({
    orderNo,
    trade_type: 'WECHAT',
    is_app: 1,
    ...request,
  });
  return { code, entries: data ?? [] };
};

/** Reference by which the channel knows the payment. */
const referenceOf = (entry?: PrepayEntry) =>
  entry?.payType === 'APP' ? (entry.preCreateData?.prepayId ?? '') : '';

async function pay(orderNo: string) {
  const { entries } = await prepay(orderNo);
  return standIn().world.payments.notice(referenceOf(entries[0]), 'paid');
}

const detailOf = async (no: string) => (await getOrderDetail(no)).data?.orderInfo as OrderRecord;

const toAddress = (change = {}) => {
  const { addresses } = standIn().world;
  const customer = signIn();
  return addresses.add(customer, { ...aroundTheCorner(customer), ...change }).id;
};

test('a pickup order goes through all states from payment to handover', async () => {
  signIn();
  const info = JSON.stringify({ to: 'Mei:', from: 'Lan', content: 'Happy birthday' });
  const { id, no } = await placeOrder({ pos_print_info: info, pos_print_template_id: 1 });
  const unpaid = await detailOf(no);
  expect(unpaid).toMatchObject({
    order_status: 'WAIT_BUYER_PAY',
    cancelCountdown: 900,
    payment: '32.00',
    posCupStickerVO: { info },
    button: [{ code: 'cancel_order' }, { code: 'pay_now' }],
  });
  expect((await getIsOrderPay(id)).code).not.toBe(0);
  expect(await pay(no)).toBe(true);
  expect((await getIsOrderPay(id)).code).toBe(0);
  // Ids and numbers aren't interchangeable.
  expect([(await getIsOrderPay(no)).code, (await getOrderDetail(id)).code]).toEqual([1101, 1101]);

  const seen: unknown[] = [];
  for (const minutes of [0, 1, unpaid.predict_time ?? 0]) {
    pass(minutes);
    const { order_status, pickup_no } = await detailOf(no);
    const [wait] = (await fetchOrderRemainingTime({ query: id })).data ?? [];
    seen.push([order_status, !!pickup_no, wait?.mins]);
  }
  expect(seen).toEqual([
    ['BUYER_PAY', true, 11],
    ['WAIT_SELLER_SEND_GOODS', true, 10],
    ['WAIT_BUYER_CONFIRM_GOODS', true, 1],
  ]);
  const inHistory = async () =>
    (await fetchZolveaHistoryOrder({ page: 1, size: 10 })).data?.records.map((order) => order.no);
  expect(await inHistory()).toEqual([]);
  for (const again of [false, true]) {
    expect([again, (await orderCheckDone({ no })).code]).toEqual([again, 0]);
  }
  expect(await inHistory()).toEqual([no]);
  expect((await fetchCurrentOrder()).data?.records).toEqual([]);
});

/** Orders three cups of tea for delivery. */
const placeDelivery = () =>
  placeOrder({
    products: [ordered(10411, 3)],
    is_takeaway: 1,
    address_id: toAddress(),
    total_fee: 48,
    deliveryFee: 2,
  });

test('a delivery goes through all states while the rider approaches', async () => {
  const { no } = await placeDelivery();
  const { predict_time = 0 } = await detailOf(no);
  await pay(no);
  const seen: unknown[] = [];
  for (const minutes of [predict_time + 0.2, 0.5, 2, 7, 9]) {
    pass(minutes);
    const { order_status, delivery } = await detailOf(no);
    const { data } = await getDeliveryLocation(no);
    const metres = Number(data?.rider?.result?.distance);
    seen.push([order_status, delivery?.delivery_status, Math.round(metres / 10) * 10]);
  }
  expect(seen).toEqual([
    ['DELIVERY_MAKE_COMPLETED', 'PENDING', Number.NaN],
    ['DELIVERY_MAKE_COMPLETED', 'CONFIRMED', 480],
    ['DISPATCHING_GOODS', 'DISPATCHED', 170],
    ['DISPATCHING_GOODS', 'DISPATCHED', 90],
    ['TRADE_CLOSED', 'CLOSED', 0],
  ]);
});

test('an order accepts a reminder while it is being made, and can be deleted once it is completed', async () => {
  const { world } = standIn();
  const { id, no } = await placeDelivery();
  const order = world.orders.byName(no) as Order;
  const isDone = async (answer: Promise<{ code: number | string }>) => (await answer).code === 0;
  const seen: unknown[] = [];
  for (const state of ['', 'BUYER_PAY', 'WAIT_SELLER_SEND_GOODS', 'TRADE_CLOSED']) {
    if (state) world.orders.bringTo(order, state);
    const isHurried = await isDone(postOrderReminder(no));
    seen.push([isHurried, state !== 'TRADE_CLOSED' && (await isDone(postDelOrder(no)))]);
  }
  expect(seen).toEqual([
    [false, false],
    [false, false],
    [true, false],
    [false, false],
  ]);

  await postOrderRefund({ order_id: id, reason_tag: ['Late'], reason: 'Cold', image_id: [] });
  expect(await isDone(postDelOrder(no))).toBe(false);
  pass(1);
  pass(1);
  // A delivery that has just arrived stays among the current orders for a while.
  expect((await fetchCurrentOrder()).data?.records).toMatchObject([{ no, status: 'TRADE_CLOSED' }]);
  expect(await isDone(postDelOrder(no))).toBe(true);
  expect((await fetchCurrentOrder()).data?.records).toEqual([]);
});

test('all texts show the same arrival time, which changes unless the delivery is late', async () => {
  const { world } = standIn();
  const { id, no } = await placeDelivery();
  await pay(no);
  const order = world.orders.byName(no) as Order;
  const told = async () => {
    const record = await detailOf(no);
    const [wait] = (await fetchOrderRemainingTime({ query: id })).data ?? [];
    const estimate = getEstimateTime({ ...record, no: String(world.clock.now()) }, wait);
    return [estimate, timeFormat(record.takeaway_time_immediately_show ?? '', 'hh:mm')];
  };
  const arrival = () => timeFormat(wholeMinute(dueAt(order.tea?.course ?? []) ?? 0), 'hh:mm');
  for (const change of [
    () => pass(1),
    () => pass(3),
    () => world.orders.moveOn(order),
    () => world.orders.setPace(2),
    () => pass(3),
  ]) {
    change();
    expect(await told()).toEqual([arrival(), arrival()]);
  }
  const promise = arrival();
  world.orders.delay(order, 20);
  expect((await told())[1]).toBe(promise);
  expect(arrival()).not.toBe(promise);
});

test.each([
  ['picked up', 0],
  ['picked up', 30],
  ['delivered', 0],
  ['delivered', 30],
])(
  'drinks that are %s are ready at the time shown at the checkout (paid at second %i)',
  async (way, seconds) => {
    const { world } = standIn();
    signIn();
    pass(seconds / 60);
    const skus = [{ sku_id: 10411, attribute_values_id: [], material_id: [], quantity: 3 }];
    const { data: told } = await getOrderCount({ shop_id: 1, location: '', skus });
    const isDelivered = way === 'delivered';
    const minutes = Number(isDelivered ? told?.takeaway_mins : told?.wait_time);
    const promised = timeFormat(world.clock.now() + minutes * minute, 'hh:mm');
    const { no } = isDelivered
      ? await placeDelivery()
      : await placeOrder({ products: [ordered(10411, 3)], total_fee: 48 });
    await pay(no);
    const { tea } = world.orders.byName(no) as Order;
    expect(timeFormat(wholeMinute(dueAt(tea?.course ?? []) ?? 0), 'hh:mm')).toBe(promised);
  },
);

test('the queue gets shorter, and the customer is notified when the drinks are ready', async () => {
  const { world } = standIn();
  const customer = signIn();
  const { id, no } = await placeOrder();
  await pay(no);
  pass(0.5);
  const cups: number[] = [];
  for (const minutes of [0, 2, 2, 4]) {
    pass(minutes);
    const [wait] = (await fetchOrderRemainingTime({ query: id })).data ?? [];
    cups.push(Number(wait?.totalCups));
  }
  expect(cups).toEqual([14, 10, 6, 0]);

  const told = () =>
    world.pushes.sent
      .filter(({ alias }) => alias === String(customer.record.id))
      .map(({ title }) => title);
  expect(told()).toEqual([]);
  world.orders.setPace(60);
  pass(0.1);
  expect((await detailOf(no)).order_status).toBe('WAIT_BUYER_CONFIRM_GOODS');
  expect(told()).toEqual(['可以取餐了']);
});

test.each([
  ['it was not paid in time', () => pass(15)],
  ['it is cancelled', (orderNo: string) => postCancelOrder({ orderNo, reason: '' })],
])('coupons, stock and money are returned when %s', async (_, end) => {
  const { world } = standIn();
  const customer = signIn();
  Object.assign(world.wallets.of(customer), { gift: 500 });
  const left = () => world.menus.leftOf(1, 1041);
  const before = left();
  const coupons = async () => {
    const query = { appId: 100001, is_take: 0, shop_id: 1 };
    const items = [{ product_id: 1041, price: 16, quantity: 2 }];
    return (await getOrderUsableCoupon({ ...query, items })).data ?? [];
  };
  const [coupon] = await coupons();
  const { code, no } = await placeOrder({
    coupon_library_id: String(coupon?.id),
    total_fee: 32 - Number(coupon?.discount),
  });
  const { entries } = await prepay(no, { selectWallet: true });
  const held = [code, left(), (await coupons()).some(({ id }) => id === coupon?.id)];
  expect([...held, world.wallets.of(customer).gift]).toEqual([0, before - 2, false, 0]);

  await end(no);
  expect((await detailOf(no)).order_status).toBe('CANCELED');
  expect([left(), (await coupons())[0]?.id]).toEqual([before, coupon?.id]);
  expect(world.wallets.of(customer).gift).toBe(500);
  expect(world.pushes.sent.map(({ title }) => title)).toEqual(['已退款']);
  // A customer who is still in the payment app can no longer pay.
  expect(world.payments.notice(referenceOf(entries[1]), 'paid')).toBe(false);
  expect((await postAgainOrderPayment(no)).code).toBe(1160);
});

test('a priority coupon has drinks made before all others', async () => {
  const { world } = standIn();
  const customer = signIn();
  const first = await placeOrder();
  await pay(first.no);
  const { id } = world.coupons.give(customer, { kind: 'priority', days: [0, 6] });
  const minutes = async (no: string) => Number((await detailOf(no)).predict_time);
  const waiting = await placeOrder();
  const prior = await placeOrder({ coupon_library_id: String(id) });
  expect(await minutes(prior.no)).toBeLessThan(await minutes(waiting.no));
  expect((await detailOf(prior.no)).prior).toBe(1);
});

test('two identical requests make two orders, each of which reserves stock until it is cancelled', async () => {
  const { world } = standIn();
  signIn();
  world.menus.take(1, 1041, world.menus.leftOf(1, 1041) - 4);
  const first = await placeOrder();
  const second = await placeOrder();
  expect([first.code, second.code, second.no === first.no]).toEqual([0, 0, false]);
  expect((await placeOrder()).code).toBe(1151);

  const { entries } = await prepay(first.no);
  await postCancelOrder({ orderNo: first.no, reason: '' });
  expect(world.payments.notice(referenceOf(entries[0]), 'paid')).toBe(false);
  expect(await pay(second.no)).toBe(true);
  expect((await placeOrder()).code).toBe(0);
});

test('drinks and department store goods share one order and one payment', async () => {
  const { world } = standIn();
  const addressId = toAddress();
  const { data } = await postCreateOrder({
    zolveaOrder: orderForm({ products: [ordered(10411)], total_fee: 16 }),
    shoppingMallOrder: {
      client: 2,
      addressId,
      items: [{ itemNo: '3003', quantity: 2, productPrice: 59 }],
      shippingFee: 0,
      remark: '',
      totalFee: 118,
    },
  });
  const no = data?.order_no ?? '';
  const barcode = '6930030';
  expect(world.stockOf(barcode)).toBe(198);
  const { entries } = await prepay(no);
  expect(entries).toMatchObject([{ payType: 'APP', amount: 134 }]);
  const detail = (await getOrderDetail(no)).data;
  const amounts = [detail?.orderInfo?.payment, detail?.storeOrderInfo?.payment];
  expect(amounts).toEqual(['16.00', '118.00']);
  pass(15);
  await getOrderDetail(no);
  expect(world.stockOf(barcode)).toBe(200);
});

test('a group order is linked to its order until that is cancelled', async () => {
  const { world } = standIn();
  const master = signIn();
  const { uniqueId } = world.parties.start(master, { shop_id: 1 });
  const { no } = await placeOrder({ spell_unique_id: uniqueId });
  expect(world.parties.runningOf(master)).toMatchObject({ status: 1, orderNo: no });
  await postCancelOrder({ orderNo: no, reason: '' });
  expect(world.parties.runningOf(master)).toMatchObject({ status: 0, orderNo: '' });
  await pay((await placeOrder({ spell_unique_id: uniqueId })).no);
  expect(world.parties.runningOf(master)).toBeNull();
});

test('each region has its own ways to pay', async () => {
  signIn();
  const shares = async (shop_id: number, total_fee: number, request: Partial<PrepayRequest>) => {
    const { no } = await placeOrder({ shop_id, total_fee, products: [ordered(10421)] });
    const { code, entries } = await prepay(no, request);
    return code || entries.map(({ payType, amount }) => [payType, amount]);
  };
  expect(await shares(1, 16, {})).toEqual([['APP', 16]]);
  expect(await shares(1, 16, { trade_type: 'ALIPAY' })).toEqual([['ALIPAY', 16]]);
  expect(await shares(71, 26, { trade_type: 'IPAY_APP_WECHAT' })).toEqual([['IPAY', 26]]);
  expect(await shares(71, 26, {})).toBe(4003);
  const schema = { trade_type: 'ELEPAY', paymentSchema: 'paypay' } as const;
  expect(await shares(101, 495, schema)).toEqual([['ELEPAY', 495]]);
});

test.each([
  [1, 16, true],
  [61, 26, false],
  [101, 495, false],
])('whether shop %i offers an invoice', async (shop_id, total_fee, isOffered) => {
  signIn();
  const { orders } = standIn().world;
  const { no } = await placeOrder({ shop_id, total_fee, products: [ordered(10421)] });
  const order = orders.byName(no) as Order;
  order.channel = order.payment;
  orders.bringTo(order, 'TRADE_CLOSED');
  const { button = [] } = await detailOf(no);
  expect(button.some(({ code }) => code === 'invoice')).toBe(isOffered);
});

test('paying later keeps the chosen way to pay', async () => {
  signIn();
  const change = { shop_id: 101, total_fee: 495, products: [ordered(10421)] };
  const { no } = await placeOrder(change);
  await prepay(no, { trade_type: 'ELEPAY', paymentSchema: 'paypay' });
  const byPayPay = { payType: 'ELEPAY', preCreateData: { paymentMethod: 'paypay' } };
  expect((await postAgainOrderPayment(no)).data).toMatchObject([byPayPay]);
  // Opening the payment then doesn't need the wallet's name again.
  expect((await prepay(no, { trade_type: 'ELEPAY' })).entries).toMatchObject([byPayPay]);
});

test.each([
  ['Asia/Shanghai', 1, '2026-12-23 12:00:05'],
  ['Asia/Shanghai', 101, '2026-12-23 12:00:05'],
  ['Asia/Tokyo', 101, '2026-12-23 13:00:05'],
  ['Europe/Berlin', 1, '2026-12-23 05:00:05'],
  ['Nowhere', 1, '2026-12-23 12:00:05'],
])(
  'a phone in %s shows an order at shop %i in its own time zone',
  async (timeZone, shop_id, time) => {
    signIn();
    standIn().world.clock.set(Date.parse('2026-12-23T12:00:05+08:00'));
    const options = jest.spyOn(Intl.DateTimeFormat.prototype, 'resolvedOptions');
    options.mockReturnValue({ timeZone } as Intl.ResolvedDateTimeFormatOptions);
    const total_fee = shop_id === 1 ? 16 : 495;
    const { no } = await placeOrder({ shop_id, total_fee, products: [ordered(10421)] });
    const { created_at } = await detailOf(no);
    options.mockRestore();
    expect(created_at).toBe(time);
  },
);

test('gift cards pay first, the wallet with its password, and a channel the rest', async () => {
  const { world } = standIn();
  const customer = signIn();
  const wallet = world.wallets.of(customer);
  Object.assign(wallet, { gift: 1000, cash: 1500, password: '246810' });
  const { id, no } = await placeOrder();
  const { entries } = await prepay(no, { selectWallet: true, trade_type: 'CENTER' });
  const shares = (all: PrepayEntry[]) => all.map(({ payType, amount }) => [payType, amount]);
  expect(shares(entries)).toEqual([
    ['GIFT', 10],
    ['APP', 22],
    ['ALIPAY', 22],
  ]);

  const later = (await postAgainOrderPayment(no)).data ?? [];
  expect(shares(later)).toEqual([
    ['ZOLVEA', 15],
    ['APP', 7],
    ['ALIPAY', 7],
  ]);
  const confirm = async (password: string) =>
    (
      await postTradeConfirm({
        password,
        paymentChannel: 'ZOLVEA_ONLINE',
        tradeNo: String(later[0]?.centerPaymentTradeNo),
        userId: customer.record.id,
      })
    ).code;
  expect(await confirm('111111')).toBe(500011);
  wallet.cash = 1400;
  expect(await confirm('246810')).toBe(500012);
  wallet.cash = 1500;
  expect(await confirm('246810')).toBe(0);
  expect((await getIsOrderPay(id)).code).not.toBe(0);
  world.payments.notice(referenceOf(later[1]), 'paid');
  expect((await getIsOrderPay(id)).code).toBe(0);
  expect(wallet).toMatchObject({ gift: 0, cash: 0 });
  expect((await prepay(no)).entries).toMatchObject([{ zeroPay: true }]);
});

test('if the wallet pays nothing after all, the channel takes the whole sum, and refunds go to their own payments', async () => {
  const { world } = standIn();
  const wallet = world.wallets.of(signIn());
  wallet.cash = 1500;
  const returned = (references: string[]) =>
    references.map((reference) => world.payments.find(reference)?.returned);
  const payFirst = async (entries: PrepayEntry[] = []) => {
    const app = entries.find(({ payType }) => payType === 'APP');
    expect(world.payments.notice(referenceOf(app), 'paid')).toBe(true);
    return referenceOf(app);
  };
  const first = await placeOrder();
  await prepay(first.no, { selectWallet: true });
  const asked = async () =>
    (await postAgainOrderPayment(first.no)).data?.map(({ payType, amount }) => [payType, amount]);
  // Without a password, the customer couldn't confirm a payment from the wallet.
  expect((await asked())?.[0]).toEqual(['APP', 32]);
  wallet.password = '246810';
  expect((await asked())?.[0]).toEqual(['ZOLVEA', 15]);
  const whole = await payFirst((await prepay(first.no)).entries);
  expect((await getIsOrderPay(first.id)).code).toBe(0);

  const second = await placeOrder();
  await prepay(second.no, { selectWallet: true });
  const rest = await payFirst((await postAgainOrderPayment(second.no)).data);
  expect((await getIsOrderPay(second.id)).code).not.toBe(0);
  wallet.cash = 0;
  const share = await payFirst((await postAgainOrderPayment(second.no)).data);
  expect((await getIsOrderPay(second.id)).code).toBe(0);

  for (const { no } of [first, second]) await postCancelOrder({ orderNo: no, reason: '' });
  expect(returned([whole, rest, share])).toEqual([32, 17, 15]);
});

test('customers have no access to the orders of others', async () => {
  signIn();
  const { id, no } = await placeOrder();
  const stranger = signIn({ phone: '13800000002' });
  const { tokenId } = standIn().world.cards.add(stranger, 'acquirer', 'CNY');
  const answers = await Promise.all([
    getOrderDetail(no),
    getIsOrderPay(id),
    fetchOrderRemainingTime({ query: id }),
    getDeliveryLocation(no),
    postOrderpayment({ orderNo: no }),
    postAgainOrderPayment(no),
    fetchWireCardSign({
      transactionType: 'purchase',
      requestedAmount: '32',
      requestedAmountCurrency: 'CNY',
      saveCardInfoFlag: 0,
      orderId: id,
      userId: stranger.record.id,
      tokenId,
    }),
    postCancelOrder({ orderNo: no, reason: '' }),
    orderCheckDone({ no }),
    postOrderReminder(no),
    postDelOrder(no),
    postOrderRefund({ order_id: id, reason_tag: ['Late'], reason: 'Cold', image_id: [] }),
    getOrderComment(id),
  ]);
  expect([...new Set(answers.map(({ code }) => code))]).toEqual([1101, 1160]);
});

const farAway = { latitude: 22.7, longitude: 114.2 };
const refusals: [
  why: string,
  code: number,
  order: Partial<TeaOrderForm>,
  before?: () => unknown,
][] = [
  ['an unknown shop', 1302, { shop_id: 999 }],
  ['a closed shop', 1201, { shop_id: 7 }],
  ['a busy shop', 1212, { shop_id: 6, products: [ordered(10421)] }],
  ['a busy kitchen', 1242, { shop_id: 5 }],
  ['no such product', 1307, { products: [ordered(99_990)] }],
  [
    'a set of other products',
    1307,
    {
      set_products: [
        {
          set_name: 'Afternoon tea for two',
          set_sku_no: 'SET1',
          activity_no: 'SA1',
          quantity: 1,
          items: ['1', '2'].map((seat_no) => ({
            ...ordered(10181),
            seat_no,
            has_box_fee: 1,
          })),
        },
      ],
      products: [],
      total_fee: 27,
    },
  ],
  ['nothing at all', 1307, { products: [], total_fee: 0 }],
  ['less than none', 1307, { products: [ordered(10411, 3), ordered(10411, -1)] }],
  ['no such topping', 1307, { products: [ordered(10411, 2, { material_ids: [1] })] }],
  ['too many cups', 1135, { products: [ordered(10411, 21)], total_fee: 336 }],
  ['a time that is over', 1154, { pickup_time_period: '2026-12-23 10:00' }],
  ['a time at night', 1152, { pickup_time_period: '2026-12-23 23:30' }],
  [
    'ice cream for later',
    1150,
    { products: [ordered(12160)], pickup_time_period: '2026-12-23 18:00' },
  ],
  [
    'a member price for all',
    1135,
    { products: [ordered(10411, 2, { activity_id: 201 })], total_fee: 25.6 },
  ],
  [
    'buns at half the price, without a drink',
    1135,
    { products: [ordered(12050, 1, { activity_no: 'RD8' })], total_fee: 5 },
  ],
  ["somebody else's group", 1135, { spell_unique_id: 'x' }],
  ["somebody else's coupon", 1303, { coupon_library_id: '1', total_fee: 27 }],
];

test.each(refusals)('refused: %s', async (_, code, order) => {
  signIn();
  expect((await placeOrder(order)).code).toBe(code);
});

test.each([
  ['too far away', 1109, farAway, {}],
  ['another fee', 1159, {}, { deliveryFee: 1 }],
  ['too small', 1135, {}, { products: [ordered(10411)], total_fee: 16 }],
  ['what must be eaten there', 1135, {}, { products: [ordered(10411, 2), ordered(12090)] }],
])('no delivery: %s', async (_, code, address, order) => {
  const address_id = toAddress(address);
  const delivery = { is_takeaway: 1 as const, address_id, deliveryFee: 5 };
  expect((await placeOrder({ ...delivery, ...order })).code).toBe(code);
});

test('sold out while paying', async () => {
  signIn();
  standIn().world.menus.sellOut(1, 1041);
  const { code, shortStock } = await placeOrder();
  expect([code, shortStock]).toEqual([1151, [{ skuName: '茉莉奶绿', stock: 0 }]]);
});

test('a shop that is closed now takes orders for later', async () => {
  signIn();
  const { shops } = standIn().world;
  shops.setState(1, ShopState.SupportAppointment);
  expect((await placeOrder()).code).toBe(1201);
  expect((await placeOrder({ pickup_time_period: '2026-12-24 12:30' })).code).toBe(0);
});
