import { observer } from 'mobx-react-lite';
import { Text, View } from 'react-native';
import { colors } from '#/config/colors';
import { createStyles } from '#/framework/units';
import { textStyles, type } from '#/kit/type';
import { amountSentence } from '#/lang/phrases';
import type { ZolveaGoods } from '#/rules/checkout/records';
import { useLang, useStores } from '#/store/context';

export const TaxBox = observer(({ drinks }: { drinks: ZolveaGoods }) => {
  const texts = useLang('settlement');
  const { shoppingBagStore: bags } = useStores();
  return (
    <View style={styles.box}>
      <View style={styles.row}>
        <Text style={textStyles.label}>{texts.common_tax}</Text>
        <Text style={textStyles.label}>{bags.money(drinks.taxPrice)}</Text>
      </View>
      {drinks.taxCategory.map(({ tax, totalPrice, taxTotal }) => (
        <Text key={tax} style={styles.line}>
          {amountSentence(texts.sett_tax_detail, { totalPrice, taxTotal }, bags.shop.currency, {
            tax,
          })}
        </Text>
      ))}
    </View>
  );
});

const styles = createStyles({
  box: { marginBottom: 10, padding: 12, borderRadius: 8, gap: 4, backgroundColor: colors.ground },
  row: { flexDirection: 'row', justifyContent: 'space-between' },
  line: { ...type.note, textAlign: 'right' },
});
