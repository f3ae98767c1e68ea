import { Text, View } from 'react-native';
import { createStyles } from '#/framework/units';
import { type } from '#/kit/type';

/** Number of items and their total price. */
export const TotalLine = ({ count, amount }: { count: string; amount: string }) => (
  <View style={styles.row}>
    <Text style={styles.count}>{count}</Text>
    <Text style={styles.amount}>{amount}</Text>
  </View>
);

const styles = createStyles({
  row: {
    minHeight: 48,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'flex-end',
    gap: 8,
  },
  count: { ...type.text, flexShrink: 1 },
  amount: { ...type.heading, fontVariant: ['tabular-nums'] },
});
