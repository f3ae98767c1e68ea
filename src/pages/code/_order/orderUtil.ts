import { tell, waiting } from '#/adapter/feedback';
import { findPosition } from '#/adapter/location';
import { currencyCode, phoneCurrency } from '#/adapter/money';
import type { DeliveryAddress } from '#/api/records/address';
import {
  type MallOrderRecord,
  type OrderRecord,
  type OrderRefund,
  type OrderStatus,
  orderRefund,
  orderStatus,
} from '#/api/records/order';
import { getClosetStore } from '#/api/shop';
import { checkDistance } from '#/components/shop/distanceCheck';
import { routes } from '#/config/routes';
import { keyInView, switchTab } from '#/framework/stack';
import { LangStore } from '#/lang/langStore';
import { listText } from '#/lang/phrases';
import { orderedGoods } from '#/rules/bag/goodsAgain';
import { orderedEntry } from '#/rules/bag/orderAgain';
import { currencyOf } from '#/rules/orders/priceLines';
import { isFarAway } from '#/rules/shop/delivery';
import { locationOf } from '#/rules/shop/position';
import { orderGoodsAgain } from '#/store/bag/goodsAgain';
import { isAtAirport } from '#/store/currentShop';
import { lastShop } from '#/store/lastShop';
import { MenuProductCache } from '#/store/menu/menuProductCache';
import { getLang } from '#/store/orderConstants';
import { stores } from '#/store/registry';
import { menuTexts } from '#/texts/menu';
import { orderTexts } from '#/texts/order';
import { soon } from '#/utils/asyncUtil';

/** Milliseconds to show a toast with a list of names. */
const longToast = 3500;
/** Milliseconds to wait for the phone's position, and for the distance from there. */
const patience = 3000;

type StatusTable<Entry> = Partial<Record<OrderStatus | OrderRefund, Entry>>;

/** Entry of the nearest earlier status that has one. */
function getStatus<Entry>(
  key: string,
  keyOrder: readonly string[],
  table: StatusTable<Entry>,
): Entry | false {
  const earlier = keyOrder.slice(0, Math.max(keyOrder.indexOf(key), 0)) as (keyof typeof table)[];
  const found = earlier.findLast((status) => table[status] !== undefined);
  return (found && table[found]) ?? false;
}

/** Looks up the refund's status if there is a refund, else the status of the order. */
function findStatus<Entry>(
  status: OrderStatus | undefined,
  refund: OrderRefund | '' | undefined,
  table: StatusTable<Entry>,
  force = false,
): Entry | false {
  const isOwn = force || !refund || ['NO_REFUND', 'CANCELED', 'CANCEL'].includes(refund);
  const key = isOwn ? status : refund;
  if (!key) return false;
  return table[key] ?? getStatus(key, Object.keys(isOwn ? orderStatus : orderRefund), table);
}

/** Passes the ordered drinks to the menu, with the address if they were delivered. */
function zolveaAgainOneMoreOrder({ items, shop, delivery }: OrderRecord) {
  const { address } = delivery ?? {};
  const goods = items.map((item) => orderedEntry(item, shop?.id ?? 0));
  stores.shoppingBagStore.deselectMallGoods();
  MenuProductCache.getInstance().setOMOItems(
    goods,
    address ? ({ ...address, id: address.address_id } as DeliveryAddress) : null,
  );
}

/** Sets can't go into the bag again: the customer has to choose their parts anew. */
function setsText({ set_items }: OrderRecord) {
  const sets = listText(set_items.flatMap(({ set_name }) => set_name || []));
  return sets && LangStore.template(orderTexts.againSets, { sets });
}

interface Told {
  content?: string;
  /** Milliseconds. */
  duration: number;
}

/** Adds ordered department store goods to the bag. Resolves to a message; undefined on failure. */
async function mallAgainOneMoreOrder(
  order: OrderRecord | MallOrderRecord,
): Promise<Told | undefined> {
  const missing = await orderGoodsAgain(stores.shoppingBagStore, orderedGoods(order));
  if (!missing) return undefined;
  const { hasGoods, gone, fewer } = missing;
  const texts = getLang();
  const told = !hasGoods
    ? texts.mall_fusion_one_more_order_01
    : gone.length
      ? texts.mall_fusion_one_more_order_03
      : texts.mall_fusion_one_more_order_02;
  const content = [
    told,
    listText(gone.filter(Boolean)),
    fewer.length && LangStore.template(menuTexts.mallAgainFewer, { names: listText(fewer) }),
  ]
    .filter(Boolean)
    .join('\n');
  return { content, duration: gone.length + fewer.length ? longToast : 2000 };
}

type Ordered = [tea: OrderRecord | null, mall: OrderRecord | MallOrderRecord | null];

/** Metres to the shop of an order; undefined if they can't be found out soon. */
async function metresTo({ shop, delivery }: OrderRecord): Promise<number | undefined> {
  const fix = (await soon(findPosition(), null, patience)) ?? stores.user.userLocation;
  if (!fix.latitude) return undefined;
  const asked = getClosetStore({ shopId: shop?.id, location: locationOf(fix) });
  const found = (await soon(asked, undefined, patience))?.data;
  if (!found || found.id !== shop?.id) return undefined;
  // Deliveries come from further away.
  return delivery?.address && !isFarAway(found) ? 0 : found.distance;
}

/** Metres to the shop that the menu would enter; 0 if it is the current one. */
async function distanceTo(order: OrderRecord): Promise<number> {
  const current = stores.shoppingBagStore.shop;
  if (!order.shop?.id || order.shop.id === current.id) return 0;
  const usual = current.id ? current : await lastShop();
  // On a new phone, there is no last shop.
  const currency = usual?.currency ?? phoneCurrency();
  const isAbroad = currencyCode(currencyOf(order)) !== currencyCode(currency);
  return (await metresTo(order)) ?? (isAbroad ? Number.POSITIVE_INFINITY : 0);
}

/** Puts ordered products into the bag again. A distant shop has to be confirmed first. */
async function oneMoreOrder(...ordered: Ordered): Promise<void> {
  const [tea] = ordered;
  if (!tea) return fillBags(...ordered);
  const place = keyInView();
  const distance = await waiting(getLang().common_loading, distanceTo(tea));
  if (keyInView() === place) await checkDistance({ distance }, () => fillBags(...ordered));
}

/** Puts ordered products into the bag, as far as they are still sold. */
async function fillBags(...[tea, mall]: Ordered): Promise<void> {
  const sets = tea ? setsText(tea) : '';
  const tellAll = (content?: string, duration = longToast) => {
    const text = [sets, content].filter(Boolean).join('\n');
    if (text) tell(text, sets ? longToast : duration);
  };
  if (tea) {
    zolveaAgainOneMoreOrder(tea);
    await switchTab(routes.menu);
  }
  if (!mall) return tellAll();
  // The store opens only if the customer is still on this page by then.
  const place = keyInView();
  const openStore = async () => {
    if (!tea && keyInView() === place) await switchTab(routes.mallFusion);
  };
  if (!stores.shoppingBagStore.sellsMallGoods) {
    // The department store page shows this message itself.
    if (tea) tellAll(LangStore.getLang('', 'mall_fusion').mall_fusion_not_supported_the_moment);
    return openStore();
  }
  // The menu enters the shop of the drinks later.
  if (isAtAirport(tea ? tea.shop?.id : stores.shoppingBagStore.shop.id)) {
    await openStore();
    return tellAll(menuTexts.mallAgainNotHere);
  }
  const told = await waiting(getLang().common_loading, mallAgainOneMoreOrder(mall));
  if (!told) return tellAll(getLang().common_reload_failed);
  await openStore();
  tellAll(told.content, told.duration);
}

export const OrderUtil = {
  findStatus,
  getStatus,
  oneMoreOrder,
  zolveaAgainOneMoreOrder,
  mallAgainOneMoreOrder,
};
