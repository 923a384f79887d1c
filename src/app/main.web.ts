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

// A button that is busy loses the focus. It gets it back once it can be pressed again, unless the merchant has gone
// on meanwhile: who steers by the Tab key would begin at the top of the page after each press.
window.addEventListener('focusout', ({ target }) => {
  const button = target as HTMLButtonElement;
  if (!button.disabled) return;
  const watch = new MutationObserver(() => {
    if (button.disabled) return;
    watch.disconnect();
    if (document.activeElement === document.body) button.focus({ preventScroll: true });
  });
  watch.observe(button, { attributeFilter: ['disabled'] });
});

// biome-ignore lint/complexity/noUselessEmptyExport: without it the bundler takes the entry for CommonJS and puts every module of the app before the first screen
export {};
