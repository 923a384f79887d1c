import { createStore } from 'zustand/vanilla';
import {
  addressIn,
  isFaceidBusinessCallbackNavigation,
  isFaceidGatewayCallbackUrl,
  shouldTreatFaceidLoadedUrlAsDone,
} from '../../api/application/faceAddresses';
import type { WebPageError } from '../../platform/webPageProps';
import { textOf } from '../../util/text';
import { wording } from '../../util/wording';

export interface FacePageOptions {
  h5Url: string;
  callbackUrl: string;
  doneUrlSubstring?: string;
  /** Gets the address at which the page ended, once. */
  onDone: (address: string) => unknown;
}

const LONGEST_LOAD_MS = 25_000;

const WRONG_ENTRY = wording(
  '核身入口地址有误（误用了回调地址），请关闭后重试',
  '人脸核验页面打不开，请返回后重试',
);

/** A page that ends elsewhere than at the callback may still be on its way there. */
const LAST_REDIRECT_MS = 500;

/**
 * Follows the provider's page to its end, which is the callback. The page itself never gets there: the
 * app asks for the callback, and so hears what the service says.
 */
export function createFacePage({ h5Url, callbackUrl, doneUrlSubstring, onDone }: FacePageOptions) {
  const entry = addressIn(h5Url);
  const isCallback = !!entry && isFaceidGatewayCallbackUrl(entry);
  const store = createStore<{ isLoading: boolean; error: string }>(() => ({
    isLoading: !isCallback,
    error: isCallback ? WRONG_ENTRY : '',
  }));
  let isDone = false;
  let ending: ReturnType<typeof setTimeout> | undefined;

  return {
    store,
    start,
    see,
    /** Asked before the page goes elsewhere. */
    mayOpen(address: string): boolean {
      if (isDone || !isFaceidBusinessCallbackNavigation(address, callbackUrl)) return true;
      end(address);
      return false;
    },
    receive(message: string): void {
      const address = addressFrom(message);
      if (address) see(address);
    },
    fail,
  };

  /** Until the page has loaded, it is waited for, but not for ever. */
  function start(): () => void {
    const patience = setTimeout(() => {
      if (store.getState().isLoading) tell('核验页加载超时，请检查网络后重试');
    }, LONGEST_LOAD_MS);
    return () => clearTimeout(patience);
  }

  /** Called with every address that the page comes to: some of them end the check. */
  function see(address: string): void {
    store.setState({ isLoading: false });
    if (isDone) return;
    if (isFaceidBusinessCallbackNavigation(address, callbackUrl)) {
      end(address);
    } else if (shouldTreatFaceidLoadedUrlAsDone(address, doneUrlSubstring)) {
      clearTimeout(ending);
      ending = setTimeout(() => end(address), LAST_REDIRECT_MS);
    }
  }

  function end(address: string): void {
    clearTimeout(ending);
    if (isDone) return;
    isDone = true;
    onDone(address);
  }

  function fail({ code, description, url = '' }: WebPageError): void {
    if (isDone) return;
    if (isFaceidBusinessCallbackNavigation(url, callbackUrl)) {
      end(url);
    } else if (code === -1022 || INSECURE.test(description)) {
      tell('核验页无法加载（网络安全策略限制）。请切换网络后重试。');
    } else {
      const reason = description.trim();
      tell(reason ? `核验页加载失败：${reason}` : `核验页加载失败（错误码 ${code}）`);
    }
  }

  function tell(error: string): void {
    store.setState({ isLoading: false, error });
  }
}

const INSECURE = /App Transport Security|secure connection|CLEARTEXT_NOT_PERMITTED/i;

/** Pages change their fragment without loading anything, so each reports where it stands. */
export const REPORT_LOCATION = `(function () {
  if (window.__qivFaceidPollInstalled) return;
  window.__qivFaceidPollInstalled = true;
  var last = '';
  function report() {
    if (location.href === last) return;
    last = location.href;
    window.ReactNativeWebView.postMessage(JSON.stringify({ type: 'faceid_location', url: last }));
  }
  report();
  setInterval(report, 500);
})();
true;`;

function addressFrom(message: string): string {
  try {
    const { type, url } = Object(JSON.parse(message));
    return type === 'faceid_location' ? textOf(url).trim() : '';
  } catch {
    return '';
  }
}
