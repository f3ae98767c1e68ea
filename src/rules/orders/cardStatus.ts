import type { OrderRecord, OrderRefund } from '#/api/records/order';
import { orderTexts } from '#/texts/order';
import { isOver, type OrderStateVO, parcelStatus } from './orderState';
import { type TextOf, text } from './texts';

export interface CardStatus {
  /** State of what the customer still gets. Missing if only the refund is left to tell. */
  status?: TextOf;
  refund?: TextOf;
}

/** Refunds of goods while the rest of the order goes on. */
const goodsRefunds: Partial<Record<OrderRefund, TextOf>> = {
  REFUNDING: () => orderTexts.goodsRefunding,
  PARTIAL_REFUND: () => orderTexts.partlyRefunded,
};

/** Status on the card of an order. If a part is refunded, the rest has a status of its own. */
export function cardStatus(order: OrderRecord, state: OrderStateVO): CardStatus {
  const { orderType, status, refund_status } = order;
  const { statusType, own } = state;
  if (orderType === 'drinks') return { status: state.status };
  const isRefund = statusType === 'WAIT_EXAMINE' || statusType === 'FULL_REFUND';
  const parcel = parcelStatus(order);
  if (orderType === 'goods') {
    if (refund_status === 'PARTIAL_REFUND') {
      return { status: parcel, refund: goodsRefunds[refund_status] };
    }
    return isRefund ? { refund: state.status } : { status: state.status };
  }
  const refund = isRefund ? state.status : goodsRefunds[refund_status];
  const areDrinksOver = statusType === 'FULL_REFUND' || isOver(order);
  if (!areDrinksOver) return { status: isRefund ? own?.status : state.status, refund };
  if (refund_status === 'REFUNDED' && status === 'TRADE_CLOSED') {
    return { refund: text('take_refunded_text') };
  }
  if (!refund) return { status: parcel ?? state.status };
  // CANCELED may mean only what is refunded.
  return { status: status === 'CANCELED' ? undefined : parcel, refund };
}
