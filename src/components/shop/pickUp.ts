import { AppEvents } from '#/adapter/appEvents';
import { eventNames } from '#/config/names';
import { isFarAway } from '#/rules/shop/delivery';
import { MenuProductCache, type Wish } from '#/store/menu/menuProductCache';
import type { Stores } from '#/store/registry';
import { checkDistance } from './distanceCheck';

/**
 * Switches from delivery to pickup, and goes on. A delivery can come from another city. If only the address has
 * led to that shop, the nearest one opens instead.
 */
export function pickUp(
  { shoppingBagStore: bags }: Pick<Stores, 'shoppingBagStore'>,
  goOn: () => void = () => {},
) {
  const cache = MenuProductCache.getInstance();
  const { shop, takeoutAddress } = bags;
  const isDeliveryAwaited = !!cache.wish.place?.address;
  if (!takeoutAddress && !isDeliveryAwaited) return goOn();

  const take = (place?: Wish['place']) => {
    bags.setTakeoutAddress(null);
    if (place || isDeliveryAwaited) {
      cache.want({ drinks: cache.wish.drinks, place });
      AppEvents.getInstance().events.trigger(eventNames.refreshMenu);
    }
    goOn();
  };
  const isFar = !!takeoutAddress && (isFarAway(shop) || isFarAway(takeoutAddress));
  if (isFar && shop.id === bags.foundShopId) take({ address: null });
  else checkDistance({ distance: isFar ? Number.POSITIVE_INFINITY : 0 }, take);
}
