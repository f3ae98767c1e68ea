import { colors } from '#/config/colors';
import { createStyles } from '#/framework/units';
import { MarkedText } from '#/kit/MarkedText';
import { LangStore } from '#/lang/langStore';
import { marked, together } from '#/lang/phrases';
import { orderTexts } from '#/texts/order';

interface Props {
  /** Time left, such as "14:56". */
  time: string;
  /** The chain's text, which follows the time. */
  text?: string;
}

/** Tells how long an order can be paid; to be used inside a `Text`. */
export const PayWithin = ({ time, text }: Props) => {
  const left = marked('time', time);
  return (
    <MarkedText
      text={LangStore.template(orderTexts.payWithin, { time: left }) || together(left, text)}
      marks={{ time: { style: styles.time } }}
    />
  );
};

const styles = createStyles({
  time: { color: colors.link, fontWeight: '600', fontVariant: ['tabular-nums'] },
});
