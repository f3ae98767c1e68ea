import { PermissionsAndroid } from 'react-native';
import { asking } from './appReturn';
import type { PermissionAnswer } from './permissions';
import type { Permission } from './phone';

const { PERMISSIONS } = PermissionsAndroid;

/** The others are iOS's own. */
const names: Partial<Record<Permission, (typeof PERMISSIONS)[keyof typeof PERMISSIONS]>> = {
  callPhone: PERMISSIONS.CALL_PHONE,
  camera: PERMISSIONS.CAMERA,
  readStorage: PERMISSIONS.READ_EXTERNAL_STORAGE,
  writeStorage: PERMISSIONS.WRITE_EXTERNAL_STORAGE,
  readPhoneState: PERMISSIONS.READ_PHONE_STATE,
  fineLocation: PERMISSIONS.ACCESS_FINE_LOCATION,
  coarseLocation: PERMISSIONS.ACCESS_COARSE_LOCATION,
};

export async function checkPermission(permission: Permission): Promise<PermissionAnswer> {
  const name = names[permission];
  return name && (await PermissionsAndroid.check(name)) ? 'granted' : 'denied';
}

export async function requestPermissions(permissions: Permission[]): Promise<PermissionAnswer[]> {
  const asked = permissions.map((permission) => names[permission]);
  const answers = await asking(PermissionsAndroid.requestMultiple(asked.filter((name) => !!name)));
  return asked.map((name) => (name && answers[name] === 'granted' ? 'granted' : 'denied'));
}
