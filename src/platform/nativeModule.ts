import { NativeEventEmitter, NativeModules } from 'react-native';
import { settings } from '#/config/settings';

/** Returns a native module, or its simulation if the build doesn't contain it. */
export const nativeModule = <T extends object>(name: string, simulation: T): T =>
  NativeModules[name] ?? simulation;

/** Whether the build contains a native module, or may simulate it. */
export const hasModule = (name: string) => settings.isStandIn || !!NativeModules[name];

/** Returns the function that subscribes to an event of a native module, or of its simulation. */
export function nativeEvents<T>(
  name: string,
  event: string,
  simulation: (listener: (value: T) => void) => { remove: () => void },
): (listener: (value: T) => void) => { remove: () => void } {
  const module = NativeModules[name];
  if (!module) return simulation;
  return (listener) => new NativeEventEmitter(module).addListener(event, listener as never);
}
