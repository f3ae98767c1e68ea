import type { MallItem } from '#/api/records/mall';
import type { MallOrderRecord, OrderItem, OrderRecord } from '#/api/records/order';
import { plus } from '#/utils/decimalMath';
import { type Products, productNow } from './check';
import { productEntry, withAddOn } from './entry';
import { productKey } from './keys';
import { mallEntry } from './mallEntry';
import { leftToBuy, piecesOf, type SaleLimit } from './mallLimits';
import type { IShoppingBagItem, MallShoppingBagItem, OrderedDrink } from './records';

/** Creates a bag entry from a line of a past order. Its prices must be updated from the menu. */
export function orderedEntry(item: OrderItem, shopId: number): OrderedDrink {
  const { specifications = [], materials: extras = [], images } = item;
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
    productImgUrl: images?.[0]?.url ?? '',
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

/** The add-on of this name that the shop sells now. */
const addOnNamed = (products: Products, wanted: string) =>
  products.find(
    ({ name, skus }) =>
      name === wanted &&
      skus.some(({ is_enable, support_reverse_election }) => is_enable && support_reverse_election),
  );

/** A drink of a past order as it is sold now, and the names of add-ons that aren't sold any more. */
export function entryFromOrder(
  { addOns = [], ...item }: OrderedDrink,
  products: Products,
): { entry: IShoppingBagItem; missing: string[] } | undefined {
  // Has the same key as products from the menu, so that equal choices are merged.
  const uniqueId = productKey(item);
  const now = productNow({ ...item, uniqueId, originUniqueId: uniqueId }, products);
  if (!now) return undefined;
  const found = addOns.map((addOn) => ({ ...addOn, product: addOnNamed(products, addOn.name) }));
  const entry = found.reduce<IShoppingBagItem>(
    (drink, { product, quantity }) =>
      product ? withAddOn(drink, productEntry(product), quantity) : drink,
    now,
  );
  return {
    entry: { ...entry, quantity: item.quantity },
    missing: found.filter(({ product }) => !product).map(({ name }) => name),
  };
}

/** Department-store goods in a past order. */
export interface MallLine {
  itemNo: string;
  skuId: number;
  count: number;
  /** Missing in lists of orders. */
  name?: string;
}

/** Reads orders from the order page as well as from lists, which have different fields. */
export function orderedGoods(order: OrderRecord | MallOrderRecord): MallLine[] {
  if ('orderItemDOList' in order) {
    return order.orderItemDOList.map(({ itemNo, skuId = 0, itemCount = 1, itemName }) => ({
      itemNo,
      skuId: Number(skuId),
      count: itemCount,
      name: itemName,
    }));
  }
  return (order.storeItems ?? []).map(({ itemId = '0', sku_id = 0, quantity = 1 }) => ({
    itemNo: itemId,
    skuId: Number(sku_id),
    count: quantity,
  }));
}

interface Store {
  items: readonly MallItem[];
  limits: Readonly<Record<string, SaleLimit>>;
  bag: readonly MallShoppingBagItem[];
}

interface GoodsAgain {
  /** Pieces that aren't in the bag yet, so that a second tap doesn't add them again. */
  goods: MallShoppingBagItem[];
  /** Goods that are available in smaller numbers. */
  fewer: MallLine[];
  gone: MallLine[];
}

/** Checks which goods of an order are available within the stock and the purchase limits. */
export function goodsAgain(lines: readonly MallLine[], { items, limits, bag }: Store) {
  const again: GoodsAgain = { goods: [], fewer: [], gone: [] };
  for (const line of lines) {
    const item = items.find(({ wxItem }) => wxItem.itemNo === line.itemNo);
    const variants = item?.skuInfoList ?? [];
    const sku = variants.find(({ skuId }) => skuId === line.skuId);
    if (!item || (!sku && variants.length > 0)) {
      again.gone.push(line);
      continue;
    }
    const good = mallEntry(item, sku, line.count, item.activities);
    const named = { ...line, name: good.name };
    const inBag = bag.find(({ uniqueId }) => uniqueId === good.uniqueId)?.quantity ?? 0;
    const ofItem = piecesOf(line.itemNo, [...bag, ...again.goods]);
    const room = Math.min((good.stock ?? 0) - inBag, leftToBuy(limits[line.itemNo]) - ofItem);
    const quantity = Math.max(0, Math.min(line.count - inBag, room));
    if (inBag + quantity === 0) again.gone.push(named);
    else again.goods.push({ ...good, quantity });
    if (inBag + quantity > 0 && inBag + quantity < line.count) again.fewer.push(named);
  }
  return again;
}
