import { setWebOauthCode } from '#/api/party';
import { tabMemory } from '#/platform/tabMemory';
import { like } from '#/utils/shape';

const memory = 'webLogin';

/** Group order for which the app has opened the login on the web; empty if there is none. */
let opened = tabMemory.read(memory, like<string>('')) ?? '';

/** Called when the app opens the login on the web, which leads back with a code. */
export function awaitWebLogin(no: string) {
  opened = no;
  tabMemory.write(memory, no);
}

/** Passes on the code of a login that this app has opened. Any link can contain a code. */
export function finishWebLogin(no: string | undefined, code: string | undefined) {
  if (!code || !no || no !== opened) return;
  awaitWebLogin('');
  void setWebOauthCode(code);
}
