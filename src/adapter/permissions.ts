import { platformName } from '#/config/platformName';
import { navigateiOSSetting } from '#/platform/nativeUtility';
import { checkPermission, requestPermissions } from '#/platform/permissions';
import type { Permission } from '#/platform/phone';
import { commonTexts } from '#/texts/common';
import { askModal } from './feedback';

const ask = async (permission: Permission) => (await requestPermissions([permission]))[0];
const isAndroid = () => platformName() === 'android';

export const requestPhoneCallPermission = async () => (isAndroid() ? ask('callPhone') : 'granted');

export const requestReadPhoneStatePermission = async () =>
  isAndroid() ? ask('readPhoneState') : 'granted';

export const requestCameraPermission = async () => (await ask('camera')) === 'granted';

export const requestAlbumPermission = async () =>
  (await ask(isAndroid() ? 'camera' : 'photoLibrary')) === 'granted';

/** Only Android protects the album with the storage permission. */
export async function requestRederWritePermission() {
  if (!isAndroid()) return false;
  const [, write] = await requestPermissions(['readStorage', 'writeStorage']);
  return write === 'granted';
}

/** Asks to add pictures to the album, unless an iPhone already shares existing ones. */
export async function requestSavePermission() {
  if (isAndroid()) return requestRederWritePermission();
  return (
    (await checkPermission('photoLibrary')) === 'granted' || (await ask('addPhotos')) === 'granted'
  );
}

/** Shows which permission was refused and offers to open the phone's settings. */
export async function offerSettings(content: string) {
  if (await askModal({ content, confirmText: commonTexts.openSettings })) navigateiOSSetting();
}
