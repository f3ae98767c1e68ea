import { oneByOne, rest } from '#/utils/asyncUtil';

/** Milliseconds until other windows see what the last one has stored. */
const storing = 50;

/**
 * Runs tasks of one kind one at a time over all windows of the app. A window that closes or reloads
 * gives up its turn. On insecure addresses, browsers only allow this within one window.
 */
export function turnsOf(kind: string): ReturnType<typeof oneByOne> {
  const here = oneByOne();
  return (run) =>
    here(
      () =>
        globalThis.navigator?.locks?.request(kind, async () => {
          await rest(storing);
          return run();
        }) ?? run(),
    );
}

/** For orders of drinks and goods. */
export const inTurn = turnsOf('inTurn');
