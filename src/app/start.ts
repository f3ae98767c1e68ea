import { registerRootComponent } from 'expo';
import { AppRegistry } from 'react-native';
import { keepDownloadedPages } from '#/framework/downloadedPages';
import { keepFieldInView } from '#/platform/fieldInView';
import { AppWindow } from './AppWindow';
import { AppName } from './appName';
import { families } from './pageTable';
// Imported here so that hot reload restarts the whole app when the stores are edited. If only
// `AppRoot` imported them, open pages would keep the old stores.
import './session';

/** Milliseconds after which home has been drawn. */
const untilRest = 1500;

/** Runs the menu's modules in advance, because most customers go there next. */
async function prepareMenu() {
  const { pages } = await families.index();
  keepDownloadedPages(pages);
}

keepFieldInView();
setTimeout(prepareMenu, untilRest);

AppRegistry.registerComponent(AppName.name, () => AppWindow);
// Generated native projects and Expo's own app look for the name "main".
registerRootComponent(AppWindow);
