import { askModal, tell, waiting } from '#/adapter/feedback';
import { LogReporter } from '#/adapter/logReporter';
import { Navigator } from '#/adapter/navigate';
import { asksForLogin } from '#/api/client';
import { cancelOpenInvoice, requestOpenInvoice, requestOpenMallInvoice } from '#/api/invoice';
import { logInAndGoOn } from '#/components/login/askLogin';
import { routes } from '#/config/routes';
import { url } from '#/framework/address';
import { currentFrame } from '#/framework/frame';
import { LangStore } from '#/lang/langStore';
import { stores } from '#/store/registry';
import { invoiceTexts } from '#/texts/invoice';

const textsNow = () => LangStore.getLang('', 'invoice');

/** Message for an error code of the invoicing service. */
export const invoiceRefusal = (code: unknown, msg?: string) => {
  const texts = textsNow();
  const known: Partial<Record<string, string>> = {
    1616: texts.invoice_open_invoice_warn2,
    1617: texts.invoice_open_invoice_warn3,
    1618: texts.invoice_open_invoice_warn4,
  };
  return known[String(code)] ?? msg;
};

async function cancelInvoice(invoiceOrderId: string) {
  const answer = cancelOpenInvoice({ invoiceOrderId });
  return (await waiting(textsNow().common_loading, answer)).code === 0;
}

/**
 * Waits for the customer to authorise an invoice in the messenger. If that can't be opened,
 * the invoice that was requested for it is cancelled.
 */
export async function handOver<T>(
  isOpen: Promise<T>,
  report: (error: unknown) => void,
  invoiceId?: string,
) {
  try {
    return await isOpen;
  } catch (error) {
    report(error);
    const isGone = !invoiceId || (await cancelInvoice(invoiceId));
    const texts = textsNow();
    tell(isGone ? invoiceTexts.noMessenger : texts.invoice_cancel_fail);
    return undefined;
  }
}

const report = (error: unknown) =>
  void LogReporter.script(error, 'pages/invoice/batch_order/index', { method: 'handleNextClick' });

interface Wanted {
  /** Separated by commas. */
  orderNumbers: string;
  orderTotalMoney?: number;
  /** Tab to open before the messenger, so that the customer returns to it. */
  tabUrl?: string;
}

/** Requests an invoice from the messenger's invoicing service, where the customer authorises it. */
async function openInvoice(wanted: Wanted): Promise<void> {
  const { orderNumbers, orderTotalMoney, tabUrl } = wanted;
  const texts = textsNow();
  const request = { invoiceType: 0, orderNumbers, orderTotalMoney } as const;
  const { code, msg, data } = await waiting(texts.common_loading, requestOpenInvoice(request));
  if (asksForLogin(code)) return logInAndGoOn(stores.user, () => openInvoice(wanted));
  if (code !== 0 || !data) return tell(invoiceRefusal(code, msg));
  const isAgreed = await askModal({
    content: texts.invoice_open_helper_tip,
    cancelText: texts.invoice_cancel,
    confirmText: texts.invoice_agree,
  });
  if (!isAgreed) return;
  if (tabUrl) Navigator.tab(tabUrl);
  await handOver(Navigator.openWXAuthPage(data.auth_url), report, data.invoiceId);
}

/** The department store has a web page of its own for invoices. */
async function openMallInvoice(orderNo: string): Promise<void> {
  const texts = textsNow();
  const page = currentFrame();
  const { code, msg, data } = await waiting(texts.common_loading, requestOpenMallInvoice(orderNo));
  if (currentFrame() !== page) return;
  if (asksForLogin(code)) return logInAndGoOn(stores.user, () => openMallInvoice(orderNo));
  if (code !== 0 || !data) return tell(invoiceRefusal(code, msg));
  Navigator.to(url(routes.webview, { url: data }));
}

export const InvoicePresenter = { openInvoice, openMallInvoice };
