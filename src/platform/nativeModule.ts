import { NativeEventEmitter, NativeModules } from 'react-native';
import { settings } from '#/config/settings';

/** A vendor's native module by its name, or its simulation where this build has none. */
export const nativeModule = <T extends object>(name: string, simulation: T): T =>
  NativeModules[name] ?? simulation;

/** Whether the build has a vendor's module, or may play it. */
export const hasModule = (name: string) => settings.isStandIn || !!NativeModules[name];

/** The events of a native module, or of the simulation. */
export function nativeEvents<T>(
  name: string,
  event: string,
  simulation: (listener: (value: T) => void) => { remove: () => void },
): (listener: (value: T) => void) => { remove: () => void } {
  const module = NativeModules[name];
  if (!module) return simulation;
  return (listener) => new NativeEventEmitter(module).addListener(event, listener as never);
}
