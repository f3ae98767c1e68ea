import type { InvoiceOrderEntry } from '#/api/records/invoice';
import { tabMemory } from '#/platform/tabMemory';
import { like } from '#/utils/shape';

/** What a company's invoice may say besides. */
export interface MoreInfo {
  invoiceAddress: string;
  phone: string;
  bank: string;
  bankAccount: string;
}

/** What the form asks for. */
export interface InvoiceWords {
  /** One of `titleKind`; 0 until the customer has written something. */
  mode: number;
  invoiceTitle: string;
  companyNumber: string;
  phone: string;
  email: string;
}

export const noWords: InvoiceWords = {
  mode: 0,
  invoiceTitle: '',
  companyNumber: '',
  phone: '',
  email: '',
};

const blank = () => ({
  /** `orderType` is one of `requestType`, or `scannedOrder`. */
  openInvoiceData: { orderNoA: [] as string[], orderType: 0 },
  /** Of the company that asked last: the next application begins with it. */
  openInvoicemoreData: {
    invoiceAddress: '',
    phone: '',
    bank: '',
    bankAccount: '',
  } satisfies MoreInfo,
  /** In the form that is open, for a reload. */
  written: noWords,
  /** Of the invoice that is asked for once more. */
  hadOpenInvoiceData: {
    userInvoiceType: 0,
    invoiceTitle: '',
    userTakeEmail: '',
    taxNumber: '',
    phone: '',
  },
  /** Of the invoice that the customer looks at. */
  invoiceOrders: [] as InvoiceOrderEntry[],
  /** How the last page returns: "1" one page back, else two. */
  successRoute: '',
});

type InProgress = ReturnType<typeof blank>;

const memory = 'invoiceInProgress';

/** The invoice that is being prepared, from page to page. It is still there after a reload. */
export const InvoiceInProgress: InProgress =
  tabMemory.read(memory, like<InProgress>(blank())) ?? blank();
tabMemory.keep(memory, InvoiceInProgress);

/** What one customer chose and typed is nobody else's. */
export const forgetInvoice = () => void Object.assign(InvoiceInProgress, blank());
