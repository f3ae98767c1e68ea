import { tell } from '#/adapter/feedback';
import { getChooseImage } from '#/adapter/imageUtil';
import { requestAlbumPermission, requestCameraPermission } from '#/adapter/permissions';
import { AppConfig } from '#/config/appConfig';
import { getStorage, setStorage } from '#/platform/storageUtil';
import { like } from '#/utils/shape';

const key = AppConfig.localStorageKeys.exchangeOnceTime;

/** Once a day the customer is told how to take the picture. */
export async function isFirstPhotoToday(): Promise<boolean> {
  const now = new Date();
  const today = `${now.getMonth()},${now.getDate()}`;
  if ((await getStorage(key, like<string>(''))) === today) return false;
  void setStorage(key, today);
  return true;
}

/** Answers the picture's address; undefined when there is none. */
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
