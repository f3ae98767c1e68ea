import type { OrderedProduct, OrderedSet } from '#/api/records/checkout';
import type { OrderItem, OrderRecord, OrderSet } from '#/api/records/order';
import type { PartyBill, PartyDrink, PartyShare } from '#/api/records/party';
import type { MemberCall } from '../routes';
import { words } from '../wording';
import type { Customer } from './customers';
import { delivery, type Line, unitPrice } from './orders/lines';
import { teaRecord } from './orders/records';
import type { TeaPart } from './orders/tea';
import { refusals } from './parties';
import { isRefunded } from './refunds/refund';
import { sumOf } from './sums';
import type { World } from './world';

const paidBack = words('已退款', '已退款', 'Refunded', '返金済み');

/** What one member of a group order gets and pays. Amounts are in hundredths. */
export interface Share {
  customer: Customer;
  drinks: { line: Line; quantity: number }[];
  /** Sums of the list prices, and of the prices after offers. */
  listed: number;
  reduced: number;
  packing: number;
  delivery: number;
  free: number;
  coupon: number;
  total: number;
}

/** Splits a sum in proportion to `parts`, in whole coins that add up to exactly `sum`. */
function split(sum: number, parts: readonly number[], coin = 1): number[] {
  const whole = sumOf(parts, (part) => part) || 1;
  const coins = sum / coin;
  const shares = parts.map((part) => Math.floor((coins * part) / whole));
  const missing = coins - sumOf(shares, (share) => share);
  const nearest = parts
    .map((part, index) => ({ index, rest: (coins * part) % whole }))
    .sort((one, other) => other.rest - one.rest)
    .slice(0, missing);
  const isRaised = (index: number) => nearest.some((share) => share.index === index);
  return shares.map((share, index) => (share + Number(isRaised(index))) * coin);
}

const sharedOf = ({ spell_users = [] }: OrderedProduct | OrderedSet, id?: number) =>
  sumOf(spell_users, ({ spell_user_id, spell_quantity }) =>
    id === undefined || spell_user_id === id ? spell_quantity : 0,
  );

/** The member's part of the order. Drinks that nobody has claimed go to the master. */
function shareOf({ form, lines }: TeaPart, customer: Customer, isMaster: boolean): Share {
  // Lines were made in this order: sets first, then products.
  const drinks = [...form.set_products, ...form.products].flatMap((ordered, index) => {
    const line = lines[index];
    const unclaimed = isMaster ? ordered.quantity - sharedOf(ordered) : 0;
    const quantity = sharedOf(ordered, customer.record.id) + unclaimed;
    return line && quantity ? [{ line, quantity }] : [];
  });
  const listed = sumOf(drinks, ({ line, quantity }) => line.listed * quantity);
  const reduced = sumOf(drinks, ({ line, quantity }) => unitPrice(line) * quantity);
  const none = { packing: 0, delivery: 0, free: 0, coupon: 0 };
  return { customer, drinks, listed, reduced, ...none, total: reduced };
}

const packedOf = ({ drinks }: Share) =>
  sumOf(
    drinks,
    ({ line, quantity }) => quantity * line.pieces.filter((piece) => piece.has_box_fee).length,
  );

/**
 * Members pay for what they drink; the master comes first. The packing fee is split by number of
 * pieces, the delivery fee equally, and discounts in proportion to what each would have paid.
 */
export function sharesOf(part: TeaPart, members: readonly Customer[]): Share[] {
  const { bill, region } = part;
  const shares = members
    .map((customer, index) => shareOf(part, customer, index === 0))
    .filter(({ drinks }) => drinks.length);
  const divide = (
    name: 'packing' | 'delivery' | 'free' | 'coupon',
    sum: number,
    partOf: (share: Share) => number,
  ) => {
    const amounts = split(sum, shares.map(partOf), region === 'JP' ? 100 : 1);
    const isOff = name === 'free' || name === 'coupon';
    for (const [index, share] of shares.entries()) {
      share[name] = amounts[index] ?? 0;
      share.total += isOff ? -share[name] : share[name];
    }
  };
  divide('free', bill.free?.amount ?? 0, ({ reduced }) => reduced);
  divide('packing', bill.packing, packedOf);
  divide('delivery', bill.delivery, () => 1);
  // The coupon's value may be higher than the price, so the actual difference is split.
  const due = sumOf(shares, ({ total }) => total);
  divide('coupon', due - bill.payment, ({ total }) => total);
  return shares;
}

/** Finds the paid order of a group order. */
export function partyOrderOf(world: World, customer: Customer, id: string) {
  const party = world.parties.of(customer, id);
  const order = world.orders.byName(party.orderNo);
  if (!order?.tea || !order.paidAt) throw refusals.unknown();
  const members = party.members.map((member) => member.customer);
  return { party, order, members, shares: sharesOf(order.tea, members) };
}

const yuan = (hundredths: number) => hundredths / 100;

type OrderedTea = Pick<OrderRecord, 'items' | 'set_items'>;

type Told = Omit<PartyDrink, 'spellTotalFee' | 'spellQuantity'>;

const toldItem = ({ name = '', specifications, attributes, materials }: OrderItem): Told => ({
  name,
  specifications: (specifications ?? []).map(({ value = '' }) => ({ value })),
  attributes: (attributes ?? []).map(({ value = '' }) => ({ value })),
  materials: (materials ?? []).map((material) => ({ name: material.name ?? '' })),
});

const toldSet = ({ set_name = '', items }: OrderSet): Told => ({
  name: set_name,
  specifications: [],
  attributes: [],
  materials: items.map((item) => ({ name: item.name ?? '' })),
});

/** The order's lines in the reader's language, in the same order as `TeaPart.lines`. */
const toldLines = ({ set_items = [], items = [] }: OrderedTea): Told[] => [
  ...set_items.map(toldSet),
  ...items.map(toldItem),
];

function shareRecord(
  share: Share,
  reader: Customer,
  told: (line: Line) => Told,
): Omit<PartyShare, 'activity'> {
  const { customer, drinks, listed, reduced, free } = share;
  return {
    userName: customer.record.name,
    userImage: customer.record.avatar_url,
    isMine: customer === reader,
    totalFee: yuan(share.total),
    deliveryFee: yuan(share.delivery),
    boxFee: yuan(share.packing),
    couponFee: yuan(share.coupon),
    discountFee: yuan(listed - reduced + free),
    items: drinks.map(({ line, quantity }) => ({
      ...told(line),
      spellTotalFee: yuan(line.listed * quantity),
      spellQuantity: quantity,
    })),
  };
}

/** Offers that reduced single products. Set prices are listed with the order's other savings. */
function offersOf({ lines }: TeaPart, { items = [] }: OrderedTea) {
  const names = items.map(({ activity_name }) => activity_name);
  return lines
    .filter(({ set }) => !set)
    .flatMap((line, index) => {
      const off = (line.listed - unitPrice(line)) * line.quantity;
      return off ? [{ activity_name: names[index], discount_price: yuan(off) }] : [];
    });
}

/** The bill of a group order, as one of its members sees it. */
export function partyBill(call: MemberCall, id: string): PartyBill {
  const { world, customer } = call;
  const { party, order, members, shares } = partyOrderOf(world, customer, id);
  const part = order.tea as TeaPart;
  const record = teaRecord(order, call);
  const lines = toldLines(record);
  const told = (line: Line) => lines[part.lines.indexOf(line)] as Told;
  const sum = (amountOf: (share: Share) => number) => yuan(sumOf(shares, amountOf));
  const city = world.shops.find(party.shopId, call)?.city_code ?? '';
  const payment = yuan(part.bill.payment);
  // The bill says that the order was cancelled, so that nobody waits for drinks or pays the master.
  const isVoid = !!order.canceledAt || isRefunded(world.refunds.of(order));
  const refundOf = (discount_fee = 0) =>
    isVoid ? [{ type_num: 0, coupon_name: call.say(paidBack), discount_fee }] : [];
  const shareNow = (share: Share): PartyShare => {
    const record = shareRecord(share, customer, told);
    const { totalFee } = record;
    return { ...record, totalFee: isVoid ? 0 : totalFee, activity: refundOf(totalFee) };
  };
  return {
    no: order.no,
    payment: isVoid ? 0 : payment,
    deliveryFee: yuan(part.bill.delivery),
    boxFee: yuan(part.bill.packing),
    couponFee: sum(({ coupon }) => coupon),
    discountFee: sum(({ listed, reduced, free, coupon }) => listed - reduced + free + coupon),
    isTakeaway: part.form.is_takeaway === delivery,
    isMaster: members[0] === customer,
    cityCode: city,
    city_code: city,
    currency_type: record.currency_type,
    details: shares.map(shareNow),
    activity: [...(record.activity ?? []), ...refundOf(payment)],
    items: { data: offersOf(part, record) },
    createChannel: 'app',
    shareChannel: party.shareChannel,
    receiptBtnShow: false,
  };
}
