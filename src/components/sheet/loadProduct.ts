import type { ProductSku } from '#/api/records/product';
import { getOptionalProducts, getProductDetail } from '#/api/shop';
import { type IShoppingBagItem, isProduct } from '#/rules/bag/records';
import { redemptionPrice } from '#/rules/bag/redemptions';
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

const atRedemptionPrice = (sku: ProductSku, factor: string): ProductSku => ({
  ...sku,
  redemption_discount_price: String(redemptionPrice(sku.price, factor)),
  un_include_tax_redemption_discount_price: String(
    redemptionPrice(sku.un_include_tax_price, factor),
  ),
});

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
  const factor = payload?.redemption_discount_value ?? '';
  const product: SheetProduct = withGallery({
    ...row,
    specifications,
    videos,
    skus: payload ? skus.map((sku) => atRedemptionPrice(sku, factor)) : skus,
    ...payload,
  });
  const detailFor = (hasDrinks: boolean) =>
    generateProductDetailData(product, isAppointmentStatus, !!takeoutAddress, hasDrinks);

  const alone = detailFor(false);
  const drinks = alone.supportReverseElection ? drinksOf(bag) : [];
  const fitting = drinks.length ? await fittingDrinks(alone, drinks, shop.id) : undefined;
  return { detail: fitting ? detailFor(true) : alone, fitting: fitting ?? new Set<string>() };
}
