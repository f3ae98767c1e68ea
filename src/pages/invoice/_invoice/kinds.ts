import { requestType } from '#/api/records/invoice';

const names = {
  [requestType.teaOrder]: 'invoice_tea_order',
  [requestType.meiOrder]: 'invoice_met_order',
  [requestType.mart]: 'invoice_mart_order',
  [requestType.giftCard]: 'invoice_li_order',
  [requestType.memberCard]: 'invoice_member_order',
} as const;

/** Key of the text for the kind of orders on an invoice. */
export const kindOf = (invoiceOrderType: number) =>
  names[invoiceOrderType as keyof typeof names] ?? names[requestType.teaOrder];
