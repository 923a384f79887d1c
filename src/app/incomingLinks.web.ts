/**
 * The app's own links, opened from the address bar: "/#qivmerchant://mine/printer" or
 * "/?link=qivmerchant://mine/printer". A link acts once and then leaves the address.
 */
export function listenToIncomingLinks(open: (url: string) => void): () => void {
  const takeLink = () => {
    const { hash, search, pathname } = window.location;
    const link = new URLSearchParams(search).get('link') ?? hash.slice(1);
    if (!link) return;
    window.history.replaceState(window.history.state, '', pathname);
    open(link);
  };
  takeLink();
  window.addEventListener('hashchange', takeLink);
  return () => window.removeEventListener('hashchange', takeLink);
}
