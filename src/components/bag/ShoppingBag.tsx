import { observer } from 'mobx-react-lite';
import { useEffect } from 'react';
import { View } from 'react-native';
import { layers } from '#/config/layers';
import { createStyles } from '#/framework/units';
import { FootRoom } from '#/kit/FootRoom';
import type { MenuSection } from '#/rules/menu/menuData';
import { useStores } from '#/store/context';
import { OrderActivityBar } from './OrderActivityBar';
import { reportSeen } from './reports';
import { type BarProps, ShoppingBagBar } from './ShoppingBagBar';

interface Props extends BarProps {
  /** The menu's products, which the bag's offers refer to. */
  products?: readonly MenuSection[];
}

/** The bag bar at the foot of the menu. Hidden while the bag has nothing to order. */
export const ShoppingBag = observer(({ isParty = false, needCode, products }: Props) => {
  const { shoppingBagStore: bags } = useStores();
  const { isShowPartyBag, isShowShoppingBag } = bags;
  const isShown = isParty ? isShowPartyBag : isShowShoppingBag;
  useEffect(() => {
    if (isShown) reportSeen(bags, isParty);
  }, [isShown, bags, isParty]);
  if (!isShown) return null;
  return (
    <View style={styles.foot}>
      <OrderActivityBar isParty={isParty} products={products} />
      <ShoppingBagBar isParty={isParty} needCode={needCode} />
      <FootRoom />
    </View>
  );
});

const styles = createStyles({
  foot: {
    position: 'absolute',
    left: 0,
    right: 0,
    bottom: 0,
    zIndex: layers.bagBar,
    boxShadow: '0 -2px 12px rgba(0, 0, 0, 0.08)',
  },
});
