import type { ChatKit } from './chatKit';

/** In a browser the chat kit listens to the network by itself. */
export async function addNetworkMonitor(_kit: Pick<ChatKit, 'registerPlugin'>): Promise<void> {}
