import { isBusy } from '#/api/client';
import { applyInvoice, reapply, requestLogDetail, requestLogList } from '#/api/invoice';
import {
  type InvoiceApplyRequest,
  type InvoiceReapplyRequest,
  type InvoiceRecord,
  InvoiceStatus,
  scannedOrder,
} from '#/api/records/invoice';
import { like, listIn } from '#/utils/shape';

const sound = like<InvoiceRecord>({ invoiceOrderNo: '' });
/** What not every invoice has. */
const optional = [
  'invoiceTitle',
  'taxNumber',
  'userTakeEmail',
  'userTakeMobile',
  'address',
  'bank',
  'bankCardNumber',
] as const;
const soundOrder = like<InvoiceRecord['orders'][number]>({ no: '' });

export function readRecord(sent: unknown): InvoiceRecord | undefined {
  const record = sound(sent);
  return (
    record && {
      ...record,
      ...Object.fromEntries(optional.map((name) => [name, record[name] ?? ''])),
      orders: listIn(record.orders, soundOrder) ?? [],
      imgList: listIn(record.imgList, like<string>('')) ?? [],
    }
  );
}

const recordOf = async (invoiceOrderNo: string) =>
  readRecord((await requestLogDetail({ invoiceOrderNo })).data);

// An answer that was lost is no refusal: the server is asked what became of the wish.

export async function askForInvoice(application: InvoiceApplyRequest) {
  const answer = await applyInvoice(application);
  if (!isBusy(answer.code)) return answer;
  const latest = (await requestLogList({ size: 1 })).data?.records?.[0];
  const record = latest && (await recordOf(latest.invoiceOrderNo));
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
  const record = await recordOf(application.invoiceOrderNo);
  return record && record.status !== InvoiceStatus.failed ? { ...answer, code: 0 } : answer;
}
