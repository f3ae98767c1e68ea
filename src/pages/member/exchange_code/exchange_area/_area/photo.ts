import { getChooseImage } from '#/adapter/chooseImage';
import { tell } from '#/adapter/feedback';
import { requestAlbumPermission, requestCameraPermission } from '#/adapter/permissions';
import { localStorageKeys } from '#/config/names';
import { getStorage, setStorage } from '#/platform/storageUtil';
import { like } from '#/utils/shape';

const key = localStorageKeys.exchangeOnceTime;

/** True once a day, to explain how to take the photo. */
export async function isFirstPhotoToday(): Promise<boolean> {
  const now = new Date();
  const today = `${now.getMonth()},${now.getDate()}`;
  if ((await getStorage(key, like<string>(''))) === today) return false;
  void setStorage(key, today);
  return true;
}

/** Returns the address of the photo, or undefined if none was taken. */
export async function photographCard(refused?: string): Promise<string | undefined> {
  const mayUseCamera = await requestCameraPermission();
  const mayUseAlbum = await requestAlbumPermission();
  if (!mayUseCamera || !mayUseAlbum) tell(refused);
  if (!mayUseCamera) return undefined;
  const chosen = await getChooseImage({
    count: 1,
    sizeType: ['compressed'],
    sourceType: ['camera'],
  });
  const path = chosen?.tempFiles[0]?.path;
  return path && !/^\w+:/.test(path) ? `file://${path}` : path;
}
