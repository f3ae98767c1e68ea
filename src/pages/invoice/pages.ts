import type { Pages } from '../family';
import BatchInvoiceCompanyPage from './batch_company';
import BatchInvoiceOrderPage from './batch_order';
import InvoiceDetailPage from './detail';
import InvoiceHistoryPage from './history';
import InvoiceAssistantPage from './invoice_assistant';
import InvoiceHelpPage from './invoice_help';
import InvoiceLogDetailPage from './invoice_log_detail';
import InvoiceLogOrdersPage from './invoice_log_orders';
import InvoiceOpenPage from './invoice_open';
import InvoiceOpenDetailPage from './invoice_open_detail';
import InvoiceOpenLogPage from './invoice_open_log';
import InvoiceOpenMoreInfoPage from './invoice_open_more_info';
import InvoiceBatchAuthPage from './invoiceP';
import OpenInvoiceMeiPage from './open_invoice_mei';
import OpenInvoiceSuccessPage from './open_invoice_success';
import OrderInvoiceListPage from './order_invoice_list';

export const pages: Pages<'invoice'> = {
  'pages/invoice/batch_company/index': BatchInvoiceCompanyPage,
  'pages/invoice/batch_order/index': BatchInvoiceOrderPage,
  'pages/invoice/history/index': InvoiceHistoryPage,
  'pages/invoice/detail/index': InvoiceDetailPage,
  'pages/invoice/open_invoice_mei/index': OpenInvoiceMeiPage,
  'pages/invoice/invoice_assistant/index': InvoiceAssistantPage,
  'pages/invoice/invoice_open/index': InvoiceOpenPage,
  'pages/invoice/order_invoice_list/index': OrderInvoiceListPage,
  'pages/invoice/open_invoice_success/index': OpenInvoiceSuccessPage,
  'pages/invoice/invoice_open_more_info/index': InvoiceOpenMoreInfoPage,
  'pages/invoice/invoice_open_detail/index': InvoiceOpenDetailPage,
  'pages/invoice/invoice_open_log/index': InvoiceOpenLogPage,
  'pages/invoice/invoice_log_detail/index': InvoiceLogDetailPage,
  'pages/invoice/invoice_log_orders/index': InvoiceLogOrdersPage,
  'pages/invoice/invoice_help/index': InvoiceHelpPage,
  'pages/invoice/invoiceP/index': InvoiceBatchAuthPage,
};
