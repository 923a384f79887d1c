import { createStore } from 'zustand/vanilla';
import { login } from '../api/account';
import { showTip } from '../ui/dialogs';
import { addInAppWebViewDismissListener } from '../ui/webPages';
import { createLatest } from '../util/latest';
import { readPrivacyPolicy, readUserAgreement } from './legalPages';
import { isWholeMobile, typedMobile } from './typedMobile';

/** What a login screen tells about whoever logged in. */
export interface LoginSuccessInfo {
  phone: string;
  /** Only after a login with an SMS code. */
  smsCode?: string;
}

export interface LoginState {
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

  return {
    store,
    start,
    typeMobile: (text: string) => setState({ mobile: typedMobile(text) }),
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

  /** Logs in, or asks for the agreement first. Yields who logged in, if somebody did. */
  async function pressLogin(): Promise<LoginSuccessInfo | undefined> {
    const state = getState();
    if (state.agreed) return logIn();
    if (isLoginComplete(state) && !state.busy) setState({ consentShown: true });
    return undefined;
  }

  function agreeAndLogIn(): Promise<LoginSuccessInfo | undefined> {
    consentWaits = false;
    setState({ agreed: true, consentShown: false });
    return logIn();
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

  async function logIn(): Promise<LoginSuccessInfo | undefined> {
    const { mobile, password, busy } = getState();
    if (!isLoginComplete(getState()) || busy) return undefined;
    const isOpen = attempt.take();
    setState({ busy: true });
    const answer = await login(mobile, password).catch(() => ({
      success: false,
      message: '网络异常，请重试',
    }));
    if (!isOpen()) return undefined;
    setState({ busy: false });
    if (answer.success) return { phone: mobile };
    showTip('登录失败', answer.message || '请检查账号密码');
    return undefined;
  }
}

type LegalPage = keyof typeof READERS;

const READERS = { userAgreement: readUserAgreement, privacyPolicy: readPrivacyPolicy };
