import { useState } from 'react';
import { pauses, slowAfter } from '#/api/turns';
import { endPauses } from '#/framework/repeat';
import { useReconnect } from '#/framework/shown';
import { rest, soon } from '#/utils/asyncUtil';

/** When the customer's last retry ended, on whichever page. */
let endedAt = 0;

/**
 * For buttons that load something again, so that ten taps aren't ten requests: the button is at
 * work until the promise of `retry` ends, and asks again only a moment later. If that promise has a
 * value, such as the data or true, the page is up to date and follows its changes again.
 *
 * What `hasFailed` is also loaded again by itself once the phone has a new connection.
 */
export function useRetry(retry: () => unknown, hasFailed = true) {
  const [isAtWork, setIsAtWork] = useState(false);
  const askAgain = async () => {
    if (isAtWork) return;
    setIsAtWork(true);
    const pause = Math.min(pauses.question, endedAt + pauses.question - Date.now());
    if (pause > 0) await rest(pause);
    try {
      if (await soon(Promise.resolve(retry()), undefined, slowAfter)) endPauses();
    } finally {
      endedAt = Date.now();
      setIsAtWork(false);
    }
  };
  useReconnect(() => void askAgain(), hasFailed);
  return { isAtWork, onPress: () => void askAgain() };
}
