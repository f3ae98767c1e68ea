/** The server sends texts in local time ("2023-03-05 09:07:02") or milliseconds. */
export type DateValue = string | number | Date;

const localTime = /^([1-9]\d{3})[-/](\d\d?)[-/](\d\d?)(?: (\d\d?):(\d\d)(?::(\d\d))?)?/;
/** Milliseconds that were sent as a number, but read as a text. */
const milliseconds = /^\d{13}$/;

/** Parses the server's texts itself, because phones reject "2023/03/05" and browsers don't. */
export function getDateObject(value: DateValue): Date {
  if (typeof value !== 'string' || value.includes('T')) return new Date(value);
  if (milliseconds.test(value)) return new Date(Number(value));
  const parts = localTime.exec(value)?.slice(1) ?? [];
  const [year = Number.NaN, month = 1, day, hours, minutes, seconds] = parts.map((part) =>
    Number(part ?? 0),
  );
  return new Date(year, month - 1, day, hours, minutes, seconds);
}

export const twoDigits = (value: number) => String(value).padStart(2, '0');

/** Replaces only the first occurrence of each field. An invalid date gives an empty text. */
export function timeFormat(value: DateValue, pattern: string): string {
  const date = getDateObject(value);
  if (Number.isNaN(date.getTime())) return '';
  const fields: [string, string][] = [
    ['yyyy', String(date.getFullYear())],
    ['YYYY', String(date.getFullYear())],
    ['MM', twoDigits(date.getMonth() + 1)],
    ['DD', twoDigits(date.getDate())],
    ['dd', twoDigits(date.getDate())],
    ['hh', twoDigits(date.getHours())],
    ['HH', twoDigits(date.getHours())],
    ['mm', twoDigits(date.getMinutes())],
    ['ss', twoDigits(date.getSeconds())],
  ];
  return fields.reduce((text, [field, part]) => text.replace(field, part), pattern);
}

/** Remaining time as "mm:ss", without whole hours. Both parameters are in milliseconds. */
export function getRemainingClockTime(start: number, duration: number): string {
  const remaining = Math.max(0, start + duration - Date.now());
  return new Date(remaining).toISOString().slice(14, 19);
}

export function getCurrentDayIsYear(date: Date): number {
  const newYear = Date.UTC(date.getFullYear(), 0, 1);
  return Math.ceil((Date.now() - newYear) / 86_400_000) + 1;
}
