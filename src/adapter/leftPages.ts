import { Platform } from 'react-native';
import { localStorageKeys } from '#/config/names';
import { routes } from '#/config/routes';
import { currentPages, type OpenPage, showPages, started } from '#/framework/stack';
import { initialLink } from '#/platform/links';
import { getStorage, removeStorage, setStorage } from '#/platform/storageUtil';
import { like } from '#/utils/shape';
import { GetRoutePassParamSingleton } from './routePassParams';
import { session } from './session';

/** Pages that the next start of the app opens again. */
interface LeftPages {
  /** When nobody expects to find them any more. */
  until: number;
  customerId: number;
  pages: OpenPage[];
  /** Records that earlier pages had left for these, and what was entered on them. */
  passed: object;
}

const key = localStorageKeys.leftPages;
const storedPages = like<LeftPages>({
  until: 0,
  customerId: 0,
  pages: [{ path: '', query: '', key: '' }],
  passed: {},
});

/**
 * Lets the next start open the pages again, in case the phone closes the app while its customer is in
 * another one. Browsers do so themselves. If only some pages are given, records that were left for the
 * others aren't stored: these may hold the code of a gift.
 */
export async function keepPages(until: number, only?: OpenPage[]) {
  if (Platform.OS === 'web') return;
  const { customerId } = session();
  const record = GetRoutePassParamSingleton().toJSON();
  const passed = only ? { entered: record.entered } : record;
  await setStorage(key, { until, customerId, pages: only ?? currentPages(), passed });
}

export const forgetPages = () => void removeStorage(key);

let pageLeft: string | undefined;
/** Whether this page was in view when the phone closed the app. */
export const wasLeft = (page: string) => page === pageLeft;

/** Opens the pages that were kept, unless a link or a notification has opened another one. */
export async function reopenPages() {
  const left = await getStorage(key, storedPages);
  if (!left) return;
  forgetPages();
  const link = await initialLink();
  await started;
  const isAtHome = `/${currentPages().at(-1)?.path}` === routes.home;
  const isTheirs = left.customerId === session().customerId;
  if (link || !isAtHome || !isTheirs || Date.now() > left.until) return;
  Object.assign(GetRoutePassParamSingleton(), left.passed);
  pageLeft = left.pages.at(-1)?.key;
  await showPages(left.pages);
}
