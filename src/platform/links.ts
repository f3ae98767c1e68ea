import { AppState, Linking, Platform } from 'react-native';

/**
 * On iPhones, the latest link since the customer last left the app. Undefined until the first window
 * has asked for its own.
 */
let latest: Promise<string | null> | undefined;

function replaceLatest(link: string | null) {
  if (latest) latest = Promise.resolve(link);
}

// An iPhone goes on naming the link of the app's first window. It reports that of a later window
// before this one listens.
if (Platform.OS === 'ios') {
  Linking.addEventListener('url', ({ url }) => replaceLatest(url));
  AppState.addEventListener('change', (state) => {
    if (state === 'background') replaceLatest(null);
  });
}

/** The link that opened the app's window, if any. */
export function initialLink() {
  if (Platform.OS !== 'ios') return Linking.getInitialURL();
  latest ??= Linking.getInitialURL();
  return latest;
}

export const onLink = (listener: (link: string | undefined) => void) =>
  Linking.addEventListener('url', ({ url }) => listener(url));

export const openOutside = (link: string) => Linking.openURL(link.trim());
