import { action } from 'mobx';
import { AppEvents } from '#/adapter/appEvents';
import { tell } from '#/adapter/feedback';
import { eventNames } from '#/config/names';
import { isFarAway } from '#/rules/shop/delivery';
import { MenuProductCache } from '#/store/menu/menuProductCache';
import type { Stores } from '#/store/registry';
import { menuTexts } from '#/texts/menu';
import { checkDistance } from './distanceCheck';

/**
 * Switches from delivery to pickup, and goes on. A delivery can come from another city. If only the address has
 * led to that shop, the menu opens the nearest one instead, and `goOn` is told so.
 */
export function pickUp(
  { shoppingBagStore: bags }: Pick<Stores, 'shoppingBagStore'>,
  goOn: (isElsewhere: boolean) => void = () => {},
) {
  const cache = MenuProductCache.getInstance();
  const { shop, takeoutAddress } = bags;
  const { place } = cache.wish;
  const awaitsDelivery = () => !!cache.wish.place?.address;
  // Otherwise the customer is already on the way to another shop.
  const isAtShop = !place || awaitsDelivery();
  // If the phone can't be located now, the address book has told the way before.
  const [distance, isHere] =
    shop.distance || !takeoutAddress
      ? [shop.distance, shop.is_current_city]
      : [takeoutAddress.distance, takeoutAddress.same_city];
  const isFar = isAtShop && isFarAway({ distance }) && !isHere;
  const isAstray = isFar && isHere === false && shop.id === bags.foundShopId;
  if (!takeoutAddress && !awaitsDelivery() && !isAstray) {
    // Whoever travels later hasn't been led there by a delivery.
    bags.foundShopId = undefined;
    return goOn(false);
  }

  const take = action(() => {
    // While the question was open, the customer may have asked for another delivery.
    const isReplaced = awaitsDelivery();
    bags.setTakeoutAddress(null);
    if (isAstray) cache.want({ drinks: cache.wish.drinks, place: { address: null } });
    else bags.foundShopId = undefined;
    if (isAstray || isReplaced) {
      AppEvents.getInstance().events.trigger(eventNames.refreshMenu);
    }
    goOn(isAstray);
    if (isAstray) tell(menuTexts.pickupNearby, 3000);
  });
  if (isAstray) take();
  // Without a word about its city, the customer knows best whether they mean this shop.
  else checkDistance({ distance: takeoutAddress && isFar ? Number.POSITIVE_INFINITY : 0 }, take);
}
