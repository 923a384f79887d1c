import type { ChatKit } from './chatKit';

const PATIENCE_MS = 1500;

/** Lets the chat kit hear when the network goes and comes. A monitor that knows nothing misleads it. */
export async function addNetworkMonitor(kit: Pick<ChatKit, 'registerPlugin'>): Promise<void> {
  const { default: monitor } = await import('@react-native-community/netinfo');
  monitor.configure({ shouldFetchWiFiSSID: false });
  const state = await Promise.race([
    monitor.fetch(),
    new Promise<undefined>((resolve) => setTimeout(() => resolve(undefined), PATIENCE_MS)),
  ]);
  if (state?.isConnected || state?.isInternetReachable) {
    kit.registerPlugin({ 'chat-network-monitor': monitor });
  }
}
