import type { DeliveryAddress } from '../../../src/api/records/address';
import type { TeaOrderForm } from '../../../src/api/records/checkout';
import type { MemberCall } from '../../routes';
import type { Wording } from '../../wording';
import type { Reader } from '../menu/menus';
import { activitiesOf, orderActivitiesOf } from '../menu/offers';
import type { Region } from '../menu/prices';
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
import { cents, delivery, type Line, productLine, setLine, Unsold } from './lines';
import { estimate } from './queue';
import { refusals } from './refusals';
import type { TeaStep } from './timeline';

/** Who asks, and how the answer is to be told. */
export type Asker = Pick<MemberCall, 'customer' | 'say' | 'language' | 'origin'>;

/** The drinks of an order. */
export interface TeaPart {
  form: TeaOrderForm;
  region: Region;
  lines: Line[];
  bill: Bill;
  taxes: TaxLine[];
  coupons: { id: number; name: Wording; type: number }[];
  address?: DeliveryAddress;
  /** From whose shelves it comes, "YYYY-MM-DD". */
  day: string;
  /** Minutes. */
  making: number;
  wantedAt?: number;
  /** Empty until it is paid. */
  course: TeaStep[];
  isHurried?: boolean;
}

export function readerAt(
  world: World,
  { customer, say, language, origin }: Asker,
  shopId: number,
  location?: string,
): Reader | undefined {
  const shop = world.shops.find(shopId, { say, customer, location });
  return shop && { shop, say, language, customer, cdn: `${origin}/zlv-static/v1` };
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

/** What the chosen coupons take off. */
function couponsOf(
  world: World,
  { customer }: Asker,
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

/** The shop's own computation, and the app's beside it where they differ. */
function checkTotal(
  world: World,
  form: TeaOrderForm,
  { bill, lines }: Pick<TeaPart, 'bill' | 'lines'>,
) {
  const asked = {
    packing: cents(form.box_fee),
    delivery: cents(form.deliveryFee),
    total: cents(form.total_fee) + cents(form.box_fee) + cents(form.deliveryFee),
  };
  const isFeeRight = asked.delivery === bill.delivery;
  if (isFeeRight && asked.packing === bill.packing && asked.total === bill.payment) return;
  const row = (name: string, ...amounts: (number | string)[]) =>
    `  ${name.padEnd(10)}${amounts.map((amount) => String(typeof amount === 'number' ? amount / 100 : amount).padStart(9)).join('')}`;
  world.tell(
    [
      `An order at shop ${form.shop_id} was refused: its amounts differ`,
      row('', 'app', 'shop'),
      row(
        'goods',
        asked.total - asked.packing - asked.delivery,
        bill.payment - bill.packing - bill.delivery,
      ),
      row('packing', asked.packing, bill.packing),
      row('delivery', asked.delivery, bill.delivery),
      row('total', asked.total, bill.payment),
      '  by the shop:',
      ...lines.map(
        ({ name, quantity, listed, reduced, offer }) =>
          `    ${quantity} × ${name}: ${listed / 100}${reduced === undefined ? '' : `, ${offer ?? 'set'} ${reduced / 100}`}`,
      ),
      ...bill.coupons.map((off) => `    coupon: -${off / 100}`),
      ...(bill.free ? [`    ${bill.free.name}: -${bill.free.amount / 100}`] : []),
    ].join('\n'),
  );
  throw isFeeRight ? refusals.totalDiffers() : refusals.feeDiffers();
}

/** Reads a form against the shop's own records; refused where the two don't agree. */
export function teaPart(world: World, asker: Asker, form: TeaOrderForm): TeaPart {
  const { customer, say } = asker;
  const isDelivered = form.is_takeaway === delivery;
  const address = isDelivered ? world.addresses.find(customer, form.address_id) : undefined;
  if (isDelivered && !address) throw refusals.outOfReach();
  const location = address && `${address.longitude},${address.latitude}`;
  const reader = readerAt(world, asker, form.shop_id, location);
  if (!reader) throw refusals.noShop();

  const { shop } = reader;
  const party = form.spell_unique_id ? world.parties.byId(form.spell_unique_id) : undefined;
  if (form.spell_unique_id && (party?.master !== customer || party.shopId !== shop.id)) {
    throw refusals.partyOver();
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
  const coupons = couponsOf(world, asker, form, lines, fees);
  const free = coupons.length
    ? undefined
    : freeCups(lines, form.is_takeaway, orderActivitiesOf(shop.id, say));
  const bill = billOf(lines, {
    ...fees,
    coupons: coupons.map(({ discount }) => cents(discount)),
    free,
  });
  checkTotal(world, form, { bill, lines });
  const { mins } = estimate(world, shop, lines);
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
    making: mins,
    wantedAt: wantedTime(shop, form.pickup_time_period),
    course: [],
  };
}
