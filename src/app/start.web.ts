import { registerRootComponent } from 'expo';
import { autorun } from 'mobx';
import { startBrowserPhone } from '#/platform/browserPhone';
import { askHomeConfigEarly } from '#/store/homeConfig';
import { stores } from '#/store/registry';
import { families } from './pageTable';
import './sharedScripts';
import { startLanguage } from './startLanguage';

/** A window with room beside a phone shows one, and the panel that drives it. */
const hasRoom = globalThis.self === globalThis.top && globalThis.innerWidth >= 760;

/** Milliseconds that the first page has for itself before the menu is downloaded. */
const headStart = 500;

const nothing = () => {};

/** What the first page waits for. Asking tries again. */
function askEarly() {
  const { pathname } = globalThis.location;
  const family = Object.keys(families).find((name) => pathname.startsWith(`/pages/${name}/`));
  void startLanguage();
  if (!family || family === 'home') void askHomeConfigEarly(stores.shoppingBagStore.shop);
  // Most customers go on to the menu.
  const loadMenu = () => void families.index?.().catch(nothing);
  families[family ?? 'home']?.().then(() => setTimeout(loadMenu, headStart), nothing);
}

function draw() {
  // A browser reads aloud, breaks lines and chooses glyphs by it.
  autorun(() => {
    if (stores.user.lang) document.documentElement.lang = stores.user.lang;
  });
  // An import would run its modules before anything is asked for.
  const { AppRoot } = require('./AppRoot') as typeof import('./AppRoot');
  registerRootComponent(AppRoot);
}

if (hasRoom) {
  void import('#/panel/start');
} else {
  startBrowserPhone();
  askEarly();
  // The requests go out first: the modules that draw take a slow phone a while to run.
  setTimeout(draw);
}
