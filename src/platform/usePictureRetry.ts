import { useEffect, useState } from 'react';
import { loaded } from './pictureTurns';

/** `failedAt`: when the picture first failed. */
const untried = { uri: '', failures: 0, attempt: 0, failedAt: 0 };
/** When a missing picture was last tried again. */
let triedAt = 0;

/** Milliseconds that have passed, or are still to come if somebody has set the phone's clock back. */
const since = (time: number) => Math.abs(Date.now() - time);

/**
 * Loads a picture again if it failed, after growing waits, so that a weak signal leaves no gaps. Pictures
 * that fail twice are tried one by one until one arrives: an overrun server recovers only if the phones ask
 * less.
 */
export function usePictureRetry(uri = '', isUrgent = false) {
  const [last, setLast] = useState(untried);
  const { failures, attempt, failedAt } = last.uri === uri ? last : untried;
  const isMissing = failures > attempt;

  useEffect(() => {
    if (!isMissing) return;
    // The longer the signal was gone, the longer its return may go unnoticed.
    const wait = Math.min(Math.max(2000, since(failedAt) / 8), 30_000);
    const { size } = loaded;
    const tryAgain = () => {
      // If this one has been loaded before, its arrival wouldn't be noticed.
      const isFree = isUrgent || failures === 1 || loaded.size > size || loaded.has(uri);
      // With longer pauses, broken pictures would keep the others waiting for minutes. Those tried less often
      // are a little earlier, or the same few would take every turn.
      const rest = wait / 4 + 10 * failures - since(triedAt);
      if (!isFree && rest > 0) {
        timer = setTimeout(tryAgain, rest);
        return;
      }
      triedAt = Date.now();
      setLast({ uri, failures, attempt: failures, failedAt });
    };
    let timer = setTimeout(tryAgain, wait);
    return () => clearTimeout(timer);
  }, [uri, isUrgent, failures, isMissing, failedAt]);

  /** The picture must use `attempt` as its key: a new key makes it load again. */
  return {
    attempt,
    isMissing,
    onError: () =>
      setLast({ uri, failures: attempt + 1, attempt, failedAt: failedAt || Date.now() }),
  };
}
