import { currencyCode, currencySign } from '#/adapter/money';
import type { ShopRecord, ShopRegion } from '#/api/records/shop';
import { getClosetStore } from '#/api/shop';
import { closedTiles } from '#/pages/home/_home/homeTaps';
import { phone } from '#/platform/phone';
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
  const shopId = places.find(({ city }) => cities[city].region === region)?.id;
  const shop = (await getClosetStore({ location: '', shopId })).data as ShopRecord;
  const hours = { openAt: '10:00', closeAt: '22:00' };
  const nine = Date.parse('2026-12-23T21:00:00Z') - regions[region].hoursFromUtc * hour;
  const languageOn = (simCountry: string) => {
    phone.set({ simCountry, localeCountry: region });
    return languageIn(shop);
  };
  expect({
    currencySign: currencySign(shop.currency),
    currencyCode: currencyCode(currencyOf({ region })),
    languageIn: await languageOn(region.toLowerCase()),
    languageInWithoutSim: await languageOn(''),
    paymentRegion: paymentRegion(shop),
    regionAbroad: regionAbroad(shop.currency),
    timeToClosing: timeToClosing(hours, shop.country_code, nine),
    closedTiles: closedTiles(region).delivery,
  }).toEqual({
    currencySign: expect.not.stringMatching(/^￥/),
    currencyCode: shop.currency,
    languageIn: expect.not.stringMatching('zh-CN'),
    languageInWithoutSim: expect.not.stringMatching('zh-CN'),
    paymentRegion: expect.not.stringMatching('MAIN_LAND'),
    regionAbroad: paymentRegion(shop),
    timeToClosing: hour,
    closedTiles: !shop.support_takeaway,
  });
});
