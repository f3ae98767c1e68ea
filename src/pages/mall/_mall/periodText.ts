/** Formats dates of the server like "2026.12.24 - 2027.01.22". */
export const periodText = (...days: unknown[]) =>
  days
    .filter(Boolean)
    .map((day) => String(day).replaceAll('-', '.'))
    .join(' - ');
