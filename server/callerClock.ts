import type { Context } from 'hono';

/** Swedes write "2026-12-24 03:28:14". A zone that nobody knows is that of the head office. */
function clockIn(timeZone = 'Asia/Shanghai'): Intl.DateTimeFormat {
  try {
    return new Intl.DateTimeFormat('sv-SE', { timeZone, dateStyle: 'short', timeStyle: 'medium' });
  } catch {
    return clockIn();
  }
}

/** The app reads each time that it is sent by its phone's clock, and names the zone of that. */
export function clockOf({ req }: Context) {
  const clock = clockIn(req.header('GTM-Zone'));
  return (at: number) => clock.format(at);
}
