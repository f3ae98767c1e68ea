import { phoneMemory } from './phoneMemory';
import type { PlatformName } from './platformName';

const name = 'platform';

/** A browser simulates either phone. The phone panel sets which one and reloads the app. */
export const platformName = (): PlatformName =>
  phoneMemory.read(name) === 'ios' ? 'ios' : 'android';

export const setPlatformName = (platform: PlatformName) => phoneMemory.write(name, platform);
