import { useEffect, useState } from 'react';

const untried = { uri: '', failures: 0, attempt: 0 };

/**
 * Loads a picture again if it failed, after growing waits, so that a weak signal leaves no gaps.
 */
export function usePictureRetry(uri = '') {
  const [last, setLast] = useState(untried);
  const { failures, attempt } = last.uri === uri ? last : untried;
  const isMissing = failures > attempt;

  useEffect(() => {
    if (!isMissing) return;
    const wait = Math.min(1000 * 2 ** failures, 30_000);
    const timer = setTimeout(() => setLast({ uri, failures, attempt: failures }), wait);
    return () => clearTimeout(timer);
  }, [uri, failures, isMissing]);

  /** The picture must use `attempt` as its key: a new key makes it load again. */
  return {
    attempt,
    isMissing,
    onError: () => setLast({ uri, failures: attempt + 1, attempt }),
  };
}
