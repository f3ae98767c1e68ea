import { useEffect, useState } from 'react';
import { Image, View } from 'react-native';
import { AppEvents } from '../../adapter/appEvents';
import { getSrc } from '../../adapter/imageUtil';
import type { ShopAd } from '../../api/records/ad';
import { eventNames } from '../../config/names';
import { createStyles, u } from '../../framework/units';
import { SwiperAdapter } from '../SwiperAdapter';

type BannerPicture = Pick<ShopAd, 'image_id' | 'image_url'>;

const height = 150;

/** Pictures above the menu, folded away while its list is scrolled. */
export function MenuBanner({ imgUrls = [] }: { imgUrls?: BannerPicture[] }) {
  const [isShow, setIsShow] = useState(true);
  useEffect(() => {
    const subscription = AppEvents.getInstance().events.on(eventNames.bannerAnimation, setIsShow);
    return () => subscription.remove();
  }, []);
  if (!imgUrls.length) return null;
  // Folded, it stays at the picture that the customer has turned to.
  return (
    <View aria-hidden={!isShow} style={[styles.banner, !isShow && styles.folded]}>
      <SwiperAdapter
        height={u(height)}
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
}

const styles = createStyles({
  banner: { width: '100%', height, overflow: 'hidden' },
  folded: { height: 0 },
  picture: { width: '100%', height },
});
