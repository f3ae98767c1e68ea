import { Text, View } from 'react-native';
import { money } from '#/adapter/money';
import { requestInvoicePreview } from '#/api/invoice';
import { Answered } from '#/components/Answered';
import { colors } from '#/config/colors';
import { createStyles } from '#/framework/units';
import { Blocks } from '#/kit/Blocks';
import { textStyles } from '#/kit/type';
import { LangStore } from '#/lang/langStore';
import { Page } from '#/pages/Page';
import { InvoiceInProgress } from '#/store/invoiceInProgress';
import { InvoiceInfoRow } from '../_invoice/InvoiceFormRow';

/** Preview of the invoices for the chosen orders. */
export default class InvoiceOpenDetailPage extends Page {
  static override settings = { disableScroll: true, backgroundColor: colors.ground };

  private readonly preview = this.answerTo(requestInvoicePreview);

  override componentDidMount() {
    this.setTitle(() => this.texts('invoice').invoice_detail_title);
    const { orderType: invoiceOrderType, orderNoA: orderNumbers } =
      InvoiceInProgress.openInvoiceData;
    void this.preview.load({ invoiceOrderType, orderNumbers });
  }

  render() {
    const texts = this.texts('invoice');
    return (
      <Answered answer={this.preview}>
        {({ count, totalMoney, details }) => (
          <Blocks>
            <View style={styles.head}>
              <Text style={textStyles.text}>{texts.invoice_fapiao_zong}</Text>
              <Text style={textStyles.figure}>{money(totalMoney, 'CNY', 'cents')}</Text>
              <Text style={textStyles.note}>
                {LangStore.template(texts.invoice_invoice_count, { count })}
              </Text>
            </View>
            {details.map(({ goods, title, money: amount }) => (
              <View key={title} style={styles.block}>
                <InvoiceInfoRow
                  menuTitle={texts.invoice_invoice_content}
                  content={goods.join('\n')}
                />
                <InvoiceInfoRow menuTitle={texts.invoice_fapiao_fang} content={title} />
                <InvoiceInfoRow
                  menuTitle={texts.invoice_payment}
                  content={money(amount, 'CNY', 'cents')}
                />
              </View>
            ))}
          </Blocks>
        )}
      </Answered>
    );
  }
}

const styles = createStyles({
  head: { alignItems: 'center', gap: 6, paddingVertical: 24, backgroundColor: '#fff' },
  block: { gap: 10, padding: 16, backgroundColor: '#fff' },
});
