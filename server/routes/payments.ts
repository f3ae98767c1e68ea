import type { Routes } from '../routes';

export default function paymentRoutes(routes: Routes) {
  /** The channel asks what it is to take, … */
  routes.control('/payments/:reference', ({ world, params: { reference = '' } }) => ({
    trade: world.payments.find(reference) ?? null,
  }));

  /** … and tells what became of it. */
  routes.control('/payments/:reference/:outcome', ({ world, params }) => {
    const { reference = '', outcome } = params;
    const holds = world.payments.notice(reference, outcome === 'paid' ? 'paid' : 'failed');
    return { holds };
  });
}
