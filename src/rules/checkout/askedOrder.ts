import type { CombinedOrder } from '#/api/records/checkout';
import type { OrderRecord } from '#/api/records/order';
import { plus } from '#/utils/decimalMath';
import { getDateObject } from '#/utils/timeUtils';

/** Identifies an order whose number is unknown because the response was lost. */
export interface AskedOrder {
  sign: string;
  /** Time of the request by the server's clock. */
  at: number;
  /** Numbers of the earlier orders; used if the server's time can't be read. */
  before?: string[];
  /** Numbers of earlier orders that the app had made. The same goods may have been ordered just before. */
  known?: string[];
}

interface Piece {
  id: unknown;
  quantity?: number;
}

const sign = (shop: unknown, pieces: Piece[], total: number) =>
  [shop ?? 0, total, ...pieces.map(({ id, quantity }) => `${id}x${quantity ?? 1}`).sort()].join();

/** Describes an order by its shop, goods and total, which lists of orders also contain. */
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
  const { items, set_items, storeItems } = record;
  const pieces: Piece[] = [
    ...items.map(({ sku_id: id, quantity }) => ({ id, quantity })),
    ...set_items.flatMap(({ items: parts, quantity }) =>
      parts.map(({ sku_id: id }) => ({ id, quantity })),
    ),
    ...storeItems.map(({ sku_id, itemId, quantity }) => ({ id: sku_id ?? itemId, quantity })),
  ];
  // Some lists only have pictures of the goods.
  const isTold = pieces.every(({ id }) => id !== undefined);
  return sign(orderType === 'goods' ? 0 : shop?.id, isTold ? pieces : [], Number(payment));
}

/**
 * Milliseconds that an order may be older or newer than its request: the servers' clocks differ
 * slightly, and creating an order can take a while.
 */
export const early = 10_000;
export const late = 120_000;
const hour = 3_600_000;

/** Lists write times without their zone, which may be the phone's or the server's: whole hours don't count. */
function isOfThen({ no, created_at }: OrderRecord, asked: AskedOrder) {
  if (asked.known?.includes(no)) return false;
  if (asked.before) return !asked.before.includes(no);
  const passed = getDateObject(created_at).getTime() - asked.at + early;
  return ((passed % hour) + hour) % hour < early + late;
}

export const findAsked = (records: readonly OrderRecord[], asked: AskedOrder) =>
  records.find(
    (record) => `${asked.sign},`.startsWith(`${signOfRecord(record)},`) && isOfThen(record, asked),
  );
