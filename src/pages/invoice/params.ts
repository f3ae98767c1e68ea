declare module '#/config/routes' {
  interface RouteParams {
    '/pages/invoice/order_invoice_list/index': {
      /** "order", "mart", "giftCard" or "memberCard". */
      type?: string;
    };
    /** Without a number the orders in `openInvoiceData` get their first invoice. */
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
    /** The customer had left the form before the server said yes. */
    invoiceAsked: [];
  }
}

export {};
