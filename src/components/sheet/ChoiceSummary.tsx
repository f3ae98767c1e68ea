import { observer } from 'mobx-react-lite';
import type { ReactNode } from 'react';
import { Text, View } from 'react-native';
import type { ProductActivity } from '#/api/records/activity';
import { colors } from '#/config/colors';
import { createStyles } from '#/framework/units';
import { type } from '#/kit/type';
import { optionsText } from '#/lang/phrases';
import { unitPrice } from '#/rules/bag/unitPrice';
import type { ProductDetailData } from '#/rules/menu/productDetail';
import { useLang, useStores } from '#/store/context';
import { menuTexts } from '#/texts/menu';
import { conditionalPrice } from '../memberOffer';
import { OptionsText } from '../OptionsText';

interface Props {
  detail: ProductDetailData;
  /** Shows prices without tax. */
  isUntaxed: boolean;
  /** The shop's member discount. */
  discount?: ProductActivity | null;
  /** Line limit of the chosen options. */
  lines?: number;
  /** Shown at the end of the row. */
  children?: ReactNode;
}

/** The price of a product with the chosen options, and these options in words. */
export const ChoiceSummary = observer(({ detail, isUntaxed, discount, lines, children }: Props) => (
  <View style={styles.summary}>
    <View style={styles.words}>
      <Price detail={detail} isUntaxed={isUntaxed} discount={discount} />
      <OptionsText
        text={optionsText(detail.attributeStr)}
        lines={lines}
        style={styles.attributes}
      />
    </View>
    {children}
  </View>
));

const Price = observer(({ detail: { price }, isUntaxed, discount }: Props) => {
  const texts = useLang('index');
  const { shoppingBagStore: bags } = useStores();
  const { paid, regular, reduced } = unitPrice(price, isUntaxed ? 'none' : 'inShop');
  const offer = conditionalPrice(discount, price, reduced, bags.currency);
  return (
    <View style={styles.prices}>
      <Text style={styles.price}>{bags.money(offer ? regular : paid)}</Text>
      {reduced === undefined || offer ? null : (
        <Text style={styles.struck}>{bags.money(regular)}</Text>
      )}
      {bags.isShowUnIncludeTaxPrice ? (
        <Text style={styles.note}>
          ({isUntaxed ? texts.index_unInclude_tax_price : menuTexts.includeTaxPrice})
        </Text>
      ) : null}
      {offer ? <Text style={styles.offer}>{offer}</Text> : null}
    </View>
  );
});

const styles = createStyles({
  summary: { flexDirection: 'row', alignItems: 'center', gap: 10 },
  words: { flex: 1 },
  prices: { flexDirection: 'row', alignItems: 'baseline', flexWrap: 'wrap', gap: 6 },
  price: type.heading,
  struck: { ...type.note, textDecorationLine: 'line-through' },
  note: type.mark,
  offer: { ...type.note, color: colors.link },
  attributes: { ...type.note, marginTop: 2 },
});
