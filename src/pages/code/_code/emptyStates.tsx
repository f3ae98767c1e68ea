import { observer } from 'mobx-react-lite';
import { Text, View } from 'react-native';
import { getSrc } from '#/adapter/imageUtil';
import { Navigator } from '#/adapter/navigate';
import { useShopPicture } from '#/components/shop/useShopPicture';
import { routes } from '#/config/routes';
import { createStyles } from '#/framework/units';
import { Button } from '#/kit/Button';
import { type } from '#/kit/type';
import { PlainImage } from '#/platform/PlainImage';
import { useLang } from '#/store/context';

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
  poster: { width: 150, height: 150, borderRadius: 12, resizeMode: 'cover' },
  picture: { width: 150, height: 150, borderRadius: 12, resizeMode: 'contain' },
  text: { ...type.text, marginTop: 20, textAlign: 'center' },
  button: { minWidth: 160, marginTop: 24 },
});
