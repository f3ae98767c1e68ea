import { useState } from 'react';
import { useReconnect } from '#/framework/shown';

/**
 * For effects that ask the server and fail silently. An effect that depends on `round` and tells
 * whether it has failed runs again when the phone is connected again.
 */
export function useRounds() {
  const [hasFailed, setHasFailed] = useState(false);
  const [round, setRound] = useState(0);
  useReconnect(() => setRound(round + 1), hasFailed);
  return { round, setHasFailed };
}
