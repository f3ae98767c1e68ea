import { observer } from 'mobx-react-lite';
import { Text, View } from 'react-native';
import { Navigator } from '#/adapter/navigate';
import type { MissionGroup } from '#/api/records/mission';
import { colors } from '#/config/colors';
import { routes } from '#/config/routes';
import { createStyles } from '#/framework/units';
import { Icon } from '#/kit/Icon';
import { LangStore } from '#/lang/langStore';
import { Tappable } from '#/platform/Tappable';
import { useLang } from '#/store/context';

interface Props {
  group: MissionGroup;
  onReceive: () => void;
}

/** Where the server names no target. */
const usualTarget = 20;
const milestones = [0, 0.2, 0.4, 0.6, 0.8, 1];

/** So many orders bring a gift. */
export const MissionFullGift = observer(({ group, onReceive }: Props) => {
  const texts = useLang('mission_center');
  const { type, isShow = true, taskAchievedBoList: [first] = [] } = group;
  if (!type) return null;
  const { achieveTimes: done = 0, times: target = usualTarget, couponUsable = 0 } = first ?? {};
  // Orders that were cancelled after their gift was received count below zero.
  const count = Math.max(0, done);
  const part = target > 0 ? Math.min(1, count / target) : 1;
  return (
    <View style={styles.block}>
      <View style={styles.head}>
        <Text role="heading" style={styles.title}>
          {type}
        </Text>
        <Tappable
          role="link"
          style={styles.link}
          onPress={() => Navigator.to(routes.protocolOpenNebbix)}
        >
          <Text style={styles.linkText}>
            {LangStore.template(texts.mission_center_full_gift_tip, { couponUsable })}
          </Text>
          <Icon src="/img/my/icon_arrow.png" style={styles.arrow} />
        </Tappable>
      </View>
      {isShow ? (
        <>
          <Text style={[styles.count, { marginLeft: `${part * 80}%` }]}>
            {LangStore.template(texts.common_single, { count })}
          </Text>
          <View role="progressbar" aria-valuenow={Math.round(part * 100)} style={styles.track}>
            <View style={[styles.fill, { width: `${part * 100}%` }]} />
            {milestones.map((milestone) => (
              <View
                key={milestone}
                style={[
                  styles.dot,
                  { left: `${milestone * 98}%` },
                  milestone <= part && styles.reached,
                ]}
              />
            ))}
          </View>
          <View style={styles.labels}>
            {milestones.map((milestone) => (
              <Text key={milestone} style={styles.label}>
                {Math.round(milestone * target * 10) / 10}
              </Text>
            ))}
          </View>
          {target > 0 &&
            (done < target ? (
              <Text style={styles.tip}>
                {LangStore.template(texts.mission_center_full_gift_difference, {
                  number: target - done,
                })}
              </Text>
            ) : (
              <Tappable style={styles.button} onPress={onReceive}>
                <Text style={styles.buttonText}>{texts.mission_center_full_gift_receive1}</Text>
              </Tappable>
            ))}
        </>
      ) : (
        <View style={styles.maintenance}>
          <Icon src="/img/my/me_illu_Maintenance.png" style={styles.picture} />
          <Text style={styles.tip}>{texts.mission_center_maintenance}</Text>
        </View>
      )}
    </View>
  );
});

const styles = createStyles({
  block: { marginTop: 10, padding: 16, gap: 8, backgroundColor: '#fff' },
  head: { flexDirection: 'row', alignItems: 'center', gap: 12 },
  title: { flex: 1, fontSize: 16, lineHeight: 22, fontWeight: '600', color: colors.ink },
  link: { flexDirection: 'row', alignItems: 'center', minHeight: 32 },
  linkText: { fontSize: 12, color: colors.quiet },
  arrow: { width: 12, height: 12 },
  count: {
    alignSelf: 'flex-start',
    paddingHorizontal: 8,
    borderRadius: 4,
    overflow: 'hidden',
    fontSize: 11,
    lineHeight: 18,
    color: '#fff',
    backgroundColor: colors.ink,
  },
  track: { height: 4, borderRadius: 2, backgroundColor: '#EDEBE8' },
  fill: { height: 4, borderRadius: 2, backgroundColor: colors.ink },
  dot: {
    position: 'absolute',
    top: -2,
    width: 8,
    height: 8,
    borderRadius: 4,
    backgroundColor: '#DDD9D4',
  },
  reached: { backgroundColor: colors.ink },
  labels: { flexDirection: 'row', justifyContent: 'space-between' },
  label: { fontSize: 11, color: colors.quiet },
  tip: { fontSize: 13, lineHeight: 19, textAlign: 'center', color: colors.quiet },
  button: {
    alignSelf: 'center',
    minWidth: 140,
    minHeight: 38,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 19,
    backgroundColor: colors.gold,
  },
  buttonText: { fontSize: 15, fontWeight: '600', color: '#fff' },
  maintenance: { alignItems: 'center', gap: 8 },
  picture: { width: 200, height: 167 },
});
