import { View } from 'react-native';
import { CardFace } from '#/components/giftCard/CardFace';
import { createStyles } from '#/framework/units';
import { Bar } from '#/kit/SkeletonBars';

const Card = () => (
  <View style={styles.card}>
    <CardFace />
    <Bar width={140} height={20} />
  </View>
);

export const CardsSkeleton = () => (
  <View style={styles.cards}>
    <Card />
    <Card />
  </View>
);

const styles = createStyles({
  cards: { gap: 14, paddingTop: 4, paddingHorizontal: 16 },
  card: { gap: 14, padding: 10, borderRadius: 16, backgroundColor: '#fff' },
});
