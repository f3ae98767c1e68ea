import type { ComboDetailReply } from '#/api/records/menu';
import { type ComboShop, canBookCombo, canOrderCombo } from './comboBooking';

type Combo = Pick<
  ComboDetailReply,
  'appointable' | 'appointment_type' | 'current_time' | 'is_enable' | 'on_sale_time'
>;
type Shop = ComboShop & {
  shopIsBusy: boolean;
  shopIsBusyButForPreMade: boolean;
  shopIsClosingForNight: boolean;
};

export interface ComboOffer {
  /** Whether it can be added to the bag. */
  isOpen: boolean;
  /** Whether it can only be ordered for later. */
  isBookable: boolean;
  obstacle?: 'noStock' | 'notOnSale' | 'notBookable';
}

/** Availability of a combo meal. `isPreMade`: none of its products need preparation. */
export function comboOffer(combo: Combo, shop: Shop, isPreMade: boolean): ComboOffer {
  if (combo.is_enable && canBookCombo(combo, shop)) return { isOpen: true, isBookable: true };
  if (!combo.on_sale_time) return { isOpen: false, isBookable: false, obstacle: 'notOnSale' };
  if (!combo.is_enable) return { isOpen: false, isBookable: false, obstacle: 'noStock' };
  if (!canOrderCombo(combo, shop)) {
    return { isOpen: false, isBookable: false, obstacle: 'notBookable' };
  }
  const isShut =
    shop.shopIsBusy || shop.shopIsClosingForNight || (shop.shopIsBusyButForPreMade && !isPreMade);
  return { isOpen: !isShut, isBookable: false };
}
