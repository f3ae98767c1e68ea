import type { Context } from 'hono';

/** The Swedish format is "2026-12-24 03:28:14". An unknown time zone falls back to Shanghai. */
function clockIn(timeZone = 'Asia/Shanghai'): Intl.DateTimeFormat {
  try {
    return new Intl.DateTimeFormat('sv-SE', { timeZone, dateStyle: 'short', timeStyle: 'medium' });
  } catch {
    return clockIn();
  }
}

/** Formats times by the clock of the caller's phone, whose time zone each request contains. */
export function clockOf({ req }: Context) {
  const clock = clockIn(req.header('GTM-Zone'));
  return (at: number) => clock.format(at);
}
