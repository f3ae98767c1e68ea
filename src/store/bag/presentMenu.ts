import { getClosetStore, getStoreMenu } from '#/api/shop';
import type { InvalidBagEntry } from '#/rules/bag/check';
import { hasProducts, MenuData } from '#/rules/menu/menuData';
import { settleOrders } from '../orders/settleOrders';
import type { Stores } from '../registry';
import type { CheckOptions } from './menuCheck';

/** Loads the current menu and its activities; undefined if that fails or the shop has changed. */
export async function presentMenu(
  { shoppingBagStore: bags }: Pick<Stores, 'shoppingBagStore'>,
  shopId: number,
  isParty: boolean,
) {
  await settleOrders();
  const { code, data } = await getStoreMenu({ shopId, menuType: isParty });
  const menu = code === 0 && data ? new MenuData(data, bags.currency) : undefined;
  if (!menu || !hasProducts(menu.productsArr) || bags.shop.id !== shopId) return undefined;
  const { activities } = bags.bagOf(isParty);
  activities.setOrderActivities(menu.actived);
  activities.setMemberActivities(menu.memberActivities);
  return menu;
}

/** After a restart of the app, there is no current shop yet. The drinks in the bag know theirs. */
async function enterShopOfBag(bags: Stores['shoppingBagStore'], isParty: boolean) {
  const shopId = bags.bagOf(isParty).list[0]?.shopId;
  const { code, data: shop } = await getClosetStore({ location: '', shopId });
  if (code === 0 && !bags.shop.id) void bags.setShop(shop, { isParty });
}

/**
 * Checks a bag against the current menu, and returns the entries that had to be removed. The bag's
 * `isChecked` tells whether the check succeeded.
 */
export async function holdAgainstMenu(
  stores: Pick<Stores, 'shoppingBagStore'>,
  isParty = false,
  { isShared }: Pick<CheckOptions, 'isShared'> = {},
): Promise<InvalidBagEntry[]> {
  const { shoppingBagStore: bags } = stores;
  if (!bags.shop.id) await enterShopOfBag(bags, isParty);
  const { id: shopId } = bags.shop;
  const menu = shopId && (await presentMenu(stores, shopId, isParty));
  if (!menu) return [];
  const { productsArr, memberActivities: activities } = menu;
  const bag = bags.bagOf(isParty);
  const own = bag.checks + 1;
  const options = { activities, isParty, isShared };
  const invalid = await bags.checkShoppingBagList(shopId, productsArr, options);
  // Another check, started by the menu page or another window, has replaced this one.
  const isOvertaken = !bag.isChecked && bag.checks > own;
  return isOvertaken ? holdAgainstMenu(stores, isParty, { isShared }) : invalid;
}
