/** What an invoice is asked for; the numbers are the server's. -1: the order of a scanned receipt. */
export const requestType = {
  teaOrder: 1,
  meiOrder: 2,
  mart: 3,
  giftCard: 4,
  memberCard: 5,
} as const;

/** The invoice that is being prepared, from page to page. */
export const InvoiceInProgress = {
  openInvoiceData: { orderNoA: [] as string[], orderType: 0 },
  /** How the last page returns: "1" one page back, else two. */
  successRoute: '',
};
