import { settings } from '#/config/settings';
import { Dialog } from './Dialog';
import { outsideText } from './outsideWords';
import { openOverlay } from './overlay';
import type { PaymentMethod, PaymentOutcome } from './paymentTypes';
import { phone } from './phone';

/**
 * Simulates another app that the customer would be sent to: shows what was asked of it, and lets
 * the customer choose the result.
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

/** Error message of a vendor's module that is missing in a build for customers. */
export const notInstalled = 'not installed';

/**
 * Lets the customer pay outside the app, and resolves with one of `answers`. May never resolve,
 * even if the customer has paid.
 */
export async function payOutside<T>(
  method: PaymentMethod,
  reference: unknown,
  answers: Record<PaymentOutcome | 'missing', T>,
): Promise<T> {
  if (!settings.isStandIn) return answers.missing;
  // The simulation can't be downloaded without a connection.
  const desk = await import('./payDesk').catch(() => undefined);
  return answers[desk ? await desk.openPayDesk(method, String(reference)) : 'failed'];
}
