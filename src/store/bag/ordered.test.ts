import { type ModalOptions, UiFeedback } from '#/adapter/uiFeedback';
import { postCancelOrder, postCreateOrder } from '#/api/order';
import { getComboMealDetail } from '#/api/shop';
import { Outcome } from '#/pages/index/settlement/_index/Outcome';
import { comboKey } from '#/rules/bag/keys';
import { isCombo } from '#/rules/bag/records';
import { comboEntry, firstChoices } from '#/rules/menu/comboChoice';
import { formOf, goodsAtCheckout, pageStub, teaAtCheckout } from '#/testing/checkout';
import { signIn } from '#/testing/customer';
import { goods } from '#/testing/goods';
import { bagAt } from '#/testing/menuBag';
import { keepOpen } from '#/testing/order';
import { settled, standIn } from '#/testing/setup';
import type { Customer } from '../../../server/world/customers';
import { openOrders } from '../orders/openOrders';
import { settleOrders } from '../orders/settleOrders';
import { stores } from '../registry';
import { holdAgainstMenu } from './presentMenu';

const { shoppingBagStore: bags } = stores;
const inBag = () => bags.shoppingBagList.map(({ quantity }) => quantity);

let customer: Customer;
let questions: ModalOptions[];

beforeEach(() => {
  customer = signIn();
  questions = [];
  jest.spyOn(UiFeedback, 'showModal').mockImplementation((question) => {
    questions.push(question);
    return undefined;
  });
});
afterEach(() => jest.restoreAllMocks());

/** Orders the selected drinks. The order waits for its payment. */
async function order() {
  const tea = teaAtCheckout();
  const { contents } = new Outcome(pageStub, tea, goodsAtCheckout());
  const { data } = await postCreateOrder({ zolveaOrder: formOf(tea) });
  const number = { orderId: data?.order_id, orderNo: data?.order_no };
  const customerId = customer.record.id;
  await keepOpen({ ...contents, ...number, kind: 'drinks', state: 'waiting', customerId });
}

async function pay() {
  const { orders } = standIn().world;
  for (const made of orders.of(customer)) orders.settle(made);
  await settleOrders();
}

/** Puts a set of the first products into the bag, as the server tells it now. */
async function addSet() {
  const set = { shopId: 1, comboMealNo: 'SET1', activityNo: 'SA1' };
  const { data } = await getComboMealDetail(set);
  if (!data) throw new Error('no set');
  const way = { isAppointment: false, isTakeaway: false };
  const entry = comboEntry(
    data,
    firstChoices(data.partitions, way, () => undefined),
    bags.shop,
  );
  bags.changeComboMealItem(entry.uniqueId, 1, entry);
  bags.bagOf().select(...bags.shoppingBagList.map(({ uniqueId }) => uniqueId));
}

test('the last cups stay in the bag if it is the customer’s unpaid order that holds them', async () => {
  await bagAt(1, { 1041: 2 });
  await addSet();
  const { menus } = standIn().world;
  menus.take(1, 1041, menus.leftOf(1, 1041) - 3);
  for (const other of [1042, 1043, 1063, 1047]) menus.sellOut(1, other);
  await order();
  expect(menus.leftOf(1, 1041)).toBe(0);
  await holdAgainstMenu(stores);
  expect([inBag(), questions]).toEqual([[1, 2], []]);
});

test.each([
  ['paid', [[-1, 1]]],
  [
    'cancelled',
    [
      [-1, 1],
      [27, 2],
    ],
  ],
])('sets in an unpaid order keep their price, and count once until it is %s', async (end, left) => {
  const prices = () =>
    bags.shoppingBagList.map(({ price, quantity }) => [price.discountPrice, quantity]);
  await bagAt(1, {});
  await addSet();
  await addSet();
  await order();
  await holdAgainstMenu(stores);
  expect(prices()).toEqual([[27, 2]]);
  await addSet();
  expect(prices()).toEqual([
    [-1, 1],
    [27, 2],
  ]);
  const [{ orderNo = '' } = {}] = await openOrders.all();
  if (end === 'paid') await pay();
  else await postCancelOrder({ orderNo, reason: '' });
  await holdAgainstMenu(stores);
  expect(prices()).toEqual(left);
});

test.each(['after', 'before'])(
  'ordered drinks that the customer takes at a new price are in the bag until they are paid, %s that',
  async (when) => {
    await bagAt(1, { 1041: 2 });
    await order();
    standIn().world.menus.setPrice(1, 1041, 99);
    await holdAgainstMenu(stores);
    expect(inBag()).toEqual([]);
    if (when === 'before') await pay();
    questions[0]?.onConfirmPress?.();
    await settled();
    expect(inBag()).toEqual(when === 'before' ? [] : [2]);
    await pay();
    expect(inBag()).toEqual([]);
  },
);

test.each([
  ['is confirmed as it was', false, []],
  ['gets other drinks', true, [1]],
])('an ordered set that %s on its page, once the order is paid', async (_, isChanged, left) => {
  await bagAt(1, {});
  await addSet();
  await order();
  const [set] = bags.shoppingBagList.filter(isCombo);
  if (!set) throw new Error('no set');
  const items = isChanged ? set.items.toReversed() : set.items;
  const { ids: _ids, ...edited } = { ...set, items, uniqueId: comboKey({ ...set, items }, 27) };
  bags.modifyComboMealItem(set.uniqueId, edited);
  await settled();
  await pay();
  expect(inBag()).toEqual(left);
});

test('goods that can’t be bought any more don’t return to the bag once they are paid', async () => {
  const cup = goods();
  bags.setMallFusionBagList([cup]);
  await settled();
  const [{ ids } = cup] = bags.keptMallGoods;
  await keepOpen({ state: 'waiting', orderNo: 'M1', ordered: [{ ...cup, ids }] });
  await openOrders.all();
  bags.setFailBagList([...bags.keptMallGoods]);
  bags.setMallFusionBagList([]);
  await settled();
  await openOrders.hear({ orderNo: 'M1' }, 'paid');
  expect(bags.departmentfailBagList).toEqual([]);
});
