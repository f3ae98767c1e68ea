import { type ModalOptions, UiFeedback } from '#/adapter/uiFeedback';
import { postCreateOrder } from '#/api/order';
import { Outcome } from '#/pages/index/settlement/_index/Outcome';
import { formOf, goodsAtCheckout, pageStub, teaAtCheckout } from '#/testing/checkout';
import { signIn } from '#/testing/customer';
import { goods } from '#/testing/goods';
import { bagAt } from '#/testing/menuBag';
import { keepOpen } from '#/testing/order';
import { settled, standIn } from '#/testing/setup';
import type { Customer } from '../../../server/world/customers';
import { openOrders } from '../openOrders';
import { stores } from '../registry';
import { settleOrders } from '../settleOrders';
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
  await keepOpen({ ...contents, ...number, kind: 'a', state: 'waiting', customerId });
}

async function pay() {
  const { orders } = standIn().world;
  for (const made of orders.of(customer)) orders.settle(made);
  await settleOrders();
}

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
  await openOrders.end({ orderNo: 'M1' }, 'paid');
  expect(bags.departmentfailBagList).toEqual([]);
});
