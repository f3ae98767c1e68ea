import { observer } from 'mobx-react-lite';
import { useEffect, useState } from 'react';
import { Text, View } from 'react-native';
import { getSrc } from '#/adapter/imageUtil';
import { Navigator } from '#/adapter/navigate';
import { fetchStoreAds } from '#/api/shop';
import { AppConfig } from '#/config/appConfig';
import { colors } from '#/config/colors';
import { routes } from '#/config/routes';
import { createStyles } from '#/framework/units';
import { PlainImage } from '#/platform/PlainImage';
import { Tappable } from '#/platform/Tappable';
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
      <PlainImage uri={useShopPicture()} style={styles.picture} />
      <Text style={styles.text}>{texts.take_default_current_text}</Text>
      <Tappable style={styles.button} onPress={() => Navigator.tab(routes.menu)}>
        <Text style={styles.buttonText}>{texts.take_go_order}</Text>
      </Tappable>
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
  picture: { width: 150, height: 150, borderRadius: 12, resizeMode: 'contain' },
  text: { marginTop: 20, fontSize: 15, lineHeight: 21, textAlign: 'center', color: colors.text },
  button: {
    height: 44,
    minWidth: 160,
    marginTop: 24,
    paddingHorizontal: 28,
    borderRadius: 22,
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: colors.gold,
  },
  buttonText: { fontSize: 16, fontWeight: '600', color: '#fff' },
});
