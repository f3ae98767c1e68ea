import {
  amountIn,
  orderEntryIn,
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
import { recordOf } from '#/utils/shape';
import { soundPages } from '../_invoice/soundPages';

/** Lists of orders: can be invoiced, are invoiced already, or can't be. */
export const model = { canopen: 'CANOPEN', hadopen: 'HADOPEN', banopen: 'BANOPEN' } as const;
export type Model = (typeof model)[keyof typeof model];

export interface ListedOrder extends InvoiceOrderEntry {
  /** Set for department store orders. */
  goods?: { pictures: string[]; quantity: number };
}

const kinds = {
  order: requestType.teaOrder,
  mart: requestType.mart,
  giftCard: requestType.giftCard,
  memberCard: requestType.memberCard,
} as const;
type Kind = (typeof kinds)[keyof typeof kinds];

/** Kind of orders for the page's `type` parameter. */
export const kindBy = (type = '') =>
  Object.hasOwn(kinds, type) ? kinds[type as keyof typeof kinds] : requestType.teaOrder;

const cardIn = recordOf<CardInvoiceOrder>(
  { orderNo: '', name: '', totalFee: amountIn, createdAt: '' },
  'orderNo',
);
const goodsIn = recordOf<MartInvoiceOrder>(
  {
    orderNo: '',
    totalFee: amountIn,
    createdAt: '',
    totalQuantity: 0,
    itemInfoList: [{ thumbnail: '' }],
  },
  'orderNo',
);

function readCard(sent: unknown): ListedOrder | undefined {
  const card = cardIn(sent);
  if (!card) return undefined;
  const { name: shopName, orderNo: no, totalFee: payment, createdAt } = card;
  return { shopName, no, payment, createdAt };
}

function readGoods(sent: unknown): ListedOrder | undefined {
  const order = goodsIn(sent);
  if (!order) return undefined;
  const { orderNo: no, totalFee: payment, createdAt, totalQuantity: quantity } = order;
  const pictures = order.itemInfoList.map(({ thumbnail }) => thumbnail);
  return { shopName: '', no, payment, createdAt, goods: { pictures, quantity } };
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
    return soundPages((page, size) => drinks[which]({ page, size }), orderEntryIn);
  }
  const [ask, read] = others[kind];
  const isInvoiced = which === model.hadopen;
  return soundPages((current, size) => ask({ current, size, isInvoiced }), read);
}

export const ordersToInvoice = (kind: Kind, which: Model) =>
  new PagedRecords<ListedOrder>(pagesOf(kind, which), ({ no }) => no);
