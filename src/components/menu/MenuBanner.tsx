import { Image, View } from 'react-native';
import { getSrc } from '#/adapter/imageUtil';
import type { ShopAd } from '#/api/records/ad';
import { createStyles, u } from '#/framework/units';
import { SwiperAdapter } from '#/kit/SwiperAdapter';

export type BannerPicture = Pick<ShopAd, 'image_id' | 'image_url'>;

export const bannerHeight = 150;

export const MenuBanner = ({ imgUrls }: { imgUrls: BannerPicture[] }) => (
  <View style={styles.banner}>
    <SwiperAdapter
      height={u(bannerHeight)}
      indicatorDots
      indicatorColor="rgba(255, 255, 255, 0.5)"
      indicatorActiveColor="#fff"
    >
      {imgUrls.map(({ image_id, image_url }) => (
        <Image
          key={image_id}
          style={styles.picture}
          source={{ uri: getSrc(image_url) }}
          alt=""
          resizeMode="cover"
        />
      ))}
    </SwiperAdapter>
  </View>
);

const styles = createStyles({
  banner: { width: '100%', height: bannerHeight, overflow: 'hidden' },
  picture: { width: '100%', height: bannerHeight },
});
