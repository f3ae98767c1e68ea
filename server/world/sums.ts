export const sumOf = <T>(items: readonly T[], amount: (item: T) => number) =>
  items.reduce((total, item) => total + amount(item), 0);

/** Yuan, to the cent. */
export const cents = (amount: number) => Math.round(amount * 100) / 100;

/** As records have what is counted in cents: "12.50". */
export const yuan = (inCents: number) => (inCents / 100).toFixed(2);
