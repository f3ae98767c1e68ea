import { runInAction } from 'mobx';
import { feedbackState } from '#/framework/feedbackState';
import { inTurn } from '#/platform/inTurn';
import { signIn } from '#/testing/customer';
import { combo, drink } from '#/testing/goods';
import { keepOpen, placeOrder } from '#/testing/order';
import { settled, standIn } from '#/testing/setup';
import { pass } from '#/testing/steps';
import { askForItems } from '../bag/mallGoods';
import { stores } from '../registry';
import { openOrders } from './openOrders';
import { lookAt, standingOf } from './orderStanding';
import { settleOrders } from './settleOrders';

const { shoppingBagStore: bags } = stores;
const detail = '/api/service-order/vip/mart/order/detail';

test.each<[string, object, string | undefined]>([
  ['unpaid', { orderInfo: { status: 'WAIT_BUYER_PAY' } }, 'unpaid'],
  [
    'unpaid, as only its goods say',
    { orderInfo: { no: 'M1' }, storeOrderInfo: { status: 'WAIT_BUYER_PAY' } },
    'unpaid',
  ],
  ['on its way', { storeOrderInfo: { status: 'WAIT_SELLER_SEND_GOODS' } }, 'paid'],
  ['cancelled', { orderInfo: { status: 'CANCELED' } }, 'over'],
  ['unpaid, as only its drinks say', { orderInfo: { order_status: 'WAIT_BUYER_PAY' } }, 'unpaid'],
  [
    'paid, as only its drinks say',
    { orderInfo: { order_status: 'DELIVERY_MAKE_COMPLETED' } },
    'paid',
  ],
  ['in a state that is new to the app', { orderInfo: { status: 'WAIT_BANK' } }, undefined],
  ['without a status', { orderInfo: { no: 'M1' } }, undefined],
])('payment status of an order: %s', async (_, data, expected) => {
  signIn();
  standIn().switches.answer({ path: detail, code: 0, data });
  expect(await standingOf({ orderNo: 'M1' })).toBe(expected);
});

test.each<[string, object, string]>([
  ['isn’t under way either', {}, 'over'],
  ['may be under way', { code: 500000 }, 'silent'],
])('an order that the server refuses to show, and that %s', async (_, list, is) => {
  signIn();
  const [order] = await keepOpen({ state: 'waiting', orderNo: 'M1' }).then(openOrders.all);
  standIn().switches.answer({ path: '/api/service-order/vip/mart/order/orderLists', ...list });
  expect(order && (await lookAt(order))).toMatchObject({ is });
});

test('whoever finds out first that a lost order was never made, the customer hears of it', async () => {
  signIn();
  await keepOpen({ state: 'lost', asked: { sign: '', at: Date.now() - 60_000 } });
  await settleOrders();
  expect(feedbackState.shown?.title).toBe('刚才的订单没有下单成功，也没有扣款');
  // A queuing server may still make it.
  expect(await openOrders.all()).toMatchObject([{ state: 'unsent' }]);
  await pass(61_000);
  expect(await openOrders.all()).toEqual([]);
});

test('a lost response about an earlier order holds back no other order', async () => {
  signIn();
  const { no: orderNo } = await placeOrder();
  await keepOpen({ orderNo });
  standIn().switches.answer({ path: detail, delay: 50_000 });
  void settleOrders();
  await settled();
  const other = jest.fn();
  void inTurn(async () => other());
  await settled();
  expect(other).toHaveBeenCalled();
  await pass(60_000);
});

test('a server that is slow to cancel an unpaid order delays the customer only once', async () => {
  signIn();
  const { id: orderId, no: orderNo } = await placeOrder();
  await keepOpen({ orderId, orderNo });
  standIn().switches.answer({ path: detail, delay: 50_000 });
  const waited: number[] = [];
  for (let time = 0; time < 2; time += 1) {
    const start = Date.now();
    void askForItems(bags, [{ itemNo: '3003' }]).then(() => waited.push(Date.now() - start));
    await pass(10_000);
  }
  await pass(50_000);
  expect(waited).toEqual([3000, 0]);
});

/** Fills the bag, and selects everything. */
function fill(...items: Parameters<typeof bags.setShoppingBagList>[0]) {
  bags.setShoppingBagList(items);
  bags.bagOf().select(...items.map(({ uniqueId }) => uniqueId));
}

test('ordered sets use up the customer’s limit, so that others keep their price', async () => {
  const bag = bags.bagOf();
  const set = combo({ shopId: 0, userLeftCount: 2, dealPrice: 19.9 });
  for (let unit = 1; unit <= 3; unit += 1) {
    bag.select(set.uniqueId);
    bags.changeComboMealItem(set.uniqueId, 1, set);
  }
  runInAction(() => {
    bag.isChecked = true;
  });
  await settled();
  bags.setShoppingBagSelectedItemUniqueIds([{ type: 'zolvea', uniqueId: set.uniqueId }]);
  const units = bag.selected.map(({ uniqueId, quantity }) => ({ uniqueId, quantity }));
  await keepOpen({ orderNo: 'M1', ordered: units });
  await openOrders.hear({ orderNo: 'M1' }, 'paid');
  expect(bag.list).toMatchObject([{ quantity: 1, price: { discountPrice: -1 } }]);
  expect(bag.isChecked).toBe(false);
});

test('what the customer takes out of the bag and puts in again isn’t part of an open order', async () => {
  await bags.restored;
  const put = (productId: number, quantity: number) => {
    const item = drink({ productId, quantity });
    bags.changeShoppingBagItem([], item.uniqueId, quantity, item);
  };
  fill();
  put(12, 2);
  put(13, 1);
  put(14, 1);
  await settled();
  await keepOpen({ state: 'waiting', orderNo: 'M1', ordered: [...bags.shoppingBagList] });
  await openOrders.all();
  put(12, -1);
  put(12, 3);
  put(13, -1);
  put(13, 1);
  await settled();
  await openOrders.hear({ orderNo: 'M1' }, 'paid');
  expect(bags.shoppingBagList).toMatchObject([
    { productId: 13, quantity: 1 },
    { productId: 12, quantity: 3 },
  ]);
});

test('orders of the last customer wait until they log in again', async () => {
  const customer = signIn();
  const { no: orderNo } = await placeOrder();
  await keepOpen({ orderNo, customerId: customer.record.id });
  signIn({ phone: '13800000002' });
  await settleOrders();
  expect([await openOrders.all(), standIn().world.orders.byName(orderNo)?.canceledAt]).toEqual([
    [],
    undefined,
  ]);
  expect(await openOrders.now({ orderNo })).toBeDefined();
});
