import type {
  DeliveryActivity,
  MemberActivityRecord,
  OrderActivityRecord,
} from '#/api/records/activity';
import { deliveryShare } from '../customers';
import { toCoins, wholeYen } from '../menu/prices';
import type { Shop } from '../shops/places';
import { sumOf } from '../sums';
import { cents, delivery, type Line, piecesOf, unitPrice, type Way } from './lines';

const products = (lines: readonly Line[]) => lines.filter(({ set }) => !set);
const productIdOf = ({ pieces }: Line) => pieces[0]?.id ?? 0;

/** Fee for bags and boxes. */
export function packingFee({ box_fee_vo: fee }: Shop, way: Way, lines: readonly Line[]) {
  if (fee?.boxFeeStatus !== 1 || (way === delivery ? fee.go : fee.selfTake) !== 1) return 0;
  const packed = sumOf(piecesOf(lines), ({ piece, quantity }) =>
    piece.has_box_fee ? quantity : 0,
  );
  return Math.min(cents(fee.maxPrice), packed * cents(fee.boxFee));
}

const isDelivery = (activity: MemberActivityRecord): activity is DeliveryActivity =>
  activity.type === 4;

export function deliveryFee(
  shop: Shop,
  lines: readonly Line[],
  activities: readonly MemberActivityRecord[],
  stars: number,
) {
  const offer = activities.find(isDelivery);
  const takesPart =
    offer &&
    (offer.is_all_product !== 0 ||
      lines.every((line) => !line.set && offer.product_ids?.includes(productIdOf(line))));
  let fee = cents(shop.delivery_fee);
  if (takesPart) {
    const worth = sumOf(products(lines), ({ listed, quantity }) => listed * quantity);
    if (cents(offer.lower_pay) <= worth) fee -= cents(offer.reduce);
    if (offer.price) fee = cents(offer.price);
  }
  return Math.max(0, toCoins(fee * deliveryShare(stars), shop.region_code));
}

/**
 * Picks free cups from a list sorted by price, highest first. `valen` says which: 0 the most
 * expensive, 1 those after the most expensive, 2 those before the cheapest, 3 the cheapest.
 */
function freeOnes<T>(cups: readonly T[], { policy_rule, valen }: OrderActivityRecord) {
  const free = policy_rule?.free ?? 0;
  const first = [0, 1, cups.length - 1 - free, cups.length - free][valen ?? -1];
  return first === undefined ? [] : cups.slice(Math.max(0, first), Math.max(0, first + free));
}

export interface FreeCups {
  name: string;
  /** One entry for each free cup. */
  cups: Line[];
  amount: number;
}

const withoutToppings = ({ listed, toppings }: Line) => listed - toppings;

/** Cups that are free by an offer. Their toppings still cost. */
export function freeCups(
  lines: readonly Line[],
  way: Way,
  activities: readonly OrderActivityRecord[],
): FreeCups | undefined {
  const excluded = way === delivery ? 1 : 2;
  const offer = activities.find(({ policy }) => policy === 'CupFreeActivePolicy');
  if (!offer || offer.use_limit === excluded || lines.some(({ offer: other }) => other))
    return undefined;
  const isLimited = offer.product_limit === 1 || offer.category_limit === 1;
  const cups = products(lines)
    .filter((line) => !isLimited || offer.limit_product_ids?.includes(productIdOf(line)))
    .sort((a, b) => withoutToppings(b) - withoutToppings(a))
    .flatMap((line) => Array<Line>(line.quantity).fill(line));
  const isReached = cups.length >= (offer.policy_rule?.cup ?? 0);
  if (!isReached || sumOf(lines, ({ quantity }) => quantity) === 1) return undefined;
  const free = freeOnes(cups, offer);
  return { name: offer.name, cups: free, amount: sumOf(free, withoutToppings) };
}

export interface Charges {
  packing: number;
  delivery: number;
  /** Discount of each coupon. */
  coupons: number[];
  free?: FreeCups;
}

export interface Bill extends Charges {
  goods: number;
  payment: number;
}

/** Amounts are in hundredths of the shop's currency. */
export function billOf(lines: readonly Line[], charges: Charges): Bill {
  const goods = sumOf(lines, (line) => unitPrice(line) * line.quantity);
  const off = sumOf(charges.coupons, (amount) => amount) + (charges.free?.amount ?? 0);
  const payment = Math.max(0, goods + charges.packing + charges.delivery - off);
  return { ...charges, goods, payment };
}

export interface TaxLine {
  /** In per cent. */
  rate: number;
  amount: number;
  tax: number;
}

const packingTax = 0.1;

/** Tax included in a Japanese order, highest rate first. */
export function taxesOf(lines: readonly Line[], { packing, free }: Charges): TaxLine[] {
  const rates = new Map<number, TaxLine>();
  const add = (rate: number, amount: number, tax: number) => {
    const line = rates.get(rate) ?? { rate: Math.round(rate * 100), amount: 0, tax: 0 };
    rates.set(rate, { ...line, amount: line.amount + amount, tax: line.tax + tax });
  };
  const freed = [...(free?.cups ?? [])];
  const priceOfNext = (line: Line) => {
    const index = freed.indexOf(line);
    if (index < 0) return unitPrice(line);
    freed.splice(index, 1);
    return line.toppings;
  };
  for (const line of [...lines].sort((a, b) => b.taxRate - a.taxRate)) {
    for (let unit = 0; unit < line.quantity; unit += 1) {
      const price = priceOfNext(line);
      const untaxed = wholeYen(price / (1 + line.taxRate));
      add(line.taxRate, price, wholeYen(untaxed * line.taxRate));
    }
  }
  if (packing) add(packingTax, packing, wholeYen(packing - packing / (1 + packingTax)));
  return [...rates.values()].filter(({ amount }) => amount > 0);
}
