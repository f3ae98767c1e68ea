import { Navigator } from '#/adapter/navigate';
import { requestLogList } from '#/api/invoice';
import type { InvoiceRecordSummary } from '#/api/records/invoice';
import { LoginWrapper } from '#/components/login/LoginWrapper';
import { colors } from '#/config/colors';
import { routes } from '#/config/routes';
import { url } from '#/framework/address';
import { EmptyList } from '#/kit/EmptyList';
import { NoMoreLine } from '#/kit/NoMoreLine';
import { PagedList } from '#/kit/PagedList';
import { PagedRecords } from '#/kit/PagedRecords';
import { Page } from '#/pages/Page';
import { InvoiceLogCard } from '../_invoice/InvoiceLogCard';
import { kindOf } from '../_invoice/kinds';
import { includedText } from '../_invoice/orderCount';

export default class InvoiceOpenLogPage extends Page {
  static override settings = { disableScroll: true, backgroundColor: colors.ground };

  private readonly list = new PagedRecords<InvoiceRecordSummary>(
    (page, size) => requestLogList({ page, size }),
    ({ invoiceOrderNo }) => invoiceOrderNo,
  );

  override componentDidMount() {
    this.setTitle(() => this.texts('invoice').invoice_open_log);
    this.onCustomerChange(() => void this.list.restart());
  }

  override componentDidShow() {
    void this.list.refresh();
  }

  private card = (record: InvoiceRecordSummary) => {
    const texts = this.texts('invoice');
    const { invoiceOrderNo: no, orderCount: count } = record;
    return (
      <InvoiceLogCard
        record={record}
        name={texts[kindOf(record.invoiceOrderType)]}
        note={count ? includedText(texts, count) : undefined}
        onPress={() => Navigator.to(url(routes.invoiceLogDetail, { no }))}
      />
    );
  };

  render() {
    const texts = this.texts('invoice');
    return (
      <LoginWrapper
        loginForce
        resMainData={this.list.obstacle}
        onReLoad={() => this.list.refresh()}
      >
        <PagedList
          list={this.list}
          renderItem={this.card}
          contentContainerStyle={{ paddingTop: 12 }}
          empty={<EmptyList picture="/img/invoice/no_order_list.png" text={texts.invoice_no_log} />}
          end={<NoMoreLine text={texts.invoice_no_more_log} />}
        />
      </LoginWrapper>
    );
  }
}
