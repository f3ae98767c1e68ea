import { tell, waiting } from '#/adapter/feedback';
import { getClosetStore } from '#/api/shop';
import { currentFrame } from '#/framework/frame';
import { inTurn } from '#/platform/inTurn';
import { type NumberedOrder, numbered, openOrders } from '#/store/openOrders';
import { getLang } from '#/store/orderConstants';
import { standingOf, type UnpaidLook } from '#/store/orderStanding';
import { pay } from '#/store/payment/cashier';
import { PaymentId, type PaymentMethodItem } from '#/store/payment/methods';
import { checkoutTexts } from '#/texts/checkout';
import { mayDraw, openCurrentOrders, openDraw, tellPaid } from './paidOrder';
import { orderPage } from './unpaidOrder';

/** Orders have only the name of their shop. One gateway also wants its address. */
async function shopFor({ id }: PaymentMethodItem, { detail }: UnpaidLook) {
  const { id: shopId, name } = detail.orderInfo?.shop ?? {};
  if (id !== PaymentId.CARD_AOMEN_ALLPAY_MASTER) return { id: shopId, name };
  return (await getClosetStore({ location: '', shopId })).data;
}

/** Leads on after the payment of an order, if the customer is still on the same page. */
async function leadOn({ orderNo }: NumberedOrder, { detail }: UnpaidLook) {
  const page = currentFrame();
  const { spell_unique_id: group } = detail.orderInfo ?? {};
  const hasDraw = !!group && (await mayDraw(orderNo));
  if (currentFrame() !== page) return;
  if (hasDraw) openDraw(orderNo, group);
  else await openCurrentOrders(true);
}

/**
 * Pays what is left of an order from abroad. Unless that succeeds, the order waits on, and its goods stay in
 * the bag. `takesPaid` returns whether the page in view has told the customer and led them on. Returns the
 * order if its money may still arrive.
 */
export async function payAbroad(
  last: NumberedOrder,
  look: UnpaidLook,
  method: PaymentMethodItem,
  takesPaid: (order: NumberedOrder) => Promise<boolean>,
) {
  const texts = getLang('common');
  const shop = await waiting(texts.common_paying, shopFor(method, look));
  if (!shop) return void tell(getLang().common_network_error, 3000);
  // Waits if the order is just being cancelled.
  const opened = await inTurn(() => openOrders.report('opened', last));
  const order = opened && numbered(opened);
  if (!order) return void tell(getLang().take_pay_tips_1160, 3000);
  const { orderNo, orderId } = order;
  const end = await pay(
    {
      orderNo,
      orderId,
      shop,
      price: { amount: look.left ?? 0, currency: look.currency },
      lookUp: () => standingOf(order),
      page: orderPage(order),
      unknown: checkoutTexts.payUnknown,
      cancelled: texts.common_pay_cancel,
      onPaid: async () => {
        if (await takesPaid(order)) return;
        await tellPaid(order);
        await leadOn(order, look);
      },
    },
    { method },
  );
  if (end === 'paid') return undefined;
  const left = await openOrders.report(end === 'unknown' ? 'interrupted' : 'told', order);
  return end === 'unknown' ? left : undefined;
}
