import { observableRef, runInAction } from 'mobx';
import { tell } from '#/adapter/feedback';
import { LogReporter } from '#/adapter/logReporter';
import { Navigator } from '#/adapter/navigate';
import { UiFeedback } from '#/adapter/uiFeedback';
import { postAgainOrderPayment } from '#/api/order';
import { checkJoinPartyActivity } from '#/api/party';
import type { AlipayPrepay, PrepayEntry, WechatPrepay } from '#/api/records/payment';
import { routes } from '#/config/routes';
import { url } from '#/framework/address';
import { LangStore } from '#/lang/langStore';
import { clearOrdered, makeOrderInfo, standingOf } from '#/store/openOrder';
import { getLang } from '#/store/orderConstants';
import { paymentOutcome, unheard } from '#/store/payment/outcome';
import { PaymentService } from '#/store/payment/paymentService';
import { type PaymentResult, PaymentResultCode, paymentText } from '#/store/payment/result';

/** "ZOLVEA": the wallet's share waits for its password. The other two have paid. */
export type PayEnd = 'ZOLVEA' | 'WEAPP' | 'ALIPAY' | false;

const refusals: Record<number, 'take_pay_tips' | 'take_pay_tips_1160'> = {
  2827: 'take_pay_tips',
  1160: 'take_pay_tips_1160',
};

/** Pays an order that was made before. One payment at a time, and never for an order that is paid. */
class OrderPayment {
  /** The shares of the payment, and what their channels need. */
  @observableRef accessor paymentData: PrepayEntry[] = [];
  orderNo = '';
  orderId = '';
  partyId: string | null = null;
  private isPaying = false;

  private async alone(pay: () => Promise<PayEnd>): Promise<PayEnd> {
    if (this.isPaying) return false;
    this.isPaying = true;
    try {
      return await pay();
    } catch (error) {
      UiFeedback.hideLoading();
      void LogReporter.script(error, '/pages/code/_presenter/PaymentPresenter', {
        method: 'orderPay',
      });
      return false;
    } finally {
      this.isPaying = false;
    }
  }

  orderPay = (orderId: string, orderNo: string, partyId?: string) =>
    this.alone(async () => {
      runInAction(() => {
        Object.assign(this, { orderId, orderNo, partyId: partyId || null, paymentData: [] });
      });
      await makeOrderInfo.keep({ orderId, orderNo, isPaySuccess: false });
      const { code, data, msg } = await postAgainOrderPayment(orderNo);
      UiFeedback.hideLoading();
      if (code !== 0 || !Array.isArray(data)) {
        this.toastError(Number(code), msg);
        return false;
      }
      runInAction(() => {
        this.paymentData = data;
      });
      return this.startPayFlowDelegate(data);
    });

  /** The wallet has paid its share; whatever is left is paid now. Answers false while something is. */
  payRest = () =>
    this.alone(() =>
      this.startPayFlowDelegate(this.paymentData.filter(({ payType }) => payType !== 'ZOLVEA')),
    );

  private async startPayFlowDelegate(entries: PrepayEntry[]): Promise<PayEnd> {
    const entryOf = <Type extends PrepayEntry['payType']>(...types: Type[]) =>
      entries.find((entry): entry is PrepayEntry & { payType: Type } =>
        types.some((type) => type === entry.payType),
      );
    const { take_pay_no_airport, take_pay_no_way, take_order_unpay } = getLang();
    const refuse = (text?: string) => {
      tell(text);
      return false as const;
    };
    // The gift cards, or whoever paid in another window, have left nothing to pay.
    const isCovered = entries.every(({ payType }) => payType === 'GIFT');
    if (isCovered || entries.some(({ zeroPay }) => zeroPay)) {
      await this.paymentSuccess(this.orderNo);
      return 'WEAPP';
    }
    if (entryOf('EPAY')) return refuse(take_pay_no_airport);
    if (entryOf('ZOLVEA')) return 'ZOLVEA';
    const abroad = entryOf('IPAY')?.preCreateData;
    if (abroad) return (await this.heard(PaymentService.paymentWithIpay(abroad))) && 'WEAPP';
    const messenger = entryOf('JSAPI', 'APP', 'WEAPP');
    if (messenger?.payType === 'JSAPI') return refuse(take_order_unpay);
    if (messenger?.preCreateData) {
      return (await this.wechatPayFlow(messenger.preCreateData)) && 'WEAPP';
    }
    const alipay = entryOf('ALIPAY')?.preCreateData;
    if (alipay) return (await this.alipayPayFlow(alipay)) && 'ALIPAY';
    if (entryOf('ELEPAY')) {
      const payment = PaymentService.japanPayment({ orderNo: this.orderNo });
      return (await this.heard(payment)) && 'WEAPP';
    }
    return refuse(take_pay_no_way);
  }

  private wechatPayFlow = (prepay: WechatPrepay) =>
    this.heard(PaymentService.paymentWithWechat(prepay));
  private alipayPayFlow = (prepay: AlipayPrepay) =>
    this.heard(PaymentService.paymentWithAlipay(prepay));

  private async heard(payment: Promise<PaymentResult>) {
    return this.paymentResult(await paymentOutcome(payment, this.orderId));
  }

  private async paymentResult(result: PaymentResult): Promise<boolean> {
    const { orderNo } = this;
    // A channel's answer gets lost: the server knows of the money.
    const isPaid =
      result.code === PaymentResultCode.SUCCESS || (await standingOf({ orderNo })) === 'paid';
    if (isPaid) await this.paymentSuccess(orderNo);
    else if (result === unheard) tell(LangStore.getLang('', 'settlement').sett_pay_unknown);
    else tell(paymentText(result));
    return isPaid;
  }

  private async paymentSuccess(orderNo: string) {
    await clearOrdered(orderNo);
    await this.checkOrderActivity(orderNo, this.partyId);
  }

  /** A group order that is paid may win its price back. */
  private async checkOrderActivity(orderNo: string, partyId: string | null) {
    await makeOrderInfo.keep({ orderId: this.orderId, orderNo, isPaySuccess: true });
    const { code, data } = await checkJoinPartyActivity(orderNo);
    if (code !== 0 || !data?.allow_click) return;
    Navigator.reset(url(routes.partyActivity, { no: orderNo, ...(partyId && { id: partyId }) }));
  }

  private toastError(code: number, msg?: string) {
    const key = refusals[code];
    tell((!key && msg) || getLang()[key ?? 'common_request_error']);
  }
}

export const PaymentPresenter = new OrderPayment();
