import { platformName } from '#/config/platformName';
import { requestPermissions } from '#/platform/permissions';
import type { Permission } from '#/platform/phone';

const ask = async (permission: Permission) => (await requestPermissions([permission]))[0];
const isAndroid = () => platformName() === 'android';

export const requestPhoneCallPermission = async () => (isAndroid() ? ask('callPhone') : 'granted');

export const requestReadPhoneStatePermission = async () =>
  isAndroid() ? ask('readPhoneState') : 'granted';

export const requestCameraPermission = async () => (await ask('camera')) === 'granted';

export const requestAlbumPermission = async () =>
  (await ask(isAndroid() ? 'camera' : 'photoLibrary')) === 'granted';

/** Only Android keeps the album behind the storage permission. */
export async function requestRederWritePermission() {
  if (!isAndroid()) return false;
  const [, write] = await requestPermissions(['readStorage', 'writeStorage']);
  return write === 'granted';
}

/** To put a picture into the album. */
export const requestSavePermission = () =>
  isAndroid() ? requestRederWritePermission() : requestAlbumPermission();
