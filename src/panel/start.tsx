import { AppRegistry } from 'react-native';
import { PhonePanel } from './PhonePanel';

AppRegistry.registerComponent('panel', () => PhonePanel);
AppRegistry.runApplication('panel', { rootTag: document.getElementById('root') });
