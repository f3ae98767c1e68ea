import { useEffect, useState } from 'react';
import { fetchStoreAds } from '#/api/shop';
import { AppConfig } from '#/config/appConfig';
import { useStores } from '#/store/context';

/** By shop: who waits again sees at once what was there last, if anything. */
const known = new Map<unknown, string>();

/** What the current shop shows to whoever waits: its advertisement, and before that comes, the chain's picture. */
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
