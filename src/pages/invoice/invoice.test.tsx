import { act, fireEvent, screen } from '@testing-library/react-native';
import { AppEvents } from '#/adapter/appEvents';
import { NativeTools } from '#/adapter/nativeTools';
import { Navigator } from '#/adapter/navigate';
import { applyInvoice, requestLogDetail, requestLogList, requestOrderList } from '#/api/invoice';
import { type InvoiceApplyRequest, requestType, titleKind } from '#/api/records/invoice';
import type { OrderRecord } from '#/api/records/order';
import { AppConfig } from '#/config/appConfig';
import { colors } from '#/config/colors';
import { routes } from '#/config/routes';
import { feedbackState } from '#/framework/feedbackState';
import type { AnyPage } from '#/framework/page';
import { setUpApp } from '#/framework/setup';
import { openInvoice, openMallInvoices } from '#/pages/code/_order/sharedActions';
import { phone } from '#/platform/phone';
import { forgetInvoice, InvoiceInProgress } from '#/store/invoiceInProgress';
import { stores } from '#/store/registry';
import { signIn, signInAs } from '#/testing/customer';
import { noteOpened } from '#/testing/opened';
import { orderMugs } from '#/testing/order';
import { showPage } from '#/testing/render';
import { loseAnswerOf, settled, standIn } from '#/testing/setup';
import { callsTo, press } from '#/testing/steps';
import type { InvoiceState, Trouble } from '../../../server/world/invoices/invoices';
import { dailyOrders } from '../../../server/world/orders/past';
import { InvoicePresenter } from './_invoice/invoicePresenter';
import BatchInvoiceOrderPage from './batch_order';
import InvoiceDetailPage from './detail';
import InvoiceAssistantPage from './invoice_assistant';
import InvoiceHelpPage from './invoice_help';
import InvoiceLogDetailPage from './invoice_log_detail';
import InvoiceOpenPage from './invoice_open';
import InvoiceBatchAuthPage from './invoiceP';
import OpenInvoiceSuccessPage from './open_invoice_success';
import OrderInvoiceListPage from './order_invoice_list';

/**
 * Used both to stage answers and to count the requests that were sent, so the two can't drift
 * apart.
 */
const apply = '/api/service-order/vip/invoice/apply';
/**
 * The keys are the labels of the form's fields, because write looks fields up by label. The tax
 * number has the 18 characters that the form insists on.
 */
const company = { 'Company name': 'Good Tea Ltd', 'Tax number': '91440300MA5ABCDE1X' };

setUpApp({
  pages: {},
  window: { navigationBarBackgroundColor: '#fff', navigationBarTextStyle: 'black' },
  tabBar: { list: [] } as never,
  labels: () => ({ back: 'Back', close: 'Close' }),
  FailedPage: () => null,
  onPageError: () => {},
  onError: () => {},
});

/**
 * Assigned anew before each test, so pages opened in one test don't show up in the next.
 */
let opened: string[];
let redirect: jest.SpyInstance;
/**
 * Does nothing until a page is open, so open and afterEach can call it without asking first.
 */
let close = () => {};

/** Logs in a member with `count` orders of the last days. */
function enter(count = 12, phoneNumber = '13800000001') {
  const { world } = standIn();
  const customer = signIn({ phone: phoneNumber });
  // The new orders come on top of those already in the world. A count of 0 gives a customer
  // without past orders.
  world.orders.addPast(dailyOrders(world, customer, count));
  return customer;
}

// InvoiceInProgress is shared by the whole module and outlasts a page, so what one test left there
// is dropped before anything else happens.
beforeEach(() => {
  forgetInvoice();
  enter();
  opened = noteOpened();
  // Has to be set up again for each test, since restoreAllMocks removes it afterwards.
  redirect = jest.spyOn(Navigator, 'redirect').mockImplementation(() => {});
});
afterEach(() => {
  // The page goes first, while the spies are still in place, so that nothing it does on leaving
  // reaches the real Navigator.redirect.
  close();
  jest.restoreAllMocks();
});

/**
 * Returns the page object, so that a test can call componentDidShow on it as if the customer had
 * come back, or read its list.
 */
async function open<P extends AnyPage>(page: P) {
  close();
  const { unmount } = await showPage(page);
  // Takes down the view before the page object behind it. At the end it turns itself back into a
  // function that does nothing, so a second call can't dispose of the same page twice.
  close = () => {
    unmount();
    page.componentWillUnmount();
    page.dispose();
    close = () => {};
  };
  return page;
}

/**
 * The price in the name tells the rows of orders from the checkbox "Select all". The query throws
 * if there is no row at all.
 */
const rows = () => screen.getAllByRole('checkbox', { name: /￥/ });
const field = (name: string) => screen.getByLabelText(name);
/**
 * A label that is missing or found twice makes getByLabelText throw, so a text can't silently go
 * nowhere.
 */
function write(texts: Record<string, string>) {
  for (const [name, text] of Object.entries(texts)) fireEvent.changeText(field(name), text);
}
/** Covers a page whose server is busy. */
const busyPage = () => screen.queryByText(/^We're very busy/);
/**
 * Asks the server at each call, because an order with an invoice drops out of this list. The first
 * entry after a request is therefore another order than before.
 */
const ordersToInvoice = async () => (await requestOrderList()).data?.records ?? [];

/**
 * Returns the numbers it chose, at most count of them, so that a test can compare them with the
 * body of the request or request an invoice for the same orders.
 */
async function openForm(count = 2) {
  close();
  const orderNoA = (await ordersToInvoice()).slice(0, count).map(({ no }) => no);
  // Must be in place before the form is created and shown, as the page itself gets no order
  // numbers through its parameters.
  InvoiceInProgress.openInvoiceData = { orderNoA, orderType: requestType.teaOrder };
  await open(new InvoiceOpenPage({}));
  return orderNoA;
}

/** Submits the form, but loses the response. */
async function submitUnheard() {
  write({ ...company, Email: 'lin@work.example' });
  // The first press checks the fields and brings up a second Submit. Only that one sends the
  // request, so the lost answer is staged between the two.
  await press('Submit');
  standIn().switches.answer({ path: apply, none: true });
  await press('Submit');
  // Also fails a test in which the form takes some other invoice for the one it has just tried to
  // request.
  expect(redirect).not.toHaveBeenCalled();
}

/**
 * Serves as a request made past the form and as the exact body expected from the form. The empty
 * strings belong to it: the form sends them too, and toEqual would notice if one had a text.
 */
const application = (orderNumbers: string[], userTakeEmail = 'lin@work.example') =>
  ({
    address: '',
    bank: '',
    bankCardNumber: '',
    invoiceOrderType: requestType.teaOrder,
    invoiceTitle: 'Good Tea Ltd',
    openType: 3,
    orderNumbers,
    taxNumber: '91440300MA5ABCDE1X',
    userInvoiceType: 2,
    userTakeEmail,
    userTakeMobile: '',
  }) as const;

/** Requests an invoice and brings it to a final state. */
async function ended(...end: [state: InvoiceState, reason?: Trouble]) {
  const [first] = await ordersToInvoice();
  await applyInvoice(application([first?.no ?? '']));
  // The number is read from the log, whose first record is taken to be the invoice just requested.
  const [record] = (await requestLogList()).data?.records ?? [];
  const { invoices } = standIn().world;
  const invoice = invoices.byNo(record?.invoiceOrderNo ?? '');
  if (!invoice) throw new Error('There is no invoice');
  invoices.end(invoice, ...end);
  // This is the object in the server's world, not a copy from an answer, so tests can look at its
  // state and title again after the customer has acted.
  return invoice;
}

test('the total follows the chosen orders, even when the list changes', async () => {
  const page = new OrderInvoiceListPage({ type: 'order' });
  await open(page);
  const [first, second, third] = await ordersToInvoice();
  expect(screen.getByRole('button', { name: 'Next' })).toBeDisabled();
  // Chosen from the bottom up: third, second, first. The order of choosing thus differs from that
  // on the screen, and the numbers handed to the form later show which one is kept.
  for (const row of rows().slice(0, 3).toReversed()) fireEvent.press(row);
  const sum = (...orders: (typeof first)[]) =>
    orders.reduce((total, order) => total + Number(order?.payment), 0).toFixed(2);
  expect(screen.getByText(`￥${sum(first, second, third)}`)).toBeOnTheScreen();

  // Another window requests an invoice for one of them.
  await applyInvoice(application([second?.no ?? '']));
  // Coming back to the list loads it again. The second order is no longer offered, so it has to
  // leave the choice and the total as well.
  await act(async () => {
    page.componentDidShow();
    await settled();
  });
  expect(screen.getByText(`￥${sum(first, third)}`)).toBeOnTheScreen();
  InvoiceInProgress.successRoute = '1';
  await press('Next');
  // The order of choosing survives the reload: third before first, with the second gone.
  expect(InvoiceInProgress.openInvoiceData.orderNoA).toEqual([third?.no, first?.no]);
  // The page before this list decides where the customer returns to.
  expect(InvoiceInProgress.successRoute).toBe('1');
  expect(opened).toEqual(['to /pages/invoice/invoice_open/index']);

  const all = () => screen.getByRole('checkbox', { name: 'Select all' });
  fireEvent.press(all());
  // "Select all" covers the records loaded so far, so the expected number is taken from the list
  // and not from the customer's orders.
  const loaded = page.list.records.length;
  expect(screen.getByText(`Selected: ${loaded} orders`)).toBeOnTheScreen();
  expect(all()).toBeChecked();
  // Taking out one row must also clear "Select all", or it would claim more than the count below
  // it.
  fireEvent.press(rows()[0] ?? {});
  expect(all()).not.toBeChecked();
  expect(screen.getByText(`Selected: ${loaded - 1} orders`)).toBeOnTheScreen();
});

// The third page isn't full.
test.each([2, 3])(
  'all orders of %i pages stay chosen whenever the customer returns, even if a new one moves them down',
  async (pages) => {
    // With 10 orders to a page, 25 orders fill two pages and half of a third. Two loaded pages
    // hold 20 orders and three hold 25, and Math.ceil gives 2 and 3 for them.
    const customer = enter(25, '13800000004');
    const page = new OrderInvoiceListPage({ type: 'order' });
    await open(page);
    const comeBack = () =>
      act(async () => {
        page.componentDidShow();
        await settled();
      });
    // The first page is there once the list is open, so loadMore runs once for two pages and twice
    // for three.
    for (let loaded = 1; loaded < pages; loaded += 1) await act(() => page.list.loadMore());
    const count = page.list.records.length;
    expect(Math.ceil(count / 10)).toBe(pages);
    fireEvent.press(screen.getByRole('checkbox', { name: 'Select all' }));
    await comeBack();
    const { world } = standIn();
    // One more order pushes the last chosen one past the end of the pages loaded before. A reload
    // of just as many rows would lose it from the choice.
    world.orders.addPast(dailyOrders(world, customer, 1));
    await comeBack();
    // The second return makes sure that the choice doesn't shrink a little with each reload.
    await comeBack();
    expect(screen.getByText(`Selected: ${count} orders`)).toBeOnTheScreen();
  },
);

test('the form shows errors and sends one request; the next one starts empty', async () => {
  const orderNumbers = await openForm();
  // Once the fields are accepted there are two buttons with this name, and the last one sends the
  // request. Before that there is one, which at(-1) finds as well.
  const submit = () => screen.getAllByRole('button', { name: 'Submit' }).at(-1);
  expect(submit()).toHaveStyle({ backgroundColor: colors.disabled });
  // The button only looks disabled. It still reacts, so that the customer learns which three
  // fields are missing.
  await press('Submit');
  expect(screen.getAllByRole('alert')).toHaveLength(3);
  // Both texts are filled in but wrong: 8 digits instead of 18, and an address without a dot after
  // the @. The colour changes as soon as the fields have text, while the check waits for the
  // press.
  write({ ...company, 'Tax number': '91440300', Email: 'lin@work' });
  expect(submit()).toHaveStyle({ backgroundColor: colors.ink });
  await press('Submit');
  expect(screen.getByText('Please check your email address')).toBeOnTheScreen();
  expect(screen.getByText('The tax number has 18 digits or capital letters')).toBeOnTheScreen();
  write({ ...company, Email: 'lin@work.example' });
  // Typing a valid text removes its message at once, without another press on Submit.
  expect(screen.queryAllByRole('alert')).toEqual([]);
  fireEvent(field('Tax number'), 'blur');
  // Leaving the field groups the number by four for reading. The spaces must not reach the server,
  // which the comparison of the body below makes sure of.
  expect(field('Tax number').props.value).toBe('9144 0300 MA5A BCDE 1X');

  // A staged answer is used up by one request: the first is refused, and the next one gets
  // through.
  standIn().switches.answer({ path: apply, code: 1622, msg: 'Not today' });
  await press('Submit');
  await press('Submit');
  expect(screen.getByText('Not today')).toBeOnTheScreen();
  const last = submit() ?? {};
  // Two quick presses may send one request only. With the refused one before, that makes 2 calls,
  // not 3.
  fireEvent.press(last);
  fireEvent.press(last);
  await act(settled);
  expect(callsTo(apply)).toHaveLength(2);
  expect(JSON.parse(String(callsTo(apply)[1]?.body))).toEqual(application(orderNumbers));
  expect(redirect.mock.calls).toEqual([['/pages/invoice/open_invoice_success/index']]);

  await openForm();
  expect(field('Email').props.value).toBe('');
  // The form starts with the title that was used last.
  expect(field('Company name').props.value).toBe('Good Tea Ltd');
  // The remembered title belongs to a company, so it must not appear as the name of a person.
  fireEvent.press(screen.getByRole('radio', { name: 'Person' }));
  expect(field('Name').props.value).toBe('');
});

test('an invoice can be requested while the server can’t say what will be on it', async () => {
  const preview = '/api/service-order/vip/invoice/preview';
  standIn().switches.answer({ path: preview, code: 500001 });
  await openForm();
  // The failure stays within its own part of the form, which offers Reload, and the rest remains
  // usable.
  expect(busyPage()).toBeNull();
  await press('Reload');
  expect(screen.getByRole('button', { name: /^Amount/ })).toHaveTextContent(/￥/);
});

test('a busy list of orders doesn’t cover the others', async () => {
  // The failure is used up by the first load, so Reload gets the real orders.
  standIn().switches.answer({ path: '/api/service-order/vip/invoice/teaOrderList', code: 500001 });
  await open(new OrderInvoiceListPage({ type: 'order' }));
  expect(busyPage()).toBeNull();
  await press('Reload');
  expect(rows()).not.toHaveLength(0);
});

test('a person’s invoice begins with the phone number of the last company', async () => {
  InvoiceInProgress.openInvoicemoreData.phone = '075500000001';
  await openForm();
  // openForm returns order numbers and not its page. Opening the form once more, with the same
  // orders still in InvoiceInProgress, gives the test a page on which it can call
  // componentDidShow.
  const page = await open(new InvoiceOpenPage({}));
  const comeBack = () => act(() => page.componentDidShow());
  fireEvent.press(screen.getByRole('radio', { name: 'Person' }));
  expect(field('Phone number').props.value).toBe('075500000001');

  // The customer corrects it on the page of further details.
  InvoiceInProgress.openInvoicemoreData.phone = '075500000002';
  await comeBack();
  expect(field('Phone number').props.value).toBe('075500000002');
  // Once the customer has typed here, the shared number no longer wins on a return. The empty text
  // counts as typed too: a field that was cleared on purpose must stay empty.
  for (const phone of ['13800000009', '']) {
    write({ 'Phone number': phone });
    await comeBack();
    expect(field('Phone number').props.value).toBe(phone);
  }
});

test('without a company, no orders are requested for its invoice', async () => {
  // There is no companyId in the parameters, so the page must settle on its empty state without
  // asking the server.
  await open(new BatchInvoiceOrderPage({}));
  expect(callsTo('/api/service-order/vip/order/invoice/orders')).toEqual([]);
  expect(screen.getByText('Nothing to invoice')).toBeOnTheScreen();
});

test('an empty document with questions isn’t an error', async () => {
  // Answers are staged by path alone, so the host of the address is cut off.
  const path = new URL(`${AppConfig.hosts.cdn}/json/question/invoice_help.json`).pathname;
  standIn().switches.answer({ path, text: '[]' });
  await open(new InvoiceHelpPage({}));
  // A failed load would offer a button for another try. An empty list is a valid answer and offers
  // none.
  expect(screen.queryByRole('button')).toBeNull();
});

// The last value is how many pages Done goes back. The success page takes the place of the form,
// so a customer who began at the assistant still has the list of orders in between and goes back
// 2.
test.each<[from: string, setOut: () => unknown, pages: number]>([
  ['an order of drinks', () => openInvoice({ no: 'N1' } as OrderRecord), 1],
  ['an order of goods', openMallInvoices, 1],
  ['the assistant', () => press(/^Drink orders/), 2],
])('after an invoice from %s, the customer returns there', async (_, setOut, pages) => {
  await open(new InvoiceAssistantPage({}));
  await setOut();
  const back = jest.spyOn(Navigator, 'back').mockImplementation(() => {});
  await open(new OpenInvoiceSuccessPage({}));
  await press('Done');
  expect(back.mock.calls).toEqual([[pages]]);
});

test('a title that loads late doesn’t replace what was typed', async () => {
  const [first] = await ordersToInvoice();
  // Gives the server a title to remember, which the form then fills in by itself.
  await applyInvoice(application([first?.no ?? '']));
  await openForm();
  expect(field('Company name').props.value).toBe('Good Tea Ltd');

  // The title now takes 30 ms, and the customer types before it arrives. Moving the clock by 50 ms
  // lets it come in afterwards; if it won, the field would read "Good Tea Ltd" again.
  standIn().switches.answer({ path: '/api/service-order/vip/invoice/title', delay: 30 });
  await openForm();
  write({ 'Company name': 'Better Tea Ltd' });
  await act(() => jest.advanceTimersByTimeAsync(50));
  await act(settled);
  expect(field('Company name').props.value).toBe('Better Tea Ltd');
});

test('a request counts if only its response was lost, and not if it never arrived', async () => {
  const orderNumbers = await openForm();
  await submitUnheard();
  expect(screen.getByText(/No connection/)).toBeOnTheScreen();

  // Makes it look as if the first request had arrived after all: the same orders and the same
  // title, sent past the form.
  await applyInvoice(application(orderNumbers));
  // The next answer is lost as well, so the form can learn of the invoice only by looking it up.
  // It then moves on, and the log holds one invoice and not two.
  standIn().switches.answer({ path: apply, none: true });
  await press('Submit');
  expect(redirect).toHaveBeenCalledTimes(1);
  expect((await requestLogList()).data?.records).toHaveLength(1);
});

test('an invoice for goods isn’t mistaken for that of the drinks ordered with them', async () => {
  // Without past orders, the order of mugs is the only one that openForm can find.
  const customer = enter(0, '13800000003');
  const { orders } = standIn().world;
  const order = await orderMugs(customer);
  order.channel = order.payment;
  orders.bringTo(order, 'TRADE_CLOSED');
  orders.bringTo(order, 'ACCEPTANCE');
  // Same order number and same title as the form will send; only invoiceOrderType differs. Without
  // comparing it, the form would take this invoice for its own.
  const ofGoods = { ...application([order.no]), invoiceOrderType: requestType.mart };
  expect((await applyInvoice(ofGoods)).code).toBe(0);

  await openForm();
  await submitUnheard();
  await press('Submit');
  expect(redirect).toHaveBeenCalledTimes(1);
  // The form's own request never arrived, so the second press has to send it. One invoice for the
  // goods and one for the drinks make 2.
  expect((await requestLogList()).data?.records).toHaveLength(2);
});

test('an invoice from another window isn’t mistaken for the one whose response was lost', async () => {
  const [first = ''] = await openForm();
  // Covers one of the two orders in the form. An invoice with only some of the orders is not proof
  // that the lost request got through, so the next press must bring the server's refusal to the
  // screen.
  await applyInvoice(application([first]));
  await submitUnheard();
  await press('Submit');
  expect(screen.getByText(/already has an invoice/)).toBeOnTheScreen();
});

test('a cancelled invoice isn’t mistaken for it, either', async () => {
  await ended('takenBack');
  await openForm(1);
  // The deciding check is inside this helper: if the form accepted the cancelled invoice as its
  // own, it would redirect here already. The press below then sends a real request, which leads to
  // the one redirect.
  await submitUnheard();
  await press('Submit');
  expect(redirect).toHaveBeenCalledTimes(1);
});

test('the next customer sees nothing that the last one chose or typed', async () => {
  await openForm();
  write({ ...company, Email: 'lin@work.example' });
  // Set straight in the shared state, since this field isn't on the form itself.
  InvoiceInProgress.openInvoicemoreData.bank = 'First Bank';
  await act(async () => {
    // Another customer logs in while the form is still open. It has to disappear with what was
    // typed, and the shared details have to be emptied.
    enter(3, '13800000002');
    await settled();
  });
  expect(screen.queryByLabelText('Company name')).toBeNull();
  expect(InvoiceInProgress.openInvoicemoreData.bank).toBe('');
  await openForm(1);
  // The company name is empty as well, because this customer has no earlier invoice from which a
  // title could come.
  expect([field('Company name'), field('Email')].map(({ props }) => props.value)).toEqual(['', '']);
});

test('a long press saves the picture of an invoice, if the album may be used', async () => {
  const { no } = await ended('issued');
  await open(new InvoiceLogDetailPage({ no }));
  // Brings up the picture, which the customer closes by a short press and saves by a long one.
  // That is why hold looks for a button named "Close".
  await press(/Drink order/);
  const save = jest.spyOn(NativeTools, 'saveImage').mockResolvedValue();
  const hold = async () => {
    fireEvent(screen.getAllByRole('button', { name: 'Close' })[0] ?? {}, 'longPress');
    await press('Save picture');
  };
  // With access denied, nothing may be saved and the customer is offered the settings instead.
  phone.set({ permissions: { writeStorage: 'denied', photoLibrary: 'denied', camera: 'denied' } });
  await hold();
  expect(save).not.toHaveBeenCalled();
  // The spy still calls the real emit and only listens, so the step into the settings runs as
  // usual.
  const told = jest.spyOn(phone, 'emit');
  await press('Open settings');
  expect(told).toHaveBeenCalledWith(
    'outside',
    expect.objectContaining({ what: 'Opened settings' }),
  );
  // Without an entry for the album nothing forbids its use, so the same steps now reach saveImage.
  phone.set({ permissions: {} });
  await hold();
  expect(save).toHaveBeenCalledWith(expect.stringMatching(/\.png\?page=1$/));
});

test.each([
  ['email', 'Change email'],
  ['details', 'Change details'],
] as const)('an invoice that failed for its %s can be corrected', async (reason, action) => {
  const invoice = await ended('failed', reason);
  const { no } = invoice;
  // The server may leave out the number by which it was asked.
  const { data } = await requestLogDetail({ invoiceOrderNo: no });
  const path = '/api/service-order/vip/invoice/details';
  // The rest of the record is real and only its number is missing. The page has to go on with the
  // number from its own parameters, or the correction would name no invoice.
  standIn().switches.answer({ path, data: { ...data, invoiceOrderNo: undefined } });
  await open(new InvoiceLogDetailPage({ no }));
  await press(action);
  // A wrong address is corrected on the page itself. Wrong details lead to the form, which is
  // opened here with the number found in the address.
  if (reason === 'email') {
    write({ 'Email address': 'boss@work.example' });
    await press('Send');
  } else {
    expect(opened).toEqual([expect.stringContaining(`invoiceOrderNo=${no}`)]);
    await open(new InvoiceOpenPage({ invoiceOrderNo: no }));
    write({ 'Company name': 'Better Tea Ltd' });
    await press('Submit');
    await press('Submit');
  }
  // The same invoice is back in progress with the corrected title; no second one took its place.
  expect(invoice).toMatchObject({
    state: 'asked',
    title: reason === 'email' ? { email: 'boss@work.example' } : { name: 'Better Tea Ltd' },
  });
});

test('a correction that never arrived doesn’t count as sent', async () => {
  const { no } = await ended('failed', 'email');
  await open(new InvoiceLogDetailPage({ no }));
  await press('Change email');
  write({ 'Email address': 'boss@work.example' });
  const service = '/api/service-order/vip/invoice';
  // After a lost answer the page can look up the invoice to see whether the correction arrived.
  // With that answer lost too, nothing is known, and it must not report success.
  for (const call of ['reapply', 'details']) {
    standIn().switches.answer({ path: `${service}/${call}`, none: true });
  }
  await press('Send');
  expect(screen.getByText(/No connection/)).toBeOnTheScreen();
});

test('company details are kept when a person’s invoice is corrected', async () => {
  // Names of the request's fields. The server's world calls the card number account, hence the
  // second object with the same values further down.
  const companys = { address: '1 Tea Road', bank: 'First Bank', bankCardNumber: '6222001' };
  // Takes one invoice through request, failure and correction, and returns the title the server
  // has in the end. Only the name is changed, so whatever else differs was lost or added by the
  // form.
  const mend = async (title: Partial<InvoiceApplyRequest>, name: string) => {
    const [first] = await ordersToInvoice();
    await applyInvoice({ ...application([first?.no ?? '']), ...title });
    const { invoices } = standIn().world;
    const invoice = invoices.byNo((await requestLogList()).data?.records[0]?.invoiceOrderNo ?? '');
    if (!invoice) throw new Error('There is no invoice');
    invoices.end(invoice, 'failed', 'details');
    await open(new InvoiceLogDetailPage({ no: invoice.no }));
    await press('Change details');
    await open(new InvoiceOpenPage({ invoiceOrderNo: invoice.no }));
    write({ [name]: 'Better Name' });
    await press('Submit');
    await press('Submit');
    return invoice.title;
  };
  const account = { address: '1 Tea Road', bank: 'First Bank', account: '6222001' };
  const phone = '075500000001';
  expect(await mend({ ...companys, userTakeMobile: phone }, 'Company name')).toMatchObject({
    name: 'Better Name',
    phone,
    ...account,
  });
  // Laid over the company's application: no tax number, and a mobile number that must not end up
  // in the company's details.
  const person = {
    userInvoiceType: titleKind.person,
    taxNumber: '',
    userTakeMobile: '13800000001',
  };
  expect(await mend(person, 'Name')).toMatchObject({ name: 'Better Name', phone: '13800000001' });

  await openForm(1);
  // The last title was that of a person, so the company has to be chosen first.
  fireEvent.press(screen.getByRole('radio', { name: 'Company' }));
  write({ ...company, Email: 'lin@work.example' });
  await press('Submit');
  await press('Submit');
  const [latest] = standIn().world.invoices.of(
    standIn().world.customers.named({ phone: '13800000001' }),
  );
  // Only name, tax number and email were typed this time. Phone, address and bank must come from
  // the company's earlier invoice, untouched by the correction of the person's.
  expect(latest?.title).toMatchObject({ phone, ...account });
});

test('after leaving the form early, the invoiced order disappears from the list', async () => {
  const list = new OrderInvoiceListPage({ type: 'order' });
  const [first] = await ordersToInvoice();
  await openForm(1);
  write({ ...company, Email: 'lin@work.example' });
  await press('Submit');
  // The answer takes 30 ms, so the request is still on its way when open closes the form and shows
  // the list.
  standIn().switches.answer({ path: apply, delay: 30 });
  await press('Submit');
  await open(list);
  // Chooses the very order that is being invoiced. When the answer arrives after the form is gone,
  // both the row and the choice have to go.
  fireEvent.press(rows()[0] ?? {});
  await act(() => jest.advanceTimersByTimeAsync(50));
  await act(settled);
  expect(screen.queryByRole('checkbox', { name: new RegExp(first?.no ?? '') })).toBeNull();
  expect(screen.getByText('Selected: 0 orders')).toBeOnTheScreen();
});

test('an invoice is sent again once, even if the response is lost', async () => {
  const invoice = await ended('issued');
  const { textMessages } = standIn().world;
  // Reads the messages at each call, as more are added while the test runs.
  const mails = () => textMessages.map(({ to }) => to);
  await open(new InvoiceLogDetailPage({ no: invoice.no }));
  await press('Change email');
  const send = async (email: string) => {
    write({ 'Email address': email });
    // Unlike an answer of none, this loses only the way back: the server has sent the mail, as the
    // list of addresses below shows.
    loseAnswerOf('/invoice/resend');
    await press('Send');
  };
  await send('boss@work.example');
  expect(screen.queryByLabelText('Email address')).toBeNull();
  expect(mails()).toEqual(['lin@work.example', 'boss@work.example']);
  await press('Change email');
  // The invoice already carries this address, so the address can't tell whether the second mail
  // went out. The page says that it may be on its way instead of claiming either outcome.
  await send('boss@work.example');
  expect(screen.getByText(/may be on its way/)).toBeOnTheScreen();
});

test('an invoice that is still in progress can’t be sent to another address', async () => {
  const { no } = await ended('issued');
  const { data } = await requestLogDetail({ invoiceOrderNo: no });
  const path = '/api/service-order/vip/invoice/details';
  // Everything but the status is the real record of an issued invoice, so the status alone has to
  // disable Send, even with a valid address typed.
  standIn().switches.answer({ path, data: { ...data, status: 2 } });
  await open(new InvoiceLogDetailPage({ no }));
  await press('Change email');
  write({ 'Email address': 'boss@work.example' });
  expect(screen.getByRole('button', { name: 'Send', disabled: true })).toBeOnTheScreen();
});

test('after an expired session the customer logs in, and the form is sent as typed', async () => {
  await openForm(1);
  write({ ...company, Email: 'lin@work.example' });
  await press('Submit');
  // Staged after the fields are accepted, so it is the sending itself that meets the expired
  // session.
  standIn().switches.answer({ path: apply, code: 1002 });
  await press('Submit');
  expect(screen.getByRole('heading', { name: 'Welcome to Zolvea' })).toBeOnTheScreen();
  await act(async () => {
    // The same customer logs in, so the form is kept. The callback then lets the waiting request
    // go on, and no further press on Submit is needed.
    signInAs(standIn().world.customers.named({ phone: '13800000001' }));
    stores.user.loginHandleCallBack();
    await settled();
  });
  expect(redirect.mock.calls).toEqual([['/pages/invoice/open_invoice_success/index']]);
});

test('the form shows why there is no preview; an order with only shipping shows no quantity', async () => {
  const path = '/api/service-order/vip/invoice';
  // This refusal comes with a reason, so the form shows the server's words.
  standIn().switches.answer({ path: `${path}/preview`, code: 1618, msg: 'Too late for this one' });
  await openForm(1);
  expect(screen.getByText('Too late for this one')).toBeOnTheScreen();
  // No items and a quantity of 0, but a fee of 8: the row has to name the shipping and leave out
  // the count.
  const postage = {
    orderId: 1,
    orderNo: 'M1',
    totalFee: 8,
    createdAt: '',
    totalQuantity: 0,
    itemInfoList: [],
  };
  standIn().switches.answer({
    path: `${path}/order/mart/page`,
    data: { records: [postage], pages: 1 },
  });
  await open(new OrderInvoiceListPage({ type: 'mart' }));
  expect(screen.getByText('Shipping')).toBeOnTheScreen();
  expect(screen.queryByText(/item/)).toBeNull();
});

test('orders with missing fields can be invoiced; an unknown total isn’t shown', async () => {
  const service = '/api/service-order/vip';
  // One record has a number that isn't a string and no payment, one is complete, and one has a
  // payment but no order number.
  const records = [{ no: 20261 }, { no: 'T2', payment: '36.00' }, { payment: 8 }];
  standIn().switches.answer({ path: `${service}/invoice/teaOrderList`, data: { records } });
  await open(new OrderInvoiceListPage({ type: 'order' }));
  // The record without an order number isn't among the three, as its payment would read ￥8.00.
  expect(screen.getAllByText(/^￥(0|36)\.00$/)).toHaveLength(3);
  for (const row of rows()) fireEvent.press(row);
  await press('Next');
  // 20261 has become a string, and the record without a number can't be chosen at all.
  expect(InvoiceInProgress.openInvoiceData.orderNoA).toEqual(['20261', 'T2']);

  standIn().switches.answer({ path: `${service}/order/invoice/orders`, data: { records } });
  await open(new BatchInvoiceOrderPage({ companyId: '440300' }));
  const choose = (name: RegExp) => fireEvent.press(screen.getByRole('checkbox', { name }));
  // The payment of this order is missing, so a total would be a guess and is left out.
  choose(/20261/);
  expect(screen.queryByText(/^Total/)).toBeNull();
  choose(/T2/);
  await press('Next');
  const { body } =
    standIn().switches.calls.findLast(({ path }) => path.endsWith('makeInvoice')) ?? {};
  // This request takes the order numbers as one text, joined by commas, and not as a list.
  expect(JSON.parse(String(body))).toEqual({ invoiceType: 0, orderNumbers: '20261,T2', client: 3 });

  const invoice = { status: 1, createdAt: '2026-12-24', orderTotalMoney: 0 };
  standIn().switches.answer({ path: `${service}/order/invoice/details/F1`, data: invoice });
  await open(new InvoiceDetailPage({ no: 'F1' }));
  expect(screen.getByText('2026-12-24')).toBeOnTheScreen();
  // A total of 0 counts as unknown here, so the whole row is missing rather than showing ￥0.00.
  expect(screen.queryByText('Amount')).toBeNull();
});

// Type '0' or no type leads to the form, with a number or a string as order_no. Type '1' or no
// data at all opens nothing.
test.each([
  [{ type: '0', order_no: 20267 }, [`to ${routes.invoiceOpen}`]],
  [{ order_no: 'T7' }, [`to ${routes.invoiceOpen}`]],
  [{ type: '1', order_no: 'T7' }, []],
  [null, []],
])('a scanned receipt for which the server returns %j', async (data, pages) => {
  standIn().switches.answer({ path: '/api/order/sync_offline_order', code: 0, data });
  // The scanned text has to be there before the list opens, as nothing else tells the page about
  // the receipt.
  AppEvents.getInstance().setInspirationParam('https://shop.example/orderid=4711');
  // Clears older messages, so that undefined below means this page has shown none, even when the
  // receipt leads nowhere.
  feedbackState.clear();
  await open(new OrderInvoiceListPage({ type: 'order' }));
  expect([opened, feedbackState.shown]).toEqual([pages, undefined]);
});

test('an invoice can be requested again even if its record is incomplete', async () => {
  const invoice = await ended('failed', 'details');
  const { no } = invoice;
  // Title, email and bank are missing and the tax number is null. The pages must neither fail on
  // this nor show "Sent to" without an address.
  const data = {
    invoiceOrderNo: no,
    status: 3,
    errorType: 3,
    invoiceOrderType: 1,
    taxNumber: null,
  };
  standIn().switches.answer({ path: '/api/service-order/vip/invoice/details', data });
  await open(new InvoiceLogDetailPage({ no }));
  expect(screen.queryByText('Sent to')).toBeNull();
  await press('Change details');
  await open(new InvoiceOpenPage({ invoiceOrderNo: no }));
  // With nothing to start from, the customer fills in the form as if for a new invoice, yet it is
  // the old one that is requested again.
  write({ ...company, Email: 'lin@work.example' });
  await press('Submit');
  await press('Submit');
  expect(invoice.state).toBe('asked');
});

test('the messenger’s plugin leads back once the customer has agreed', async () => {
  const back = jest.spyOn(Navigator, 'back').mockImplementation(() => {});
  await open(new InvoiceBatchAuthPage({ auth_key: 'K1' }));
  await press('Get invoice');
  // The customer refuses in the plugin. The page stays, and the same button can be pressed again.
  await press('拒绝');
  phone.set({ apps: [] });
  await press('Get invoice');
  expect(screen.getByText(/Couldn't open WeChat/)).toBeOnTheScreen();
  expect(back).not.toHaveBeenCalled();
  phone.set({ apps: ['wechat'] });
  await press('Get invoice');
  await press('允许');
  // Of three attempts, one refused, one without the app and one allowed, only the last leads back.
  expect(back).toHaveBeenCalledTimes(1);
});

test('without the messenger the request is cancelled; the store has its own page for invoices', async () => {
  phone.set({ apps: [] });
  const { invoices } = standIn().world;
  const customer = standIn().world.customers.named({ phone: '13800000001' });
  await open(new BatchInvoiceOrderPage({ companyId: '440300' }));
  fireEvent.press(rows()[0] ?? {});
  await press('Next');
  // Next already creates the invoice on the server, before the messenger is involved.
  expect(invoices.of(customer)).toHaveLength(1);
  await press('Continue');
  expect(screen.getByText(/Couldn't open WeChat/)).toBeOnTheScreen();
  // Since the messenger can't finish the request, the page takes it back. Otherwise the order
  // would stay tied to an invoice that nobody can complete.
  expect(invoices.of(customer)).toEqual([]);
  phone.set({ apps: ['wechat'] });

  await act(() => InvoicePresenter.openMallInvoice('M1'));
  // The store's address is encoded inside that of the web page, so it is decoded before the order
  // number can be matched.
  expect(opened.map(decodeURIComponent)).toEqual([expect.stringMatching(/webview.*orderNo=M1/)]);
});
