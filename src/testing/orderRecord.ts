import type { OrderRecord } from '#/api/records/order';

/** A paid order of drinks, as the app has read it. */
export const orderRecord = (change: Partial<OrderRecord> = {}): OrderRecord => ({
  id: '1',
  no: '1',
  orderType: 'drinks',
  status: 'BUYER_PAY',
  refund_status: 'NO_REFUND',
  is_takeaway: false,
  created_at: '2026-12-23 12:00:00',
  payment: '32.00',
  button: [],
  spell_user_info: [],
  items: [],
  set_items: [],
  storeItems: [],
  activity: [],
  taxInfo: [],
  ...change,
});
