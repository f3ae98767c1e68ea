import { tell, waiting } from '#/adapter/feedback';
import { getMallProductWithSkuList } from '#/api/mall';
import type { DeliveryAddress } from '#/api/records/address';
import {
  type MallOrderRecord,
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
import { mallEntry } from '#/rules/bag/mallEntry';
import { orderedEntry, orderedGoods } from '#/rules/bag/orderAgain';
import { MenuProductCache } from '#/store/menu/menuProductCache';
import { getLang } from '#/store/orderConstants';
import { stores } from '#/store/registry';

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

/** The menu takes the goods from here, and the address if they were delivered. */
function zolveaAgainOneMoreOrder({ items, shop, delivery }: OrderRecord) {
  const { address } = delivery ?? {};
  const goods = unwrapped(items).map((item) => orderedEntry(item, shop?.id ?? 0));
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

interface Told {
  content?: string;
  /** Milliseconds. */
  duration: number;
}

/** The department store takes what there is enough of. Answers what the customer is told. */
async function mallAgainOneMoreOrder(order: OrderRecord | MallOrderRecord): Promise<Told> {
  const lines = orderedGoods(order);
  const itemNoList = lines.map(({ itemNo }) => itemNo).join(',');
  const { code, data } = await getMallProductWithSkuList({ itemNoList });
  const products = code === 0 && Array.isArray(data) ? data : [];
  const goods = lines.flatMap((line) => {
    const product = products.find(({ wxItem }) => wxItem?.itemNo === line.itemNo);
    const sku = product?.skuInfoList?.find(({ skuId }) => skuId === line.skuId);
    const good = product && mallEntry(product, sku, line.count);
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
