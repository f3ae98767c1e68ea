import { getLocales } from 'expo-localization';
import { AppState } from 'react-native';

const askCountry = () => getLocales()[0]?.regionCode ?? '';
let country: string | undefined;

/** Country of the phone's first locale, empty when it names none. */
export function localeCountry() {
  // Kept, because every amount depends on it.
  country ??= askCountry();
  return country;
}

/**
 * Checks the locale when the customer returns to the app, because it changes in the phone's
 * settings.
 */
export function onLocaleChange(listener: () => void) {
  return AppState.addEventListener('change', () => {
    const before = localeCountry();
    country = askCountry();
    if (country !== before) listener();
  });
}
