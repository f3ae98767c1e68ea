import { getLocales } from 'expo-localization';
import { AppState } from 'react-native';

/** Country of the phone's first locale, empty when it names none. */
export const localeCountry = () => getLocales()[0]?.regionCode ?? '';

/** The locale changes in the system's settings, so it is looked at when the app comes back. */
export function onLocaleChange(listener: () => void) {
  let country = localeCountry();
  return AppState.addEventListener('change', () => {
    if (country === localeCountry()) return;
    country = localeCountry();
    listener();
  });
}
