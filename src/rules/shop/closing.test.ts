import { timeToClosing } from './closing';

const china = '156';
const japan = '392';

test.each([
  ['in the evening', '10:00', '22:30', china, '22:10', 20],
  ['at midnight', '10:00', '00:00', china, '23:50', 10],
  ['at the end of the day', '10:00', '24:00', china, '23:50', 10],
  ['after midnight', '18:00', '02:00', china, '23:30', 150],
  ['by the clock in Japan', '10:00', '22:00', japan, '20:50', 10],
  ['just now', '10:00', '22:00', china, '22:00', 0],
  ['never', '00:00', '24:00', china, '23:50', Number.NaN],
  ['at midnight and opens at an unknown time', '', '00:00', china, '23:50', 10],
  ['at an unknown time', '10:00', '', china, '23:50', Number.NaN],
])('a shop that closes %s', (_, openAt, closeAt, country, inChina, minutes) => {
  const now = Date.parse(`2026-12-23T${inChina}:00+08:00`);
  expect(timeToClosing({ openAt, closeAt }, country, now) / 60_000).toBe(minutes);
});
