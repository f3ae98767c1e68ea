import type { TeaOrderForm } from '#/api/records/checkout';
import type { Customer } from '../customers';
import { readerAt } from '../menu/reader';
import type { World } from '../world';
import { billOf } from './bill';
import { productLine } from './lines';
import type { Order } from './order';
import type { TeaPart } from './tea';
import { day, minute, teaCourse } from './timeline';

const mainShop = 1;
/** Ids of SKUs. */
const drinks = [10411, 10111, 10421, 10121, 10131, 10011, 10431];

function formOf(products: TeaOrderForm['products'], client: number): TeaOrderForm {
  return {
    client,
    include: '',
    shop_id: mainShop,
    spell_unique_id: null,
    predict_time: 0,
    predict_cups: 0,
    predict_orders: 0,
    efficiency: 0,
    efficiency_time: 0,
    shop_limit_time: 0,
    pickup_time_period: '',
    period_id: null,
    phone: '',
    remarks: '',
    is_takeaway: 0,
    box_fee: 0,
    total_fee: 0,
    products,
    set_products: [],
  };
}

/** A past order, before it gets its id and number. */
export type PastOrder = Omit<Order, 'id' | 'no'>;

interface Visit {
  at: number;
  /** Number of different drinks. `number` decides which ones. */
  kinds: number;
  number: number;
  isCanceled?: boolean;
  /** App in which the order was placed, as numbered in order forms; 2 is this one. */
  client?: number;
}

function pastOrder(world: World, customer: Customer, visit: Visit): PastOrder {
  const { at, kinds, number, isCanceled = false, client = 2 } = visit;
  const language = 'zh-CN';
  const asker = {
    world,
    customer,
    language,
    origin: '',
    say: (text) => text[language],
  } as const satisfies Parameters<typeof readerAt>[0];
  const reader = readerAt(asker, mainShop);
  if (!reader) throw new Error('The main shop is gone');
  const products = Array.from({ length: kinds }, (_, index) => ({
    sku_id: drinks[(number + index) % drinks.length] ?? 0,
    quantity: 1 + ((number + index) % 2),
    attribute_ids: [],
    material_ids: [],
  }));
  const lines = products.map((product) =>
    productLine(world.menus, reader, product, { way: 0, hasCoupon: false }),
  );
  const bill = billOf(lines, { packing: 0, delivery: 0, coupons: [] });
  const region = reader.shop.region_code;
  const making = 6;
  const tea: TeaPart = {
    form: formOf(products, client),
    region,
    lines,
    bill,
    taxes: [],
    coupons: [],
    day: new Date(at).toISOString().slice(0, 10),
    making,
    ahead: { cups: 0, orders: 0, share: 0 },
    course: isCanceled ? [] : teaCourse({ paidAt: at, making, isDelivered: false }),
  };
  return {
    customer,
    language,
    createdAt: at,
    ...(isCanceled ? { canceledAt: at + minute } : { paidAt: at }),
    region,
    tea,
    payment: bill.payment,
    gift: 0,
    cash: 0,
    channel: isCanceled ? 0 : bill.payment,
  };
}

/** One order for each of the last `count` days. Some are cancelled. */
export function dailyOrders(world: World, customer: Customer, count: number): PastOrder[] {
  const today = world.clock.now();
  return Array.from({ length: count }, (_, number) =>
    pastOrder(world, customer, {
      at: today - (count - number) * day,
      kinds: 1 + (number % 6),
      number,
      isCanceled: number % 9 === 4,
    }),
  );
}

/** Two drinks that were bought at the shop's till six hours ago. */
export const tillOrder = (world: World, customer: Customer, receipt: string): PastOrder =>
  pastOrder(world, customer, {
    at: world.clock.now() - day / 4,
    kinds: 2,
    number: Number(receipt) % drinks.length,
    client: 0,
  });
