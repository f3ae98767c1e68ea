import { Text } from 'react-native';
import { colors } from '#/config/colors';
import { useTimeLeft } from '#/framework/shown';
import { createStyles } from '#/framework/units';
import { twoDigits } from '#/utils/timeUtils';

interface Props {
  /** Counts down and shows the time only while true. */
  start?: boolean;
  /** Time of the response by this phone's clock, which needn't be right. */
  requestTime?: number;
  /** Seconds left at `requestTime`. */
  cancelCountdown?: number | string;
  /** Runs when the time is up. */
  againReCurrentOrder?: () => void;
  color?: string;
}

const second = 1000;

/** Minutes and seconds left to pay or act. */
export function CountDownBox(props: Props) {
  const { start = false, requestTime = 0, cancelCountdown = 0, againReCurrentOrder, color } = props;
  const isRunning = start && requestTime > 0 && Number(cancelCountdown) > 0;
  const until = isRunning ? requestTime + Number(cancelCountdown) * second : 0;
  const left = useTimeLeft(until, second, againReCurrentOrder);
  const seconds = Math.max(0, Math.ceil(left / second));
  const time = isRunning
    ? `${twoDigits(Math.floor(seconds / 60))}:${twoDigits(seconds % 60)}`
    : '--:--';
  return (
    <Text role="timer" style={[styles.text, !!color && { color }]}>
      {start ? time : ''}
    </Text>
  );
}

const styles = createStyles({ text: { color: colors.gold, fontVariant: ['tabular-nums'] } });
