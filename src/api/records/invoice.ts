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

/** In yuan, shown as sent. */
type Amount = number | string;

export interface InvoiceOrderEntry {
  id?: Id;
  no: string;
  shopName: string;
  payment: Amount;
  createdAt: string;
  /** Why there is no invoice; "4": nothing was paid. */
  reason?: string;
}

export interface CardInvoiceOrder {
  orderId: Id;
  name: string;
  orderNo: string;
  totalFee: Amount;
  createdAt: string;
}

export interface MartInvoiceOrder {
  orderId: Id;
  orderNo: string;
  totalFee: Amount;
  createdAt: string;
  totalQuantity: number;
  itemInfoList: { thumbnail: string }[];
}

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

/** Recipient of the last invoice. */
export interface InvoiceTitle {
  title?: string | null;
  /** Private persons have none. */
  taxNumber?: string | null;
}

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
  orderTotalMoney: Amount;
  orderCount: number;
}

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
  remarks?: string;
  userTakeEmail: string;
  userTakeMobile: string;
  address: string;
  bank: string;
  bankCardNumber: string;
  pdfUrl?: string;
  orders: InvoiceOrderEntry[];
  imgList: string[];
}

export interface InvoiceHelpGroup {
  title?: string;
  list?: {
    key: Id;
    content: string;
    details?: { index: Id; detail: string }[];
  }[];
}

// Invoices that the messenger's invoicing service issues

/** A company of the chain that sold something. */
export interface BatchInvoiceCompany {
  id: Id;
  companyAbbr: string;
  orderCount?: number;
}

export interface BatchInvoiceOrder {
  no: string;
  shopName: string;
  createdAt: string;
  payment?: Amount;
}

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

export interface BatchInvoiceHistoryRecord {
  invoiceOrderNo: string;
  createdAt: string;
  statusChineseExplanation: string;
  orderTotalMoney?: Amount;
}

export interface BatchInvoiceDetail {
  /** 3: the invoice can be requested again. */
  status: number;
  statusChineseExplanation: string;
  remarks?: string;
  invoiceTitle?: string;
  taxNumber?: string;
  orderTotalMoney?: Amount;
  createdAt?: string;
  bank?: string;
  bankCardNumber?: string;
  address?: string;
  orders: {
    no: string;
    createdAt: string;
    payment?: Amount;
    shopName: string;
    item: { images: { url: string }[] }[];
  }[];
}
