import { existsSync } from 'node:fs';
import { type HttpBindings, serve } from '@hono/node-server';
import { serveStatic } from '@hono/node-server/serve-static';
import { RESPONSE_ALREADY_SENT } from '@hono/node-server/utils/response';
import { type Context, Hono } from 'hono';
import { compress } from 'hono/compress';
import { access } from './access';
import { createServer } from './server';

/** 0 chooses a free port. */
const port = Number(process.env.PORT || 3000);
const built = 'dist';

/** Files with a hash in their name never change. All others are checked on every request. */
function onFound(path: string, context: Context) {
  const isNamedByContent = /[-.][\da-f]{32}\b/.test(path);
  const rule = isNamedByContent ? 'public, max-age=31536000, immutable' : 'no-cache';
  context.header('Cache-Control', rule);
}

/** During development the app has a server of its own, and the last build is out of date. */
const isWorkedOn = !!process.env.EXPO_PUBLIC_SERVER_PORT;
/** Phones on the same network open the app only during development. */
const hostname = isWorkedOn ? '0.0.0.0' : '127.0.0.1';

const standIn = createServer((line) => console.error(line));
standIn.switches.isSparse = !!process.env.SPARSE;
standIn.world.customers.remembersSessions = isWorkedOn;
const app = new Hono<{ Bindings: HttpBindings }>();

app.use(access, compress());
if (!isWorkedOn && existsSync(`${built}/index.html`)) {
  app.use('/*', serveStatic({ root: built, onFound }));
  // Scripts of an earlier build must not reach the stand-in server.
  app.get('/_expo/*', (context) => context.notFound());
  // The app shows the page that the address names.
  app.get('/pages/*', serveStatic({ path: `${built}/index.html`, onFound }));
}
app.all('*', async (context) => {
  const response = await standIn.fetch(context.req.raw);
  if (response.type !== 'error') {
    // Browsers would show a changed picture only the next day.
    if (isWorkedOn) response.headers.set('Cache-Control', 'no-cache');
    return response;
  }
  context.env.outgoing.destroy();
  return RESPONSE_ALREADY_SENT;
});

/** Clients end idle connections themselves. On a busy machine, they could use one that the server has just ended. */
const serverOptions = { keepAliveTimeout: 0 };

serve({ fetch: app.fetch, port, hostname, serverOptions }, (address) => {
  if (!isWorkedOn) console.log(`http://localhost:${address.port}`);
});
