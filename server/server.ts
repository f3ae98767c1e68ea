/*
 * Builds one Hono app around a World, which holds the data, and Switches, which record calls and
 * disturb answers. A request passes CORS, control and gateway, then the middleware that records it
 * and may replace its answer, then the routes. On the way back the middleware can thin out JSON
 * and sets the date and trace headers. Hono runs handlers in the order they were added, so the
 * order of the lines in createServer matters.
 */
import { Hono } from 'hono';
import { cors } from 'hono/cors';
import { cdn, drawPicture, miniProgramPictures } from './cdn/cdn';
import { control } from './control';
import { defaultsIn } from './folder';
import { gateway } from './gateway';
import { Refusal, Routes } from './routes';
import { serviceChat, site, storeInvoices } from './site';
import { sparsely } from './sparse';
import { Switches } from './switches';
import { languageOf } from './wording';
import { World } from './world/world';

/**
 * Tests and tools can reach the same world and switches that the running app uses, so a change
 * made through them shows in the next answer.
 */
export interface StandIn {
  fetch: (request: Request) => Promise<Response>;
  world: World;
  switches: Switches;
}

/** Each file in `routes` exports a function that adds its routes. */
const routeFiles = defaultsIn<(routes: Routes) => void>('routes');

/**
 * A missing Content-Type counts as not JSON.
 */
const isRecord = ({ headers }: Response) => !!headers.get('Content-Type')?.includes('json');

/** Number of recent calls that `/control/calls` returns. */
const callsKept = 500;

/** Stands in for the chain's servers and CDN. `tell` reports unknown calls and errors. */
export function createServer(tell: (line: string) => void = () => {}): StandIn {
  const world = new World(tell);
  const switches = new Switches();
  const app = new Hono();
  /** Requests whose connection breaks instead of getting a response. */
  const broken = new WeakSet<Request>();

  // The caller's own origin is sent back. Browsers hide Date and X-trace-id from scripts of
  // another origin unless they are exposed.
  app.use(cors({ origin: (origin) => origin, exposeHeaders: ['Date', 'X-trace-id'] }));
  app.route('/control', control(world, switches));
  app.route('/', gateway(world));

  // Added before the routes, as it must wrap them to see their calls and answers.
  app.use(async (context, next) => {
    const { method, path } = context.req;
    // Control calls are neither recorded nor disturbed, so a test can always undo a switch.
    if (path.startsWith('/control/')) return next();
    // A body can be read only once. The clone leaves the original for the route.
    const body = method === 'POST' ? await context.req.raw.clone().text() : '';
    const headers = Object.fromEntries(context.req.raw.headers);
    switches.calls.push({ method, path, query: context.req.query(), headers, body });
    // Drops the oldest calls: with 501 it removes 1, and with 20 the count is negative and splice
    // removes none.
    switches.calls.splice(0, switches.calls.length - callsKept);
    const answer = await switches.meddle(method, path);
    if (answer === 'none') {
      // The 503 never leaves the server: fetch below sees the mark and returns a network error in
      // its place.
      broken.add(context.req.raw);
      return context.body(null, 503);
    }
    if (answer) return answer;
    await next();
    if (switches.isSparse && path.startsWith('/api/') && isRecord(context.res)) {
      // Reading the JSON uses up the response, so a new one is made with the same status. Only
      // code and data are thinned; other fields stay as they are.
      const { data, code, ...rest } = await context.res.json();
      const answer = { ...rest, code: sparsely(code), data: sparsely(data) };
      context.res = context.json(answer, context.res.status as 200);
    }
    // The date comes from the world's clock, so a client that reads the header follows the same
    // time as the data.
    context.header('Date', new Date(world.clock.now()).toUTCString());
    context.header('X-trace-id', crypto.randomUUID());
  });

  const routes = new Routes(app, world);
  // Must run after the middleware is added, or these routes would answer without it.
  for (const addTo of routeFiles) addTo(routes);

  app.route('/zlv-static/v1', cdn());
  app.route('/weapp', miniProgramPictures());
  app.get('/ad/loading', async (context) =>
    context.body(await drawPicture('gif/loading'), 200, {
      'Content-Type': 'image/png',
    }),
  );
  app.get('/site', (context) => context.html(site(languageOf(context))));
  app.get('/site/invoices/', (context) => context.html(storeInvoices(languageOf(context))));
  app.get('/site/im_client/', (context) => context.html(serviceChat(languageOf(context))));
  app.post('/v2/repos/client_err/data', async (context) => {
    world.logs.push(await context.req.text());
    return context.body(null, 200);
  });

  app.onError((error, context) => {
    // A Refusal is an expected answer: it keeps HTTP status 200, and the app learns of it from the
    // code in the body. The wording is chosen here by language. Other errors are reported through
    // tell and get status 500.
    if (error instanceof Refusal) {
      const { code, wording, data } = error;
      const msg = wording[languageOf(context)];
      return context.json({ code, msg, message: msg, data });
    }
    tell(`${context.req.method} ${context.req.path} failed: ${error.stack ?? error}`);
    return context.json({ code: 500, msg: String(error) }, 500);
  });

  app.notFound((context) => {
    const call = `${context.req.method} ${context.req.path}`;
    tell(`Nobody answers ${call} yet`);
    const answer = { code: 404, msg: `${call} has no answer in the stand-in server`, data: null };
    // Unknown app calls get status 200 with 404 inside the body, like other refusals, while
    // control calls get a real 404.
    return context.json(answer, context.req.path.startsWith('/control/') ? 404 : 200);
  });

  const fetch = async (request: Request) => {
    const response = await app.fetch(request);
    // The mark is held for the request object itself, so the same object must be passed to
    // app.fetch. Being in a WeakSet, it doesn't keep finished requests in memory.
    return broken.has(request) ? Response.error() : response;
  };
  return { fetch, world, switches };
}
