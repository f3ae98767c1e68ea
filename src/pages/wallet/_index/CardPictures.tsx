import { View } from 'react-native';
import { Carousel } from '#/framework/Carousel';
import { createStyles, u } from '#/framework/units';
import { PlainImage } from '#/platform/PlainImage';
import { getSystemInfoSync } from '#/platform/systemInfo';

/** Visible width of the previous and the next picture. */
const margin = 40;
const height = 184.5;

/** Pictures of the top-up cards that the customer has bought, and of the wallet. */
export function CardPictures({ pictures }: { pictures: readonly string[] }) {
  const { windowWidth } = getSystemInfoSync();
  return (
    <View style={styles.room}>
      <Carousel
        itemSize={windowWidth - 2 * margin}
        visibleSize={windowWidth}
        startMargin={margin}
        endMargin={margin}
        inactiveScale={0.94}
        style={{ height: u(height) }}
      >
        {pictures.map((uri, place) => (
          // biome-ignore lint/suspicious/noArrayIndexKey: the same card may be bought twice
          <View key={`${place} ${uri}`} style={styles.slide}>
            <PlainImage style={styles.picture} uri={uri} />
          </View>
        ))}
      </Carousel>
    </View>
  );
}

const styles = createStyles({
  room: { paddingVertical: 20 },
  slide: { flex: 1, borderRadius: 14, overflow: 'hidden', backgroundColor: '#F0E6D8' },
  picture: { width: '100%', height: '100%', resizeMode: 'cover' },
});
