import { View } from 'react-native';
import type { MallOrderItem } from '#/api/records/order';
import { GoodsItem } from '#/components/GoodsItem';
import { createStyles } from '#/framework/units';
import { goodsPrices } from '#/rules/orders/priceLines';

interface Props {
  goods: readonly MallOrderItem[];
  /** A tap on an item opens its product page. */
  isLink?: boolean;
  /** Shows the original price beside the price paid. */
  hasFullPrice?: boolean;
}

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

// Items have vertical space of their own.
const styles = createStyles({ goods: { marginVertical: -12 } });
