import { observer } from 'mobx-react-lite';
import { Text, View } from 'react-native';
import { colors } from '#/config/colors';
import { createStyles } from '#/framework/units';
import { useLang } from '#/store/context';

/** What the shop has answered. */
export const RefundFeedback = observer(({ reason, date }: { reason?: string; date?: string }) => {
  const texts = useLang('refund');
  if (!reason) return null;
  return (
    <View style={styles.block}>
      <Text role="heading" style={styles.title}>
        {texts.refund_feedback}
      </Text>
      <View style={styles.card}>
        <Text style={styles.reason}>{reason}</Text>
        <Text style={styles.date}>{date}</Text>
      </View>
    </View>
  );
});

const styles = createStyles({
  block: { padding: 12, gap: 10, backgroundColor: '#fff' },
  title: { fontSize: 13, lineHeight: 18, color: colors.ink },
  card: { padding: 12, gap: 8, borderRadius: 4, backgroundColor: colors.ground },
  reason: { fontSize: 13, lineHeight: 20, color: colors.ink },
  date: { fontSize: 11, color: colors.quiet, textAlign: 'right' },
});
