import { View } from 'react-native';
import { createStyles, u } from '#/framework/units';

const bar = (width: number, height: number) => (
  <View style={[styles.bar, { width: u(width), height: u(height) }]} />
);

export const ShopListSkeleton = ({ count = 1 }: { count?: number }) => (
  <View aria-busy>
    {Array.from({ length: count }, (_, index) => (
      // biome-ignore lint/suspicious/noArrayIndexKey: they are all alike.
      <View key={index} style={styles.card}>
        <View style={styles.column}>
          {bar(180, 19)}
          {bar(140, 14)}
          {bar(210, 17)}
          {bar(100, 17)}
        </View>
        <View style={styles.divider} />
        <View style={[styles.column, styles.right]}>
          {bar(40, 18)}
          {bar(50, 15)}
        </View>
      </View>
    ))}
  </View>
);

const styles = createStyles({
  card: {
    marginHorizontal: 16,
    marginBottom: 12,
    paddingVertical: 14,
    paddingLeft: 14,
    borderRadius: 10,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
    backgroundColor: '#fff',
  },
  column: { gap: 15 },
  right: { width: 84, alignItems: 'center' },
  bar: { borderRadius: 4, backgroundColor: '#efefef' },
  divider: { width: 1, height: 100, marginLeft: 'auto', backgroundColor: '#efefef' },
});
