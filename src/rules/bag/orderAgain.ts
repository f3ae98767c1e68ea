import type { OrderItem } from '#/api/records/order';
import { plus } from '#/utils/decimalMath';
import { type Products, productNow } from './check';
import { productEntry, withAddOn } from './entry';
import { productKey } from './keys';
import type { IShoppingBagItem, OrderedDrink } from './records';

/** Creates a bag entry from a line of a past order. Its prices must be updated from the menu. */
export function orderedEntry(item: OrderItem, shopId: number): OrderedDrink {
  const { specifications, materials: extras, images } = item;
  const materials = extras.filter(({ material_id }) => material_id !== undefined);
  const choice = {
    categoryId: item.category_id ?? 0,
    productId: item.product_id ?? 0,
    specificationIds: specifications.map(
      ({ specification_id = 1, specification_value_id = 1 }) =>
        `${specification_id}:${specification_value_id}`,
    ),
    materialIds: materials.map(
      ({ material_group_id = 1, material_id }) => `${material_group_id}:${material_id}`,
    ),
  };
  const uniqueId = productKey(choice);
  return {
    ...choice,
    type: 'IShoppingBagItem',
    uniqueId,
    originUniqueId: uniqueId,
    shopId,
    addOns: extras
      .filter(({ material_id }) => material_id === undefined)
      .map(({ name = '' }) => {
        const [, own = name, count = 1] = /^(.+) x(\d+)$/.exec(name) ?? [];
        return { name: own, quantity: Number(count) };
      }),
    skuId: item.sku_id ?? 0,
    quantity: item.quantity,
    categoryName: '',
    materialIdNames: materials.map(
      ({ material_group_id = 1, name = '' }) => `${material_group_id}:${name}`,
    ),
    attributeIds: [],
    attrs: [...specifications, ...materials].map(({ name = '' }) => name).join(','),
    name: item.name ?? '',
    sname: item.sname ?? '',
    nameImage: item.name_image ?? '',
    showTrademark: item.show_trademark ?? false,
    productImgUrl: images[0]?.url ?? '',
    price: {
      materialPrice: materials.reduce((sum, { price = 0 }) => plus(sum, price), 0),
      originPrice: Number(item.total_fee ?? 0),
      originDiscountPrice: -1,
      discountPrice: -1,
      redemptionDiscountPrice: -1,
    },
    activityId: -1,
    supportTakeaway: false,
    isJoinQueue: 0,
    isPreMade: 0,
    hasBoxFee: 0,
  };
}

/** The add-on of this name that the shop sells now. Not all of its SKUs may be available. */
const addOnNamed = (products: Products, wanted: string) =>
  products
    .filter(({ name }) => name === wanted)
    .flatMap((product) =>
      product.skus
        .filter(({ is_enable, support_reverse_election }) => is_enable && support_reverse_election)
        .map((sku) => productEntry({ ...product, skus: [sku] })),
    )
    .at(0);

/** A drink of a past order as it is sold now, and the names of add-ons that aren't sold any more. */
export function entryFromOrder(
  { addOns = [], ...item }: OrderedDrink,
  products: Products,
): { entry: IShoppingBagItem; missing: string[] } | undefined {
  // Has the same key as products from the menu, so that equal choices are merged.
  const uniqueId = productKey(item);
  const now = productNow({ ...item, uniqueId, originUniqueId: uniqueId }, products);
  if (!now) return undefined;
  const found = addOns.map((addOn) => ({ ...addOn, sold: addOnNamed(products, addOn.name) }));
  const entry = found.reduce<IShoppingBagItem>(
    (drink, { sold, quantity }) => (sold ? withAddOn(drink, sold, quantity) : drink),
    now,
  );
  return {
    entry: { ...entry, quantity: item.quantity },
    missing: found.filter(({ sold }) => !sold).map(({ name }) => name),
  };
}
