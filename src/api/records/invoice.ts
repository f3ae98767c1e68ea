import { listFrom, number, orEmpty, recordOf, type Shape, text } from '#/utils/shape';
import { type Amount, amount } from './order';
import { pageFrom } from './page';

type Id = number | string;

/** Kinds of orders that can be invoiced, by the server's numbers. */
export const requestType = {
  teaOrder: 1,
  meiOrder: 2,
  mart: 3,
  giftCard: 4,
  memberCard: 5,
} as const;

/** Stands for the order of a scanned receipt, whose `requestType` only the server knows. */
export const scannedOrder = -1;

export const titleKind = { person: 1, company: 2 } as const;

/** A missing amount is 0. */
const sum: Shape<Amount> = (sent) => amount(sent) ?? 0;

export interface InvoiceOrderEntry {
  id?: Id;
  no: string;
  shopName: string;
  payment: Amount;
  createdAt: string;
  /** Why there is no invoice; "4": nothing was paid. */
  reason?: string;
}

const orderIn = recordOf<InvoiceOrderEntry>(
  { id: text, no: '', shopName: '', payment: sum, createdAt: '', reason: text },
  'no',
);
export const ordersToInvoiceIn = pageFrom(orderIn);

export interface CardInvoiceOrder {
  orderId?: Id;
  name: string;
  orderNo: string;
  totalFee: Amount;
  createdAt: string;
}

export const cardsToInvoiceIn = pageFrom(
  recordOf<CardInvoiceOrder>(
    { orderId: text, orderNo: '', name: '', totalFee: sum, createdAt: '' },
    'orderNo',
  ),
);

export interface MartInvoiceOrder {
  orderId?: Id;
  orderNo: string;
  totalFee: Amount;
  createdAt: string;
  totalQuantity: number;
  itemInfoList: { thumbnail: string }[];
}

export const goodsToInvoiceIn = pageFrom(
  recordOf<MartInvoiceOrder>(
    {
      orderId: text,
      orderNo: '',
      totalFee: sum,
      createdAt: '',
      totalQuantity: 0,
      itemInfoList: [{ thumbnail: '' }],
    },
    'orderNo',
  ),
);

export interface InvoicePageQuery {
  /** Starts at 1. */
  current: number;
  size: number;
  isInvoiced: boolean;
}

export interface InvoicePreview {
  /** Number of invoices. Each company that sold something issues its own. */
  count: number;
  totalMoney: Amount;
  details: { goods: string[]; title: string; money?: Amount }[];
}

export const previewIn = recordOf<InvoicePreview>({
  count: 0,
  totalMoney: sum,
  details: [{ goods: [''], title: '', money: amount }],
});

/** Recipient of the last invoice; empty before the first one. */
export interface InvoiceTitle {
  title: string;
  /** Private persons have none. */
  taxNumber: string;
}

export const titleIn = orEmpty(recordOf<InvoiceTitle>({ title: '', taxNumber: '' }));

interface InvoiceForm {
  address: string;
  bank: string;
  bankCardNumber: string;
  invoiceOrderType: number;
  invoiceTitle: string;
  openType: 3;
  taxNumber: string;
  /** One of `titleKind`. */
  userInvoiceType: number;
  userTakeEmail: string;
  userTakeMobile: string;
}

export interface InvoiceApplyRequest extends InvoiceForm {
  orderNumbers: string[];
}

/** Changes only the e-mail address, or all details. */
export type InvoiceReapplyRequest =
  { invoiceOrderNo: string; userTakeEmail: string } | (InvoiceForm & { invoiceOrderNo: string });

export interface InvoiceRecordSummary {
  invoiceOrderNo: string;
  createdAt: string;
  /** One of `requestType`. */
  invoiceOrderType: number;
  /** Status in the customer's language, despite the name. */
  statusChineseExplanation: string;
  orderTotalMoney?: Amount;
  orderCount: number;
}

const summary = {
  invoiceOrderNo: '',
  createdAt: '',
  invoiceOrderType: 0,
  statusChineseExplanation: '',
  orderTotalMoney: amount,
  orderCount: 0,
};
export const invoicesIn = pageFrom(recordOf<InvoiceRecordSummary>(summary, 'invoiceOrderNo'));

export const InvoiceStatus = { issued: 1, failed: 3, takenBack: 6 } as const;

/** What went wrong, which decides what the customer can do about it. */
export const InvoiceErrorType = { email: 1, service: 2, details: 3 } as const;

export interface InvoiceRecord extends InvoiceRecordSummary {
  invoiceTitle: string;
  taxNumber: string;
  userInvoiceType: number;
  /** 0 if unknown. */
  invoiceCount: number;
  /** One of `InvoiceStatus`; other values while the invoice is being issued. */
  status: number;
  errorType?: number;
  remarks: string;
  userTakeEmail: string;
  userTakeMobile: string;
  address: string;
  bank: string;
  bankCardNumber: string;
  pdfUrl?: string;
  orders: InvoiceOrderEntry[];
  imgList: string[];
}

export const invoiceIn = recordOf<InvoiceRecord>({
  ...summary,
  orderTotalMoney: sum,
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
  orders: [orderIn],
  imgList: [''],
});

export interface InvoiceHelpGroup {
  title: string;
  list: {
    key: Id;
    content: string;
    details: { index: Id; detail: string }[];
  }[];
}

export const helpIn = listFrom(
  recordOf<InvoiceHelpGroup>({
    title: '',
    list: [{ key: text, content: '', details: [{ index: text, detail: '' }] }],
  }),
);

// Invoices that the messenger's invoicing service issues

/** A company of the chain that sold something. */
export interface BatchInvoiceCompany {
  id: string;
  companyAbbr: string;
  orderCount: number;
}

export const companiesIn = listFrom(
  recordOf<BatchInvoiceCompany>({ id: '', companyAbbr: '', orderCount: 0 }, 'id'),
);

export interface BatchInvoiceOrder {
  no: string;
  shopName: string;
  createdAt: string;
  payment?: Amount;
}

export const batchOrdersIn = pageFrom(
  recordOf<BatchInvoiceOrder>({ no: '', shopName: '', createdAt: '', payment: amount }, 'no'),
);

export interface PlatformInvoiceRequest {
  invoiceType: 0;
  /** Separated by commas. */
  orderNumbers: string;
  orderTotalMoney?: number;
  /** 2: an order of a delivery platform. */
  orderType?: typeof requestType.meiOrder;
}

export interface PlatformInvoiceAuth {
  appid: string;
  /** Web address, or a path in the mini-program `appid`. */
  auth_url: string;
  /** Missing if the customer resumes an earlier request. */
  invoiceId?: string;
}

export const authIn = recordOf<PlatformInvoiceAuth>(
  { appid: '', auth_url: '', invoiceId: text },
  'auth_url',
);

interface BatchInvoiceDetailOrder {
  no: string;
  createdAt: string;
  payment: Amount;
  shopName: string;
  item: { images: { url: string }[] }[];
}

export interface BatchInvoiceDetail {
  /** 3: the invoice can be requested again. */
  status: number;
  statusChineseExplanation: string;
  remarks: string;
  invoiceTitle: string;
  taxNumber: string;
  orderTotalMoney?: Amount;
  createdAt: string;
  bank: string;
  bankCardNumber: string;
  address: string;
  orders: BatchInvoiceDetailOrder[];
}

export const batchInvoiceIn = recordOf<BatchInvoiceDetail>({
  status: 0,
  statusChineseExplanation: '',
  remarks: '',
  invoiceTitle: '',
  taxNumber: '',
  orderTotalMoney: sum,
  createdAt: '',
  bank: '',
  bankCardNumber: '',
  address: '',
  orders: [
    recordOf<BatchInvoiceDetailOrder>(
      { no: '', createdAt: '', payment: sum, shopName: '', item: [{ images: [{ url: '' }] }] },
      'no',
    ),
  ],
});
