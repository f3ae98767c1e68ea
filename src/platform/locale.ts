import { getLocales } from 'expo-localization';
import { AppState } from 'react-native';

/** Country of the phone's first locale, empty when it names none. */
export const localeCountry = () => getLocales()[0]?.regionCode ?? '';

/**
 * Checks the locale when the customer returns to the app, because it changes in the phone's
 * settings.
 */
export function onLocaleChange(listener: () => void) {
  let country = localeCountry();
  return AppState.addEventListener('change', () => {
    if (country === localeCountry()) return;
    country = localeCountry();
    listener();
  });
}
