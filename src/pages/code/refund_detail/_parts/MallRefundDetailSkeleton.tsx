import { View } from 'react-native';
import { createStyles, u } from '#/framework/units';

const bars: [width: number, height: number][][] = [
  [
    [140, 20],
    [220, 14],
  ],
  [
    [80, 16],
    [343, 14],
    [343, 14],
  ],
  [
    [343, 56],
    [343, 56],
    [343, 56],
  ],
  [
    [343, 14],
    [343, 14],
    [343, 14],
    [343, 14],
  ],
];

/** In the shape of the page, until it is known. */
export const MallRefundDetailSkeleton = () => (
  <View style={styles.page}>
    {bars.map((block, index) => (
      // biome-ignore lint/suspicious/noArrayIndexKey: they never change
      <View key={index} style={[styles.block, index === 0 && styles.head]}>
        {block.map(([width, height], place) => (
          // biome-ignore lint/suspicious/noArrayIndexKey: they never change
          <View key={place} style={[styles.bar, { width: u(width), height: u(height) }]} />
        ))}
      </View>
    ))}
  </View>
);

const styles = createStyles({
  page: { gap: 8 },
  block: { gap: 12, padding: 16, backgroundColor: '#fff' },
  head: { alignItems: 'center', paddingVertical: 28 },
  bar: { maxWidth: '100%', borderRadius: 4, backgroundColor: '#F2F2F2' },
});
