import { observer } from 'mobx-react-lite';
import { Text, View } from 'react-native';
import type { MissionGroup } from '#/api/records/mission';
import { colors } from '#/config/colors';
import { routes } from '#/config/routes';
import { createStyles } from '#/framework/units';
import { Block } from '#/kit/Block';
import { Button } from '#/kit/Button';
import { Icon } from '#/kit/Icon';
import { TextLink } from '#/kit/TextLink';
import { type } from '#/kit/type';
import { LangStore } from '#/lang/langStore';
import { together } from '#/lang/phrases';
import { useLang } from '#/store/context';
import { memberTexts } from '#/texts/member';

interface Props {
  group: MissionGroup;
  onReceive: () => void;
}

/** Number of orders for a gift if the server sends no target. */
const defaultTarget = 20;
const milestones = [0, 0.2, 0.4, 0.6, 0.8, 1];

/** Progress towards the gift for a number of orders. */
export const MissionFullGift = observer(({ group, onReceive }: Props) => {
  const texts = useLang('mission_center');
  const { type: title, isShow } = group;
  const [first] = group.taskAchievedBoList;
  if (!title) return null;
  const { achieveTimes: done = 0, times: target = defaultTarget, couponUsable = 0 } = first ?? {};
  // The count is negative if orders were cancelled after their gift was received.
  const count = Math.max(0, done);
  const part = target > 0 ? Math.min(1, count / target) : 1;
  return (
    <Block
      title={title}
      style={styles.block}
      end={
        <TextLink
          text={LangStore.template(texts.mission_center_full_gift_tip, { couponUsable })}
          href={routes.protocolOpenNebbix}
        />
      }
    >
      {isShow ? (
        <>
          <View style={styles.above}>
            <View style={{ flexGrow: part }} />
            <Text style={styles.count}>{together(count, texts.common_single)}</Text>
          </View>
          <View style={styles.track}>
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
          {first &&
            target > 0 &&
            (done < target ? (
              <Text style={styles.tip}>
                {LangStore.template(texts.mission_center_full_gift_difference, {
                  number: target - done,
                })}
              </Text>
            ) : (
              <Button
                size="medium"
                text={texts.mission_center_full_gift_receive1}
                style={styles.button}
                onPress={onReceive}
              />
            ))}
        </>
      ) : (
        <View style={styles.maintenance}>
          <Icon src="/img/my/me_illu_Maintenance.png" style={styles.picture} />
          <Text style={styles.tip}>{memberTexts.maintenance}</Text>
        </View>
      )}
    </Block>
  );
});

const styles = createStyles({
  block: { gap: 8, marginTop: 8 },
  /** The count moves from the beginning of the track to its end. */
  above: { flexDirection: 'row' },
  count: {
    ...type.note,
    paddingHorizontal: 8,
    borderRadius: 4,
    overflow: 'hidden',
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
  label: type.note,
  tip: { ...type.text, textAlign: 'center' },
  button: { alignSelf: 'center', minWidth: 140 },
  maintenance: { alignItems: 'center', gap: 8 },
  picture: { width: 200, height: 167 },
});
