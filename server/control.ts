import { Hono } from 'hono';
import { withoutSecrets } from '#/utils/secrets';
import type { Switches } from './switches';
import { isOver, mallState, teaState } from './world/orders/records';
import type { World } from './world/world';

/** Orders that the phone panel can move on to their next state. */
function ordersUnderWay(world: World) {
  world.catchUp();
  const { orders, clock } = world;
  return orders
    .everyones()
    .filter((order) => !isOver(order, clock.now()) && orders.canMoveOn(order))
    .map((order) => ({
      no: order.no,
      customer: String(order.customer.record.id),
      state: order.tea ? teaState(order, clock.now()) : mallState(order, clock.now()),
    }));
}

/** Switches of the whole server, for tests and the phone panel. Others are in `routes`. */
export function control(world: World, switches: Switches) {
  const app = new Hono();

  app.post('/answers', async (context) => {
    switches.answer(await context.req.json());
    return context.json({ done: true });
  });
  app.post('/sparse', async (context) => {
    switches.isSparse = (await context.req.json()).isSparse;
    return context.json({ done: true });
  });
  app.post('/clock', async (context) => {
    const { now } = await context.req.json();
    const time = now === null ? null : new Date(now).getTime();
    if (Number.isNaN(time)) throw new Error('The clock needs a time, or null');
    world.clock.set(time);
    return context.json({ now: world.clock.now() });
  });
  // Passwords are removed, since anybody who uses the phone panel can read the calls.
  app.get('/calls', (context) =>
    context.body(JSON.stringify(switches.calls, withoutSecrets), 200, {
      'Content-Type': 'application/json',
    }),
  );
  app.get('/messages', (context) => {
    const after = Number(context.req.query('after') ?? 0);
    return context.json(world.textMessages.filter(({ id }) => id > after));
  });
  app.get('/orders', (context) => context.json(ordersUnderWay(world)));
  app.get('/exchanges', (context) => context.json(world.gifts.underWay()));
  app.get('/pace', (context) => context.json([world.orders.pace]));
  app.get('/parties', (context) => context.json(world.parties.open()));
  app.get('/pushes', (context) => context.json(world.pushes.sent));
  app.get('/logs', (context) => context.json(world.logs));
  app.post('/reset', (context) => {
    switches.reset();
    world.reset();
    return context.json({ done: true });
  });

  return app;
}
