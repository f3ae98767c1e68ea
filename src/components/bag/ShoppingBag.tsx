import { observer } from 'mobx-react-lite';
import { useEffect } from 'react';
import { View } from 'react-native';
import { Analytics } from '#/api/analytics';
import { layers } from '#/config/layers';
import { routes } from '#/config/routes';
import { createStyles } from '#/framework/units';
import { AdapterButton } from '#/kit/AdapterButton';
import { reportedProducts } from '#/rules/bag/reports';
import { useStores } from '#/store/context';
import type { Stores } from '#/store/registry';
import { ShoppingBagBar } from './ShoppingBagBar';

function reportSeen({ shoppingBagStore: bags }: Stores, isParty: boolean) {
  const { selectedShoppingBagList: tea, selectedMallFusionBagList: mall } = bags;
  const orderProice = isParty ? bags.partyBagTotalPrice : bags.shoppingBagTotalPrice;
  const seen = (goodsid: number, skunum: number) =>
    Analytics.postUserBase({
      type: 'show',
      data: { eventId: '1.3.7.2', goodsid, orderProice, skunum },
    });
  for (const { productId } of tea.flatMap(reportedProducts)) seen(productId, tea.length);
  for (const { id } of mall) seen(id, mall.length);
}

export interface BagFootProps {
  isParty?: boolean;
  needCode?: boolean;
}

/** The bag bar, clear of what the phone has at the foot of the window. */
export const BagFoot = ({ isParty = false, needCode = false }: BagFootProps) => (
  <>
    <ShoppingBagBar isParty={isParty} needCode={needCode} sourceRoute={routes.menu} />
    {isParty ? <AdapterButton isOnlyEmpty /> : null}
  </>
);

/** The bag bar at the foot of the menu: there while the bag holds something that can be ordered. */
export const ShoppingBag = observer(({ isParty = false, needCode }: BagFootProps) => {
  const stores = useStores();
  const { isShowPartyBag, isShowShoppingBag } = stores.shoppingBagStore;
  const isShown = isParty ? isShowPartyBag : isShowShoppingBag;
  useEffect(() => {
    if (isShown) reportSeen(stores, isParty);
  }, [isShown, stores, isParty]);
  if (!isShown) return null;
  return (
    <View style={styles.foot}>
      <BagFoot isParty={isParty} needCode={needCode} />
    </View>
  );
});

const styles = createStyles({
  foot: { position: 'absolute', left: 0, right: 0, bottom: 0, zIndex: layers.bagBar },
});
