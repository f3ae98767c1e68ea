import { EarlierOrders } from '#/components/payment/EarlierOrders';
import { localStorageKeys as keys } from '#/config/names';
import { onReturn } from '#/platform/appReturn';
import { isOnlyWindow } from '#/platform/onlyWindow';
import { getStorageInfo } from '#/platform/storageUtil';
import { isInterrupted, openOrders } from '#/store/orders/openOrders';
import { lastPurchaseKey, type PurchaseKind } from '#/store/payment/lastPurchaseKey';
import { stores } from '#/store/registry';

/** Purchases outside the bag, by the name under which they are stored. */
const purchases: Record<
  PurchaseKind | 'openExchange',
  () => Promise<{ follow: () => Promise<void> }>
> = {
  [keys.openCardOrder]: async () =>
    (await import('#/pages/gift_card/_gift_card/shop/buyCard')).lastCard,
  [keys.openRecharge]: async () =>
    (await import('#/pages/wallet/card_recharge/_index/payRecharge')).lastRecharge,
  [keys.openMembership]: async () =>
    (await import('#/pages/member/open_nebbix/_open/buyMembership')).lastMembership,
  [keys.openWonOrder]: async () => (await import('#/pages/seckill/_won/wonPayment')).lastWonOrder,
  [keys.openExchange]: async () => import('#/pages/mall/_mall/leftExchanges'),
};

/** Follows what the customer has begun to buy. The code for it is only loaded if there is something. */
async function followPurchases() {
  const stored = (await getStorageInfo()) ?? [];
  const begun = Object.entries(purchases).filter(([name]) =>
    stored.some((key) => key.startsWith(lastPurchaseKey(name))),
  );
  await Promise.all(begun.map(async ([, load]) => (await load()).follow()));
}

/**
 * The phone may have closed the app while its customer was paying in another one. Tells them how these
 * orders stand, as soon as the server does.
 */
export async function followInterrupted() {
  onReturn(() => void openOrders.noteReturn());
  await stores.user.restored;
  if (!(await isOnlyWindow())) return;
  for (const order of (await openOrders.all()).filter(isInterrupted))
    await openOrders.report('interrupted', order);
  const earlier = new EarlierOrders();
  await Promise.all([
    ...(await openOrders.all()).map((order) => earlier.follow(order)),
    followPurchases(),
  ]);
}
