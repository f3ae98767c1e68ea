import { nativeModule } from './nativeModule';
import { askOutside } from './simulatedDesk';

export interface ElepayOptions {
  publicKey: string;
  apiUrl: string;
  languageKey: string;
}

type PaymentAnswer = (result: { state: string } | null, error: { reason: string } | null) => void;

/** What the app asks of the Japanese payment SDK. */
export interface Elepay {
  initElepay: (options: ElepayOptions) => void;
  changeLanguage: (languageKey: string) => void;
  handlePaymentWithPayload: (payload: string, answer: PaymentAnswer) => void;
}

export const elepay = nativeModule<Elepay>('Elepay', {
  initElepay: () => {},
  changeLanguage: () => {},
  handlePaymentWithPayload: (payload, answer) =>
    void askOutside('Elepay', payload, {
      Pay: { result: { state: 'succeeded' }, error: null },
      Cancel: { result: { state: 'cancelled' }, error: null },
      Fail: { result: null, error: { reason: 'declined' } },
    }).then(({ result, error }) => answer(result, error)),
});
