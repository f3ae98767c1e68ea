import { observer } from 'mobx-react-lite';
import { Text } from 'react-native';
import { useTimeLeft } from '#/framework/shown';
import { textStyles } from '#/kit/type';
import { LangStore } from '#/lang/langStore';
import { seckillTexts } from '#/texts/seckill';

/** Longest time left to wait. `until` is in milliseconds by the phone's clock. */
export const LineUpCountdown = observer(({ until }: { until: number }) => {
  const seconds = Math.ceil(useTimeLeft(until) / 1000);
  return (
    <Text role="timer" style={textStyles.title}>
      {seconds > 0
        ? LangStore.template(seckillTexts.queueLeft, { seconds })
        : seckillTexts.queueEnding}
    </Text>
  );
});
