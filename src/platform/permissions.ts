import { Camera } from 'expo-camera';
import * as ImagePicker from 'expo-image-picker';
import * as Location from 'expo-location';
import * as MediaLibrary from 'expo-media-library';
import { onReturn } from './appReturn';
import type { Permission } from './phone';

export type PermissionAnswer = 'granted' | 'denied';

type Ask = () => Promise<{ granted: boolean }>;

/**
 * An iPhone takes this question back, and never answers it, when the customer leaves the app or
 * locks the phone. So it is asked again on return.
 */
const askForLocation: Ask = () =>
  new Promise((resolve, reject) => {
    const ask = () =>
      void Location.requestForegroundPermissionsAsync()
        .then(resolve, reject)
        .finally(() => returns.remove());
    const returns = onReturn(ask);
    ask();
  });

/** How each permission is checked and requested. The missing ones only exist on Android. */
const services: Partial<Record<Permission, { check: Ask; ask: Ask }>> = {
  camera: { check: Camera.getCameraPermissionsAsync, ask: Camera.requestCameraPermissionsAsync },
  photoLibrary: {
    check: ImagePicker.getMediaLibraryPermissionsAsync,
    ask: ImagePicker.requestMediaLibraryPermissionsAsync,
  },
  addPhotos: {
    check: () => MediaLibrary.getPermissionsAsync(true),
    ask: () => MediaLibrary.requestPermissionsAsync(true),
  },
  locationWhenInUse: {
    check: Location.getForegroundPermissionsAsync,
    ask: askForLocation,
  },
};

/** The state of a permission, without asking the customer. */
export async function checkPermission(permission: Permission): Promise<PermissionAnswer> {
  return (await services[permission]?.check())?.granted ? 'granted' : 'denied';
}

/** Asks for each permission that is still undecided. */
export async function requestPermissions(permissions: Permission[]): Promise<PermissionAnswer[]> {
  const answers: PermissionAnswer[] = [];
  // One dialog at a time: the system drops a second request while the first one is open.
  for (const permission of permissions) {
    answers.push((await services[permission]?.ask())?.granted ? 'granted' : 'denied');
  }
  return answers;
}
