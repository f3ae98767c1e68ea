import { runInAction } from 'mobx';
import { getClosetStore } from '#/api/shop';
import { locationOf, type Position } from '#/rules/shop/position';
import type { Stores } from '#/store/registry';

/** Updates how far the current shop is from there. Returns whether the server has told. */
export async function measureShop(
  { shoppingBagStore: bags }: Pick<Stores, 'shoppingBagStore'>,
  from: Position,
) {
  const { id: shopId } = bags.shop;
  if (!shopId) return false;
  const { code, data } = await getClosetStore({ shopId, location: locationOf(from) });
  const { shop } = bags;
  if (code !== 0 || data?.id !== shop.id) return false;
  const { distance, is_current_city } = data ?? {};
  runInAction(() => {
    bags.shop = { ...shop, distance, is_current_city };
  });
  return true;
}
