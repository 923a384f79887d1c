import { settings } from '../settings';
import type { ChatKit, ChatKitLibrary } from './chatKit';
import { addNetworkMonitor } from './chatNetworkMonitor';
import { playedChatKit } from './playedChatKit';

/** Only what its makers call important for a release. */
const LOG_LEVEL = 4;

/** Loads the kit, which is large, and makes an instance that is logged out. */
export async function openChatKit(appId: string): Promise<{
  kit: ChatKit;
  library: ChatKitLibrary;
}> {
  const { kit: name } = settings.instantMessaging;
  const isPlayed = name.startsWith('http');
  const library = isPlayed ? playedChatKit(name) : await loadRealKit();
  const kit = library.create({ SDKAppID: Number(appId) });
  kit.setLogLevel(LOG_LEVEL);
  if (!isPlayed) await addPlugins(kit);
  return { kit, library };
}

async function loadRealKit(): Promise<ChatKitLibrary> {
  const { default: library } = await import('@tencentcloud/chat');
  return library as unknown as ChatKitLibrary;
}

/** Without them it sends no pictures, and takes longer to find out that the network is back. */
async function addPlugins(kit: ChatKit): Promise<void> {
  try {
    const { default: uploads } = await import('tim-upload-plugin');
    kit.registerPlugin({ 'tim-upload-plugin': uploads });
    await addNetworkMonitor(kit);
  } catch {
    // Text goes through all the same.
  }
}
