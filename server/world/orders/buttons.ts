import type { OrderButtonCode } from '../../../src/api/records/order';
import type { World } from '../world';
import type { Order } from './orders';
import type { TeaState } from './timeline';

const ofState: Record<TeaState, OrderButtonCode[]> = {
  WAIT_BUYER_PAY: ['cancel_order', 'pay_now'],
  BUYER_PAY: ['cancel_order'],
  WAIT_SELLER_SEND_GOODS: ['remind', 'rate_of_progress'],
  WAIT_BUYER_CONFIRM_GOODS: ['confirm'],
  DELIVERY_MAKE_COMPLETED: ['check_location'],
  DISPATCHING_GOODS: ['check_location'],
  TRADE_CLOSED: ['comment_on', 'invoice', 'buy_again'],
  CANCELED: ['buy_again'],
};

/** What the customer can do with drinks now. */
export const buttonsOf = (order: Order, state: TeaState, world: World): OrderButtonCode[] =>
  ofState[state].map((code) =>
    code === 'comment_on' && world.orderComments.has(order) ? 'view_comment' : code,
  );
