import { AppRegistry, LogBox } from 'react-native';
import { name } from '../../app.json';
import { App } from './App';

// The chat kit logs these while it signs in again by itself.
LogBox.ignoreLogs([
  'SignModule._login failed',
  'accounts exceeds the limit',
  'number of accounts exceeds',
]);

AppRegistry.registerComponent(name, () => App);
