import type { MallLine } from '../mall/prices';
import type { MallPart } from '../orders/mallPart';
import { sumOf } from '../sums';

/**
 * What was paid for one line of goods, in fen: its share of what the goods cost after every discount. The shares
 * of all lines add up to that, however they are rounded.
 */
export function worthOf({ lines, bill, payment }: MallPart, line: MallLine) {
  const paidUpTo = (count: number) => {
    const worth = sumOf(lines.slice(0, count), ({ price, quantity }) => price * quantity);
    return Math.round((worth * (payment - bill.shipping)) / bill.goods);
  };
  const index = lines.indexOf(line);
  return paidUpTo(index + 1) - paidUpTo(index);
}
