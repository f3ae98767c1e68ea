import { oneByOne, rest } from '#/utils/asyncUtil';

const here = oneByOne();

/** Milliseconds: what the last window stored arrives in the others a moment after its turn. */
const storing = 50;

/**
 * What only one window of the app does at a time. A window that closes or reloads lets the next one begin. Browsers
 * know of each other's windows on secure addresses only.
 */
export const inTurn: typeof here = (run) =>
  here(
    () =>
      globalThis.navigator?.locks?.request('inTurn', async () => {
        await rest(storing);
        return run();
      }) ?? run(),
  );
