import { isToday, serverTime } from '#/api/serverTime';
import { type DateValue, getDateObject, timeFormat } from '#/utils/timeUtils';

/** "12/26 05:40", with the year only if it isn't the current one. Other texts stay as they are. */
export function orderTime(time: DateValue = '') {
  const isThisYear = getDateObject(time).getFullYear() === new Date(serverTime()).getFullYear();
  return timeFormat(time, isThisYear ? 'MM/DD hh:mm' : 'YYYY/MM/DD hh:mm') || String(time);
}

/** "05:40", with the date unless it is today. */
export const clockTime = (time: DateValue) =>
  timeFormat(time, isToday(time) ? 'hh:mm' : 'MM/DD hh:mm');
