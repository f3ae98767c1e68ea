import { observer } from 'mobx-react-lite';
import type { ReactNode } from 'react';
import { Text, View } from 'react-native';
import type { ProductActivity } from '#/api/records/activity';
import { colors } from '#/config/colors';
import { createStyles } from '#/framework/units';
import { type } from '#/kit/type';
import { optionsText } from '#/lang/phrases';
import type { ProductDetailData } from '#/rules/menu/productDetail';
import { useLang, useStores } from '#/store/context';
import { conditionalPrice } from '../memberOffer';
import { OptionsText } from '../OptionsText';
import { UnitPrice } from '../UnitPrice';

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
  const tax = isUntaxed ? 'none' : 'inShop';
  const offer = conditionalPrice(discount, price, tax, bags.currency);
  return (
    <UnitPrice
      price={offer ? { ...price, discountPrice: -1 } : price}
      tax={tax}
      untaxed={isUntaxed ? texts.index_unInclude_tax_price : undefined}
      style={styles.price}
    >
      {offer ? <Text style={styles.offer}>{offer}</Text> : null}
    </UnitPrice>
  );
});

const styles = createStyles({
  summary: { flexDirection: 'row', alignItems: 'center', gap: 10 },
  words: { flex: 1 },
  price: type.heading,
  offer: { ...type.note, color: colors.link },
  attributes: { ...type.note, marginTop: 2 },
});
