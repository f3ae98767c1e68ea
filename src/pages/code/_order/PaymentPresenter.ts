import { Navigator } from '#/adapter/navigate';
import { checkJoinPartyActivity } from '#/api/party';
import type { OrderRecord } from '#/api/records/order';
import { routes } from '#/config/routes';
import { url } from '#/framework/address';
import { clearOrdered } from '#/store/clearOrdered';
import { makeOrderInfo, openOrder, standingOf } from '#/store/openOrder';
import { getLang } from '#/store/orderConstants';
import { type PaymentEnd, pay } from '#/store/payment/cashier';
import { checkoutTexts } from '#/texts/checkout';

type UnpaidOrder = Pick<OrderRecord, 'id' | 'no' | 'payment' | 'currency_type' | 'spell_unique_id'>;

/** Pays an order that was placed earlier. Only one payment runs at a time. */
class OrderPayment {
  private isPaying = false;

  /** Shows failures itself. Resolves to undefined while another payment is in progress. */
  async orderPay(order: UnpaidOrder): Promise<PaymentEnd | undefined> {
    if (this.isPaying) return undefined;
    this.isPaying = true;
    const { id: orderId, no: orderNo, payment: amount, currency_type: currency } = order;
    const made = { orderId, orderNo };
    try {
      await openOrder.retryListed(orderNo);
      await makeOrderInfo.keep({ ...made, isPaySuccess: false });
      return await pay({
        ...made,
        price: { amount, currency },
        isLeft: true,
        lookUp: () => standingOf(made),
        unknown: checkoutTexts.payUnknown,
        cancelled: getLang('common').common_pay_cancel,
        onPaid: async () => {
          await clearOrdered(orderNo);
          await makeOrderInfo.keep({ ...made, isPaySuccess: true });
          await this.checkOrderActivity(order);
        },
      });
    } finally {
      this.isPaying = false;
    }
  }

  /** Paid group orders can take part in a draw that refunds their price. */
  private async checkOrderActivity({ no, spell_unique_id: id }: UnpaidOrder) {
    const { code, data } = await checkJoinPartyActivity(no);
    if (code !== 0 || !data?.allow_click) return;
    Navigator.reset(url(routes.partyActivity, { no, ...(id && { id }) }));
  }
}

export const PaymentPresenter = new OrderPayment();
