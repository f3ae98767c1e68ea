import { registerRootComponent } from 'expo';
import { autorun } from 'mobx';
import { startBrowserPhone } from '#/platform/browserPhone';
import { stores } from '#/store/registry';
import { AppRoot } from './AppRoot';
import { families } from './pageTable';
import './sharedScripts';

/** A window with room beside a phone shows one, and the panel that drives it. */
const hasRoom = globalThis.self === globalThis.top && globalThis.innerWidth >= 760;

/** Milliseconds after which the first page has long been there. */
const later = 4000;

/** A member's own pages are small, and opened in passing: they needn't wait for a download before they ask for data. */
async function downloadOwnPages() {
  await families.my?.();
  await families.coupon?.();
}

if (hasRoom) {
  void import('#/panel/start');
} else {
  startBrowserPhone();
  // Most customers go from home to the menu: neither waits until it is asked for. Asking tries again.
  families
    .home?.()
    .then(() => families.index?.())
    .then(() => setTimeout(() => downloadOwnPages().catch(() => {}), later))
    .catch(() => {});
  // A browser reads aloud, breaks lines and chooses glyphs by it.
  autorun(() => {
    if (stores.user.lang) document.documentElement.lang = stores.user.lang;
  });
  registerRootComponent(AppRoot);
}
