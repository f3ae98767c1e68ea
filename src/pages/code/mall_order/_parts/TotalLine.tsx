import { observer } from 'mobx-react-lite';
import { Text, View } from 'react-native';
import { colors } from '../../../../config/colors';
import { createStyles } from '../../../../framework/units';
import { useLang } from '../../../../store/context';
import { LangStore } from '../../../../store/lang';

/** How many pieces there are, and what they cost together. */
export const TotalLine = observer((props: { quantity: number; amount: string }) => {
  const { quantity, amount } = props;
  const { order_total_quantity } = useLang('code');
  return (
    <View style={styles.row}>
      <Text style={styles.count}>{LangStore.template(order_total_quantity, { quantity })}</Text>
      <Text style={styles.amount}>{amount}</Text>
    </View>
  );
});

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
