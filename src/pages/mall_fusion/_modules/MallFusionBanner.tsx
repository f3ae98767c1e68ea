import { View } from 'react-native';
import type { ConfigOf } from '#/api/records/mallPage';
import { colors } from '#/config/colors';
import { u } from '#/framework/units';
import { SwiperAdapter } from '#/kit/SwiperAdapter';
import { framed, widthInside } from './frame';
import { LinkedPicture } from './LinkedPicture';

interface Props {
  dataSource: ConfigOf<'imageModule'>;
}

export function MallFusionBanner({ dataSource }: Props) {
  const { data = [], height = 320 } = dataSource;
  if (!data.length) return null;
  // The height is given for a screen that is 750 wide.
  const size = { width: widthInside(dataSource), height: u(height / 2) };
  return (
    <View style={framed(dataSource)}>
      <SwiperAdapter
        {...size}
        circular
        autoplay
        interval={3000}
        indicatorDots
        // A dark and a light dot, so that one of them stands out on any picture.
        indicatorActiveColor={colors.ink}
        indicatorColor="rgba(255, 255, 255, 0.7)"
      >
        {data.map((item, index) => (
          // biome-ignore lint/suspicious/noArrayIndexKey: a slide is its place.
          <LinkedPicture key={index} item={item} index={index} style={size} />
        ))}
      </SwiperAdapter>
    </View>
  );
}
