import { colors } from '#/config/colors';
import { rowPrices } from '#/rules/bag/rowEntry';
import { unitPrice } from '#/rules/bag/unitPrice';
import type { MenuProductRow } from '#/rules/menu/menuData';
import { type Currency, money } from '#/utils/money';

/** What all rows of a menu have in common. */
export interface RowSetting {
  currency: Currency;
  /** Prices carry a note about the tax. */
  hasTaxNote: boolean;
  /** How much larger than usual the phone writes. */
  textScale: number;
  /** Said of what can't be delivered. */
  pickupOnly?: string;
}

/** For the usual size of texts, in units of the 375-wide screen. */
export const sizes = {
  picture: 90,
  /** Beside the picture. */
  words: 173,
  nameLine: 20,
  tag: 18,
  line: 17,
  /** Above the description. */
  space: 3,
  price: 26,
  taxNote: 10,
  /** The adder, or a button, beside the price. */
  action: { width: 82, height: 28 },
  /** In its place, that a set isn't sold now. */
  pause: 92,
};

const tagLook = { room: 8, icon: 15, gap: 4 };

/** Something short about a product: a label on a ground of its colour, or an offer with its icon. */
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

const share = (letter: string) => {
  if (letter > '\u2e7f') return 1;
  return /[ .,'fijlt]/.test(letter) ? 0.32 : 0.58;
};
/** About how wide a text is: no row is measured. */
const widthOf = (text: string, size: number) =>
  size * [...text].reduce((width, letter) => width + share(letter), 0);

/** Tags stand side by side as far as there is room. */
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
 * What a row says, and the height that it takes for it: that of its picture, or of its words if they need more. A long
 * name, tags and a long price leave less of the description.
 */
export function rowShape(row: MenuProductRow, setting: RowSetting) {
  const { currency, hasTaxNote, textScale, pickupOnly } = setting;
  const nameRoom = sizes.words - (row.name_image ? 33 : 0) - (row.show_trademark ? 15 : 0);
  const name = textScale * widthOf(row.name, 14) > nameRoom ? 2 : 1;
  const tags = linesOf(tagsOf(row, pickupOnly), textScale);

  const { regular, reduced } = unitPrice(rowPrices(row), hasTaxNote ? 'none' : 'inShop');
  const before = money(regular, currency);
  const now = reduced === undefined ? undefined : money(reduced, currency, 'cents');
  const isPaused = row.is_combo_product && !row.on_sale_time;
  // Beside a very large price, or a long one of a set, nothing has room.
  const isActionBelow =
    textScale >= 1.6 ||
    (isPaused && textScale * (widthOf(before, 16) + 12 + sizes.pause) > sizes.words);
  const priceRoom = sizes.words - (isActionBelow ? 0 : sizes.action.width);
  const isStacked = !!now && textScale * (widthOf(now, 16) + widthOf(before, 12)) + 5 > priceRoom;

  const { nameLine, tag, line, space, price, taxNote, action, picture } = sizes;
  const foot = hasTaxNote ? price + taxNote : action.height;
  /** Room for the action, where it doesn't stand beside the price. */
  const below = isActionBelow ? action.height : 0;
  const others =
    name * nameLine + tags.length * tag + space + (isStacked ? line : 0) + foot + below;
  const description = textScale * (others + 2 * line) <= picture + 4 ? 2 : 1;
  const words = textScale * (others + description * line);
  // A tax note leaves the button room enough; elsewhere it would touch the description.
  const room = hasTaxNote ? 0 : space;
  return {
    name,
    tags,
    description,
    price: { now, before, isStacked },
    foot,
    below: textScale * below,
    height: words > picture ? words + room : picture,
  };
}
