import { getProductComments, postStarComment } from '#/api/evaluation';
import type { MenuReply } from '#/api/records/menu';
import type { ProductInfo, ProductSku } from '#/api/records/product';
import {
  getComboMealDetail,
  getOptionalProducts,
  getProductDetail,
  getRedemptionActivity,
  getStoreMenu,
} from '#/api/shop';
import { getUserSearch } from '#/api/user';
import { generateProductDetailData } from '#/rules/menu/productDetail';
import { signIn } from '#/testing/customer';
import { standIn } from '#/testing/setup';
import { places } from '../shops/list';

const menuOf = async (shopId: number, menuType = false) => {
  const { code, data } = await getStoreMenu({ shopId, menuType });
  return { code, menu: data as MenuReply };
};
const productsOf = ({ categories = [] }: MenuReply) =>
  categories.flatMap(({ products }) => products);
const detailsOf = async (shopId: number, ids: number[]) => {
  const { data } = await getProductDetail({ shopId, productIds: ids.join(',') });
  return data?.products as ProductInfo[];
};
/** Excluding a required choice could leave none, so that the drink can't be ordered. */
const excludesWhatMustBeChosen = ({ materials }: ProductSku) => {
  const needed = materials.filter((group) => group.is_mandatory).map(({ id }) => id);
  return materials
    .flatMap(({ values }) => values.flatMap(({ exclusive = [] }) => exclusive))
    .some(({ group_id }) => needed.includes(group_id));
};
const prices = ({ price, discount_price, un_include_tax_price }: Partial<ProductSku>) =>
  [price, discount_price ?? -1, un_include_tax_price].map(Number);

test('what the app relies on holds for every menu', async () => {
  const hashes = new Set<unknown>();
  let menus = 0;
  for (const { id } of places) {
    for (const isParty of [false, true]) {
      const { code, menu } = await menuOf(id, isParty);
      if (code !== 0) continue;
      menus += 1;
      hashes.add(menu.hash_code);
      const products = productsOf(menu);
      const details = await detailsOf(
        id,
        products.map((product) => product.id),
      );
      const discount = menu.activities?.find(({ type }) => type === 2)?.id;
      const faults = products.flatMap((product) => {
        const detail = details.find(({ product_id }) => product_id === product.id);
        const [sku] = detail?.skus ?? [];
        const isSingle =
          detail?.skus.length === 1 && !sku?.specifications && !detail.specifications.length;
        const isCheaper = Number(product.discount_price) >= 0;
        const rules = {
          'its price is a text': typeof product.price === 'string',
          'it costs what its first SKU costs':
            String(prices(product)) === String(prices(sku ?? {})),
          'a single one has nothing to select': !product.is_single || isSingle,
          'a discount has its activity': !isCheaper || product.activity_ids?.[0] === discount,
          'its number is no combo meal’s': product.id < 9999,
          'every needed choice stays possible': !detail?.skus.some(excludesWhatMustBeChosen),
        };
        return Object.entries(rules).flatMap(([rule, holds]) =>
          holds ? [] : [`${id}/${product.id}: ${rule}`],
        );
      });
      expect(faults).toEqual([]);
      const names = details.flatMap(({ skus }) => skus.map(({ name }) => name));
      expect(names.filter((name, index) => !name || names.indexOf(name) !== index)).toEqual([]);
      for (const combo of menu.combo_meal_category?.combo_meals ?? []) {
        const ways = [combo.show_price, combo.show_discount, combo.show_reduce];
        expect(ways.filter(Boolean)).toHaveLength(1);
        const { combo_meal_no: comboMealNo, activity_no: activityNo } = combo;
        const { data: set } = await getComboMealDetail({ shopId: id, comboMealNo, activityNo });
        const cheapest = (set?.partitions ?? []).reduce(
          (sum, part) => sum + Math.min(...part.products.map(({ price }) => Number(price))),
          0,
        );
        expect([id, comboMealNo, Number(combo.show_low_price) < cheapest]).toEqual([
          id,
          comboMealNo,
          true,
        ]);
      }
    }
  }
  expect(hashes.size).toBe(menus);
  expect(menus).toBeGreaterThan(50);
});

test('the main shop sells everything, and the first choice of each product can be ordered', async () => {
  const { menu } = await menuOf(1);
  const products = productsOf(menu);
  expect([menu.categories?.length, products.length]).toEqual([14, 150]);
  const details = await detailsOf(
    1,
    products.map(({ id }) => id),
  );
  const incomplete = products.filter((product) => {
    const detail = details.find(({ product_id }) => product_id === product.id) as ProductInfo;
    const sheet = generateProductDetailData({ ...product, ...detail, category_id: 1 });
    const isChosen = ({ isMandatory, value }: (typeof sheet.accessoryList)[0]) =>
      !isMandatory || value.some(({ selected, invalid }) => selected && !invalid);
    return sheet.hasStock && !sheet.accessoryList.every(isChosen);
  });
  expect(incomplete).toEqual([]);
});

test('each region has prices in its own currency', async () => {
  const price = async (shopId: number) =>
    productsOf((await menuOf(shopId)).menu).find(({ id }) => id === 1041);
  expect(prices((await price(1)) ?? {})).toEqual([16, -1, 16]);
  expect(prices((await price(61)) ?? {})).toEqual([26, -1, 26]);
  expect(prices((await price(101)) ?? {})).toEqual([495, -1, 450]);
});

test('the menu shows at once that a product is sold out or has a new price', async () => {
  const before = await menuOf(1);
  standIn().world.menus.sellOut(1, 1041);
  standIn().world.menus.setPrice(1, 1042, 30);
  const after = await menuOf(1);
  const find = (wanted: number) => productsOf(after.menu).find(({ id }) => id === wanted);
  expect([find(1041)?.is_enable, find(1042)?.price]).toEqual([false, '30']);
  expect(after.menu.hash_code).not.toBe(before.menu.hash_code);
});

test('shops that aren’t open yet or have closed for good have no menu', async () => {
  expect([(await menuOf(9)).code, (await menuOf(12)).code, (await menuOf(999)).code]).toEqual([
    1125, 1202, 1202,
  ]);
});

test('drinks are found in any language', async () => {
  const find = async (key: string) =>
    (await getUserSearch({ shopId: 1, key })).data?.map(({ productId }) => productId);
  expect(await find('WHITE PEACH')).toEqual([1023]);
  expect(await find('mango tea')).toEqual([1013, 1019]);
  expect(await find('白桃乌龙')).toEqual([1023]);
  expect(await find('白桃烏龍')).toEqual([1023]);
});

test('add-ons and redemptions depend on the products in the bag', async () => {
  signIn();
  const inBag = (productId: number) => ({
    categoryId: 104,
    materialIds: [],
    productId,
    skuId: 1,
    skuNo: '',
    uniqueNo: `k${productId}`,
  });
  const optional = await getOptionalProducts({
    categoryId: 114,
    productId: 1251,
    shopId: 1,
    optionalProducts: [1041, 1201].map(inBag),
  });
  expect(optional.data).toEqual([
    { uniqueNo: 'k1041', isOptional: true },
    { uniqueNo: 'k1201', isOptional: false },
  ]);
  const earned = async (shopId: number, ...productIds: string[]) =>
    (
      await getRedemptionActivity({
        shopId: String(shopId),
        region: '',
        categoryIds: [],
        productIds,
      })
    ).data?.discountProducts;
  expect(await earned(1, '1204', '1142')).toHaveLength(3);
  expect(await earned(1, '1204')).toEqual([]);
  // A shop abroad, one with free cups, and one whose member price needs a minimum amount.
  for (const shopId of [61, 3, 21]) expect(await earned(shopId, '1041')).toBeNull();
});

test('sets are put together from the menu, and sold in their hours', async () => {
  const { data } = await getComboMealDetail({ shopId: 1, comboMealNo: 'SET1', activityNo: 'SA1' });
  expect(data).toMatchObject({
    price: 27,
    partitions: [{ no: '1', products: [{ id: 1041 }, {}, {}, {}, {}] }, { no: '2' }],
  });
  const dearest = (data?.partitions ?? []).map(({ products }) =>
    Math.max(...products.flatMap(({ skus }) => skus.map(({ price }) => Number(price)))),
  );
  const [set] = (await menuOf(1)).menu.combo_meal_category?.combo_meals ?? [];
  expect(set?.highest_save).toBe(dearest.reduce((sum, price) => sum + price) - 27);
  expect((await getComboMealDetail({ shopId: 1, comboMealNo: 'SET1', activityNo: 'x' })).code).toBe(
    1302,
  );

  const { clock, menus } = standIn().world;
  const at = async (time: string) => {
    clock.set(new Date(time).getTime());
    const { menu } = await menuOf(1);
    const [, morning] = menu.combo_meal_category?.combo_meals ?? [];
    return { hash: menu.hash_code, isOnSale: morning?.on_sale_time, stock: morning?.stock };
  };
  const monday = await at('2026-12-21T08:30:00+08:00');
  const noon = await at('2026-12-21T12:00:00+08:00');
  const sunday = await at('2026-12-20T08:30:00+08:00');
  expect([monday, noon, sunday].map(({ isOnSale }) => isOnSale)).toEqual([true, false, false]);
  expect(noon.hash).not.toBe(monday.hash);
  for (const bread of [1205, 1206, 1201]) menus.sellOut(1, bread);
  expect(await at('2026-12-21T08:30:00+08:00')).toMatchObject({ stock: 0 });
});

test('each customer’s like counts once, and everybody sees it', async () => {
  const first = async () => (await getProductComments(1041, 1)).data?.records[0];
  signIn();
  const before = await first();
  for (const _ of [1, 2]) await postStarComment(Number(before?.commentId));
  const likeCount = Number(before?.likeCount) + 1;
  expect(await first()).toMatchObject({ likeCount, likeStatus: true });
  signIn({ phone: '13800000002' });
  expect(await first()).toMatchObject({ likeCount, likeStatus: false });
});
