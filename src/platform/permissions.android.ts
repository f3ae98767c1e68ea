import { PermissionsAndroid, Platform } from 'react-native';
import { asking } from './appReturn';
import type { PermissionAnswer } from './permissions';
import type { Permission } from './phone';

const { PERMISSIONS } = PermissionsAndroid;

/** Android's names of the permissions. The missing ones only exist on iOS. */
const names: Partial<Record<Permission, (typeof PERMISSIONS)[keyof typeof PERMISSIONS]>> = {
  callPhone: PERMISSIONS.CALL_PHONE,
  camera: PERMISSIONS.CAMERA,
  readStorage: PERMISSIONS.READ_EXTERNAL_STORAGE,
  writeStorage: PERMISSIONS.WRITE_EXTERNAL_STORAGE,
  readPhoneState: PERMISSIONS.READ_PHONE_STATE,
  fineLocation: PERMISSIONS.ACCESS_FINE_LOCATION,
  coarseLocation: PERMISSIONS.ACCESS_COARSE_LOCATION,
};

// Since Android 11, apps can save pictures without a permission.
const isNeedless = (permission: Permission) =>
  ['readStorage', 'writeStorage'].includes(permission) && Number(Platform.Version) >= 30;

export async function checkPermission(permission: Permission): Promise<PermissionAnswer> {
  const name = names[permission];
  const isGranted = isNeedless(permission) || (name && (await PermissionsAndroid.check(name)));
  return isGranted ? 'granted' : 'denied';
}

export async function requestPermissions(permissions: Permission[]): Promise<PermissionAnswer[]> {
  const asked = permissions
    .filter((each) => !isNeedless(each))
    .flatMap((each) => names[each] ?? []);
  await asking(PermissionsAndroid.requestMultiple(asked));
  return Promise.all(permissions.map(checkPermission));
}
