declare module '#/config/routes' {
  interface RouteParams {
    '/pages/invoice/order_invoice_list/index': {
      /** "order", "mart", "giftCard" or "memberCard". */
      type?: string;
    };
    /** Without `invoiceOrderNo`, an invoice for the orders in `openInvoiceData` is requested. */
    '/pages/invoice/invoice_open/index': {
      invoiceOrderNo?: string;
      goal?: string;
    };
    '/pages/invoice/invoice_log_detail/index': { no?: string };
    '/pages/invoice/batch_order/index': { companyId?: string };
    '/pages/invoice/detail/index': { no?: string };
    '/pages/invoice/open_invoice_mei/index': { orderNo?: string };
    '/pages/invoice/invoiceP/index': { auth_key?: string };
  }
}

declare module '#/framework/pageResults' {
  interface PageResults {
    /** Sent when an invoice was requested after the customer had left the form. */
    invoiceAsked: [];
  }
}

export {};
