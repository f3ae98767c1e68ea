import { useLayoutEffect, useState } from 'react';
import { AppRoot } from './AppRoot';

/** The windows that the phone hasn't ended, the latest last. Each function gives its window the app, or takes it away. */
const windows: ((hasApp: boolean) => void)[] = [];

/**
 * The app in a window of the phone. Customers who go back out of the app and return at once get the
 * next window before Android ends the last one. Only the latest has the app, because two would share
 * the page stack.
 */
export function AppWindow() {
  const [hasApp, setHasApp] = useState(!windows.length);

  useLayoutEffect(() => {
    const last = windows.at(-1);
    windows.push(setHasApp);
    if (last) last(false);
    else setHasApp(true);
    return () => void windows.splice(windows.indexOf(setHasApp), 1);
  }, []);

  // The latest window gets the app once it has left this one, also if the phone has ended this one.
  useLayoutEffect(() => {
    if (hasApp) return () => windows.at(-1)?.(true);
  }, [hasApp]);

  return hasApp && <AppRoot />;
}
