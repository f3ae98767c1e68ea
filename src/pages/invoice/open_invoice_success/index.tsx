import { Text, View } from 'react-native';
import { Navigator } from '#/adapter/navigate';
import { routes } from '#/config/routes';
import { createStyles } from '#/framework/units';
import { Button } from '#/kit/Button';
import { Icon } from '#/kit/Icon';
import { type } from '#/kit/type';
import { Page } from '#/pages/Page';
import { InvoiceInProgress } from '#/store/invoiceInProgress';
import { invoiceTexts } from '#/texts/invoice';

export default class OpenInvoiceSuccessPage extends Page {
  static override settings = { disableScroll: true, backgroundColor: '#fff' };

  override componentDidMount() {
    this.setTitle(() => this.texts('invoice').invoice_assistant);
  }

  /** Returns to the page where the customer started. */
  private leave = () => Navigator.back(InvoiceInProgress.successRoute === '1' ? 1 : 2);

  render() {
    const texts = this.texts('invoice');
    return (
      <View style={styles.page}>
        <Icon src="/img/common/operate_success.png" style={styles.picture} />
        <Text role="heading" style={styles.title}>
          {texts.invoice_submit_success}
        </Text>
        <Text style={styles.text}>{invoiceTexts.comesByEmail}</Text>
        <Button
          text={texts.invoice_check_open_log}
          onPress={() => Navigator.redirect(routes.invoiceOpenLog)}
        />
        <Button kind="second" text={texts.invoice_assistant_home} onPress={this.leave} />
      </View>
    );
  }
}

const styles = createStyles({
  page: { flex: 1, alignItems: 'center', gap: 12, paddingTop: 72, paddingHorizontal: 40 },
  picture: { width: 64, height: 64 },
  title: type.title,
  text: { ...type.text, marginBottom: 20, textAlign: 'center' },
});
