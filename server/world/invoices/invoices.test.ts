/*
 * Tests invoices from end to end: the app's own API functions send the requests, and the tests
 * change or inspect the server's world directly where the app has no way to. Each test signs in a
 * customer, places completed orders, asks for an invoice and then moves the clock, since invoices
 * are issued some time after the request. Orders hold amounts in fen, while the lists and invoices
 * show yuan, so 3200 appears as 32.
 */
import { TextDecoder } from 'node:util';
import {
  againRequestOpen,
  applyInvoice,
  cancelOpenInvoice,
  fetchCompanyList,
  fetchInvoiceOrders,
  reapply,
  requestCannotInvoiceList,
  requestGiftCardList,
  requestInvoicePreview,
  requestLogDetail,
  requestLogList,
  requestMemberCardList,
  requestOpenInvocie,
  requestOpenInvoice,
  requestOrderInvoicedList,
  requestOrderList,
  requestTempHeader,
  requstMartList,
  resend,
} from '#/api/invoice';
import { type InvoiceApplyRequest, requestType } from '#/api/records/invoice';
import { postOrderRefund } from '#/api/refund';
import { signIn } from '#/testing/customer';
import { placeOrder } from '#/testing/order';
import { standIn } from '#/testing/setup';
import type { Customer } from '../customers';

// The test environment's decoder lacks encodings that the server needs to read fonts.
Object.assign(globalThis, { TextDecoder });

const minute = 60_000;
/**
 * A valid request for a company's invoice. Tests replace single fields of it through ask(), so
 * that a refusal has only one possible cause.
 */
const company = {
  address: '',
  bank: '',
  bankCardNumber: '',
  invoiceOrderType: requestType.teaOrder,
  invoiceTitle: '深圳好茶科技有限公司',
  openType: 3,
  taxNumber: '91440300MA5ABCDE1X',
  userInvoiceType: 2,
  userTakeEmail: 'lin@work.example',
  userTakeMobile: '',
} as const satisfies Omit<InvoiceApplyRequest, 'orderNumbers'>;

/**
 * The changes come last, so they win over the company's fields.
 */
const ask = (orderNumbers: string[], change: Partial<InvoiceApplyRequest> = {}) =>
  applyInvoice({ ...company, orderNumbers, ...change });

// This is noon in China, so the few minutes that the tests let pass stay within the same day.
beforeEach(() => standIn().world.clock.set(Date.parse('2026-12-23T04:00:00Z')));

/**
 * The clock has to move before catchUp() runs, as that does the work that is due by the new time.
 * One minute is enough for an invoice to be issued or to fail.
 */
function pass(time = minute) {
  const { world } = standIn();
  world.clock.set(world.clock.now() + time);
  world.catchUp();
}

const wrong = { reason_tag: ['Made wrong'], reason: 'It was cold', image_id: [] };

/** A completed order of drinks for ￥32, of which gift cards paid `gift` fen. */
async function drinks(customer: Customer, gift = 0) {
  const { world } = standIn();
  const { no } = await placeOrder();
  const order = world.orders.byName(no);
  if (!order) throw new Error('There is no order');
  // Divides the payment anew: with a gift of 1200 from 3200, the channel took 2000 fen.
  Object.assign(order, { gift, channel: order.payment - gift });
  world.orders.bringTo(order, 'TRADE_CLOSED');
  expect(order.customer).toBe(customer);
  return order;
}

/**
 * The log starts with the newest invoice. Without any, the empty number is asked for.
 */
const latest = async () => {
  const [first] = (await requestLogList()).data?.records ?? [];
  return (await requestLogDetail({ invoiceOrderNo: first?.invoiceOrderNo ?? '' })).data;
};
/**
 * Reduces each record to number, payment and reason, so that whole lists can be compared at once.
 */
const listed = async (list: typeof requestOrderList) =>
  (await list()).data?.records.map(({ no, payment, reason }) => [no, payment, reason]);

test('an invoice covers only what a channel took, not what a gift card paid', async () => {
  const customer = signIn();
  const partly = await drinks(customer, 1200);
  // Gift cards paid for all of this one, so nothing is left to invoice.
  const byCard = await drinks(customer, 3200);
  const made = await placeOrder();
  const { world } = standIn();
  const waiting = world.orders.byName(made.no);
  // This order is paid but not completed, so it can't be invoiced yet.
  if (waiting) world.orders.bringTo(waiting, 'BUYER_PAY');
  expect(await listed(requestOrderList)).toEqual([[partly.no, 20, '']]);
  expect(await listed(requestCannotInvoiceList)).toEqual([
    [made.no, expect.anything(), expect.stringMatching(/^[45]$/)],
    [byCard.no, 0, '4'],
  ]);
  // One order that can't be invoiced is enough to refuse the whole request; the next line shows
  // that the other order alone is accepted.
  expect((await ask([partly.no, byCard.no])).code).toBe(1617);
  expect((await ask([partly.no])).code).toBe(0);
  expect(await listed(requestOrderInvoicedList)).toEqual([[partly.no, 20, '']]);
  // The title and tax number of the last request are offered again for the next one.
  expect((await requestTempHeader()).data).toEqual({
    title: company.invoiceTitle,
    taxNumber: company.taxNumber,
  });
});

test('a repeated request returns the same invoice, and no order gets a second one', async () => {
  const customer = signIn();
  const nos = [(await drinks(customer)).no, (await drinks(customer)).no];
  const [first = '', second = ''] = nos;
  // Both requests are sent before either is answered, like a double tap. Both succeed, but the log
  // below has only one invoice.
  const answers = await Promise.all([ask(nos), ask(nos)]);
  expect(answers.map(({ code }) => code)).toEqual([0, 0]);
  // Only an identical request counts as a repetition. A part of the orders or another title is
  // refused, since the orders already have an invoice.
  const again = [ask([second]), ask(nos, { invoiceTitle: '另一家公司' }), ask([first])];
  expect((await Promise.all(again)).map(({ code }) => code)).toEqual([1616, 1616, 1616]);
  // The way through the messenger respects the same invoice.
  expect((await requestOpenInvoice({ invoiceType: 0, orderNumbers: first })).code).toBe(1616);
  expect((await requestLogList()).data?.records).toHaveLength(1);
  // Other customers can't get an invoice for this order.
  signIn({ phone: '13800000002' });
  expect((await ask([first])).code).toBe(1617);
});

test('an invoice that can’t be delivered is sent as a PDF after a new address is given', async () => {
  const customer = signIn();
  const { no } = await drinks(customer);
  // A malformed address or tax number is refused at once and doesn't tie up the order, which is
  // accepted two lines further on.
  expect((await ask([no], { userTakeEmail: 'lin' })).code).toBe(1621);
  expect((await ask([no], { taxNumber: '123' })).code).toBe(1622);
  // This address is well formed, so the request is accepted and fails only on delivery.
  await ask([no], { userTakeEmail: 'lin@work.con' });
  const { invoiceOrderNo = '' } = (await latest()) ?? {};
  const mended = { invoiceOrderNo, userTakeEmail: 'lin@work.example' };
  // A new address can't be given while the first attempt is still under way.
  expect((await reapply(mended)).code).toBe(1623);
  pass();
  expect(await latest()).toMatchObject({ status: 3, errorType: 1, imgList: [] });
  expect(standIn().world.textMessages).toHaveLength(0);
  // A failed invoice still holds its orders, so it has to be sent again through reapply() and not
  // requested anew.
  expect((await ask([no])).code).toBe(1616);
  // The second call repeats the first and succeeds too, but the list of messages below shows only
  // one sent to this address.
  expect([(await reapply(mended)).code, (await reapply(mended)).code]).toEqual([0, 0]);
  pass();
  expect(await latest()).toMatchObject({ status: 1, orderTotalMoney: 32, invoiceCount: 1 });
  await resend({ invoiceOrderNo, userTakeEmail: 'boss@work.example' });
  const { textMessages } = standIn().world;
  expect(textMessages.map(({ to }) => to)).toEqual(['lin@work.example', 'boss@work.example']);
  const read = async (url: string) => (await fetch(url)).text();
  // The file in the message has only a path, so the origin is taken from the PDF's address.
  const { origin } = new URL(String((await latest())?.pdfUrl));
  expect(await read(origin + textMessages[0]?.files?.[0]?.path)).toMatch(/^%PDF/);
  // A PNG file starts with a byte that isn't a letter, which the dot stands for.
  expect(await read(String((await latest())?.imgList[0]))).toMatch(/^.PNG/);
});

test('a refund invalidates the invoice, and the remaining orders get a new one', async () => {
  const customer = signIn();
  const first = await drinks(customer);
  const second = await drinks(customer);
  await ask([first.no, second.no]);
  pass();
  const { world } = standIn();
  expect((await postOrderRefund({ order_id: String(first.id), ...wrong })).code).toBe(0);
  // The refund has only been requested here, so the invoice still covers both orders: 2 * 32 = 64.
  expect(await latest()).toMatchObject({ status: 1, orderTotalMoney: 64 });
  pass(5 * minute);
  pass();
  // Six minutes later, the former invoice is still in the log, and a new one covers only the
  // remaining order.
  const records = (await requestLogList()).data?.records;
  expect(records).toMatchObject([
    { orderTotalMoney: 32, orderCount: 1 },
    { orderTotalMoney: 64, orderCount: 2 },
  ]);
  expect(await latest()).toMatchObject({ status: 1, orders: [{ no: second.no }] });
  expect(world.textMessages).toHaveLength(3);
  expect(await listed(requestCannotInvoiceList)).toEqual([[first.no, 0, '4']]);
  // The newest invoice comes first, so the last one is the former. Reporting it as issued once
  // more must not bring it back.
  const former = world.invoices.of(customer).at(-1);
  if (former) world.invoices.end(former, 'issued');
  expect(former?.state).toBe('takenBack');
});

test('a refund doesn’t affect invoices from another seller', async () => {
  const customer = signIn();
  const here = await drinks(customer);
  const elsewhere = await drinks(customer);
  // Moves the order to another city, where the seller is another company.
  if (elsewhere.tea) elsewhere.tea.form.shop_id = 21;
  await ask([here.no, elsewhere.no]);
  pass();
  const { world } = standIn();
  // One invoice can consist of several papers, here one for each seller, so every paper is listed
  // with the state of its invoice.
  const printed = () =>
    world.invoices.of(customer).flatMap(({ state, papers }) => papers.map(({ no }) => [state, no]));
  // Newest order first.
  const [[, other], [, own]] = printed() as [string[], string[]];
  world.orders.till.payBack(here);
  pass();
  pass();
  // The other seller's paper keeps its number, which shows that it wasn't replaced by a new one.
  expect(printed()).toEqual([
    ['takenBack', own],
    ['issued', other],
  ]);
  // The first message carried both papers, the second only one.
  expect(world.textMessages.map(({ files }) => files?.length)).toEqual([2, 1]);
});

test('an order that is refunded before the invoice is issued is left out of it', async () => {
  const customer = signIn();
  const [first, second] = [await drinks(customer), await drinks(customer)];
  await ask([first.no, second.no]);
  // No time has passed since the request, so the invoice hasn't been issued yet.
  await postOrderRefund({ order_id: String(first.id), ...wrong });
  const { refunds } = standIn().world;
  const refund = refunds.of(first);
  if (refund) refunds.bringTo(refund, 'REFUNDED');
  pass();
  // No invoice for 64 has to be taken back; the first one issued already leaves out the refunded
  // order.
  expect(await latest()).toMatchObject({ orderTotalMoney: 32, orderCount: 1 });
  expect(await listed(requestOrderInvoicedList)).toEqual([[second.no, 32, '']]);
});

test('an invoice through the messenger needs permission, and can be requested again after a refusal', async () => {
  const customer = signIn();
  const { world } = standIn();
  const nos = [(await drinks(customer)).no, (await drinks(customer)).no];
  const [{ id = '', orderCount = 0 } = {}] = (await fetchCompanyList()).data ?? [];
  // The orders are grouped by the company that sells, and both belong to the same one.
  expect(orderCount).toBe(2);
  const orders = (await fetchInvoiceOrders(1, 10, String(id))).data?.records;
  expect(orders?.map(({ payment }) => payment)).toEqual([32, 32]);
  const request = { invoiceType: 0, orderNumbers: nos.join(',') } as const;
  // Returns the id under which the customer's answer is reported later through confirm().
  const open = async () => (await requestOpenInvoice(request)).data?.invoiceId ?? '';
  const [refused, cancelled, allowed] = [await open(), await open(), await open()];
  world.invoices.confirm(refused, true);
  expect((await cancelOpenInvoice({ invoiceOrderId: cancelled })).code).toBe(1620);
  expect((await requestOrderList()).data?.total).toBe(2);
  world.invoices.confirm(allowed, true);
  // The messenger may report the same answer twice; the second report must change nothing.
  world.invoices.confirm(allowed, true);
  expect((await requestOrderList()).data?.total).toBe(0);
  pass();
  expect(await latest()).toMatchObject({ status: 1, orderTotalMoney: 64 });

  // A failed invoice can be requested again in the messenger, and remains if the customer refuses.
  const [invoice] = world.invoices.of(customer);
  if (!invoice) throw new Error('There is no invoice');
  // Makes the issued invoice fail, since only a failed one can be requested again.
  world.invoices.end(invoice, 'failed', 'details');
  // The refusal comes first because it leaves the invoice failed (3), so that it can be requested
  // once more. Permission then sets it back to waiting (0). Its orders stay taken in both cases.
  for (const isAllowed of [false, true]) {
    expect((await againRequestOpen(invoice.no)).code).toBe(0);
    expect((await ask(nos)).code).toBe(1616);
    world.invoices.confirm(invoice.id, isAllowed);
    expect(await latest()).toMatchObject({ status: isAllowed ? 0 : 3 });
  }

  const orderNumbers = world.platformOrders.add(customer, 2800);
  const old = world.platformOrders.add(customer, 2800, 400);
  const platform = { invoiceType: 0, orderType: requestType.meiOrder } as const;
  expect((await requestOpenInvocie({ ...platform, orderNumbers })).code).toBe(0);
  // Same amount and same request, but the order that was added with 400 is refused.
  expect((await requestOpenInvocie({ ...platform, orderNumbers: old })).code).toBe(1618);
});

test('gift cards, memberships and goods are listed separately', async () => {
  const customer = signIn();
  const { world } = standIn();
  // Only the fields needed here are given, hence the cast. The price of 17,900 fen appears as 179
  // yuan.
  world.memberships.buy(customer, { orderNo: 'V1', price: 17_900, paidType: 'BUY' } as never);
  world.giftCardSales.give(customer);
  const query = { current: 1, size: 10, isInvoiced: false };
  expect((await requestMemberCardList(query)).data?.records).toMatchObject([{ totalFee: 179 }]);
  // The gift card was given to the customer and not bought, so there is nothing to invoice.
  expect((await requestGiftCardList(query)).data?.records).toEqual([]);
  expect((await requstMartList(query)).data?.records).toEqual([]);
  const preview = { invoiceOrderType: requestType.memberCard, orderNumbers: ['V1'] };
  expect((await requestInvoicePreview(preview)).data).toMatchObject({ count: 1, totalMoney: 179 });
});
