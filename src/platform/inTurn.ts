import { oneByOne } from '#/utils/asyncUtil';

/** Runs tasks of one kind one at a time over all windows of the app. A phone has only one window. */
export const turnsOf = (_kind: string) => oneByOne();

/** For orders of drinks and goods. */
export const inTurn = turnsOf('inTurn');
