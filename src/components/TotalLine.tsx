import { Text, View } from 'react-native';
import { createStyles } from '#/framework/units';
import { type } from '#/kit/type';

/** A sum below the rows that it adds up. */
export const TotalLine = ({ title, amount }: { title: string; amount: string }) => (
  <View style={styles.row}>
    <Text style={styles.title}>{title}</Text>
    <Text style={styles.amount}>{amount}</Text>
  </View>
);

const styles = createStyles({
  row: {
    minHeight: 44,
    flexDirection: 'row',
    flexWrap: 'wrap',
    alignItems: 'center',
    alignContent: 'center',
    columnGap: 10,
  },
  title: { ...type.label, flexGrow: 1, flexShrink: 1 },
  amount: {
    ...type.heading,
    marginLeft: 'auto',
    textAlign: 'right',
    fontVariant: ['tabular-nums'],
  },
});
