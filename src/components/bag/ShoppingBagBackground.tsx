import { observer } from 'mobx-react-lite';
import { Pressable, StyleSheet } from 'react-native';
import { layers } from '#/config/layers';
import { useStores } from '#/store/context';

/** Dims the menu below the open bag or the offers. A tap closes what is uppermost. */
export const ShoppingBagBackground = observer(({ isParty = false }: { isParty?: boolean }) => {
  const { shoppingBagStore: bags } = useStores();
  const bag = bags.bagOf(isParty);
  const isBagOpen = bag.isShowDetail && !(isParty && !bag.list.length);
  if (!isBagOpen && !bag.offers.isOpen) return null;
  const close = () => {
    if (bag.offers.isOpen) bag.offers.setIsOpen(false);
    else bags.toggleDetail(isParty);
  };
  return <Pressable aria-hidden testID="bag-background" style={styles.cover} onPress={close} />;
});

const styles = StyleSheet.create({
  cover: {
    ...StyleSheet.absoluteFill,
    zIndex: layers.cover,
    backgroundColor: 'rgba(52, 52, 52, 0.5)',
  },
});
