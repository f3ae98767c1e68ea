import { askModal, tell, waiting } from '#/adapter/feedback';
import { LogReporter } from '#/adapter/logReporter';
import { Navigator } from '#/adapter/navigate';
import { cancelOpenInvoice, requestOpenInvoice, requestOpenMallInvoice } from '#/api/invoice';
import { routes } from '#/config/routes';
import { url } from '#/framework/address';
import { LangStore } from '#/lang/langStore';

const textsNow = () => LangStore.getLang('', 'invoice');

/** What the customer reads of a refusal. */
export const refusalOf = (code: unknown, msg?: string) => {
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

/** The customer goes on in the messenger. Where there is none, a request that was made for it is taken back. */
export async function handOver(isOpen: Promise<unknown>, place: string, invoiceId?: string) {
  try {
    await isOpen;
  } catch (error) {
    void LogReporter.script(error, place, { method: 'handOver' });
    const isGone = !invoiceId || (await cancelInvoice(invoiceId));
    const texts = textsNow();
    tell(isGone ? texts.invoice_no_messenger : texts.invoice_cancel_fail);
  }
}

interface Wanted {
  /** Joined by commas. */
  orderNumbers: string;
  orderTotalMoney?: number;
  /** A tab to come back to. */
  tabUrl?: string;
}

/** Has the messenger's invoicing service make out an invoice, which the customer allows there. */
async function openInvoice({ orderNumbers, orderTotalMoney, tabUrl }: Wanted) {
  const texts = textsNow();
  const request = { invoiceType: 0, orderNumbers, orderTotalMoney } as const;
  const { code, msg, data } = await waiting(texts.common_loading, requestOpenInvoice(request));
  if (code !== 0 || !data) return tell(refusalOf(code, msg));
  const isAgreed = await askModal({
    content: texts.invoice_open_helper_tip,
    cancelText: texts.invoice_cancel,
    confirmText: texts.invoice_agree,
  });
  if (!isAgreed) return;
  if (tabUrl) Navigator.tab(tabUrl);
  const isOpen = Navigator.openWXAuthPage(data.auth_url);
  await handOver(isOpen, 'pages/invoice/batch_order/index', data.invoiceId);
}

/** The department store has an invoice page of its own. */
async function openMallInvoice(orderNo: string) {
  const texts = textsNow();
  const { code, msg, data } = await waiting(texts.common_loading, requestOpenMallInvoice(orderNo));
  if (code !== 0 || !data) return tell(refusalOf(code, msg));
  Navigator.to(url(routes.webview, { url: data }));
}

export const InvoicePresenter = { openInvoice, openMallInvoice };
