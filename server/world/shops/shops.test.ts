import { getAddressListNew } from '#/api/address';
import { signAgreements } from '#/api/agreement';
import { getOrderPeriod } from '#/api/checkout';
import { judgeAgreement } from '#/api/member';
import { checkPartyOrderNo, creatPartyOrderNo, updatePartyOrder } from '#/api/party';
import type { ShopRecord } from '#/api/records/shop';
import {
  getClosetStore,
  getClosetStoreWithAddress,
  getPartyShopList,
  getStoreAds,
  postStoreCollectCancel,
} from '#/api/shop';
import {
  getCitiesIncludeCountry,
  getMyStoreList,
  getProductStoresList,
  getStoreBySearch,
  getStoresList,
} from '#/api/shopDirectory';
import { localStorageKeys } from '#/config/names';
import { positions } from '#/platform/phone';
import { setStorage } from '#/platform/storageUtil';
import { getShopState, ShopState } from '#/rules/shop/shopState';
import { signIn } from '#/testing/customer';
import { standIn } from '#/testing/setup';
import { places } from './list';
import { countries as allCountries, regions } from './places';

const phone = '113.942118,22.519635';
const ids = (shops: ShopRecord[] | undefined) => shops?.map(({ id }) => id);
const control = (path: string, body: object) =>
  standIn().fetch(
    new Request(`http://localhost/control/${path}`, { method: 'POST', body: JSON.stringify(body) }),
  );
const closest = async (location: string, shopId?: number) =>
  (await getClosetStore({ location, shopId })).data as ShopRecord;

test('each place that the simulated phone can be at has an open shop near by', async () => {
  for (const [name, { longitude, latitude }] of Object.entries(positions)) {
    const shop = await closest(`${longitude},${latitude}`);
    expect([name, getShopState(shop, 0)]).toEqual([name, ShopState.SupportTakeaway]);
    expect(shop.distance).toBeLessThan(500);
  }
});

test('there is a shop in every state and in every region', async () => {
  const shops = await Promise.all(places.map(({ id }) => closest('', id)));
  const states = new Set(shops.map((shop) => getShopState(shop, 0)));
  expect([...states].sort()).toEqual(
    Object.values(ShopState).filter((state) => typeof state === 'number'),
  );
  expect(new Set(shops.map(({ region_code }) => region_code))).toEqual(
    new Set(Object.keys(regions)),
  );
});

test('the nearest shop that takes orders', async () => {
  expect(await closest(phone)).toMatchObject({ id: 1, distance: 363 });
  standIn().world.shops.setState(1, ShopState.OutOfService);
  expect((await closest(phone)).id).not.toBe(1);
  expect(await closest('139.7,35.66')).toMatchObject({ region_code: 'JP', currency: 6 });
  expect((await getClosetStore({ location: '2.35,48.85' })).code).toBe(1206);
});

test('shops are listed by distance, by area and by name', async () => {
  const near = ids((await getStoresList({ userLocation: phone })).data) ?? [];
  expect([near[0], near.includes(21), near.includes(12)]).toEqual([1, false, false]);
  expect(ids((await getStoresList({ countryCode: '156', cityCode: '156440100' })).data)).toEqual([
    21, 22, 23,
  ]);
  expect(ids((await getStoreBySearch({ name: 'tech park' })).data)).toEqual([3]);
  expect(ids((await getStoreBySearch({ name: '尖沙咀' })).data)).toEqual([61]);
});

test('favourites are the customer’s own', async () => {
  signIn();
  await postStoreCollectCancel({ shopId: 3, collectionFlag: true });
  expect(ids((await getMyStoreList(phone)).data)).toEqual([3]);
  signIn({ phone: '13800000002' });
  expect((await getMyStoreList(phone)).data).toEqual([]);
});

test('a shop can be put into any state', async () => {
  for (const state of [0, 1, 2, 3, 4, 5, 6, 7, 8, 9]) {
    await control('shops/1', { state });
    expect(getShopState(await closest(phone, 1), 0)).toBe(state);
  }
  await control('shops/1', { limit_cup: 3 });
  expect(await closest(phone, 1)).toMatchObject({ limit_cup: 3, only_takeaway: true });
});

test('every area that can be chosen has a shop', async () => {
  const { data: countries = [] } = await getCitiesIncludeCountry(phone);
  expect(countries.map(({ code }) => code).sort()).toEqual(Object.keys(allCountries));
  const areas = countries.flatMap(({ code, city: cities }) =>
    cities.flatMap(({ city_code, district }) =>
      district.map((one) => ({ countryCode: code, cityCode: city_code, districtCode: one.code })),
    ),
  );
  for (const area of areas)
    expect([area, (await getStoresList(area)).data]).not.toEqual([area, []]);
  expect(
    countries.flatMap(({ city }) => city.filter((one) => one.is_current)).map((one) => one.name_en),
  ).toEqual(['Shenzhen']);
});

test('for a delivery, shops that can take it come first', async () => {
  signIn();
  const to = async (latitude: number, longitude: number) => {
    const address = { address_id: 1, address: '', complete_address: '' };
    return getClosetStoreWithAddress({ ...address, latitude, longitude });
  };
  const states = (await to(22.52, 113.94)).data?.map((shop) => getShopState(shop, 1)) ?? [];
  expect(states[0]).toBe(ShopState.SupportTakeaway);
  expect(states).not.toContain(ShopState.InService);
  expect((await to(22.85, 114.4)).data).toEqual([]);
  expect((await to(0, 0)).code).toBe(1240);
});

test('bookings begin half an hour from now, by the clock of the shop', async () => {
  signIn();
  const free = async (now: string, shopId = 8, days?: number[]) => {
    await control('clock', { now });
    const sets = days
      ? [{ limitDays: days, startTime: '10:00', endTime: '11:00', activityNo: '', comboNo: '' }]
      : [];
    const { data = [] } = await getOrderPeriod({
      shopId,
      takeType: 1,
      comboMealBusniessTime: sets,
    });
    return data.flatMap(({ appointmentDay, timeDetailVos = [] }) =>
      timeDetailVos
        .filter(({ orderFlag }) => orderFlag)
        .map(({ timeValue }) => `${appointmentDay.slice(8)} ${timeValue}`),
    );
  };
  const evening = '2026-12-22T21:10:00+08:00';
  expect((await free(evening)).slice(0, 2)).toEqual(['22 22:00', '23 09:30']);
  expect((await free('2026-12-22T23:50:00+08:00'))[0]).toBe('23 09:30');
  // The 23rd is a Wednesday.
  expect(await free(evening, 8, [3])).toEqual(['23 10:00', '23 10:30', '23 11:00']);
  expect((await free(evening, 101))[0]).toBe('23 09:30');
  expect(await free(evening, 7)).toEqual([]);

  await control('shops/8', {
    business_time_list: [{ type: 1, openAt: '17:00', closeAt: '02:00' }],
  });
  const night = await free('2026-12-22T23:10:00+08:00');
  expect(night.slice(0, 4)).toEqual(['23 00:00', '23 00:30', '23 01:00', '23 01:30']);
  expect(night[4]).toBe('23 17:00');
});

test('advertisements differ by shop and language', async () => {
  const hashes = [
    (await getStoreAds({ shopId: 1 })).data?.hash_code,
    (await getStoreAds({ shopId: 3 })).data?.hash_code,
  ];
  await setStorage(localStorageKeys.userLang, 'ja-JP');
  hashes.push((await getStoreAds({ shopId: 1 })).data?.hash_code);
  expect(new Set(hashes).size).toBe(3);
  expect((await getStoreAds({ shopId: 1 })).data?.hash_code).toBe(hashes[2]);
});

test('a banner leads to the shops that sell its product', async () => {
  const { data } = await getProductStoresList({ user_location: phone, banner_id: 3 });
  expect(data?.banner_url).toContain('home-hero');
  expect(ids(data?.shop_list)).toEqual(expect.arrayContaining([1, 3]));
  expect(ids(data?.shop_list)).not.toContain(4);
});

test('an address tells whether the shop delivers there', async () => {
  const { record } = signIn();
  expect((await getAddressListNew({})).data?.addressList).toEqual([]);
  const guangzhou = { latitude: 23.12, longitude: 113.32 };
  await control('addresses', { phone: record.phone, ...guangzhou });
  await control('addresses', { phone: record.phone });
  const [longitude, latitude] = phone.split(',');
  const { data } = await getAddressListNew({ latitude, longitude, shop_id: 1 });
  expect(data?.addressList).toMatchObject([
    { city_code: '156440300', same_city: true, is_out_of_distance: false },
    { city_code: '156440100', same_city: false, is_out_of_distance: true },
  ]);
});

test('customers who signed the last agreement must sign the new one, too', async () => {
  const customer = signIn();
  standIn().world.signatures.set(customer, []);
  expect((await judgeAgreement(1)).code).toBe(0);
  await control('signatures', { wanted: true });
  expect((await judgeAgreement(1)).code).toBe(1251);
  await signAgreements();
  expect((await judgeAgreement(1)).code).toBe(0);
});

test('a customer is in one group order', async () => {
  const { record } = signIn();
  expect((await checkPartyOrderNo()).data).toBeNull();
  await creatPartyOrderNo({ shop_id: 1 });
  const { data } = await creatPartyOrderNo({ shop_id: 3 });
  expect((await checkPartyOrderNo()).data).toMatchObject({
    uniqueId: data?.uniqueId,
    userId: record.id,
  });
  const elsewhere = { unique_id: data?.uniqueId ?? '', shop_id: 13 };
  expect((await updatePartyOrder(elsewhere)).code).toBe(0);
  expect(ids((await getPartyShopList({ user_location: phone, shopId: 13 })).data)?.[0]).toBe(13);
  signIn({ phone: '13800000002' });
  expect((await updatePartyOrder(elsewhere)).code).toBe(4004);
});
