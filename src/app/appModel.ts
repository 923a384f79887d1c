import { createStore } from 'zustand/vanilla';
import type { LoginSuccessInfo } from '../login/loginModel';
import { syncMerchantPushRegistration } from '../messaging/push/merchantPush';
import { backToLogin } from '../session/appEvents';
import { getOnboardingSettleMp, setOnboardingSettleMp } from '../session/applicant';
import { registerMessagingRoutines } from '../session/messagingRoutines';
import { type HubSource, navigation } from '../session/navigationBus';
import { person } from '../session/person';
import { getToken, setMerchantShellUnlocked } from '../session/session';
import { countDone, getStoreOpeningProgress } from '../session/storeOpeningProgress';
import { showTip } from '../ui/dialogs';
import { addInAppWebViewDismissListener } from '../ui/webPages/webPages';
import { atMost } from '../util/atMost';
import { createLatest } from '../util/latest';
import { isCnMobile11 } from '../util/text';
import { type AppState, flowOf, LOGGED_OUT, type SettleType, START } from './appState';
import { endLogin, performLogout } from './performLogout';
import {
  fetchIncompleteSettleResume,
  fetchSettleApplication,
  settleResumeBlockTip,
} from './settleResume';
import { createStartUpGates } from './startUpGates';

const OPENING_TASKS = 5;
/** So long does a merchant wait to be asked for an application that they may not even have. */
const LOOK_MS = 5000;

export type AppModel = ReturnType<typeof createAppModel>;

/** Takes the user from the start of the app to the flow that is theirs, and back out of it. */
export function createAppModel() {
  const store = createStore<AppState>(() => START);
  const { getState, setState } = store;
  const hubReview = createLatest();
  const gates = createStartUpGates(store);

  return {
    store,
    start,
    readUserAgreement: gates.readUserAgreement,
    readPrivacyPolicy: gates.readPrivacyPolicy,
    agreeToPrivacy: gates.agreeToPrivacy,
    logIn,
    logOut,
    openWizard,
    closeWizard,
    completeWizard,
    reopenStoreOpeningHub,
    leaveStoreOpeningHub,
  };

  /** The returned function ends what the model listens to. */
  function start(): () => void {
    registerMessagingRoutines({ syncMerchantPushRegistration });
    const stopWatching = store.subscribe((now, before) => {
      const changed =
        now.authChecking !== before.authChecking ||
        now.loggedIn !== before.loggedIn ||
        now.loggedInResume !== before.loggedInResume;
      if (changed) void openHubWhileTasksAreLeft();
    });
    // A merchant who follows a link wants to see where it leads.
    const stopFollowing = navigation.listen(() => setState({ hubOverlayVisible: false }));
    const stopHearingPages = addInAppWebViewDismissListener(() =>
      setState({ legalDocOpen: false }),
    );
    const stopLeadingBack = backToLogin.listen(logOut);
    void gates.readStoredConsent();
    return () => {
      stopWatching();
      stopFollowing();
      stopHearingPages();
      stopLeadingBack();
    };
  }

  async function logIn({ phone, smsCode }: LoginSuccessInfo): Promise<void> {
    const isLatest = person.take();
    const mp = phone.trim();
    const mayApply = isCnMobile11(mp);
    const application = mayApply
      ? await atMost(LOOK_MS, fetchSettleApplication(mp, smsCode?.trim()))
      : undefined;
    if (!isLatest()) return;
    // Whoever is remembered as an applicant is asked for again, here and at the next start.
    if (mayApply && (!application || application.unfinished)) {
      await setOnboardingSettleMp(mp).catch(() => {});
      if (!isLatest()) return;
    }
    setState({ loggedIn: true, loggedInResume: application?.unfinished ?? null });
    if (application?.settled) openHub({ hubOverlayVisible: true, progressMp: mp });
    // Nobody answered in time. An applicant has no shop yet, and nothing to do in the tabs meanwhile.
    if (mayApply && !application) void gates.checkStoredLogin();
  }

  function logOut(): Promise<void> {
    return leaveLogin(performLogout, { entryMode: 'login', loginPage: 'login' });
  }

  /** A new application starts without a login. */
  function openWizard(initialSettleType: SettleType): Promise<void> {
    return leaveLogin(endLogin, { entryMode: 'onboarding', initialSettleType });
  }

  /**
   * Ending a login takes some seconds where the push service is slow. Until then the screen says so and
   * takes no press: a second logout would end the login of whoever came next.
   */
  async function leaveLogin(end: () => Promise<void>, next: Partial<AppState>): Promise<void> {
    if (getState().isLoggingOut) return;
    person.drop();
    setState({ isLoggingOut: true });
    await end();
    setState({ ...LOGGED_OUT, hubEntrySource: 'main', ...next, isLoggingOut: false });
  }

  function closeWizard(): void {
    if (flowOf(getState()) === 'resumedWizard') setState({ loggedInResume: null });
    else setState({ entryMode: 'login', loginPage: 'login', initialSettleType: null });
  }

  function completeWizard({ mp }: { mp: string }): void {
    const progressMp = mp.trim() || getState().progressMp;
    if (flowOf(getState()) === 'resumedWizard') {
      openHub({ loggedInResume: null, hubOverlayVisible: true, progressMp });
    } else {
      openHub({ entryMode: 'login', hubStandaloneVisible: true, progressMp });
    }
  }

  function openHub(change: Partial<AppState>): void {
    setState({ hubVisitKey: getState().hubVisitKey + 1, hubEntrySource: 'main', ...change });
  }

  /** Brings a merchant with open tasks back to them, unless they said that they had enough. */
  async function openHubWhileTasksAreLeft(): Promise<void> {
    const isLatest = hubReview.take();
    const { authChecking, loggedIn, loggedInResume } = getState();
    if (authChecking || !loggedIn || loggedInResume) return;
    const progress = await getStoreOpeningProgress().catch(() => undefined);
    if (!progress || !isLatest() || getState().hubOverlayVisible) return;
    const tasksLeft = progress.openingFlowCompletedAt && countDone(progress) < OPENING_TASKS;
    if (tasksLeft && !progress.onboardingHubDismissed) openHub({ hubOverlayVisible: true });
  }

  /** Without a login the hub takes the shell's place. */
  function reopenStoreOpeningHub(hubEntrySource: HubSource = 'operation'): void {
    const { loggedIn, merchantShellUnlocked } = getState();
    const overShell = loggedIn || !merchantShellUnlocked;
    openHub({ hubEntrySource, [overShell ? 'hubOverlayVisible' : 'hubStandaloneVisible']: true });
  }

  /**
   * Into the shell, or back into the wizard while the application needs the merchant. That is found out
   * before anything else opens: nobody is taken out of a form.
   */
  async function leaveStoreOpeningHub(goOn?: () => void): Promise<void> {
    const isLatest = person.take();
    const mp = getState().progressMp ?? (await getOnboardingSettleMp());
    const loggedInResume = await atMost(LOOK_MS, fetchIncompleteSettleResume(mp));
    // Who applied without a login may have got one on the way.
    const loggedIn = getState().loggedIn || Boolean(await getToken());
    if (!isLatest()) return;
    const closed = { hubOverlayVisible: false, hubStandaloneVisible: false, progressMp: null };
    if (loggedInResume) {
      setState({ ...closed, entryMode: 'login', loggedIn, loggedInResume });
      showTip('提示', settleResumeBlockTip(loggedInResume));
      return;
    }
    goOn?.();
    setState({ ...closed, entryMode: 'login', merchantShellUnlocked: true });
    await setMerchantShellUnlocked(true).catch(() => {});
  }
}
