import type { Subscription } from './eventBus';

const listeners: { onBack: () => boolean }[] = [];
let passedOn = false;

/**
 * The back key is Escape and the browser's back button. The newest listener is asked first; the
 * first that answers true ends the press.
 */
export function addBackKeyListener(onBack: () => boolean): Subscription {
  watchBackKeys();
  const entry = { onBack };
  listeners.push(entry);
  return {
    remove() {
      const at = listeners.indexOf(entry);
      if (at >= 0) listeners.splice(at, 1);
    },
  };
}

/** A page may not close its tab, so it makes room for one that says so. */
export function leaveApp(): void {
  window.location.replace('./left.html');
}

let watching = false;

function watchBackKeys(): void {
  if (watching) return;
  watching = true;
  // An open modal layer hears Escape at the document and keeps it from coming up to the window.
  window.addEventListener('keydown', (event) => {
    if (event.key === 'Escape' && !event.repeat && !event.defaultPrevented) pressBack();
  });
  window.addEventListener('popstate', onHistoryMoved);
  if (history.state?.backKey !== 'guard') {
    history.replaceState({ backKey: 'floor' }, '');
    guardHistory();
  }
}

/** The entry that the browser's back button takes away instead of the page. */
function guardHistory(): void {
  history.pushState({ backKey: 'guard' }, '');
}

function onHistoryMoved({ state }: PopStateEvent): void {
  if (!state?.backKey) {
    // Not the back button: somebody changed the address by hand.
    history.replaceState({ backKey: 'guard' }, '');
    return;
  }
  passedOn = false;
  document.dispatchEvent(new KeyboardEvent('keydown', { key: 'Escape', bubbles: true }));
  if (passedOn) history.back();
  else if (state.backKey === 'floor') guardHistory();
}

function pressBack(): void {
  passedOn = ![...listeners].reverse().some(({ onBack }) => onBack());
}
