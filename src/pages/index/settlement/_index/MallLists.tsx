import { observer } from 'mobx-react-lite';
import { View } from 'react-native';
import { GoodsItem } from '#/components/GoodsItem';
import { variantText } from '#/lang/phrases';
import { pieceFenOf } from '#/rules/bag/prices';
import type { MallGoods } from '#/rules/checkout/records';
import { divide } from '#/utils/decimalMath';

interface Props {
  mallGoods: Pick<MallGoods, 'mallShoppingcart'>;
  isSeckill?: boolean;
}

export const MallLists = observer(({ mallGoods, isSeckill = false }: Props) => (
  <View>
    {mallGoods.mallShoppingcart.map(({ uniqueId, thumbnail, name, quantity, ...item }) => (
      <GoodsItem
        key={uniqueId}
        image={thumbnail}
        name={name}
        desc={variantText(item.sku)}
        currency="CNY"
        form="short"
        price={divide(pieceFenOf(item), 100)}
        quantity={quantity}
        showTag={isSeckill ? 3 : 0}
      />
    ))}
  </View>
));
