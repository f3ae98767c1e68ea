import { observer } from 'mobx-react-lite';
import { Text } from 'react-native';
import { colors } from '#/config/colors';
import { layers } from '#/config/layers';
import { createStyles } from '#/framework/units';
import { Icon } from '#/kit/Icon';
import { type } from '#/kit/type';
import { PlainImage } from '#/platform/PlainImage';
import { Tappable } from '#/platform/Tappable';
import { partyTexts } from '#/texts/party';
import type { Activity } from './Activity';

export const ActivityTip = observer(({ activity }: { activity: Activity }) => {
  const { activityTips } = activity.shown;
  if (!activityTips) return null;
  return (
    <Tappable style={styles.tip} onPress={activity.onGoActivityPage}>
      <Icon src="/img/party/icon_clock.png" style={styles.clock} />
      <Text style={styles.tipText}>{activityTips}</Text>
      <Icon src="/img/order/bill-right-arrow.png" style={styles.arrow} />
    </Tappable>
  );
});

interface Props {
  activity: Activity;
  /** The icon moves aside when the customer scrolls down. */
  isAside: boolean;
}

export const ActivityIcon = observer(({ activity, isAside }: Props) => {
  if (!activity.shown.isShowActivityIcon) return null;
  return (
    <Tappable
      aria-label={partyTexts.activity}
      style={[styles.icon, isAside && styles.aside]}
      onPress={activity.onGoActivityPage}
    >
      <PlainImage uri={activity.icon} style={styles.picture} />
    </Tappable>
  );
});

const styles = createStyles({
  tip: {
    paddingHorizontal: 16,
    paddingVertical: 10,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 6,
    backgroundColor: '#FBF3EA',
  },
  clock: { width: 16, height: 16 },
  tipText: { ...type.text, flex: 1, color: colors.link },
  arrow: { width: 14, height: 14 },
  icon: { position: 'absolute', right: 0, bottom: 100, zIndex: layers.tip },
  aside: { right: -40, opacity: 0.5 },
  picture: { width: 80, height: 80 },
});
