import { getStoreMenu } from '../../api/shop';
import type { InvalidBagEntry } from '../../store/bag/check';
import { MenuData } from '../../store/menu/menuData';
import type { Stores } from '../../store/registry';

/**
 * Holds a bag against the present menu of the shop, which also tells what an order earns there. Answers what had to
 * leave the bag; whether it is checked now, the bag knows.
 */
export async function holdAgainstMenu(
  { shoppingBagStore: bags, activityStore }: Stores,
  isParty = false,
): Promise<InvalidBagEntry[]> {
  const shopId = Number(bags.shop.id);
  const { code, data } = await getStoreMenu({ shopId, menuType: isParty });
  const menu = code === 0 && data ? new MenuData(data, bags.currency) : undefined;
  if (!menu?.productsArr.length || bags.shop.id !== shopId) return [];
  const { productsArr, memberActivities: activities, actived } = menu;
  activityStore.setOrderActivities(actived);
  activityStore.setMemberActivities(activities);
  return bags.checkShoppingBagList(shopId, productsArr, { activities, isParty });
}
