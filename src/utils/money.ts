import { AppConfig } from '#/config/appConfig';
import { round } from './decimalMath';

/** The number that a shop has for it, or the name that orders have. */
export type Currency = number | string | undefined;

const names = ['', 'CNY', 'HKD', 'MOP', 'SGD', 'TWD', 'JPY'];
const yuan = 1;
const singaporeDollar = 4;
const yen = 6;

/** Where a number of digits that can be divided by three follows, up to the end. */
const thousands = /\B(?=(\d{3})+$)/g;
const grouped = (digits: string) =>
  digits.replace(/^\d+/, (whole) => whole.replace(thousands, ','));

/** The number that shops have for it. */
export const currencyCode = (currency: Currency) =>
  names.includes(String(currency)) ? names.indexOf(String(currency)) : Number(currency);

/** To the smallest coin: nobody pays parts of a yen. */
export const toCoins = (amount: unknown, currency: Currency) =>
  round(amount, currencyCode(currency) === yen ? 0 : 2);

/** "18.5", "18.50", or just as the server sent them. Yen have one form, and Singapore dollars always their cents. */
export type AmountForm = 'short' | 'cents' | 'sent';

function digitsOf(amount: unknown, size: number, code: number, form: AmountForm) {
  if (code === yen) return String(size);
  if (code === singaporeDollar || form === 'cents') return size.toFixed(2);
  return form === 'sent' && typeof amount === 'string'
    ? amount.trim().replace(/^[-+]/, '')
    : String(size);
}

/** "￥18.5", "$7.00", "-HKD3", "￥1,254" of yen. An amount that isn't known gives no text: 0 would be a price. */
export function money(amount: unknown, currency: Currency, form: AmountForm = 'short'): string {
  if (amount === '' || amount === null || !Number.isFinite(Number(amount))) return '';
  const code = currencyCode(currency);
  const size = toCoins(Math.abs(Number(amount)), code);
  const sign = size && Number(amount) < 0 ? '-' : '';
  const digits = digitsOf(amount, size, code, form);
  return `${sign}${AppConfig.shopCurrency(code)}${code > yuan ? grouped(digits) : digits}`;
}

/** The department store and the wallet count in hundredths of a yuan. */
export const moneyOfFen = (fen: number | string, form?: AmountForm) =>
  money(Number(fen) / 100, yuan, form);
