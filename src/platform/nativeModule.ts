import { NativeEventEmitter, NativeModules } from 'react-native';
import { settings } from '#/config/settings';

type Run = (...values: unknown[]) => unknown;

/** Phones end the app if a native module calls a function twice. Use `nativeEvents` for what happens repeatedly. */
function callableOnce(value: unknown) {
  if (typeof value !== 'function') return value;
  let isOver = false;
  return (...answer: unknown[]) => {
    if (isOver) throw new Error('A native module can call a function only once');
    isOver = true;
    value(...answer);
  };
}

/** Passes functions to a simulation as a phone passes them to a native module, which can't recognise them later. */
const likeNative = <T extends object>(simulation: T) =>
  Object.fromEntries(
    Object.entries(simulation).map(([name, run]: [string, Run]) => [
      name,
      (...values: unknown[]) => run(...values.map(callableOnce)),
    ]),
  ) as T;

/** Returns a native module, or its simulation if the build doesn't contain it. */
export const nativeModule = <T extends object>(name: string, simulation: T): T =>
  NativeModules[name] ?? likeNative(simulation);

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
