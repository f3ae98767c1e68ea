import { TextDecoder } from 'node:util';
import { MapPlaceApi } from '#/api/mapPlace';
import { standIn } from '#/testing/setup';
import { places as shops } from '../shops/list';
import { isGreen, isWet } from './land';
import { distance, toGlobe, toPlane } from './plane';
import { toGrid, toMap } from './streets';

// The test environment's TextDecoder lacks encodings that the font reader needs.
Object.assign(globalThis, { TextDecoder });

const onPlane = ([latitude, longitude]: (typeof shops)[0]['at']) =>
  toPlane({ latitude, longitude });

test('no shop stands in water or in a park', () => {
  const lost = shops.filter(({ at }) => isWet(onPlane(at)) || isGreen(onPlane(at)));
  expect(lost.map(({ id }) => id)).toEqual([]);
});

test('points convert to the grid and to coordinates, and back', () => {
  for (const { at } of shops) {
    const point = onPlane(at);
    expect(distance(toMap(toGrid(point)), point)).toBeLessThan(0.01);
    expect(toGlobe(point).latitude).toBeCloseTo(at[0], 9);
  }
});

test('a place is found by its name, at its address', async () => {
  const { data: found = [] } = await MapPlaceApi.getKeywordPlaces('松石', 1, '深圳');
  expect(found.length).toBeGreaterThan(5);
  for (const { name, location, address, adname } of found.slice(0, 5)) {
    const { data } = await MapPlaceApi.getGeoCode(location, 'all');
    expect(data?.pois[0]).toMatchObject({ name, address });
    expect(data?.addressComponent.district).toBe(adname);
  }
});

test.each([
  ['every word counts, in any language', 'coast PARK', '深圳', 'Zolvea海岸公园店'],
  ['what the city lacks is found elsewhere', '代々木公園', '深圳', '代々木公園'],
])('%s', async (_, keywords, city, name) => {
  const { data } = await MapPlaceApi.getKeywordPlaces(keywords, 1, city);
  expect(data?.map((place) => place.name)).toContain(name);
});

test('a point at sea has no address', async () => {
  const { code, data } = await MapPlaceApi.getGeoCode('150,10', 'all');
  expect([code, data?.formatted_address, data?.pois]).toEqual([0, '', []]);
});

test('the map is drawn between its first and its last zoom', async () => {
  const statusOf = async (square: string) =>
    (await standIn().fetch(new Request(`http://localhost/map/tiles/${square}.png?lang=ja-JP`)))
      .status;
  const squares = ['16/53497/28530', '8/208/111', '16/65536/28530', '16/x/28530'];
  expect(await Promise.all(squares.map(statusOf))).toEqual([200, 404, 404, 404]);
});
