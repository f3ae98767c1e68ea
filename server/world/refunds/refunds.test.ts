import {
  fetchCurrentOrder,
  getOrderDetail,
  orderCheckDone,
  postCancelOrder,
  postCreateOrder,
} from '#/api/order';
import { postOrderpayment } from '#/api/payment';
import type { MallOrderItem } from '#/api/records/order';
import type { MallRefundType } from '#/api/records/refund';
import {
  checkRisk,
  getMallRefundDetail,
  getOrderRefundCause,
  mallLogisticsWrite,
  postMallCancelRefund,
  postMallOrderRefund,
  postOrderRefund,
} from '#/api/refund';
import { signIn } from '#/testing/customer';
import { ordered, orderForm, placeOrder } from '#/testing/order';
import { standIn } from '#/testing/setup';
import { aroundTheCorner } from '../addresses';
import type { Refund } from './refund';

const minute = 60_000;
const day = 24 * 60 * minute;

// A fixed start, at noon in China, keeps the results independent of the real time at which the
// tests run.
beforeEach(() => standIn().world.clock.set(Date.parse('2026-12-23T04:00:00Z')));

/**
 * Setting the clock alone isn't enough here: `catchUp` then applies what has become due in the
 * meantime.
 */
const pass = (time: number) => {
  const { world } = standIn();
  world.clock.set(world.clock.now() + time);
  world.catchUp();
};

/** Pays with gift cards, then through a channel. The result reads what the channel refunded. */
async function pay(orderNo: string) {
  const { data } = await postOrderpayment({ orderNo, trade_type: 'CENTER', is_app: 1 });
  // There may be no such entry, or one without payment data. The reference is then empty and no
  // notice of payment is sent.
  const entry = data?.find(({ payType }) => payType === 'APP');
  const reference = entry?.payType === 'APP' ? (entry.preCreateData?.prepayId ?? '') : '';
  if (reference) standIn().world.payments.notice(reference, 'paid');
  // Looks the payment up at each call instead of once, so the same function gives undefined before
  // a refund and the total afterwards.
  return () => standIn().world.payments.find(reference)?.returned;
}

/** Titles of the notifications about refunds. */
const told = () =>
  standIn()
    .world.pushes.sent.filter(({ extras }) => extras.isRefund)
    .map(({ title }) => title);

/**
 * Shared request for drinks without pictures; tests add the order's id and, where needed, replace
 * `image_id`.
 */
const wrong = { reason_tag: ['Made wrong'], reason: 'It was cold', image_id: [] };
const drinksOf = async (no: string) => (await getOrderDetail(no)).data?.orderInfo;

test('drinks are refunded once, to the gift cards and the channel, and no longer made', async () => {
  const customer = signIn();
  const { world } = standIn();
  world.wallets.of(customer).gift = 1000;
  const coupon = world.coupons.give(customer, { kind: 'welcome' });
  // The drinks cost 32 yuan and the coupon takes off 5, which leaves 27. The gift cards cover 10
  // of these, so 17 go through the channel.
  const { id, no } = await placeOrder({ coupon_library_id: String(coupon.id), total_fee: 27 });
  const order = world.orders.find(customer, no);
  const returned = await pay(no);
  world.orders.bringTo(order, 'WAIT_SELLER_SEND_GOODS');
  expect(await drinksOf(no)).toMatchObject({ is_can_refund: true, refund_status: 'NO_REFUND' });
  expect((await getOrderRefundCause(no)).code).not.toBe(0);

  // The app repeats a request whose response was lost.
  const answers = [1, 2].map(() => postOrderRefund({ order_id: id, ...wrong }));
  // Both copies are answered with success. That they count as one request shows at the end, where
  // 17 yuan have come back and not 34.
  expect((await Promise.all(answers)).map(({ code }) => code)).toEqual([0, 0]);
  expect(await drinksOf(no)).toMatchObject({
    order_refund_status: 'WAIT_EXAMINE',
    is_can_refund: false,
  });
  // The price of the item is the one before the coupon, while `payment` is what the customer gets
  // back.
  expect((await getOrderRefundCause(no)).data).toMatchObject({
    status: 'WAIT_EXAMINE',
    payment: '27.00',
    reasonTags: 'Made wrong',
    refundOrderItemList: [{ quantity: 2, price: '32.00' }],
  });
  // While the request is being examined, neither the channel nor the gift cards have received
  // anything.
  expect([returned(), world.wallets.of(customer).gift]).toEqual([undefined, 0]);

  // The first minute brings the approval, which sends no notification; the second brings the money
  // and the notification.
  pass(minute);
  expect((await getOrderRefundCause(no)).data?.status).toBe('REFUNDING');
  expect(told()).toEqual([]);
  pass(minute);
  expect(told()).toEqual(['已退款']);
  expect(await drinksOf(no)).toMatchObject({
    order_refund_status: 'FULL_REFUND',
    button: [{ code: 'refund_detail' }, { code: 'buy_again' }],
  });
  expect((await orderCheckDone({ no })).code).not.toBe(0);
  // Neither another request nor cancelling the order may pay again: the channel stays at 17 yuan
  // and the gift cards at 1000 hundredths. The coupon is free for another order.
  await postOrderRefund({ order_id: id, ...wrong });
  world.orders.bringTo(order, 'CANCELED');
  expect([returned(), world.wallets.of(customer).gift]).toEqual([17, 1000]);
  expect(coupon).toMatchObject({ isUsed: false, orderNo: undefined });
});

test('a refused refund states the reason and can be requested again; cancelling the order ends it', async () => {
  const customer = signIn();
  const { world, fetch } = standIn();
  const { id, no } = await placeOrder();
  const returned = await pay(no);
  await postOrderRefund({ order_id: id, ...wrong });
  const refuse = { state: 'REFUSED', reason: 'It was hot' };
  await fetch(
    new Request(`http://localhost/control/refunds/${no}`, {
      method: 'POST',
      body: JSON.stringify(refuse),
    }),
  );
  // Half a minute is enough for the refusal to show, whereas an approval in the test above is
  // checked after a full minute.
  pass(30 * 1000);
  expect((await getOrderRefundCause(no)).data).toMatchObject({
    status: 'REFUSED',
    refusedReason: 'It was hot',
  });
  expect(await drinksOf(no)).toMatchObject({ order_refund_status: 'REFUSED', is_can_refund: true });
  expect(told()).toEqual(['退款未通过']);

  // Puts the order at BUYER_PAY before the second request, so that the cancellation below doesn't
  // depend on how far the drinks have come.
  world.orders.bringTo(world.orders.find(customer, no), 'BUYER_PAY');
  await postOrderRefund({ order_id: id, ...wrong });
  // Cancelling pays the money back itself and has to end the open request too. The day that
  // follows would reveal a second payment: the channel must show 32 yuan, not 64.
  await postCancelOrder({ reason: '', orderNo: no });
  pass(day);
  expect((await getOrderRefundCause(no)).data?.status).toBe('CANCEL');
  expect(returned()).toBe(32);
});

test('a failed refund can be requested again; frequent requests are flagged', async () => {
  signIn();
  const { refunds } = standIn().world;
  const { id, no } = await placeOrder();
  const returned = await pay(no);
  const risks: unknown[] = [];
  // Each turn depends on the one before, since a new request is accepted only because REFUND_FAIL
  // ended the last one unpaid. The flag is read before each request, so it's 0 after none, one and
  // two requests and 1 after the third.
  for (const end of ['REFUND_FAIL', 'REFUND_FAIL', 'REFUNDED'] as const) {
    risks.push((await checkRisk()).data?.riskFlag);
    expect((await postOrderRefund({ order_id: id, ...wrong })).code).toBe(0);
    pass(minute);
    refunds.bringTo(refunds.byName(no) as Refund, end);
  }
  // The two failed attempts returned nothing, so this is the price of the drinks once.
  expect(returned()).toBe(32);
  expect([...risks, (await checkRisk()).data?.riskFlag]).toEqual([0, 0, 0, 1]);
});

/** Orders two mugs and a tote bag for 167 yuan together, optionally with two cups of tea. */
async function orderGoods(withTea = false) {
  const customer = signIn();
  const { addresses } = standIn().world;
  const addressId = addresses.add(customer, aroundTheCorner(customer)).id;
  // Two mugs at 59 and a bag at 49 make the 167 yuan of `totalFee`; with tea for 32, the customer
  // pays 199 in all.
  const items = [
    { itemNo: '3003', quantity: 2, productPrice: 59 },
    { itemNo: '3021', quantity: 1, productPrice: 49 },
  ];
  const { data } = await postCreateOrder({
    ...(withTea && {
      zolveaOrder: orderForm({ products: [ordered(10411, 2)], total_fee: 32 }),
    }),
    shoppingMallOrder: { client: 2, addressId, items, shippingFee: 0, remark: '', totalFee: 167 },
  });
  const { order_no: no = '', order_id: id = '' } = data ?? {};
  const returned = await pay(no);
  // Fetches the order at each call, so that tests see the current state of each line. The mugs
  // come first, then the bag.
  const goods = async () => {
    const detail = (await getOrderDetail(no)).data?.storeOrderInfo;
    return detail?.orderItemDOList as [MallOrderItem, MallOrderItem];
  };
  // Type 1 is a return of the goods, type 2 a refund without one. The request carries the order's
  // number, and the refund's own number comes from the response; it's empty if the request was
  // refused.
  const ask = async (index: 0 | 1, refundType: MallRefundType) => {
    const { id: orderItemId, itemNo, itemCount } = (await goods())[index];
    const { data: refund } = await postMallOrderRefund({
      orderNo: no,
      refundOrderNo: no,
      refundType,
      refundReason: 'Another reason',
      refundGist: 'Too many',
      imgRefundReason: [],
      requestItemDTOS: [{ orderItemId, itemNo, itemCount }],
    });
    return refund?.refundOrderNo ?? '';
  };
  return { customer, id, no, returned, goods, ask };
}

test('each part of a combined order is refunded separately, and never more than was paid', async () => {
  const { world } = standIn();
  const { id, no, returned, goods, ask, customer } = await orderGoods(true);
  const listed = async () => (await fetchCurrentOrder()).data?.records[0];
  // Read after the order was placed, so the two mugs are already missing from it and the refund
  // has to raise it by exactly 2.
  const before = world.stockOf('6930030');
  await ask(0, 2);
  pass(2 * minute);
  // Two mugs at 59 yuan. The channel's total then grows to 150 with the tea for 32 and to 199 with
  // the bag for 49.
  expect(returned()).toBe(118);
  expect(await listed()).toMatchObject({ refund_status: 'PARTIAL_REFUND' });
  expect(world.stockOf('6930030')).toBe(before + 2);
  expect(await goods()).toMatchObject([
    { refund_status: 'REFUNDED', refundBtnShow: false },
    { refund_status: 'NO_REFUND', refundBtnShow: true, status: 'BUYER_PAY' },
  ]);

  await postOrderRefund({ order_id: id, ...wrong });
  pass(2 * minute);
  expect(returned()).toBe(150);
  // The rest of the goods is still packed and sent.
  expect(await listed()).toMatchObject({ status: 'BUYER_PAY', refund_status: 'PARTIAL_REFUND' });
  await ask(1, 2);
  pass(2 * minute);
  expect(returned()).toBe(199);
  expect((await getOrderDetail(no)).data?.storeOrderInfo).toMatchObject({
    refund_status: 'REFUNDED',
    status: 'TRADE_CLOSED',
  });
  // With every part refunded, cancelling must leave both the money and the stock alone; otherwise
  // the mugs would be counted back twice.
  world.orders.bringTo(world.orders.find(customer, no), 'CANCELED');
  expect(returned()).toBe(199);
  expect(world.stockOf('6930030')).toBe(before + 2);
});

test('a cancelled order counts as refunded if it was paid', async () => {
  const { no } = await orderGoods(true);
  const unpaid = await placeOrder();
  // One order was paid and the other wasn't, so the same cancellation has to lead to different
  // refund states.
  for (const orderNo of [no, unpaid.no]) await postCancelOrder({ reason: '', orderNo });
  expect((await getOrderDetail(no)).data).toMatchObject({
    orderInfo: { refund_status: 'REFUNDED', order_refund_status: 'FULL_REFUND' },
    storeOrderInfo: { refund_status: 'REFUNDED' },
  });
  expect(await drinksOf(unpaid.no)).toMatchObject({ refund_status: 'NO_REFUND' });
});

test('waiting drinks can only be refunded, not cancelled, once the order’s goods are being packed', async () => {
  const { orders } = standIn().world;
  const { id, no, returned, customer } = await orderGoods(true);
  const buttons = async () => (await drinksOf(no))?.button?.map(({ code }) => code);
  expect(await buttons()).toEqual(['cancel_order']);
  // Packing the goods rules out cancelling the whole order, but the tea hasn't been made yet and
  // can still be refunded by itself.
  orders.bringTo(orders.find(customer, no), 'STORE_SURE_GOODS');
  expect(await buttons()).toEqual(['apply_refund']);
  expect((await postCancelOrder({ reason: '', orderNo: no })).code).not.toBe(0);
  expect((await postOrderRefund({ order_id: id, ...wrong })).code).toBe(0);
  pass(minute);
  pass(minute);
  // Only the tea is paid back; the 167 yuan for the goods stay.
  expect(returned()).toBe(32);
});

test('goods that have arrived must be returned before the refund, or the request closes', async () => {
  const { world } = standIn();
  const { customer, no, returned, goods, ask } = await orderGoods();
  // Goods that have arrived are the case for a return: the approval leads to AGREE_REFUND_REQUEST
  // and a deadline instead of straight to the money.
  world.orders.bringTo(world.orders.find(customer, no), 'ACCEPTANCE');
  const before = world.stockOf('6930030');
  const late = await ask(0, 1);
  pass(minute);
  const agreed = (await getMallRefundDetail({ refundOrderNo: late })).data;
  expect(agreed).toMatchObject({
    refund_status: 'AGREE_REFUND_REQUEST',
    refundFee: '118.00',
    orderStatus: 50,
    outTransactionId: no,
  });
  expect(agreed?.refundAddress).toBeTruthy();
  // The time left is in milliseconds. `toBeCloseTo` allows a difference of 0.005 days, about seven
  // minutes, which covers the minute that has just passed.
  expect((agreed?.closeRemainTime ?? 0) / day).toBeCloseTo(7);
  pass(7 * day);
  expect((await goods())[0].refund_status).toBe('REFUND_TIME_OUT_CLOSE');
  const shipment = { shippingCompany: 'yunda', shippingNo: ' YD123 ' } as const;
  // The closed request no longer takes a parcel. The same shipment is accepted below, so it's the
  // state that matters here and not the number with its spaces.
  expect((await mallLogisticsWrite({ refundOrderNo: late, ...shipment })).code).not.toBe(0);

  // Seven days have gone by, so the order is set to ACCEPTANCE again to let the second request
  // start from the same point as the first.
  world.orders.bringTo(world.orders.find(customer, no), 'ACCEPTANCE');
  const refundOrderNo = await ask(0, 1);
  expect(refundOrderNo).not.toBe(late);
  pass(minute);
  expect((await mallLogisticsWrite({ refundOrderNo, ...shipment })).code).toBe(0);
  // Once the parcel is on its way, the customer can't withdraw the request, and the money has to
  // wait until the goods have had time to arrive.
  expect((await postMallCancelRefund(refundOrderNo)).code).not.toBe(0);
  expect(returned()).toBeUndefined();
  pass(3 * day);
  expect((await getMallRefundDetail({ refundOrderNo })).data?.refund_status).toBe('REFUNDED');
  expect(returned()).toBe(118);
  expect(world.stockOf('6930030')).toBe(before + 2);
});

test('customers have no access to the refunds of others', async () => {
  const { ask, customer } = await orderGoods();
  const refundOrderNo = await ask(0, 2);
  const { uploads } = standIn().world;
  const photo = uploads.add(customer, new ArrayBuffer(1));
  // Signing in again makes the stranger the one who sends all the requests below, while the refund
  // and the photo belong to the first customer.
  const stranger = signIn({ phone: '13800000002' });
  expect((await getMallRefundDetail({ refundOrderNo })).code).not.toBe(0);
  expect((await postMallCancelRefund(refundOrderNo)).code).not.toBe(0);

  const own = uploads.add(stranger, new ArrayBuffer(1));
  const { id, no } = await placeOrder();
  await pay(no);
  // The request names a photo of each customer. The foreign one is dropped without failing the
  // request, and only the stranger's own appears in the record.
  await postOrderRefund({ order_id: id, ...wrong, image_id: [photo.id, own.id] });
  const { refundImages } = (await getOrderRefundCause(no)).data ?? {};
  expect(refundImages).toEqual([{ imageUrl: expect.stringContaining(own.path) }]);
});
