import { oneByOne } from '#/utils/asyncUtil';

/** What only one window of the app does at a time. A phone has one window. */
export const inTurn = oneByOne();
