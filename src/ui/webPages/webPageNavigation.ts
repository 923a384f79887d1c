import { openAddress } from '../../platform/links';
import { quietly } from '../../util/quietly';
import { digitsOnly, isRemoteHttpUrl, textOf } from '../../util/text';

export interface InAppWebNavigationDecision {
  action: 'allow' | 'block';
  /** The number to dial in place of the navigation. */
  telUrl?: string;
}

/**
 * Decides whether a page may go to an address. Phone numbers and videos belong to the system, which gets
 * them for a press only.
 */
export function resolveInAppWebNavigation(
  address: string,
  takePress = () => true,
): InAppWebNavigationDecision {
  const url = address.trim();
  const telUrl = normalizeTelUrl(url);
  if (telUrl) return { action: 'block', telUrl };
  return openMedia(url, takePress) ? { action: 'block' } : { action: 'allow' };
}

/**
 * Does what the page's click bridge asks for. A page may ask for numbers and videos, nothing else, and
 * any script of it can post as the bridge does.
 */
export function answerInAppWebMessage(text: string, takePress: () => boolean): void {
  const { type, url } = readMessage(text);
  if (type === 'tel') openTelFromWebView(url, takePress);
  if (type === 'media') openMedia(url, takePress);
}

export function openTelFromWebView(url: string, takePress: () => boolean): void {
  const telUrl = normalizeTelUrl(url);
  if (telUrl && takePress()) quietly(() => openAddress(telUrl));
}

export function isTelUrl(text: string): boolean {
  return /^tel:/i.test(text.trim());
}

export function normalizeTelUrl(text: string): string | undefined {
  return isTelUrl(text) ? text.trim() : undefined;
}

/** A phone number in groups, as people read it out. */
export function formatTelDisplayNumber(text: string): string {
  const number = text.trim().replace(/^tel:/i, '').trim();
  const digits = digitsOnly(number);
  if (digits.length < 8) return number;
  return [digits.slice(0, 3), digits.slice(3, -4), digits.slice(-4)].filter(Boolean).join(' ');
}

function openMedia(url: string, takePress: () => boolean): boolean {
  const isMedia = isRemoteHttpUrl(url) && /\.(mp4|mov|m3u8)(\?|#|$)/i.test(url);
  if (isMedia && takePress()) quietly(() => openAddress(url));
  return isMedia;
}

function readMessage(text: string): { type: string; url: string } {
  try {
    const message = JSON.parse(text);
    return { type: textOf(message?.type), url: textOf(message?.url).trim() };
  } catch {
    return { type: '', url: '' };
  }
}
