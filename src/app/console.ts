import { LogBox } from 'react-native';

/** What the app writes to the console is for its developers: customers' phones neither show nor keep it. */
export function silenceConsole() {
  if (__DEV__) return;
  LogBox.ignoreAllLogs();
  for (const output of ['log', 'warn', 'error'] as const) console[output] = () => {};
}
