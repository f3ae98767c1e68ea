import {
  requestCannotInvoiceList,
  requestGiftCardList,
  requestMemberCardList,
  requestOrderInvoicedList,
  requestOrderList,
  requstMartList,
} from '#/api/invoice';
import {
  type CardInvoiceOrder,
  type InvoiceOrderEntry,
  type MartInvoiceOrder,
  requestType,
} from '#/api/records/invoice';
import { PagedRecords } from '#/kit/PagedRecords';
import { like } from '#/utils/shape';
import { soundPages } from '../_invoice/soundPages';

/** Which of the customer's orders a list shows. */
export const model = { canopen: 'CANOPEN', hadopen: 'HADOPEN', banopen: 'BANOPEN' } as const;
export type Model = (typeof model)[keyof typeof model];

export interface ListedOrder extends InvoiceOrderEntry {
  /** Of the department store. */
  goods?: { pictures: string[]; quantity: number };
}

const kinds = {
  order: requestType.teaOrder,
  mart: requestType.mart,
  giftCard: requestType.giftCard,
  memberCard: requestType.memberCard,
} as const;
type Kind = (typeof kinds)[keyof typeof kinds];

/** By the parameter of the page's address. */
export const kindBy = (type = '') =>
  Object.hasOwn(kinds, type) ? kinds[type as keyof typeof kinds] : requestType.teaOrder;

const soundOrder = like<ListedOrder>({ no: '', shopName: '', createdAt: '' });
const soundCard = like<CardInvoiceOrder>({ orderNo: '', name: '', createdAt: '' });
const soundGoods = like<MartInvoiceOrder>({ orderNo: '', createdAt: '', itemInfoList: [{}] });

function readCard(sent: unknown): ListedOrder | undefined {
  const card = soundCard(sent);
  if (!card) return undefined;
  const { orderId: id, name: shopName, orderNo: no, totalFee: payment, createdAt } = card;
  return { id, shopName, no, payment, createdAt };
}

function readGoods(sent: unknown): ListedOrder | undefined {
  const order = soundGoods(sent);
  if (!order) return undefined;
  const { orderId: id, orderNo: no, totalFee: payment, createdAt, totalQuantity: quantity } = order;
  const pictures = order.itemInfoList.map(({ thumbnail }) => thumbnail);
  return { id, shopName: '', no, payment, createdAt, goods: { pictures, quantity } };
}

const drinks = {
  [model.canopen]: requestOrderList,
  [model.hadopen]: requestOrderInvoicedList,
  [model.banopen]: requestCannotInvoiceList,
};

const others = {
  [requestType.mart]: [requstMartList, readGoods],
  [requestType.giftCard]: [requestGiftCardList, readCard],
  [requestType.memberCard]: [requestMemberCardList, readCard],
} as const;

function pagesOf(kind: Kind, which: Model) {
  if (kind === requestType.teaOrder) {
    return soundPages((page, size) => drinks[which]({ page, size }), soundOrder);
  }
  const [ask, read] = others[kind];
  const isInvoiced = which === model.hadopen;
  return soundPages((current, size) => ask({ current, size, isInvoiced }), read);
}

export const ordersToInvoice = (kind: Kind, which: Model) =>
  new PagedRecords<ListedOrder>(pagesOf(kind, which), ({ no }) => no);
