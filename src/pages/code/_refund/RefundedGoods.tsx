import { View } from 'react-native';
import type { MallOrderItem } from '#/api/records/order';
import { GoodsItem } from '#/components/GoodsItem';
import { createStyles } from '#/framework/units';

interface Props {
  goods: readonly MallOrderItem[];
  /** A tap opens their pages. */
  isLink?: boolean;
}

/** The goods that an application is about. */
export const RefundedGoods = ({ goods, isLink = false }: Props) => (
  <View style={styles.goods}>
    {goods.map(({ id, itemNo, itemName, itemAttribute, thumbnail, itemCount, payFee }) => (
      <GoodsItem
        key={id}
        image={thumbnail}
        name={itemName}
        desc={itemAttribute}
        currency="CNY"
        price={payFee}
        quantity={itemCount}
        itemNo={isLink ? itemNo : undefined}
      />
    ))}
  </View>
);

// Each of them has room of its own above and below.
const styles = createStyles({ goods: { marginVertical: -12 } });
