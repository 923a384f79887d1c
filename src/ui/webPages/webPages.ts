import { openAddress } from '../../platform/links';
import { settings } from '../../settings';
import { createPresenterSlot } from '../../util/presenterSlot';
import { quietly } from '../../util/quietly';
import { isRemoteHttpUrl, textOf } from '../../util/text';

/** What the in-app web page shows: an address, HTML, or a PDF. Absent fields are never empty texts. */
export interface InAppWebViewRequest {
  url?: string;
  html?: string;
  htmlBaseUrl?: string;
  pdfBase64?: string;
  pdfRemoteUrl?: string;
  title?: string;
}

export type UrlOpenTarget =
  { kind: 'none' } | { kind: 'inApp'; url: string } | { kind: 'external'; url: string };

const protocolPages = `${settings.pageHost}/theme/v1/h5/protocol`;
export const USER_SERVICE_AGREEMENT_URL = `${protocolPages}/businessTerms.html`;
export const PRIVACY_POLICY_URL = `${protocolPages}/qivMerchantsPrivacy.html`;
export const PRIVACY_POLICY_TITLE = '禾嘉乐店宜通隐私政策';

const pages = createPresenterSlot<InAppWebViewRequest | null>();
export const registerInAppWebViewPresenter = pages.register;

/** Opens a web address in the app and anything else with the system. Returns whether it is in the app. */
export function openUrlSafe(url: unknown, onFail?: () => unknown): boolean {
  return openUrlSafeWithTitle(url, undefined, onFail);
}

export function openUrlSafeWithTitle(
  url: unknown,
  title?: string,
  onFail?: () => unknown,
): boolean {
  const target = normalizeHttpOrProtocolUrl(url);
  if (target.kind === 'none') {
    quietly(onFail);
    return false;
  }
  if (target.kind === 'inApp' && presentInAppWebView(target.url, title)) return true;
  openAddress(target.url).catch(() => quietly(onFail));
  return false;
}

export function openUserAgreement(onFail?: () => unknown): void {
  openUrlSafeWithTitle(USER_SERVICE_AGREEMENT_URL, '禾嘉乐用户服务协议', onFail);
}

export function openPrivacyPolicy(onFail?: () => unknown): void {
  if (!presentInAppWebView(PRIVACY_POLICY_URL, PRIVACY_POLICY_TITLE)) quietly(onFail);
}

export function normalizeHttpOrProtocolUrl(address: unknown): UrlOpenTarget {
  const url = textOf(address).trim();
  if (url === '') return { kind: 'none' };
  if (isRemoteHttpUrl(url)) return { kind: 'inApp', url };
  if (url.startsWith('//')) return { kind: 'inApp', url: `https:${url}` };
  return { kind: 'external', url };
}

/** The presenters answer false when there is nothing to show or nowhere to show it. */
export function presentInAppWebView(url: unknown, title?: string): boolean {
  const request = withoutEmpty({ url, title });
  return request.url !== undefined && pages.present(request);
}

export function presentInAppWebViewHtml(content: {
  html: string;
  baseUrl?: string;
  externalUrl?: string;
  title?: string;
}): boolean {
  const { html, baseUrl, externalUrl, title } = content;
  const request = withoutEmpty({ html, htmlBaseUrl: baseUrl, url: externalUrl, title });
  return request.html !== undefined && pages.present(request);
}

export function presentInAppWebViewPdf(content: {
  pdfBase64: string;
  pdfRemoteUrl: string;
  title?: string;
}): boolean {
  const { pdfBase64, pdfRemoteUrl, title } = content;
  const request = withoutEmpty({ pdfBase64, pdfRemoteUrl, title });
  const isWhole = request.pdfBase64 !== undefined && request.pdfRemoteUrl !== undefined;
  return isWhole && pages.present(request);
}

/** Closes the page without a word to the dismiss listeners. */
export function dismissInAppWebView(): void {
  pages.present(null);
}

const dismissListeners = new Set<() => unknown>();

/** Calls back whenever the user closes the in-app web page. */
export function addInAppWebViewDismissListener(listener: () => unknown): () => void {
  dismissListeners.add(listener);
  return () => {
    dismissListeners.delete(listener);
  };
}

export function notifyInAppWebViewDismissed(): void {
  for (const listener of [...dismissListeners]) quietly(listener);
}

function withoutEmpty(fields: Record<string, unknown>): InAppWebViewRequest {
  const filled = Object.entries(fields).flatMap(([name, value]) => {
    const text = textOf(value).trim();
    return text === '' ? [] : [[name, text]];
  });
  return Object.fromEntries(filled);
}
