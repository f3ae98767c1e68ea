import type { MenuProductRow } from './menuData';

interface Shop {
  isAppointmentStatus: boolean;
  shopClosedAndSupportAppoint: boolean;
  shopIsBusyButForPreMade: boolean;
  shopIsClosingForNight: boolean;
  shopIsInService: boolean;
  shopIsOnlyTakeaway: boolean;
}

type Product = Pick<
  MenuProductRow,
  'has_stock' | 'is_premade' | 'is_sold_out_forever' | 'is_appointment'
>;

export interface ProductOffer {
  /** Whether the shop currently offers any way to order the product. */
  isShown: boolean;
  /** Whether the product can be ordered right now. */
  isEnabled: boolean;
}

/** Availability of a product in the current state of the shop. */
export function productOffer(product: Product, shop: Shop): ProductOffer {
  const { has_stock, is_premade, is_sold_out_forever, is_appointment } = product;
  if (shop.shopIsClosingForNight || shop.shopClosedAndSupportAppoint) {
    const isOffered = shop.isAppointmentStatus && has_stock && is_appointment;
    return { isShown: isOffered, isEnabled: isOffered };
  }
  if (is_sold_out_forever === 1) return { isShown: false, isEnabled: false };
  if (shop.shopIsBusyButForPreMade) {
    return { isShown: true, isEnabled: has_stock && Number(is_premade) === 1 };
  }
  const isOrderable = shop.shopIsInService && !shop.shopIsOnlyTakeaway;
  return { isShown: isOrderable, isEnabled: isOrderable && has_stock };
}
