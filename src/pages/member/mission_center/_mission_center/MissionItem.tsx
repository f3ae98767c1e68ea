import { observer } from 'mobx-react-lite';
import { Text, View } from 'react-native';
import { sharedPicture } from '#/adapter/imageUtil';
import type { MissionRecord } from '#/api/records/mission';
import { colors } from '#/config/colors';
import { createStyles } from '#/framework/units';
import { Button } from '#/kit/Button';
import { Icon } from '#/kit/Icon';
import { type } from '#/kit/type';
import { useLang } from '#/store/context';
import { rewardText } from './rewardText';

interface Props {
  item: MissionRecord;
  /** Opens the page where the mission can be completed. */
  onGo: (item: MissionRecord) => void;
  onReceive: (item: MissionRecord) => void;
}

/** The server's code for the check-in mission (`lv3`). */
export const checkIn = '2';

export const MissionItem = observer(({ item, onGo, onReceive }: Props) => {
  const texts = useLang('mission_center');
  const { memberTask, achieveTimes, times = 0, isPacked, isAchieved } = item;
  const { taskName, totalScore, totalExperience, expType, lv3 } = memberTask;
  const count = times === 1 ? '' : ` (${Math.min(achieveTimes, times)}/${times})`;
  const button = () => {
    if (isPacked) {
      return <Icon src={sharedPicture('me_club_task_img_done')} style={styles.done} />;
    }
    if (!isAchieved) {
      return (
        <Button
          kind="second"
          size="small"
          text={texts.mission_center_item_gofinish}
          style={styles.button}
          onPress={() => onGo(item)}
        />
      );
    }
    return (
      <Button
        size="small"
        text={
          lv3 === checkIn ? texts.mission_center_item_checkin : texts.mission_center_item_receive
        }
        style={styles.button}
        onPress={() => onReceive(item)}
      />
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
          {rewardText({ score: totalScore, exp: totalExperience, expType })}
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
  name: type.label,
  reward: { ...type.note, color: colors.link },
  button: { minWidth: 72 },
  done: { width: 44, height: 44 },
});
