import { cutText } from './cutText';

test.each([
  ['abcd', 4, 'abcd'],
  ['abcde', 4, 'abcd…'],
  ['abc🧋', 4, 'abc…'],
  ['a👩‍🍳b', 5, 'a…'],
  ['a👩‍🍳b', 6, 'a👩‍🍳…'],
  ['🇨🇳🇭🇰', 6, '🇨🇳…'],
  ['ok👍🏽', 4, 'ok…'],
  ['a1️⃣', 3, 'a…'],
  ['cafe\u0301!', 4, 'caf…'],
  ['茶\n茶', 2, '茶\n…'],
  ['👨‍👩‍👧‍👦', 3, '…'],
])('%j cut to %i is %j', (text, longest, cut) => {
  expect(cutText(text, longest, '…')).toBe(cut);
});
