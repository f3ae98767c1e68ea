import { View } from 'react-native';
import { getSrc } from '#/adapter/imageUtil';
import { Navigator } from '#/adapter/navigate';
import { openOwnPage, openWeb } from '#/adapter/openLink';
import type { ShopAd } from '#/api/records/ad';
import { colors } from '#/config/colors';
import { routes } from '#/config/routes';
import { url } from '#/framework/address';
import { createStyles, u } from '#/framework/units';
import { CardSwiper } from '#/kit/CardSwiper';
import { PlainImage } from '#/platform/PlainImage';
import { Tappable } from '#/platform/Tappable';

/** Opens the target of an advertisement. Products and categories open the menu. */
function open({ type, value, self_app, product_id, activity_id }: ShopAd) {
  if (type === '2') return openWeb(value);
  if (type === '4' && product_id)
    return Navigator.reset(url(routes.menu, { productId: product_id }));
  if (type === '5') return Navigator.tab(routes.menu);
  if (!self_app) return undefined;
  if (type === '3') return openOwnPage(value);
  return type === '6' ? Navigator.to(url(routes.landingPage, { id: activity_id })) : undefined;
}

const height = 150;

/** The shop's advertisements. The space is reserved until they load. */
export const CardAds = ({ ads }: { ads?: ShopAd[] }) => (
  <View style={styles.place}>
    {!!ads && (
      <CardSwiper circular autoplay interval={5000} itemScale={1} itemHeight={u(height)}>
        {ads.map((ad) => (
          <Tappable key={ad.id} role="link" aria-label={ad.content} onPress={() => open(ad)}>
            <PlainImage uri={getSrc(ad.image_url)} style={styles.picture} />
          </Tappable>
        ))}
      </CardSwiper>
    )}
  </View>
);

const styles = createStyles({
  place: { height, marginBottom: 10, backgroundColor: colors.awaited },
  picture: { width: 375, height },
});
