import { runInAction } from 'mobx';
import { getMallProductDetail } from '#/api/mall';
import type { MemberActivityRecord } from '#/api/records/activity';
import type { InvalidBagEntry } from '#/rules/bag/check';
import { entryFromOrder, goodsAgain, type MallLine } from '#/rules/bag/orderAgain';
import type { IShoppingBagItem, OrderedDrink } from '#/rules/bag/records';
import type { MenuSection } from '#/rules/menu/menuData';
import { MenuProductCache } from '../menu/menuProductCache';
import type { TeaBagsStore } from '../teaBags';
import { addMallGoods, askForItems } from './mallGoods';
import { generateShoppingBagProductDetail } from './menuCheck';
import { tellReloadFailed } from './notices';

interface Place {
  shopId: number;
  sections: readonly MenuSection[];
  activities: readonly MemberActivityRecord[];
}

/** Fills the bag with the drinks of a past order that wait for a menu, at today's prices. */
export async function takeWaitingOrder(store: TeaBagsStore, place: Place) {
  const { shopId, sections } = place;
  const cache = MenuProductCache.getInstance();
  const { oneMoreOrderItems: items, oneMoreOrderAddress: address } = cache.getOMOItems();
  if (!items?.length || !sections.length) return;
  cache.initialOMOItems();
  if (!(await fill(store, items, place))) {
    // The customer has changed shops.
    if (store.shop.id !== shopId) return;
    // Current prices are unknown, so the drinks wait for the next menu.
    if (!cache.getOMOItems().oneMoreOrderItems) cache.setOMOItems(items, address);
    tellReloadFailed();
    return;
  }
  void store.bagOf().offers.refresh();
}

/** Returns false if current prices are unknown. */
async function fill(store: TeaBagsStore, items: OrderedDrink[], place: Place) {
  const { shopId, sections, activities } = place;
  const menu = await generateShoppingBagProductDetail(sections, shopId, items);
  // Topping prices are only in the product details.
  const isPriced = menu.isDetailed || !items.some(({ price }) => price.materialPrice > 0);
  if (!isPriced || store.shop.id !== shopId) return false;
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

/** Goods of a past order that are sold out, or available in smaller numbers, by name. */
export interface Missing {
  hasGoods: boolean;
  fewer: string[];
  gone: string[];
}

/** Adds department-store goods of a past order to the bag; undefined if the request fails. */
export async function orderGoodsAgain(
  store: TeaBagsStore,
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

/** Goods that are no longer sold still have their name on the product page. */
async function nameOf({ name, itemNo }: MallLine) {
  return name || ((await getMallProductDetail({ itemNo })).data?.wxItem?.name ?? '');
}
