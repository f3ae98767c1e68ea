import { isToday } from '#/api/serverTime';
import { LangStore } from '#/lang/langStore';
import { dayText } from '#/lang/phrases';
import { checkoutTexts } from '#/texts/checkout';
import { getDateObject, timeFormat } from '#/utils/timeUtils';

/** "03月05日" or "Mar 5". */
export const slotDay = (day: string) =>
  /^(zh|$)/.test(LangStore._lang) ? timeFormat(day, 'MM月DD日') : dayText(getDateObject(day));

/** "12:30" for today, otherwise with the day: "May 12, 12:30". */
export function slotText(date: string, time: string) {
  // The text may continue with a time.
  const day = date.slice(0, 10);
  if (isToday(day)) return time;
  return LangStore.template(checkoutTexts.dayTime, { day: slotDay(day), time });
}
