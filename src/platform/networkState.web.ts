/** Tells when the browser is connected again after it was not. The returned function ends it. */
export function listenToReconnection(onReconnected: () => void): () => void {
  window.addEventListener('online', onReconnected);
  return () => window.removeEventListener('online', onReconnected);
}
