import type { CombinedOrder } from '#/api/records/checkout';
import type { OrderRecord } from '#/api/records/order';
import { serverTime } from '#/api/serverTime';
import { plus } from '#/utils/decimalMath';
import { getDateObject } from '#/utils/timeUtils';

/** What an order is known by whose number the app hasn't heard. */
export interface AskedOrder {
  sign: string;
  /** By the server's clock. */
  at?: number;
  /** By the phone's, as earlier versions of the app have stored it. */
  askedAt?: number;
  /** Numbers of the orders that there were before, where the server's time can't be read. */
  before?: string[];
}

/** When it was asked for, by the server's clock. */
export const momentOf = ({ at, askedAt = 0 }: AskedOrder) => at ?? serverTime(askedAt);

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

/** The clocks of two servers differ a little, and the one that makes orders may have taken its time. */
const early = 10_000;
const late = 120_000;

function isOfThen({ no, created_at }: OrderRecord, asked: AskedOrder) {
  if (asked.before) return !asked.before.includes(no);
  const passed = getDateObject(created_at).getTime() - momentOf(asked);
  return passed > -early && passed < late;
}

/** The order that was made for what was asked then. */
export const findAsked = (records: readonly OrderRecord[], asked: AskedOrder) =>
  records.find(
    (record) => `${asked.sign},`.startsWith(`${signOfRecord(record)},`) && isOfThen(record, asked),
  );
