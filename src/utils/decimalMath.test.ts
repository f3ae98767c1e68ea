import {
  digitLength,
  divide,
  enableBoundaryChecking,
  float2Fixed,
  keepDecimal,
  minus,
  plus,
  round,
  times,
} from './decimalMath';

test.each<[what: string, result: unknown, expected: unknown]>([
  ['0.1 + 0.2', plus(0.1, 0.2), 0.3],
  ['texts, and what is no number', plus('1.5', ' 2 ', 'abc'), 3.5],
  ['nothing', plus(undefined, 'none'), 0],
  ['from left to right', minus(10, 1, 2), 7],
  ['0.3 - 0.1', minus(0.3, 0.1), 0.2],
  ['0.57 × 100', times(0.57, 100), 57],
  ['19.9 × 3', times(19.9, 3), 59.7],
  ['0.3 ÷ 0.1', divide(0.3, 0.1), 3],
  ['1 ÷ 3', divide(1, 3), 0.3333333333333333],
  ['0 ÷ 0', divide(0, 0), 0],
  ['1.005 to cents', round(1.005, 2), 1.01],
  ['-2.345 to cents', round(-2.345, 2), -2.34],
  ['halves go up', [0.5, 2.5, -2.5].map((half) => round(half, 0)), [1, 3, -2]],
  ['to hundreds', round(1234, -2), 1200],
  ['places of 1.5e-7', [digitLength(1.5e-7), float2Fixed(1.5e-7)], [8, 15]],
  ['places of 1e21', digitLength(1e21), 0],
  ['12.345 cut', keepDecimal(12.345, 2), '12.34'],
  ['12.3 filled up', keepDecimal(12.3, 2), '12.30'],
  ['-1.239 cut', keepDecimal(-1.239, 2), '-1.23'],
  ['a whole number', keepDecimal(12, 3), '12.00'],
  ['no number', keepDecimal('abc', 2), '0.00'],
])('%s', (_, result, expected) => expect(result).toEqual(expected));

test('warns when a number is too big to be exact', () => {
  const warn = jest.spyOn(console, 'warn').mockImplementation();
  times(safeHalf, 4);
  expect(warn).toHaveBeenCalledTimes(1);
  enableBoundaryChecking(false);
  times(safeHalf, 4);
  enableBoundaryChecking();
  expect(warn).toHaveBeenCalledTimes(1);
  warn.mockRestore();
});

const safeHalf = 2 ** 52;
