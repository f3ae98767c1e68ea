import { getLastKnownPositionAsync } from 'expo-location';
import type { MapLocation } from './mapLocation';

jest.mock('expo-location', () => ({ getLastKnownPositionAsync: jest.fn() }));

type Place = [latitude: number, longitude: number];

/** Phones tell positions as satellites do; without a second place, the maps agree with them. */
const places: [name: string, told: Place, onMap?: Place][] = [
  ['Shanghai', [31.1774276, 121.5272106], [31.175304, 121.531542]],
  ['Shenzhen', [22.543847, 113.912316], [22.540796, 113.917176]],
  ['Beijing', [39.911954, 116.377817], [39.913345, 116.384047]],
  ['Shenzhen, beside Hong Kong', [22.5333, 114.0686], [22.530599, 114.073723]],
  ['Zhuhai, beside Macau', [22.2195, 113.5465], [22.216548, 113.551598]],
  ['Xiamen, beside Kinmen', [24.4795, 118.0894], [24.476853, 118.094377]],
  ['Hong Kong, beside Shenzhen', [22.5285, 114.1135]],
  ['Hong Kong', [22.296598, 114.172241]],
  ['Macau', [22.1975, 113.5408]],
  ['Taipei', [25.0478, 121.517]],
  ['Kinmen', [24.4321, 118.3171]],
  ['Tokyo', [35.658034, 139.701636]],
  ['Fukuoka', [33.5898, 130.4207]],
  ['Singapore', [1.30408, 103.83186]],
];

test.each(places)(
  'without the map vendor’s module, the phone is found on the shops’ map: %s',
  async (_, told, onMap = told) => {
    const [latitude, longitude] = told;
    jest
      .mocked(getLastKnownPositionAsync)
      .mockResolvedValue({ coords: { latitude, longitude } } as never);
    const { mapLocation }: { mapLocation: MapLocation } = jest.requireActual('./mapLocation.ts');
    const found = await mapLocation.getCurrentLocation();
    expect(found?.latitude).toBeCloseTo(onMap[0], 5);
    expect(found?.longitude).toBeCloseTo(onMap[1], 5);
  },
);
