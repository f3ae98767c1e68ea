import { observer } from 'mobx-react-lite';
import { Text, View } from 'react-native';
import { money } from '#/adapter/money';
import type { SeckillProductDto } from '#/api/records/seckill';
import { colors } from '#/config/colors';
import { createStyles } from '#/framework/units';
import { type } from '#/kit/type';
import { LangStore } from '#/lang/langStore';
import { seckillTexts } from '#/texts/seckill';

export const CardPrice = observer(({ card }: { card: SeckillProductDto }) => {
  const { saleFee, discountFee } = card;
  return (
    <View style={styles.line}>
      <Text style={styles.price}>{money(saleFee, 'CNY')}</Text>
      {Number(discountFee) > 0 && (
        <SaleTag
          text={LangStore.template(seckillTexts.extra, { amount: money(discountFee, 'CNY') })}
        />
      )}
    </View>
  );
});

export const SaleTag = ({ text }: { text?: string }) => <Text style={styles.tag}>{text}</Text>;

const styles = createStyles({
  line: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'baseline', columnGap: 8 },
  price: { ...type.title, fontWeight: '700', color: colors.red, fontVariant: ['tabular-nums'] },
  tag: {
    ...type.mark,
    paddingHorizontal: 5,
    borderRadius: 3,
    color: colors.link,
    backgroundColor: colors.hint,
    overflow: 'hidden',
  },
});
