import { requestLogDetail, requestLogList } from '#/api/invoice';
import { type InvoiceRecordSummary, InvoiceStatus, requestType } from '#/api/records/invoice';
import { listOf, recordOf } from '#/utils/shape';

const recordsIn = listOf(
  recordOf<Pick<InvoiceRecordSummary, 'invoiceOrderNo' | 'invoiceOrderType'>>(
    { invoiceOrderNo: '', invoiceOrderType: 0 },
    'invoiceOrderNo',
  ),
);

/**
 * Finds the number of the invoice that includes goods of an order, or an empty text. The order
 * itself doesn't say whether it has one.
 */
export async function invoiceOf(orderNo: string) {
  const answer = await requestLogList({ size: 50 });
  const records = recordsIn(answer.data?.records) ?? [];
  for (const { invoiceOrderNo, invoiceOrderType } of records) {
    if (invoiceOrderType !== requestType.mart) continue;
    const { data: invoice } = await requestLogDetail({ invoiceOrderNo });
    const isValid = invoice && invoice.status !== InvoiceStatus.takenBack;
    if (isValid && invoice.orders.some(({ no }) => no === orderNo)) {
      return { ...answer, data: invoiceOrderNo };
    }
  }
  return { ...answer, data: '' };
}
