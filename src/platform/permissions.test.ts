import { requestForegroundPermissionsAsync } from 'expo-location';
import { requestPermissionsAsync } from 'expo-media-library';
import * as ReactNative from 'react-native';

jest.mock('expo-location', () => ({ requestForegroundPermissionsAsync: jest.fn() }));
jest.mock('expo-media-library', () => ({
  requestPermissionsAsync: jest.fn(async () => ({ granted: true })),
}));

// The implementations for real phones.
const android = jest.requireActual('./permissions.android.ts');
const iphone = jest.requireActual('./permissions.ts');

const { PermissionsAndroid, Platform } = ReactNative;
const { CAMERA, ACCESS_COARSE_LOCATION, WRITE_EXTERNAL_STORAGE } = PermissionsAndroid.PERMISSIONS;

test.each([
  [29, ['granted', 'denied', 'denied'], true],
  [30, ['granted', 'denied', 'granted'], false],
  [33, ['granted', 'denied', 'granted'], false],
])('what Android %i allows', async (version, answers, isAsked) => {
  jest.spyOn(Platform, 'Version', 'get').mockReturnValue(version);
  jest.spyOn(PermissionsAndroid, 'check').mockImplementation(async (name) => name === CAMERA);
  const request = jest.spyOn(PermissionsAndroid, 'requestMultiple').mockResolvedValue({} as never);
  expect(await android.requestPermissions(['camera', 'callPhone', 'writeStorage'])).toEqual(
    answers,
  );
  expect(request.mock.lastCall?.[0]).toContain(CAMERA);
  expect(request.mock.lastCall?.[0].includes(WRITE_EXTERNAL_STORAGE)).toBe(isAsked);
});

test('Android may give the approximate position alone', async () => {
  const check = jest.spyOn(PermissionsAndroid, 'check');
  check.mockImplementation(async (name) => name === ACCESS_COARSE_LOCATION);
  jest.spyOn(PermissionsAndroid, 'requestMultiple').mockResolvedValue({} as never);
  const asked = ['fineLocation', 'coarseLocation'];
  expect(await android.requestPermissions(asked)).toEqual(['denied', 'granted']);
});

test('an iPhone is asked for permission to add pictures, not to read them', async () => {
  expect(await iphone.requestPermissions(['addPhotos', 'writeStorage'])).toEqual([
    'granted',
    'denied',
  ]);
  expect(jest.mocked(requestPermissionsAsync).mock.calls).toEqual([[true]]);
});

test('an iPhone asks for the location again if the customer left the app instead of answering', async () => {
  const request = jest.mocked(requestForegroundPermissionsAsync);
  request.mockReturnValueOnce(new Promise(() => {}));
  request.mockResolvedValue({ granted: true } as never);
  const listen = jest.spyOn(ReactNative.AppState, 'addEventListener');
  const answers = iphone.requestPermissions(['locationWhenInUse']);
  for (const [, become] of listen.mock.calls) {
    become('background');
    become('active');
  }
  expect(request).toHaveBeenCalledTimes(2);
  expect(await answers).toEqual(['granted']);
});
