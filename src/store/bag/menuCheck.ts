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
  withDetails,
} from '#/rules/bag/check';
import { setId } from '#/rules/bag/keys';
import { isCombo, isProduct } from '#/rules/bag/records';
import type { MenuSection } from '#/rules/menu/menuData';
import type { CurrentShopStore } from '../currentShop';
import { openOrders } from '../orders/openOrders';
import type { TeaBagsStore } from '../teaBags';
import { tellRemoved } from './newPrices';

/** Code for a combo meal that is no longer sold. Other errors may just mean an expired session. */
const notSold = 1302;

async function setNow(
  set: Parameters<typeof getComboMealDetail>[0],
): Promise<[string, ComboDetailReply | null][]> {
  const { code, data } = await getComboMealDetail(set);
  const id = setId(set);
  if (Number(code) === notSold) return [[id, null]];
  const told = code === 0 ? data : undefined;
  return told?.partitions.some(({ products }) => products.length) ? [[id, told]] : [];
}

interface ToldMenu extends PresentMenu {
  /** Whether the server has sent the products' options and their prices. */
  isDetailed: boolean;
  /** The menu itself may have no prices for drinks with options. */
  isPriced: boolean;
}

/** Loads current data for the items. The menu's own data is used if the server sends no details. */
export async function generateShoppingBagProductDetail(
  sections: readonly MenuSection[],
  shopId: number,
  items: Items,
): Promise<ToldMenu> {
  const candidates = candidatesFor(sections, items.filter(isProduct));
  const productIds = [...new Set(candidates.map(({ id }) => id))].join(',');
  const offered = combosOf(sections).map(({ combo_meal_no, activity_no }) =>
    setId({ comboMealNo: combo_meal_no ?? '', activityNo: activity_no ?? '' }),
  );
  const combos = new Map(
    items
      .filter(isCombo)
      .filter((set) => offered.includes(setId(set)))
      .map(({ comboMealNo, activityNo }) => {
        const set = { shopId, comboMealNo, activityNo };
        return [setId(set), set];
      }),
  );
  const [details, ...sets] = await Promise.all([
    productIds ? getProductDetail({ shopId, productIds }) : undefined,
    ...[...combos.values()].map(setNow),
  ]);
  const known = (details?.code === 0 && details.data?.products) || [];
  const isDetailed = !details || known.length > 0;
  return {
    sections,
    products: withDetails(candidates, known),
    isDetailed,
    isPriced: isDetailed || candidates.every(({ skus }) => skus.length),
    sets: new Map(sets.flat()),
  };
}

export interface CheckOptions {
  /** Checks the bag of the group order instead of the customer's own. */
  isParty?: boolean;
  /** Used to distribute the member discount again. */
  activities?: readonly MemberActivityRecord[];
  /** The bag holds the drinks of a whole group, which only its members can change. */
  isShared?: boolean;
  /** A checkout shows the bag, and keeps its amounts until they turn out to have changed. */
  isInUse?: boolean;
}

/** Checks a bag against the menu, and removes what can't be ordered any more. */
export async function checkBag(
  store: TeaBagsStore,
  shopId: number,
  sections: readonly MenuSection[],
  options: CheckOptions,
): Promise<InvalidBagEntry[]> {
  const { activities = [], isParty } = options;
  const bag = store.bagOf(isParty);
  const check = bag.beginCheck(options.isInUse);
  const asked = new Set(bag.list.map(({ uniqueId }) => uniqueId));
  const [held, menu] = await Promise.all([
    openOrders.heldGoods(!!isParty),
    generateShoppingBagProductDetail(sections, shopId, bag.list),
  ]);
  // A newer check has started.
  if (check !== bag.checks) return [];
  // Nothing leaves the bag because its price is unknown. The next check follows before the checkout.
  if (!menu.isPriced) return [];
  // Entries that changed during the request may still have old prices.
  if (!bag.list.every(({ uniqueId }) => asked.has(uniqueId))) {
    return checkBag(store, shopId, sections, options);
  }
  const { invalid, renewed } = checkItems(bag.list, { ...menu, held }, store);
  bag.adapt(() => {
    // New keys can equal those of entries that have to go, so these go first.
    bag.list = bag.list.filter(({ uniqueId }) => renewed.has(uniqueId));
    bag.repriced = [...bag.repriced, ...invalid.flatMap(({ repriced }) => repriced?.to ?? [])];
    bag.replace(renewed);
    bag.list = bag.list.map((item) => ({ ...item, shopId }));
  });
  if (invalid.length) {
    void tellRemoved(bag, invalid, options);
    void bag.offers.refresh();
  }
  bag.adapt(() => {
    bag.shareOffers(activities);
    bag.trust();
  });
  return invalid;
}

/** Checks drinks that are in no bag of this phone against the menu. */
export async function judgeDrinks(
  store: CurrentShopStore,
  shopId: number,
  sections: readonly MenuSection[],
  drinks: Items,
): Promise<BagCheckResult> {
  const menu = await generateShoppingBagProductDetail(sections, shopId, drinks);
  const { invalid, renewed } = menu.isPriced
    ? checkItems(drinks, menu, store)
    : { invalid: [], renewed: new Map(drinks.map((item) => [item.uniqueId, item])) };
  const needChangeProductsList = drinks.flatMap((item) => {
    const now = renewed.get(item.uniqueId);
    return now && isProduct(now) && isProduct(item) && now.productId !== item.productId
      ? [{ old_unique_id: item.uniqueId, new_product: { ...now, shopId } }]
      : [];
  });
  return { invalidProducts: invalid, needChangeProductsList, renewed };
}
