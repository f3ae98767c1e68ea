import { tell, waiting } from '#/adapter/feedback';
import { SystemInfo } from '#/adapter/systemInfo';
import { asksForLogin } from '#/api/client';
import { checkPayNewSuccess, payMemberCardJava } from '#/api/member';
import { postOrderpayment } from '#/api/order';
import type { NebbixCardOffer, NebbixOrderStatus } from '#/api/records/membership';
import { getLang } from '#/store/orderConstants';
import { pay } from '#/store/payment/cashier';
import { PaymentId, type PaymentMethodItem } from '#/store/payment/methods';
import { isSilent } from '#/store/payment/standing';
import { stores } from '#/store/registry';
import { memberTexts } from '#/texts/member';

const wrongWay = 4003;

/**
 * Orders and pays a membership card. Returns true if the session is over: the customer has to log
 * in and the purchase must be started again.
 */
export async function buyMembership(
  { id, shopId, skuId, saleAmount }: NebbixCardOffer,
  method: PaymentMethodItem,
  onPaid: (status: NebbixOrderStatus) => unknown,
): Promise<boolean> {
  const texts = getLang('member');
  const way = method.id === PaymentId.WECHAT ? 'WECHAT' : 'ALIPAY';
  const order = payMemberCardJava(id, way, shopId, skuId, saleAmount);
  const { code, data, msg } = await waiting(texts.common_paying, order);
  const orderNo = code === 0 ? data?.order_no : undefined;
  if (asksForLogin(code)) return true;
  if (!orderNo) {
    tell(msg || memberTexts.nebbixRefused, 3000);
    return false;
  }

  let status: NebbixOrderStatus = { status: false };
  const lookUp = async () => {
    const answer = await checkPayNewSuccess(orderNo);
    if (answer.code !== 0) return isSilent(answer.code) ? undefined : 'unpaid';
    status = answer.data ?? status;
    return status.status ? 'paid' : 'unpaid';
  };
  const shares = async () => {
    const choice = { trade_type: way, is_app: 1, selectWallet: false, hasWallet: false } as const;
    const answer = await postOrderpayment({ orderNo, ...choice });
    if (answer.code === 0 || isSilent(answer.code)) return answer;
    const isWrongWay = way === 'WECHAT' && Number(answer.code) === wrongWay;
    return { ...answer, msg: isWrongWay ? memberTexts.nebbixWrongWay : memberTexts.nebbixRefused };
  };
  const price = { amount: saleAmount, currency: 'CNY' };
  const unknown = memberTexts.nebbixUnknown;
  const cancelled = SystemInfo.isIOS ? memberTexts.nebbixCancelled : undefined;
  const purchase = { orderNo, price, shares, lookUp, unknown, cancelled, waitsForMoney: true };
  const end = await pay({ ...purchase, onPaid: () => onPaid(status) }, { method });
  // The payment may have arrived while the customer read the message.
  if (end === 'unknown' && (await lookUp()) === 'paid') await onPaid(status);
  return end === 'refused' && !stores.user.loginStatus;
}
