import { useEffect, useState } from 'react';
import { Text } from 'react-native';
import { colors } from '#/config/colors';
import { createStyles } from '#/framework/units';
import { countDownTimeFn } from '#/utils/timeUtils';

interface Props {
  /** Runs, and shows its text, only while this is true. */
  start?: boolean;
  /** The moment from which the period is counted. */
  requestTime?: number;
  /** The period's length in seconds. */
  cancelCountdown?: number | string;
  /** The time is up. */
  againReCurrentOrder?: () => void;
  color?: string;
}

const over = '00:00';

/** Minutes and seconds that are left, by the phone's clock. */
export function CountDownBox(props: Props) {
  const { start = false, requestTime = 0, cancelCountdown = 0, againReCurrentOrder, color } = props;
  const [text, setText] = useState('--:--');
  const duration = Number(cancelCountdown) * 1000;
  const isRunning = start && text !== over && duration > 0 && requestTime > 0;
  useEffect(() => {
    if (!isRunning) return;
    const timer = setInterval(() => {
      const left = countDownTimeFn(requestTime, Date.now(), duration);
      setText(left);
      if (left !== over) return;
      clearInterval(timer);
      againReCurrentOrder?.();
    }, 1000);
    return () => clearInterval(timer);
  }, [isRunning, duration, requestTime, againReCurrentOrder]);
  return <Text style={[styles.text, !!color && { color }]}>{` ${start ? text : ''} `}</Text>;
}

const styles = createStyles({ text: { color: colors.gold } });
