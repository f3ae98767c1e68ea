import { Platform } from 'react-native';
import { localStorageKeys } from '#/config/names';
import { currentFrame } from '#/framework/frame';
import { currentPages, type OpenPage, showPages } from '#/framework/stack';
import { pendingPictures } from '#/platform/pictures';
import { getStorage, removeStorage, setStorage } from '#/platform/storageUtil';
import { like, type Shape } from '#/utils/shape';
import { GetRoutePassParamSingleton } from './routePassParams';
import { session } from './session';

/** What the customer left to take or choose a photo. */
interface Left {
  at: number;
  customerId: number;
  pages: OpenPage[];
  /** Records that earlier pages had left for these. */
  passed: object;
  /** What the customer had entered on the page in view. */
  entered?: unknown;
}

const key = localStorageKeys.leftForPhoto;
const storedLeft = like<Left>({
  at: 0,
  customerId: 0,
  pages: [{ path: '', query: '', key: '' }],
  passed: {},
});

/** Milliseconds after which nobody expects to find the page again. */
const longest = 60 * 60_000;

/** Android may close the app while its camera or photo picker is open. Stores the open pages meanwhile. */
export async function keepingPages<T>(choose: () => Promise<T>): Promise<T> {
  if (Platform.OS !== 'android') return choose();
  const left: Left = {
    at: Date.now(),
    customerId: session().customerId,
    pages: currentPages(),
    passed: GetRoutePassParamSingleton(),
    entered: currentFrame()?.entered?.(),
  };
  await setStorage(key, left);
  try {
    return await choose();
  } finally {
    void removeStorage(key);
  }
}

let reopened: Left | undefined;
const isReopened = (page: string) => reopened?.pages.at(-1)?.key === page;

/** If the phone closed the app during a photo, leads its customer back to the page that they left. */
export async function reopenLeftPage() {
  const left = await getStorage(key, storedLeft);
  if (!left) return;
  void removeStorage(key);
  const isOld = Math.abs(Date.now() - left.at) > longest;
  // A link may have opened another page.
  if (isOld || left.customerId !== session().customerId || currentPages().length > 1) return;
  Object.assign(GetRoutePassParamSingleton(), left.passed);
  reopened = left;
  await showPages(left.pages);
}

/** What the customer had entered on the page with this key before the phone closed the app. */
export const enteredBefore = <T>(page: string, shape: Shape<T>) =>
  isReopened(page) ? shape(reopened?.entered) : undefined;

/**
 * Paths of the photos that were chosen while the app was closed. Undefined if the page with this key
 * wasn't left for one.
 */
export const photosSince = async (page: string) =>
  isReopened(page) ? pendingPictures() : undefined;
