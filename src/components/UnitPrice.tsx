import { observer } from 'mobx-react-lite';
import type { ReactNode } from 'react';
import { type StyleProp, Text, type TextStyle, View } from 'react-native';
import { createStyles } from '#/framework/units';
import { type } from '#/kit/type';
import { together } from '#/lang/phrases';
import type { BagItemPrice } from '#/rules/bag/records';
import { type TaxIn, unitPrice } from '#/rules/bag/unitPrice';
import { useStores } from '#/store/context';
import { menuTexts } from '#/texts/menu';

interface Props {
  price: BagItemPrice;
  /** Tax included in the displayed price, by default as the shop displays it. */
  tax?: TaxIn;
  /** Says that the price is without tax. */
  untaxed?: string;
  style?: StyleProp<TextStyle>;
  /** Follows the price. */
  children?: ReactNode;
}

/** What one unit costs, and the usual price if it is higher. In Japan, a note tells the price with tax. */
export const UnitPrice = observer(({ price, style, untaxed, children, ...props }: Props) => {
  const { shoppingBagStore: bags } = useStores();
  const { tax = bags.shownTax } = props;
  const { paid, regular, reduced } = unitPrice(price, tax);
  const note =
    tax === bags.shownTax
      ? together(untaxed, bags.taxNote(unitPrice(price, 'inShop').paid))
      : menuTexts.includeTaxPrice;
  return (
    <View style={styles.prices}>
      <Text style={[styles.price, style]}>{bags.money(paid)}</Text>
      {reduced === undefined ? null : <Text style={styles.struck}>{bags.money(regular)}</Text>}
      {note ? <Text style={styles.note}>{note}</Text> : null}
      {children}
    </View>
  );
});

const styles = createStyles({
  prices: {
    flexShrink: 1,
    flexDirection: 'row',
    alignItems: 'baseline',
    flexWrap: 'wrap',
    columnGap: 4,
  },
  price: type.item,
  struck: { ...type.note, textDecorationLine: 'line-through' },
  note: type.mark,
});
