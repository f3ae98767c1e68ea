import type { PermissionAnswer as Answer } from './permissions';
import { type Permission, phone } from './phone';

export async function checkPermission(permission: Permission): Promise<Answer> {
  return phone.state.permissions[permission] === 'granted' ? 'granted' : 'denied';
}

export async function requestPermissions(permissions: Permission[]): Promise<Answer[]> {
  const decided = { ...phone.state.permissions };
  for (const permission of permissions) {
    if (decided[permission] !== 'denied') decided[permission] = 'granted';
  }
  phone.set({ permissions: decided });
  return permissions.map((permission) => decided[permission] as Answer);
}
