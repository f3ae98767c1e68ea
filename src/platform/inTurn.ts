import { oneByOne } from '#/utils/asyncUtil';

/** Runs tasks one at a time over all windows of the app. A phone has only one window. */
export const inTurn = oneByOne();
