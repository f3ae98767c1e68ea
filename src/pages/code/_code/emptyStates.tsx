import { observer } from 'mobx-react-lite';
import { useEffect, useState } from 'react';
import { Text, View } from 'react-native';
import { getSrc } from '#/adapter/imageUtil';
import { Navigator } from '#/adapter/navigate';
import { fetchStoreAds } from '#/api/shop';
import { AppConfig } from '#/config/appConfig';
import { routes } from '#/config/routes';
import { createStyles } from '#/framework/units';
import { Button } from '#/kit/Button';
import { type } from '#/kit/type';
import { PlainImage } from '#/platform/PlainImage';
import { useLang, useStores } from '#/store/context';

/** What the shop shows to whoever waits for nothing. */
function useShopPicture() {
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

/** Nothing is being made for this customer. */
export const CurrentOrderEmpty = observer(() => {
  const texts = useLang('code');
  return (
    <View style={styles.empty}>
      <PlainImage uri={useShopPicture()} style={styles.poster} />
      <Text style={styles.text}>{texts.take_default_current_text}</Text>
      <Button
        size="medium"
        text={texts.take_go_order}
        style={styles.button}
        onPress={() => Navigator.tab(routes.menu)}
      />
    </View>
  );
});

export const HistoryOrderEmpty = observer(() => (
  <View style={styles.empty}>
    <PlainImage uri={getSrc('/img/order/default_img_order.png', -1)} style={styles.picture} />
    <Text style={styles.text}>{useLang('code').take_history_default_text}</Text>
  </View>
));

const styles = createStyles({
  empty: { paddingTop: 96, paddingHorizontal: 32, alignItems: 'center' },
  /** An advert, as high as it is made. */
  poster: { width: 100, height: 150, borderRadius: 12, resizeMode: 'cover' },
  picture: { width: 150, height: 150, borderRadius: 12, resizeMode: 'contain' },
  text: { ...type.text, marginTop: 20, textAlign: 'center' },
  button: { minWidth: 160, marginTop: 24 },
});
