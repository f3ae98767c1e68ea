import { View } from 'react-native';
import { getSrc } from '#/adapter/imageUtil';
import type { ShopAd } from '#/api/records/ad';
import { createStyles, u } from '#/framework/units';
import { SwiperAdapter } from '#/kit/SwiperAdapter';
import { PlainImage } from '#/platform/PlainImage';

export type BannerPicture = Pick<ShopAd, 'image_id' | 'image_url'>;

const size = { width: 343, height: 75 };
const gap = 8;
/** Height of the banner and the space below it. */
export const bannerHeight = size.height + gap;

export const MenuBanner = ({ imgUrls }: { imgUrls: BannerPicture[] }) => (
  <View style={styles.banner}>
    <SwiperAdapter
      width={u(size.width)}
      height={u(size.height)}
      indicatorDots
      indicatorColor="rgba(255, 255, 255, 0.5)"
      indicatorActiveColor="#fff"
    >
      {imgUrls.map(({ image_id, image_url }) => (
        <PlainImage key={image_id} style={styles.picture} uri={getSrc(image_url)} />
      ))}
    </SwiperAdapter>
  </View>
);

const styles = createStyles({
  banner: {
    ...size,
    marginHorizontal: 16,
    marginBottom: gap,
    borderRadius: 10,
    overflow: 'hidden',
  },
  picture: size,
});
