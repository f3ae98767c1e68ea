import '../../../src/app/session';
import { getOrderPeriod } from '../../../src/api/order';
import { checkPartyOrderNo, creatPartyOrderNo } from '../../../src/api/party';
import type { ShopRecord } from '../../../src/api/records/shop';
import {
  getClosetStore,
  getClosetStoreWithAddress,
  getMyStoreList,
  getStoreBySearch,
  getStoresList,
  postStoreCollectCancel,
} from '../../../src/api/shop';
import { getShopState, ShopState } from '../../../src/store/shopState';
import { signIn } from '../../../src/testing/customer';
import { standIn } from '../../../src/testing/setup';
import { places } from './list';

const phone = '113.942118,22.519635';
const ids = (shops: ShopRecord[] | undefined) => shops?.map(({ id }) => id);
const closest = async (location: string, shopId?: number) =>
  (await getClosetStore({ location, shopId })).data as ShopRecord;

test('there is a shop in every state and in every region', async () => {
  const shops = await Promise.all(places.map(({ id }) => closest('', id)));
  const states = new Set(shops.map((shop) => getShopState(shop, 0)));
  expect([...states].sort()).toEqual(
    Object.values(ShopState).filter((state) => typeof state === 'number'),
  );
  expect(new Set(shops.map(({ region_code }) => region_code))).toEqual(
    new Set(['CN', 'HK', 'MO', 'SG', 'JP']),
  );
});

test('the nearest shop that takes orders', async () => {
  expect(await closest(phone)).toMatchObject({ id: 1, distance: 363 });
  standIn().world.shops.setState(1, ShopState.OutOfService);
  expect((await closest(phone)).id).not.toBe(1);
  expect(await closest('139.7,35.66')).toMatchObject({ region_code: 'JP', currency: 6 });
  expect((await getClosetStore({ location: '2.35,48.85' })).code).toBe(1206);
});

test('lists: near the customer, by area, by what stands on the sign', async () => {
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

test('an address is served by the shops around it', async () => {
  signIn();
  const address = { address_id: 1, address: '', complete_address: '' };
  const { data } = await getClosetStoreWithAddress({
    ...address,
    latitude: 22.52,
    longitude: 113.94,
  });
  expect(ids(data)?.slice(0, 2)).toEqual([1, 11]);
  expect((await getClosetStoreWithAddress({ ...address, latitude: 0, longitude: 0 })).code).toBe(
    1240,
  );
});

test('bookings begin half an hour from now', async () => {
  signIn();
  standIn().world.clock.set(new Date(2026, 11, 22, 21, 10).getTime());
  const { data } = await getOrderPeriod({ shopId: 8, takeType: 1, comboMealBusniessTime: [] });
  const free = data?.map(({ timeDetailVos = [] }) =>
    timeDetailVos.filter(({ orderFlag }) => orderFlag).map(({ timeValue }) => timeValue),
  );
  expect(free?.[0]).toEqual(['22:00']);
  expect([free?.[1]?.[0], data?.[1]?.appointmentDay]).toEqual(['09:30', '2026-12-23']);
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
});
