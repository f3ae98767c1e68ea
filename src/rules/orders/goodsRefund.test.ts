import type { MallOrderRecord } from '#/api/records/order';
import { goodsRefund } from './goodsRefund';

const mug = { id: '7', itemNo: '3003', itemName: 'Mug', thumbnail: '', itemCount: 2 };

test.each<[payFee: string, payment: string | number, amount: number | undefined]>([
  ['59.00', '100.00', 100],
  ['59.00', '', undefined],
  ['59.00', 0, undefined],
  ['', '100.00', undefined],
])('goods for %j in an order of %j: %j go back', (payFee, payment, amount) => {
  const item = { ...mug, payFee };
  const order: MallOrderRecord = {
    no: 'S1',
    status: 'ACCEPTANCE',
    refund_status: 'NO_REFUND',
    payment,
    orderTime: '',
    activities: [],
    orderItemDOList: [item],
  };
  expect(goodsRefund(item, order)?.amount).toBe(amount);
});
