import { postAgainOrderPayment } from '#/api/payment';
import type { OrderRecord } from '#/api/records/order';
import { mayDraw, openDraw } from '#/components/payment/paidOrder';
import { orderPage } from '#/components/payment/unpaidOrder';
import { currentFrame, type PageFrame } from '#/framework/frame';
import { inTurn } from '#/platform/inTurn';
import { getLang } from '#/store/orderConstants';
import { makeOrderInfo } from '#/store/orders/makeOrderInfo';
import { openOrders } from '#/store/orders/openOrders';
import { standingOf } from '#/store/orders/orderStanding';
import { type PaymentEnd, payAlone } from '#/store/payment/cashier';
import { checkoutTexts } from '#/texts/checkout';

type UnpaidOrder = Pick<
  OrderRecord,
  'id' | 'no' | 'payment' | 'currency_type' | 'spell_unique_id' | 'orderType'
>;

/** Pays orders that were placed earlier. */
class OrderPayment {
  /** Shows failures itself. Resolves to undefined while another payment is in progress. */
  async orderPay(order: UnpaidOrder): Promise<PaymentEnd | undefined> {
    const { id: orderId, no: orderNo, orderType, payment: amount, currency_type: currency } = order;
    const made = { orderId, orderNo };
    const page = currentFrame();
    const end = await payAlone({
      ...made,
      // The server names what is left to pay.
      price: { amount: amount ?? 0, currency },
      isLeft: true,
      shares: async () => {
        // Waits if the order is just being cancelled.
        await inTurn(() => openOrders.report('opened', made));
        await makeOrderInfo.keep({ ...made, isPaySuccess: false });
        return postAgainOrderPayment(orderNo);
      },
      lookUp: () => standingOf(made),
      page: orderPage({ kind: orderType, orderNo }),
      unknown: checkoutTexts.payUnknown,
      cancelled: getLang('common').common_pay_cancel,
      onPaid: async () => {
        await openOrders.hear(made, 'paid');
        await makeOrderInfo.keep({ ...made, isPaySuccess: true });
        await this.checkOrderActivity(order, page);
      },
    });
    if (end && end !== 'paid')
      await openOrders.report(end === 'unknown' ? 'interrupted' : 'told', made);
    return end;
  }

  private async checkOrderActivity(
    { no, spell_unique_id: id }: UnpaidOrder,
    page: PageFrame | undefined,
  ) {
    if ((await mayDraw(no)) && currentFrame() === page) openDraw(no, id);
  }
}

export const PaymentPresenter = new OrderPayment();
