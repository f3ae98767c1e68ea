import { View } from 'react-native';
import { track } from '#/api/analytics';
import type { ConfigOf } from '#/api/records/mallPage';
import { IEventName } from '#/config/analyticsEvents';
import { getSystemInfoSync } from '#/platform/systemInfo';
import { cubePlaces } from './cubePlaces';
import { framed } from './frame';
import { LinkedPicture } from './LinkedPicture';
import { MallFusionLinkHandler } from './MallFusionLinkHandler';

interface Props {
  dataSource: ConfigOf<'magicModule'>;
}

/** Mosaic of pictures. */
export function MallFusionMagicCube({ dataSource }: Props) {
  const { data = [], radius = 0 } = dataSource;
  const { height, places } = cubePlaces(dataSource, getSystemInfoSync().windowWidth);
  return (
    <View style={[framed({ ...dataSource, radius: 0 }), { height }]}>
      {data.map((item, index) => {
        const place = places[index];
        if (!place) return null;
        const open = () => {
          MallFusionLinkHandler(item);
          track(IEventName.CLICK_CUBE_IMAGE, 'Zolvea百货魔方点击', {
            cube_image_position_num: String(index),
          });
        };
        return (
          <LinkedPicture
            // biome-ignore lint/suspicious/noArrayIndexKey: a picture is its place.
            key={index}
            item={item}
            index={index}
            style={{ position: 'absolute', overflow: 'hidden', borderRadius: radius, ...place }}
            onPress={open}
          />
        );
      })}
    </View>
  );
}
