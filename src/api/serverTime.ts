import { type DateValue, getDateObject } from '#/utils/timeUtils';

/** Limits of the milliseconds by which the server's clock is ahead of the phone's. */
let ahead = { least: Number.NEGATIVE_INFINITY, most: Number.POSITIVE_INFINITY };

/** Reads the date of a response, in whole seconds. `askedAt` is phone time. */
export function hearTime(date: string | undefined, askedAt: number) {
  const told = Date.parse(date ?? '');
  if (Number.isNaN(told)) return;
  const heard = { least: told - Date.now(), most: told + 1000 - askedAt };
  const least = Math.max(ahead.least, heard.least);
  const most = Math.min(ahead.most, heard.most);
  // Contradicting limits mean that the phone's clock has been changed.
  ahead = least <= most ? { least, most } : heard;
}

/** Browsers only see the date if the server allows it. */
export const isServerTimeKnown = () => Number.isFinite(ahead.most);

/** Converts phone time to server time. They count as equal until a response contradicts that. */
export function serverTime(moment = Date.now()) {
  const { least, most } = ahead;
  return least <= 0 && most >= 0 ? moment : moment + (least + most) / 2;
}

/** Compares with the server's current day, not the phone's. */
export const isToday = (value: DateValue) =>
  getDateObject(value).toDateString() === new Date(serverTime()).toDateString();
