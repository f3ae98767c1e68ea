import { type Currency, money } from '#/adapter/money';
import type { ProductActivity } from '#/api/records/activity';
import { conditionalPrice } from '#/components/memberOffer';
import { colors } from '#/config/colors';
import { together } from '#/lang/phrases';
import type { Texts } from '#/lang/texts';
import { piecesOf, wordsOf } from '#/lang/words';
import { taxNote } from '#/rules/bag/taxNote';
import { pricesOf, type TaxIn, unitPrice } from '#/rules/bag/unitPrice';
import type { MenuProductRow } from '#/rules/menu/menuData';
import { menuTexts } from '#/texts/menu';

/** Settings that all rows of a menu share. */
export interface RowSetting {
  texts: Texts<'index'>;
  currency: Currency;
  /** Tax included in the prices that the shop displays. */
  shownTax: TaxIn;
  /** The phone's font scale. */
  textScale: number;
  /** The shop only takes orders for later. */
  isClosed?: boolean;
  /** The shop's member discount. */
  discount?: ProductActivity | null;
}

/**
 * With large texts, the categories are wider, and the words of a row continue below its picture.
 */
export const isLargeText = (textScale: number) => textScale >= 1.3;

/** Space on both sides of the products. */
export const edge = 8;
export const categoriesWidth = (textScale: number) => (isLargeText(textScale) ? 123 : 88);

/** Measures of a row at the default text size, in units of the 375-wide screen. */
export const sizes = {
  picture: 90,
  /** The picture beside a large name. */
  smallPicture: 58,
  gap: 8,
  nameLine: 20,
  tag: 18,
  line: 17,
  /** Space above the description. */
  space: 3,
  price: 30,
  /** A line of the note about the tax, below the price. */
  taxNote: 15,
  /** Width of the quantity buttons beside the price. */
  adder: 82,
  /** Space around the text of a button that is there instead. */
  buttonRoom: 30,
};

/** Width of the products' column. */
export const productsWidth = (textScale: number) => 375 - categoriesWidth(textScale) - 2 * edge;

/** Widths of a row's name, and of everything below it. */
function widthsAt(textScale: number) {
  const all = productsWidth(textScale);
  const { picture, smallPicture, gap } = sizes;
  return isLargeText(textScale)
    ? { name: all - smallPicture - gap, words: all }
    : { name: all - picture - gap, words: all - picture - gap };
}

const tagLook = { room: 8, icon: 15, gap: 4 };

/** A short note on a product: a coloured label, or an offer with an icon. */
export interface Tag {
  text: string;
  color?: string;
  icon?: string;
}

/** Large labels would leave no room for the rest, so only those that matter for the order remain. */
function tagsOf(row: MenuProductRow, { texts, textScale }: RowSetting) {
  const { index_no_support_delivery: pickupOnly = '', index_sold_out: soldOut = '' } = texts;
  const { labels, product_activity_info, activity_ids, support_takeaway } = row;
  const offer = (text: string) => ({ text, icon: '/img/index/menu_ico_activity.png' });
  const plain = labels
    .filter(({ type }) => type !== 2 && type !== 3)
    .map(({ name, label_color = colors.gold }): Tag => ({ text: name, color: label_color }));
  if (plain.length && support_takeaway !== 1) plain.push({ text: pickupOnly, color: colors.gold });
  const lock = labels.findLast(({ type }) => type === 3);
  const hasDiscount = labels.length && product_activity_info && activity_ids.length;
  const isLarge = isLargeText(textScale);
  return [
    ...(isLarge && !row.has_stock ? [{ text: soldOut, color: colors.quiet }] : []),
    ...(isLarge ? plain.filter(({ text }) => text === pickupOnly) : plain),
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

/** Number of lines that a text needs, at most 2, or 4 if the texts are large. */
function linesIn(
  text: string,
  size: number,
  room: number,
  textScale: number,
  split: (text: string) => string[] = piecesOf,
) {
  const width = (words: string) => textScale * widthOf(words, size);
  if (width(text) <= room) return 1;
  if (!isLargeText(textScale)) return 2;
  let lines = 1;
  let left = room;
  for (const word of split(text)) {
    const needed = width(word.trimEnd());
    if (needed > left && left < room) {
      lines += 1;
      left = room;
    }
    for (; needed > left; left += room) lines += 1;
    left -= width(word);
  }
  return Math.min(lines, 4);
}

/** Puts as many tags on a line as fit. */
function linesOf(tags: readonly Tag[], { textScale }: RowSetting) {
  const lines: Tag[][] = [];
  let left = 0;
  for (const tag of tags) {
    const width =
      tagLook.gap +
      textScale * widthOf(tag.text, tag.icon ? 12 : 11) +
      (tag.icon ? tagLook.icon : tagLook.room);
    if (width > left) {
      lines.push([]);
      left = widthsAt(textScale).words + tagLook.gap;
    }
    lines.at(-1)?.push(tag);
    left -= width;
  }
  return lines;
}

/** Width of what is beside the price: the quantity, or a button with the longest text that it may have. */
function actionWidth(row: MenuProductRow, { texts, textScale, isClosed }: RowSetting) {
  if (!row.is_combo_product && row.is_single_specification) return sizes.adder;
  const possible = !row.is_combo_product
    ? [texts.index_select_spec]
    : row.on_sale_time && !isClosed
      ? [texts.combo_meal_make_combo]
      : [texts.combo_meal_appointable_combo, texts.combo_meal_not_on_sale];
  const widest = Math.max(...possible.map((text = '') => widthOf(text, 14)));
  return textScale * widest + sizes.buttonRoom;
}

export type RowShape = ReturnType<typeof rowShape>;

/**
 * The content of a row and the height that it needs, which is at least that of its picture.
 * `ProductItem.tsx` draws it.
 */
export function rowShape(row: MenuProductRow, setting: RowSetting) {
  const { texts, currency, shownTax, textScale } = setting;
  const isLarge = isLargeText(textScale);
  const { name: nameWidth, words: width } = widthsAt(textScale);
  const nameRoom = nameWidth - (row.name_image ? 33 : 0) - (row.show_trademark ? 15 : 0);
  // Bold Latin letters are a little wider.
  const nameSize = isLarge && /[a-z]/.test(row.name) ? 15 : 14;
  const name = linesIn(row.name, nameSize, nameRoom, textScale, wordsOf);
  const tags = linesOf(tagsOf(row, setting), setting);

  // Sets have the lowest price, such as "25+".
  const prices = pricesOf({ ...row, price: Number.parseFloat(row.price) });
  const { regular, reduced } = unitPrice(prices, shownTax);
  const before = row.price ? money(regular, currency) : '';
  const offer = conditionalPrice(setting.discount, prices, shownTax, currency);
  const now = reduced === undefined || offer ? undefined : money(reduced, currency);
  const from = row.price.includes('+') ? widthOf(texts.combo_meal_price_from ?? '', 11) : 0;

  const action = actionWidth(row, setting);
  const nowWidth = textScale * widthOf(now ?? '', 16);
  const beforeWidth = textScale * (widthOf(before, now ? 12 : 16) + from);
  const isActionBelow = Math.max(nowWidth, beforeWidth) + action > width;
  const beside = width - (isActionBelow ? 0 : action);
  const isStacked = !!now && nowWidth + beforeWidth + 5 > beside;

  const full = unitPrice(prices, 'inShop');
  const taxed = row.price && taxNote(offer ? full.regular : full.paid, shownTax, currency);
  // The menu knows only the price with tax of a set.
  const untaxed = row.un_include_tax_price && texts.index_unInclude_tax_price;
  const tax = taxed && (untaxed ? together(untaxed, taxed) : menuTexts.includeTaxPrice);

  const { nameLine, tag, line, space, price, smallPicture, picture } = sizes;
  const textLines = (text: string, size: number) =>
    text ? linesIn(text, size, width, textScale) : 0;
  const description = textLines(row.description, 12) || 1;
  const offerLines = textLines(offer, 12);
  const small = description + offerLines + (isStacked ? 1 : 0);

  // The note is beside the price if it is a single word, otherwise below.
  const taxWidth = textScale * widthOf(tax, 11);
  const isTaxBeside = !!tax && !isStacked && nowWidth + beforeWidth + taxWidth + 10 < beside;
  const taxLines = isTaxBeside ? 0 : textLines(tax, 11);
  const taxHeight = textScale * taxLines * sizes.taxNote;
  // Its closing bracket may touch the button, as half of it is empty.
  const isTaxNarrow = taxWidth < beside + 5;

  const head = Math.max(isLarge ? smallPicture : 0, textScale * name * nameLine);
  const rest = textScale * (tags.length * tag + small * line + space + price);
  const below = isActionBelow ? textScale * price : 0;
  const words = head + rest + taxHeight + below;
  return {
    isLarge,
    name,
    tags,
    description,
    price: { now, before, isStacked },
    /** A lower price that needs more than this one product. */
    offer: { text: offer, lines: offerLines },
    tax: { text: tax, isBeside: isTaxBeside, lines: taxLines },
    /** Height of the lines that the button is beside, or that it has for itself below the price. */
    foot: textScale * price + (isTaxNarrow && !isActionBelow ? taxHeight : 0),
    below,
    /** Height of what is below the button. */
    end: isTaxNarrow || isActionBelow ? 0 : taxHeight,
    height: words > picture ? words + space : picture,
  };
}
