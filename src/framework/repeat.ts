import { onReconnect } from './reconnect';

/** Milliseconds between two tries, however often they have failed. */
const longestPause = 30_000;

/**
 * What runs again and again. If it asks the server, it returns a promise of whether that has
 * answered.
 */
// biome-ignore lint/suspicious/noConfusingVoidType: functions that ask nothing return nothing
export type Repeated = () => void | Promise<boolean>;

/** For each repetition, ends its pause after a failure. */
const pauses = new Set<() => void>();

/** Called when the customer has loaded something again successfully: the server is back. */
export function endPauses() {
  for (const end of pauses) end();
}

/**
 * Runs `run` every `ms` milliseconds while `isWanted`, but never twice at once. After each failure
 * it waits twice as long, and a little at random: an overrun server recovers only if the phones ask
 * less, and not all at the same moment.
 */
export function repeat(ms: number, isWanted: () => boolean, run: Repeated): () => void {
  let failures = 0;
  let dueAt = 0;
  const tell = (hasAnswered: boolean) => {
    failures = hasAnswered ? 0 : failures + 1;
    const pause = Math.min(longestPause, ms * 2 ** failures) * (1 + Math.random() / 2);
    dueAt = hasAnswered ? 0 : Date.now() + pause;
  };
  const timer = setInterval(() => {
    if (Date.now() < dueAt || !isWanted()) return;
    const answer = run();
    if (!answer) return;
    dueAt = Number.POSITIVE_INFINITY;
    void answer.then(tell, () => tell(false));
  }, ms);
  const endPause = () => {
    if (Number.isFinite(dueAt)) dueAt = 0;
  };
  pauses.add(endPause);
  const connection = onReconnect(endPause);
  return () => {
    clearInterval(timer);
    pauses.delete(endPause);
    connection.remove();
  };
}
