import type { MallLine } from '../mall/prices';
import type { MallPart } from '../orders/mallPart';
import { sumOf } from '../sums';

/**
 * Amount paid for one line of goods, in fen: its share of the price after all discounts. Shares are
 * rounded so that those of all lines add up to that price.
 */
export function worthOf({ lines, bill, payment }: MallPart, line: MallLine) {
  const paidUpTo = (count: number) => {
    const worth = sumOf(lines.slice(0, count), ({ price, quantity }) => price * quantity);
    return Math.round((worth * (payment - bill.shipping)) / bill.goods);
  };
  const index = lines.indexOf(line);
  return paidUpTo(index + 1) - paidUpTo(index);
}
