import { getRemainingClockTime, isToday, timeFormat } from './timeUtils';

test('server times are printed in the phone’s time', () => {
  const cases: [string, string, string][] = [
    ['2023-03-05 09:07:02', 'YYYY-MM-DD', '2023-03-05'],
    ['2023-03-05 09:07:02', 'MM/DD hh:mm', '03/05 09:07'],
    ['2023-03-05 09:07:02', 'mm mm', '07 mm'],
    ['soon', 'hh:mm', ''],
  ];
  for (const [value, pattern, text] of cases) expect(timeFormat(value, pattern)).toBe(text);
});

test('what is left of the time stops at zero', () => {
  const minutes = 60_000;
  jest.useFakeTimers({ now: new Date('2026-05-01T12:00:00') });
  expect(getRemainingClockTime(Date.now(), 90 * minutes)).toBe('30:00');
  expect(getRemainingClockTime(Date.now() - 1, 1)).toBe('00:00');
  expect(getRemainingClockTime(Date.now(), 3_700_000)).toBe('01:40');
  expect(isToday('2026-05-01 00:00:00')).toBe(true);
  expect(isToday('2026-04-30 23:59:59')).toBe(false);
  jest.useRealTimers();
});
