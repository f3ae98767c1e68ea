import type { OrderRecord } from '#/api/records/order';
import { orderTexts } from '#/texts/order';
import { drinksStatus, isOver, type OrderStateVO, parcelStatus } from './orderState';
import { type TextOf, text } from './texts';

interface CardStatus {
  status: TextOf;
  /** Refund of a part of the order. The status is then that of the rest. */
  refund?: TextOf;
}

const partly: TextOf = () => orderTexts.partlyRefunded;

/** Status on the card of an order. */
export function cardStatus(order: OrderRecord, state: OrderStateVO): CardStatus {
  const { orderType, refund_status } = order;
  const { status, statusType, own } = state;
  const refund = refund_status === 'PARTIAL_REFUND' ? partly : undefined;
  const parcel = parcelStatus(order);
  if (orderType === 'S') return { status: (refund && parcel) ?? status, refund };
  if (orderType !== 'M') return { status };
  const drinks = statusType && drinksStatus[statusType];
  if (!drinks) return { status, refund };
  if (own) return { status: own.status, refund: drinks };
  const areDrinksOver = statusType === 'FULL_REFUND' || isOver(order);
  // CANCELED may mean the drinks alone.
  const isUnknown = !parcel || order.status === 'CANCELED';
  if (!areDrinksOver || isUnknown) return { status };
  const isAllBack = refund_status === 'REFUNDED' && order.status === 'TRADE_CLOSED';
  return isAllBack ? { status: text('take_refunded_text') } : { status: parcel, refund: drinks };
}
