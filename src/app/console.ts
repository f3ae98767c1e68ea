import { LogBox } from 'react-native';

/** Turns off console output in builds for customers. */
export function silenceConsole() {
  if (__DEV__) return;
  LogBox.ignoreAllLogs();
  for (const output of ['log', 'warn', 'error'] as const) console[output] = () => {};
}
