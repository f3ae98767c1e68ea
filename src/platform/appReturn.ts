import { AppState } from 'react-native';

/**
 * Number of open system dialogs. They also put the app into the background, although the customer
 * hasn't left it.
 */
let questions = 0;

export async function asking<T>(question: Promise<T>): Promise<T> {
  questions += 1;
  try {
    return await question;
  } finally {
    // Android answers when the app is active again, or at once if it needn't ask.
    questions -= 1;
  }
}

/** Calls `listener` when the customer returns from another app or from the phone's settings. */
export function onReturn(listener: () => void) {
  let hasLeft = false;
  return AppState.addEventListener('change', (state) => {
    if (state === 'background') hasLeft = questions === 0;
    if (state !== 'active' || !hasLeft) return;
    hasLeft = false;
    listener();
  });
}

/** False while the customer is in another app. */
export const isAppInView = () => AppState.currentState !== 'background';
