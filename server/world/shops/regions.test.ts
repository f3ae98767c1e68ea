import { currencyCode, signOf } from '#/adapter/money';
import type { ShopRecord, ShopRegion } from '#/api/records/shop';
import { getClosetStore } from '#/api/shop';
import { localStorageKeys } from '#/config/names';
import { setStorage } from '#/platform/storageUtil';
import { timeToClosing } from '#/rules/shop/closing';
import { paymentRegion, regionAbroad } from '#/store/payment/methods';
import { languageIn } from '#/store/shopLanguage';
import { currencyOf } from '../orders/records';
import { places } from './list';
import { cities, regions } from './places';

const hour = 3_600_000;
const abroad = (Object.keys(regions) as ShopRegion[]).filter((region) => region !== 'CN');

// Each row is named after the function that has to know the region.
test.each(abroad)('the app doesn’t take %s for the mainland', async (region) => {
  await setStorage(localStorageKeys.userLang, 'en-US');
  const shopId = places.find(({ city }) => cities[city].region === region)?.id;
  const shop = (await getClosetStore({ location: '', shopId })).data as ShopRecord;
  const hours = { openAt: '10:00', closeAt: '22:00' };
  const nine = Date.parse('2026-12-23T21:00:00Z') - regions[region].hoursFromUtc * hour;
  expect({
    signOf: signOf(shop.currency),
    currencyCode: currencyCode(currencyOf({ region })),
    languageIn: await languageIn(shop),
    paymentRegion: paymentRegion(shop),
    regionAbroad: regionAbroad(shop.currency),
    timeToClosing: timeToClosing(hours, shop.country_code, nine),
  }).toEqual({
    signOf: expect.not.stringMatching(/^￥/),
    currencyCode: shop.currency,
    languageIn: 'en-US',
    paymentRegion: expect.not.stringMatching('MAIN_LAND'),
    regionAbroad: paymentRegion(shop),
    timeToClosing: hour,
  });
});
