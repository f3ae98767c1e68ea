import { Text, View } from 'react-native';
import { type AmountForm, type Currency, money } from '#/adapter/money';
import { colors } from '#/config/colors';
import { createStyles, u } from '#/framework/units';
import { type } from '#/kit/type';
import { quantityText } from '#/lang/phrases';
import { GoodsRow, GoodsTag, goodsStyles } from './GoodsRow';
import { OptionsText } from './OptionsText';

interface Props {
  setMealName?: string;
  currency: Currency;
  /** Form of the price. By default, orders show it as the server has sent it. */
  form?: AmountForm;
  totalPrice?: number | string;
  /** Marks the set as discounted if above 0. */
  totalDiscount?: number | string;
  quantity?: number | string;
  setMealGoodsLists?: { name?: string; desc?: string }[];
  image?: string;
  showBottomLine?: boolean;
}

/** A combo meal of an order in a list, with its products. */
export function GoodsSetMeal({
  setMealName,
  currency,
  form = 'sent',
  totalPrice = 0,
  totalDiscount = -1,
  quantity = 1,
  setMealGoodsLists = [],
  image,
  showBottomLine,
}: Props) {
  return (
    <GoodsRow image={image} showBottomLine={showBottomLine}>
      <View style={styles.about}>
        <View style={goodsStyles.head}>
          <View style={goodsStyles.title}>
            <Text style={goodsStyles.name}>{setMealName}</Text>
            {Number(totalPrice) > 0 && Number(totalDiscount) > 0 && (
              <GoodsTag mark="markSet" size={u(14)} />
            )}
          </View>
          <Text style={goodsStyles.price}>{money(totalPrice, currency, form)}</Text>
        </View>
        <View style={styles.line}>
          <View style={styles.members}>
            {setMealGoodsLists.map(({ name, desc }, index) => (
              // biome-ignore lint/suspicious/noArrayIndexKey: a set may hold the same drink twice.
              <View key={index}>
                <Text style={styles.member}>{name}</Text>
                {!!desc && <OptionsText text={desc} style={goodsStyles.quiet} />}
              </View>
            ))}
          </View>
          <Text style={goodsStyles.quiet}>{quantityText(quantity)}</Text>
        </View>
      </View>
    </GoodsRow>
  );
}

const styles = createStyles({
  about: { flex: 1, gap: 4 },
  line: { flexDirection: 'row', gap: 10 },
  members: { flex: 1, gap: 6 },
  member: { ...type.note, color: colors.text },
});
