import { existsSync, readdirSync } from 'node:fs';
import { join } from 'node:path';

/*
 * Tests that import this module first run the app with an Android phone's services instead of the simulated ones.
 */

const folder = join(__dirname, '../platform');
for (const file of readdirSync(folder)) {
  const [, name, ending] = file.match(/^(\w+)\.web(\.tsx?)$/) ?? [];
  if (!name) continue;
  const own = existsSync(join(folder, `${name}.android${ending}`)) ? '.android' : '';
  jest.doMock(`#/platform/${name}`, () => jest.requireActual(`#/platform/${name}${own}${ending}`));
}

/** Responses of the native modules. */
const yes = async () => ({ granted: true, status: 'granted' });
/** The simulated phone's place, as satellites tell it. */
const fix = async () => ({ coords: { latitude: 22.522662, longitude: 113.937249 } });
const secrets = new Map<string, string>();

jest.doMock('expo-secure-store', () => ({
  getItemAsync: async (key: string) => secrets.get(key) ?? null,
  setItemAsync: async (key: string, text: string) => void secrets.set(key, text),
  deleteItemAsync: async (key: string) => void secrets.delete(key),
}));
jest.doMock('expo-location', () => ({
  hasServicesEnabledAsync: async () => true,
  getForegroundPermissionsAsync: yes,
  requestForegroundPermissionsAsync: yes,
  getLastKnownPositionAsync: fix,
}));
jest.doMock('expo-network', () => ({
  getNetworkStateAsync: async () => ({ isConnected: true }),
  addNetworkStateListener: () => ({ remove: () => {} }),
  NetworkStateType: {},
}));
jest.doMock('expo-media-library', () => ({ getPermissionsAsync: yes }));

/** React Native reads these modules by their default exports. */
const mockNative = (name: string, module: object) =>
  jest.doMock(`react-native/src/private/specs_DEPRECATED/modules/${name}`, () => ({
    __esModule: true,
    default: module,
  }));
mockNative('NativePermissionsAndroid', {
  checkPermission: async () => true,
  requestMultiplePermissions: async () => ({}),
});
mockNative('NativeSourceCode', { getConstants: () => ({ scriptURL: 'http://localhost:8081/' }) });
