import { getOptionalProducts, getProductDetail } from '#/api/shop';
import { atRedemptionPrice, memberPriced } from '#/rules/bag/offers';
import { type IShoppingBagItem, isProduct } from '#/rules/bag/records';
import { withGallery } from '#/rules/menu/gallery';
import {
  generateIds,
  generateProductDetailData,
  type ProductDetailData,
  type SheetProduct,
  skuOf,
} from '#/rules/menu/productDetail';
import type { OpenedProduct, TeaBag } from '#/store/bag/bag';
import type { CurrentShopStore } from '#/store/currentShop';

/** Drinks of the bag that could take an add-on. */
export const drinksOf = (bag: TeaBag) =>
  bag.list.filter(
    (item): item is IShoppingBagItem => isProduct(item) && !item.supportReverseElection,
  );

/** Keys of the drinks that take this add-on. Undefined if the server names none. */
async function fittingDrinks(detail: ProductDetailData, drinks: IShoppingBagItem[], shopId = 0) {
  const { specificationIds } = generateIds(detail.accessoryList);
  const { code, data } = await getOptionalProducts({
    categoryId: detail.categoryId,
    productId: detail.productId,
    shopId,
    skuId: skuOf(detail.skusData, specificationIds)?.id,
    optionalProducts: drinks.map((drink) => ({
      categoryId: drink.categoryId,
      materialIds: drink.materialIds.map((key) => Number(key.split(':')[1])),
      productId: drink.productId,
      skuId: drink.skuId,
      skuNo: drink.skuNo ?? '',
      uniqueNo: drink.uniqueId,
    })),
  });
  if (code !== 0 || !data?.length) return undefined;
  return new Set(data.filter(({ isOptional }) => isOptional).map(({ uniqueNo }) => uniqueNo));
}

/** Loads the options of a product. Returns the response as `failure` if it has none. */
export async function loadProduct(
  { row, payload }: OpenedProduct,
  { shop, isAppointmentStatus, takeoutAddress }: CurrentShopStore,
  bag: TeaBag,
) {
  const answer = await getProductDetail({ shopId: shop.id ?? 0, productIds: String(row.id) });
  const found = answer.code === 0 ? answer.data?.products?.[0] : undefined;
  if (!found) return { failure: answer };
  const { skus = [], specifications = [], videos = [] } = found;
  const loaded = withGallery({
    ...row,
    specifications,
    videos,
    skus: skus.map((sku) => memberPriced(sku, row.activity_ids)),
    ...payload,
  });
  const product: SheetProduct = payload
    ? atRedemptionPrice(loaded, payload, shop.currency)
    : loaded;
  const detailFor = (hasDrinks: boolean) =>
    generateProductDetailData(product, isAppointmentStatus, !!takeoutAddress, hasDrinks);

  const alone = detailFor(false);
  const drinks = alone.supportReverseElection ? drinksOf(bag) : [];
  const fitting = drinks.length ? await fittingDrinks(alone, drinks, shop.id) : undefined;
  return { detail: fitting ? detailFor(true) : alone, fitting: fitting ?? new Set<string>() };
}
