import type { PlatformName } from './platformName';

const key = 'phone.platform';

/** A browser plays either phone; the phone panel chooses which, and reloads the app. */
export const platformName = (): PlatformName =>
  globalThis.localStorage?.getItem(key) === 'ios' ? 'ios' : 'android';

export const setPlatformName = (name: PlatformName) => globalThis.localStorage.setItem(key, name);
