import { observer } from 'mobx-react-lite';
import { Text, View } from 'react-native';
import type { MissionRecord } from '#/api/records/mission';
import { colors } from '#/config/colors';
import { createStyles } from '#/framework/units';
import { Icon } from '#/kit/Icon';
import { Tappable } from '#/platform/Tappable';
import { useLang } from '#/store/context';
import { rewardText } from './rewardText';

interface Props {
  item: MissionRecord;
  /** Leads to where the mission can be done. */
  onGo: (item: MissionRecord) => void;
  onReceive: (item: MissionRecord) => void;
}

/** As the server numbers it. */
export const checkIn = '2';

export const MissionItem = observer(({ item, onGo, onReceive }: Props) => {
  const texts = useLang('mission_center');
  const { memberTask, achieveTimes = 0, times = 0, isPacked, isAchieved } = item;
  const { taskName, totalScore, totalExperience, expType, lv3 } = memberTask;
  const count = times === 1 ? '' : ` (${Math.min(achieveTimes, times)}/${times})`;
  const button = () => {
    if (isPacked) {
      return <Icon src="/img/weapp/images/member/me_club_task_img_done.png" style={styles.done} />;
    }
    if (!isAchieved) {
      return (
        <Tappable style={[styles.button, styles.quiet]} onPress={() => onGo(item)}>
          <Text style={styles.quietText}>{texts.mission_center_item_gofinish}</Text>
        </Tappable>
      );
    }
    return (
      <Tappable style={styles.button} onPress={() => onReceive(item)}>
        <Text style={styles.buttonText}>
          {lv3 === checkIn ? texts.mission_center_item_checkin : texts.mission_center_item_receive}
        </Text>
      </Tappable>
    );
  };
  return (
    <View style={styles.row}>
      <View style={styles.about}>
        <Text style={styles.name}>
          {taskName}
          {count}
        </Text>
        <Text style={styles.reward}>
          {rewardText({ score: totalScore, exp: totalExperience, expType }, texts)}
        </Text>
      </View>
      {button()}
    </View>
  );
});

const styles = createStyles({
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 12,
    minHeight: 66,
    paddingVertical: 10,
    borderTopWidth: 0.5,
    borderTopColor: colors.line,
  },
  about: { flex: 1, gap: 4 },
  name: { fontSize: 15, lineHeight: 21, color: colors.ink },
  reward: { fontSize: 12, lineHeight: 17, color: colors.link },
  button: {
    minWidth: 64,
    minHeight: 30,
    paddingHorizontal: 12,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 15,
    backgroundColor: colors.gold,
  },
  buttonText: { fontSize: 13, fontWeight: '500', color: '#fff' },
  quiet: { borderWidth: 1, borderColor: '#E9E9E9', backgroundColor: '#F5F6F7' },
  quietText: { fontSize: 13, color: '#5D5D5D' },
  done: { width: 44, height: 44 },
});
