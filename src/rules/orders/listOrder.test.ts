import type { OrderRecord } from '#/api/records/order';
import { orderRecord } from '#/testing/orderRecord';
import { urgentFirst } from './listOrder';

const order = (no: string, change: Partial<OrderRecord>) => orderRecord({ no, ...change });
const made = { order_status: 'WAIT_BUYER_CONFIRM_GOODS' } as const;

const making = order('making', { order_status: 'WAIT_SELLER_SEND_GOODS' });
const riding = order('riding', { is_takeaway: true, order_status: 'DISPATCHING_GOODS' });
const parcel = order('parcel', { orderType: 'goods', status: 'GOODS_DELIVERY' });
const unpaid = order('unpaid', { order_status: 'WAIT_BUYER_PAY' });
const unpaidGoods = order('unpaid goods', { orderType: 'goods', status: 'WAIT_BUYER_PAY' });
const ready = order('ready', made);
const mixed = order('ready, with goods', { ...made, orderType: 'both' });
const kept = order('ready, refund refused', { ...made, order_refund_status: 'REFUSED' });
const returned = order('ready, refund asked', { ...made, order_refund_status: 'WAIT_EXAMINE' });

test.each<[string, OrderRecord[], OrderRecord[]]>([
  [
    'what is ready, then what has to be paid',
    [riding, unpaid, making, ready],
    [ready, unpaid, riding, making],
  ],
  [
    'the newest of several that are ready',
    [parcel, mixed, unpaidGoods, kept],
    [mixed, kept, unpaidGoods, parcel],
  ],
  ['nothing that the customer wants to return', [making, returned], [making, returned]],
])('the first of the current orders: %s', (_, sent, shown) => {
  expect(urgentFirst(sent).map(({ no }) => no)).toEqual(shown.map(({ no }) => no));
});
