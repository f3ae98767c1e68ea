import type { CombinedOrder } from '#/api/records/checkout';
import type { OrderRecord } from '#/api/records/order';
import { plus } from '#/utils/decimalMath';
import { getDateObject } from '#/utils/timeUtils';

/** What an order is known by whose number the app hasn't heard. */
export interface AskedOrder {
  sign: string;
  /** By the phone's clock. */
  askedAt: number;
}

interface Goods {
  id: unknown;
  quantity?: number;
}

const sign = (shop: unknown, goods: Goods[], total: number) =>
  [shop ?? 0, total, ...goods.map(({ id, quantity }) => `${id}x${quantity ?? 1}`).sort()].join();

/** Its shop, its goods and its total, as the customer's lists of orders have them, too. */
export function signOf({ zolveaOrder: tea, shoppingMallOrder: mall }: CombinedOrder): string {
  const sets = tea?.set_products ?? [];
  return sign(
    tea?.shop_id,
    [
      ...(tea?.products ?? []).map(({ sku_id: id, quantity }) => ({ id, quantity })),
      ...sets.flatMap(({ items, quantity }) => items.map(({ sku_id: id }) => ({ id, quantity }))),
      ...(mall?.items ?? []).map(({ skuId, itemNo, quantity }) => ({
        id: skuId ?? itemNo,
        quantity,
      })),
    ],
    plus(tea?.total_fee, tea?.box_fee, tea?.deliveryFee, mall?.totalFee),
  );
}

function signOfRecord({ orderType, shop, payment = 0, ...record }: OrderRecord) {
  const { items = [], set_items = [], storeItems = [] } = record;
  const goods: Goods[] = [
    ...items.map(({ sku_id: id, quantity }) => ({ id, quantity })),
    ...set_items.flatMap(({ items: parts, quantity }) =>
      parts.map(({ sku_id: id }) => ({ id, quantity })),
    ),
    ...storeItems.map(({ sku_id, itemId, quantity }) => ({ id: sku_id ?? itemId, quantity })),
  ];
  // A list may have no more of them than their pictures.
  const isTold = goods.every(({ id }) => id !== undefined);
  return sign(orderType === 'S' ? 0 : shop?.id, isTold ? goods : [], Number(payment));
}

/** The phone's clock isn't the server's, which may also have taken its time. */
const early = 30_000;
const late = 120_000;

/** The order that was made for what was asked then. */
export const findAsked = (records: readonly OrderRecord[], { sign: wanted, askedAt }: AskedOrder) =>
  records.find((record) => {
    const passed = getDateObject(record.created_at).getTime() - askedAt;
    return `${wanted},`.startsWith(`${signOfRecord(record)},`) && passed > -early && passed < late;
  });
