import { platformName } from '#/config/platformName';
import { nativeEvents, nativeModule } from './nativeModule';
import type { PaymentMethod, PaymentOutcome } from './paymentTypes';
import { notInstalled, payOutside } from './simulatedDesk';

/** Payment data that the stand-in server sends for the simulation. */
interface Charge {
  transNo?: string;
  wallet?: PaymentMethod;
}

export interface CrossBorderAnswer {
  result?: string;
  msg?: string;
}

export interface AlipayAnswer {
  status?: number | string;
  mome?: string;
}

type Tell<T> = (value: T) => void;

/**
 * The SDK for mainland China's wallets, also used in shops outside it. iOS and Android report the
 * result differently.
 */
interface CrossBorderWallet {
  /**
   * Android resolves with the result. iOS reports it by an event, and calls `refuse` if the payment
   * can't start.
   */
  pay: (data: unknown, refuse?: Tell<unknown>) => Promise<CrossBorderAnswer>;
  /** iOS resolves with the result. Android reports it by an event. */
  aliPay: (order: string, ignored?: () => void) => Promise<AlipayAnswer>;
}

const paid = new Set<Tell<CrossBorderAnswer>>();
const alipaid = new Set<Tell<AlipayAnswer>>();

const simulatedEvent =
  <T>(listeners: Set<Tell<T>>) =>
  (listener: Tell<T>) => {
    listeners.add(listener);
    return { remove: () => void listeners.delete(listener) };
  };

const walletAnswers: Record<PaymentOutcome | 'missing', CrossBorderAnswer> = {
  paid: { result: 'success' },
  cancelled: { result: 'cancel' },
  failed: { result: 'fail' },
  missing: { result: 'fail', msg: notInstalled },
};
const alipayAnswers: Record<PaymentOutcome | 'missing', AlipayAnswer> = {
  paid: { status: '9000' },
  cancelled: { status: '6001' },
  failed: { status: '4000' },
  missing: { status: '4000', mome: notInstalled },
};

/** Returned where an event reports the result. */
const nothing = undefined as never;

export const crossBorderWallet = nativeModule<CrossBorderWallet>('IPNCrossBorder', {
  async pay(data) {
    const { transNo, wallet = 'wechatpay' } = data as Charge;
    const answer = await payOutside(wallet, transNo, walletAnswers);
    if (platformName() === 'android') return answer;
    for (const tell of [...paid]) tell(answer);
    return nothing;
  },
  async aliPay(order) {
    const reference = order.match(/trans_no=([^&]*)/)?.[1];
    const answer = await payOutside('alipay', reference, alipayAnswers);
    if (platformName() === 'ios') return answer;
    for (const tell of [...alipaid]) tell(answer);
    return nothing;
  },
});

export const onWalletAnswer = nativeEvents('IPNCrossBorder', 'IPN_Resp', simulatedEvent(paid));
export const onAlipayAnswer = nativeEvents(
  'IPNCrossBorder',
  'aliPayCallback',
  simulatedEvent(alipaid),
);
