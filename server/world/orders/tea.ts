import type { DeliveryAddress } from '#/api/records/address';
import type { TeaOrderForm } from '#/api/records/checkout';
import type { Feedback } from '#/api/records/order';
import type { MemberCall } from '../../routes';
import type { Wording } from '../../wording';
import type { Reader } from '../menu/menus';
import { activitiesOf, orderActivitiesOf } from '../menu/offers';
import type { Region } from '../menu/prices';
import { readerAt } from '../menu/reader';
import type { World } from '../world';
import {
  type Bill,
  billOf,
  deliveryFee,
  freeCups,
  packingFee,
  type TaxLine,
  taxesOf,
} from './bill';
import { checkOffers, checkShop, checkSize, checkSlot, checkStock, wantedTime } from './checks';
import { checkTotal } from './comparison';
import { cents, delivery, type Line, productLine, setLine, Unsold } from './lines';
import { freshCups, kitchenTime } from './queue';
import { refusals } from './refusals';
import type { TeaStep } from './timeline';

/** The customer who asks, with what is needed to answer in their language and time zone. */
export type Asker = Pick<
  MemberCall,
  'world' | 'customer' | 'say' | 'localTime' | 'language' | 'origin'
>;

export interface TeaPart {
  form: TeaOrderForm;
  region: Region;
  lines: Line[];
  bill: Bill;
  taxes: TaxLine[];
  coupons: { id: number; name: Wording; type: number }[];
  address?: DeliveryAddress;
  /** Day from whose stock the drinks are taken, "YYYY-MM-DD". */
  day: string;
  /** Minutes until the drinks are made, including the queue. */
  making: number;
  /** Queue ahead of the order. `share` is its part of the time in `making`. */
  ahead: { cups: number; orders: number; share: number };
  wantedAt?: number;
  /** Empty until the order is paid. */
  course: TeaStep[];
  /** When the customer was told to expect the drinks. */
  promisedAt?: number;
  isHurried?: boolean;
  feedback?: Feedback;
}

function linesOf(world: World, reader: Reader, form: TeaOrderForm): Line[] {
  const { menus } = world;
  const terms = { way: form.is_takeaway, hasCoupon: !!form.coupon_library_id };
  try {
    return [
      ...form.set_products.map((set) => setLine(menus, reader, set, terms)),
      ...form.products.map((product) => productLine(menus, reader, product, terms)),
    ];
  } catch (error) {
    if (error instanceof Unsold) throw refusals.gone();
    throw error;
  }
}

const couponIds = ({ coupon_library_id = '' }: TeaOrderForm) =>
  coupon_library_id.split(',').filter(Boolean).map(Number);

/** Orders with a priority coupon are made before all others. */
export const hasPriority = (coupons: readonly { type: number }[]) =>
  coupons.some(({ type }) => type >= 4);

function couponsOf(
  { world, customer }: Asker,
  form: TeaOrderForm,
  lines: readonly Line[],
  fees: { packing: number; delivery: number },
) {
  const ids = couponIds(form);
  if (!ids.length) return [];
  return world.coupons.discountsOf(customer, ids, {
    appId: 100001,
    shopId: form.shop_id,
    isTake: form.is_takeaway,
    items: lines
      .filter(({ set }) => !set)
      .map(({ pieces: [piece], quantity }) => ({
        product_id: piece?.id ?? 0,
        price: Number(piece?.sku.price),
        quantity,
      })),
    boxFee: fees.packing / 100,
    deliveryFee: fees.delivery / 100,
  });
}

/** Checks an order form against the shop's records and prices it. Throws if they differ. */
export function teaPart(asker: Asker, form: TeaOrderForm): TeaPart {
  const { world, customer, say } = asker;
  const isDelivered = form.is_takeaway === delivery;
  const address = isDelivered ? world.addresses.find(customer, form.address_id) : undefined;
  if (isDelivered && !address) throw refusals.outOfReach();
  const location = address && `${address.longitude},${address.latitude}`;
  const reader = readerAt(asker, form.shop_id, location);
  if (!reader) throw refusals.noShop();

  const { shop } = reader;
  if (form.spell_unique_id && !world.parties.agreesWith(customer, form)) {
    throw refusals.partyChanged();
  }
  const now = world.clock.now();
  const lines = linesOf(world, reader, form);
  if (!lines.length) throw refusals.gone();
  checkShop(shop, form, lines);
  checkSize(shop, form, lines);
  checkSlot(world.menus, reader, form, lines, now);
  const day = form.pickup_time_period.slice(0, 10) || world.menus.today;
  checkStock(world.menus, shop.id, lines, day);
  checkOffers(world.menus, reader, form, lines);

  const fees = {
    packing: form.box_fee ? packingFee(shop, form.is_takeaway, lines) : 0,
    delivery: isDelivered
      ? deliveryFee(shop, lines, activitiesOf(shop, say), customer.record.star_level)
      : 0,
  };
  const coupons = couponsOf(asker, form, lines, fees);
  const free = coupons.length
    ? undefined
    : freeCups(lines, form.is_takeaway, orderActivitiesOf(shop.id, say));
  const bill = billOf(lines, {
    ...fees,
    coupons: coupons.map(({ discount }) => cents(discount)),
    free,
  });
  checkTotal(world, form, lines, bill);
  const { ahead, first, own } = kitchenTime(world, shop, freshCups(lines));
  const isFirst = hasPriority(coupons.map(({ coupon }) => coupon.terms));
  return {
    form,
    region: shop.region_code,
    lines,
    bill,
    taxes: shop.region_code === 'JP' ? taxesOf(lines, bill) : [],
    coupons: coupons.map(({ coupon: { id, terms } }) => ({
      id,
      name: terms.name,
      type: terms.type,
    })),
    address,
    day,
    making: isFirst ? own : first + own,
    ahead: isFirst ? { cups: 0, orders: 0, share: 0 } : { ...ahead, share: first / (first + own) },
    wantedAt: wantedTime(shop, form.pickup_time_period),
    course: [],
  };
}
