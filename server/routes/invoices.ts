import type {
  againRequestOpen,
  applyInvoice,
  cancelOpenInvoice,
  checkWXBatchInsertAuth,
  fetchCompanyList,
  fetchInvoiceHistory,
  fetchInvoiceOrders,
  getWXBatchInsertAuthUrl,
  reapply,
  requestCannotInvoiceList,
  requestGiftCardList,
  requestInvoiceDetail,
  requestInvoicePreview,
  requestLogDetail,
  requestLogList,
  requestMemberCardList,
  requestOpenInvoice,
  requestOpenMallInvoice,
  requestOrderInvoicedList,
  requestOrderList,
  requestTempHeader,
  requstMartList,
  resend,
} from '#/api/invoice';
import {
  type InvoiceOrderEntry,
  type InvoiceReapplyRequest,
  requestType,
  titleKind,
} from '#/api/records/invoice';
import { pageOf } from '../paging';
import type { Answers, MemberCall, Routes } from '../routes';
import {
  type Invoice,
  type InvoiceState,
  isWish,
  type Title,
  type Trouble,
} from '../world/invoices/invoices';
import type { Kind, Purchase } from '../world/invoices/purchases';
import {
  cardEntry,
  detailOf,
  invoiceRecord,
  martEntry,
  orderEntry,
  previewOf,
  summaryOf,
} from '../world/invoices/records';
import { sheetsOf } from '../world/invoices/sheet';

const own = '/api/service-order/vip/invoice';
const platform = '/api/service-order/vip/order/invoice';
/** App id of the invoicing service at the messenger. */
const appid = 'wxinvoice';

const listed = (value: unknown) =>
  String(value ?? '')
    .split(',')
    .filter(Boolean);

function titleOf(body: Partial<InvoiceReapplyRequest>): Partial<Title> {
  const email = String(body.userTakeEmail ?? '').trim();
  if (!('invoiceTitle' in body)) return { email };
  const isCompany = body.userInvoiceType === titleKind.company;
  return {
    email,
    isCompany,
    name: String(body.invoiceTitle ?? '').trim(),
    taxNumber: isCompany ? String(body.taxNumber ?? '').replaceAll(' ', '') : '',
    phone: String(body.userTakeMobile ?? ''),
    address: String(body.address ?? ''),
    bank: String(body.bank ?? ''),
    account: String(body.bankCardNumber ?? ''),
  };
}

const nothing: Title = {
  email: '',
  name: '',
  taxNumber: '',
  isCompany: false,
  phone: '',
  address: '',
  bank: '',
  account: '',
};

function lists(routes: Routes) {
  const list = (call: MemberCall, kind: Kind) => call.world.invoices.listsOf(call.customer, kind);
  const teas = (
    call: MemberCall,
    all: readonly Purchase[],
    reasonOf?: (one: Purchase) => string,
  ) => {
    const { records, ...page } = pageOf(all, call.query.page, call.query.size);
    const entry = (one: Purchase): InvoiceOrderEntry => ({
      ...orderEntry(call, one),
      reason: reasonOf?.(one) ?? '',
    });
    return { ...page, records: records.map(entry) };
  };
  routes.get<typeof requestOrderList>(`${own}/teaOrderList`, (call) =>
    teas(call, list(call, requestType.teaOrder).open),
  );
  routes.get<typeof requestOrderInvoicedList>(`${own}/teaOrderInvoicedList`, (call) =>
    teas(call, list(call, requestType.teaOrder).done),
  );
  routes.get<typeof requestCannotInvoiceList>(`${own}/cannotInvoiceList`, (call) =>
    teas(call, list(call, requestType.teaOrder).never, ({ amount }) => (amount ? '5' : '4')),
  );

  const others = <Entry>(
    call: MemberCall,
    kind: Kind,
    entry: (call: MemberCall, one: Purchase) => Entry,
  ) => {
    const { current, size, isInvoiced } = call.body;
    const { open, done } = list(call, kind);
    const { records, ...page } = pageOf(isInvoiced ? done : open, current, size);
    return { ...page, records: records.map((one) => entry(call, one)) };
  };
  routes.post<typeof requestMemberCardList>(`${own}/order/member_card/page`, (call) =>
    others(call, requestType.memberCard, cardEntry),
  );
  routes.post<typeof requestGiftCardList>(`${own}/order/gift_card/page`, (call) =>
    others(call, requestType.giftCard, cardEntry),
  );
  routes.post<typeof requstMartList>(`${own}/order/mart/page`, (call) =>
    others(call, requestType.mart, martEntry),
  );
}

function applications(routes: Routes) {
  routes.get<typeof requestInvoicePreview>(`${own}/preview`, (call) => {
    const { invoiceOrderType, orderNumbers } = call.query;
    const { invoices } = call.world;
    return previewOf(
      call,
      invoices.purchases(call.customer, Number(invoiceOrderType), listed(orderNumbers)),
    );
  });
  routes.post<typeof requestTempHeader>(`${own}/title/temp/get`, ({ world, customer }) => {
    const { name: title, taxNumber } = world.invoices.lastTitle(customer) ?? nothing;
    return { title, taxNumber };
  });
  routes.post<typeof applyInvoice>(`${own}/apply`, (call) => {
    const { world, body } = call;
    const nos = Array.isArray(body.orderNumbers) ? body.orderNumbers.map(String) : [];
    world.invoices.apply(call, Number(body.invoiceOrderType), nos, {
      ...nothing,
      ...titleOf(body),
    });
    return null;
  });
  routes.post<typeof reapply>(`${own}/reapply`, ({ world, customer, body }) => {
    const { invoices } = world;
    invoices.reapply(invoices.find(customer, body.invoiceOrderNo), titleOf(body));
    return null;
  });
  routes.post<typeof resend>(`${own}/resend`, ({ world, customer, body }) => {
    const { invoices } = world;
    invoices.resend(invoices.find(customer, body.invoiceOrderNo), titleOf(body).email ?? '');
    return null;
  });

  routes.get<typeof requestLogList>(`${own}/history`, (call) => {
    const asked = call.world.invoices.of(call.customer).filter((invoice) => !isWish(invoice));
    const { records, ...page } = pageOf(asked, call.query.page, call.query.size);
    return {
      ...page,
      records: records.map((one) => summaryOf(call, one, call.world.invoices.purchasesFor(one))),
    };
  });
  routes.get<typeof requestLogDetail>(`${own}/details`, (call) => {
    const invoice = call.world.invoices.find(call.customer, call.query.invoiceOrderNo);
    return invoiceRecord(call, invoice, call.world.invoices.purchasesFor(invoice));
  });

  routes.get<typeof checkWXBatchInsertAuth>(`${own}/checkBatchInsertAuth`, () => null);
  routes.get<typeof getWXBatchInsertAuthUrl>(`${own}/getBatchInsertAuthUrl`, ({ origin }) => ({
    auth_url: `${origin}/invoice-leave/card-bag`,
  }));

  /** Invoices need no login: their address comes by mail and can't be guessed. */
  routes.openGet<Answers<Response>>('/api/invoices/:file', async ({ world, params, query }) => {
    const [keys, kind] = (params.file ?? '').split('.');
    const sheets = listed(keys).flatMap((key) => {
      const found = world.invoices.paper(key);
      return found ? sheetsOf(found.paper, found.invoice) : [];
    });
    const sheet = sheets[(Number(query.page) || 1) - 1];
    if (!sheet) return new Response(null, { status: 404 });
    if (kind === 'pdf') {
      const { invoicePdf } = await import('../cdn/pdf/invoice');
      return new Response(await invoicePdf(sheets), {
        headers: { 'Content-Type': 'application/pdf' },
      });
    }
    const { invoicePicture } = await import('../cdn/pictures/invoice');
    return new Response(await invoicePicture(sheet), { headers: { 'Content-Type': 'image/png' } });
  });
}

/** Invoices that the messenger's service issues after the customer allows it there. */
function byMessenger(routes: Routes) {
  const leaveFor = (origin: string, { id }: Invoice) => `${origin}/invoice-leave/${id}`;

  const openOf = ({ world, customer }: MemberCall) =>
    world.invoices.listsOf(customer, requestType.teaOrder).open;
  routes.get<typeof fetchCompanyList>(`${platform}/company/list`, (call) => {
    const open = openOf(call);
    return [...new Set(open.map(({ seller }) => seller))].map((seller) => ({
      id: seller.id,
      companyAbbr: call.say(seller.shortName),
      orderCount: open.filter((one) => one.seller === seller).length,
    }));
  });
  routes.get<typeof fetchInvoiceOrders>(`${platform}/orders`, (call) => {
    const { companyId, page: wanted, size } = call.query;
    const own = openOf(call).filter(({ seller }) => seller.id === companyId);
    const { records, ...page } = pageOf(own, wanted, size);
    const entry = (one: Purchase) => ({ ...orderEntry(call, one), payment: one.amount / 100 });
    return { ...page, records: records.map(entry) };
  });

  routes.post<typeof requestOpenInvoice>(`${platform}/makeInvoice`, (call) => {
    const { orderNumbers, orderType = requestType.teaOrder } = call.body;
    const invoice = call.world.invoices.prepare(call, Number(orderType), listed(orderNumbers));
    return { appid, auth_url: leaveFor(call.origin, invoice), invoiceId: invoice.id };
  });
  routes.get<typeof againRequestOpen>(`${platform}/reMakeInvoice/:no`, (call) => {
    const invoice = call.world.invoices.find(call.customer, call.params.no);
    call.world.invoices.askAgain(invoice);
    return { appid, auth_url: leaveFor(call.origin, invoice) };
  });
  routes.get<typeof cancelOpenInvoice>(`${platform}/secCancel`, ({ world, customer, query }) => {
    world.invoices.cancel(world.invoices.identified(customer, query.invoiceOrderId));
    return null;
  });
  routes.get<typeof fetchInvoiceHistory>(`${platform}/history`, (call) => {
    const asked = call.world.invoices.of(call.customer).filter((one) => one.isByMessenger);
    const { records, ...page } = pageOf(asked, call.query.page, call.query.size);
    return {
      ...page,
      records: records.map((one) => summaryOf(call, one, call.world.invoices.purchasesFor(one))),
    };
  });
  routes.get<typeof requestInvoiceDetail>(`${platform}/details/:no`, (call) => {
    const invoice = call.world.invoices.find(call.customer, call.params.no);
    return detailOf(call, invoice, call.world.invoices.purchasesFor(invoice));
  });
  routes.get<typeof requestOpenMallInvoice>(
    '/api/service-order/vip/mart/order/invoice',
    ({ origin, query }) =>
      `${origin}/site/invoices/?orderNo=${encodeURIComponent(query.orderNo ?? '')}`,
  );

  /** The customer's decision in the messenger. */
  routes.openPost<Answers<null>>('/invoice-leave/:id', ({ world, params, body }) => {
    world.invoices.confirm(params.id ?? '', body.isAllowed === true);
    return null;
  });
}

export default function invoiceRoutes(routes: Routes) {
  lists(routes);
  applications(routes);
  byMessenger(routes);

  routes.control('/platform-orders', ({ world, body: { phone, amount = 32, daysAgo } }) => ({
    no: world.platformOrders.add(world.customers.named({ phone }), amount * 100, daysAgo),
  }));
  routes.control('/invoices/:no', ({ world, params: { no }, body: { state, reason } }) => {
    const invoice = world.invoices.byNo(no ?? '');
    if (!invoice) throw new Error(`There is no invoice ${no}`);
    world.invoices.end(invoice, state as InvoiceState, reason as Trouble);
  });
}
