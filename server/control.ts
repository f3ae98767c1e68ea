import { Hono } from 'hono';
import type { Switches } from './switches';
import { aroundTheCorner } from './world/addresses';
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
  app.post('/shops/:id', async (context) => {
    const { state, closesSoon, ...change } = await context.req.json();
    const id = Number(context.req.param('id'));
    if (closesSoon) world.shops.closingSoon.add(id);
    if (closesSoon === false) world.shops.closingSoon.delete(id);
    if (state !== undefined) world.shops.setState(id, state);
    world.shops.change(id, change);
    return context.json({ done: true });
  });
  app.post('/menus/:shopId', async (context) => {
    const { productId, soldOut, price, count } = await context.req.json();
    const id = Number(context.req.param('shopId'));
    if (soldOut !== undefined) world.menus.sellOut(id, productId, soldOut);
    if (price !== undefined) world.menus.setPrice(id, productId, price);
    if (count !== undefined) world.menus.stretch(id, count);
    return context.json({ done: true });
  });
  app.post('/addresses', async (context) => {
    const { phone, ...address } = await context.req.json();
    const customer = world.customers.byContact({ phone });
    if (!customer) return context.json({ msg: `Nobody has the phone number ${phone}` }, 404);
    return context.json(
      world.addresses.add(customer, { ...aroundTheCorner(customer), ...address }),
    );
  });
  app.post('/signatures', async (context) => {
    world.askForSignatures((await context.req.json()).wanted);
    return context.json({ done: true });
  });
  app.post('/stock', async (context) => {
    for (const [barcode, pieces] of Object.entries<number>(await context.req.json())) {
      world.scarce.set(barcode, pieces);
    }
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
