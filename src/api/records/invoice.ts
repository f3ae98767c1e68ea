type Id = number | string;

/** What an invoice is asked for; the numbers are the server's. */
export const requestType = {
  teaOrder: 1,
  meiOrder: 2,
  mart: 3,
  giftCard: 4,
  memberCard: 5,
} as const;

/** In the place of one of them: the order of a scanned receipt, whose kind the server alone knows. */
export const scannedOrder = -1;

/** To whom invoices are issued. */
export const titleKind = { person: 1, company: 2 } as const;

/** Amounts are in yuan, and shown as they are sent. */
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

/** Of a gift card, or of a membership. */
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
  /** From 1. */
  current: number;
  size: number;
  isInvoiced: boolean;
}

export interface InvoicePreview {
  /** How many invoices there will be: each company that sold something makes out its own. */
  count: number;
  totalMoney: Amount;
  details: { goods: string[]; title: string; money?: Amount }[];
}

/** The title that was used last. */
export interface InvoiceTitle {
  title?: string | null;
  /** People have none. */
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

/** With another e-mail address alone, or with everything anew. */
export type InvoiceReapplyRequest =
  { invoiceOrderNo: string; userTakeEmail: string } | (InvoiceForm & { invoiceOrderNo: string });

export interface InvoiceRecordSummary {
  invoiceOrderNo: string;
  createdAt: string;
  /** One of `requestType`. */
  invoiceOrderType: number;
  /** How it stands, in the reader's language. */
  statusChineseExplanation: string;
  orderTotalMoney: Amount;
  orderCount: number;
}

export const InvoiceStatus = { issued: 1, failed: 3, takenBack: 6 } as const;

/** What the customer can do about it. */
export const InvoiceErrorType = { email: 1, service: 2, details: 3 } as const;

export interface InvoiceRecord extends InvoiceRecordSummary {
  invoiceTitle: string;
  taxNumber: string;
  userInvoiceType: number;
  /** 0: nobody says. */
  invoiceCount: number;
  /** One of `InvoiceStatus`, or another while it is being issued. */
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
  /** Joined by commas. */
  orderNumbers: string;
  orderTotalMoney?: number;
  /** 2: an order of a delivery platform. */
  orderType?: typeof requestType.meiOrder;
}

export interface PlatformInvoiceAuth {
  appid: string;
  /** A web address, or a path in the mini-program `appid`. */
  auth_url: string;
  /** Absent where the customer goes back to an earlier request. */
  invoiceId?: string;
}

export interface BatchInvoiceHistoryRecord {
  invoiceOrderNo: string;
  createdAt: string;
  statusChineseExplanation: string;
  orderTotalMoney?: Amount;
}

export interface BatchInvoiceDetail {
  /** 3: it can be asked for again. */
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
