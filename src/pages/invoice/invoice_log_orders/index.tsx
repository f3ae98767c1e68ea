import { colors } from '#/config/colors';
import { Page } from '#/pages/Page';
import { InvoiceInProgress } from '#/store/invoiceInProgress';
import { InvoiceOrderRow } from '../_invoice/InvoiceOrderRow';

/** Orders on an invoice, passed by the page of the invoice. */
export default class InvoiceLogOrdersPage extends Page {
  static override settings = { backgroundColor: colors.ground };

  private readonly orders = InvoiceInProgress.invoiceOrders;

  override componentDidMount() {
    this.setTitle(() => this.texts('invoice').invoice_xiangguan_order_title);
    this.closeForNextCustomer();
  }

  render() {
    return this.orders.map((order) => <InvoiceOrderRow key={order.no} order={order} />);
  }
}
