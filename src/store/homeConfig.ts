import { getUserSettingLanguage } from '#/adapter/languageUtil';
import { LocationAdapter } from '#/adapter/location';
import type { HomeQuery } from '#/api/records/home';
import { getHomeConfig } from '#/api/user';
import { AppConfig } from '#/config/appConfig';
import { getStorage } from '#/platform/storageUtil';
import type { CurrentShop } from './currentShop';

/** Asked for before its page was there. */
let early: { wanted: string; answer: ReturnType<typeof getHomeConfig> } | undefined;

export const hasAgreedBefore = async () =>
  (await getStorage(AppConfig.localStorageKeys.agreePortocol)) === true;

/** The shop's position, else the phone's. Nobody asks the phone before the customer has agreed. */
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

/** The answer is in the customer's language. */
const wantedBy = async (query: HomeQuery) =>
  JSON.stringify([await getUserSettingLanguage(), query]);

/** While the app still starts. The page gets this answer if it asks for the same. */
export async function askHomeConfigEarly(shop: CurrentShop) {
  const query = await queryFor(shop, await hasAgreedBefore());
  early = { wanted: await wantedBy(query), answer: getHomeConfig(query) };
}

/** How home is dressed for a customer of this shop. */
export async function askHomeConfig(shop: CurrentShop, hasAgreed: boolean) {
  const query = await queryFor(shop, hasAgreed);
  const asked = early;
  early = undefined;
  const answer = asked?.wanted === (await wantedBy(query)) ? await asked.answer : undefined;
  return answer?.code === 0 ? answer : getHomeConfig(query);
}
