import { number, recordOf, type Shape, text } from '#/utils/shape';
import { acting, apiPath, httpGet, httpPost, httpQuery, readAs } from './client';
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

/** Amounts are kept as sent. A missing amount is 0. */
export const amountIn: Shape<number | string> = (sent) =>
  number(sent) === undefined ? 0 : (sent as number | string);

export const orderEntryIn = recordOf<InvoiceOrderEntry>(
  { no: '', shopName: '', payment: amountIn, createdAt: '' },
  'no',
);

export const previewIn = recordOf<InvoicePreview>({
  count: 0,
  totalMoney: amountIn,
  details: [{ goods: [''], title: '', money: text }],
});

export const invoiceIn = recordOf<InvoiceRecord>(
  {
    invoiceOrderNo: '',
    createdAt: '',
    invoiceOrderType: 0,
    statusChineseExplanation: '',
    orderTotalMoney: amountIn,
    orderCount: 0,
    invoiceTitle: '',
    taxNumber: '',
    userInvoiceType: 0,
    invoiceCount: 0,
    status: 0,
    errorType: number,
    remarks: '',
    userTakeEmail: '',
    userTakeMobile: '',
    address: '',
    bank: '',
    bankCardNumber: '',
    pdfUrl: text,
    orders: [orderEntryIn],
    imgList: [''],
  },
  'invoiceOrderNo',
);

const paged = ({ page = 1, size = 20 }: PageQuery) => ({ page, size });

/** Orders without an invoice. */
export const requestOrderList = (query: PageQuery = {}) =>
  httpGet<PageOf<InvoiceOrderEntry>>(`${invoice}/teaOrderList`, paged(query));
export const requestOrderInvoicedList = (query: PageQuery = {}) =>
  httpGet<PageOf<InvoiceOrderEntry>>(`${invoice}/teaOrderInvoicedList`, paged(query));
export const requestCannotInvoiceList = (query: PageQuery = {}) =>
  httpGet<PageOf<InvoiceOrderEntry>>(`${invoice}/cannotInvoiceList`, paged(query));
export const requestMemberCardList = (query: InvoicePageQuery) =>
  httpQuery<PageOf<CardInvoiceOrder>>(`${invoice}/order/member_card/page`, query);
export const requestGiftCardList = (query: InvoicePageQuery) =>
  httpQuery<PageOf<CardInvoiceOrder>>(`${invoice}/order/gift_card/page`, query);
export const requstMartList = (query: InvoicePageQuery) =>
  httpQuery<PageOf<MartInvoiceOrder>>(`${invoice}/order/mart/page`, query);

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
export const requestTempHeader = () =>
  httpQuery(`${invoice}/title/temp/get`).then(
    readAs(recordOf<InvoiceTitle>({ title: '', taxNumber: '' })),
  );

export const applyInvoice = (application: InvoiceApplyRequest) =>
  httpPost(`${invoice}/apply`, application);
export const reapply = (application: InvoiceReapplyRequest) =>
  httpPost(`${invoice}/reapply`, application);
/** Sends the invoice again, to the same address or another one. */
export const resend = (wanted: { invoiceOrderNo: string; userTakeEmail: string }) =>
  httpPost(`${invoice}/resend`, wanted);

export const requestLogList = (query: PageQuery = {}) =>
  httpGet<PageOf<InvoiceRecordSummary>>(`${invoice}/history`, paged(query));
export const requestLogDetail = (wanted: { invoiceOrderNo: string }) =>
  httpGet(`${invoice}/details`, wanted).then(readAs(invoiceIn));

/** Code 0: invoices may be added to the messenger's card bag. */
export const checkWXBatchInsertAuth = () => httpGet(`${invoice}/checkBatchInsertAuth`);
export const getWXBatchInsertAuthUrl = () =>
  httpGet<{ auth_url: string }>(`${invoice}/getBatchInsertAuthUrl`);

export const getQuestion = () =>
  httpGet<InvoiceHelpGroup[]>('/cdn/json/question/invoice_help.json', { timestamp: Date.now() });

// Invoices that the messenger's invoicing service issues

const platform = '/api/service-order/vip/order/invoice';
/** Id of this app in the invoicing service. */
const client = 3;
const authIn = recordOf<PlatformInvoiceAuth>(
  { appid: '', auth_url: '', invoiceId: text },
  'auth_url',
);

export const fetchCompanyList = () => httpGet<BatchInvoiceCompany[]>(`${platform}/company/list`);
export const fetchInvoiceOrders = (page: number, size: number, companyId: string) =>
  httpGet<PageOf<BatchInvoiceOrder>>(`${platform}/orders`, { page, size, companyId });
export const fetchInvoiceHistory = (page: number, size: number) =>
  httpGet<PageOf<BatchInvoiceHistoryRecord>>(`${platform}/history`, { page, size });
export const requestInvoiceDetail = (no: string) =>
  httpGet<BatchInvoiceDetail>(apiPath(`${platform}/details/:no`, { no }));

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
  httpGet<string>('/api/service-order/vip/mart/order/invoice', { orderNo });
