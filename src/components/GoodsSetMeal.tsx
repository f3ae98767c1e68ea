import { Text, View } from 'react-native';
import { createStyles, u } from '#/framework/units';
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
        <View style={styles.title}>
          <View style={styles.name}>
            <Text numberOfLines={1} style={goodsStyles.name}>
              {setMealName}
            </Text>
            {Number(totalPrice) > 0 && Number(totalDiscount) > 0 && (
              <GoodsTag mark="markSet" size={u(14)} />
            )}
          </View>
          <View style={styles.numbers}>
            <Text style={goodsStyles.price}>{money(totalPrice, currency, 'sent')}</Text>
            <Text style={goodsStyles.quiet}>{`x${quantity}`}</Text>
          </View>
        </View>
        {setMealGoodsLists.map(({ name, desc }, index) => (
          // biome-ignore lint/suspicious/noArrayIndexKey: a set may hold the same drink twice.
          <View key={index} style={styles.member}>
            <Text numberOfLines={1} style={[goodsStyles.quiet, styles.memberName]}>
              {name}
            </Text>
            <Text style={[goodsStyles.quiet, styles.memberAbout]}>{desc}</Text>
          </View>
        ))}
      </View>
    </GoodsRow>
  );
}

const styles = createStyles({
  about: { flex: 1, minHeight: 45 },
  // The price and the count reach down beside the first member.
  title: { height: 20, flexDirection: 'row', gap: 12 },
  name: { flex: 1, flexDirection: 'row', alignItems: 'center', gap: 8 },
  numbers: { height: 45, alignItems: 'flex-end', gap: 4 },
  member: { flexDirection: 'row', gap: 8, marginTop: 12, marginRight: 40 },
  /** What it is counts more than how it is made. */
  memberName: { flexShrink: 0, maxWidth: '60%' },
  memberAbout: { flexShrink: 1 },
});
