import { registerRootComponent } from 'expo';
import { AppRegistry } from 'react-native';
import { keepFieldInView } from '#/platform/fieldInView';
import { AppRoot } from './AppRoot';
import { AppName } from './appName';
// AppRoot would take an edit of the stores by itself, and open pages would go on with others than it has.
import './session';

keepFieldInView();

AppRegistry.registerComponent(AppName.name, () => AppRoot);
// Generated shells, and Expo's own app on a developer's phone, ask for "main".
registerRootComponent(AppRoot);
