import type { BusinessTime } from '#/api/records/shop';
import { AppConfig } from '#/config/appConfig';

const hour = 3_600_000;
const day = 24 * hour;

/** Converts a time like "22:30" to milliseconds. */
function timeOf(time: string) {
  const [hours = Number.NaN, minutes = 0] = time
    .split(':')
    .map((part) => Number.parseInt(part, 10));
  return (hours + minutes / 60) * hour;
}

/** None of the regions has daylight saving time. */
const aheadOfUtc = (country: unknown) => (AppConfig.isJapan(country) ? 9 : 8) * hour;

/**
 * Milliseconds until the shop closes by its own clock, also after midnight. NaN if its hours are
 * unknown, or if it never closes.
 */
export function timeToClosing(
  { openAt, closeAt }: Pick<BusinessTime, 'openAt' | 'closeAt'>,
  country: unknown,
  now: number,
) {
  const closing = timeOf(closeAt);
  if (closing % day === timeOf(openAt) % day) return Number.NaN;
  return (((closing - now - aheadOfUtc(country)) % day) + day) % day;
}
