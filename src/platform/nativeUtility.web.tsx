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

export function showAlert(options: AlertOptions): void {
  const { showCancel, onConfirm, onCancel, onClose } = options;
  void openOverlay<() => void>(
    (close) => (
      <Dialog
        title={options.title}
        content={options.content}
        onBack={() => close(showCancel ? onClose : onConfirm)}
        buttons={[
          ...(showCancel ? [{ text: options.cancelText, onPress: () => close(onCancel) }] : []),
          { text: options.confirmText, strong: true, onPress: () => close(onConfirm) },
        ]}
      />
    ),
    { cancelled: onClose },
  ).then((pressed) => pressed());
}
