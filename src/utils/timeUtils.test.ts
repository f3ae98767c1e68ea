import { getRemainingClockTime, timeFormat } from './timeUtils';

/** Rejects dates with slashes, as the JavaScript engine of phones does. */
class PhoneDate extends Date {
  constructor(...given: [string]) {
    super(...given);
    if (String(given[0]).includes('/')) this.setTime(Number.NaN);
  }
}

test('server times are printed in the phone’s time', () => {
  const cases: [string, string, string][] = [
    ['2023-03-05 09:07:02', 'YYYY-MM-DD', '2023-03-05'],
    ['2023-03-05 09:07:02', 'MM/DD hh:mm', '03/05 09:07'],
    ['2023-03-05 09:07:02', 'mm mm', '07 mm'],
    ['2023-03-05', 'MM-DD hh:mm', '03-05 00:00'],
    ['2023/3/5 9:07', 'MM-DD hh:mm', '03-05 09:07'],
    ['2023-03-05T09:07:02', 'hh:mm:ss', '09:07:02'],
    [String(new Date(2023, 2, 5, 9, 7).getTime()), 'MM-DD hh:mm', '03-05 09:07'],
    ['0000-00-00 00:00:00', 'hh:mm', ''],
    ['soon', 'hh:mm', ''],
    ['', 'hh:mm', ''],
  ];
  const usual = globalThis.Date;
  globalThis.Date = PhoneDate as DateConstructor;
  for (const [value, pattern, text] of cases) expect(timeFormat(value, pattern)).toBe(text);
  globalThis.Date = usual;
});

test('what is left of the time stops at zero', () => {
  const minutes = 60_000;
  jest.setSystemTime(new Date('2026-05-01T12:00:00'));
  expect(getRemainingClockTime(Date.now(), 90 * minutes)).toBe('30:00');
  expect(getRemainingClockTime(Date.now() - 1, 1)).toBe('00:00');
  expect(getRemainingClockTime(Date.now(), 3_700_000)).toBe('01:40');
});
