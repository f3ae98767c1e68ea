import { oneByOne, rest } from '#/utils/asyncUtil';

const here = oneByOne();

/** Milliseconds until other windows see what the last one has stored. */
const storing = 50;

/**
 * Runs tasks one at a time over all windows of the app. A window that closes or reloads gives up
 * its turn. On insecure addresses, browsers only allow this within one window.
 */
export const inTurn: typeof here = (run) =>
  here(
    () =>
      globalThis.navigator?.locks?.request('inTurn', async () => {
        await rest(storing);
        return run();
      }) ?? run(),
  );
