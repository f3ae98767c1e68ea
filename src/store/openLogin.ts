import { Platform } from 'react-native';
import type { Agreement } from '#/api/records/agreement';
import { localStorageKeys } from '#/config/names';
import type { RouteParams } from '#/config/routes';
import { getStorage, removeStorage, setStorage } from '#/platform/storageUtil';
import { tabMemory } from '#/platform/tabMemory';
import { like } from '#/utils/shape';

/** A login that waits for the code which the customer was sent. */
export interface OpenLogin {
  /** Key of the page that asks for the code. */
  page: string;
  params: RouteParams['/pages/login/ver_code/index'];
  sentAt: number;
  doubt?: 'sent' | 'used';
  /** Those that the customer accepts with this login. */
  agreements: Agreement[];
}

const key = localStorageKeys.openLogin;
const sound = like<OpenLogin>({
  page: '',
  params: { type: 'phone', value: '', mode: 'login' },
  sentAt: 0,
  agreements: [{ type: 0, path: '' }],
});

/** Milliseconds for which the server accepts a code. */
const validFor = 5 * 60_000;

let open = tabMemory.read(key, sound);

function set(login?: OpenLogin) {
  open = login;
  tabMemory.write(key, login);
  // A browser opens the same pages again by itself, and each window has its own login.
  if (Platform.OS === 'web') return;
  void (login ? setStorage(key, login) : removeStorage(key));
}

/**
 * The login whose code the customer may be reading in another app. It survives a reload in a browser,
 * and a phone that closes the app meanwhile.
 */
export const openLogin = {
  keep: (login: OpenLogin) => set(login),
  forget: () => set(),

  /** What was kept of the login by this page. */
  at: (page: string) => (open?.page === page ? open : undefined),

  /** After a restart, returns the login that the phone has interrupted, unless its code is too old. */
  async resume() {
    const login = await getStorage(key, sound);
    if (!login) return undefined;
    set(Date.now() - login.sentAt < validFor ? login : undefined);
    return open;
  },
};
