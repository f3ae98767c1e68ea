import { registerRootComponent } from 'expo';
import { startBrowserPhone } from '../platform/browserPhone';
import { AppRoot } from './AppRoot';
import './sharedScripts';

/** A window with room beside a phone shows one, and the panel that drives it. */
const hasRoom = globalThis.self === globalThis.top && globalThis.innerWidth >= 760;

if (hasRoom) {
  void import('../panel/start');
} else {
  startBrowserPhone();
  registerRootComponent(AppRoot);
}
