import { tell, waiting } from '#/adapter/feedback';
import { money } from '#/adapter/money';
import { getClosetStore } from '#/api/shop';
import { currentFrame } from '#/framework/frame';
import { inTurn } from '#/platform/inTurn';
import { getLang } from '#/store/orderConstants';
import {
  type NumberedOrder,
  numbered,
  type OpenOrder,
  openOrders,
} from '#/store/orders/openOrders';
import { standingOf, type UnpaidLook } from '#/store/orders/orderStanding';
import { pay } from '#/store/payment/cashier';
import { PaymentId, type PaymentMethodItem, type PaymentRegion } from '#/store/payment/methods';
import { checkoutTexts } from '#/texts/checkout';
import { askForWay } from './askForWay';
import { lookAgain, tellEnded } from './lookAgain';
import { mayDraw, openCurrentOrders, openDraw, tellPaid } from './paidOrder';
import { orderPage } from './unpaidOrder';

/** Orders have only the name of their shop. One gateway also wants its address. */
async function shopFor({ id }: PaymentMethodItem, { detail }: UnpaidLook) {
  const { id: shopId, name } = detail.orderInfo?.shop ?? {};
  if (id !== PaymentId.CARD_AOMEN_ALLPAY_MASTER) return { id: shopId, name };
  return (await getClosetStore({ location: '', shopId })).data;
}

/** What the customer awaits on the page in view, until they leave it or stop waiting. */
function beginHere() {
  const page = currentFrame();
  let isAwaited = true;
  return {
    isWanted: () => isAwaited && currentFrame() === page,
    onLeave: () => {
      isAwaited = false;
    },
  };
}
type Attempt = ReturnType<typeof beginHere>;

/** Leads on after the payment of an order, if the customer is still there. */
async function leadOn({ orderNo }: NumberedOrder, look: UnpaidLook, { isWanted }: Attempt) {
  const { spell_unique_id: group } = look.detail.orderInfo ?? {};
  const hasDraw = !!group && (await mayDraw(orderNo));
  if (!isWanted()) return;
  if (hasDraw) openDraw(orderNo, group);
  else await openCurrentOrders(true);
}

/** A checkout above which an earlier order is paid. */
export interface CheckoutBelow {
  /** Taps on "pay" do nothing meanwhile. */
  setUnderWay: (isUnderWay: boolean) => void;
  /** Tells the customer that the order is paid, and leads on. Returns whether the checkout is in view. */
  takesPaid: (order: NumberedOrder) => Promise<boolean>;
}

async function collect(
  last: NumberedOrder,
  look: UnpaidLook,
  method: PaymentMethodItem,
  attempt: Attempt,
  checkout?: CheckoutBelow,
): Promise<OpenOrder | undefined> {
  const { isWanted, onLeave } = attempt;
  const texts = getLang('common');
  const begin = async () => {
    const shop = await shopFor(method, look);
    // Waits if an order is just being made or cancelled.
    const opened = await inTurn(async () =>
      shop && isWanted() ? openOrders.report('opened', last) : undefined,
    );
    return { shop, order: opened && numbered(opened) };
  };
  const { shop, order } = await waiting(texts.common_paying, begin(), { onLeave });
  if (!order) {
    if (!isWanted()) return undefined;
    const standing = shop && (await standingOf(last));
    if (standing === 'paid' || standing === 'over') await tellEnded(last, standing);
    else tell(getLang().common_network_error, 3000);
    return undefined;
  }
  const { orderNo, orderId } = order;
  const end = await pay(
    {
      orderNo,
      orderId,
      shop,
      price: { amount: look.left ?? 0, currency: look.currency },
      lookUp: () => standingOf(order),
      page: orderPage(order),
      isWanted,
      onLeave,
      unknown: checkoutTexts.payUnknown,
      cancelled: texts.common_pay_cancel,
      onPaid: async () => {
        if (await checkout?.takesPaid(order)) return;
        await tellPaid(order);
        await leadOn(order, look, attempt);
      },
    },
    { method },
  );
  if (end === 'paid') return undefined;
  const left = await openOrders.report(end === 'unknown' ? 'interrupted' : 'told', order);
  return end === 'unknown' || order.isParty ? left : undefined;
}

/**
 * Lets the customer choose a way to pay what is left of an order from abroad. Unless that succeeds, the order
 * waits on, and its goods stay in the bag. Returns the order if the customer is to hear of it again: its money may
 * still arrive, or it is a group's, which no checkout pays.
 */
export async function payAbroad(
  order: NumberedOrder,
  look: UnpaidLook,
  region: PaymentRegion,
  checkout?: CheckoutBelow,
): Promise<OpenOrder | undefined> {
  const method = await askForWay(region, money(look.left ?? '', look.currency));
  if (!method) return undefined;
  const attempt = beginHere();
  const now = await lookAgain(order, attempt.onLeave);
  if (!now || !attempt.isWanted()) return undefined;
  if (now.left !== look.left) return payAbroad(order, now, region, checkout);
  checkout?.setUnderWay(true);
  return collect(order, now, method, attempt, checkout).finally(() => checkout?.setUnderWay(false));
}
