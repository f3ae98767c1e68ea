/*
 * Simulates company in a group order: one function adds a made-up member, the other builds the bag
 * item that such a member would order. Both choose by the number of members instead of at random,
 * so the same party and menu give the same name and drink.
 */
import { productKey } from '#/rules/bag/keys';
import type { IShoppingBagItem } from '#/rules/bag/records';
import type { Call } from '../routes';
import { words } from '../wording';
import type { Customer } from './customers';
import { type Asking, readerAt } from './menu/reader';
import type { Party } from './parties';

const names = [
  words('小满', '小滿', 'Ada', 'さくら'),
  words('阿杰', '阿傑', 'Ben', 'はると'),
  words('可可', '可可', 'Cleo', 'みお'),
  words('大宇', '大宇', 'Dan', 'そうた'),
];

/** Adds a made-up friend to a group order. */
export function friendFor({ world, say }: Pick<Call, 'world' | 'say'>, party: Party): Customer {
  // The party needs at least one member already. With one, the first name is used; with five, 4 %
  // 4 is 0 and the names start again. The random email still tells namesakes apart.
  const count = party.members.length - 1;
  const name = names[count % names.length] as (typeof names)[number];
  const friend = world.customers.add({ name: say(name), email: `${crypto.randomUUID()}@friends` });
  world.parties.join(friend, party.uniqueId);
  return friend;
}

/** Picks a drink from the shop's menu. Each new member changes the choice. */
export function drinkFor(asking: Asking, { shopId, members }: Party): IShoppingBagItem {
  const reader = readerAt(asking, shopId);
  if (!reader) throw new Error(`There is no shop ${shopId}`);
  const { categories = [] } = asking.world.menus.menuOf(reader, true);
  // Each product keeps its category, which the key and the bag item need later. A product listed
  // in two categories counts twice.
  const sold = categories.flatMap(({ id, name, products }) =>
    products
      .filter(({ is_enable, is_premade }) => is_enable && !is_premade)
      .map((product) => ({ ...product, categoryId: id, categoryName: name })),
  );
  // With 3 members and 10 products this takes index 3. An empty menu gives index NaN, hence no
  // product, and ends in the error below.
  const product = sold[members.length % sold.length];
  const sku = product && asking.world.menus.detailsOf([product.id], reader)[0]?.skus?.[0];
  if (!product || !sku) throw new Error(`Shop ${shopId} sells no drinks`);

  // Takes the first value of each mandatory material and skips materials without values. Material
  // 7 with value 12 becomes the key "7:12".
  const chosen = sku.materials
    .filter(({ is_mandatory }) => is_mandatory)
    .flatMap(({ id, values: [value] }) => (value ? [{ key: `${id}:${value.id}`, value }] : []));
  // The same ids go into the key and the item, so the two can't disagree.
  const ids = {
    specificationIds: sku.specifications ? [sku.specifications] : [],
    materialIds: chosen.map(({ key }) => key),
  };
  const { categoryId, categoryName, id: productId } = product;
  const uniqueId = productKey({ categoryId, productId, ...ids });
  return {
    type: 'IShoppingBagItem',
    uniqueId,
    originUniqueId: uniqueId,
    quantity: 1,
    shopId,
    categoryId,
    categoryName,
    productId,
    name: product.name,
    productImgUrl: product.images[0]?.url ?? '',
    attributeIds: [],
    ...ids,
    materialIdNames: [],
    attrs: chosen.map(({ value }) => value.name).join(),
    skuId: sku.id,
    skuNo: sku.no,
    sname: sku.name,
    price: {
      originPrice: Number(sku.price),
      discountPrice: -1,
      redemptionDiscountPrice: -1,
      materialPrice: 0,
      unIncludeTaxPrice: Number(sku.un_include_tax_price),
      unIncludeDiscountPrice: -1,
      includeTakeSelfTaxPrice: Number(sku.include_take_self_tax_price),
      taxRate: sku.tax_rate,
      takeSelfRate: sku.take_self_rate,
    },
    activityId: -1,
    isPreMade: 0,
    hasBoxFee: product.has_box_fee ?? 1,
    isJoinQueue: 1,
    supportTakeaway: !!product.support_takeaway,
  };
}
