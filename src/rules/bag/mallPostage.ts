import type { MallSaleStrategy } from '#/api/records/mall';
import { pieceFenOf, unitsOf } from './prices';
import type { MallShoppingBagItem } from './records';

/** Value in fen at the highest discount, which may take an order below the sum for free postage. */
const leastWorth = (item: MallShoppingBagItem) => {
  const rates = (item.activities?.martDiscountActivityRules ?? []).map(({ discount }) => discount);
  return pieceFenOf(item) * item.quantity * Math.min(1, ...rates);
};

/** Whether the server will certainly charge no postage. */
export function isSentFree(
  goods: readonly MallShoppingBagItem[],
  strategies: Readonly<Record<string, MallSaleStrategy>>,
) {
  const worth = goods.reduce((sum, item) => sum + leastWorth(item), 0);
  return goods.every(({ itemNo }) => {
    const { type, freeShipNum = 0, freeShipMoney = 0 } = strategies[itemNo]?.freeShipConfig ?? {};
    if (type === undefined) return false;
    return (type === 1 || unitsOf(goods) >= freeShipNum) && (type === 0 || worth >= freeShipMoney);
  });
}
