import { text } from '#/utils/shape';
import { acting, apiPath, httpGet, httpPost, httpQuery, readAs } from './client';
import { detailFrom } from './records/detail';
import {
  authIn,
  batchInvoiceIn,
  batchOrdersIn,
  cardsToInvoiceIn,
  companiesIn,
  goodsToInvoiceIn,
  helpIn,
  type InvoiceApplyRequest,
  type InvoicePageQuery,
  type InvoiceReapplyRequest,
  invoiceIn,
  invoicesIn,
  ordersToInvoiceIn,
  type PlatformInvoiceRequest,
  previewIn,
  titleIn,
} from './records/invoice';

// Invoices for the customer's own orders

const invoice = '/api/service-order/vip/invoice';

interface PageQuery {
  page?: number;
  size?: number;
}

const paged = ({ page = 1, size = 20 }: PageQuery) => ({ page, size });

/** Orders without an invoice. */
export const requestOrderList = (query: PageQuery = {}) =>
  httpGet(`${invoice}/teaOrderList`, paged(query)).then(readAs(ordersToInvoiceIn));
export const requestOrderInvoicedList = (query: PageQuery = {}) =>
  httpGet(`${invoice}/teaOrderInvoicedList`, paged(query)).then(readAs(ordersToInvoiceIn));
export const requestCannotInvoiceList = (query: PageQuery = {}) =>
  httpGet(`${invoice}/cannotInvoiceList`, paged(query)).then(readAs(ordersToInvoiceIn));
export const requestMemberCardList = (query: InvoicePageQuery) =>
  httpQuery(`${invoice}/order/member_card/page`, query).then(readAs(cardsToInvoiceIn));
export const requestGiftCardList = (query: InvoicePageQuery) =>
  httpQuery(`${invoice}/order/gift_card/page`, query).then(readAs(cardsToInvoiceIn));
export const requstMartList = (query: InvoicePageQuery) =>
  httpQuery(`${invoice}/order/mart/page`, query).then(readAs(goodsToInvoiceIn));

export const requestInvoicePreview = ({
  invoiceOrderType,
  orderNumbers,
}: {
  invoiceOrderType: number;
  orderNumbers: readonly string[];
}) =>
  httpGet(`${invoice}/preview`, {
    invoiceOrderType,
    orderNumbers: orderNumbers.join(','),
  }).then(readAs(previewIn));
export const requestTempHeader = () => httpQuery(`${invoice}/title/temp/get`).then(readAs(titleIn));

export const applyInvoice = (application: InvoiceApplyRequest) =>
  httpPost(`${invoice}/apply`, application);
export const reapply = (application: InvoiceReapplyRequest) =>
  httpPost(`${invoice}/reapply`, application);
/** Sends the invoice again, to the same address or another one. */
export const resend = (wanted: { invoiceOrderNo: string; userTakeEmail: string }) =>
  httpPost(`${invoice}/resend`, wanted);

export const requestLogList = (query: PageQuery = {}) =>
  httpGet(`${invoice}/history`, paged(query)).then(readAs(invoicesIn));
export const requestLogDetail = (wanted: { invoiceOrderNo: string }) =>
  httpGet(`${invoice}/details`, wanted).then(readAs(detailFrom(invoiceIn, wanted)));

/** Code 0: invoices may be added to the messenger's card bag. */
export const checkWXBatchInsertAuth = () => httpGet(`${invoice}/checkBatchInsertAuth`);
export const getWXBatchInsertAuthUrl = () => httpGet(`${invoice}/getBatchInsertAuthUrl`);

export const getQuestion = () =>
  httpGet('/cdn/json/question/invoice_help.json', { timestamp: Date.now() }).then(readAs(helpIn));

// Invoices that the messenger's invoicing service issues

const platform = '/api/service-order/vip/order/invoice';
/** Id of this app in the invoicing service. */
const client = 3;

export const fetchCompanyList = () => httpGet(`${platform}/company/list`).then(readAs(companiesIn));
export const fetchInvoiceOrders = (page: number, size: number, companyId: string) =>
  httpGet(`${platform}/orders`, { page, size, companyId }).then(readAs(batchOrdersIn));
export const fetchInvoiceHistory = (page: number, size: number) =>
  httpGet(`${platform}/history`, { page, size }).then(readAs(invoicesIn));
export const requestInvoiceDetail = (no: string) =>
  httpGet(apiPath(`${platform}/details/:no`, { no })).then(readAs(batchInvoiceIn));

/** The customer must allow the invoice in the messenger. */
export const requestOpenInvoice = (request: PlatformInvoiceRequest) =>
  httpPost(`${platform}/makeInvoice`, { ...request, client }).then(readAs(authIn));
export const requestOpenInvocie = (request: PlatformInvoiceRequest) =>
  httpPost(`${platform}/makeInvoice`, request).then(readAs(authIn));
export const againRequestOpen = (no: string) =>
  httpGet(apiPath(`${platform}/reMakeInvoice/:no`, { no }), { client }, false, acting).then(
    readAs(authIn),
  );
export const cancelOpenInvoice = (request: { invoiceOrderId: string }) =>
  httpGet(`${platform}/secCancel`, request, false, acting);

/** Returns the address of the department store's invoice page. */
export const requestOpenMallInvoice = (orderNo: string) =>
  httpGet('/api/service-order/vip/mart/order/invoice', { orderNo }).then(
    readAs((sent) => text(sent) || undefined),
  );
