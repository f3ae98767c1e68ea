import { compareStructural, runInAction } from 'mobx';
import { checkProductStrategy, getMallProductWithSkuList } from '#/api/mall';
import type { MallItem } from '#/api/records/mall';
import { entryNow, withGoods } from '#/rules/bag/mallEntry';
import { mallItem } from '#/rules/bag/mallItem';
import { leftToBuy } from '#/rules/bag/mallLimits';
import type { BagSelection, MallShoppingBagItem } from '#/rules/bag/records';
import { strategyQuery } from '#/rules/checkout/strategy';
import { listIn } from '#/utils/shape';
import type { ShoppingBagStore } from '../shoppingBag';

const numbersOf = (goods: readonly { itemNo: string }[]) => [
  ...new Set(goods.map(({ itemNo }) => itemNo)),
];

/** How many of these items this customer may buy, and what it costs to send them. */
export async function askForStrategies(
  bags: ShoppingBagStore,
  goods: readonly { itemNo: string }[],
) {
  const { code, data } = await checkProductStrategy(strategyQuery(goods, bags.departmentAddress));
  if (code === 0 && data) bags.setDepartmentSaleStrategy(data);
}

/** What the store sells of these items, and how many of them this customer may buy; undefined: nobody knows. */
export async function askForItems(bags: ShoppingBagStore, goods: readonly { itemNo: string }[]) {
  const [items] = await Promise.all([
    getMallProductWithSkuList({ itemNoList: numbersOf(goods).join(',') }),
    askForStrategies(bags, goods),
  ]);
  return items.code === 0 ? listIn(items.data, mallItem) : undefined;
}

const among = (list: readonly { uniqueId: string }[]) => {
  const keys = new Set(list.map(({ uniqueId }) => uniqueId));
  return ({ uniqueId }: { uniqueId: string }) => keys.has(uniqueId);
};

/** Goods join what is in the bag. What is new there goes to the checkout; with `isWanted` all of them do. */
export function addMallGoods(
  bags: ShoppingBagStore,
  goods: readonly MallShoppingBagItem[],
  { isWanted = false } = {},
) {
  const { keptMallGoods: old, shoppingBagSelectedItemUniqueIds: selection } = bags;
  const isThere = among(isWanted ? selection : old);
  const isAdded = among(goods);
  const chosen = goods
    .filter((item) => !isThere(item))
    .map(({ uniqueId }): BagSelection => ({ type: 'mallFusion', uniqueId }));
  runInAction(() => {
    bags.setShoppingBagSelectedItemUniqueIds([...selection, ...chosen]);
    bags.setMallFusionBagList(withGoods(old, goods));
    bags.departmentfailBagList = bags.departmentfailBagList.filter((item) => !isAdded(item));
  });
}

/** What couldn't be bought any more, and can. */
const soldAgain = (
  { departmentfailBagList, departmentSaleStrategy: limits }: ShoppingBagStore,
  items: readonly MallItem[],
) =>
  departmentfailBagList.flatMap(({ limitSaleNum, ...item }) => {
    const isUsedUp = !!limitSaleNum && leftToBuy(limits[item.itemNo]) <= 0;
    return isUsedUp ? [] : (entryNow(item, items) ?? []);
  });

/**
 * Prices, stock and limits of the goods in the bag, and of those that are bought at once, become those of now, in the
 * customer's language. What the store sells no longer lies apart from then on; answers what that is. What it sells
 * again waits in the bag until the customer chooses it.
 */
export async function refreshMallGoods(bags: ShoppingBagStore) {
  const asked = [
    ...bags.mallFusionBagList,
    ...bags.mallFusionImmediatelyBuyBagList,
    ...bags.departmentfailBagList,
  ];
  if (!asked.length) return [];
  const items = await askForItems(bags, asked);
  if (!items) return [];
  // The bag may have changed meanwhile.
  const isAsked = ({ itemNo }: MallShoppingBagItem) => asked.some((item) => item.itemNo === itemNo);
  const now = (item: MallShoppingBagItem) => (isAsked(item) ? entryNow(item, items) : item);
  const present = (list: readonly MallShoppingBagItem[]) => list.flatMap((item) => now(item) ?? []);
  const { keptMallGoods: bag, mallFusionImmediatelyBuyBagList: atOnce } = bags;
  const gone = bag.filter((item) => !now(item));
  const back = soldAgain(bags, items);
  const bagNow = withGoods(present(bag), back);
  runInAction(() => {
    if (back.length) {
      const isBack = among(back);
      const { departmentfailBagList: failed, shoppingBagSelectedItemUniqueIds: selection } = bags;
      bags.departmentfailBagList = failed.filter((item) => !isBack(item));
      bags.setShoppingBagSelectedItemUniqueIds(selection.filter((item) => !isBack(item)));
    }
    bags.setFailBagList(gone);
    // Other windows needn't hear of a bag that is as it was.
    if (!compareStructural(bag, bagNow)) bags.setMallFusionBagList(bagNow);
    if (atOnce.length) bags.setMallFusionImmediatelyBuyBagList(present(atOnce));
  });
  return [...gone, ...atOnce.filter((item) => !now(item))];
}
