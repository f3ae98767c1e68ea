import { registerRootComponent } from 'expo';
import { autorun } from 'mobx';
import { startBrowserPhone } from '#/platform/browserPhone';
import { stores } from '#/store/registry';
import { AppRoot } from './AppRoot';
import { families } from './pageTable';
import './sharedScripts';

/** A window with room beside a phone shows one, and the panel that drives it. */
const hasRoom = globalThis.self === globalThis.top && globalThis.innerWidth >= 760;

if (hasRoom) {
  void import('#/panel/start');
} else {
  startBrowserPhone();
  // Most customers go from home to the menu: neither waits until it is asked for. Asking tries again.
  families
    .home?.()
    .then(() => families.index?.())
    .catch(() => {});
  // A browser reads aloud, breaks lines and chooses glyphs by it.
  autorun(() => {
    if (stores.user.lang) document.documentElement.lang = stores.user.lang;
  });
  registerRootComponent(AppRoot);
}
