import { act, fireEvent, screen } from '@testing-library/react-native';
import { AppState } from 'react-native';
import { getOrderDetail, openCupboard } from '#/api/order';
import type { OrderItem, OrderRecord, RiderPosition } from '#/api/records/order';
import { viewOf } from '#/components/map/ShopMapBackend';
import { PlaceProvider, Shown } from '#/framework/shown';
import { u } from '#/framework/units';
import { CupStickerEntry } from '#/pages/code/_order/CupStickerEntry';
import { StateButtons } from '#/pages/code/_order/StateButtons';
import { PlainImage } from '#/platform/PlainImage';
import { OrderStateButtonVOs } from '#/rules/orders/buttons';
import { balanceLine, onlineLine, pieceCount, priceLines } from '#/rules/orders/priceLines';
import { getLang } from '#/store/orderConstants';
import { signIn } from '#/testing/customer';
import { placeOrder } from '#/testing/order';
import { orderRecord } from '#/testing/orderRecord';
import { show } from '#/testing/render';
import { settled, standIn } from '#/testing/setup';
import { press } from '#/testing/steps';
import { ProgressSteps } from './headerState';
import { OrderDetailFooter } from './OrderDetailFooter';
import { OrderDetailGoods } from './OrderDetailGoods';
import { OrderDetailInfo } from './OrderDetailInfo';
import { OrderSteps } from './OrderSteps';
import { OrderSurveyModal } from './OrderSurveyModal';
import { OrderTrackSheet } from './OrderTrackSheet';
import { getDistanceKm, isFramedBy, mapViewOf, rideView } from './riderMarkers';
import { TakeawayRiderMap } from './TakeawayRiderMap';

const nothing = () => {};

const orderWith = (change: Partial<OrderRecord>) =>
  orderRecord({
    no: '2026',
    status: 'TRADE_CLOSED',
    created_at: '2021-07-05 09:03:00',
    total_fee: '28.00',
    payment: '28.00',
    shop: { id: 1, name: 'Coast Park', address: '88 Haide Road', currency: 1 },
    ...change,
  });

const item = (name: string, more: Partial<OrderItem> = {}): OrderItem => ({
  name,
  quantity: 1,
  total_fee: '28.00',
  images: [],
  specifications: [],
  attributes: [],
  materials: [],
  ...more,
});
const offer = (price: number, discount_price: number) =>
  item('Tea', { price, discount_price, activity_name: 'Sale' });

describe('what an order cost', () => {
  beforeEach(() => show(<OrderDetailInfo />, 'en-US'));

  test.each<[string, Partial<OrderRecord>, string[]]>([
    ['the goods', {}, ['Subtotal ￥28']],
    [
      'a delivery',
      { is_takeaway: true, delivery_fee: '5.00' },
      ['Subtotal ￥28', 'Delivery fee ￥5'],
    ],
    ['no fee', { is_takeaway: true, delivery_fee: '0.00' }, ['Subtotal ￥28']],
    ['a pickup', { delivery_fee: '5.00' }, ['Subtotal ￥28']],
    [
      'coupons',
      {
        activity: [
          { type_num: 4, coupon_name: 'First' },
          { type_num: 0, coupon_name: 'Set', discount_fee: '2.50' },
        ],
        coupon_fee: '3.00',
        box_fee: '1.00',
      },
      ['Subtotal ￥28', 'Packaging ￥1', 'First Priority', 'Set -￥2.5', 'Coupon -￥3'],
    ],
    [
      'offers of one name, in products and in sets',
      {
        items: [offer(20, 15)],
        set_items: [{ quantity: 1, items: [offer(10, 12)] }],
      },
      ['Subtotal ￥28', 'Sale -￥17'],
    ],
  ])('%s', (_, change, lines) => {
    const drawn = priceLines(orderWith(change), getLang());
    expect(drawn.map(({ name, price }) => `${name} ${price}`)).toEqual(lines);
  });

  test('the amount paid from the balance', () => {
    const paidBy = (giftcard: number, ipaynow: number, trade_type = 'CENTER') =>
      balanceLine(orderWith({ trade_type, packagePayment: { giftcard, ipaynow } }), getLang());
    const card = 'Tessivo gift card';
    expect(paidBy(10, 0)).toEqual({ title: card, price: '-￥10.00', hasGift: true });
    expect(paidBy(0.1, 0.2)?.title).toBe(`Zolvea wallet+${card}`);
    expect(paidBy(0.1, 0.2)?.price).toBe('-￥0.30');
    expect(paidBy(0, 0)).toEqual({ title: 'Paid from balance', price: '￥0.00', hasGift: false });
    expect(paidBy(10, 0, 'APP')).toBeUndefined();
  });

  test.each<[string, Partial<OrderRecord>, string | undefined]>([
    ['being made', { order_status: 'WAIT_SELLER_SEND_GOODS' }, 'Online payment ￥18.00'],
    ['refunded', { order_refund_status: 'FULL_REFUND' }, 'Online payment returned ￥18.00'],
    [
      'cancelled and refunded',
      { order_status: 'CANCELED', order_refund_status: 'FULL_REFUND' },
      'Online payment returned ￥18.00',
    ],
    ['cancelled', { order_status: 'CANCELED', pickup_no: '0001' }, undefined],
    ['still to pay', { order_status: 'WAIT_BUYER_PAY' }, undefined],
  ])('what the balance left, of an order that is %s', (_, change, text) => {
    const packagePayment = { giftcard: '7.00', ipaynow: '3.00' };
    const line = onlineLine(orderWith({ packagePayment, ...change }));
    expect(line && `${line.name} ${line.price}`).toBe(text);
  });
});

test('a long order shows three rows, sets first', async () => {
  const set = (set_name: string) => ({ set_name, quantity: 2, items: [] });
  const order = orderWith({
    set_items: [set('Duo'), set('Trio')],
    items: [item('Tea'), item('Milk', { quantity: 2 }), item('Cake')],
  });
  expect(pieceCount(order)).toBe(6);
  await show(<OrderDetailGoods orderInfo={order} />);
  const shown = () =>
    ['Duo', 'Trio', 'Tea', 'Milk', 'Cake'].filter((name) =>
      screen.queryByText(name, { exact: false }),
    );
  expect(shown()).toEqual(['Duo', 'Trio', 'Tea']);
  await press('Show all');
  expect(shown()).toHaveLength(5);
  await press('Show less');
  expect(shown()).toHaveLength(3);
});

test('an order shows its address, and offers an invoice, a refund or a call to the shop', async () => {
  const order = orderWith({
    is_takeaway: true,
    address: { address: 'Coast Flats', description: '1202', name: 'Li', phone: '138' },
    button: [{ code: 'invoice' }],
    shop: { id: 1, name: '', contact_phone: '0755' },
  });
  const drawn = await show(
    <>
      <OrderDetailInfo orderInfo={order} />
      <OrderDetailFooter orderInfo={order} openInvoiceExplainModal={nothing} />
    </>,
  );
  expect(screen.getByText('07/05 09:03')).toBeTruthy();
  expect(screen.getByText('Coast Flats 1202\nMs Li 138')).toBeTruthy();
  expect(screen.getByRole('link', { name: 'Get invoice' })).toBeTruthy();
  expect(screen.getByText('Call the shop')).toBeTruthy();

  const refundable = { ...order, is_can_refund: true, hidden_invoice: true };
  drawn.rerender(<OrderDetailFooter orderInfo={refundable} openInvoiceExplainModal={nothing} />);
  expect(screen.getByRole('link', { name: 'Request refund' })).toBeTruthy();
  expect(screen.getByText('No invoice for this order')).toBeTruthy();
  expect(screen.queryByText('Call the shop')).toBeNull();
});

describe('the rider', () => {
  const ride = (
    delivery_status: NonNullable<OrderRecord['delivery']>['delivery_status'],
    distance?: number,
    rider_lat = 22.55,
  ) => ({
    order: orderWith({
      is_takeaway: true,
      shop: { id: 1, name: '', latitude: '22.54', longitude: '114.05' },
      delivery: { delivery_status, company: 4, address: { latitude: 22.54, longitude: 114.06 } },
    }),
    position: { rider: { result: { rider_name: 'Chen', rider_lat, rider_lng: 114.06, distance } } },
  });
  const says = (...wanted: Parameters<typeof ride>) =>
    rideView(ride(...wanted)).markers.map(({ id, callout }) => [id, callout?.content]);

  beforeEach(() => show(<OrderDetailInfo />, 'en-US'));

  test('has a marker that tells their progress, next to their destination', () => {
    const shop = [100, undefined];
    const customer = [300, undefined];
    expect(says('PENDING')).toEqual([[200, undefined], shop]);
    expect(says('CONFIRMED')).toEqual([[200, 'Rider heading to the shop >'], shop]);
    expect(says('REACHED')).toEqual([[100, 'Rider is at the shop >']]);
    expect(says('DISPATCHED', 1500)).toEqual([[200, 'Rider 1.5km away >'], customer]);
    expect(says('DISPATCHED', 1000)).toEqual([[200, 'Rider 1000m away >'], customer]);
    expect(says('DISPATCHED')).toEqual([[200, 'Rider on the way >'], customer]);
    const wait = { orderId: '1', totalCups: 0, totalOrders: 0, mins: 5 };
    const { markers } = rideView({ ...ride('DISPATCHED', 900), wait });
    expect(markers[0]?.callout?.content).toMatch(
      /^Rider 900m away >\nArriving at about \d\d:\d\d$/,
    );
    expect(getDistanceKm(22.54, 114.05, 22.55, 114.06)).toBe(1.5153);
  });

  test.each([0, 20, 100, 400, 1500, 5000])('never hides the home, %i metres away', (metres) => {
    const home = { latitude: 22.54, longitude: 114.06 };
    const degrees = metres / 111_320;
    for (const [north, east] of [
      [1, 0],
      [-1, 0],
      [0, 1],
      [0, -1],
      [0.7, 0.7],
      [-0.7, -0.7],
    ] as const) {
      const near = ride('DISPATCHED', metres);
      Object.assign(near.position.rider.result, {
        rider_lat: home.latitude + north * degrees,
        rider_lng: home.longitude + east * degrees,
      });
      const view = rideView(near);
      const [rider = home, target = home] = view.markers;
      const { zoom } = viewOf({ ...home, ...mapViewOf(view) });
      const points = (256 * 2 ** zoom) / 360;
      const x = Math.abs(rider.longitude - target.longitude) * points;
      const y = ((target.latitude - rider.latitude) * points) / Math.cos(0.3934);
      // Markers are up to 72 wide and 80 high, on a map of 375 by 420.
      expect(x > u(65) || Math.abs(y) > u(80)).toBe(true);
      expect(Math.max(x, Math.abs(y))).toBeLessThan(u(230));
      // The home is 69 high, and the callout leaves it free.
      const [bottom, top] = view.markers[0]?.callout?.isBelow ? [-60, -8] : [u(80), u(80) + 60];
      expect(y > top || y + u(69) < bottom).toBe(true);
      expect(isFramedBy(view, view)).toBe(true);
    }
  });

  test('can move without moving the map, unless they leave it or it can zoom in', () => {
    const far = rideView(ride('DISPATCHED', 1, 22.6));
    expect(rideView(ride('REACHED')).includes).toEqual([]);
    expect(isFramedBy(far, far)).toBe(true);
    expect(isFramedBy(far, rideView(ride('DISPATCHED', 1, 22.599)))).toBe(true);
    expect(isFramedBy(far, rideView(ride('DISPATCHED', 1, 22.545)))).toBe(false);
    expect(isFramedBy(far, rideView(ride('DISPATCHED', 1, 22.7)))).toBe(false);
    expect(isFramedBy(far, rideView(ride('REACHED')))).toBe(false);
  });

  test('is refreshed every half minute while the page is in view', async () => {
    const shown = new Shown();
    shown.set(true);
    const refreshData = jest.fn();
    const place = { frame: undefined as never, shown };
    const drawn = await show(
      <PlaceProvider place={place}>
        <TakeawayRiderMap
          orderInfo={ride('CONFIRMED').order}
          refreshData={refreshData}
          isMapRefresh={0}
          openTrackModal={nothing}
        />
      </PlaceProvider>,
    );
    const pass = () => act(async () => jest.advanceTimersByTime(60_000));
    await pass();
    expect(refreshData).toHaveBeenCalledTimes(2);
    const { currentState } = AppState;
    Object.assign(AppState, { currentState: 'background' });
    await pass();
    Object.assign(AppState, { currentState });
    act(() => shown.set(false));
    await pass();
    expect(refreshData).toHaveBeenCalledTimes(2);
    drawn.unmount();
  });

  test('has a history of steps, newest first', async () => {
    const progress: RiderPosition['progress'] = ['A', 'B', 'C'].map((describe, index) => ({
      created_at: `2021-12-23 14:0${index}:00`,
      describe,
    }));
    await show(
      <OrderTrackSheet visible deliveryLocation={{ progress }} closeTrackModal={nothing} />,
    );
    expect(
      screen.getAllByText(/^([ABC]|12\/23 14:0\d)$/).map(({ props }) => props.children),
    ).toEqual(['12/23 14:02', 'C', '12/23 14:01', 'B', '12/23 14:00', 'A']);
    expect(progress[0]?.describe).toBe('A');
  });
});

describe('the survey', () => {
  const template = '/api/service-order/vip/feedback/template';
  const survey = '/api/service-order/api/order/feedback';
  const asked = (path: string) => standIn().switches.calls.filter((call) => call.path === path);

  async function served(shop_id: number) {
    await show(<OrderDetailInfo />, 'en-US');
    signIn();
    const { no } = await placeOrder({ shop_id });
    const { orders } = standIn().world;
    const order = orders.byName(no);
    if (!order) throw new Error('There is no order');
    orders.bringTo(order, 'TRADE_CLOSED');
    return async () => (await getOrderDetail(no)).data?.orderInfo as OrderRecord;
  }

  test('is shown until the customer has answered it', async () => {
    const read = await served(3);
    const order = await read();
    expect(order.gather_feedback).toBe(true);
    const onClose = jest.fn();
    await show(<OrderSurveyModal order={order} lang={getLang()} onCloseModal={onClose} />);
    fireEvent.press(screen.getByRole('button', { name: 'Tell us' }));
    fireEvent.press(screen.getByRole('button', { name: 'Tell us' }));
    await act(settled);
    expect(asked(template)).toHaveLength(1);
    await press('Not good');
    expect(screen.getByText("We're sorry to hear that")).toBeTruthy();
    await press('Close');
    expect(onClose).toHaveBeenCalledTimes(1);
    expect(asked(survey).map(({ body }) => JSON.parse(String(body)))).toEqual([
      { orderId: order.id, question: 'How was your order?', feedback: 'Not good', mark: 2 },
    ]);
    expect((await read()).gather_feedback).toBe(false);
  });

  test('uses the app’s own question if the server sends none; closing it sends no answer', async () => {
    const order = { ...(await (await served(1))()), is_takeaway: true };
    expect(order.gather_feedback).toBe(false);
    standIn().switches.answer({ path: template, code: 500 });
    await show(<OrderSurveyModal order={order} lang={getLang()} onCloseModal={nothing} />);
    await press('Close');
    expect(JSON.parse(String(asked(survey)[0]?.body))).toMatchObject({
      feedback: null,
      mark: null,
    });
  });
});

test('drinks are collected from the counter, or from a locker that opens once', async () => {
  signIn();
  const { orders } = standIn().world;
  const ready = async (shop_id: number) => {
    const { no, id } = await placeOrder({ shop_id });
    const read = async () => (await getOrderDetail(no)).data?.orderInfo as OrderRecord;
    const order = orders.byName(no);
    if (order) orders.bringTo(order, 'WAIT_BUYER_CONFIRM_GOODS');
    const codes = (await read()).button?.map(({ code }) => code);
    return { id, read, codes };
  };
  const byHand = await ready(1);
  expect(byHand.codes).toEqual(['apply_refund', 'confirm']);
  expect((await openCupboard({ orderId: byHand.id, shopId: 1 })).code).toBe(1163);

  const shelf = await ready(3);
  expect(shelf.codes).toContain('pickup_code');
  expect((await fetch((await shelf.read()).pickup_code_qrcode ?? '')).ok).toBe(true);

  const locker = await ready(4);
  expect(locker.codes).toEqual(['apply_refund', 'open_cabinet']);
  expect((await locker.read()).cupboard?.cupboard_code).toMatch(/^\d{6}$/);
  expect((await openCupboard({ orderId: locker.id, shopId: 3 })).code).toBe(1163);
  expect((await openCupboard({ orderId: locker.id, shopId: 4 })).code).toBe(0);
  expect((await locker.read()).order_status).toBe('TRADE_CLOSED');
  expect((await openCupboard({ orderId: locker.id, shopId: 4 })).code).toBe(1163);
});

test.each([
  ['being made', 1, 2],
  ['had', -1, 3],
])('the steps of drinks that are %s are marked as reached', async (_, activeIndex, lit) => {
  const { BUYER_PAY, WAIT_SELLER_SEND_GOODS, WAIT_BUYER_CONFIRM_GOODS } = ProgressSteps;
  const statusList = [BUYER_PAY, WAIT_SELLER_SEND_GOODS, WAIT_BUYER_CONFIRM_GOODS];
  await show(<OrderSteps statusList={statusList} activeIndex={activeIndex} isPrior={false} />);
  const pictures = screen.UNSAFE_getAllByType(PlainImage).map(({ props }) => props.uri);
  const isLit = (place: number) => pictures[place]?.includes(statusList[place]?.icons[0] ?? '?');
  expect([0, 1, 2].map(isLit)).toEqual([0, 1, 2].map((place) => place < lit));
});

test('with many buttons, the first ones are behind “More”', async () => {
  const { OpenInvoice, RequestRefund, Evaluation, OrderAgain } = OrderStateButtonVOs;
  const done: string[] = [];
  const buttons = [OpenInvoice, RequestRefund, Evaluation, OrderAgain];
  await show(<StateButtons buttons={buttons} onPress={(id) => done.push(id)} />, 'en-US');
  const shown = () => screen.getAllByRole('button').length;
  expect(shown()).toBe(3);
  await press('Order again');
  await press('More');
  await press('Request refund');
  expect([done, shown()]).toEqual([['ORDER_AGAIN', 'REQUEST_REFUND'], 3]);
});

test('a sticker shows the customer’s text, and nothing if that is unreadable', async () => {
  const input = [{ key: 'to' as const, top: 0, left: 0, width: 9, height: 9, font: 24 }];
  const entry = (info: string) => (
    <CupStickerEntry cupStickersInfo={{ bgImage: '', info, option: { input } }} />
  );
  await show(entry('{"to":"Ming"}'));
  await press(/Your own cup sticker/);
  expect(screen.getByText('Ming')).toBeTruthy();
  screen.rerender(entry('Ming'));
  expect(screen.queryByText('Ming')).toBeNull();
});
