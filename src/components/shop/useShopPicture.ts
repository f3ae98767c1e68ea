import { useEffect, useState } from 'react';
import { fetchStoreAds } from '#/api/shop';
import { AppConfig } from '#/config/appConfig';
import { useStores } from '#/store/context';
import { lastShop } from '#/store/lastShop';

/** The last picture of each shop, shown at once when the customer waits again. */
const known = new Map<unknown, string>();

/**
 * The picture shown while the menu loads: the shop's advertisement, or the chain's picture until
 * that arrives. Before a shop is chosen, it is that of the last one.
 */
export function useShopPicture() {
  const { id: shopId } = useStores().shoppingBagStore.shop;
  const [uri, setUri] = useState(
    () => known.get(shopId) || AppConfig.menuPageLoadingURL + Date.now(),
  );
  useEffect(() => {
    let isGone = false;
    const load = async () => {
      const id = shopId ?? (await lastShop())?.id;
      if (!id || isGone) return;
      const { code, data } = await fetchStoreAds(id);
      const ads = (code === 0 && data?.shop_advertise) || [];
      const picture = ads.find(({ position }) => position === 'take_tea')?.image_url ?? '';
      known.set(id, picture);
      if (!isGone && picture) setUri(picture);
    };
    void load();
    return () => {
      isGone = true;
    };
  }, [shopId]);
  return uri;
}
