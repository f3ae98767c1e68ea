import { AppEvents } from '#/adapter/appEvents';
import type { ShopRecord } from '#/api/records/shop';
import { eventNames } from '#/config/names';

/** Tells the page of the group order that it has moved to another shop. */
export function tellPartyShop({ id, name: shopName, distance, limit_cup: limitCup }: ShopRecord) {
  const info = { id, shopName, shopDistance: distance, limitCup };
  AppEvents.getInstance().events.trigger(eventNames.updatePartyShop, info);
}
