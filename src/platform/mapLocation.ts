import * as Location from 'expo-location';
import { mapPosition } from '#/utils/mapPosition';
import { nativeModule } from './nativeModule';

export interface MapFix {
  latitude: number;
  longitude: number;
  speed: number;
  accuracy: number;
  altitude: number;
}

/** Functions of the map vendor's location SDK that the app uses. */
export interface MapLocation {
  init: (key: string) => Promise<void>;
  setAccuracy: (level: number) => void;
  isStarted: () => Promise<boolean>;
  startLocation: () => void;
  getCurrentLocation: () => Promise<MapFix | null>;
}

// Without the vendor's SDK, the phone's own location service is used.
export const mapLocation = nativeModule<MapLocation>('AMapGeolocation', {
  init: async () => {},
  setAccuracy: () => {},
  isStarted: async () => true,
  startLocation: () => {},
  getCurrentLocation: async () => {
    const found =
      (await Location.getLastKnownPositionAsync({ maxAge: 60_000 })) ??
      // Android would offer to switch on the location at each attempt.
      (await Location.getCurrentPositionAsync({ mayShowUserSettingsDialog: false }).catch(
        () => null,
      ));
    if (!found) return null;
    const { speed, accuracy, altitude } = found.coords;
    return {
      ...mapPosition(found.coords),
      speed: speed ?? 0,
      accuracy: accuracy ?? 0,
      altitude: altitude ?? 0,
    };
  },
});
