import { useEffect, useState } from 'react';
import { fetchStoreAds } from '#/api/shop';
import { AppConfig } from '#/config/appConfig';
import { useStores } from '#/store/context';

/** The last picture of each shop, shown at once when the customer waits again. */
const known = new Map<unknown, string>();

/**
 * The picture shown while the menu loads: the shop's advertisement, or the chain's picture until
 * that arrives.
 */
export function useShopPicture() {
  const { id: shopId } = useStores().shoppingBagStore.shop;
  const [uri, setUri] = useState(
    () => known.get(shopId) || AppConfig.menuPageLoadingURL + Date.now(),
  );
  useEffect(() => {
    if (!shopId) return;
    let isGone = false;
    void fetchStoreAds(shopId).then(({ code, data }) => {
      const ads = (code === 0 && data?.shop_advertise) || [];
      const picture = ads.find(({ position }) => position === 'take_tea')?.image_url ?? '';
      known.set(shopId, picture);
      if (!isGone && picture) setUri(picture);
    });
    return () => {
      isGone = true;
    };
  }, [shopId]);
  return uri;
}
