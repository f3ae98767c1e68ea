import { isIP } from 'node:net';
import type { HttpBindings } from '@hono/node-server';
import type { HonoRequest } from 'hono';
import { createMiddleware } from 'hono/factory';

/** Any site can make a name of its own point to this computer, but not a number or "localhost". */
const isOwnName = (host: string) =>
  /(^|\.)localhost$/.test(host) || isIP(host.replace(/[[\]]/g, '')) > 0;

/** What the app shows in frames that have no origin: payment pages, the chain's site, pictures. */
const framed = /^\/(connect|site|zlv-static)(\/|$)/;

/** Whether a page of another site sends the request. Phones send no origin. */
function isFromOtherSite(req: HonoRequest) {
  const isPart =
    req.header('Sec-Fetch-Site') === 'cross-site' && req.header('Sec-Fetch-Mode') !== 'navigate';
  const origin = req.header('Origin') ?? (isPart ? 'null' : undefined);
  if (origin === 'null') return !framed.test(req.path);
  // `npm run dev` serves the app from another port.
  return origin !== undefined && new URL(origin).hostname !== new URL(req.url).hostname;
}

/**
 * Keeps the pages of other sites away from the server, and everybody else in the network away from
 * its switches, which tell the customers' verification codes.
 */
export const access = createMiddleware<{ Bindings: HttpBindings }>(async (context, next) => {
  const { req, env } = context;
  if (!isOwnName(new URL(req.url).hostname))
    return context.text('Use "localhost" or the number of this computer as the address.', 403);
  if (isFromOtherSite(req)) return context.text('Pages of other sites get no answer.', 403);
  const { remoteAddress, localAddress } = env.incoming.socket;
  if (req.path.startsWith('/control/') && remoteAddress !== localAddress)
    return context.text('Only the computer that runs the server may use its switches.', 403);
  return next();
});
