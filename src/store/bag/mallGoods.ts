import { runInAction } from 'mobx';
import { withGoods } from '#/rules/bag/mallEntry';
import type { BagSelection, MallShoppingBagItem } from '#/rules/bag/records';
import type { ShoppingBagStore } from '../shoppingBag';

/** Goods of the department store join what is in the bag. What is new there goes to the checkout. */
export function addMallGoods(bags: ShoppingBagStore, goods: readonly MallShoppingBagItem[]) {
  const { mallFusionBagList: old, shoppingBagSelectedItemUniqueIds: selection } = bags;
  const isOld = ({ uniqueId }: MallShoppingBagItem) =>
    old.some((item) => item.uniqueId === uniqueId);
  const added = goods
    .filter((item) => !isOld(item))
    .map(({ uniqueId }): BagSelection => ({ type: 'mallFusion', uniqueId }));
  runInAction(() => {
    bags.setShoppingBagSelectedItemUniqueIds([...selection, ...added]);
    bags.setMallFusionBagList(withGoods(old, goods));
  });
}
