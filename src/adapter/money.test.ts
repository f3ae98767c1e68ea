import { phone } from '#/platform/phone';
import { stores } from '#/store/registry';
import type { Operand } from '#/utils/decimalMath';
import { type AmountForm, type Currency, money, moneyOfFen, withSign } from './money';

afterEach(() => phone.reset());

test.each<[Operand, Currency, string]>([
  [18, 1, '￥18'],
  ['28.00', 1, '￥28'],
  ['18.50', '1', '￥18.5'],
  [0.1 + 0.2, 1, '￥0.3'],
  [1.005, 'CNY', '￥1.01'],
  [22.5, 2, 'HKD22.5'],
  [30, 'HKD', 'HKD30'],
  [7, 4, '$7.00'],
  ['8.6', 'SGD', '$8.60'],
  [0, 4, '$0.00'],
  [548.9, 6, 'JP￥549'],
  ['680.00', 'JPY', 'JP￥680'],
  [1254, 6, 'JP￥1,254'],
  [-1234567.5, 4, '-$1,234,567.50'],
  [1254, 1, '￥1254'],
  [-3, 2, '-HKD3'],
  ['-1.5', 4, '-$1.50'],
  [-0.001, 1, '￥0'],
  [12, undefined, '￥12'],
  ['', 1, ''],
  [undefined, 1, ''],
  ['soon', 1, ''],
])('%p in currency %p is written %p', (amount, currency, text) => {
  expect(money(amount, currency)).toBe(text);
});

test.each<[Operand, Currency, AmountForm, string]>([
  [1234.5, 1, 'cents', '￥1234.50'],
  ['-3', 1, 'cents', '-￥3.00'],
  ['28.00', 'CNY', 'sent', '￥28.00'],
  ['-28.00', 1, 'sent', '-￥28.00'],
  ['18', 1, 'sent', '￥18'],
  ['100.0', 1, 'sent', '￥100.00'],
  [18.5, 1, 'sent', '￥18.50'],
  [22.5, 'HKD', 'cents', 'HKD22.50'],
  ['1254.00', 'HKD', 'sent', 'HKD1,254.00'],
  // Yen and Singapore dollars have only one form.
  ['7', 4, 'sent', '$7.00'],
  [1254, 6, 'cents', 'JP￥1,254'],
])('%p in currency %p, %s, is written %p', (amount, currency, form, text) => {
  expect(money(amount, currency, form)).toBe(text);
});

test.each([
  ['CN', ['￥18', 'JP￥1,254', 'HKD3', '￥12']],
  ['JP', ['CN￥18', '￥1,254', 'HKD3', '￥12']],
  ['SG', ['￥18', 'JP￥1,254', 'HKD3', '￥12']],
])('yuan and yen can’t be taken for each other on a phone of %s', (localeCountry, written) => {
  phone.set({ localeCountry });
  expect([money(18, 1), money(1254, 'JPY'), money(3, 2), money(12, undefined)]).toEqual(written);
  expect(withSign('10%: ￥1,254 (tax ¥0)', 'JPY')).toBe(`10%: ${written[1]} (tax ${money(0, 6)})`);
});

test('amounts in texts from the server look like all others', () => {
  expect(withSign('-￥8.0 / ￥18.50 / ￥20, ￥1,234.5', 'CNY')).toBe(
    '-￥8.00 / ￥18.50 / ￥20, ￥1234.50',
  );
  expect(withSign('￥620.0', 'JPY')).toBe('JP￥620');
});

test('the sign alone means the currency of the current shop', () => {
  const { shoppingBagStore: bags } = stores;
  const written = () => [money(18, 'CNY'), money(1254, 'JPY'), money(3, 'HKD')];
  bags.shop = { id: 101, currency: 6 };
  expect(written()).toEqual(['CN￥18', '￥1,254', 'HKD3']);
  bags.shop = { id: 61, currency: 2 };
  expect(written()).toEqual(['￥18', 'JP￥1,254', 'HKD3']);
  bags.shop = {};
});

test('hundredths of a yuan', () => {
  expect([5900, '1250', 5].map((fen) => moneyOfFen(fen))).toEqual(['￥59', '￥12.5', '￥0.05']);
  expect(moneyOfFen(1990, 'cents')).toBe('￥19.90');
});
