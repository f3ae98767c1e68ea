import { strToObj } from '#/adapter/jsonUtil';
import { asksForLogin } from '#/api/client';
import { getIsOrderPay, postOrderpayment } from '#/api/order';
import type { WechatPrepay } from '#/api/records/payment';
import type { RechargeCard, RechargeCards, RechargeOrder } from '#/api/records/wallet';
import { refusalOf, request, type WalletAnswer, WalletFuncode } from '#/api/wallet';
import { AppConfig } from '#/config/appConfig';
import { isBusy } from '#/kit/MaintainPage';
import { LangStore } from '#/lang/langStore';
import { getStorage, removeStorage, setStorage } from '#/platform/storageUtil';
import { paymentOutcome, unheard } from '#/store/payment/outcome';
import { PaymentService } from '#/store/payment/paymentService';
import { PaymentResultCode, paymentText } from '#/store/payment/result';
import { like } from '#/utils/shape';

interface Owner {
  id: number;
  phone: string;
}

export type RechargeEnd =
  | { end: 'paid' }
  /** So much was paid earlier, which nobody knew; nothing was now. */
  | { end: 'arrived'; amount: number }
  /** The service doesn't take the order. */
  | { end: 'refused'; code: string; message?: string }
  | { end: 'unpaid'; message?: string };

/** The recharge made last outlives the app, which the phone may close while the customer pays. */
const key = AppConfig.localStorageKeys.openRecharge;
const storedRecharge = like({ no: '', amount: 0 });

/** Undefined: nobody knows. */
async function isPaid(no: string) {
  const { code } = await getIsOrderPay(no);
  if (code === 0) return true;
  return isBusy(code) || asksForLogin(code) ? undefined : false;
}

const orderOf = (card: RechargeCard, shopId: number, { id, phone }: Owner): RechargeOrder => ({
  client: '2',
  order_type: 'VirtualGoods',
  shop_id: shopId,
  products: [{ quantity: 1, sku_id: card.skuId, attribute_ids: [], material_ids: [] }],
  set_products: [],
  period_id: null,
  phone,
  is_takeaway: false,
  pickup_time_period: '',
  remarks: '',
  description: '',
  label: '',
  location: '',
  include: 'items',
  total_fee: card.chargeAmount / 100,
  box_fee: 0,
  predict_time: 0,
  predict_cups: 0,
  predict_orders: 0,
  efficiency: 0,
  efficiency_time: 0,
  shop_limit_time: 0,
  paid_type: 'WECHAT',
  orderName: '充值卡',
  orderDetail: '充值测试',
  pageAmount: card.chargeAmount,
  orderSource: 1,
  orderType: 'WeChat',
  memberId: String(id),
  memo: 'TEST',
});

/** The older service writes for a mini-program of the messenger. */
function prepayIn(text = ''): WechatPrepay | undefined {
  const { package: packageValue = '', ...rest } = strToObj<Record<string, string>>(text);
  const { timeStamp = '', nonceStr = '', paySign: sign = '' } = rest;
  const prepayId = packageValue.replace(/^prepay_id=/, '');
  if (!prepayId) return undefined;
  return { partnerId: '', prepayId, nonceStr, timeStamp, packageValue, sign };
}

interface Prepayment {
  prepay?: WechatPrepay;
  /** Nothing is left to pay. */
  isPaid?: boolean;
  message?: string;
}

async function prepayOf(orderNo: string): Promise<Prepayment> {
  const { code, data, msg } = await postOrderpayment({
    orderNo,
    is_app: 0,
    selectWallet: false,
    hasWallet: false,
  });
  if (code !== 0 || !Array.isArray(data)) return { message: msg };
  for (const { payType, preCreateData, zeroPay } of data) {
    if (zeroPay) return { isPaid: true };
    if (payType === 'APP' || payType === 'JSAPI' || payType === 'WEAPP') {
      return { prepay: preCreateData };
    }
  }
  return {};
}

const texts = () => LangStore.getLang('', 'wallet');

/** A late answer about one leaves the next alone. */
async function forget(no: string) {
  const last = await getStorage(key, storedRecharge);
  if (last?.no === no) await removeStorage(key);
}

async function paid(no: string): Promise<RechargeEnd> {
  await forget(no);
  return { end: 'paid' };
}

async function pay(no: string, { prepay, isPaid: isCovered, message }: Prepayment) {
  if (isCovered) return paid(no);
  if (!prepay) return unpaid(message || texts().wallet_request_error);
  const result = await paymentOutcome(PaymentService.paymentWithWechat(prepay), no);
  // The messenger's answer gets lost: the server knows of the money.
  if (result.code === PaymentResultCode.SUCCESS || (await isPaid(no))) return paid(no);
  return unpaid(result === unheard ? texts().wallet_pay_unknown : paymentText(result));
}

const unpaid = (message?: string): RechargeEnd => ({ end: 'unpaid', message });

function refused({ responseCode, responseMsg, ...answer }: WalletAnswer): RechargeEnd {
  if (isBusy(answer.code)) return unpaid(texts().wallet_request_error);
  return {
    end: 'refused',
    code: String(responseCode ?? answer.code),
    message: responseMsg || refusalOf(answer),
  };
}

/** Of a recharge begun before, which may be paid without the customer having heard of it. It is told once. */
export async function endOfEarlier(wanted?: number): Promise<RechargeEnd | undefined> {
  const earlier = await getStorage(key, storedRecharge);
  const hasArrived = earlier && (await isPaid(earlier.no));
  if (!earlier || hasArrived === false) return undefined;
  if (!hasArrived) return unpaid(texts().wallet_request_error);
  await forget(earlier.no);
  const { amount } = earlier;
  return amount === wanted ? { end: 'paid' } : { end: 'arrived', amount };
}

/** Has a card paid, and none twice: what was begun before is looked after first. */
export async function payRecharge(
  card: RechargeCard,
  { grey, shopId }: Pick<RechargeCards, 'grey' | 'shopId'>,
  owner: Owner,
): Promise<RechargeEnd> {
  const { chargeAmount: amount } = card;
  const earlier = await endOfEarlier(amount);
  if (earlier) return earlier;

  const contentData = orderOf(card, shopId, owner);
  const { contentData: answer } = await request({ funcode: WalletFuncode.recharge, contentData });
  const isTaken = grey ? answer.code === 0 : answer.responseCode === '0000';
  if (!isTaken) return refused(answer);
  const { no = '' } = answer.data ?? {};
  // The older service may not tell its number.
  if (no) await setStorage(key, { no, amount });
  return pay(no, grey ? await prepayOf(no) : { prepay: prepayIn(answer.weChatTnJson) });
}
