import { View } from 'react-native';
import { tell, waiting } from '#/adapter/feedback';
import { Navigator } from '#/adapter/navigate';
import { requestOpenInvocie } from '#/api/invoice';
import { requestType } from '#/api/records/invoice';
import type { RouteParams } from '#/config/routes';
import { createStyles } from '#/framework/units';
import { Button } from '#/kit/Button';
import { Icon } from '#/kit/Icon';
import { Page } from '#/pages/Page';
import { handOver, refusalOf } from '../_invoice/invoicePresenter';

/** The invoice of an order that was placed on a delivery platform; the messenger's service makes it out. */
export default class OpenInvoiceMeiPage extends Page<
  RouteParams['/pages/invoice/open_invoice_mei/index']
> {
  static override settings = { disableScroll: true, backgroundColor: '#fff' };

  private open = async () => {
    const { common_loading } = this.texts('invoice');
    const { code, msg, data } = await waiting(
      common_loading,
      requestOpenInvocie({
        invoiceType: 0,
        orderNumbers: this.params.orderNo ?? '',
        orderType: requestType.meiOrder,
      }),
    );
    if (code !== 0 || !data) return tell(refusalOf(code, msg));
    const isOpen = Navigator.navigateToMiniProgram(data.appid, data.auth_url);
    await handOver(isOpen, 'pages/invoice/open_invoice_mei/index', data.invoiceId);
  };

  render() {
    const texts = this.texts('invoice');
    return (
      <View style={styles.page}>
        <Icon src="/img/invoice/default_img_kaipiao.png" style={styles.picture} />
        <Button text={texts.invoice_open_mei_button1} onPress={() => void this.open()} />
        <Button kind="second" text={texts.invoice_open_mei_button2} onPress={this.goBack} />
      </View>
    );
  }
}

const styles = createStyles({
  page: { flex: 1, alignItems: 'center', gap: 16, paddingTop: 120, paddingHorizontal: 72 },
  picture: { width: 150, height: 150, marginBottom: 60 },
});
