import type { OrderDelivery, OrderRecord, OrderWait } from '#/api/records/order';
import { LangStore } from '#/lang/langStore';
import { orderRecord } from '#/testing/orderRecord';
import type { OrderStateButtonId } from './buttons';
import { getOrderStatus, noTip, orderStateOf } from './orderState';

const order = (change: Partial<OrderRecord> = {}) =>
  orderRecord({ order_status: 'WAIT_SELLER_SEND_GOODS', ...change });
const delivered = (change: Partial<OrderRecord>, delivery?: OrderDelivery) =>
  order({ is_takeaway: true, delivery, ...change });
const goods = (change: Partial<OrderRecord>) => order({ orderType: 'goods', ...change });
const wait: OrderWait = { orderId: '1', totalCups: 4, totalOrders: 2, mins: 10 };

/** Texts of the order's card, and the title of its page. */
function read(record: OrderRecord, force = false) {
  const state = orderStateOf(record, wait, { force, estimate: '12:10' });
  const { list, detail } = state ?? {};
  return [state?.status(), list?.title?.(), list?.tip?.(), detail?.title?.()].map(
    (text) => text ?? null,
  );
}

beforeEach(async () => {
  await LangStore.setLang('zh-CN');
  jest.setSystemTime(new Date('2026-12-23T12:00:00'));
});

const rider = { delivery_name: '陈师傅', company: 1 };

test.each<[string, OrderRecord, (string | null)[]]>([
  ['made after others', order(), ['制作中', null, '前面还有2单/4杯，预计12:10可取餐', null]],
  ['made first', order({ prior: 1 }), ['制作中', null, '前面还有2单/4杯', null]],
  [
    'for later',
    order({ pickup_time_period: '2026-12-24 09:30' }),
    ['制作中', null, '预约12月24日 09:30取餐', null],
  ],
  [
    'in a locker',
    order({ order_status: 'WAIT_BUYER_CONFIRM_GOODS', cupboard: { cupboard_no: 'A1' } }),
    ['可取餐', null, '请到取餐柜取餐', null],
  ],
  [
    'without a rider',
    delivered({ order_status: 'DELIVERY_MAKE_COMPLETED' }, { delivery_status: 'PENDING' }),
    ['已做好', '等待骑手取餐', '预计12:10送达', '饮品已做好'],
  ],
  [
    'without a rider, as far as the server says',
    delivered({ order_status: 'DELIVERY_MAKE_COMPLETED' }, { delivery_status: '' as 'PENDING' }),
    ['已做好', '等待骑手取餐', '预计12:10送达', '饮品已做好'],
  ],
  [
    'with a rider',
    delivered(
      { order_status: 'DELIVERY_MAKE_COMPLETED' },
      { ...rider, delivery_status: 'CONFIRMED' },
    ),
    ['已做好', '陈师傅', '骑手正赶往门店', '饮品已做好'],
  ],
  [
    'delivered today',
    delivered({ order_status: 'TRADE_CLOSED', printedAt: '2026-12-23 11:00:00' }, rider),
    ['已送达', '陈师傅', 'none', '订单已送达'],
  ],
  [
    'delivered before today',
    delivered({ order_status: 'TRADE_CLOSED', printedAt: '2026-12-22 23:59:59' }, rider),
    ['已完成', null, null, '订单已完成'],
  ],
  [
    'refused the money',
    order({ order_status: 'TRADE_CLOSED', order_refund_status: 'REFUSED' }),
    ['已完成', null, '退款未通过，详情请联系客服', '退款未通过'],
  ],
  [
    'refused the money, and still made',
    order({ order_refund_status: 'REFUSED' }),
    ['制作中', null, '前面还有2单/4杯，预计12:10可取餐', null],
  ],
  [
    'on its way, beside goods that are sent',
    delivered({ orderType: 'both', order_status: 'DELIVERY_MAKE_COMPLETED' }, rider),
    ['已做好', '陈师傅', '预计12:10送达', '饮品已做好'],
  ],
  [
    'of which the drinks are paid back, and the goods are not',
    order({ orderType: 'both', order_status: 'CANCELED', order_refund_status: 'FULL_REFUND' }),
    ['饮品已退款', '退款已完成', '如有疑问，请联系客服', '已退款'],
  ],
  ['goods refused', goods({ refund_status: 'REFUSED' }), ['待发货', null, null, null]],
  ['goods elsewhere', goods({ status: 'DISPATCHING_GOODS' }), [null, null, null, null]],
])('an order %s', (_, record, texts) => expect(read(record)).toEqual(texts));

test('unknown times are left out of the texts', () => {
  const states = ['BUYER_PAY', 'WAIT_SELLER_SEND_GOODS', 'DISPATCHING_GOODS'] as const;
  const tips = states.flatMap((order_status) => {
    const takeaway_time_immediately_show = '2026-12-23 12:30:00';
    const { list, detail } =
      orderStateOf(delivered({ order_status, takeaway_time_immediately_show }, rider)) ?? {};
    return [list?.tip?.(), detail?.tip?.()];
  });
  expect(tips).toEqual([
    '即将开始制作',
    '即将开始制作',
    '饮品制作中',
    '饮品制作中',
    noTip,
    undefined,
  ]);
});

test('the state can ignore a refund', () => {
  const refunding = order({ order_refund_status: 'WAIT_EXAMINE' });
  expect([read(refunding)[0], read(refunding, true)[0]]).toEqual(['退款审核中', '制作中']);
});

test('buttons have a fixed order; a parcel without a number can’t be tracked', () => {
  const buttons = (record: OrderRecord): OrderStateButtonId[] | undefined =>
    orderStateOf(record)?.list?.buttons?.map(({ id }) => id);
  const codes = ['remind', 'pay_now', 'unheard_of', 'cancel_order'];
  expect(buttons(order({ button: codes.map((code) => ({ code: code as 'remind' })) }))).toEqual([
    'CANCEL_ORDER',
    'REMINDER_ORDER',
    'IMMEDIATE_PAY',
  ]);
  const toConfirm = delivered({
    order_status: 'WAIT_BUYER_CONFIRM_GOODS',
    button: [{ code: 'confirm' }],
  });
  expect(buttons(toConfirm)).toEqual(['CONFIRM_PICK_UP_TEA']);
  expect(buttons({ ...toConfirm, order_status: undefined })).toEqual(['CONFIRM_PICK_UP_TEA']);
  const sent = goods({ status: 'GOODS_DELIVERY' });
  expect(buttons(sent)).toEqual(['LOGISTICS']);
  expect(buttons({ ...sent, refund_status: 'REFUSED' })).toEqual(['LOGISTICS']);
  expect(buttons({ ...sent, orderLogisticsVO: { shippingCode: 'shunfeng' } })).toEqual([]);
});

test.each<[Partial<OrderRecord>, string | undefined]>([
  [{ refund_status: 'PARTIAL_REFUND' }, 'FULL_REFUND'],
  [{ refund_status: 'REFUND_ITEM_SHIPPING' }, 'WAIT_EXAMINE'],
  [{ refund_status: 'CANCEL', status: 'WAIT_PRINT' }, 'WAIT_SEND_MALL'],
  [{ refund_status: 'REFUND_TIME_OUT_CLOSE', status: 'GOODS_DELIVERY' }, 'CAN_PICK_MALL'],
  [{ status: 'TRADE_CLOSED' }, 'TRADE_CLOSED'],
])('goods: %j are %s', (change, status) => expect(getOrderStatus(goods(change))).toBe(status));
