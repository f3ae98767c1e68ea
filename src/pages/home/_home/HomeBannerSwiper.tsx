import { useState } from 'react';
import { View } from 'react-native';
import { Analytics } from '#/api/analytics';
import type { BannerVo } from '#/api/records/home';
import { createStyles } from '#/framework/units';
import { CardSwiper } from '#/kit/CardSwiper';
import { getSystemInfoSync } from '#/platform/systemInfo';
import { HomeBannerItem } from './HomeBannerItem';

interface Props {
  bannerVos: BannerVo[];
  onChange: (index: number) => void;
  onItemClick: (banner: BannerVo) => void;
}

/** Positions of the carousel that were reported as seen since the app started. */
const seen = new Set<number>();

function reportSeen(idx: number, bannerId?: number) {
  if (seen.has(idx)) return;
  seen.add(idx);
  Analytics.postUserBase({ type: 'show', data: { eventId: '1.2.2.1', idx, bannerId } });
}

export function HomeBannerSwiper({ bannerVos, onChange, onItemClick }: Props) {
  // An estimate for the first render.
  const [height, setHeight] = useState(() => getSystemInfoSync().windowHeight * 0.4);
  /** The other pictures only load after the first one. */
  const [isFirstThere, setIsFirstThere] = useState(false);
  return (
    <View style={styles.area} onLayout={({ nativeEvent }) => setHeight(nativeEvent.layout.height)}>
      <CardSwiper
        circular
        autoplay
        interval={5000}
        itemScale={1}
        itemHeight={height}
        onChange={({ detail: { current } }) => {
          onChange(current);
          reportSeen(current, bannerVos[current]?.id);
        }}
      >
        {bannerVos.map((banner, index) => (
          <HomeBannerItem
            key={banner.id}
            banner={banner}
            index={index}
            isWanted={index === 0 || isFirstThere}
            onPicture={() => setIsFirstThere(true)}
            onClick={onItemClick}
          />
        ))}
      </CardSwiper>
    </View>
  );
}

const styles = createStyles({
  area: { flex: 1, overflow: 'hidden', backgroundColor: '#EFE8DF' },
});
