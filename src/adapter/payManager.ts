import { platformName } from '#/config/platformName';
import { type CardCharge, payByAllPay, wirecardPay } from '#/platform/cardPayments';
import {
  type AlipayAnswer,
  type CrossBorderAnswer,
  crossBorderWallet,
  onAlipayAnswer,
  onWalletAnswer,
} from '#/platform/crossBorderWallet';
import { type Elepay, type ElepayOptions, elepay } from '#/platform/elepay';
import { getElepayLanguage } from './languageUtil';

export const PaymentSdkBridge = elepay;
export const CardPayBridge = { cardPay: (charge: CardCharge) => wirecardPay.cardPay(charge) };
export const AllPayBridge = { allPay: payByAllPay };

type Listen<T> = (listener: (value: T) => void) => { remove: () => void };

let awaited: { remove: () => void } | undefined;

/**
 * Resolves with the next event. `begin` starts the action that causes it, and may reject. Events don't name their
 * payment, so an earlier one that is still open hears no more.
 */
function nextEvent<T>(listen: Listen<T>, begin: (refuse: (why: unknown) => void) => unknown) {
  return new Promise<T>((resolve, reject) => {
    awaited?.remove();
    const subscription = listen((value) => {
      subscription.remove();
      resolve(value);
    });
    awaited = subscription;
    const refuse = (why: unknown) => {
      subscription.remove();
      reject(why);
    };
    (async () => begin(refuse))().catch(refuse);
  });
}

/** Payment modules of the vendors. Their results are returned unchanged. */
export const PayManager = {
  ipnPay: (data: unknown): Promise<CrossBorderAnswer> =>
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
