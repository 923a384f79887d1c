import { readUniqueId } from './deviceInfo';
import { type CachedPushTokens, pushMessageCame } from './pushEvents';

const RETRY_MS = 5000;

let isListening = false;

export function hasPushKit(): boolean {
  return true;
}

/** A browser has no push kit. One that is played beside the page hands over what is pushed to it. */
export async function initPushSdks(): Promise<void> {
  if (isListening) return;
  isListening = true;
  const known = await hear('');
  void goOnFrom(known);
}

export async function getCachedPushTokens(): Promise<CachedPushTokens> {
  return { getuiToken: pushToken() };
}

async function goOnFrom(known: string): Promise<never> {
  for (;;) known = await hear(known);
}

/** Hands over what came since the last message that is known. */
async function hear(known: string): Promise<string> {
  try {
    const answer = await fetch(`/services/push_kit/messages?to=${pushToken()}&known=${known}`);
    const news: { letters: unknown[]; known: number } = await answer.json();
    for (const message of news.letters) pushMessageCame.emit(message);
    return String(news.known);
  } catch {
    await new Promise((resolve) => setTimeout(resolve, RETRY_MS));
    return known;
  }
}

function pushToken(): string {
  return `browser-${readUniqueId()}`;
}
