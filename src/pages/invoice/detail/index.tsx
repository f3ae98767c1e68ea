import { action, observable } from 'mobx';
import { Text, View } from 'react-native';
import { tell, waiting } from '#/adapter/feedback';
import { LogReporter } from '#/adapter/logReporter';
import { Navigator } from '#/adapter/navigate';
import { asksForLogin } from '#/api/client';
import { againRequestOpen, requestInvoiceDetail } from '#/api/invoice';
import { type BatchInvoiceDetail, InvoiceStatus } from '#/api/records/invoice';
import { Answered } from '#/components/Answered';
import { logInAndGoOn } from '#/components/login/askLogin';
import { colors } from '#/config/colors';
import type { RouteParams } from '#/config/routes';
import { createStyles } from '#/framework/units';
import { Blocks } from '#/kit/Blocks';
import { Button } from '#/kit/Button';
import { FoldRow } from '#/kit/FoldRow';
import { type } from '#/kit/type';
import { inYuan } from '#/lang/phrases';
import { Page } from '#/pages/Page';
import { Failure } from '../_invoice/Failure';
import { GoodsPictures } from '../_invoice/GoodsPictures';
import { InvoiceInfoRow } from '../_invoice/InvoiceFormRow';
import { InvoiceOrderRow } from '../_invoice/InvoiceOrderRow';
import { handOver } from '../_invoice/invoicePresenter';
import { includedText } from '../_invoice/orderCount';

const picturesOf = ({ item }: BatchInvoiceDetail['orders'][number]) =>
  item.flatMap(({ images: [picture] }) => picture?.url || []);

const report = (error: unknown) =>
  void LogReporter.script(error, 'pages/invoice/detail/index', { method: 'retryOpenInvoice' });

/** Number of rows shown until the customer unfolds the rest. */
const foldedRows = 5;

/** Invoice from the messenger's invoicing service. */
export default class InvoiceDetailPage extends Page<RouteParams['/pages/invoice/detail/index']> {
  static override settings = { disableScroll: true, backgroundColor: colors.ground };

  private readonly detail = this.answerTo(requestInvoiceDetail);
  @observable accessor expanded = false;

  override componentDidMount() {
    this.setTitle(() => this.texts('invoice').invoice_detail_title);
  }

  override componentDidShow() {
    void this.detail.load(this.params.no ?? '');
  }

  @action private expand = () => {
    this.expanded = !this.expanded;
  };

  private retry = async (): Promise<void> => {
    const texts = this.texts('invoice');
    const { code, data } = await waiting(
      texts.common_loading,
      againRequestOpen(this.params.no ?? ''),
    );
    if (asksForLogin(code)) return logInAndGoOn(this.user, this.retry);
    if (code !== 0 || !data) return tell(texts.common_error);
    const isOpen = Navigator.navigateToMiniProgram(data.appid, data.auth_url);
    await handOver(isOpen, report);
    if (this.isInView) void this.detail.reload();
  };

  private factsOf(detail: BatchInvoiceDetail) {
    const texts = this.texts('invoice');
    return [
      [texts.invoice_detail_title2, texts.invoice_detail_invoice_type1],
      [texts.invoice_detail_title3, detail.invoiceTitle],
      [texts.invoice_detail_title4, detail.taxNumber],
      [texts.invoice_detail_title5, inYuan(detail.orderTotalMoney || '', 'cents')],
      [texts.invoice_detail_title6, detail.createdAt],
      [texts.invoice_detail_title7, detail.bank],
      [texts.invoice_detail_title8, detail.bankCardNumber],
      [texts.invoice_detail_title9, detail.address],
    ].flatMap(([name, value]) => (value ? [[name, String(value)] as const] : []));
  }

  private renderDetail(detail: BatchInvoiceDetail) {
    const texts = this.texts('invoice');
    const facts = this.factsOf(detail);
    const hasMore = facts.length > foldedRows;
    return (
      <Blocks>
        <Failure text={detail.remarks} />
        <View style={styles.facts}>
          <View style={styles.state}>
            <View style={styles.stateText}>
              <InvoiceInfoRow
                menuTitle={texts.invoice_detail_title1}
                content={detail.statusChineseExplanation}
              />
            </View>
            {detail.status === InvoiceStatus.failed && (
              <Button
                kind="second"
                size="small"
                text={texts.invoice_detail_reopen}
                onPress={() => void this.retry()}
              />
            )}
          </View>
          {(this.expanded ? facts : facts.slice(0, foldedRows)).map(([name, value]) => (
            <InvoiceInfoRow key={name} menuTitle={name} content={value} />
          ))}
          {hasMore && (
            <FoldRow
              isOpen={this.expanded}
              onPress={this.expand}
              more={texts.invoice_show_more}
              less={texts.invoice_show_less}
            />
          )}
        </View>
        <View>
          <Text role="heading" style={styles.heading}>
            {includedText(texts, detail.orders.length)}
          </Text>
          {detail.orders.map((order) => (
            <InvoiceOrderRow isBatch key={order.no} order={order}>
              <GoodsPictures pictures={picturesOf(order)} />
            </InvoiceOrderRow>
          ))}
        </View>
      </Blocks>
    );
  }

  render() {
    return <Answered answer={this.detail}>{(detail) => this.renderDetail(detail)}</Answered>;
  }
}

const styles = createStyles({
  facts: { gap: 12, padding: 16, backgroundColor: '#fff' },
  state: { flexDirection: 'row', alignItems: 'center', gap: 12 },
  stateText: { flex: 1 },
  heading: { ...type.label, padding: 16, backgroundColor: '#fff' },
});
