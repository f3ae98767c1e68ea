import * as Cellular from 'expo-cellular';
import * as Location from 'expo-location';
import { Alert, AppState, Linking } from 'react-native';
import { isAppInView } from './appReturn';
import { doubleTapTime } from './doubleTap';
import { nativeModule } from './nativeModule';

export interface AlertOptions {
  title?: string;
  content?: string;
  cancelText: string;
  confirmText: string;
  showCancel: boolean;
  onConfirm: () => void;
  onCancel: () => void;
  /** Called if the alert was dismissed without a button. */
  onClose: () => void;
}

interface UtilityModule {
  checkAndroidAppInstalled: (name: string) => Promise<boolean>;
  navigateAndroidApp: (name: string) => void;
  requestTransparentStatusBar: () => void;
}

// Detecting other apps and colouring the status bar need the app's own native module.
const utility = nativeModule<UtilityModule>('ZolveaUtility', {
  checkAndroidAppInstalled: async () => false,
  navigateAndroidApp: () => {},
  requestTransparentStatusBar: () => {},
});

export const { checkAndroidAppInstalled, navigateAndroidApp, requestTransparentStatusBar } =
  utility;

export const navigateAndroidAppStore = (name: string) =>
  void Linking.openURL(`market://details?id=${encodeURIComponent(name)}`);

export const navigateAndroidSetting = (action: string) => void Linking.sendIntent(action);
/** Opens the app's page in the phone's settings, also on Android. */
export const navigateiOSSetting = () => void Linking.openSettings();

/** Country code in lower case; empty without a SIM. */
export async function getSimCountryIso(): Promise<string> {
  const country = await Cellular.getIsoCountryCodeAsync().catch(() => null);
  return country && /^[a-z]{2}$/i.test(country) ? country.toLowerCase() : '';
}

let zone = { offset: Number.NaN, name: '' };
/** Phones take milliseconds to look it up, so it is kept until their clock shows another zone. */
export function getTimeZone() {
  const offset = new Date().getTimezoneOffset();
  if (offset !== zone.offset) {
    zone = { offset, name: Intl.DateTimeFormat().resolvedOptions().timeZone };
  }
  return zone.name;
}

/** 0 undecided, 1 restricted, 2 denied, 3 allowed. */
export async function getLocationAuthorizationStatus(): Promise<number> {
  const { status } = await Location.getForegroundPermissionsAsync();
  return { undetermined: 0, denied: 2, granted: 3 }[status] ?? 0;
}

let answeredAt = 0;

/**
 * Shows an alert, a moment after the last answer, because a double tap would answer this one, too.
 * Android shows one at a time: the next one dismisses it. Alerts that are shown while the app is in the
 * background get lost without a word, so they are shown again on return.
 */
export function showAlert(options: AlertOptions): void {
  const { showCancel, onConfirm, onCancel, onClose } = options;
  let times = 0;
  const show = () => {
    times += 1;
    const time = times;
    const answer = (run: () => void) => () => {
      // Showing it again dismisses the earlier one.
      if (time !== times) return;
      returns.remove();
      answeredAt = Date.now();
      run();
    };
    const cancel = { text: options.cancelText, onPress: answer(onCancel) };
    const confirm = { text: options.confirmText, onPress: answer(onConfirm) };
    Alert.alert(
      options.title ?? '',
      // A server's message may be a number or a list, which would end the app.
      String(options.content ?? ''),
      showCancel ? [cancel, confirm] : [confirm],
      // With a single button, dismissing the alert counts as pressing it.
      { cancelable: true, onDismiss: answer(showCancel ? onClose : onConfirm) },
    );
  };
  const returns = AppState.addEventListener('change', (state) => {
    if (state === 'active') show();
  });
  const isSoon = Math.abs(Date.now() - answeredAt) < doubleTapTime;
  if (isSoon) setTimeout(() => isAppInView() && show(), doubleTapTime);
  else if (isAppInView()) show();
}
