import { type DateValue, getDateObject } from '#/utils/timeUtils';

/** By how many milliseconds the server's clock is ahead of the phone's: at least, and at most. */
let ahead = { least: Number.NEGATIVE_INFINITY, most: Number.POSITIVE_INFINITY };

/** Takes the date that an answer carries, in whole seconds; `askedAt` is by the phone's clock. */
export function hearTime(date: string | undefined, askedAt: number) {
  const told = Date.parse(date ?? '');
  if (Number.isNaN(told)) return;
  const heard = { least: told - Date.now(), most: told + 1000 - askedAt };
  const least = Math.max(ahead.least, heard.least);
  const most = Math.min(ahead.most, heard.most);
  // Where they contradict each other, somebody has set the phone's clock.
  ahead = least <= most ? { least, most } : heard;
}

/** Browsers read the date only where the server lets them. */
export const isServerTimeKnown = () => Number.isFinite(ahead.most);

/** The server's time at a moment of the phone's clock, which is taken for right as long as no answer contradicts it. */
export function serverTime(moment = Date.now()) {
  const { least, most } = ahead;
  return least <= 0 && most >= 0 ? moment : moment + (least + most) / 2;
}

/** Whether it is the day that the server has now, whatever the phone says. */
export const isToday = (value: DateValue) =>
  getDateObject(value).toDateString() === new Date(serverTime()).toDateString();
