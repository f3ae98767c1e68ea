import { money } from '#/adapter/money';
import type { ShopRecord } from '#/api/records/shop';
import { getClosetStore } from '#/api/shop';
import { localStorageKeys } from '#/config/names';
import { setStorage } from '#/platform/storageUtil';
import { timeToClosing } from '#/rules/shop/closing';
import { paymentRegion, regionAbroad } from '#/store/payment/methods';
import { languageIn } from '#/store/shopLanguage';
import { places } from './list';
import { cities, regions } from './places';

const abroad = Object.entries(regions).filter(([region]) => region !== 'CN');

test.each(abroad)('the app knows what is different in %s', async (region, { hoursFromUtc }) => {
  await setStorage(localStorageKeys.userLang, 'en-US');
  const shopId = places.find(({ city }) => cities[city].region === region)?.id;
  const shop = (await getClosetStore({ location: '', shopId })).data as ShopRecord;
  const evening = Date.parse('2026-12-23T21:00:00Z') - hoursFromUtc * 3_600_000;
  const hours = { openAt: '10:00', closeAt: '22:00' };
  expect({
    isYuan: money(1, shop.currency) === '￥1',
    language: await languageIn(shop),
    payment: paymentRegion(shop),
    minutesToClosing: timeToClosing(hours, shop.country_code, evening) / 60_000,
  }).toEqual({
    isYuan: false,
    language: 'en-US',
    payment: regionAbroad(shop.currency) ?? 'a region of its own',
    minutesToClosing: 60,
  });
});
