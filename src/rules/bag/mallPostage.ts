import type { MallSaleStrategy } from '#/api/records/mall';
import { unitsOf } from './prices';
import type { MallShoppingBagItem } from './records';

/** In fen, at the best price that an offer may bring: an offer can take an order below the free ones. */
const leastWorth = ({ sku, salePrice, quantity, activities }: MallShoppingBagItem) => {
  const rates = (activities?.martDiscountActivityRules ?? []).map(({ discount }) => discount);
  return (sku?.salePrice ?? salePrice) * quantity * Math.min(1, ...rates);
};

/** So much is ordered that the server sends it free of charge. */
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
