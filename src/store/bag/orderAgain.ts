import { runInAction } from 'mobx';
import type { MemberActivityRecord } from '#/api/records/activity';
import type { InvalidBagEntry } from '#/rules/bag/check';
import { entryFromOrder } from '#/rules/bag/orderAgain';
import type { IShoppingBagItem, OrderedDrink } from '#/rules/bag/records';
import type { MenuSection } from '#/rules/menu/menuData';
import { MenuProductCache, type Wish } from '../menu/menuProductCache';
import type { TeaBagsStore } from '../teaBags';
import { generateShoppingBagProductDetail } from './menuCheck';
import { tellReloadFailed } from './notices';

interface Place {
  shopId: number;
  sections: readonly MenuSection[];
  activities: readonly MemberActivityRecord[];
}

/** The wish whose drinks are being put into the bag. */
let taken: Wish | undefined;

/** Fills the bag with the drinks of a past order that wait for a menu, at today's prices. */
export async function takeWaitingOrder(store: TeaBagsStore, place: Place) {
  const cache = MenuProductCache.getInstance();
  const { wish } = cache;
  const { drinks } = wish;
  // While a group order is open, the customer's own drinks wait.
  if (!drinks?.length || !place.sections.length || store.ownPlace || taken === wish) return;
  taken = wish;
  const isWanted = () => cache.wish === wish && store.shop.id === place.shopId;
  const isFilled = await fill(store, drinks, place, isWanted);
  if (taken === wish) taken = undefined;
  if (isFilled) {
    wish.drinks = undefined;
    void store.bagOf().offers.refresh();
    // If current prices are unknown, the drinks wait for the next menu.
  } else if (isWanted()) tellReloadFailed();
}

/** Returns false if current prices are unknown, or the drinks aren't wanted there any more. */
async function fill(
  store: TeaBagsStore,
  items: OrderedDrink[],
  { shopId, sections, activities }: Place,
  isWanted: () => boolean,
) {
  const menu = await generateShoppingBagProductDetail(sections, shopId, items);
  // Topping prices are only in the product details.
  const isPriced = menu.isDetailed || !items.some(({ price }) => price.materialPrice > 0);
  if (!isPriced || !menu.isPriced || !isWanted()) return false;
  const { takesOrders } = store;
  runInAction(() => {
    const entries: IShoppingBagItem[] = [];
    const invalid: InvalidBagEntry[] = [];
    for (const item of items) {
      const { uniqueId } = item;
      const { entry, missing = [] } = entryFromOrder(item, menu.products) ?? {};
      const isMade = !store.shopIsBusyButForPreMade || entry?.isPreMade === 1;
      if (entry && takesOrders && isMade) entries.push({ ...entry, shopId });
      else invalid.push({ uniqueId, name: item.sname });
      invalid.push(...missing.map((name) => ({ uniqueId, name })));
    }
    // Drinks in the bag are only replaced if some of the order is available.
    if (entries.length) store.clearDrinks();
    for (const entry of entries) {
      store.changeShoppingBagItem(activities, entry.uniqueId, entry.quantity || 1, entry);
    }
    const bag = store.bagOf();
    // Without new entries, the selection stays as the customer left it.
    if (entries.length) bag.select(...bag.list.map(({ uniqueId }) => uniqueId));
    bag.shareOffers(activities);
    store.showInvalidProductsTip(invalid);
  });
  return true;
}
