import { useEffect, useState } from 'react';
import { fetchStoreAds } from '#/api/shop';
import { AppConfig } from '#/config/appConfig';
import { useStores } from '#/store/context';

/** What the current shop shows to whoever waits: its advertisement, until that comes the chain's picture. */
export function useShopPicture() {
  const { id: shopId } = useStores().shoppingBagStore.shop;
  const [uri, setUri] = useState(() => AppConfig.menuPageLoadingURL + Date.now());
  useEffect(() => {
    if (!shopId) return;
    let isGone = false;
    void fetchStoreAds(shopId).then(({ code, data }) => {
      const ads = (code === 0 && data?.shop_advertise) || [];
      const picture = ads.find(({ position }) => position === 'take_tea')?.image_url;
      if (!isGone && picture) setUri(picture);
    });
    return () => {
      isGone = true;
    };
  }, [shopId]);
  return uri;
}
