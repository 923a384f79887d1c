import { createStore } from 'zustand/vanilla';
import { ensureLogin } from '../api/application/acceptedLogin';
import type { LoginSuccessInfo } from '../login/loginModel';
import { syncMerchantPushRegistration } from '../messaging/push/merchantPush';
import { backToLogin } from '../session/appEvents';
import {
  clearOnboardingSettleMp,
  getOnboardingSettleMp,
  setOnboardingSettleMp,
} from '../session/applicant';
import { registerMessagingRoutines } from '../session/messagingRoutines';
import {
  FLOW_OF_TASK,
  type HubSource,
  navigation,
  type StoreProgressTask,
} from '../session/navigationBus';
import { person } from '../session/person';
import { getShopId, getToken, isLogoutUnderWay } from '../session/session';
import { showCustomConfirm, showTip } from '../ui/dialogs';
import { addInAppWebViewDismissListener } from '../ui/webPages/webPages';
import { createPatience } from '../util/atMost';
import { quietly } from '../util/quietly';
import { together } from '../util/together';
import { endLogin, performLogout } from './performLogout';
import { type AppState, createStartUpGates } from './startUpGates';
import {
  type Findings,
  fetchApplication,
  type Hub,
  isAccepted,
  isUnfinished,
  LOOK_AGAIN_MS,
  LOOK_MS,
  type SettleType,
  settleResumeBlockTip,
  type Where,
  whereIs,
} from './where';

export type AppModel = ReturnType<typeof createAppModel>;

/** Without a mobile it is the stored one with which they may have applied for a shop. */
interface Person extends Partial<Hub> {
  /** Proves that the mobile is theirs. */
  smsCode?: string;
  /** What was asked about their application before. */
  asked?: Promise<Findings['application']>;
  limitMs?: number;
}

const LOADING: Where = { at: 'waiting', label: '正在加载' };
const LEAVING: Where = { at: 'waiting', label: '正在退出登录' };
const IN_SHOP: Where = { at: 'shop' };

/** Takes everybody to where they stand, and on from there. */
export function createAppModel() {
  const store = createStore<AppState>(() => ({ consent: 'unread', where: LOADING }));
  const { getState, setState } = store;
  const go = (where: Where) => setState({ where });
  const gates = createStartUpGates(store, begin);

  return {
    store,
    start,
    go,
    readUserAgreement: gates.readUserAgreement,
    readPrivacyPolicy: gates.readPrivacyPolicy,
    agreeToPrivacy: gates.agreeToPrivacy,
    logIn: ({ phone, smsCode }: LoginSuccessInfo) => openFor({ mp: phone.trim(), smsCode }),
    logOut,
    lookAgain: (mp?: string) => waitFor({ mp, limitMs: LOOK_AGAIN_MS }),
    /** A new application starts without a login. */
    openWizard: (settleType: SettleType) => leaveLogin(endLogin, { at: 'application', settleType }),
    closeWizard,
    completeWizard,
    reopenStoreOpeningHub: (source: HubSource = 'operation') => go({ at: 'shop', hub: { source } }),
    leaveStoreOpeningHub,
  };

  /** The returned function ends what the model listens to. */
  function start(): () => void {
    registerMessagingRoutines({ syncMerchantPushRegistration });
    void gates.readStoredConsent();
    return together(
      // A merchant who follows a link wants to see where it leads.
      navigation.listen(() => {
        if (getState().where.at === 'shop') go(IN_SHOP);
      }),
      addInAppWebViewDismissListener(() => {
        if (getState().consent === 'reading') setState({ consent: 'asked' });
      }),
      backToLogin.listen(logOut),
    );
  }

  /** The phone may have ended the app in the middle of a logout: that goes on first. */
  async function begin(): Promise<void> {
    const isLeaving = await isLogoutUnderWay().catch(() => false);
    await (isLeaving ? logOut() : openFor({}));
  }

  function waitFor(someone: Person, lead = go): Promise<void> {
    go(LOADING);
    return openFor(someone, lead);
  }

  async function openFor(someone: Person, lead = go): Promise<void> {
    // A phone whose store can't be read knows nobody.
    const where = await find(someone).catch((): Where => ({ at: 'login' }));
    if (where) lead(where);
  }

  /** Finds out where somebody stands. Undefined: by now the app is somebody else's. */
  async function find(someone: Person): Promise<Where | undefined> {
    const { mp: known, isVerified, smsCode, asked, limitMs = LOOK_MS } = someone;
    const isLatest = person.take();
    const patience = createPatience(limitMs);
    const mp = known ?? (await storedApplicant());
    const question = asked ?? fetchApplication(mp, smsCode);
    const application = await patience(question);
    if (!isLatest()) return undefined;
    if (application && isAccepted(application) && (isVerified || !(await getToken()))) {
      const isLoggedIn = await patience(ensureLogin(application.mp));
      const isUnheard = isLoggedIn === undefined && !(await getToken());
      if (!isLatest()) return undefined;
      if (isUnheard) return { at: 'unanswered', mp };
      if (isLoggedIn === false) {
        showTip('申请已通过', '请用申请时的手机号登录，继续开店');
        await logOut();
        return undefined;
      }
    }
    const where = await whereIs({ mp, application, isVerified }, patience);
    if (!isLatest()) return undefined;
    await remember(mp, application).catch(() => {});
    if (!isLatest()) return undefined;
    if (where.at === 'unanswered' && application === undefined) {
      // On a slow line the next answer would be late, too: this one counts for who still waits for it.
      const isWaiting = () => isLatest() && getState().where === where;
      const openLate = () => waitFor({ mp, asked: question });
      quietly(async () => (await question) !== undefined && isWaiting() && openLate());
    }
    return where;
  }

  /** Who has no login must first prove that the mobile is theirs. */
  async function storedApplicant(): Promise<string | undefined> {
    return (await getToken()) ? getOnboardingSettleMp() : undefined;
  }

  /** Whose application is not through, or not known, is asked for again at the next start. */
  async function remember(mp = '', application: Findings['application']): Promise<void> {
    if (application === undefined || (application && isUnfinished(application))) {
      await setOnboardingSettleMp(mp);
    } else if (await getShopId()) {
      // Until a shop is stored, its applicant tells which one it is.
      await clearOnboardingSettleMp();
    }
  }

  function logOut(): Promise<void> {
    return leaveLogin(performLogout, { at: 'login' });
  }

  /**
   * Ending a login takes some seconds where the push service is slow. Until then the screen says so and
   * takes no press: a second logout would end the login of whoever came next.
   */
  async function leaveLogin(end: () => Promise<void>, next: Where): Promise<void> {
    if (getState().where === LEAVING) return;
    person.drop();
    go(LEAVING);
    await end();
    go(next);
  }

  /** Who has done their part comes to 开店进度, whatever the platform makes of it. */
  function completeWizard({ mp, isVerified }: Partial<Hub>): Promise<void> {
    const hub: Hub = { mp, isVerified, source: 'main' };
    return waitFor(hub, ({ at }) => go({ at: at === 'shop' ? at : 'opening', hub }));
  }

  /** Without a shop there is nothing behind an application. It goes on after the next start or login. */
  async function closeWizard(): Promise<void> {
    const isInShop = (await getToken()) && (await getShopId());
    go({ at: isInShop ? 'shop' : 'login' });
  }

  /**
   * Who is not in their shop yet goes back into the application while that needs them. This is found out before
   * anything else opens: nobody is taken out of a form.
   */
  async function leaveStoreOpeningHub(
    goOn = async () => true,
    to: StoreProgressTask | 'tabs' = 'tabs',
  ): Promise<void> {
    const { where } = getState();
    const isAlone = where.at === 'opening';
    const next = isAlone ? await find({ ...where.hub, limitMs: LOOK_AGAIN_MS }) : IN_SHOP;
    const isReady = next?.at !== 'shop' || (await goOn());
    if (!next || !isReady || getState().where !== where) return;
    if (next.at === 'unanswered') {
      const reason = '暂时无法确认您的店铺，请稍后重试';
      showCustomConfirm('提示', reason, '知道了', '重新登录', logOut);
    } else if (next.at !== 'opening') {
      go(next.at === 'shop' ? IN_SHOP : next);
    } else if (to === 'tabs') {
      go({ at: 'login' });
      showTip('提示', '装修店铺后才有首页，下次登录可以继续');
    } else if (to === 'storeDecoration' || to === 'settleMaterials') {
      go({ ...next, flow: FLOW_OF_TASK[to] });
    } else {
      showTip('提示', '请先完成店铺装修');
    }
    if (next.at === 'application' && next.resume) {
      showTip('提示', settleResumeBlockTip(next.resume));
    }
  }
}
