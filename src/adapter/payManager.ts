import { type Elepay, type ElepayOptions, elepay } from '../platform/elepay';
import { getElepayLanguage } from './languageUtil';

export const PayManager = {
  initElepay: (options: ElepayOptions) => elepay.initElepay(options),
  elepayChangeLanguage: (language: string) => elepay.changeLanguage(getElepayLanguage(language)),
  jpPay: (...payment: Parameters<Elepay['handlePaymentWithPayload']>) =>
    elepay.handlePaymentWithPayload(...payment),
};
