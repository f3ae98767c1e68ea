import { AppState } from 'react-native';
import { phone } from './phone';

export const asking = <T>(question: Promise<T>) => question;

/**
 * Calls `listener` when the customer returns from another browser tab, or from the settings of the
 * simulated phone.
 */
export function onReturn(listener: () => void) {
  const state = AppState.addEventListener('change', (now) => now === 'active' && listener());
  const settings = phone.on('return', listener);
  return {
    remove: () => {
      state?.remove();
      settings.remove();
    },
  };
}

/** False while the customer is in another tab of the browser. */
export const isAppInView = () => AppState.currentState !== 'background';
