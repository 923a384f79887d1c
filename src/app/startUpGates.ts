import type { StoreApi } from 'zustand/vanilla';
import { initDomainEnvironmentFromStorage } from '../net/domains';
import { removePickedFiles } from '../platform/pickedFile';
import { initPushSdks } from '../platform/pushModule';
import { clearOnboardingSettleMp, getOnboardingSettleMp } from '../session/applicant';
import {
  getPrivacyConsentAgreed,
  markPrivacyConsentAgreedInMemory,
  setPrivacyConsentAgreed,
} from '../session/consent';
import { person } from '../session/person';
import {
  getMerchantShellUnlocked,
  getShopId,
  getToken,
  setMerchantShellUnlocked,
} from '../session/session';
import { ensureWeChatRegistered, probeNetworkPermissionEarly } from '../session/startUp';
import { showTip } from '../ui/dialogs';
import { openPrivacyPolicy, openUserAgreement } from '../ui/webPages/webPages';
import { quietly } from '../util/quietly';
import type { AppState } from './appState';
import { fetchIncompleteSettleResume } from './settleResume';

const LOGIN_CHECK_LIMIT_MS = 15_000;

/** The gates between the start of the app and its first screen: consent, services, stored login. */
export function createStartUpGates({ getState, setState }: StoreApi<AppState>) {
  return {
    readStoredConsent,
    readUserAgreement,
    readPrivacyPolicy,
    agreeToPrivacy,
    checkStoredLogin,
  };

  async function readStoredConsent(): Promise<void> {
    const agreed = await getPrivacyConsentAgreed().catch(() => false);
    setState({ privacyLoaded: true });
    if (agreed) await passPrivacyGate();
  }

  /** A legal page takes the dialog's place; the dialog comes back when the page closes. */
  function readUserAgreement(): void {
    setState({ legalDocOpen: true });
    openUserAgreement(() => missLegalPage('无法打开用户服务协议'));
  }

  function readPrivacyPolicy(): void {
    setState({ legalDocOpen: true });
    openPrivacyPolicy(() => missLegalPage('无法打开隐私政策'));
  }

  function missLegalPage(message: string): void {
    setState({ legalDocOpen: false });
    showTip('提示', message);
  }

  async function agreeToPrivacy(): Promise<void> {
    setState({ legalDocOpen: false });
    markPrivacyConsentAgreedInMemory();
    await setPrivacyConsentAgreed().catch(() => {});
    await passPrivacyGate();
  }

  /** The first moment at which the network, the phone's identity and outside kits may be touched. */
  async function passPrivacyGate(): Promise<void> {
    if (getState().privacyAgreed) return;
    setState({ privacyAgreed: true });
    quietly(probeNetworkPermissionEarly);
    quietly(initPushSdks);
    quietly(ensureWeChatRegistered);
    // No form is open yet, so nobody needs the photos that were picked before the app was ended.
    quietly(() => removePickedFiles());
    await initDomainEnvironmentFromStorage().catch(() => {});
    setState({ domainReady: true });
    await checkStoredLogin();
  }

  /** A slow check gives the screen free after a while and still applies what it finds. */
  async function checkStoredLogin(): Promise<void> {
    const isLatest = person.take();
    const limit = setTimeout(() => setState({ authChecking: false }), LOGIN_CHECK_LIMIT_MS);
    try {
      const [token, merchantShellUnlocked] = await Promise.all([
        getToken(),
        getMerchantShellUnlocked(),
      ]);
      if (!isLatest()) return;
      setState({ loggedIn: Boolean(token), merchantShellUnlocked });
      if (!token) return;
      const loggedInResume = await fetchIncompleteSettleResume(await getOnboardingSettleMp());
      if (!isLatest()) return;
      // The next start need not ask again. Until a shop is stored, its applicant tells which one it is.
      if (loggedInResume === null && (await getShopId())) await clearOnboardingSettleMp();
      if (!loggedInResume) return;
      setState({
        loggedInResume,
        merchantShellUnlocked: false,
        hubOverlayVisible: false,
        hubStandaloneVisible: false,
      });
      await setMerchantShellUnlocked(false);
    } catch {
      if (isLatest()) setState({ loggedIn: false, merchantShellUnlocked: false });
    } finally {
      clearTimeout(limit);
      setState({ authChecking: false });
    }
  }
}
