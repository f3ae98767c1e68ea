import { divisionArrayfour, isEmail, isTaxNumber, retyped } from './form';

test.each([
  ['', ''],
  ['   ', ''],
  ['914', '914'],
  ['9144', '9144 '],
  ['91440300MA5ABCDE1X', '9144 0300 MA5A BCDE 1X'],
  ['9144 0300 MA5A BCDE 1X', '9144 0300 MA5A BCDE 1X'],
])('"%s" is shown as "%s"', (typed, shown) => expect(divisionArrayfour(typed)).toBe(shown));

test.each([
  ['914', '9144', '9144 '],
  ['9144 ', '9144', '914'],
  ['9144 0', '9144 ', '9144 '],
  ['9144 0300 ', '914 0300 ', '914 0300 '],
  ['', '91440300MA', '9144 0300 MA'],
  ['9144 0300 MA', '91440300MA5ABCDE1X\n', '91440300MA5ABCDE1X'],
])('"%s" that becomes "%s" is shown as "%s"', (before, text, shown) =>
  expect(retyped(before, text)).toBe(shown),
);

test('valid e-mail addresses and company numbers', () => {
  const addresses = ['q@qq.com', ' lin.mei_1@mail.work-place.example ', 'LIN@WORK.COM', 'a+b@c.de'];
  expect(addresses.filter(isEmail)).toEqual(addresses);
  const others = [
    '',
    'lin',
    'lin@',
    'lin@work',
    'li n@work.com',
    'lin@-work.com',
    'lin|mei@work.com',
  ];
  expect(others.filter(isEmail)).toEqual([]);
  const numbers = ['9144 0300 MA5A BCDE 1X', '91440300MA5ABCDE1', '91440300ma5abcde1x'];
  expect(numbers.map(isTaxNumber)).toEqual([true, false, false]);
});
