import { observer } from 'mobx-react-lite';
import { Text, View } from 'react-native';
import { colors } from '#/config/colors';
import { createStyles } from '#/framework/units';
import { Block } from '#/kit/Block';
import { type } from '#/kit/type';
import { orderTexts } from '#/texts/order';

/** The shop's answer to a refund request. */
export const RefundFeedback = observer(({ reason, date }: { reason?: string; date?: string }) => {
  if (!reason) return null;
  return (
    <Block title={orderTexts.refundFeedback}>
      <View style={styles.card}>
        <Text style={styles.reason}>{reason}</Text>
        <Text style={styles.date}>{date}</Text>
      </View>
    </Block>
  );
});

const styles = createStyles({
  card: { padding: 12, gap: 8, borderRadius: 4, backgroundColor: colors.ground },
  reason: type.text,
  date: { ...type.note, textAlign: 'right' },
});
