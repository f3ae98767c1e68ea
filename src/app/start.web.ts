import { registerRootComponent } from 'expo';
import { startBrowserPhone } from '../platform/browserPhone';
import { AppRoot } from './AppRoot';
import { families } from './pageTable';
import './sharedScripts';

/** A window with room beside a phone shows one, and the panel that drives it. */
const hasRoom = globalThis.self === globalThis.top && globalThis.innerWidth >= 760;

if (hasRoom) {
  void import('../panel/start');
} else {
  startBrowserPhone();
  // Most customers go from home to the menu: neither waits until it is asked for. Asking tries again.
  families
    .home?.()
    .then(() => families.index?.())
    .catch(() => {});
  registerRootComponent(AppRoot);
}
