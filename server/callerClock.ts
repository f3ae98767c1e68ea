import type { Context } from 'hono';

const home = 'Asia/Shanghai';

/** Swedes write "2026-12-24 03:28:14". */
const clockIn = (timeZone: string) =>
  new Intl.DateTimeFormat('sv-SE', { timeZone, dateStyle: 'short', timeStyle: 'medium' });

/** The app reads each time that it is sent by its phone's clock, and names the zone of that. */
export function clockOf({ req }: Context): (at: number) => string {
  let clock: Intl.DateTimeFormat | undefined;
  const start = () => {
    try {
      return clockIn(req.header('GTM-Zone') || home);
    } catch {
      return clockIn(home);
    }
  };
  return (at) => {
    clock ??= start();
    return clock.format(at);
  };
}
