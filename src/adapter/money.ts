import { AppConfig } from '#/config/appConfig';
import { localeCountry } from '#/platform/locale';
import { type Operand, round } from '#/utils/decimalMath';
import { shopCurrency } from './session';

/** Numeric code as in shops (1) or ISO code as in orders ("CNY"). */
export type Currency = number | string | undefined;

const names = ['', 'CNY', 'HKD', 'MOP', 'SGD', 'TWD', 'JPY'];
const yuan = 1;
const singaporeDollar = 4;
const yen = 6;

/** Matches the positions of thousands separators. */
const thousands = /\B(?=(\d{3})+$)/g;
const grouped = (digits: string) =>
  digits.replace(/^\d+/, (whole) => whole.replace(thousands, ','));

/** Countries whose currencies share the sign "￥". */
const countries: Record<number, string> = { [yuan]: 'CN', [yen]: 'JP' };

/** Converts to the numeric code of shops: 1 CNY, 2 HKD, 3 MOP, 4 SGD, 5 TWD, 6 JPY. */
export const currencyCode = (currency: Currency) =>
  names.includes(String(currency)) ? names.indexOf(String(currency)) : Number(currency);

/** What the phone's owner is used to, as far as it is yuan or yen. */
export const phoneCurrency = () => (localeCountry() === 'JP' ? yen : yuan);

/**
 * The sign of a currency. Yuan and yen share theirs: "￥" alone means yen in a shop in Japan, and yuan
 * in others. The other one is named: "JP￥". `around` is the currency of the amounts around it.
 */
export function currencySign(currency: Currency, around = shopCurrency() ?? phoneCurrency()) {
  const code = currencyCode(currency);
  const usual = around === yen ? yen : yuan;
  return `${code === usual ? '' : (countries[code] ?? '')}${AppConfig.shopCurrency(code)}`;
}

/** Rounds to the smallest coin; yen have no decimals. */
export const toCoins = (amount: number, currency: Currency) =>
  // Most prices are whole, and a menu has hundreds.
  Number.isInteger(amount) ? amount : round(amount, currencyCode(currency) === yen ? 0 : 2);

/**
 * `short` writes 18.5, `cents` 18.50. `sent` has cents if the server sent decimals: 18.50, but 18. Yen
 * and Singapore dollars ignore it.
 */
export type AmountForm = 'short' | 'cents' | 'sent';

function digitsOf(amount: Operand, size: number, code: number, form: AmountForm) {
  if (code === yen) return String(size);
  const hasCents = form === 'cents' || (form === 'sent' && String(amount).includes('.'));
  return hasCents || code === singaporeDollar ? size.toFixed(2) : String(size);
}

/** "￥18.5", "$7.00", "-HKD3". Unknown amounts give an empty text, as 0 would look like a price. */
export function money(
  amount: Operand,
  currency: Currency,
  form: AmountForm = 'short',
  around?: number,
): string {
  if (amount === '' || !Number.isFinite(Number(amount))) return '';
  const code = currencyCode(currency);
  const size = toCoins(Math.abs(Number(amount)), code);
  const sign = size && Number(amount) < 0 ? '-' : '';
  const digits = digitsOf(amount, size, code, form);
  return `${sign}${currencySign(code, around)}${code > yuan ? grouped(digits) : digits}`;
}

/** Writes the amounts in a text from the server as `money` does: "￥8.0" becomes "￥8.00". */
export const withSign = (text: string, currency: Currency) =>
  text.replace(/[￥¥](\d+(?:,\d{3})*(?:\.\d+)?)?/g, (_sign, amount?: string) =>
    amount ? money(amount.replaceAll(',', ''), currency, 'sent') : currencySign(currency),
  );

/** Formats hundredths of a yuan, the unit of the department store and the wallet. */
export const moneyOfFen = (fen: Operand, form?: AmountForm) => money(Number(fen) / 100, yuan, form);
