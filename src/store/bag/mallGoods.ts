import { compareStructural, runInAction } from 'mobx';
import { checkProductStrategy, getMallProductDetail, getMallProductWithSkuList } from '#/api/mall';
import type { MallItem } from '#/api/records/mall';
import { entryNow, itemNoOf, withGoods } from '#/rules/bag/mallEntry';
import { leftToBuy } from '#/rules/bag/mallLimits';
import type { BagSelection, MallShoppingBagItem } from '#/rules/bag/records';
import { strategyQuery } from '#/rules/checkout/strategy';
import { settleOrders } from '../orders/settleOrders';
import type { TeaBagsStore } from '../teaBags';

type Numbered = Pick<MallShoppingBagItem, 'itemNo' | 'mainItemNo'>;

const numbersOf = (goods: readonly Numbered[]) => [...new Set(goods.map(itemNoOf))];

/** Loads the purchase limits and postage of these items. */
export async function askForStrategies(bags: TeaBagsStore, goods: readonly { itemNo: string }[]) {
  await settleOrders();
  const { code, data } = await checkProductStrategy(strategyQuery(goods, bags.departmentAddress));
  if (code === 0 && data) bags.setDepartmentSaleStrategy(data);
}

/** The items with their present offers, which only the page of each item knows. */
const withOffers = (items: readonly MallItem[]) =>
  Promise.all(
    items.map(async (item) => {
      const { code, data } = await getMallProductDetail({ itemNo: item.wxItem.itemNo });
      return code === 0 && data ? { ...item, activities: data.activities ?? null } : item;
    }),
  );

/** Loads items with their purchase limits, and their offers if wanted; undefined if the request fails. */
export async function askForItems(
  bags: TeaBagsStore,
  goods: readonly Numbered[],
  { areOffersWanted = false } = {},
) {
  await settleOrders();
  const [items] = await Promise.all([
    getMallProductWithSkuList({ itemNoList: numbersOf(goods).join(',') }),
    askForStrategies(bags, goods),
  ]);
  if (items.code !== 0 || !items.data) return undefined;
  return areOffersWanted ? withOffers(items.data) : items.data;
}

const among = (list: readonly { uniqueId: string }[]) => {
  const keys = new Set(list.map(({ uniqueId }) => uniqueId));
  return ({ uniqueId }: { uniqueId: string }) => keys.has(uniqueId);
};

/** Adds goods to the bag and selects the new ones; with `isWanted`, it selects all of them. */
export function addMallGoods(
  bags: TeaBagsStore,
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

/** Goods that were unavailable and can be bought again. */
const soldAgain = (
  { departmentfailBagList, departmentSaleStrategy: limits }: TeaBagsStore,
  items: readonly MallItem[],
) =>
  departmentfailBagList.flatMap(({ limitSaleNum, ...item }) => {
    const isUsedUp = !!limitSaleNum && leftToBuy(limits[item.itemNo]) <= 0;
    return isUsedUp ? [] : (entryNow(item, items) ?? []);
  });

/** Gives goods of the bag the offers that have begun since they were added. */
export async function findOffers(bags: TeaBagsStore, goods: readonly MallShoppingBagItem[]) {
  const unoffered = numbersOf(goods.filter(({ mallActivityId }) => !mallActivityId));
  const answers = await Promise.all(unoffered.map((itemNo) => getMallProductDetail({ itemNo })));
  const offers = new Map(
    answers.flatMap(({ data }) =>
      data?.activities?.activityNo ? [[data.wxItem.itemNo, data.activities]] : [],
    ),
  );
  if (!offers.size) return;
  const withOffer = (entry: MallShoppingBagItem) => {
    const activities = offers.get(itemNoOf(entry));
    return activities ? { ...entry, activities, mallActivityId: activities.activityNo } : entry;
  };
  bags.setMallFusionBagList(bags.keptMallGoods.map(withOffer));
}

/**
 * Updates texts, prices, stock and limits of the goods in the bag and of those bought directly.
 * Returns what is no longer sold, which the bag then lists separately. Goods that are sold again
 * return to the bag, but not selected. Offers stay as they are, unless the present ones are wanted. What can't
 * be looked up stays, unless its price `isRefused`.
 */
export async function refreshMallGoods(
  bags: TeaBagsStore,
  { areOffersWanted = false, isRefused = false } = {},
) {
  const asked = [
    ...bags.mallFusionBagList,
    ...bags.mallFusionImmediatelyBuyBagList,
    ...bags.departmentfailBagList,
  ];
  if (!asked.length) return [];
  const items = await askForItems(bags, asked, { areOffersWanted });
  if (!items) return [];
  // The bag may have changed during the request.
  const isAsked = ({ itemNo }: MallShoppingBagItem) => asked.some((item) => item.itemNo === itemNo);
  const now = (item: MallShoppingBagItem) =>
    isAsked(item) ? entryNow(item, items, !isRefused) : item;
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
    // Storing an unchanged bag would notify other windows for nothing.
    if (!compareStructural(bag, bagNow)) bags.setMallFusionBagList(bagNow);
    if (atOnce.length) bags.setMallFusionImmediatelyBuyBagList(present(atOnce));
  });
  return [...gone, ...atOnce.filter((item) => !now(item))];
}
