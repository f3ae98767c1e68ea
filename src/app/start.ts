import { registerRootComponent } from 'expo';
import { AppRegistry } from 'react-native';
import { keepFieldInView } from '#/platform/fieldInView';
import { AppRoot } from './AppRoot';
import { AppName } from './appName';
// Imported here so that hot reload restarts the whole app when the stores are edited. If only
// `AppRoot` imported them, open pages would keep the old stores.
import './session';

keepFieldInView();

AppRegistry.registerComponent(AppName.name, () => AppRoot);
// Generated native projects and Expo's own app look for the name "main".
registerRootComponent(AppRoot);
