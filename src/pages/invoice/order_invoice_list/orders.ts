import { readAs } from '#/api/client';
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
  type InvoicePageQuery,
  type MartInvoiceOrder,
  requestType,
} from '#/api/records/invoice';
import type { PageOf } from '#/api/records/page';
import { PagedRecords } from '#/kit/PagedRecords';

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

const ordersBy = <T>(toOrder: (record: T) => ListedOrder) =>
  readAs(({ records, ...page }: PageOf<T>) => ({ ...page, records: records.map(toOrder) }));

const ordersOfCards = ordersBy<CardInvoiceOrder>(
  ({ orderNo: no, totalFee: payment, name, createdAt }) => ({
    no,
    payment,
    createdAt,
    shopName: name,
  }),
);

const ordersOfGoods = ordersBy<MartInvoiceOrder>(
  ({ orderNo: no, totalFee: payment, ...order }) => ({
    no,
    payment,
    createdAt: order.createdAt,
    shopName: '',
    goods: {
      pictures: order.itemInfoList.map(({ thumbnail }) => thumbnail),
      quantity: order.totalQuantity,
    },
  }),
);

const drinks = {
  [model.canopen]: requestOrderList,
  [model.hadopen]: requestOrderInvoicedList,
  [model.banopen]: requestCannotInvoiceList,
};

const others = {
  [requestType.mart]: (query: InvoicePageQuery) => requstMartList(query).then(ordersOfGoods),
  [requestType.giftCard]: (query: InvoicePageQuery) =>
    requestGiftCardList(query).then(ordersOfCards),
  [requestType.memberCard]: (query: InvoicePageQuery) =>
    requestMemberCardList(query).then(ordersOfCards),
};

export const ordersToInvoice = (kind: Kind, which: Model) =>
  new PagedRecords<ListedOrder>(
    (page, size) =>
      kind === requestType.teaOrder
        ? drinks[which]({ page, size })
        : others[kind]({ current: page, size, isInvoiced: which === model.hadopen }),
    ({ no }) => no,
  );
