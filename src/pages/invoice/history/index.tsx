import { Navigator } from '#/adapter/navigate';
import { fetchInvoiceHistory } from '#/api/invoice';
import type { InvoiceRecordSummary } from '#/api/records/invoice';
import { MemberList } from '#/components/MemberList';
import { colors } from '#/config/colors';
import { routes } from '#/config/routes';
import { url } from '#/framework/address';
import { EmptyList } from '#/kit/EmptyList';
import { PagedRecords } from '#/kit/PagedRecords';
import { Page } from '#/pages/Page';
import { InvoiceLogCard } from '../_invoice/InvoiceLogCard';

/** Invoices requested from the messenger's invoicing service. */
export default class InvoiceHistoryPage extends Page {
  static override settings = { disableScroll: true, backgroundColor: colors.ground };

  private readonly list = new PagedRecords<InvoiceRecordSummary>(
    fetchInvoiceHistory,
    ({ invoiceOrderNo }) => invoiceOrderNo,
  );

  override componentDidMount() {
    this.setTitle(() => this.texts('invoice').invoice_history_title);
  }

  override componentDidShow() {
    void this.list.refresh();
  }

  render() {
    return (
      <MemberList
        list={this.list}
        renderItem={(record) => (
          <InvoiceLogCard
            record={record}
            onPress={() => Navigator.to(url(routes.invoiceDetail, { no: record.invoiceOrderNo }))}
          />
        )}
        contentContainerStyle={{ paddingTop: 12 }}
        empty={
          <EmptyList
            picture="/img/invoice/default_img_kaipiaolishi.png"
            text={this.texts('invoice').invoice_history_no_data}
          />
        }
      />
    );
  }
}
