import { observer } from 'mobx-react-lite';
import { Text, View } from 'react-native';
import { colors } from '#/config/colors';
import { createStyles } from '#/framework/units';
import { textStyles, type } from '#/kit/type';
import { together } from '#/lang/phrases';
import { useLang } from '#/store/context';

/** Heading of a part of the order, if the drinks and the goods come separately. */
export const OrderNumber = observer(({ number, text }: { number: number; text?: string }) => {
  const { common_order } = useLang('settlement');
  return (
    <View role="heading" style={styles.row}>
      <Text style={styles.number}>{together(common_order, number)}</Text>
      <Text style={textStyles.label}>{text}</Text>
    </View>
  );
});

const styles = createStyles({
  row: { marginTop: 16, marginHorizontal: 20, flexDirection: 'row', alignItems: 'center', gap: 8 },
  number: {
    ...type.note,
    paddingHorizontal: 8,
    paddingVertical: 2,
    borderRadius: 4,
    color: '#fff',
    backgroundColor: colors.ink,
  },
});
