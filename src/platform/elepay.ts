import { like, parse } from '#/utils/shape';
import { nativeModule } from './nativeModule';
import { type Counter, notInstalled, payOutside } from './simulatedDesk';

export interface ElepayOptions {
  publicKey: string;
  apiUrl: string;
  languageKey: string;
}

type Result = { state?: string } | null;
type Failure = { reason?: string } | null;
type PaymentAnswer = (result: Result, error: Failure) => void;

/** What the app asks of the Japanese payment SDK. */
export interface Elepay {
  initElepay: (options: ElepayOptions) => void;
  changeLanguage: (languageKey: string) => void;
  handlePaymentWithPayload: (payload: string, answer: PaymentAnswer) => void;
}

/** What the simulation is given by the stand-in server. */
interface Charge {
  id: string;
  paymentMethod?: Counter;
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
