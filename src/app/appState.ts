import type { MerchantSettleLoginResume } from '../api/application/application';
import type { HubSource } from '../session/navigationBus';

/** 2: a merchant from the open-a-shop guide; 6: a service provider. */
export type SettleType = 2 | 6;

export interface AppState {
  /** The stored consent has been read. */
  privacyLoaded: boolean;
  privacyAgreed: boolean;
  /** A legal page covers the privacy dialog. */
  legalDocOpen: boolean;
  /** The services' hosts are chosen. */
  domainReady: boolean;
  /** The stored login is still being looked at. */
  authChecking: boolean;
  /** The login is being ended, which waits for the push service. */
  isLoggingOut: boolean;
  loggedIn: boolean;
  /** The shell is open without a login, for an applicant whose application went through. */
  merchantShellUnlocked: boolean;
  entryMode: 'login' | 'onboarding' | 'merchantGuide';
  loginPage: 'login' | 'sms' | 'forgot';
  initialSettleType: SettleType | null;
  /** The unfinished application that the wizard resumes. */
  loggedInResume: MerchantSettleLoginResume | null;
  hubOverlayVisible: boolean;
  hubStandaloneVisible: boolean;
  hubEntrySource: HubSource;
  /** The applicant for whom the store-opening hub shows. */
  progressMp: string | null;
  /** Counts the hub's openings; each loads anew. */
  hubVisitKey: number;
}

export const LOGGED_OUT = {
  loggedIn: false,
  merchantShellUnlocked: false,
  initialSettleType: null,
  loggedInResume: null,
  hubOverlayVisible: false,
  hubStandaloneVisible: false,
  progressMp: null,
} satisfies Partial<AppState>;

export const START: AppState = {
  ...LOGGED_OUT,
  privacyLoaded: false,
  privacyAgreed: false,
  legalDocOpen: false,
  domainReady: false,
  authChecking: true,
  isLoggingOut: false,
  entryMode: 'login',
  loginPage: 'login',
  hubEntrySource: 'main',
  hubVisitKey: 0,
};

export type Flow =
  'boot' | 'resumedWizard' | 'hub' | 'wizard' | 'shell' | 'merchantGuide' | AppState['loginPage'];

/** What fills the screen: the first that holds. */
export function flowOf(state: AppState): Flow {
  if (bootLabelOf(state)) return 'boot';
  if (state.loggedIn && state.loggedInResume) return 'resumedWizard';
  if (state.hubStandaloneVisible) return 'hub';
  if (state.entryMode === 'onboarding') return 'wizard';
  if (hasShellAccess(state)) return 'shell';
  if (state.entryMode === 'merchantGuide') return 'merchantGuide';
  return state.loginPage;
}

/** What the app is waiting for as a whole: its start, or a logout. */
export function bootLabelOf(state: AppState): string | undefined {
  if (!state.privacyLoaded || !state.privacyAgreed) return '正在加载';
  if (!state.domainReady) return '正在加载网络环境';
  if (state.authChecking) return '正在检查登录状态';
  return state.isLoggingOut ? '正在退出登录' : undefined;
}

export function hasShellAccess(state: AppState): boolean {
  return state.loggedIn || state.merchantShellUnlocked;
}
