import type { InvoiceOrderEntry } from '#/api/records/invoice';
import { tabMemory } from '#/platform/tabMemory';
import { like } from '#/utils/shape';

/** Optional details on a company's invoice. */
export interface MoreInfo {
  invoiceAddress: string;
  phone: string;
  bank: string;
  bankAccount: string;
}

export interface InvoiceWords {
  /** A value of `titleKind`; 0 while the form is empty. */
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
  /** `orderType` is a value of `requestType`, or `scannedOrder`. */
  openInvoiceData: { orderNoA: [] as string[], orderType: 0 },
  /** Details of the last company; they prefill the next application. */
  openInvoicemoreData: {
    invoiceAddress: '',
    phone: '',
    bank: '',
    bankAccount: '',
  } satisfies MoreInfo,
  /** Input of the open form, kept for a reload. */
  written: noWords,
  /** Data of an invoice that is requested again. */
  hadOpenInvoiceData: {
    userInvoiceType: 0,
    invoiceTitle: '',
    userTakeEmail: '',
    taxNumber: '',
    phone: '',
  },
  /** Orders on the invoice in view. */
  invoiceOrders: [] as InvoiceOrderEntry[],
  /** Where the success page leads: "1" goes one page back, anything else two. */
  successRoute: '',
});

/** The invoice being prepared. Its pages share it, and a reload keeps it. */
export const InvoiceInProgress = blank();
tabMemory.keep('invoiceInProgress', InvoiceInProgress, like(blank()));

/** Called when the customer changes. */
export const forgetInvoice = () => void Object.assign(InvoiceInProgress, blank());
