import { observer } from 'mobx-react-lite';
import { money } from '#/adapter/money';
import type { Amount } from '#/api/records/order';
import type { SeckillProductDto } from '#/api/records/seckill';
import { colors } from '#/config/colors';
import { MarkedText } from '#/kit/MarkedText';
import { LangStore } from '#/lang/langStore';
import { marked } from '#/lang/phrases';
import { seckillTexts } from '#/texts/seckill';

const write = (amount?: Amount) => money(amount, 'CNY');

interface Props extends Pick<SeckillProductDto, 'originalFee' | 'saleFee' | 'discountFee'> {
  /** Formats the amount of the bonus. */
  extra?: (amount: string) => string;
}

const giftText = (amount: string) => LangStore.template(seckillTexts.extra, { amount });

/** Value of a gift card with its bonus. Must be placed inside a `Text`. */
export const CardValue = observer((props: Props) => {
  const { originalFee, saleFee, discountFee, extra = giftText } = props;
  const worth = write(originalFee);
  const isPlain = saleFee === undefined || Number(originalFee) === Number(saleFee);
  if (isPlain || !Number(discountFee)) return worth;
  const gift = marked('gift', extra(write(discountFee)));
  return (
    <MarkedText
      text={LangStore.template(seckillTexts.cardValue, {
        worth,
        price: write(saleFee),
        extra: gift,
      })}
      marks={{ gift: { style: { color: colors.link } } }}
    />
  );
});
