import { reaction, runInAction } from 'mobx';
import { localStorageKeys as keys } from '#/config/names';
import { setStorage } from '#/platform/storageUtil';
import { choiceOf, withoutUnits } from '#/rules/bag/changes';
import { withLimitsAfter } from '#/rules/bag/shares';
import { openOrders } from '../orders/openOrders';
import type { TeaBagsStore } from '../teaBags';
import { isAdopting } from './memory';

/** Removes from the bag what was ordered, once for all windows, as soon as the order's state says so. */
export function followOrders(store: TeaBagsStore, restored: Promise<void>) {
  openOrders.onTakeOut(async ({ orderNo, isFromBag, isParty, ordered }) => {
    // Other windows read this when their bag changes, so it must be stored first.
    await Promise.all([setStorage(keys.clearedOrder, orderNo), setStorage(keys.cupSticker, null)]);
    if (!isFromBag) {
      const { mallFusionImmediatelyBuyBagList: goods } = store;
      return store.setMallFusionImmediatelyBuyBagList(withoutUnits(goods, ordered));
    }
    await restored;
    const bag = store.bagOf(isParty);
    runInAction(() => {
      const elsewhere = withoutUnits(ordered, bag.list, ({ choice }) => choice);
      bag.repriced = withoutUnits(bag.repriced, elsewhere, choiceOf);
      store.departmentfailBagList = withoutUnits(store.departmentfailBagList, ordered);
      bag.list = withLimitsAfter(ordered, bag.list);
      // The bag of a group order may by now hold what the customer is choosing for the next one.
      if (!isParty || !store.choosingFor) store.clearSelectedBagItems({ isParty, ordered });
      // The order has changed the limits for both.
      for (const one of [false, true]) store.bagOf(one).distrust();
    });
  });
  void restored.then(() =>
    reaction(
      () => {
        const { list, repriced } = store.bagOf();
        return [
          ...[...list, ...repriced].map((item) => ({ ...item, choice: choiceOf(item) })),
          ...store.keptMallGoods,
          ...store.departmentfailBagList,
        ];
      },
      (inBag) => isAdopting() || void openOrders.keepOnly(inBag),
    ),
  );
}
