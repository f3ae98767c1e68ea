import { AppState } from 'react-native';

/** The phone covers the app with its own questions, too: nobody has left for that. */
let questions = 0;

export async function asking<T>(question: Promise<T>): Promise<T> {
  questions += 1;
  try {
    return await question;
  } finally {
    // The app is told of its return a moment after the answer.
    setTimeout(() => {
      questions -= 1;
    }, 500);
  }
}

/** The customer was in another app, or in the phone's settings, and is back. */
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
