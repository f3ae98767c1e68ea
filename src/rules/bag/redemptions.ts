import { round, times } from '#/utils/decimalMath';
import type { MenuProductRow, MenuSection } from '../menu/menuData';
import { productKey } from './keys';
import type { IShoppingBagItem, RedemptionOffer } from './records';
import { rowEntry } from './rowEntry';

/** Applies the factor of an offer to a price. Without a factor, the price stays the same. */
export const redemptionPrice = (price: unknown, factor: string) =>
  factor ? round(times(price ?? 1, factor), 2) : Number(price ?? 1);

export interface OfferedRow {
  row: MenuProductRow;
  section: MenuSection;
  redemption_no: string;
  redemption_discount_value: string;
  /** Price in combination with the other products in the bag. */
  price: number;
}

/** Offers that this menu has in stock. */
export function offeredRows(
  offers: readonly RedemptionOffer[],
  products: readonly MenuSection[],
): OfferedRow[] {
  return offers.flatMap(({ categoryId, productId, activityNo, discountValue }) => {
    const section = products.find(({ id }) => id === Number(categoryId));
    const row = section?.data.find(({ id }) => id === Number(productId));
    if (!section || !row?.has_stock || !row.price) return [];
    const factor = discountValue || '1';
    return [
      {
        row,
        section,
        redemption_no: activityNo || '0',
        redemption_discount_value: factor,
        price: redemptionPrice(row.price, factor),
      },
    ];
  });
}

export function offeredEntry(offer: OfferedRow, shopId?: number): IShoppingBagItem {
  const { row, section, redemption_no, price } = offer;
  const entry = rowEntry(row, { categoryId: section.id, categoryName: section.name, shopId });
  const uniqueId = productKey(entry, redemption_no);
  return {
    ...entry,
    uniqueId,
    originUniqueId: uniqueId,
    redemptionNo: redemption_no,
    price: { ...entry.price, redemptionDiscountPrice: price },
  };
}
