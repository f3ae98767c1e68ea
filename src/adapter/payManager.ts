import { platformName } from '#/config/platformName';
import { type CardCharge, payByAllPay, wirecardPay } from '#/platform/cardPayments';
import {
  type AlipayAnswer,
  crossBorderWallet,
  onAlipayAnswer,
  onWalletAnswer,
  type WalletAnswer,
} from '#/platform/crossBorderWallet';
import { type Elepay, type ElepayOptions, elepay } from '#/platform/elepay';
import { getElepayLanguage } from './languageUtil';

export const PaymentSdkBridge = elepay;
export const CardPayBridge = { cardPay: (charge: CardCharge) => wirecardPay.cardPay(charge) };
export const AllPayBridge = { allPay: payByAllPay };

type Listen<T> = (listener: (value: T) => void) => { remove: () => void };

/** What the next event tells. `begin` starts what leads to it, and may refuse. */
function nextEvent<T>(listen: Listen<T>, begin: (refuse: (why: unknown) => void) => unknown) {
  return new Promise<T>((resolve, reject) => {
    const subscription = listen((value) => {
      subscription.remove();
      resolve(value);
    });
    const refuse = (why: unknown) => {
      subscription.remove();
      reject(why);
    };
    (async () => begin(refuse))().catch(refuse);
  });
}

/** The vendors' modules behind payments. Their answers are those of the vendors. */
export const PayManager = {
  ipnPay: (data: unknown): Promise<WalletAnswer> =>
    platformName() === 'ios'
      ? nextEvent(onWalletAnswer, (refuse) =>
          crossBorderWallet.pay(data, (why) => {
            if (why) refuse(why);
          }),
        )
      : crossBorderWallet.pay(data),
  aliPay: (order: string): Promise<AlipayAnswer> =>
    platformName() === 'ios'
      ? crossBorderWallet.aliPay(order)
      : nextEvent(onAlipayAnswer, () => crossBorderWallet.aliPay(order, () => {})),
  cardPay: CardPayBridge.cardPay,

  initElepay: (options: ElepayOptions) => PaymentSdkBridge.initElepay(options),
  elepayChangeLanguage: (language: string) =>
    PaymentSdkBridge.changeLanguage(getElepayLanguage(language)),
  jpPay: (...payment: Parameters<Elepay['handlePaymentWithPayload']>) =>
    PaymentSdkBridge.handlePaymentWithPayload(...payment),
};
