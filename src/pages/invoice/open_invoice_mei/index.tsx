import { ErrorMonitor } from '#/adapter/errorMonitor';
import { tell, waiting } from '#/adapter/feedback';
import { Navigator } from '#/adapter/navigate';
import { asksForLogin } from '#/api/client';
import { requestOpenInvocie } from '#/api/invoice';
import { requestType } from '#/api/records/invoice';
import { logInAndGoOn } from '#/components/login/askLogin';
import { LoginWrapper } from '#/components/login/LoginWrapper';
import type { RouteParams } from '#/config/routes';
import { Page } from '#/pages/Page';
import { handOver, invoiceRefusal } from '../_invoice/invoicePresenter';
import { ToMessenger } from '../_invoice/ToMessenger';

const report = (error: unknown) =>
  void ErrorMonitor.pointScriptError({ error, page: 'pages/invoice/open_invoice_mei/index' });

/** Invoice for an order from a delivery platform, issued by the messenger's invoicing service. */
export default class OpenInvoiceMeiPage extends Page<
  RouteParams['/pages/invoice/open_invoice_mei/index']
> {
  static override settings = { disableScroll: true, backgroundColor: '#fff' };

  private open = async (): Promise<void> => {
    const { common_loading } = this.texts('invoice');
    const { code, msg, data } = await waiting(
      common_loading,
      requestOpenInvocie({
        invoiceType: 0,
        orderNumbers: this.params.orderNo ?? '',
        orderType: requestType.meiOrder,
      }),
    );
    if (asksForLogin(code)) return logInAndGoOn(this.user, this.open);
    if (code !== 0 || !data) return tell(invoiceRefusal(code, msg));
    const isOpen = Navigator.navigateToMiniProgram(data.appid, data.auth_url);
    await handOver(isOpen, report, data.invoiceId);
  };

  render() {
    return (
      <LoginWrapper>
        <ToMessenger onOpen={this.open} onLeave={this.goBack} />
      </LoginWrapper>
    );
  }
}
