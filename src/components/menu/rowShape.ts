import type { ProductActivity } from '#/api/records/activity';
import { colors } from '#/config/colors';
import { pricesOf, unitPrice } from '#/rules/bag/unitPrice';
import type { MenuProductRow } from '#/rules/menu/menuData';
import { type Currency, money } from '#/utils/money';
import { conditionalPrice } from '../memberOffer';

/** Settings that all rows of a menu share. */
export interface RowSetting {
  currency: Currency;
  /** Prices have a note about the tax. */
  hasTaxNote: boolean;
  /** The notes: for prices without and with the tax. */
  untaxed?: string;
  taxed?: string;
  /** The phone's font scale. */
  textScale: number;
  /** Text of the button of products with options. */
  choose?: string;
  /** Label of products that can't be delivered. */
  pickupOnly?: string;
  /** The shop's member discount. */
  discount?: ProductActivity | null;
}

/** Measures of a row at the default text size, in units of the 375-wide screen. */
export const sizes = {
  picture: 90,
  /** Width of the column beside the picture. */
  words: 173,
  nameLine: 20,
  tag: 18,
  line: 17,
  /** Space above the description. */
  space: 3,
  price: 30,
  /** The note about the tax, if there is no room for it beside the price. */
  taxNote: 15,
  /** The quantity buttons beside the price. */
  action: { width: 82, height: 30 },
  /** Space around the text of a button that is there instead. */
  buttonRoom: 30,
  /** Width of the note that replaces the button while a combo meal isn't sold. */
  pause: 88,
};

const tagLook = { room: 8, icon: 15, gap: 4 };

/** A short note on a product: a coloured label, or an offer with an icon. */
export interface Tag {
  text: string;
  color?: string;
  icon?: string;
}

function tagsOf(row: MenuProductRow, pickupOnly = ''): Tag[] {
  const { labels, product_activity_info, activity_ids, support_takeaway } = row;
  const offer = (text: string) => ({ text, icon: '/img/index/menu_ico_activity.png' });
  const plain = labels
    .filter(({ type }) => type !== 2 && type !== 3)
    .map(({ name, label_color = colors.gold }): Tag => ({ text: name, color: label_color }));
  if (plain.length && support_takeaway !== 1) plain.push({ text: pickupOnly, color: colors.gold });
  const lock = labels.findLast(({ type }) => type === 3);
  const hasDiscount = labels.length && product_activity_info && activity_ids.length;
  return [
    ...plain,
    ...(lock ? [{ text: lock.name, icon: '/img/index/menu_lock.png' }] : []),
    ...row.combo_meal_labels.map((text) => ({ text, icon: '/img/common/icon-tag.png' })),
    ...(hasDiscount ? [offer(product_activity_info)] : []),
    ...labels.filter(({ type }) => type === 2).map(({ name }) => offer(name)),
  ].filter(({ text }) => text);
}

/** Widths of Latin letters as shares of their size, by code. Others need a little more than half. */
const shares: number[] = [];
for (const [letters, share] of [
  ["ijl.,:'!", 0.26],
  [' ftrI()/-', 0.32],
  ['mwMW%', 0.84],
  ['ABCDEFGHJKLNOPQRSTUVXYZ&', 0.7],
] as const) {
  for (const letter of letters) shares[letter.charCodeAt(0)] = share;
}
/** Estimates the width of a text, because measuring every row would be slow. */
function widthOf(text: string, size: number) {
  let width = 0;
  for (let index = 0; index < text.length; index += 1) {
    const code = text.charCodeAt(index);
    width += code > 0x2e7f ? 1 : (shares[code] ?? 0.56);
  }
  return size * width;
}

/** Puts as many tags on a line as fit. */
function linesOf(tags: readonly Tag[], textScale: number) {
  const lines: Tag[][] = [];
  let left = 0;
  for (const tag of tags) {
    const width =
      tagLook.gap +
      textScale * widthOf(tag.text, tag.icon ? 12 : 11) +
      (tag.icon ? tagLook.icon : tagLook.room);
    if (width > left) {
      lines.push([]);
      left = sizes.words + tagLook.gap;
    }
    lines.at(-1)?.push(tag);
    left -= width;
  }
  return lines;
}

export type RowShape = ReturnType<typeof rowShape>;

/**
 * The content of a row and the height that it needs, which is at least that of its picture.
 */
export function rowShape(row: MenuProductRow, setting: RowSetting) {
  const { currency, hasTaxNote, textScale, pickupOnly } = setting;
  const nameRoom = sizes.words - (row.name_image ? 33 : 0) - (row.show_trademark ? 15 : 0);
  const name = textScale * widthOf(row.name, 14) > nameRoom ? 2 : 1;
  const tags = linesOf(tagsOf(row, pickupOnly), textScale);

  // Sets have the lowest price, such as "25+".
  const prices = pricesOf({ ...row, price: Number.parseFloat(row.price) });
  const { regular, reduced } = unitPrice(prices, hasTaxNote ? 'none' : 'inShop');
  const before = row.price ? money(regular, currency) : '';
  const offer = conditionalPrice(setting.discount, prices, reduced, currency);
  const now = reduced === undefined || offer ? undefined : money(reduced, currency);
  const isPaused = row.is_combo_product && !row.on_sale_time;
  // A very large price, or a long one of a combo meal, leaves no room for a button beside it.
  const isActionBelow =
    textScale >= 1.6 ||
    (isPaused && textScale * (widthOf(before, 16) + 12 + sizes.pause) > sizes.words);
  const button =
    row.is_single_specification || !setting.choose
      ? sizes.action.width
      : textScale * widthOf(setting.choose, 14) + sizes.buttonRoom;
  const priceRoom = sizes.words - (isActionBelow ? 0 : button);
  const isStacked = !!now && textScale * (widthOf(now, 16) + widthOf(before, 12)) + 5 > priceRoom;
  // A combo meal has a single price, which includes the tax.
  const tax = hasTaxNote && (row.un_include_tax_price ? setting.untaxed : setting.taxed);
  const taxNote = tax ? `(${tax})` : '';
  const shownPrice = widthOf(now ?? before, 16) + (now && !isStacked ? widthOf(before, 12) + 5 : 0);
  const from = row.price.includes('+') ? 11 : 0;
  const isTaxBelow =
    !!taxNote && textScale * (shownPrice + from + widthOf(taxNote, 11)) + 4 > priceRoom;

  const { nameLine, tag, line, space, price, action, picture } = sizes;
  const foot = isTaxBelow ? price + sizes.taxNote : action.height;
  /** Height of the button if it stands below the price. */
  const below = isActionBelow ? action.height : 0;
  const linesIn = (text: string) => (textScale * widthOf(text, 12) > sizes.words ? 2 : 1);
  const description = linesIn(row.description);
  const offerLines = offer ? linesIn(offer) : 0;
  const small = description + offerLines + (isStacked ? 1 : 0);
  const lines = name * nameLine + tags.length * tag + small * line;
  const words = textScale * (lines + space + foot + below);
  // A tax note already separates the button from the description.
  const room = isTaxBelow ? 0 : space;
  return {
    name,
    tags,
    description,
    price: { now, before, isStacked, taxNote, isTaxBelow },
    /** A lower price that needs more than this one product. */
    offer: { text: offer, lines: offerLines },
    foot,
    below: textScale * below,
    height: words > picture ? words + room : picture,
  };
}
