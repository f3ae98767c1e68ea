import { getStoreMenu } from '#/api/shop';
import type { InvalidBagEntry } from '#/rules/bag/check';
import { hasProducts, MenuData } from '#/rules/menu/menuData';
import type { Stores } from '../registry';

/** The present menu of a shop, which also tells what an order earns there. Undefined: nobody knows it. */
export async function presentMenu(
  { shoppingBagStore: bags }: Pick<Stores, 'shoppingBagStore'>,
  shopId: number,
  isParty: boolean,
) {
  const { code, data } = await getStoreMenu({ shopId, menuType: isParty });
  const menu = code === 0 && data ? new MenuData(data, bags.currency) : undefined;
  if (!menu || !hasProducts(menu.productsArr) || bags.shop.id !== shopId) return undefined;
  const { activities } = bags.bagOf(isParty);
  activities.setOrderActivities(menu.actived);
  activities.setMemberActivities(menu.memberActivities);
  return menu;
}

/** Holds a bag against it. Answers what had to leave the bag; whether it is checked now, the bag knows. */
export async function holdAgainstMenu(
  stores: Pick<Stores, 'shoppingBagStore'>,
  isParty = false,
): Promise<InvalidBagEntry[]> {
  const { shoppingBagStore: bags } = stores;
  const shopId = Number(bags.shop.id);
  const menu = await presentMenu(stores, shopId, isParty);
  if (!menu) return [];
  const { productsArr, memberActivities: activities } = menu;
  const bag = bags.bagOf(isParty);
  const own = bag.checks + 1;
  const invalid = await bags.checkShoppingBagList(shopId, productsArr, { activities, isParty });
  // The menu page, or another window, had it checked at the same time: whoever waits for this one isn't sent away.
  const isOvertaken = !bag.isChecked && bag.checks > own;
  return isOvertaken ? holdAgainstMenu(stores, isParty) : invalid;
}
