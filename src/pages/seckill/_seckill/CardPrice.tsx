import { observer } from 'mobx-react-lite';
import { Text, View } from 'react-native';
import type { Amount } from '#/api/records/order';
import type { SeckillProductDto, SeckillSku } from '#/api/records/seckill';
import { colors } from '#/config/colors';
import { createStyles } from '#/framework/units';
import { type } from '#/kit/type';
import { LangStore } from '#/lang/langStore';
import { seckillTexts } from '#/texts/seckill';
import { type AmountForm, money } from '#/utils/money';

type Priced = Pick<SeckillProductDto | SeckillSku, 'saleFee' | 'originalFee' | 'discountFee'>;

/** What a gift card costs, and what it holds for that. */
export const CardPrice = observer(({ card, form }: { card: Priced; form?: AmountForm }) => {
  const write = (amount: Amount) => money(amount, 'CNY', form);
  const { saleFee = 0, originalFee = 0, discountFee = 0 } = card;
  return (
    <View style={styles.line}>
      <Text style={styles.price}>{write(saleFee)}</Text>
      {Number(originalFee) > Number(saleFee) && (
        <Text style={styles.worth}>
          {LangStore.template(seckillTexts.worth, { amount: write(originalFee) })}
        </Text>
      )}
      {Number(discountFee) > 0 && (
        <SaleTag text={LangStore.template(seckillTexts.extra, { amount: write(discountFee) })} />
      )}
    </View>
  );
});

export const SaleTag = ({ text }: { text?: string }) => <Text style={styles.tag}>{text}</Text>;

const styles = createStyles({
  line: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'baseline', columnGap: 8 },
  price: { ...type.title, fontWeight: '700', color: colors.red, fontVariant: ['tabular-nums'] },
  worth: type.note,
  tag: {
    ...type.mark,
    paddingHorizontal: 5,
    borderRadius: 3,
    color: colors.link,
    backgroundColor: colors.hint,
    overflow: 'hidden',
  },
});
