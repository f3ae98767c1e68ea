import { runInAction } from 'mobx';
import type { MemberActivityRecord } from '#/api/records/activity';
import type { InvalidBagEntry } from '#/rules/bag/check';
import { entryFromOrder } from '#/rules/bag/orderAgain';
import type { BagSelection, IShoppingBagItem } from '#/rules/bag/records';
import type { MenuSection } from '#/rules/menu/menuData';
import { MenuProductCache } from '../menu/menuProductCache';
import type { ShoppingBagStore } from '../shoppingBag';
import { generateShoppingBagProductDetail } from './menuCheck';
import { tellReloadFailed } from './notices';

/** Where the goods are wanted again. */
interface Place {
  shopId: number;
  sections: readonly MenuSection[];
  activities: readonly MemberActivityRecord[];
}

/** Goods of a past order that wait for a menu go into the bag, at today's prices. */
export async function takeWaitingOrder(store: ShoppingBagStore, place: Place) {
  const { shopId, sections, activities } = place;
  const cache = MenuProductCache.getInstance();
  const { oneMoreOrderItems: items, oneMoreOrderAddress: address } = cache.getOMOItems();
  const mallItems = cache.getMallOMOItems();
  // Without a menu only the department store can answer; drinks go on waiting.
  const isTea = !!items?.length && sections.length > 0;
  const isMall = !!mallItems?.length && !store.isAirportShop && !store.isOverseasShop;
  if (!isTea && !isMall) return;
  if (isTea) cache.initialOMOItems();
  else cache.setMallOMOItems(null);

  if (isTea && !(await fill(store, items, place))) {
    cache.setMallOMOItems(mallItems);
    // The customer has gone to another shop.
    if (store.shop.id !== shopId) return;
    // Nobody knows what the goods cost now: they wait for the next menu.
    if (!cache.getOMOItems().oneMoreOrderItems) cache.setOMOItems(items, address);
    tellReloadFailed();
    return;
  }
  const bag = store.bagOf();
  runInAction(() => {
    if (isMall) store.mallFusionBagList = mallItems;
    const chosen = (type: BagSelection['type'], list: readonly { uniqueId: string }[]) =>
      list.map(({ uniqueId }): BagSelection => ({ type, uniqueId }));
    bag.selection = [
      ...chosen('zolvea', bag.list),
      ...chosen('mallFusion', store.mallFusionBagList),
    ];
    bag.shareDiscount(activities);
  });
  void bag.offers.refresh();
}

/** False: nobody knows what can be had. */
async function fill(store: ShoppingBagStore, items: IShoppingBagItem[], place: Place) {
  const { shopId, sections, activities } = place;
  const menu = await generateShoppingBagProductDetail(sections, shopId, items);
  if (!menu || store.shop.id !== shopId) return false;
  const { takesOrders } = store;
  runInAction(() => {
    const entries: IShoppingBagItem[] = [];
    const invalid: InvalidBagEntry[] = [];
    for (const item of items) {
      const entry = entryFromOrder(item, menu.products, activities, shopId);
      const isMade = !store.shopIsBusyButForPreMade || entry?.isPreMade === 1;
      if (entry && takesOrders && isMade) entries.push(entry);
      else invalid.push({ uniqueId: item.uniqueId, name: item.sname });
    }
    // What is in the bag makes room for the order, not for nothing.
    if (entries.length) store.clearShoppingBag();
    for (const entry of entries) {
      store.changeShoppingBagItem(activities, entry.uniqueId, entry.quantity || 1, entry);
    }
    store.showInvalidProductsTip(invalid);
  });
  return true;
}
