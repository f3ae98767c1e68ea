import { observer } from 'mobx-react-lite';
import { useEffect, useState } from 'react';
import { Pressable, StyleSheet } from 'react-native';
import { AppEvents } from '#/adapter/appEvents';
import { layers } from '#/config/layers';
import { eventNames } from '#/config/names';
import { useStores } from '#/store/context';

/** Dims the menu below the open bag or the offers. A tap closes what is uppermost. */
export const ShoppingBagBackground = observer(({ isParty = false }: { isParty?: boolean }) => {
  const { shoppingBagStore: bags } = useStores();
  const [isShowRedemption, setIsShowRedemption] = useState(false);
  const { events } = AppEvents.getInstance();
  useEffect(() => {
    const subscription = events.on(eventNames.showRedemptionActivity, setIsShowRedemption);
    return () => subscription.remove();
  }, [events]);

  const bag = bags.bagOf(isParty);
  const isBagOpen = bag.isShowDetail && !(isParty && !bag.list.length);
  if (!isBagOpen && !isShowRedemption) return null;
  const close = () => {
    if (isShowRedemption) events.trigger(eventNames.showRedemptionActivity, false);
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
