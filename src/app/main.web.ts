import { AppRegistry } from 'react-native';
import { name } from '../../app.json';
import { App } from './App';

AppRegistry.registerComponent(name, () => App);
AppRegistry.runApplication(name, { rootTag: document.getElementById('root') });

// biome-ignore lint/complexity/noUselessEmptyExport: without it the bundler takes the entry for CommonJS and puts every module of the app before the first screen
export {};
