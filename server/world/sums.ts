export const sumOf = <T>(items: readonly T[], amount: (item: T) => number) =>
  items.reduce((total, item) => total + amount(item), 0);

/** Rounds to two decimals. */
export const roundToCents = (amount: number) => Math.round(amount * 100) / 100;

/** Amount as records have it: "12.50". */
export const yuan = (inCents: number) => (inCents / 100).toFixed(2);
