import type { OrderRecord } from '#/api/records/order';
import { LangStore } from '#/lang/langStore';
import { orderRecord } from '#/testing/orderRecord';
import { cardStatus } from './cardStatus';
import { orderStateOf } from './orderState';

const mixed = orderRecord({
  orderType: 'both',
  status: 'GOODS_DELIVERY',
  refund_status: 'PARTIAL_REFUND',
});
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
    [undefined, '饮品退款审核中'],
  ],
  ['drinks paid back, a parcel on its way', refunded, ['待收货', '饮品已退款']],
  [
    'drinks paid back, a parcel of which nothing is known',
    { ...refunded, status: 'CANCELED' },
    [undefined, '饮品已退款'],
  ],
  [
    'everything paid back',
    { ...refunded, status: 'TRADE_CLOSED', refund_status: 'REFUNDED' },
    [undefined, '已退款'],
  ],
  [
    'drinks that were had and aren’t paid back, a parcel on its way',
    {
      ...mixed,
      refund_status: 'REFUSED',
      order_status: 'TRADE_CLOSED',
      order_refund_status: 'REFUSED',
    },
    ['待收货', undefined],
  ],
  [
    'drinks that are being made, and goods that are being paid back',
    { ...mixed, refund_status: 'REFUNDING', order_status: 'WAIT_SELLER_SEND_GOODS' },
    ['制作中', '百货退款审核中'],
  ],
  [
    'drinks that were had, and goods that aren’t sent because they are being paid back',
    { ...mixed, refund_status: 'REFUNDING', order_status: 'TRADE_CLOSED', status: 'CANCELED' },
    [undefined, '百货退款审核中'],
  ],
  [
    'drinks that were had, some goods paid back',
    { ...mixed, order_status: 'TRADE_CLOSED' },
    ['待收货', '部分已退款'],
  ],
  ['goods, some of them paid back', { ...mixed, orderType: 'goods' }, ['待收货', '部分已退款']],
])('the card of an order with %s', async (_, order, texts) => {
  await LangStore.setLang('zh-CN');
  const state = orderStateOf(order);
  const card = state && cardStatus(order, state);
  expect([card?.status?.(), card?.refund?.()]).toEqual(texts);
});

test('goods of which some are paid back can still be tracked', () => {
  const parcel = { shippingCode: 'shunfeng', shippingNo: 'SF1' } as const;
  const order: OrderRecord = { ...mixed, orderType: 'goods', orderLogisticsVO: parcel };
  const ids = orderStateOf(order)?.list?.buttons?.map(({ id }) => id);
  expect(ids).toEqual(['LOGISTICS', 'ORDER_AGAIN']);
});
