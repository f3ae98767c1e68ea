import { isLost, noAnswer } from '#/api/client';
import { applyInvoice, reapply, requestLogDetail, requestLogList, resend } from '#/api/invoice';
import {
  type InvoiceApplyRequest,
  type InvoiceReapplyRequest,
  type InvoiceRecord,
  InvoiceStatus,
  scannedOrder,
} from '#/api/records/invoice';
import { invoiceTexts } from '#/texts/invoice';

async function recordNow(invoiceOrderNo: string) {
  const { code, data } = await requestLogDetail({ invoiceOrderNo });
  return code === 0 ? data : undefined;
}

// If the response is lost, the latest invoice tells whether the request has arrived.

export async function askForInvoice(application: InvoiceApplyRequest) {
  const answer = await applyInvoice(application);
  if (!isLost(answer.code)) return answer;
  const { code, data } = await requestLogList({ size: 1 });
  const latest = code === 0 ? data?.records[0] : undefined;
  const record = latest && (await recordNow(latest.invoiceOrderNo));
  const { orderNumbers, invoiceTitle, userTakeEmail, invoiceOrderType: kind } = application;
  // The latest invoice may come from another window. Drinks and goods that were ordered together
  // share a number, so the kind has to match, too.
  const isHeard =
    record?.status !== InvoiceStatus.takenBack &&
    (kind === scannedOrder || record?.invoiceOrderType === kind) &&
    record?.invoiceTitle === invoiceTitle &&
    record.userTakeEmail === userTakeEmail &&
    orderNumbers.every((wanted) => record.orders.some(({ no }) => no === wanted));
  return isHeard ? { ...answer, code: 0 } : answer;
}

export async function askAgain(application: InvoiceReapplyRequest) {
  const answer = await reapply(application);
  if (!isLost(answer.code)) return answer;
  const record = await recordNow(application.invoiceOrderNo);
  return record && record.status !== InvoiceStatus.failed ? { ...answer, code: 0 } : answer;
}

/**
 * Sends an invoice by email again. If the response is lost, only a changed address can prove
 * that it was sent; otherwise the customer is asked to check their mail.
 */
export async function sendAgain(
  { invoiceOrderNo, userTakeEmail: former }: InvoiceRecord,
  userTakeEmail: string,
) {
  const answer = await resend({ invoiceOrderNo, userTakeEmail });
  if (!isLost(answer.code)) return answer;
  const record = userTakeEmail === former ? undefined : await recordNow(invoiceOrderNo);
  if (record?.userTakeEmail === userTakeEmail) return { ...answer, code: 0 };
  const isUnheard = Number(answer.code) === noAnswer;
  return isUnheard ? { ...answer, msg: invoiceTexts.maybeSent } : answer;
}
