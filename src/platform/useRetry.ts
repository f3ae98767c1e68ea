import { useEffect, useState } from 'react';

const untried = { uri: '', failures: 0, attempt: 0 };

/** A picture that fails is asked for again, after ever longer waits: a weak signal leaves no hole for good. */
export function useRetry(uri = '') {
  const [last, setLast] = useState(untried);
  const { failures, attempt } = last.uri === uri ? last : untried;
  const isMissing = failures > attempt;

  useEffect(() => {
    if (!isMissing) return;
    const wait = Math.min(1000 * 2 ** failures, 30_000);
    const timer = setTimeout(() => setLast({ uri, failures, attempt: failures }), wait);
    return () => clearTimeout(timer);
  }, [uri, failures, isMissing]);

  /** Drawn with the attempt as its key, a picture is loaded anew. */
  return {
    attempt,
    isMissing,
    onError: () => setLast({ uri, failures: attempt + 1, attempt }),
  };
}
