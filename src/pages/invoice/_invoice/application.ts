import { isBusy, noAnswer } from '#/api/client';
import { applyInvoice, reapply, requestLogDetail, requestLogList, resend } from '#/api/invoice';
import {
  type InvoiceApplyRequest,
  type InvoiceReapplyRequest,
  type InvoiceRecord,
  InvoiceStatus,
  scannedOrder,
} from '#/api/records/invoice';
import { invoiceTexts } from '#/texts/invoice';

const recordNow = async (invoiceOrderNo: string) =>
  (await requestLogDetail({ invoiceOrderNo })).data;

// An answer that was lost is no refusal: the server is asked what became of the wish.

export async function askForInvoice(application: InvoiceApplyRequest) {
  const answer = await applyInvoice(application);
  if (!isBusy(answer.code)) return answer;
  const latest = (await requestLogList({ size: 1 })).data?.records?.[0];
  const record = latest && (await recordNow(latest.invoiceOrderNo));
  const { orderNumbers, invoiceTitle, userTakeEmail, invoiceOrderType: kind } = application;
  // Another window may have asked for some of the orders, or for somebody else. Drinks and goods that were ordered
  // together share a number.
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
  if (!isBusy(answer.code)) return answer;
  const record = await recordNow(application.invoiceOrderNo);
  return record && record.status !== InvoiceStatus.failed ? { ...answer, code: 0 } : answer;
}

/** To another address, or to the same once more. Whoever can't know whether that was done looks into their mail first. */
export async function sendAgain(
  { invoiceOrderNo, userTakeEmail: former }: InvoiceRecord,
  userTakeEmail: string,
) {
  const answer = await resend({ invoiceOrderNo, userTakeEmail });
  if (!isBusy(answer.code)) return answer;
  const record = userTakeEmail === former ? undefined : await recordNow(invoiceOrderNo);
  if (record?.userTakeEmail === userTakeEmail) return { ...answer, code: 0 };
  const isUnheard = Number(answer.code) === noAnswer;
  return isUnheard ? { ...answer, msg: invoiceTexts.maybeSent } : answer;
}
