import { type StyleProp, Text, type TextStyle } from 'react-native';
import type { Timed } from '#/api/seckill';
import { colors } from '#/config/colors';
import { CountDownBox } from '#/kit/CountDownBox';

interface Props {
  /** The sentence around the time, which replaces "<@time@>". */
  text?: string;
  order: Timed<{ orderWaitTime?: number }>;
  /** The time has run out by the phone's clock. The server has to confirm it. */
  onEnd: () => void;
  style?: StyleProp<TextStyle>;
}

/** Countdown of the time left to pay an order. */
export function TimeToPay({ text = '', order, onEnd, style }: Props) {
  const [before, after] = text.split('<@time@>');
  return (
    <Text style={style}>
      {before}
      <CountDownBox
        start
        requestTime={order.requestTime}
        cancelCountdown={order.orderWaitTime}
        againReCurrentOrder={onEnd}
        color={colors.link}
      />
      {after}
    </Text>
  );
}
