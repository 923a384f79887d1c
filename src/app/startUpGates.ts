import type { StoreApi } from 'zustand/vanilla';
import { initDomainEnvironmentFromStorage } from '../net/domains';
import { removePickedFiles } from '../platform/pickedFile';
import { initPushSdks } from '../platform/pushModule';
import {
  getPrivacyConsentAgreed,
  markPrivacyConsentAgreedInMemory,
  setPrivacyConsentAgreed,
} from '../session/consent';
import { ensureWeChatRegistered, probeNetworkPermissionEarly } from '../session/startUp';
import { showTip } from '../ui/dialogs';
import { openPrivacyPolicy, openUserAgreement } from '../ui/webPages/webPages';
import { quietly } from '../util/quietly';
import type { Where } from './where';

export interface AppState {
  /** To the privacy policy. "reading": a legal page lies over the question. */
  consent: 'unread' | 'asked' | 'reading' | 'given';
  where: Where;
}

/** The gates between the start of the app and `begin`: consent, and the addresses of the services. */
export function createStartUpGates(
  { getState, setState }: StoreApi<AppState>,
  begin: () => Promise<void>,
) {
  return { readStoredConsent, readUserAgreement, readPrivacyPolicy, agreeToPrivacy };

  async function readStoredConsent(): Promise<void> {
    const agreed = await getPrivacyConsentAgreed().catch(() => false);
    if (agreed) await passPrivacyGate();
    else setState({ consent: 'asked' });
  }

  /** A legal page takes the dialog's place; the dialog comes back when the page closes. */
  function readUserAgreement(): void {
    setState({ consent: 'reading' });
    openUserAgreement(() => missLegalPage('无法打开用户服务协议'));
  }

  function readPrivacyPolicy(): void {
    setState({ consent: 'reading' });
    openPrivacyPolicy(() => missLegalPage('无法打开隐私政策'));
  }

  function missLegalPage(message: string): void {
    setState({ consent: 'asked' });
    showTip('提示', message);
  }

  async function agreeToPrivacy(): Promise<void> {
    markPrivacyConsentAgreedInMemory();
    await setPrivacyConsentAgreed().catch(() => {});
    await passPrivacyGate();
  }

  /** The first moment at which the network, the phone's identity and outside kits may be touched. */
  async function passPrivacyGate(): Promise<void> {
    if (getState().consent === 'given') return;
    setState({ consent: 'given', where: { at: 'waiting', label: '正在加载网络环境' } });
    quietly(probeNetworkPermissionEarly);
    quietly(initPushSdks);
    quietly(ensureWeChatRegistered);
    // No form is open yet, so nobody needs the photos that were picked before the app was ended.
    quietly(() => removePickedFiles());
    await initDomainEnvironmentFromStorage().catch(() => {});
    setState({ where: { at: 'waiting', label: '正在检查登录状态' } });
    await begin();
  }
}
