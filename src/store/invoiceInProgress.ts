import type { InvoiceOrderEntry } from '#/api/records/invoice';
import { tabMemory } from '#/platform/tabMemory';
import { fieldsOf, like, listOf, text } from '#/utils/shape';

/** What a company's invoice may say besides. */
export interface MoreInfo {
  invoiceAddress: string;
  phone: string;
  bank: string;
  bankAccount: string;
}

const blank = () => ({
  /** `orderType` is one of `requestType`, or -1 for the order of a scanned receipt. */
  openInvoiceData: { orderNoA: [] as string[], orderType: 0 },
  openInvoicemoreData: { invoiceAddress: '', phone: '', bank: '', bankAccount: '' } as MoreInfo,
  /** Of the invoice that is asked for once more. */
  hadOpenInvoiceData: {
    userInvoiceType: 0,
    invoiceTitle: '',
    userTakeEmail: '',
    orderCount: 0,
    taxNumber: '',
  },
  /** Of the invoice that the customer looks at. */
  invoiceOrders: [] as InvoiceOrderEntry[],
  /** How the last page returns: "1" one page back, else two. */
  successRoute: '',
});

type InProgress = ReturnType<typeof blank>;

const memory = 'invoiceInProgress';
const chosen = fieldsOf<Pick<InProgress, 'openInvoiceData' | 'successRoute'>>({
  openInvoiceData: fieldsOf<InProgress['openInvoiceData']>({
    orderNoA: listOf(text),
    orderType: like<number>(0),
  }),
  successRoute: text,
});

/** The invoice that is being prepared, from page to page. */
export const InvoiceInProgress: InProgress = { ...blank(), ...tabMemory.read(memory, chosen) };

/** What was chosen is still there after a reload. */
export function keepInvoice() {
  const { openInvoiceData, successRoute } = InvoiceInProgress;
  tabMemory.write(memory, { openInvoiceData, successRoute });
}

/** What one customer chose and typed is nobody else's. */
export function forgetInvoice() {
  Object.assign(InvoiceInProgress, blank());
  tabMemory.write(memory, undefined);
}
