/** The system hands the app no links: on the phone they all stand in notices. */
export function listenToIncomingLinks(_open: (url: string) => void): () => void {
  return () => {};
}
