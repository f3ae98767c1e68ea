import { observer } from 'mobx-react-lite';
import { Text } from 'react-native';
import { colors } from '#/config/colors';
import { useTimeLeft } from '#/framework/shown';
import { createStyles } from '#/framework/units';
import { type } from '#/kit/type';
import { LangStore } from '#/lang/langStore';
import { labelText } from '#/lang/phrases';
import { useLang } from '#/store/context';
import { mallTexts } from '#/texts/mall';
import { Warning } from './Warning';

const second = 1000;
const minute = 60;

interface Props {
  /** End of the reservation in milliseconds, by the phone's clock. */
  until: number;
  /** An exchange is running, so the customer isn't sent away. */
  isBusy: boolean;
  onLeave: () => void;
}

/** Countdown of the time for which the gift is reserved. */
export const TimeLeft = observer(({ until, isBusy, onLeave }: Props) => {
  const texts = useLang('mall');
  const left = Math.ceil(useTimeLeft(until) / second);
  if (left <= 0) {
    return isBusy ? null : (
      <Warning
        title={texts.mall_sure_order_invalid}
        lines={[texts.mall_sure_order_invalid_txt1, texts.mall_sure_order_invalid_txt2]}
        onLeave={onLeave}
      />
    );
  }
  const isShort = left < minute;
  const seconds = left % minute;
  const time = isShort
    ? LangStore.template(mallTexts.seconds, { seconds })
    : LangStore.template(mallTexts.minutesAndSeconds, {
        minutes: Math.floor(left / minute),
        seconds,
      });
  return (
    <Text role="timer" style={[styles.bar, isShort && styles.short]}>
      {labelText(texts.mall_sure_exchange_time, time)}
    </Text>
  );
});

const styles = createStyles({
  bar: {
    ...type.label,
    paddingVertical: 8,
    textAlign: 'center',
    fontVariant: ['tabular-nums'],
    backgroundColor: colors.gold,
  },
  short: { color: '#fff', backgroundColor: colors.red },
});
