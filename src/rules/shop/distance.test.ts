import { distanceAway } from './distance';

test.each([
  ['距您<@distance@>米', 363, '距您363m'],
  ['距<@station@> <@distance@>米', 1234, '距Bay Park 1.2km'],
  ['<@distance@> m from <@station@>', 850, '850m from Bay Park'],
  ['这个地址距您<@distance@>公里', 18_500, '这个地址距您18.5km'],
  ['現在地から<@distance@>km離れています', 4950, '現在地から5.0km離れています'],
])('"%s" with %i metres', (text, metres, sentence) => {
  expect(distanceAway(metres, text, { station: 'Bay Park' })).toBe(sentence);
});
