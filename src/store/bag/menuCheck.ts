import { runInAction } from 'mobx';
import type { MemberActivityRecord } from '#/api/records/activity';
import type { ComboDetailReply } from '#/api/records/menu';
import { getComboMealDetail, getProductDetail } from '#/api/shop';
import type { Items } from '#/rules/bag/changes';
import {
  type BagCheckResult,
  candidatesFor,
  checkItems,
  combosOf,
  type InvalidBagEntry,
  type PresentMenu,
  type ShopHours,
  withDetails,
} from '#/rules/bag/check';
import { isCombo, isProduct } from '#/rules/bag/records';
import type { MenuSection } from '#/rules/menu/menuData';
import type { CurrentShopStore } from '../currentShop';
import type { ShoppingBagStore } from '../shoppingBag';

const hoursOf = (store: CurrentShopStore): ShopHours => ({
  isAppointmentStatus: store.isAppointmentStatus,
  shopClosedAndSupportAppoint: store.shopClosedAndSupportAppoint,
  shopIsInService: store.shopIsInService,
  isAppointable: !!store.shop.appointable,
});

/** The shop sells this set no longer. Any other refusal says nothing of the set: the session may be over. */
const notSold = 1302;

async function setNow(
  set: Parameters<typeof getComboMealDetail>[0],
): Promise<[string, ComboDetailReply | null][]> {
  const { code, data } = await getComboMealDetail(set);
  if (Number(code) === notSold) return [[set.comboMealNo, null]];
  const told = code === 0 ? data : undefined;
  return told?.partitions.some(({ products }) => products.length) ? [[set.comboMealNo, told]] : [];
}

interface ToldMenu extends PresentMenu {
  /** The server has said what can be chosen of the products, and what that costs. */
  isDetailed: boolean;
}

/** What the items are held against. Where the server says no more of them, that is the menu's own data. */
export async function generateShoppingBagProductDetail(
  sections: readonly MenuSection[],
  shopId: number,
  items: Items,
): Promise<ToldMenu> {
  const candidates = candidatesFor(sections, items.filter(isProduct));
  const productIds = [...new Set(candidates.map(({ id }) => id))].join(',');
  const offered = new Set(combosOf(sections).map(({ combo_meal_no }) => combo_meal_no));
  const combos = new Map(
    items
      .filter(isCombo)
      .filter(({ comboMealNo }) => offered.has(comboMealNo))
      .map(({ comboMealNo, activityNo }) => [comboMealNo, { shopId, comboMealNo, activityNo }]),
  );
  const [details, ...sets] = await Promise.all([
    productIds ? getProductDetail({ shopId, productIds }) : undefined,
    ...[...combos.values()].map(setNow),
  ]);
  const known = (details?.code === 0 && details.data?.products) || [];
  return {
    sections,
    products: withDetails(candidates, known),
    isDetailed: !details || known.length > 0,
    sets: new Map(sets.flat()),
  };
}

export interface CheckOptions {
  /** The bag of the group order. */
  isParty?: boolean;
  /** By them the member discount is shared out anew. */
  activities?: readonly MemberActivityRecord[];
}

/** Holds a bag against the menu of its shop, takes out of it what can't be ordered as it is, and says so. */
export async function checkBag(
  store: ShoppingBagStore,
  shopId: number,
  sections: readonly MenuSection[],
  options: CheckOptions,
): Promise<InvalidBagEntry[]> {
  const { activities = [], isParty } = options;
  const bag = store.bagOf(isParty);
  const check = bag.distrust();
  const asked = new Set(bag.list.map(({ uniqueId }) => uniqueId));
  const menu = await generateShoppingBagProductDetail(sections, shopId, bag.list);
  // Another check has begun since then.
  if (check !== bag.checks) return [];
  // What has changed meanwhile may be made of a drink at its old price.
  if (!bag.list.every(({ uniqueId }) => asked.has(uniqueId))) {
    return checkBag(store, shopId, sections, options);
  }
  const { invalid, renewed } = checkItems(bag.list, menu, hoursOf(store));
  runInAction(() => {
    bag.replace(renewed);
    bag.list = bag.list.map((item) => ({ ...item, shopId }));
  });
  if (invalid.length) {
    const way = isParty ? ({ notJump: true, source: 'party' } as const) : undefined;
    store.showInvalidProductsTip(invalid, undefined, way);
    void bag.offers.refresh();
  }
  runInAction(() => {
    bag.shareDiscount(activities);
    bag.isChecked = true;
  });
  return invalid;
}

/** What the menu says of goods that are in no bag of this phone. */
export async function judgeGoods(
  store: CurrentShopStore,
  shopId: number,
  sections: readonly MenuSection[],
  goods: Items,
): Promise<BagCheckResult> {
  const menu = await generateShoppingBagProductDetail(sections, shopId, goods);
  const { invalid, renewed } = checkItems(goods, menu, hoursOf(store));
  const needChangeProductsList = goods.flatMap((item) => {
    const now = renewed.get(item.uniqueId);
    return now && isProduct(now) && isProduct(item) && now.productId !== item.productId
      ? [{ old_unique_id: item.uniqueId, new_product: { ...now, shopId } }]
      : [];
  });
  return { invalidProducts: invalid, needChangeProductsList, renewed };
}
