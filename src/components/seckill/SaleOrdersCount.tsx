import { Text } from 'react-native';
import { colors } from '#/config/colors';
import { createStyles } from '#/framework/units';
import { type } from '#/kit/type';

/** Badge with the number of flash-sale orders that need the customer's attention. */
export const SaleOrdersCount = ({ count }: { count: number }) =>
  count > 0 ? <Text style={styles.count}>{count}</Text> : null;

const styles = createStyles({
  count: {
    ...type.mark,
    minWidth: 16,
    paddingHorizontal: 4,
    borderRadius: 8,
    textAlign: 'center',
    color: '#fff',
    backgroundColor: colors.red,
    overflow: 'hidden',
  },
});
