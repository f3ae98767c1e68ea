import { Text, View } from 'react-native';
import type { MallLogisticsStep } from '#/api/records/logistics';
import { colors } from '#/config/colors';
import { createStyles } from '#/framework/units';
import { type } from '#/kit/type';

type Step = Pick<MallLogisticsStep, 'context' | 'time'> & Partial<MallLogisticsStep>;

/** The tracking steps of a parcel, the latest first. */
export const ParcelSteps = ({ steps }: { steps: readonly Step[] }) =>
  steps.map(({ logisticsType, context, time }, index) => {
    const isNow = index === 0;
    return (
      <View key={`${time} ${context}`} style={styles.step}>
        <View style={styles.way}>
          <View style={[styles.dot, isNow && styles.now]} />
          {index < steps.length - 1 && <View style={styles.line} />}
        </View>
        <View style={styles.about}>
          {!!logisticsType && (
            <Text style={[styles.type, isNow && styles.current]}>{logisticsType}</Text>
          )}
          <Text style={[styles.context, isNow && styles.current]}>{context}</Text>
          <Text style={styles.time}>{time}</Text>
        </View>
      </View>
    );
  });

const styles = createStyles({
  step: { flexDirection: 'row' },
  way: { width: 14, marginRight: 12, alignItems: 'center' },
  dot: { width: 8, height: 8, marginVertical: 7, borderRadius: 4, backgroundColor: '#E7E7E7' },
  now: { width: 12, height: 12, marginVertical: 5, borderRadius: 6, backgroundColor: colors.gold },
  line: { flex: 1, width: 1, backgroundColor: '#E7E7E7' },
  about: { flex: 1, paddingBottom: 22, gap: 3 },
  type: { ...type.label, color: colors.quiet },
  context: { ...type.text, color: colors.quiet },
  current: { color: colors.ink },
  time: { ...type.note, fontVariant: ['tabular-nums'] },
});
