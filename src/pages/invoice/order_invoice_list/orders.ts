import type { ApiResponse } from '#/api/client';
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
import { like, listIn, type Shape } from '#/utils/shape';

/** Which of the customer's orders a list shows. */
export const model = { canopen: 'CANOPEN', hadopen: 'HADOPEN', banopen: 'BANOPEN' } as const;
export type Model = (typeof model)[keyof typeof model];

export interface ListedOrder extends InvoiceOrderEntry {
  /** Of the department store. */
  goods?: { pictures: string[]; quantity: number };
}

/** By the parameter of the page's address. */
export const kinds = {
  order: requestType.teaOrder,
  mart: requestType.mart,
  giftCard: requestType.giftCard,
  memberCard: requestType.memberCard,
} as const;
type Kind = (typeof kinds)[keyof typeof kinds];

const soundOrder = like<InvoiceOrderEntry>({ no: '', shopName: '', createdAt: '' });
const soundCard = like<CardInvoiceOrder>({ orderNo: '', name: '', createdAt: '' });
const soundGoods = like<MartInvoiceOrder>({ orderNo: '', createdAt: '', itemInfoList: [{}] });

const cardOf = ({ orderId, name, orderNo, totalFee, createdAt }: CardInvoiceOrder) => ({
  id: orderId,
  shopName: name,
  no: orderNo,
  payment: totalFee,
  createdAt,
});

const goodsOf = (order: MartInvoiceOrder) => ({
  id: order.orderId,
  shopName: '',
  no: order.orderNo,
  payment: order.totalFee,
  createdAt: order.createdAt,
  goods: {
    pictures: order.itemInfoList.map(({ thumbnail }) => thumbnail),
    quantity: order.totalQuantity,
  },
});

type Ask<T> = (page: number, size: number) => Promise<ApiResponse<PageOf<T>>>;

const listed =
  <T>(ask: Ask<T>, sound: Shape<T>, read: (record: T) => ListedOrder): Ask<ListedOrder> =>
  async (page, size) => {
    const { data, ...answer } = await ask(page, size);
    const records = listIn(data?.records, sound)?.map(read);
    return { ...answer, data: data && records && { ...data, records } };
  };

const same = (order: InvoiceOrderEntry): ListedOrder => order;

function askFor(kind: Kind, which: Model): Ask<ListedOrder> {
  const drinks = {
    [model.canopen]: requestOrderList,
    [model.hadopen]: requestOrderInvoicedList,
    [model.banopen]: requestCannotInvoiceList,
  };
  const isInvoiced = which === model.hadopen;
  const paged =
    <T>(ask: (query: InvoicePageQuery) => Promise<ApiResponse<PageOf<T>>>): Ask<T> =>
    (current, size) =>
      ask({ current, size, isInvoiced });
  switch (kind) {
    case requestType.mart:
      return listed(paged(requstMartList), soundGoods, goodsOf);
    case requestType.giftCard:
      return listed(paged(requestGiftCardList), soundCard, cardOf);
    case requestType.memberCard:
      return listed(paged(requestMemberCardList), soundCard, cardOf);
    default:
      return listed((page, size) => drinks[which]({ page, size }), soundOrder, same);
  }
}

export const ordersToInvoice = (kind: Kind, which: Model) =>
  new PagedRecords<ListedOrder>(askFor(kind, which), ({ no }) => no);
