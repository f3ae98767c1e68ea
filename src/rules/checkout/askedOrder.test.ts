import { aroundTheCorner } from '#/../server/world/addresses';
import { fetchCurrentOrder, postCreateOrder } from '#/api/order';
import type { CombinedOrder } from '#/api/records/checkout';
import { askedNow } from '#/pages/index/settlement/_index/askedNow';
import { numberOf } from '#/store/orders/findNumber';
import { signIn } from '#/testing/customer';
import { ordered, orderForm } from '#/testing/order';
import { standIn } from '#/testing/setup';
import { timeFormat } from '#/utils/timeUtils';
import { findAsked, signOf } from './askedOrder';

const minute = 60_000;

/** Fails at once if the order is refused. Otherwise, the search for it would wait until the test is ended. */
async function order(forms: CombinedOrder) {
  const { code, msg, data } = await postCreateOrder(forms);
  if (code !== 0) throw new Error(msg);
  return data;
}

// First, because later responses tell the server's time.
test('without the server’s time, a lost order is the one that wasn’t in the list before', async () => {
  const ask = globalThis.fetch;
  globalThis.fetch = async (...request) => {
    const answer = await ask(...request);
    answer.headers.delete('date');
    return answer;
  };
  signIn();
  standIn().world.clock.set(Date.now() - 10 * 60_000);
  const forms = { zolveaOrder: orderForm({ products: [ordered(10411)], total_fee: 16 }) };
  await order(forms);
  const asked = await askedNow(forms);
  // Too old for the server to be still creating it.
  expect(await numberOf({ ...asked, at: 0 })).toBeNull();
  const made = await order(forms);
  expect(await numberOf(asked)).toMatchObject({ orderNo: made?.order_no });
});

test('an order is found by its goods, total and time among other orders', async () => {
  const { world } = standIn();
  const customer = signIn();
  const addressId = world.addresses.add(customer, aroundTheCorner(customer)).id;
  const zolveaOrder = orderForm({ products: [ordered(10411)], total_fee: 16 });
  const goods = { client: 2, addressId, remark: '' };
  const mugs = { itemNo: '3003', quantity: 2, productPrice: 59 };
  const bag = { itemNo: '3005', skuId: 30052, quantity: 1, productPrice: 79 };
  const shoppingMallOrder = { ...goods, items: [mugs, bag], shippingFee: 0, totalFee: 197 };
  const wishes: CombinedOrder[] = [
    { zolveaOrder },
    { shoppingMallOrder },
    { zolveaOrder, shoppingMallOrder },
    { zolveaOrder },
  ];
  const asked: { sign: string; at: number; no?: string }[] = [];
  for (const wish of wishes) {
    asked.push({ sign: signOf(wish), at: world.clock.now() });
    const { data } = await postCreateOrder(wish);
    Object.assign(asked.at(-1) ?? {}, { no: data?.order_no });
    world.clock.set(world.clock.now() + 3 * minute);
  }
  const records = (await fetchCurrentOrder()).data?.records ?? [];
  expect(asked.map((one) => findAsked(records, one)?.no)).toEqual(asked.map(({ no }) => no));
  const never = { sign: signOf({ zolveaOrder }), at: world.clock.now() };
  expect(findAsked(records, never)).toBeUndefined();
});

const list = '/api/service-order/vip/mart/order/orderLists';
const wanted = { zolveaOrder: orderForm({ products: [ordered(10411)], total_fee: 16 }) };
const lost = (at: number) => ({ sign: signOf(wanted), at });

test.each<[string, object, boolean]>([
  ['a page without orders', { data: { records: null, pages: 1 } }, false],
  ['a page with few fields', { data: { records: null, current: 1, size: 10 } }, false],
  ['no data', { data: null }, true],
  ['an empty record', { data: {} }, true],
  ['a list of something else', { data: { records: [{ text: 'Hello' }], pages: 1 } }, true],
  ['a busy server', { code: 500001 }, true],
])('whether a lost order may exist after %s', async (_, answer, isOpen) => {
  signIn();
  standIn().switches.answer({ path: list, ...answer });
  expect(await numberOf(lost(Date.now() - minute))).toBe(isOpen ? undefined : null);
});

test('an order is also found in a list that only has pictures of the goods', async () => {
  signIn();
  const made = await order(wanted);
  const record = (await fetchCurrentOrder()).data?.records[0];
  const items = [{ images: [{ url: '/tea.png' }] }];
  const records = [
    { ...record, no: 'other', payment: '32.00', items },
    { ...record, id: undefined, items },
  ];
  standIn().switches.answer({ path: list, data: { records } });
  const orderNo = made?.order_no;
  const found = await numberOf(lost(standIn().world.clock.now()));
  expect(found).toMatchObject({ orderId: '', orderNo });
});

test('a free order is found even if the list doesn’t contain the payment', async () => {
  signIn();
  const made = await order(wanted);
  const record = (await fetchCurrentOrder()).data?.records[0];
  standIn().switches.answer({ path: list, data: { records: [{ ...record, payment: null }] } });
  const free = { zolveaOrder: { ...wanted.zolveaOrder, total_fee: 0 } };
  const asked = { sign: signOf(free), at: standIn().world.clock.now() };
  const orderNo = made?.order_no;
  expect(await numberOf(asked)).toMatchObject({ orderNo });
});

test('an order is found if the server writes its times in another zone than the phone’s', async () => {
  signIn();
  const made = await order(wanted);
  const record = (await fetchCurrentOrder()).data?.records[0];
  const asked = lost(standIn().world.clock.now());
  const foundAfter = (minutes: number) => {
    const created_at = timeFormat(asked.at - minutes * minute, 'YYYY-MM-DD hh:mm:ss');
    return findAsked(record ? [{ ...record, created_at }] : [], asked)?.no;
  };
  expect([60, -60, 30].map(foundAfter)).toEqual([made?.order_no, made?.order_no, undefined]);
});
