import { View } from 'react-native';
import { GoodsItem } from '#/components/GoodsItem';
import type { MallGoods } from '#/rules/checkout/records';
import { divide } from '#/utils/decimalMath';

interface Props {
  mallGoods: Pick<MallGoods, 'mallShoppingcart'>;
  isSeckill?: boolean;
}

/** The department store's goods of the order. */
export const MallLists = ({ mallGoods, isSeckill = false }: Props) => (
  <View>
    {mallGoods.mallShoppingcart.map(({ uniqueId, thumbnail, name, attrs, quantity, ...item }) => (
      <GoodsItem
        key={uniqueId}
        image={thumbnail}
        name={name}
        desc={attrs}
        currency="CNY"
        price={divide(item.sku?.salePrice ?? item.salePrice, 100)}
        quantity={quantity}
        showTag={isSeckill ? 3 : 0}
      />
    ))}
  </View>
);
