import { Text, View } from 'react-native';
import { colors } from '#/config/colors';
import { createStyles, u } from '#/framework/units';
import { type } from '#/kit/type';
import { wholeOptions } from '#/lang/phrases';
import { type Currency, money } from '#/utils/money';
import { GoodsRow, GoodsTag, goodsStyles } from './GoodsRow';

interface Props {
  setMealName?: string;
  /** Of the order. */
  currency: Currency;
  totalPrice?: number | string;
  /** Marks the set as reduced when it is above 0. */
  totalDiscount?: number | string;
  quantity?: number | string;
  /** The members of the set. */
  setMealGoodsLists?: { name?: string; desc?: string }[];
  image?: string;
  showBottomLine?: boolean;
}

/** One bought set meal in a list, with what it consists of. */
export function GoodsSetMeal({
  setMealName,
  currency,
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
        <View style={styles.line}>
          <View style={styles.title}>
            <Text numberOfLines={1} style={goodsStyles.name}>
              {setMealName}
            </Text>
            {Number(totalPrice) > 0 && Number(totalDiscount) > 0 && (
              <GoodsTag mark="markSet" size={u(14)} />
            )}
          </View>
          <Text style={goodsStyles.price}>{money(totalPrice, currency, 'sent')}</Text>
        </View>
        <View style={styles.line}>
          <View style={styles.members}>
            {setMealGoodsLists.map(({ name, desc }, index) => (
              // biome-ignore lint/suspicious/noArrayIndexKey: a set may hold the same drink twice.
              <View key={index}>
                <Text style={styles.member}>{name}</Text>
                {!!desc && <Text style={goodsStyles.quiet}>{wholeOptions(desc)}</Text>}
              </View>
            ))}
          </View>
          <Text style={goodsStyles.quiet}>{`x ${quantity}`}</Text>
        </View>
      </View>
    </GoodsRow>
  );
}

const styles = createStyles({
  about: { flex: 1, gap: 4 },
  line: { flexDirection: 'row', gap: 10 },
  title: { flex: 1, flexDirection: 'row', alignItems: 'center', gap: 5 },
  members: { flex: 1, gap: 6 },
  /** What it is counts more than how it is made. */
  member: { ...type.note, color: colors.text },
});
