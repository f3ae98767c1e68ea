import { registerRootComponent } from 'expo';
import { autorun } from 'mobx';
import { settings } from '#/config/settings';
import { startBrowserPhone } from '#/platform/browserPhone';
import { preventDoubleClickSelection } from '#/platform/doubleClicks';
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

/**
 * Wide windows show the phone panel, which controls the simulated phone and the stand-in server.
 */
const hasPanel =
  settings.isStandIn && globalThis.self === globalThis.top && globalThis.innerWidth >= 760;

/** Milliseconds before the menu is downloaded if the app starts on another page than home. */
const headStart = 500;
/** Milliseconds until the member's own pages are downloaded after the menu. */
const later = 4000;

const nothing = () => {};

/** Downloads the member's own pages in advance. They are small, and open without a wait then. */
async function downloadOwnPages() {
  await families.my?.();
  await families.coupon?.();
}

/** Downloads the menu in advance, because most customers go there next. */
async function downloadMenu() {
  await families.index();
  setTimeout(() => downloadOwnPages().catch(nothing), later);
}

/**
 * Requests what the first page needs before anything is rendered. If a request fails, the page
 * itself tries again.
 */
function askEarly() {
  const { pathname } = globalThis.location;
  const names = Object.keys(families) as FamilyName[];
  const family = names.find((name) => pathname.startsWith(`/pages/${name}/`));
  const isHome = !family || family === 'home';
  void startLanguage();
  if (isHome) void askHomeConfigEarly(stores.shoppingBagStore.shop);
  const goOn = () => void downloadMenu().catch(nothing);
  // Home has requested its data by then, so the menu can follow at once, ahead of home's pictures:
  // these would delay it by seconds on a slow connection.
  families[family ?? 'home']().then(isHome ? goOn : () => setTimeout(goOn, headStart), nothing);
}

function draw() {
  // Browsers use the language for speech, line breaks and glyphs.
  autorun(() => {
    if (stores.user.lang) document.documentElement.lang = stores.user.lang;
  });
  // Pages can be wider than the window when the customer has zoomed in, or a column in its middle.
  autorun(() => {
    document.body.style.width = `${windowWidth()}px`;
  });
  // An `import` would run these modules before the first requests are sent.
  const { AppRoot } = require('./AppRoot') as typeof import('./AppRoot');
  registerRootComponent(AppRoot);
}

if (hasPanel) {
  void import('#/panel/start');
} else {
  startBrowserPhone();
  keepMovedTaps();
  preventDoubleClickSelection();
  pressByKeys();
  walkLists();
  askEarly();
  // Rendering starts after the first requests are sent, as its modules take a slow phone a while to
  // run.
  setTimeout(draw);
}
