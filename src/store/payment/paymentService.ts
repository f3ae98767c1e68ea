import { LogReporter } from '#/adapter/logReporter';
import { PayManager } from '#/adapter/payManager';
import { requestReadPhoneStatePermission } from '#/adapter/permissions';
import { session } from '#/adapter/session';
import { WeChatSdk } from '#/adapter/weChatSdk';
import { postOrderpayment } from '#/api/payment';
import { type AlipayPrepay, type WechatPrepay, wechatPrepayIn } from '#/api/records/payment';
import { platformName } from '#/config/platformName';
import type { WeChatPayAnswer } from '#/platform/wechat';
import {
  paymentAoMenWithCardOfAlipay,
  paymentAoMenWithCardOfMaster,
  paymentFristData,
  paymentWireCard,
} from './cards';
import { isStillWanted } from './outcome';
import {
  answerOf,
  failed,
  isCode,
  leftEarly,
  noPhoneState,
  noWeChat,
  type PaymentResult,
  resultOf,
} from './result';

const readWeChat = ({ code, message }: WeChatPayAnswer) =>
  resultOf({ isPaid: isCode(code, 0), isCancelled: isCode(code, -2), message });

async function paymentWithWechat(prepay: WechatPrepay): Promise<PaymentResult> {
  if (!(await WeChatSdk.isWXAppInstalled())) return noWeChat;
  // On Android, the SDK accepts only texts.
  const { partnerId, prepayId, nonceStr, timeStamp, packageValue, sign } =
    wechatPrepayIn(prepay) ?? prepay;
  const payment = { partnerId, prepayId, nonceStr, timeStamp, package: packageValue, sign };
  return readWeChat(await answerOf(() => WeChatSdk.pay(payment)));
}

async function paymentWithAlipay({ body }: Pick<AlipayPrepay, 'body'>): Promise<PaymentResult> {
  const { status, mome } = await answerOf(() => PayManager.aliPay(body));
  return resultOf({
    isPaid: isCode(status, 9000),
    isCancelled: isCode(status, 6001),
    message: mome,
  });
}

async function paymentWithIpay(prepay: unknown): Promise<PaymentResult> {
  const { result, msg } = await answerOf(() => PayManager.ipnPay(prepay));
  return resultOf({ isPaid: result === 'success', isCancelled: result === 'cancel', message: msg });
}

export type JapanSchema =
  'wechatpay' | 'alipay' | 'creditcard' | 'applepay' | 'linepay' | 'unionpay' | 'paypay';

interface JapanPayment {
  orderNo: string;
  paymentSchema?: JapanSchema;
  /** Returns false once the customer has left. */
  isWanted?: () => boolean;
}

async function japanPayment(payment: JapanPayment): Promise<PaymentResult> {
  const { orderNo, paymentSchema, isWanted } = payment;
  PayManager.elepayChangeLanguage(session().lang);
  const readsPhoneState = paymentSchema === 'alipay' || paymentSchema === 'unionpay';
  if (readsPhoneState && (await requestReadPhoneStatePermission()) !== 'granted') {
    return noPhoneState;
  }
  const { code, data, msg } = await postOrderpayment({
    orderNo,
    trade_type: 'ELEPAY',
    is_app: 1,
    selectWallet: false,
    hasWallet: false,
    ...(paymentSchema && { paymentSchema }),
  });
  if (code !== 0 || !data) return failed(msg || '支付异常');
  // Coupons have covered the whole order.
  if (data.some(({ zeroPay }) => zeroPay)) return resultOf({ isPaid: true });
  if (!(await isStillWanted(isWanted))) return leftEarly;
  const payload = data.find(({ payType }) => payType === 'ELEPAY')?.preCreateData;
  if (!Object.keys(payload ?? {}).length) return failed();
  const isWeChat = paymentSchema === 'wechatpay';
  if (isWeChat && !(await WeChatSdk.isWXAppInstalled())) return noWeChat;
  return new Promise((resolve) => {
    // On Android, the messenger may answer before the payment SDK that opened it.
    if (isWeChat && platformName() === 'android')
      void answerOf(() => WeChatSdk.jpPay()).then((answer) => resolve(readWeChat(answer)));
    PayManager.jpPay(JSON.stringify(payload), (result, error) =>
      resolve(
        resultOf({
          isPaid: result?.state === 'succeeded',
          isCancelled: result?.state === 'cancelled',
          message: error?.reason,
        }),
      ),
    );
  });
}

/** Logs errors, and turns them into a failed payment. */
const answering =
  <P>(pay: (payment: P) => Promise<PaymentResult>) =>
  (payment: P): Promise<PaymentResult> =>
    pay(payment).catch((error) => {
      void LogReporter.script(error, 'store/payment/paymentService');
      return failed();
    });

/** Payments through channels outside the app. */
export const PaymentService = {
  paymentWithWechat: answering(paymentWithWechat),
  paymentWithAlipay: answering(paymentWithAlipay),
  paymentWithIpay: answering(paymentWithIpay),
  paymentAoMenWithCardOfAlipay: answering(paymentAoMenWithCardOfAlipay),
  paymentAoMenWithCardOfMaster: answering(paymentAoMenWithCardOfMaster),
  paymentFristData: answering(paymentFristData),
  paymentWireCard: answering(paymentWireCard),
  japanPayment: answering(japanPayment),
};
