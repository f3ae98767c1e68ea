import type { Amount, MallOrderItem, MallOrderRecord, OrderRefund } from '#/api/records/order';
import { minus, plus, times } from '#/utils/decimalMath';
import { priceOfAll } from './priceLines';

type Priced = Pick<MallOrderItem, 'id' | 'payFee' | 'itemCount'>;

/** Whether the goods are still in the store. */
export const isUnsent = ({ status }: MallOrderItem) =>
  status === 'BUYER_PAY' || status === 'STORE_SURE_GOODS';

export const isRefunded = (refund?: OrderRefund) =>
  refund === 'REFUNDED' || refund === 'FULL_REFUND';

const priceOf = (items: readonly Priced[]) =>
  items.reduce((sum, item) => plus(sum, priceOfAll(item.payFee, item)), 0);

/**
 * What was paid for the item at `index` after all reductions. Shares are rounded so that those of
 * all items add up to what was paid.
 */
function shareOf(index: number, order: MallOrderRecord) {
  const { orderItemDOList: items, payment, logisticsFee = 0 } = order;
  const paid = minus(payment, logisticsFee);
  const paidUpTo = (count: number) =>
    Math.round(times(priceOf(items.slice(0, count)), paid, 100) / priceOf(items)) / 100;
  return minus(paidUpTo(index + 1), paidUpTo(index));
}

export interface GoodsRefund {
  amount: number;
  /** The item's share of the order's reductions. */
  off: number;
  shipping: number;
}

/**
 * What the refund of an item consists of: its price, less `off`, plus `shipping`. Without `amount`,
 * what the customer can expect. The shipping fee belongs to the last item of an order that is
 * refunded before anything was sent. Undefined if the order doesn't explain the amount.
 */
export function goodsRefund(
  item: Priced,
  order: MallOrderRecord,
  amount?: Amount,
): GoodsRefund | undefined {
  const { orderItemDOList: items, payment, logisticsFee = 0 } = order;
  const index = items.findIndex(({ id }) => id === item.id);
  const ordered = items[index];
  if (!ordered || !Number(ordered.payFee) || !Number(payment)) return undefined;
  const share = shareOf(index, order);
  const isLast = items.every((other) => other === ordered || isRefunded(other.refund_status));
  const expected = isLast && isUnsent(ordered) ? plus(share, logisticsFee) : share;
  const whole = Number(amount ?? expected);
  const shipping = whole - share > Number(logisticsFee) / 2 ? Number(logisticsFee) : 0;
  const off = minus(plus(priceOfAll(item.payFee, item), shipping), whole);
  return off >= 0 ? { amount: whole, off, shipping } : undefined;
}
