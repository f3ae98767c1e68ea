import { settings } from '#/config/settings';
import { Dialog } from './Dialog';
import { outsideText } from './outsideWords';
import { openOverlay } from './overlay';
import { phone } from './phone';

/**
 * Plays another app that the customer would be sent to: says what was asked of it and lets them choose
 * how it ends.
 */
export function askOutside<T>(
  what: string,
  details: unknown,
  choices: Record<string, T>,
): Promise<T> {
  // The last choice is the refusal.
  const refusal = Object.values(choices).at(-1) as T;
  if (!settings.isStandIn) return Promise.resolve(refusal);
  phone.emit('outside', { what, details });
  return openOverlay<T>(
    (close) => (
      <Dialog
        title={outsideText(what)}
        onBack={() => close(refusal)}
        buttons={Object.entries(choices).map(([text, answer], index) => ({
          text: outsideText(text),
          strong: index === 0,
          onPress: () => close(answer),
        }))}
      />
    ),
    { outside: true, cancelled: refusal },
  );
}

export const tellOutside = (what: string, details?: unknown) =>
  phone.emit('outside', { what, details });

/** Where customers pay: wallets of other apps, and forms for cards. */
export type Counter =
  'wechatpay' | 'alipay' | 'unionpay' | 'linepay' | 'paypay' | 'applepay' | 'creditcard';
export type Ending = 'paid' | 'cancelled' | 'failed';

/** What a vendor's answer says where a build for real customers lacks the vendor's module. */
export const notInstalled = 'not installed';

/**
 * Lets the customer pay outside the app, and answers in the shape of the channel's SDK. It may never
 * answer, though they paid.
 */
export async function payOutside<T>(
  counter: Counter,
  reference: unknown,
  answers: Record<Ending | 'missing', T>,
): Promise<T> {
  if (!settings.isStandIn) return answers.missing;
  // Without a connection there is no desk.
  const desk = await import('./payDesk').catch(() => undefined);
  return answers[desk ? await desk.pay(counter, String(reference)) : 'failed'];
}
