import { createStore } from 'zustand/vanilla';
import { login } from '../api/accounts/account';
import { showTip } from '../ui/dialogs';
import { addInAppWebViewDismissListener } from '../ui/webPages/webPages';
import { createLatest } from '../util/latest';
import { quietly } from '../util/quietly';
import { readPrivacyPolicy, readUserAgreement } from './legalPages';
import { isWholeMobile } from './typedMobile';

/** What a login screen tells about whoever logged in. */
export interface LoginSuccessInfo {
  phone: string;
  /** Only after a login with an SMS code. */
  smsCode?: string;
}

/** Opens the app for whoever logged in. The form does not wait for it. */
type Enter = (info: LoginSuccessInfo) => unknown;

interface LoginState {
  mobile: string;
  password: string;
  agreed: boolean;
  /** The dialog that asks for the agreement is up. */
  consentShown: boolean;
  busy: boolean;
}

export function isLoginComplete({ mobile, password }: LoginState): boolean {
  return isWholeMobile(mobile) && password.length >= 6;
}

export function createLoginModel() {
  const store = createStore<LoginState>(() => ({
    mobile: '',
    password: '',
    agreed: false,
    consentShown: false,
    busy: false,
  }));
  const { getState, setState } = store;
  const attempt = createLatest();
  /** A legal page was opened from the dialog, which comes back when that page closes. */
  let consentWaits = false;
  /** The app is opening. Another login would begin that anew, and one that fails would end it. */
  let isEntering = false;

  return {
    store,
    start,
    typeMobile: (mobile: string) => setState({ mobile }),
    typePassword: (password: string) => setState({ password }),
    toggleAgreed: () => setState({ agreed: !getState().agreed }),
    pressLogin,
    agreeAndLogIn,
    disagree,
    readFromPage,
    readFromConsent,
  };

  /** The returned function ends the screen: what is still under way then changes and tells nothing. */
  function start(): () => void {
    const stopHearingPages = addInAppWebViewDismissListener(() => {
      if (consentWaits && !getState().agreed) setState({ consentShown: true });
      consentWaits = false;
    });
    return () => {
      stopHearingPages();
      attempt.drop();
    };
  }

  /** Logs in, or asks for the agreement first. */
  async function pressLogin(enter: Enter): Promise<void> {
    const state = getState();
    if (state.agreed) await logIn(enter);
    else if (isLoginComplete(state) && !state.busy) setState({ consentShown: true });
  }

  function agreeAndLogIn(enter: Enter): Promise<void> {
    consentWaits = false;
    setState({ agreed: true, consentShown: false });
    return logIn(enter);
  }

  function disagree(): void {
    consentWaits = false;
    setState({ consentShown: false });
  }

  function readFromPage(page: LegalPage): void {
    consentWaits = false;
    READERS[page]();
  }

  function readFromConsent(page: LegalPage): void {
    consentWaits = true;
    setState({ consentShown: false });
    READERS[page]();
  }

  async function logIn(enter: Enter): Promise<void> {
    const { mobile, password, busy } = getState();
    if (!isLoginComplete(getState()) || busy || isEntering) return;
    const isOpen = attempt.take();
    setState({ busy: true });
    try {
      const answer = await login(mobile, password);
      if (!isOpen()) return;
      if (answer.success) quietly(() => openApp(enter, mobile));
      else showTip('登录失败', answer.message || '请检查账号密码');
    } finally {
      setState({ busy: false });
    }
  }

  async function openApp(enter: Enter, phone: string): Promise<void> {
    isEntering = true;
    try {
      await enter({ phone });
    } finally {
      isEntering = false;
    }
  }
}

type LegalPage = keyof typeof READERS;

const READERS = { userAgreement: readUserAgreement, privacyPolicy: readPrivacyPolicy };
