import type { ShopRecord } from '#/api/records/shop';

export enum ShopState {
  Others = 0,
  OutOfService = 1,
  ComingSoon = 2,
  Busy = 3,
  BusySupportPreMade = 4,
  TakeawayBusy = 5,
  InService = 6,
  SupportTakeaway = 7,
  SupportAppointment = 8,
  OnlyTakeaway = 9,
}

/** Current state of a shop. `isTakeaway` is 1 for delivery and 0 for pickup. */
export function getShopState(shop: Partial<ShopRecord>, isTakeaway?: 0 | 1): ShopState {
  const { support_takeaway, only_takeaway, is_support_premade } = shop;
  if (!shop.id || !shop.is_enable) return ShopState.Others;
  if (!shop.is_open) return ShopState.ComingSoon;
  const delivers = Number(shop.takeaway_status);

  if (shop.is_actived) {
    if (!support_takeaway) return ShopState.InService;
    if (only_takeaway) return delivers === 0 ? ShopState.Busy : ShopState.OnlyTakeaway;
    if (delivers === 1) return ShopState.SupportTakeaway;
    return delivers === 0 ? ShopState.TakeawayBusy : ShopState.InService;
  }
  if (shop.is_busy) {
    if (!is_support_premade) return ShopState.Busy;
    return support_takeaway && only_takeaway && isTakeaway === 0
      ? ShopState.OnlyTakeaway
      : ShopState.BusySupportPreMade;
  }
  return shop.appointable ? ShopState.SupportAppointment : ShopState.OutOfService;
}
