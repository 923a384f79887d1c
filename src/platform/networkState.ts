import NetInfo from '@react-native-community/netinfo';

/** Tells when the phone is connected again after it was not. The returned function ends it. */
export function listenToReconnection(onReconnected: () => void): () => void {
  let wasConnected: boolean | null = true;
  return NetInfo.addEventListener(({ isConnected }) => {
    if (isConnected && wasConnected === false) onReconnected();
    wasConnected = isConnected;
  });
}
