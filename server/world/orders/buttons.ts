import type { OrderButtonCode } from '#/api/records/order';
import { isUnderWay } from '../refunds/refund';
import type { World } from '../world';
import { pickupButtons } from './counter';
import type { Order } from './order';
import type { TeaState } from './timeline';

const ofState: Record<TeaState, OrderButtonCode[]> = {
  WAIT_BUYER_PAY: ['cancel_order', 'pay_now'],
  BUYER_PAY: ['cancel_order'],
  WAIT_SELLER_SEND_GOODS: ['remind'],
  WAIT_BUYER_CONFIRM_GOODS: [],
  DELIVERY_MAKE_COMPLETED: ['check_location'],
  DISPATCHING_GOODS: ['check_location'],
  TRADE_CLOSED: ['comment_on', 'invoice', 'buy_again'],
  CANCELED: ['buy_again'],
};

/** Buttons that the order's page shows for drinks. */
export function buttonsOf(order: Order, state: TeaState, world: World): OrderButtonCode[] {
  const { refunds, orderComments, orders, invoices } = world;
  const refund = refunds.stateOf(order);
  if (refund === 'REFUNDED') return ['refund_detail', 'buy_again'];
  const isAsked = refund !== 'NO_REFUND' && refund !== 'CANCEL';
  // During a refund the page shows the refund's state, so the progress needs its own button.
  const isMakingUnseen = isUnderWay(refunds.of(order)) && state === 'WAIT_SELLER_SEND_GOODS';
  // An order that can be cancelled needs no refund request: its money comes back at once.
  const canCancel = orders.canCancel(order);
  const canAsk = !canCancel && refunds.isPossible(order);
  return [
    ...(canAsk ? (['apply_refund'] as const) : []),
    ...(isAsked ? (['refund_detail'] as const) : []),
    ...pickupButtons(order.tea, state),
    ...(isMakingUnseen ? (['rate_of_progress'] as const) : []),
    ...ofState[state]
      .filter((code) => code !== 'invoice' || invoices.canBeHadFor(order))
      .filter((code) => code !== 'cancel_order' || canCancel)
      .map((code) => (code === 'comment_on' && orderComments.has(order) ? 'view_comment' : code)),
  ];
}

const underWay: TeaState[] = [
  'WAIT_SELLER_SEND_GOODS',
  'DELIVERY_MAKE_COMPLETED',
  'DISPATCHING_GOODS',
];

/** 1: the shop can be reminded, 2: it has been reminded, 0: there is nothing to remind it of. */
export const reminderOf = (isHurried: boolean, state: TeaState) =>
  underWay.includes(state) ? (isHurried ? 2 : 1) : 0;
