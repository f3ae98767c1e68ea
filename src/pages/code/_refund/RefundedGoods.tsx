import { View } from 'react-native';
import type { MallOrderItem } from '#/api/records/order';
import { GoodsItem } from '#/components/GoodsItem';
import { createStyles } from '#/framework/units';
import { goodsPrices } from '#/rules/orders/priceLines';

interface Props {
  goods: readonly MallOrderItem[];
  /** A tap opens their pages. */
  isLink?: boolean;
  /** Beside what was paid stands what they cost before. */
  hasFullPrice?: boolean;
}

/** The goods that an application is about. */
export const RefundedGoods = ({ goods, isLink = false, hasFullPrice = false }: Props) => (
  <View style={styles.goods}>
    {goods.map((item) => (
      <GoodsItem
        key={item.id}
        image={item.thumbnail}
        name={item.itemName}
        desc={item.itemAttribute}
        currency="CNY"
        {...(hasFullPrice ? goodsPrices(item) : { price: item.payFee })}
        quantity={item.itemCount}
        itemNo={isLink ? item.itemNo : undefined}
      />
    ))}
  </View>
);

// Each of them has room of its own above and below.
const styles = createStyles({ goods: { marginVertical: -12 } });
