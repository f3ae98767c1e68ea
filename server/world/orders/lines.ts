import type { OrderedProduct, OrderedSet, TeaOrderForm } from '#/api/records/checkout';
import type { ComboDetailReply, ComboPartition } from '#/api/records/menu';
import type { MaterialValue } from '#/api/records/product';
import type { Menus, Reader } from '../menu/menus';
import { memberDiscount, redemption } from '../menu/offers';
import { type Region, toCoins, wholeYen } from '../menu/prices';
import { sumOf } from '../sums';

/** How the customer gets the drinks, as numbered in the order form. */
export type Way = TeaOrderForm['is_takeaway'];
export const delivery: Way = 1;
const takenAway: Way = 3;

/** Converts an amount to whole hundredths, so that sums are exact. */
export const cents = (amount: unknown) => Math.round(Number(amount ?? 0) * 100);

type Article = NonNullable<ReturnType<Menus['articleOf']>>;

/** A product, or one part of a set, as the shop sells it. */
export interface Piece extends Article {
  materials: (MaterialValue & { groupId: number })[];
  addOns: { article: Article; quantity: number }[];
}

export interface Line {
  name: string;
  quantity: number;
  /** List price of one, including toppings. */
  listed: number;
  /** Price of one after an offer. */
  reduced?: number;
  toppings: number;
  taxRate: number;
  pieces: Piece[];
  /** Only combo meals have a `set`, and only single products an `offer`. */
  set?: OrderedSet;
  offer?: 'discount' | 'redemption';
}

/** Thrown when the form asks for something that the shop doesn't sell. */
export class Unsold extends Error {}

/** Throws unless the quantity is a whole number of at least 1. */
function counted(quantity: unknown) {
  if (!Number.isInteger(quantity) || Number(quantity) < 1) throw new Unsold(String(quantity));
  return Number(quantity);
}

function pieceOf(
  menus: Menus,
  reader: Reader,
  {
    sku_id,
    material_ids,
    bind = [],
  }: Pick<OrderedProduct, 'material_ids' | 'bind'> & {
    sku_id: number | string;
  },
): Piece {
  const find = (id: number | string) => {
    const article = menus.articleOf(Number(id), reader);
    if (!article) throw new Unsold(String(id));
    return article;
  };
  const article = find(sku_id);
  const offered = article.sku.materials.flatMap(({ id: groupId, values }) =>
    values.map((value) => ({ ...value, groupId })),
  );
  return {
    ...article,
    materials: material_ids.map((id) => {
      const material = offered.find((value) => value.id === Number(id));
      if (!material) throw new Unsold(`${sku_id}/${id}`);
      return material;
    }),
    addOns: bind.map(({ sku_id: id, quantity }) => ({
      article: find(id),
      quantity: counted(quantity),
    })),
  };
}

type Taxing = 'price' | 'un_include_tax_price' | 'include_take_self_tax_price';

/** Price of toppings and add-ons, which no offer reduces. */
const extrasOf = ({ materials, addOns }: Piece, taxing: Taxing) =>
  materials.reduce((sum, material) => sum + cents(material[taxing]), 0) +
  addOns.reduce((sum, { article, quantity }) => sum + cents(article.sku[taxing]) * quantity, 0);

/** Takeaway has a lower tax rate, which is added to the price without tax. */
const takenAwayPrice = (untaxed: number, rate: number) => wholeYen(untaxed * (1 + rate));

interface Terms {
  way: Way;
  /** With a coupon, no other offers apply. */
  hasCoupon: boolean;
}

export function productLine(
  menus: Menus,
  reader: Reader,
  ordered: OrderedProduct,
  { way, hasCoupon }: Terms,
): Line {
  const piece = pieceOf(menus, reader, ordered);
  const { sku } = piece;
  const taxing = way === takenAway ? 'include_take_self_tax_price' : 'price';
  const extras = extrasOf(piece, taxing);
  const line: Line = {
    name: piece.name,
    quantity: counted(ordered.quantity),
    listed: cents(sku[taxing]) + extras,
    toppings: extras,
    taxRate: (way === delivery || way === takenAway ? sku.take_self_rate : sku.tax_rate) ?? 0,
    pieces: [piece],
  };
  if (hasCoupon) return line;
  if (ordered.activity_no === redemption.activityNo) {
    const share = toCoins(cents(sku.price) * Number(redemption.factor), reader.shop.region_code);
    return { ...line, offer: 'redemption', reduced: share + extrasOf(piece, 'price') };
  }
  if (ordered.activity_id !== memberDiscount.id || Number(sku.discount_price ?? -1) < 0) {
    return line;
  }
  const untaxed = cents(sku.un_include_discount_price) + extrasOf(piece, 'un_include_tax_price');
  const reduced =
    way === takenAway
      ? takenAwayPrice(untaxed, sku.take_self_rate ?? 0)
      : cents(sku.discount_price) + extras;
  return { ...line, offer: 'discount', reduced };
}

/** Whether the customer has chosen one product from each partition. */
function isFilled({ partitions }: ComboDetailReply, { items }: OrderedSet, pieces: Piece[]) {
  const isTaken = ({ no, products }: ComboPartition) =>
    items.some(
      ({ seat_no }, index) => seat_no === no && products.some(({ id }) => id === pieces[index]?.id),
    );
  return items.length === partitions.length && partitions.every(isTaken);
}

/** Price of a set's products, without toppings. */
function dealPrice({ price, discount, reduce }: ComboDetailReply, base: number, region: Region) {
  if (price) return cents(price);
  return discount ? toCoins(base * discount, region) : base - cents(reduce);
}

export function setLine(
  menus: Menus,
  reader: Reader,
  ordered: OrderedSet,
  { way, hasCoupon }: Terms,
): Line {
  const combo = menus.comboDetail(ordered.set_sku_no, ordered.activity_no, reader);
  const pieces = ordered.items.map((item) => pieceOf(menus, reader, item));
  if (!combo || !isFilled(combo, ordered, pieces)) throw new Unsold(ordered.set_sku_no);
  const total = (taxing: Taxing) =>
    sumOf(pieces, (piece) => cents(piece.sku[taxing]) + extrasOf(piece, taxing));
  const { tax_rate = 0, take_self_rate = 0 } = pieces[0]?.sku ?? {};
  const line: Line = {
    name: combo.name,
    quantity: counted(ordered.quantity),
    listed: total(way === takenAway ? 'include_take_self_tax_price' : 'price'),
    toppings: 0,
    taxRate: way === delivery || way === takenAway ? take_self_rate : tax_rate,
    pieces,
    set: ordered,
  };
  if (hasCoupon || !ordered.activity_no) return line;
  const extras = sumOf(pieces, (piece) => extrasOf(piece, 'price'));
  const reduced = dealPrice(combo, total('price') - extras, reader.shop.region_code) + extras;
  if (way !== takenAway || !tax_rate) return { ...line, reduced };
  const untaxed = wholeYen(reduced / (1 + tax_rate));
  return { ...line, reduced: takenAwayPrice(untaxed, take_self_rate) };
}

/** List price of one in the shop. Conditions of offers refer to it, however the customer orders. */
export const inShopPrice = ({ pieces }: Line) =>
  sumOf(pieces, (piece) => cents(piece.sku.price) + extrasOf(piece, 'price'));

/** What the customer pays for one. */
export const unitPrice = ({ reduced, listed }: Line) => reduced ?? listed;

/** All single products, each with its quantity in the whole order. */
export const piecesOf = (lines: readonly Line[]) =>
  lines.flatMap((line) => line.pieces.map((piece) => ({ piece, quantity: line.quantity })));
