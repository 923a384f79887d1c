import { createStore } from 'zustand/vanilla';
import type { LoginSuccessInfo } from '../login/loginModel';
import { syncMerchantPushRegistration } from '../messaging/push/merchantPush';
import { backToLogin } from '../session/appEvents';
import { registerMessagingRoutines } from '../session/messagingRoutines';
import {
  FLOW_OF_TASK,
  type HubSource,
  navigation,
  parseStoreProgressNavPayload,
  type StoreProgressTask,
} from '../session/navigationBus';
import { person } from '../session/person';
import { isLogoutUnderWay } from '../session/session';
import { showCustomConfirm, showTip } from '../ui/dialogs';
import { addInAppWebViewDismissListener } from '../ui/webPages/webPages';
import { atMost } from '../util/atMost';
import { createLatest } from '../util/latest';
import { quietly } from '../util/quietly';
import { together } from '../util/together';
import { performLogout } from './performLogout';
import { type AppState, createStartUpGates } from './startUpGates';
import {
  type Hub,
  hasOpenShop,
  openShop,
  type Person,
  type SettleType,
  settleResumeBlockTip,
  type Where,
  whereIs,
} from './where';

export type AppModel = ReturnType<typeof createAppModel>;

/** Nobody waits longer to hear where they stand, and who has a shop to run hardly at all. */
const LIMIT_MS = 5000;
const LIMIT_AT_WORK_MS = 1500;

const LOADING: Where = { at: 'waiting', label: '正在加载' };
const LEAVING: Where = { at: 'waiting', label: '正在退出登录' };
const IN_SHOP: Where = { at: 'shop' };
const LOGIN_PAGES: readonly Where['at'][] = ['login', 'sms', 'forgot'];

/** Takes everybody to where they stand, and on from there. */
export function createAppModel() {
  const store = createStore<AppState>(() => ({ consent: 'unread', where: LOADING }));
  const { getState, setState } = store;
  const go = (where: Where) => setState({ where });
  const gates = createStartUpGates(store, begin);
  const searches = createLatest();

  return {
    store,
    start,
    go,
    readUserAgreement: gates.readUserAgreement,
    readPrivacyPolicy: gates.readPrivacyPolicy,
    agreeToPrivacy: gates.agreeToPrivacy,
    logIn: ({ phone, smsCode }: LoginSuccessInfo) => lead({ mp: phone.trim(), smsCode }),
    logOut,
    lookAgain,
    /** A new application starts without a login. */
    openWizard: (settleType: SettleType) => leaveLogin({ at: 'application', settleType }),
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
      navigation.listen((target) => {
        const { where } = getState();
        if (where.at === 'shop') go(IN_SHOP);
        if (where.at === 'opening') quietly(() => followWithoutShop(target));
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
    await (isLeaving ? logOut() : lead({}));
  }

  function lookAgain(): Promise<void> {
    go(LOADING);
    return lead({});
  }

  async function lead(someone: Person): Promise<void> {
    const where = await find(someone);
    if (where) go(where);
  }

  /** Finds out where somebody stands. Undefined: they went elsewhere meanwhile, or the app is somebody else's. */
  async function find(someone: Person): Promise<Where | undefined> {
    const isSamePerson = person.watch();
    const isNewest = searches.take();
    const { where: from } = getState();
    // A phone whose store can't be read knows nobody.
    const answer = whereIs(someone).catch((): Where => ({ at: 'login' }));
    // The first login of a new owner is by code, and is to lead to 开店进度.
    const mayBeNew = someone.isVerified || someone.smsCode;
    const isAtWork = !mayBeNew && (await hasOpenShop().catch(() => false));
    const where = await atMost(isAtWork ? LIMIT_AT_WORK_MS : LIMIT_MS, answer);
    if (!isSamePerson() || !isNewest() || !isStillAt(from)) return undefined;
    if (where) return where;
    const meanwhile: Where = (await hasOpenShop())
      ? await openShop(someone.mp)
      : { at: 'unanswered' };
    quietly(async () => leadOn(meanwhile, await answer));
    return meanwhile;
  }

  /** Who has logged in gets in from any login page: the one that they left for another looked idle already. */
  function isStillAt(from: Where): boolean {
    const { where } = getState();
    return where === from || [where, from].every(({ at }) => LOGIN_PAGES.includes(at));
  }

  /** On a slow line the next answer would be late, too. It leads on who still waits for it, and asks who works. */
  function leadOn(meanwhile: Where, late?: Where): void {
    const { where } = getState();
    if (late && where === meanwhile && where.at === 'unanswered') go(late);
    if (late?.at !== 'application' || !late.resume || where.at !== 'shop') return;
    const isSamePerson = person.watch();
    const text = settleResumeBlockTip(late.resume);
    showCustomConfirm('提示', text, '稍后', '去完成', () => isSamePerson() && go(late));
  }

  function logOut(): Promise<void> {
    return leaveLogin({ at: 'login' });
  }

  /**
   * Ending a login takes some seconds where the push service is slow. Until then the screen says so and
   * takes no press: a second logout would end the login of whoever came next.
   */
  async function leaveLogin(next: Where): Promise<void> {
    if (getState().where === LEAVING) return;
    person.drop();
    go(LEAVING);
    await performLogout();
    go(next);
  }

  /** Who has done their part comes to 开店进度, whatever the platform makes of it. */
  async function completeWizard({ mp, isVerified }: Partial<Hub>): Promise<void> {
    const hub: Hub = { mp, isVerified, source: 'main' };
    go(LOADING);
    const next = await find(hub);
    if (next) go({ at: next.at === 'shop' ? 'shop' : 'opening', hub });
  }

  /** Without a shop there is nothing behind an application. It goes on after the next start or login. */
  async function closeWizard(): Promise<void> {
    go({ at: (await hasOpenShop()) ? 'shop' : 'login' });
  }

  /**
   * Who is in their shop goes on there, and the decoration, which makes a shop, always opens. Else it is found out
   * first whether there is a shop by now, or the application needs its applicant: nobody is taken out of a form.
   */
  async function leaveStoreOpeningHub(
    goOn = async () => true,
    to: StoreProgressTask | 'tabs' = 'tabs',
  ): Promise<void> {
    const { where } = getState();
    if (where.at !== 'opening') return enterTabs(goOn);
    const { hub } = where;
    if (to === 'storeDecoration') return go({ at: 'opening', hub, flow: FLOW_OF_TASK[to] });
    const next = await find(hub);
    switch (next?.at) {
      case 'shop':
        return enterTabs(goOn);
      case 'application':
        go(next);
        if (next.resume) showTip('提示', settleResumeBlockTip(next.resume));
        return;
      case 'login':
        showTip('申请已通过', '请用申请时的手机号登录，继续开店');
        return logOut();
      case 'opening':
      case 'unanswered':
        if (to === 'settleMaterials') {
          go({ at: 'opening', hub, flow: FLOW_OF_TASK[to] });
        } else if (next.at === 'unanswered') {
          const text = '暂时无法确认您的店铺，请稍后重试';
          showCustomConfirm('提示', text, '知道了', '重新登录', logOut);
        } else if (to === 'tabs') {
          go({ at: 'login' });
          showTip('提示', '装修店铺后才有首页，下次登录可以继续');
        } else {
          showTip('提示', DECORATE_FIRST);
        }
    }
  }

  async function enterTabs(goOn: () => Promise<boolean>): Promise<void> {
    const { where } = getState();
    if ((await goOn()) && getState().where === where) go(IN_SHOP);
  }

  /** Where there is no shop yet, a link leads to the tasks of 开店进度 alone. */
  async function followWithoutShop(target: unknown): Promise<void> {
    // Who has just been found to have one goes there by themselves.
    if (await hasOpenShop()) return;
    const asked = parseStoreProgressNavPayload(target);
    const task = TASKS.find((each) => asked[FLOW_OF_TASK[each]]);
    if (task) await leaveStoreOpeningHub(undefined, task);
    else showTip('提示', DECORATE_FIRST);
  }
}

const TASKS = Object.keys(FLOW_OF_TASK) as StoreProgressTask[];
const DECORATE_FIRST = '请先完成店铺装修';
