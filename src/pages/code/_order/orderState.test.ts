import type { OrderWait } from '#/api/records/order';
import { orderRecord as order } from '#/testing/orderRecord';
import { getEstimateTime } from './orderState';
import { OrderUtil } from './orderUtil';

const wait: OrderWait = { orderId: '1', totalCups: 4, totalOrders: 2, mins: 10 };

test('a long estimate changes only in large steps', () => {
  const at = (mins: number, now: string) => {
    jest.setSystemTime(new Date(`2026-12-23T${now}`));
    return getEstimateTime(order({ no: 'steady' }), { ...wait, mins });
  };
  expect([at(20, '12:00:00'), at(20, '12:04:00'), at(20, '12:06:00')]).toEqual([
    '12:20',
    '12:20',
    '12:26',
  ]);
  // Estimates of a few minutes are always up to date.
  expect([at(3, '12:24:00'), at(2, '12:26:00')]).toEqual(['12:27', '12:28']);
  const printed = order({ no: 'printed', printedAt: '2026-12-23 12:20:00', predict_time: 20 });
  expect(getEstimateTime(printed, wait)).toBe('12:40');
  const late = order({ no: 'late' });
  expect(getEstimateTime(late, { ...wait, mins: 1440 })).toBe('12/24 12:26');
  // Without a connection, the last estimate doesn't move on with the clock.
  jest.setSystemTime(new Date('2026-12-23T13:00:00'));
  expect(getEstimateTime(printed, wait)).toBe('12:40');
});

test('a status missing from a table falls back to the one before it', () => {
  const table = { BUYER_PAY: 'paid', GOODS_DELIVERY: 'sent', REFUNDING: 'refund' };
  const cases = [
    OrderUtil.findStatus('STORE_SURE_GOODS', 'NO_REFUND', table),
    OrderUtil.findStatus('ACCEPTANCE', '', table),
    OrderUtil.findStatus('ACCEPTANCE', 'PARTIAL_REFUND', table),
    OrderUtil.findStatus('ACCEPTANCE', 'PARTIAL_REFUND', table, true),
    OrderUtil.findStatus('BUYER_PAY', 'WAIT_EXAMINE', table),
    OrderUtil.findStatus('WAIT_BUYER_PAY', undefined, table),
  ];
  expect(cases).toEqual(['paid', 'sent', 'refund', 'sent', false, false]);
});
