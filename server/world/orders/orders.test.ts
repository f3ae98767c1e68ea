import '../../../src/app/session';
import { getIsOrderPay, postCreateOrder, postOrderpayment } from '../../../src/api/order';
import type { OrderedProduct, OrderedSet, TeaOrderForm } from '../../../src/api/records/checkout';
import { signIn } from '../../../src/testing/customer';
import { standIn } from '../../../src/testing/setup';

const noon = Date.parse('2026-12-23T04:00:00Z');

beforeEach(() => {
  standIn().world.clock.set(noon);
});

/** The lists hold the SKU, how many, and what else differs. */
const product = (
  sku_id: number,
  quantity = 1,
  more: Partial<OrderedProduct> = {},
): OrderedProduct => ({ sku_id, quantity, attribute_ids: [], material_ids: [], ...more });

const form = (change: Partial<TeaOrderForm>): TeaOrderForm => ({
  client: 2,
  include: 'items',
  shop_id: 1,
  spell_unique_id: null,
  predict_time: 10,
  predict_cups: 1,
  predict_orders: 1,
  efficiency: 2,
  efficiency_time: 1,
  shop_limit_time: 0,
  pickup_time_period: '',
  period_id: null,
  phone: '13800000001',
  remarks: '',
  is_takeaway: 0,
  box_fee: 0,
  total_fee: 0,
  products: [],
  set_products: [],
  ...change,
});

test('x', async () => {
  signIn();
  const r = await postCreateOrder({
    zolveaOrder: form({ products: [product(10411, 2)], total_fee: 32 }),
  });
  console.log(r);
  const data = r.data as { order_no: string; order_id: string };
  const p = await postOrderpayment({ orderNo: data.order_no, trade_type: 'WECHAT', is_app: 1 });
  console.log(JSON.stringify(p.data));
  const entry = p.data[0] as any;
  console.log((await getIsOrderPay(data.order_id)).code);
  standIn().world.payments.notice(entry.preCreateData.prepayId, 'paid');
  console.log((await getIsOrderPay(data.order_id)).code);
});
