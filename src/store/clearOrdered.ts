import { runInAction } from 'mobx';
import { localStorageKeys as keys } from '#/config/names';
import { getStorage, setStorage } from '#/platform/storageUtil';
import { withLimitsAfter } from '#/rules/bag/shares';
import { like } from '#/utils/shape';
import { openOrder } from './openOrder';
import { stores } from './registry';

/** Number of the order whose goods were last removed from the bag, in any window. */
export const lastCleared = () => getStorage(keys.clearedOrder, like<string>(''));

/**
 * Removes ordered goods from the bag, once for all windows. An unpaid order stays stored, in case the
 * customer orders the same again instead of paying it. Group orders have their own page for that.
 */
export async function clearOrdered(orderNo: string, { isPaid = true } = {}) {
  const open = await openOrder.identify();
  if (open?.orderNo !== orderNo) return;
  const { isFromBag, isParty, ordered } = open;
  // Other windows read this when their bag changes, so it must be stored first.
  await Promise.all([
    isPaid || isParty ? openOrder.forget() : openOrder.list(open),
    setStorage(keys.clearedOrder, orderNo),
    setStorage(keys.cupSticker, null),
  ]);
  if (!isFromBag) return;
  const bags = stores.shoppingBagStore;
  const bag = bags.bagOf(isParty);
  runInAction(() => {
    bag.list = withLimitsAfter(ordered, bag.list);
    bags.clearSelectedBagItems({ isParty, ordered });
    bags.distrustBags();
  });
}
