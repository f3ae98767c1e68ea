import { checkPayNewSuccess, payMemberCardJava } from '#/api/member';
import { postOrderpayment } from '#/api/order';
import type { NebbixCardOffer, NebbixOrderStatus } from '#/api/records/membership';
import { LangStore } from '#/lang/langStore';
import { paymentOutcome, unheard } from '#/store/payment/outcome';
import { PaymentService } from '#/store/payment/paymentService';
import { PaymentResultCode, paymentText } from '#/store/payment/result';

export type PurchaseEnd =
  | { end: 'paid'; status: NebbixOrderStatus }
  /** With what the customer is told. */
  | { end: 'unpaid'; message?: string };

type Way = 'WECHAT' | 'ALIPAY';

/** For so many milliseconds the server is asked for the money that the channel has taken, with these between. */
const limit = 30_000;
const pause = 1000;

const texts = () => LangStore.getLang('', 'member');
const unpaid = (message?: string): PurchaseEnd => ({ end: 'unpaid', message });
const rest = () => new Promise<void>((resolve) => setTimeout(resolve, pause));

async function arrivalOf(no: string): Promise<PurchaseEnd> {
  const end = Date.now() + limit;
  while (Date.now() < end) {
    const { code, data } = await checkPayNewSuccess(no);
    if (code === 0 && data?.status) return { end: 'paid', status: data };
    await rest();
  }
  return unpaid(texts().nebbix_unknown);
}

/** Has the card paid. The server takes one purchase at a time, and none that can't be used. */
export async function buyMembership(offer: NebbixCardOffer, way: Way): Promise<PurchaseEnd> {
  const { id, shopId, skuId, saleAmount } = offer;
  const order = await payMemberCardJava(id, way, shopId, skuId, saleAmount);
  const no = order.code === 0 ? order.data?.order_no : undefined;
  if (!no) return unpaid(order.msg || texts().nebbix_refused);

  const { code, data, msg } = await postOrderpayment({
    orderNo: no,
    trade_type: way,
    is_app: 1,
    selectWallet: false,
    hasWallet: false,
  });
  const [prepay] = code === 0 && Array.isArray(data) ? data : [];
  if (!prepay) return unpaid(msg || texts().nebbix_refused);
  if (prepay.zeroPay) return arrivalOf(no);

  const payment =
    prepay.payType === 'ALIPAY'
      ? prepay.preCreateData && PaymentService.paymentWithAlipay(prepay.preCreateData)
      : prepay.payType === 'APP'
        ? prepay.preCreateData && PaymentService.paymentWithWechat(prepay.preCreateData)
        : undefined;
  if (!payment) return unpaid(texts().nebbix_refused);
  const result = await paymentOutcome(payment, no);
  if (result.code === PaymentResultCode.SUCCESS) return arrivalOf(no);
  return unpaid(result === unheard ? texts().nebbix_unknown : paymentText(result));
}
