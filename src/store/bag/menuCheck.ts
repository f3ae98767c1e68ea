import { runInAction } from 'mobx';
import type { ApiResponse } from '#/api/client';
import type { MemberActivityRecord } from '#/api/records/activity';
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

/** The shop sells this set no longer. */
const notSold = 1302;

/** Any other refusal says nothing of the set: the session may be over. */
const isAnswered = ({ code }: ApiResponse) => [0, notSold].includes(Number(code));

/** What the items are held against; undefined: the server didn't say. */
export async function generateShoppingBagProductDetail(
  sections: readonly MenuSection[],
  shopId: number,
  items: Items,
): Promise<PresentMenu | undefined> {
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
    ...[...combos.values()].map(getComboMealDetail),
  ]);
  const known = details?.code === 0 ? details.data?.products : undefined;
  if ((details && !known?.length) || !sets.every(isAnswered)) return undefined;
  return {
    sections,
    products: withDetails(candidates, known ?? []),
    sets: sets.flatMap(({ code, data }) => (code === 0 && data ? [data] : [])),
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
  // Nobody knows whether the drinks are still to be had, or another check has begun since then.
  if (!menu || check !== bag.checks) return [];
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

/** What the menu says of goods that are in no bag of this phone. Undefined: nobody knows. */
export async function judgeGoods(
  store: CurrentShopStore,
  shopId: number,
  sections: readonly MenuSection[],
  goods: Items,
): Promise<BagCheckResult | undefined> {
  const menu = await generateShoppingBagProductDetail(sections, shopId, goods);
  if (!menu) return undefined;
  const { invalid, renewed } = checkItems(goods, menu, hoursOf(store));
  const needChangeProductsList = goods.flatMap((item) => {
    const now = renewed.get(item.uniqueId);
    return now && isProduct(now) && isProduct(item) && now.productId !== item.productId
      ? [{ old_unique_id: item.uniqueId, new_product: { ...now, shopId } }]
      : [];
  });
  return { invalidProducts: invalid, needChangeProductsList, renewed };
}
