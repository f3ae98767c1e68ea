/** With one decimal; a half goes up. */
export const kilometres = (metres: number) => (Math.round(metres / 100) / 10).toFixed(1);

/** "850m" or "1.2km". */
export const distanceText = (metres: number) =>
  metres < 1000 ? `${metres}m` : `${kilometres(metres)}km`;
