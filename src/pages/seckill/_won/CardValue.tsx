import { observer } from 'mobx-react-lite';
import type { Amount } from '#/api/records/order';
import type { SeckillProductDto } from '#/api/records/seckill';
import { colors } from '#/config/colors';
import { MarkedText } from '#/kit/MarkedText';
import { LangStore } from '#/lang/langStore';
import { seckillTexts } from '#/texts/seckill';
import { money } from '#/utils/money';

const write = (amount: Amount) => money(amount, 'CNY', 'sent');

type Props = Pick<SeckillProductDto, 'originalFee' | 'saleFee' | 'discountFee'>;

/** Inside a `Text`: what a gift card holds, and how much of it is free. */
export const CardValue = observer(({ originalFee = 0, saleFee = 0, discountFee = 0 }: Props) => {
  const worth = write(originalFee);
  if (Number(originalFee) === Number(saleFee)) return worth;
  const values = { worth, price: write(saleFee), gift: write(discountFee) };
  return (
    <MarkedText
      text={LangStore.template(seckillTexts.cardValue, values)}
      marks={{ gift: { style: { color: colors.link } } }}
    />
  );
});
