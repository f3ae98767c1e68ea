import { tell } from '#/adapter/feedback';
import { isStill } from '#/adapter/session';
import { routes } from '#/config/routes';
import { pathInView } from '#/framework/frame';
import { restOrReconnect } from '#/framework/reconnect';
import { LangStore } from '#/lang/langStore';
import { isAppInView } from '#/platform/appReturn';
import { mallTexts } from '#/texts/mall';
import { endOf, mayBeQueued, type OpenExchange, openExchanges } from './openExchanges';

/** While nobody knows how an exchange has ended, each pause is longer by these milliseconds. */
const pause = 5000;

/** Pages that look by themselves whether their gift was exchanged. */
const isAtGift = () =>
  [routes.mallDetail, routes.mallSureExchange].some((page) => page === pathInView());

async function followOne(exchange: OpenExchange) {
  for (let time = 1; isStill(exchange.customerId); time += 1) {
    const record = await endOf(exchange);
    const isOver = record === null && !mayBeQueued(exchange);
    // Customers who are in another app hear of it once they are back.
    if (isOver || (record && isAppInView() && !isAtGift())) {
      const isNews = await openExchanges.hear(exchange);
      const name = record?.name || exchange.name;
      if (record && isNews) tell(LangStore.template(mallTexts.exchanged, { name }), 3000);
      return;
    }
    await restOrReconnect(time * pause);
  }
}

/**
 * The phone may have closed the app during an exchange of points. Tells the present customer what they have
 * got.
 */
export async function follow() {
  await Promise.all((await openExchanges.all()).map(followOne));
}
