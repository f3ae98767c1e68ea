import { like, parse } from '#/utils/shape';
import { nativeModule } from './nativeModule';
import type { PaymentMethod } from './paymentTypes';
import { notInstalled, payOutside } from './simulatedDesk';

export interface ElepayOptions {
  publicKey: string;
  apiUrl: string;
  languageKey: string;
}

type Result = { state?: string } | null;
type Failure = { reason?: string } | null;
type PaymentAnswer = (result: Result, error: Failure) => void;

/** Functions of the Japanese payment SDK that the app uses. */
export interface Elepay {
  initElepay: (options: ElepayOptions) => void;
  changeLanguage: (languageKey: string) => void;
  handlePaymentWithPayload: (payload: string, answer: PaymentAnswer) => void;
}

/** Payload that the stand-in server sends for the simulation. */
interface Charge {
  id: string;
  paymentMethod?: PaymentMethod;
}

export const elepay = nativeModule<Elepay>('Elepay', {
  initElepay: () => {},
  changeLanguage: () => {},
  async handlePaymentWithPayload(payload, answer) {
    const charge = parse(payload, like<Charge>({ id: '' }));
    const { result, error } = await payOutside<{ result: Result; error: Failure }>(
      charge?.paymentMethod ?? 'creditcard',
      charge?.id,
      {
        paid: { result: { state: 'succeeded' }, error: null },
        cancelled: { result: { state: 'cancelled' }, error: null },
        failed: { result: null, error: { reason: '' } },
        missing: { result: null, error: { reason: notInstalled } },
      },
    );
    answer(result, error);
  },
});
