import { type StyleProp, Text, type TextStyle } from 'react-native';
import type { Timed } from '#/api/seckill';
import { colors } from '#/config/colors';
import { CountDownBox } from '#/kit/CountDownBox';

interface Props {
  /** A sentence with the time as "<@time@>". */
  text?: string;
  order: Timed<{ orderWaitTime?: number }>;
  /** The time is up, by the phone: the server knows whether it is. */
  onEnd: () => void;
  style?: StyleProp<TextStyle>;
}

/** How long an order can still be paid. */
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
