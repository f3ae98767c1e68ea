import { tell, waiting } from '#/adapter/feedback';
import { getMallProductWithSkuList } from '#/api/mall';
import type { DeliveryAddress } from '#/api/records/address';
import type { MallItem } from '#/api/records/mall';
import {
  type MallOrderRecord,
  type OrderItem,
  type OrderRecord,
  type OrderRefund,
  type OrderStatus,
  orderRefund,
  orderStatus,
  unwrapped,
} from '#/api/records/order';
import { AppConfig } from '#/config/appConfig';
import { routes } from '#/config/routes';
import { keyInView, switchTab } from '#/framework/stack';
import { LangStore } from '#/lang/langStore';
import { listText } from '#/lang/phrases';
import { productKey } from '#/rules/bag/keys';
import type { IShoppingBagItem, MallShoppingBagItem } from '#/rules/bag/records';
import { MenuProductCache } from '#/store/menu/menuProductCache';
import { getLang } from '#/store/orderConstants';
import { stores } from '#/store/registry';
import { plus } from '#/utils/decimalMath';

type StatusTable<Entry> = Partial<Record<OrderStatus | OrderRefund, Entry>>;

/** The entry of the nearest status before this one that has one. */
function getStatus<Entry>(
  key: string,
  keyOrder: readonly string[],
  table: StatusTable<Entry>,
): Entry | false {
  const earlier = keyOrder.slice(0, Math.max(keyOrder.indexOf(key), 0)) as (keyof typeof table)[];
  const found = earlier.findLast((status) => table[status] !== undefined);
  return (found && table[found]) ?? false;
}

/** What a table says of an order: of its refund where there is one, else of the order itself. */
function findStatus<Entry>(
  status: OrderStatus,
  refund: OrderRefund | '' | undefined,
  table: StatusTable<Entry>,
  force = false,
): Entry | false {
  const isOwn = force || !refund || ['NO_REFUND', 'CANCELED', 'CANCEL'].includes(refund);
  const key = isOwn ? status : refund;
  return table[key] ?? getStatus(key, Object.keys(isOwn ? orderStatus : orderRefund), table);
}

/** A line of an old order, as the bag holds it. Its prices are made anew from the menu. */
function bagItem(item: OrderItem, shopId: number): IShoppingBagItem {
  const specifications = unwrapped(item.specifications);
  const materials = unwrapped(item.materials);
  const choice = {
    categoryId: item.category_id ?? 0,
    productId: item.product_id ?? 0,
    specificationIds: specifications.map(
      ({ specification_id = 1, specification_value_id = 1 }) =>
        `${specification_id}:${specification_value_id}`,
    ),
    materialIds: materials.map(
      ({ material_group_id = 1, material_id = 1 }) => `${material_group_id}:${material_id}`,
    ),
  };
  const uniqueId = productKey(choice);
  return {
    ...choice,
    type: 'IShoppingBagItem',
    uniqueId,
    originUniqueId: uniqueId,
    shopId,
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
    productImgUrl: unwrapped(item.images)[0]?.url ?? '',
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

/** The menu takes the goods from here, and the address if they were delivered. */
function zolveaAgainOneMoreOrder({ items, shop, delivery }: OrderRecord) {
  const { address } = delivery ?? {};
  const goods = unwrapped(items).map((item) => bagItem(item, shop?.id ?? 0));
  MenuProductCache.getInstance().setOMOItems(
    goods,
    address ? ({ ...address, id: address.address_id } as DeliveryAddress) : null,
  );
}

/** The parts of a set are chosen anew each time: the bag doesn't take it over. */
function nameSets({ set_items = [] }: OrderRecord) {
  const sets = listText(set_items.flatMap(({ set_name }) => set_name || []));
  if (sets) tell(LangStore.template(getLang().take_again_sets, { sets }), 3500);
}

interface MallLine {
  itemNo: string;
  skuId: number;
  count: number;
}

/** Of an order as its page has it, or as the lists do. */
function mallLines(order: OrderRecord | MallOrderRecord): MallLine[] {
  if ('orderItemDOList' in order) {
    return order.orderItemDOList.map(({ itemNo, skuId = 0, itemCount = 1 }) => ({
      itemNo,
      skuId: Number(skuId),
      count: itemCount,
    }));
  }
  return (order.storeItems ?? []).map(({ itemId = '0', sku_id = 0, quantity = 1 }) => ({
    itemNo: itemId,
    skuId: Number(sku_id),
    count: quantity,
  }));
}

function mallBagItem(
  { skuId, count }: MallLine,
  { wxItem, skuInfoList = [], skuTreeList = [] }: MallItem,
): MallShoppingBagItem {
  const sku = skuInfoList.find((variant) => variant.skuId === skuId);
  const pictures = (sku?.skuInfoNames ?? []).flatMap(({ keyId, valId }) =>
    skuTreeList
      .filter((group) => group.keyId === keyId)
      .flatMap(({ treeValList }) => treeValList)
      .flatMap((value) => (value.valId === valId && value.imageUrl) || []),
  );
  const { id = 0, categoryId = 0 } = wxItem;
  return {
    type: 'MallShoppingBagItem',
    uniqueId: [categoryId, id, ...(sku ? [sku.skuId] : [])].join('-'),
    id,
    categoryId,
    itemNo: wxItem.itemNo ?? '',
    name: wxItem.name ?? '',
    thumbnail: pictures.at(-1) ?? wxItem.thumbnail,
    salePrice: wxItem.salePrice ?? 0,
    memberPrice: wxItem.memberPrice ?? 0,
    freight: wxItem.freight ?? 0,
    quantity: count,
    stock: sku?.stock ?? wxItem.itemStock ?? 0,
    barcode: sku?.skuBarcode ?? wxItem.barcode ?? '',
    attrs: (sku?.skuInfoNames ?? [])
      .map(({ keyName, valName }) => `${keyName}:${valName} `)
      .join(''),
    sku,
  };
}

interface Told {
  content?: string;
  /** Milliseconds. */
  duration: number;
}

/** The department store takes what there is enough of. Answers what the customer is told. */
async function mallAgainOneMoreOrder(order: OrderRecord | MallOrderRecord): Promise<Told> {
  const lines = mallLines(order);
  const itemNoList = lines.map(({ itemNo }) => itemNo).join(',');
  const { code, data } = await getMallProductWithSkuList({ itemNoList });
  const products = code === 0 && Array.isArray(data) ? data : [];
  const goods = lines.flatMap((line) => {
    const product = products.find(({ wxItem }) => wxItem?.itemNo === line.itemNo);
    const good = product && mallBagItem(line, product);
    return good && (good.stock ?? 0) >= good.quantity ? [good] : [];
  });
  // An empty list would empty the bag.
  if (goods.length) MenuProductCache.getInstance().setMallOMOItems(goods);
  const texts = getLang();
  if (!goods.length) return { content: texts.mall_fusion_one_more_order_01, duration: 3500 };
  return goods.length === lines.length
    ? { content: texts.mall_fusion_one_more_order_02, duration: 2000 }
    : { content: texts.mall_fusion_one_more_order_03, duration: 3500 };
}

/** Shops whose department store opens without a word. */
const quietShops = [93, 113];

/** What was ordered goes into the bag again, as far as it can be had. */
async function oneMoreOrder(
  tea: OrderRecord | null,
  mall: OrderRecord | MallOrderRecord | null,
): Promise<void> {
  if (tea?.items) {
    zolveaAgainOneMoreOrder(tea);
    await switchTab(routes.menu);
    nameSets(tea);
  }
  if (!mall) return;
  // The frame of a menu that is still being loaded comes later than its place on the stack.
  const place = keyInView();
  const told = await waiting(getLang().common_loading, mallAgainOneMoreOrder(mall));
  const { id, city_code } = stores.shoppingBagStore.shop;
  if (!quietShops.includes(Number(id)) && !AppConfig.isHKshop(city_code)) {
    tell(told.content, told.duration);
    await new Promise((resolve) => setTimeout(resolve, told.duration));
  }
  if (keyInView() === place) await switchTab(routes.mallFusion);
}

export const OrderUtil = {
  findStatus,
  getStatus,
  oneMoreOrder,
  zolveaAgainOneMoreOrder,
  mallAgainOneMoreOrder,
};
