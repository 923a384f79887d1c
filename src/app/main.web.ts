import { AppRegistry } from 'react-native';
import { name } from '../../app.json';
import { OWNER_KEYS } from '../session/session';
import { App } from './App';

AppRegistry.registerComponent(name, () => App);
AppRegistry.runApplication(name, { rootTag: document.getElementById('root') });

// Another tab has logged in or out, or has entered another shop. All tabs share one store, so what is pressed
// here would now be sent for that shop: this tab starts anew there, too.
window.addEventListener('storage', ({ key }) => {
  if (key && OWNER_KEYS.includes(key)) window.location.reload();
});

// biome-ignore lint/complexity/noUselessEmptyExport: without it the bundler takes the entry for CommonJS and puts every module of the app before the first screen
export {};
