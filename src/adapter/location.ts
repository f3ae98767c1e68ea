import { AppConfig } from '#/config/appConfig';
import { platformName } from '#/config/platformName';
import { routes } from '#/config/routes';
import { url } from '#/framework/address';
import { isLocationOn } from '#/platform/device';
import { localeCountry } from '#/platform/locale';
import { type MapFix, mapLocation } from '#/platform/mapLocation';
import * as utility from '#/platform/nativeUtility';
import { checkPermission, requestPermissions } from '#/platform/permissions';
import { getStorage, setStorage } from '#/platform/storageUtil';
import { oneceRunFunction, soon, within } from '#/utils/asyncUtil';
import { LogReporter } from './logReporter';
import { Navigator } from './navigate';
import { session } from './session';

export interface LocationFix extends MapFix {
  verticalAccuracy: number;
  horizontalAccuracy: number;
}

interface Place {
  latitude: number | string;
  longitude: number | string;
  name: string;
  address: string;
}

const attempts = 10;
const attemptEvery = 1000;
/** Milliseconds. Without satellites in view, a phone may never answer. */
const longestSearch = 12_000;

async function checkLocationPermission(): Promise<boolean> {
  try {
    if (platformName() === 'ios') {
      // 1 is restricted, 2 denied. Undecided counts as allowed, because the SDK asks by itself.
      return ![1, 2].includes(await utility.getLocationAuthorizationStatus());
    }
    // An approximate position is enough to find nearby shops.
    return (await checkPermission('coarseLocation')) === 'granted';
  } catch {
    return false;
  }
}

/** Storage key: whether the customer has refused, and hasn't tapped for their position since. */
const refusedKey = 'location-refused';

/** Android loses a request that is made while it still asks, so callers share one. */
const requestLocationPermission = oneceRunFunction(async () => {
  const answers = await requestPermissions(
    platformName() === 'ios' ? ['locationWhenInUse'] : ['fineLocation', 'coarseLocation'],
  );
  const isGranted = answers.includes('granted');
  await setStorage(refusedKey, !isGranted);
  return isGranted;
});

/** Tries once a second until a position is found or ten seconds have passed. */
function waitForFix(attempt: () => Promise<unknown>): Promise<void> {
  return new Promise((resolve, reject) => {
    let ticks = 0;
    const end = () => {
      clearInterval(timer);
      resolve();
    };
    const timer = setInterval(() => {
      ticks += 1;
      if (ticks >= attempts) return end();
      attempt().then(
        (fix) => fix && end(),
        () => {},
      );
    }, attemptEvery);
    attempt().then(
      (fix) => fix && end(),
      (error) => {
        clearInterval(timer);
        reject(error);
      },
    );
  });
}

async function findFix(): Promise<MapFix | null> {
  const android = platformName() === 'android';
  const key = android ? AppConfig.gaoDeMapAndroidLocationKey : AppConfig.gaoDeMapiOSLocationKey;
  await mapLocation.init(key);
  mapLocation.setAccuracy(4);
  if (android && !(await mapLocation.isStarted())) mapLocation.startLocation();
  await waitForFix(async () => {
    await mapLocation.init(key);
    return mapLocation.getCurrentLocation();
  });
  return mapLocation.getCurrentLocation();
}

/** An approximate position is enough, so Android isn't asked for a better one. */
const isAllowed = async () =>
  (await checkPermission(platformName() === 'ios' ? 'locationWhenInUse' : 'coarseLocation')) ===
  'granted';

const isAllowedWhenAsked = oneceRunFunction(
  async () =>
    (await isAllowed()) ||
    ((await getStorage(refusedKey)) !== true && (await requestLocationPermission())),
);

/** Whether the phone may tell its position. If not, only its settings can change that. */
const canLocate = async () => (await isAllowed()) && (await isLocationOn());

async function locate(mayLocate: () => Promise<boolean>): Promise<LocationFix | null> {
  try {
    if (!(await mayLocate()) || !(await isLocationOn())) return null;
    const fix = await within(longestSearch, findFix);
    if (!fix) return null;
    const { latitude, longitude, speed, accuracy, altitude } = fix;
    return {
      latitude,
      longitude,
      speed,
      accuracy,
      altitude,
      verticalAccuracy: 0,
      horizontalAccuracy: 0,
    };
  } catch (error) {
    void LogReporter.script(error, 'adapter/location.rn', { method: 'getLocation' });
    return null;
  }
}

/**
 * The phone's position, or null when it is refused or not found in time. Asks for the permission,
 * but not again after a refusal.
 */
const getLocation = () => locate(isAllowedWhenAsked);

/** The phone's position if it is allowed already, for what only reports where the customer is. */
const getAllowedLocation = () => locate(isAllowed);

/** To be called when the customer taps for their position: they may be asked again. */
const forgetRefusal = () => setStorage(refusedKey, false);

/** Milliseconds to wait for a position without which a page works, too. */
export const positionPatience = 1500;

interface Search {
  result: Promise<LocationFix | null>;
  /** The result if it is there in time, otherwise null. */
  early: Promise<LocationFix | null>;
}

let current: Search | undefined;

function startSearch(): Search {
  const result = LocationAdapter.getLocation().finally(() => {
    current = undefined;
  });
  // The customer may take long to answer the phone's question, which covers the page.
  const answered = isAllowedWhenAsked().catch(() => false);
  return { result, early: answered.then(() => soon(result, null, positionPatience)) };
}

/** Shares one search between all callers, because several lists of a page may need the position. */
function search() {
  current ??= startSearch();
  return current;
}

/** Takes up to ten seconds indoors. Use `findPositionSoon` for what works without the position. */
export const findPosition = () => search().result;

/**
 * The position, or null if it isn't found soon. `onLate` is called if it is found afterwards.
 */
export async function findPositionSoon(onLate?: (fix: LocationFix) => void) {
  const { result, early } = search();
  const fix = await early;
  if (!fix && onLate) void result.then((late) => late && onLate(late));
  return fix;
}

const openLocation = ({ latitude, longitude, name, address }: Place) =>
  Navigator.to(url(routes.mapview, { latitude, longitude, name, address }));

/**
 * Opens the phone's switch for the location, or the app's permissions if this one is missing. The
 * customer may choose there to be asked again.
 */
async function openLocationSetting() {
  await forgetRefusal();
  if (platformName() === 'ios' || !(await isAllowed())) utility.navigateiOSSetting();
  else utility.navigateAndroidSetting('android.settings.LOCATION_SOURCE_SETTINGS');
}

/** Where the customer is, by their shop or else by the phone. For payments, ask the shop itself. */
async function getRegion(): Promise<string> {
  const { regionAround } = session();
  if (regionAround) return regionAround;
  const simCountry = await utility.getSimCountryIso();
  return simCountry?.toUpperCase() || localeCountry() || 'CN';
}

export const LocationAdapter = {
  checkLocationPermission,
  requestLocationPermission,
  getLocation,
  getAllowedLocation,
  canLocate,
  forgetRefusal,
  openLocation,
  openLocationSetting,
  getRegion,
  getTimeZone: utility.getTimeZone,
};
