/** "2026.12.24 - 2027.01.22", of the server's days. */
export const periodText = (...days: unknown[]) =>
  days
    .filter(Boolean)
    .map((day) => String(day).replaceAll('-', '.'))
    .join(' - ');
