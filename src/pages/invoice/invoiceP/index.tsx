/*
 * Opens the messenger's invoice plugin with the auth_key from the page's parameters and goes back
 * once the customer has agreed.
 */
import { LogReporter } from '#/adapter/logReporter';
import type { RouteParams } from '#/config/routes';
import { Page } from '#/pages/Page';
import { invoicePlugin } from '#/platform/wechat';
import { handOver } from '../_invoice/invoicePresenter';
import { ToMessenger } from '../_invoice/ToMessenger';

const report = (error: unknown) =>
  void LogReporter.script(error, 'pages/invoice/invoiceP/index', { method: 'authorize' });

/** Authorises several invoices at once in the messenger's plugin. */
export default class InvoiceBatchAuthPage extends Page<
  RouteParams['/pages/invoice/invoiceP/index']
> {
  static override settings = { disableScroll: true, backgroundColor: '#fff' };

  private open = async () => {
    const isAllowed = await handOver(invoicePlugin.authorize(this.params.auth_key ?? ''), report);
    // After a refusal or a failed start the page stays open, so the customer can press the button
    // again.
    if (isAllowed) this.goBack();
  };

  render() {
    return <ToMessenger onOpen={this.open} onLeave={this.goBack} />;
  }
}
