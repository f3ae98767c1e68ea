import { hearTime, isToday, serverTime } from './serverTime';

const second = 1000;
const noon = Date.parse('2026-05-01T12:00:00Z');

/** Simulates a response after `took` milliseconds, from a server whose clock is `ahead`. */
function answer(ahead: number, took = 0) {
  const askedAt = Date.now();
  jest.setSystemTime(askedAt + took);
  hearTime(new Date(Date.now() + ahead).toUTCString(), askedAt);
}
const difference = () => serverTime() - Date.now();

beforeEach(() => jest.setSystemTime(noon));

test('the phone’s clock is trusted until a response contradicts it, and again once it is corrected', () => {
  hearTime(undefined, noon);
  expect(difference()).toBe(0);
  answer(400, 20 * second);
  expect(difference()).toBe(0);

  answer(90 * second, 20 * second);
  answer(90 * second, 100);
  expect(Math.abs(difference() - 90 * second)).toBeLessThanOrEqual(second);
  // A slow response is less precise than a quick one.
  answer(90 * second, 30 * second);
  expect(Math.abs(difference() - 90 * second)).toBeLessThanOrEqual(second);

  answer(0);
  expect(difference()).toBe(0);
});

test('today is the server’s day', () => {
  jest.setSystemTime(new Date('2026-05-01T23:59:00'));
  answer(0);
  expect([isToday('2026-05-01 00:00:00'), isToday('2026-05-02')]).toEqual([true, false]);
  answer(120 * second);
  expect([isToday('2026-05-01 00:00:00'), isToday('2026-05-02')]).toEqual([false, true]);
});
