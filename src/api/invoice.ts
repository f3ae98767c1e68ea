import { like } from '#/utils/shape';
import { acting, apiPath, httpGet, httpPost, readAs } from './client';
import type {
  BatchInvoiceCompany,
  BatchInvoiceDetail,
  BatchInvoiceHistoryRecord,
  BatchInvoiceOrder,
  CardInvoiceOrder,
  InvoiceApplyRequest,
  InvoiceHelpGroup,
  InvoiceOrderEntry,
  InvoicePageQuery,
  InvoicePreview,
  InvoiceReapplyRequest,
  InvoiceRecord,
  InvoiceRecordSummary,
  InvoiceTitle,
  MartInvoiceOrder,
  PlatformInvoiceAuth,
  PlatformInvoiceRequest,
} from './records/invoice';
import type { PageOf } from './records/page';

// Invoices for the customer's own orders

const invoice = '/api/service-order/vip/invoice';

interface PageQuery {
  page?: number;
  size?: number;
}

const paged = ({ page = 1, size = 20 }: PageQuery) => ({ page, size });

/** What is still to be invoiced. */
export const requestOrderList = (query: PageQuery = {}) =>
  httpGet<PageOf<InvoiceOrderEntry>>(`${invoice}/teaOrderList`, paged(query));
export const requestOrderInvoicedList = (query: PageQuery = {}) =>
  httpGet<PageOf<InvoiceOrderEntry>>(`${invoice}/teaOrderInvoicedList`, paged(query));
export const requestCannotInvoiceList = (query: PageQuery = {}) =>
  httpGet<PageOf<InvoiceOrderEntry>>(`${invoice}/cannotInvoiceList`, paged(query));
export const requestMemberCardList = (query: InvoicePageQuery) =>
  httpPost<PageOf<CardInvoiceOrder>>(`${invoice}/order/member_card/page`, query);
export const requestGiftCardList = (query: InvoicePageQuery) =>
  httpPost<PageOf<CardInvoiceOrder>>(`${invoice}/order/gift_card/page`, query);
export const requstMartList = (query: InvoicePageQuery) =>
  httpPost<PageOf<MartInvoiceOrder>>(`${invoice}/order/mart/page`, query);

export const requestInvoicePreview = ({
  invoiceOrderType,
  orderNumbers,
}: {
  invoiceOrderType: number;
  orderNumbers: readonly string[];
}) =>
  httpGet<InvoicePreview>(`${invoice}/preview`, {
    invoiceOrderType,
    orderNumbers: orderNumbers.join(','),
  });
export const requestTempHeader = () => httpPost<InvoiceTitle>(`${invoice}/title/temp/get`);

export const applyInvoice = (application: InvoiceApplyRequest) =>
  httpPost<null>(`${invoice}/apply`, application);
export const reapply = (application: InvoiceReapplyRequest) =>
  httpPost<null>(`${invoice}/reapply`, application);
/** Once more, to the same address or another. */
export const resend = (wanted: { invoiceOrderNo: string; userTakeEmail: string }) =>
  httpPost<null>(`${invoice}/resend`, wanted);

export const requestLogList = (query: PageQuery = {}) =>
  httpGet<PageOf<InvoiceRecordSummary>>(`${invoice}/history`, paged(query));
export const requestLogDetail = (wanted: { invoiceOrderNo: string }) =>
  httpGet<InvoiceRecord>(`${invoice}/details`, wanted);

/** Code 0: invoices may go into the messenger's card bag. */
export const checkWXBatchInsertAuth = () => httpGet<null>(`${invoice}/checkBatchInsertAuth`);
export const getWXBatchInsertAuthUrl = () =>
  httpGet<{ auth_url: string }>(`${invoice}/getBatchInsertAuthUrl`);

export const getQuestion = () =>
  httpGet<InvoiceHelpGroup[]>('/cdn/json/question/invoice_help.json', { timestamp: Date.now() });

// Invoices that the messenger's invoicing service issues

const platform = '/api/service-order/vip/order/invoice';
/** This app, as the service knows it. */
const client = 3;
const soundAuth = like<PlatformInvoiceAuth>({ auth_url: '' });

export const fetchCompanyList = () => httpGet<BatchInvoiceCompany[]>(`${platform}/company/list`);
export const fetchInvoiceOrders = (page: number, size: number, companyId: string) =>
  httpGet<PageOf<BatchInvoiceOrder>>(`${platform}/orders`, { page, size, companyId });
export const fetchInvoiceHistory = (page: number, size: number) =>
  httpGet<PageOf<BatchInvoiceHistoryRecord>>(`${platform}/history`, { page, size });
export const requestInvoiceDetail = (no: string) =>
  httpGet<BatchInvoiceDetail>(apiPath(`${platform}/details/:no`, { no }));

/** The service asks the customer for leave in the messenger; `requestOpenInvocie` is for orders of delivery platforms. */
export const requestOpenInvoice = (request: PlatformInvoiceRequest) =>
  httpPost(`${platform}/makeInvoice`, { ...request, client }).then(readAs(soundAuth));
export const requestOpenInvocie = (request: PlatformInvoiceRequest) =>
  httpPost(`${platform}/makeInvoice`, request).then(readAs(soundAuth));
export const againRequestOpen = (no: string) =>
  httpGet<Pick<PlatformInvoiceAuth, 'appid' | 'auth_url'>>(
    apiPath(`${platform}/reMakeInvoice/:no`, { no }),
    { client },
  );
export const cancelOpenInvoice = (request: { invoiceOrderId: string }) =>
  httpGet<null>(`${platform}/secCancel`, request, false, acting);

/** The department store's own invoice page. */
export const requestOpenMallInvoice = (orderNo: string) =>
  httpGet<string>('/api/service-order/vip/mart/order/invoice', { orderNo });
