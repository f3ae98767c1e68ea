import { runInAction } from 'mobx';
import type { ProductInfo } from '#/api/records/product';
import { getClosetStore, getProductDetail, getStoreMenu } from '#/api/shop';
import { entryOf } from '#/rules/bag/entry';
import { generateProductDetailData } from '#/rules/menu/productDetail';
import { stores } from '#/store/registry';

const { shoppingBagStore: bags } = stores;

/** Enters a shop and puts products into the bag with their default options. `units` maps product ids to quantities. */
export async function bagAt(shopId: number, units: Record<number, number>) {
  await bags.restored;
  const { data: shop } = await getClosetStore({ location: '', shopId });
  runInAction(() => {
    bags.shop = shop ?? {};
  });
  bags.clearShoppingBag();
  const { data: menu } = await getStoreMenu({ shopId, menuType: false });
  const productIds = Object.keys(units).join();
  const details = (await getProductDetail({ shopId, productIds })).data?.products as ProductInfo[];
  for (const section of menu?.categories ?? []) {
    for (const row of section.products.filter(({ id }) => units[id])) {
      const info = details.find(({ product_id }) => product_id === row.id);
      const product = { specifications: [], videos: [], ...row, ...info, category_id: section.id };
      const detail = generateProductDetailData({ ...product, skus: info?.skus ?? [] });
      const quantity = units[row.id] ?? 0;
      const entry = entryOf(detail, { quantity, shopId });
      bags.changeShoppingBagItem([], entry.uniqueId, quantity, entry);
    }
  }
  bags.bagOf().select(...bags.shoppingBagList.map(({ uniqueId }) => uniqueId));
}
