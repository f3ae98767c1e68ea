import { AppConfig } from '#/config/appConfig';
import { round } from './decimalMath';

/** The number that a shop has for it, or the name that orders have. */
export type Currency = number | string | undefined;

const names = ['', 'CNY', 'HKD', 'MOP', 'SGD', 'TWD', 'JPY'];
const yuan = 1;
const dollar = 4;
const yen = 6;

/** Where a number of digits that can be divided by three follows, up to the cents. */
const thousands = /\B(?=(\d{3})+(?!\d))/g;

/** The number that shops have for it. */
export const currencyCode = (currency: Currency) =>
  names.includes(String(currency)) ? names.indexOf(String(currency)) : Number(currency);

/** To the smallest coin: nobody pays parts of a yen. */
export const toCoins = (amount: unknown, currency: Currency) =>
  round(amount, currencyCode(currency) === yen ? 0 : 2);

/** "￥18.5", "$7.00", "-HKD3", "￥1,254". An amount that isn't known gives no text: 0 would be a price. */
export function money(amount: unknown, currency: Currency): string {
  if (amount === '' || amount === null || !Number.isFinite(Number(amount))) return '';
  const code = currencyCode(currency);
  const size = toCoins(Math.abs(Number(amount)), code);
  const sign = size && Number(amount) < 0 ? '-' : '';
  // With cents on some prices only, those of one column wouldn't agree.
  const digits = code === dollar ? size.toFixed(2) : String(size);
  return `${sign}${AppConfig.shopCurrency(code)}${digits.replace(thousands, ',')}`;
}

/** The department store and the wallet count in hundredths of a yuan. */
export const moneyOfFen = (fen: number | string) => money(Number(fen) / 100, yuan);
