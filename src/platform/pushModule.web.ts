import { readUniqueId } from './deviceInfo';
import { emitEvent } from './eventBus';
import { type CachedPushTokens, EVT_PUSH_MESSAGE } from './pushEvents';

const RETRY_MS = 5000;

let isListening = false;

/** A browser has no push kit. One that is played beside the page hands over what is pushed to it. */
export async function initPushSdks(): Promise<void> {
  if (isListening) return;
  isListening = true;
  void listen();
}

export async function getCachedPushTokens(): Promise<CachedPushTokens> {
  return { getuiToken: pushToken() };
}

async function listen(): Promise<never> {
  let known = '';
  for (;;) {
    try {
      const answer = await fetch(`/services/push_kit/messages?to=${pushToken()}&known=${known}`);
      const news: { letters: unknown[]; known: number } = await answer.json();
      known = String(news.known);
      for (const message of news.letters) emitEvent(EVT_PUSH_MESSAGE, message);
    } catch {
      await new Promise((resolve) => setTimeout(resolve, RETRY_MS));
    }
  }
}

function pushToken(): string {
  return `browser-${readUniqueId()}`;
}
