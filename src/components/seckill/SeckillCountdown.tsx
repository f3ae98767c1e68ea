import { Fragment, useRef } from 'react';
import { Text, View } from 'react-native';
import { colors } from '#/config/colors';
import { useTimeLeft } from '#/framework/shown';
import { createStyles } from '#/framework/units';
import { type } from '#/kit/type';
import { twoDigits } from '#/utils/timeUtils';

const second = 1000;
const tenth = 100;

/** Hours, minutes and seconds of a duration in milliseconds. */
function getTime(left: number) {
  if (left <= 0) return ['0', '0', '0'];
  const seconds = Math.floor(left / second);
  return [Math.floor(seconds / 3600), Math.floor(seconds / 60) % 60, seconds % 60].map(twoDigits);
}

/** Tenths left of the current second, from 10 to 1. */
const tenthsOf = (left: number) => (left > 0 ? Math.ceil((left % second || second) / tenth) : 0);

const TimeBox = ({ value, isLarge }: { value: string | number; isLarge?: boolean }) => (
  <View style={[styles.box, isLarge && styles.largeBox]}>
    <Text style={[styles.digits, isLarge && styles.largeDigits]}>{value}</Text>
  </View>
);

interface Props {
  /** Seconds left at `requestStartTime`. */
  countdownTime: number;
  /** Time of the request by this phone's clock, which needn't be right. */
  requestStartTime: number;
  /** Runs when the time is up, to load the current state. */
  onAction?: () => void;
  /** For pages about this sale. */
  isLarge?: boolean;
}

/**
 * Each response rounds to whole seconds, so the computed end varies. Ignores changes below a
 * second.
 */
function useSteady(moment: number) {
  const kept = useRef(moment);
  if (Math.abs(moment - kept.current) >= second) kept.current = moment;
  return kept.current;
}

/** Counts down to the start or end of a flash sale. */
export function SeckillCountdown(props: Props) {
  const { countdownTime, requestStartTime, onAction, isLarge } = props;
  const moment = useSteady(requestStartTime + countdownTime * second);
  const left = useTimeLeft(moment, tenth, onAction);
  const time = getTime(left);
  return (
    <View accessible role="timer" aria-label={time.join(':')} style={styles.clock}>
      {['hours', 'minutes', 'seconds'].map((unit, index) => (
        <Fragment key={unit}>
          <TimeBox value={time[index] ?? ''} isLarge={isLarge} />
          <Text style={styles.colon}>:</Text>
        </Fragment>
      ))}
      <TimeBox value={tenthsOf(left)} isLarge={isLarge} />
    </View>
  );
}

const styles = createStyles({
  clock: { flexDirection: 'row', alignItems: 'center' },
  box: {
    minWidth: 22,
    paddingVertical: 2,
    paddingHorizontal: 3,
    borderRadius: 4,
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: colors.gold,
  },
  digits: { ...type.note, fontWeight: '600', color: colors.ink, fontVariant: ['tabular-nums'] },
  largeBox: { minWidth: 32, paddingVertical: 5, borderRadius: 6 },
  largeDigits: { ...type.heading, fontWeight: '700' },
  colon: { ...type.note, marginHorizontal: 3, color: '#fff' },
});
