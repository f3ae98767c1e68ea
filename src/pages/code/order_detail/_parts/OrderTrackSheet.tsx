import { observer } from 'mobx-react-lite';
import { ScrollView, Text, View } from 'react-native';
import type { RiderPosition } from '#/api/records/order';
import { colors } from '#/config/colors';
import { createStyles } from '#/framework/units';
import { Sheet } from '#/kit/Sheet';
import { type } from '#/kit/type';
import { clockTime } from '#/pages/code/_order/orderTime';
import { useLang } from '#/store/context';

interface Props {
  deliveryLocation?: RiderPosition;
  visible?: boolean;
  closeTrackModal: () => void;
}

/** Progress of a delivery, newest step first. */
export const OrderTrackSheet = observer((props: Props) => {
  const { deliveryLocation, visible = false, closeTrackModal } = props;
  const texts = useLang('code');
  const steps = [...(deliveryLocation?.progress ?? [])].reverse();
  return (
    <Sheet title={texts.take_track} visible={visible} onClose={closeTrackModal}>
      <ScrollView style={styles.list} contentContainerStyle={styles.steps}>
        {steps.map(({ created_at, describe }, index) => (
          <View key={`${created_at} ${describe}`} style={styles.step}>
            <View style={styles.rail}>
              <View style={[styles.connector, index === 0 && styles.open]} />
              <View style={[styles.dot, index === 0 && styles.now]} />
            </View>
            <Text style={[styles.text, styles.time, index === 0 && styles.nowText]}>
              {clockTime(created_at)}
            </Text>
            <Text style={[styles.text, styles.about, index === 0 && styles.nowText]}>
              {describe}
            </Text>
          </View>
        ))}
      </ScrollView>
    </Sheet>
  );
});

const styles = createStyles({
  list: { height: 300 },
  steps: { paddingHorizontal: 24, paddingBottom: 24 },
  step: { flexDirection: 'row', gap: 12 },
  rail: { width: 8, alignItems: 'center', gap: 4 },
  connector: { width: 1, height: 14, backgroundColor: '#D8D4CF' },
  open: { backgroundColor: 'transparent' },
  dot: { width: 8, height: 8, borderRadius: 4, backgroundColor: '#D8D4CF' },
  now: { backgroundColor: colors.ink },
  text: { ...type.text, paddingTop: 12, color: colors.quiet },
  time: { fontVariant: ['tabular-nums'] },
  about: { flex: 1 },
  nowText: { color: colors.ink },
});
