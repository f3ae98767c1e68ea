import { Text, View } from 'react-native';
import { colors } from '#/config/colors';
import { createStyles } from '#/framework/units';

/** How many pieces there are, and what they cost together. */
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
  count: { flexShrink: 1, fontSize: 13, lineHeight: 18, color: colors.text },
  amount: { fontSize: 18, fontWeight: '600', fontVariant: ['tabular-nums'], color: colors.ink },
});
