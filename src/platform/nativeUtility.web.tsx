import { observable, runInAction } from 'mobx';
import { Dialog } from './Dialog';
import type { AlertOptions } from './nativeUtility';
import { openOverlay } from './overlay';
import { phone } from './phone';
import { tellOutside } from './simulatedDesk';

export const checkAndroidAppInstalled = async (name: string) => phone.state.apps.includes(name);
export const navigateAndroidApp = (name: string) => tellOutside('Opened app', name);
export const navigateAndroidAppStore = (name: string) => tellOutside('Opened app store', name);
export const requestTransparentStatusBar = () => {};
export const navigateAndroidSetting = (action: string) => tellOutside('Opened settings', action);
export const navigateiOSSetting = () => tellOutside('Opened settings');
export const getSimCountryIso = async () => phone.state.simCountry;
/** Avoids `Intl` where `Temporal` exists: its first use takes a phone about 100 ms. */
export const getTimeZone = () =>
  globalThis.Temporal?.Now.timeZoneId() ?? Intl.DateTimeFormat().resolvedOptions().timeZone;

export async function getLocationAuthorizationStatus() {
  const decision = phone.state.permissions.locationWhenInUse ?? 'ask';
  return { ask: 0, denied: 2, granted: 3 }[decision];
}

const latestAlert = observable.box<AlertOptions | undefined>(undefined, { deep: false });

/** Does as Android: another alert dismisses this one, and pages come and go below it. */
export function showAlert(options: AlertOptions): void {
  const { showCancel, onConfirm, onCancel, onClose } = options;
  const dismissed = showCancel ? onClose : onConfirm;
  runInAction(() => latestAlert.set(options));
  void openOverlay<() => void>(
    (close) => (
      <Dialog
        title={options.title}
        content={options.content}
        onBack={() => close(dismissed)}
        buttons={[
          ...(showCancel ? [{ text: options.cancelText, onPress: () => close(onCancel) }] : []),
          { text: options.confirmText, strong: true, onPress: () => close(onConfirm) },
        ]}
      />
    ),
    { cancelled: dismissed, isFixed: true, isValid: () => latestAlert.get() === options },
  ).then((pressed) => pressed());
}
