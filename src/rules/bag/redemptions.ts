import type { Currency } from '#/adapter/money';
import type { MenuProductRow, MenuSection } from '../menu/menuData';
import { productEntry } from './entry';
import { atRedemptionPrice, type Redemption } from './offers';
import type { IShoppingBagItem, RedemptionOffer } from './records';

export interface OfferedRow extends Redemption {
  row: MenuProductRow;
  /** One unit at the reduced price, without options. */
  entry: IShoppingBagItem;
}

/** Offers that this menu has in stock. */
export const offeredRows = (
  offers: readonly RedemptionOffer[],
  products: readonly MenuSection[],
  { id: shopId, currency }: { id?: number; currency?: Currency },
): OfferedRow[] =>
  offers.flatMap(({ categoryId, productId, activityNo, discountValue }) => {
    const section = products.find(({ id }) => id === Number(categoryId));
    const row = section?.data.find(({ id }) => id === Number(productId));
    if (!row?.has_stock || !row.price) return [];
    const offer = { redemption_no: activityNo, redemption_discount_value: discountValue };
    const entry = productEntry(atRedemptionPrice(row, offer, currency), {}, { shopId });
    return [{ ...offer, row, entry }];
  });
