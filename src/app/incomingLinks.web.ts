/**
 * The app's own links, opened from the address bar: "/#qivmerchant://mine/printer" or
 * "/?link=qivmerchant://mine/printer". A link acts once and then leaves the address. It comes back when
 * the page starts anew because its code was changed: whoever works on a page is there again.
 */
export function listenToIncomingLinks(open: (url: string) => void): () => void {
  let last = '';
  const takeLink = () => {
    const { hash, search, pathname } = window.location;
    const link = new URLSearchParams(search).get('link') ?? hash.slice(1);
    if (!link) return;
    window.history.replaceState(window.history.state, '', pathname);
    last = link;
    open(link);
  };
  takeLink();
  window.addEventListener('hashchange', takeLink);
  import.meta.hot?.on('vite:beforeFullReload', () => {
    if (last) window.history.replaceState(window.history.state, '', `#${last}`);
  });
  return () => window.removeEventListener('hashchange', takeLink);
}
