import { runInAction } from 'mobx';
import { getMallProductDetail } from '#/api/mall';
import type { MemberActivityRecord } from '#/api/records/activity';
import type { InvalidBagEntry } from '#/rules/bag/check';
import { entryFromOrder, goodsAgain, type MallLine } from '#/rules/bag/orderAgain';
import type { IShoppingBagItem } from '#/rules/bag/records';
import type { MenuSection } from '#/rules/menu/menuData';
import { MenuProductCache } from '../menu/menuProductCache';
import type { ShoppingBagStore } from '../shoppingBag';
import { addMallGoods, askForItems } from './mallGoods';
import { generateShoppingBagProductDetail } from './menuCheck';
import { tellReloadFailed } from './notices';

/** Where the goods are wanted again. */
interface Place {
  shopId: number;
  sections: readonly MenuSection[];
  activities: readonly MemberActivityRecord[];
}

/** Drinks of a past order that wait for a menu go into the bag, at today's prices. */
export async function takeWaitingOrder(store: ShoppingBagStore, place: Place) {
  const { shopId, sections } = place;
  const cache = MenuProductCache.getInstance();
  const { oneMoreOrderItems: items, oneMoreOrderAddress: address } = cache.getOMOItems();
  if (!items?.length || !sections.length) return;
  cache.initialOMOItems();
  if (!(await fill(store, items, place))) {
    // The customer has gone to another shop.
    if (store.shop.id !== shopId) return;
    // Nobody knows what the goods cost now: they wait for the next menu.
    if (!cache.getOMOItems().oneMoreOrderItems) cache.setOMOItems(items, address);
    tellReloadFailed();
    return;
  }
  void store.bagOf().offers.refresh();
}

/** False: nobody knows what can be had. */
async function fill(store: ShoppingBagStore, items: IShoppingBagItem[], place: Place) {
  const { shopId, sections, activities } = place;
  const menu = await generateShoppingBagProductDetail(sections, shopId, items);
  // What toppings cost now only the details say.
  const isPriced = menu.isDetailed || !items.some(({ price }) => price.materialPrice > 0);
  if (!isPriced || store.shop.id !== shopId) return false;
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
    // The drinks in the bag make room for the order, not for nothing.
    if (entries.length) store.clearDrinks();
    for (const entry of entries) {
      store.changeShoppingBagItem(activities, entry.uniqueId, entry.quantity || 1, entry);
    }
    const bag = store.bagOf();
    // What the customer has left out of their next order stays out of it.
    if (entries.length) bag.select(...bag.list.map(({ uniqueId }) => uniqueId));
    bag.shareDiscount(activities);
    store.showInvalidProductsTip(invalid);
  });
  return true;
}

/** What of a past order there is no more, or not as much of, by its name. */
export interface Missing {
  hasGoods: boolean;
  fewer: string[];
  gone: string[];
}

/** Department-store goods of a past order join what is in the bag; undefined: nobody knows what can be had. */
export async function orderGoodsAgain(
  store: ShoppingBagStore,
  lines: readonly MallLine[],
): Promise<Missing | undefined> {
  const items = await askForItems(store, lines);
  if (!items) return undefined;
  const { departmentSaleStrategy: limits, keptMallGoods: bag } = store;
  const { goods, fewer, gone } = goodsAgain(lines, { items, limits, bag });
  if (goods.length) addMallGoods(store, goods, { isWanted: true });
  const names = (missing: readonly MallLine[]) => Promise.all(missing.map(nameOf));
  return { hasGoods: goods.length > 0, fewer: await names(fewer), gone: await names(gone) };
}

/** The page of what is sold no longer still tells its name. */
async function nameOf({ name, itemNo }: MallLine) {
  return name || ((await getMallProductDetail({ itemNo })).data?.wxItem?.name ?? '');
}
