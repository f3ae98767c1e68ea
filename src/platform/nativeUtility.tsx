import * as Cellular from 'expo-cellular';
import * as Location from 'expo-location';
import { Alert, Linking } from 'react-native';
import { nativeModule } from './nativeModule';

export interface AlertOptions {
  title: string;
  content: string;
  cancelText: string;
  confirmText: string;
  showCancel: boolean;
  /** False: nobody pressed it, the question or the page below was closed. */
  onCancel: (isPressed: boolean) => void;
  onConfirm: () => void;
}

interface UtilityModule {
  checkAndroidAppInstalled: (name: string) => Promise<boolean>;
  navigateAndroidApp: (name: string) => void;
  requestTransparentStatusBar: () => void;
}

// Asking for other apps and colouring the status bar need a module of the shell.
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
/** The app's own page in the phone's settings, which Android has, too. */
export const navigateiOSSetting = () => void Linking.openSettings();

/** Two letters in lower case; empty without a SIM. */
export async function getSimCountryIso(): Promise<string> {
  const country = await Cellular.getIsoCountryCodeAsync().catch(() => null);
  return country && /^[a-z]{2}$/i.test(country) ? country.toLowerCase() : '';
}

export const getTimeZone = () => Intl.DateTimeFormat().resolvedOptions().timeZone;

/** 1 restricted, 2 denied, 0 undecided, 3 allowed. */
export async function getLocationAuthorizationStatus(): Promise<number> {
  const { status } = await Location.getForegroundPermissionsAsync();
  return { undetermined: 0, denied: 2, granted: 3 }[status] ?? 0;
}

/** A step back is no answer to a question; what there is only one answer to gets that. */
const dismissed = ({ showCancel, onCancel, onConfirm }: AlertOptions) =>
  showCancel ? onCancel(false) : onConfirm();

export function showAlert(options: AlertOptions): void {
  const cancel = { text: options.cancelText, onPress: () => options.onCancel(true) };
  const confirm = { text: options.confirmText, onPress: options.onConfirm };
  Alert.alert(options.title, options.content, options.showCancel ? [cancel, confirm] : [confirm], {
    cancelable: true,
    onDismiss: () => dismissed(options),
  });
}
