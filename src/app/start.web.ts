import { registerRootComponent } from 'expo';
import { autorun } from 'mobx';
import { settings } from '#/config/settings';
import { startBrowserPhone } from '#/platform/browserPhone';
import { keepWordsUnmarked } from '#/platform/doubleClicks';
import { walkLists } from '#/platform/keyLists';
import { pressByKeys } from '#/platform/keyTaps';
import { keepMovedTaps } from '#/platform/movedTaps';
import { windowWidth } from '#/platform/windowWidth';
import { askHomeConfigEarly } from '#/store/homeConfig';
import { stores } from '#/store/registry';
import { families } from './pageTable';
import './sharedScripts';
import type { FamilyName } from '#/pages/family';
import { startLanguage } from './startLanguage';

/** A window with room beside a phone shows one, and the panel that drives it and the stand-in. */
const hasPanel =
  settings.isStandIn && globalThis.self === globalThis.top && globalThis.innerWidth >= 760;

/** Milliseconds that another first page than home has for itself before the menu is downloaded. */
const headStart = 500;
/** Milliseconds after which that has long been there. */
const later = 4000;

const nothing = () => {};

/** A member's own pages are small, and opened in passing: they needn't wait for a download before they ask for data. */
async function downloadOwnPages() {
  await families.my?.();
  await families.coupon?.();
}

/** Most customers go on to the menu. */
async function downloadMenu() {
  await families.index();
  setTimeout(() => downloadOwnPages().catch(nothing), later);
}

/** What the first page waits for. Asking tries again. */
function askEarly() {
  const { pathname } = globalThis.location;
  const names = Object.keys(families) as FamilyName[];
  const family = names.find((name) => pathname.startsWith(`/pages/${name}/`));
  const isHome = !family || family === 'home';
  void startLanguage();
  if (isHome) void askHomeConfigEarly(stores.shoppingBagStore.shop);
  const goOn = () => void downloadMenu().catch(nothing);
  // Home has asked for its data by then. Its pictures would hold up the menu for seconds on a slow line.
  families[family ?? 'home']().then(isHome ? goOn : () => setTimeout(goOn, headStart), nothing);
}

function draw() {
  // A browser reads aloud, breaks lines and chooses glyphs by it.
  autorun(() => {
    if (stores.user.lang) document.documentElement.lang = stores.user.lang;
  });
  // Also wider than the window, which moves about it then, or a column in its middle.
  autorun(() => {
    document.body.style.width = `${windowWidth()}px`;
  });
  // An import would run its modules before anything is asked for.
  const { AppRoot } = require('./AppRoot') as typeof import('./AppRoot');
  registerRootComponent(AppRoot);
}

if (hasPanel) {
  void import('#/panel/start');
} else {
  startBrowserPhone();
  keepMovedTaps();
  keepWordsUnmarked();
  pressByKeys();
  walkLists();
  askEarly();
  // The requests go out first: the modules that draw take a slow phone a while to run.
  setTimeout(draw);
}
