import { consent } from '#/adapter/consent';
import { getCurrentLanguage } from '#/adapter/languageUtil';
import { LocationAdapter } from '#/adapter/location';
import type { HomeQuery } from '#/api/records/home';
import { getHomeConfig } from '#/api/user';
import type { CurrentShop } from './currentShop';

/** Request sent during the start-up, before the home page exists. */
let early: { wanted: string; answer: ReturnType<typeof getHomeConfig> } | undefined;

/** Uses the shop's position, or the phone's if the customer has agreed to the terms. */
async function queryFor(shop: CurrentShop, hasAgreed: boolean): Promise<HomeQuery> {
  const position = shop.latitude
    ? shop
    : hasAgreed
      ? await LocationAdapter.getLocation()
      : undefined;
  const latitude = Number(position?.latitude);
  const location = latitude ? `${Number(position?.longitude)},${latitude}` : undefined;
  return { location, shopId: shop.id };
}

/** The response also depends on the language. */
const wantedBy = async (query: HomeQuery) => JSON.stringify([await getCurrentLanguage(), query]);

/**
 * Requests the home page's configuration while the app starts. The page uses this response if its
 * own query is the same.
 */
export async function askHomeConfigEarly(shop: CurrentShop) {
  const query = await queryFor(shop, await consent.read());
  early = { wanted: await wantedBy(query), answer: getHomeConfig(query) };
}

export async function askHomeConfig(shop: CurrentShop, hasAgreed: boolean) {
  const query = await queryFor(shop, hasAgreed);
  const asked = early;
  early = undefined;
  const answer = asked?.wanted === (await wantedBy(query)) ? await asked.answer : undefined;
  return answer?.code === 0 ? answer : getHomeConfig(query);
}
