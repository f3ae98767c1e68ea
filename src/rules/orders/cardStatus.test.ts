import '#/app/session';
import type { OrderRecord } from '#/api/records/order';
import { LangStore } from '#/lang/langStore';
import { cardStatus } from './cardStatus';
import { orderStateOf } from './orderState';

const mixed: OrderRecord = {
  id: '1',
  no: '1',
  orderType: 'M',
  status: 'GOODS_DELIVERY',
  refund_status: 'PARTIAL_REFUND',
  is_takeaway: false,
  created_at: '2026-12-23 12:00:00',
  payment: '103.00',
};
const reviewed = { ...mixed, order_refund_status: 'WAIT_EXAMINE' } as const;
const refunded = {
  ...mixed,
  order_status: 'CANCELED',
  order_refund_status: 'FULL_REFUND',
} as const;

test.each<[string, OrderRecord, (string | undefined)[]]>([
  [
    'drinks that are ready, and may be paid back',
    { ...reviewed, status: 'BUYER_PAY', order_status: 'WAIT_BUYER_CONFIRM_GOODS' },
    ['可取餐', '饮品退款审核中'],
  ],
  [
    'drinks that are being made, and may be paid back',
    { ...reviewed, status: 'BUYER_PAY', order_status: 'WAIT_SELLER_SEND_GOODS' },
    ['饮品退款审核中', undefined],
  ],
  ['drinks paid back, a parcel on its way', refunded, ['待收货', '饮品已退款']],
  [
    'drinks paid back, a parcel of which nothing is known',
    { ...refunded, status: 'CANCELED' },
    ['饮品已退款', undefined],
  ],
  [
    'everything paid back',
    { ...refunded, status: 'TRADE_CLOSED', refund_status: 'REFUNDED' },
    ['已退款', undefined],
  ],
  [
    'drinks that were had, some goods paid back',
    { ...mixed, order_status: 'TRADE_CLOSED' },
    ['待收货', '部分已退款'],
  ],
  ['goods, some of them paid back', { ...mixed, orderType: 'S' }, ['待收货', '部分已退款']],
])('the card of an order with %s', async (_, order, texts) => {
  await LangStore.setLang('zh-CN');
  const state = orderStateOf(order);
  const card = state && cardStatus(order, state);
  expect([card?.status(), card?.refund?.()]).toEqual(texts);
});

test('goods of which some are paid back can still be tracked', () => {
  const parcel = { shippingCode: 'shunfeng', shippingNo: 'SF1' } as const;
  const order: OrderRecord = { ...mixed, orderType: 'S', orderLogisticsVO: parcel };
  const ids = orderStateOf(order)?.list?.buttons?.map(({ id }) => id);
  expect(ids).toEqual(['LOGISTICS', 'ORDER_AGAIN']);
});
