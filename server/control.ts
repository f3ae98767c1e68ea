import { Hono } from 'hono';
import type { Switches } from './switches';
import type { World } from './world/world';

/** For tests and the phone panel: what no customer can do by tapping. */
export function control(world: World, switches: Switches) {
  const app = new Hono();

  app.post('/answers', async (context) => {
    switches.answer(await context.req.json());
    return context.json({ done: true });
  });
  app.post('/clock', async (context) => {
    const { now } = await context.req.json();
    world.clock.set(now === null ? null : new Date(now).getTime());
    return context.json({ now: world.clock.now() });
  });
  app.post('/app-version', async (context) => {
    world.appVersion = await context.req.json();
    return context.json({ done: true });
  });
  app.get('/calls', (context) => context.json(switches.calls));
  app.get('/messages', (context) => {
    const after = Number(context.req.query('after') ?? 0);
    return context.json(world.textMessages.filter(({ id }) => id > after));
  });
  app.get('/logs', (context) => context.json(world.logs));
  app.post('/reset', (context) => {
    switches.reset();
    world.clock.set(null);
    return context.json({ done: true });
  });

  return app;
}
