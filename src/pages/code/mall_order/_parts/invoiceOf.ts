import { requestLogDetail, requestLogList } from '#/api/invoice';
import { InvoiceStatus, requestType } from '#/api/records/invoice';
import type { MallOrderRecord } from '#/api/records/order';
import { getDateObject } from '#/utils/timeUtils';

/**
 * Finds the number of the invoice that includes goods of an order, or an empty text. The order
 * itself doesn't say whether it has one.
 */
export async function invoiceOf({ no: orderNo, orderTime }: MallOrderRecord) {
  const answer = await requestLogList({ size: 50 });
  const records = (answer.code === 0 && answer.data?.records) || [];
  const ordered = getDateObject(orderTime);
  for (const { invoiceOrderNo, invoiceOrderType, createdAt } of records) {
    const isEarlier = getDateObject(createdAt) < ordered;
    if (isEarlier || invoiceOrderType !== requestType.mart) continue;
    const { code, data: invoice } = await requestLogDetail({ invoiceOrderNo });
    const isValid = code === 0 && invoice && invoice.status !== InvoiceStatus.takenBack;
    if (isValid && invoice.orders.some(({ no }) => no === orderNo)) {
      return { ...answer, data: invoiceOrderNo };
    }
  }
  return { ...answer, data: '' };
}
