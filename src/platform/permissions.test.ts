import * as ReactNative from 'react-native';

const { requestPermissions } = jest.requireActual('./permissions.android.ts');

test.each([
  [32, ['granted', 'denied', 'denied']],
  [33, ['granted', 'denied', 'granted']],
])('what Android %i allows', async (version, answers) => {
  const { PermissionsAndroid, Platform } = ReactNative;
  const { CAMERA } = PermissionsAndroid.PERMISSIONS;
  jest.spyOn(Platform, 'Version', 'get').mockReturnValue(version);
  jest.spyOn(PermissionsAndroid, 'check').mockImplementation(async (name) => name === CAMERA);
  const request = jest.spyOn(PermissionsAndroid, 'requestMultiple').mockResolvedValue({} as never);
  expect(await requestPermissions(['camera', 'callPhone', 'writeStorage'])).toEqual(answers);
  expect(request.mock.lastCall?.[0]).toContain(CAMERA);
});
