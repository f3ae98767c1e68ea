/** Arithmetic for prices without the errors of binary fractions: 0.1 + 0.2 is 0.3. */

const safe = Number.MAX_SAFE_INTEGER;
let checksBoundary = true;

/** A text that holds no number counts as 0, as undefined does. */
export type Operand = number | string | undefined;

const read = (value: Operand) => Number(value) || 0;

function checkBoundary(whole: number) {
  if (!checksBoundary || Math.abs(whole) <= safe) return;
  // biome-ignore lint/suspicious/noConsole: for the developer who adds up such amounts.
  console.warn(
    `${whole} is beyond boundary when transfer to integer, the results may not be accurate`,
  );
}

export function enableBoundaryChecking(flag = true) {
  checksBoundary = flag;
}

/** Rounds to `precision` significant digits. */
export const strip = (value: Operand, precision = 12) =>
  Number.parseFloat(read(value).toPrecision(precision));

/** Counts decimal places. */
export function digitLength(value: Operand): number {
  const number = read(value);
  if (Number.isInteger(number)) return 0;
  const [mantissa = '', exponent = '0'] = String(number).split('e');
  const places = mantissa.split('.')[1]?.length ?? 0;
  return Math.max(0, places - Number(exponent));
}

/** Removes the decimal point: 1.25 becomes 125. */
export function float2Fixed(value: Operand): number {
  const number = read(value);
  if (Number.isInteger(number)) return number;
  if (!String(number).includes('e')) return Number(String(number).replace('.', ''));
  const places = digitLength(number);
  return places > 0 ? strip(number * 10 ** places) : number;
}

type Operation = (a: Operand, b: Operand) => number;

/** Applies an operation to two or more operands, from left to right. */
const folding =
  (operation: Operation) =>
  (a: Operand, b: Operand, ...more: Operand[]): number =>
    more.reduce<number>(operation, operation(a, b));

const multiply: Operation = (a, b) => {
  const whole = float2Fixed(a) * float2Fixed(b);
  checkBoundary(whole);
  return whole / 10 ** (digitLength(a) + digitLength(b));
};

const add =
  (sign: 1 | -1): Operation =>
  (a, b) => {
    const [first, second] = [read(a), read(b)];
    // Most prices are whole, and a menu has thousands.
    if (Number.isSafeInteger(first) && Number.isSafeInteger(second)) return first + sign * second;
    const base = 10 ** Math.max(digitLength(a), digitLength(b));
    return (multiply(a, base) + sign * multiply(b, base)) / base;
  };

const quotient: Operation = (a, b) => {
  const dividend = float2Fixed(a);
  const divisor = float2Fixed(b);
  checkBoundary(dividend);
  checkBoundary(divisor);
  return multiply(dividend / divisor, 10 ** (digitLength(b) - digitLength(a)));
};

export const times = folding(multiply);
export const plus = folding(add(1));
export const minus = folding(add(-1));
export const divide = folding(quotient);

/** Rounds to a number of decimals. Halves round up, so -2.5 becomes -2. */
export function round(value: Operand, digits: Operand): number {
  const factor = 10 ** read(digits);
  return divide(Math.round(multiply(value, factor)), factor);
}

/** Truncates to a number of decimals. A whole number always gets two. */
export function keepDecimal(value: Operand, digits: number): string {
  const text = String(read(value));
  const point = text.indexOf('.');
  return point < 0 ? `${text}.00` : (text + '0'.repeat(digits)).slice(0, point + digits + 1);
}
