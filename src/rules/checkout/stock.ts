import { isProduct, type TeaBagItem } from '../bag/records';

/** Pieces that can still be booked for a day, by SKU. */
type BookableStock = ReadonlyMap<number, number>;

/** Names of products that can't be booked for the day, or not in this quantity; null if all can. */
export function stockProblem(items: readonly TeaBagItem[], stock: BookableStock) {
  const wanted = new Map<number, { name: string; pieces: number }>();
  for (const item of items) {
    const units = isProduct(item)
      ? [item]
      : item.items.map((part) => ({ ...part, quantity: part.quantity * item.quantity }));
    for (const { skuId, name, quantity, isNowMaking } of units) {
      // Products made to order never run out.
      if (isNowMaking !== 0) continue;
      wanted.set(skuId, { name, pieces: (wanted.get(skuId)?.pieces ?? 0) + quantity });
    }
  }
  const products = [...wanted];
  const unsupported = products.filter(([sku]) => !stock.has(sku));
  const short = products.filter(([sku, { pieces }]) => (stock.get(sku) ?? 0) < pieces);
  if (!short.length) return null;
  const isUnsupported = unsupported.length > 0;
  return {
    isUnsupported,
    names: (isUnsupported ? unsupported : short).map(([, { name }]) => name),
  };
}
