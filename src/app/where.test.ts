import { waitFor } from '@testing-library/react-native';
import { smsCodesOf } from '../../simulator/accounts/smsCodes';
import { applicationsOf } from '../../simulator/application/applications';
import { phonesOf } from '../../simulator/push/phones';
import { useSimulator } from '../../test/simulator';
import { useTips } from '../../test/tips';
import { getAccountInfo, login, loginBySms } from '../api/accounts/account';
import { postMerchantSettleDecorateSave } from '../api/application/decoration';
import { acceptPushToken } from '../messaging/push/merchantPush';
import { PATHS } from '../net/paths';
import { getOnboardingSettleMp, setOnboardingSettleMp } from '../session/applicant';
import { setPrivacyConsentAgreed } from '../session/consent';
import { getToken, setShopId, setToken } from '../session/session';
import {
  applyOnboardingDecorationChainCompleted,
  patchStoreOpeningProgress,
} from '../session/storeOpeningProgress';
import { type AppModel, createAppModel } from './appModel';
import { openMerchantSchemeUrl } from './merchantScheme';

const OWNER = '13800138000';
const ACCEPTED = '13800138014';
const REFUSED = '13800138016';
const WITHOUT_SHOP = '13800138017';

const simulator = useSimulator();
const tips = useTips();
let app: AppModel;
let stop = () => {};

afterEach(() => {
  jest.useRealTimers();
  stop();
});

const applicationOf = (mp: string) =>
  applicationsOf(simulator).find(({ mobile }) => mobile === mp) ?? {};

/** Opens the app anew, as after the phone has ended it. Answers where it leads. */
async function open(): Promise<string> {
  stop();
  await setPrivacyConsentAgreed();
  app = createAppModel();
  stop = app.start();
  return arrival();
}

async function arrival(): Promise<string> {
  const end = Date.now() + 20_000;
  while (app.store.getState().where.at === 'waiting' && Date.now() < end) {
    await new Promise((resolve) => setTimeout(resolve, 5));
  }
  const { where } = app.store.getState();
  if (where.at === 'application') return `application ${where.resume?.stage ?? 'new'}`;
  return 'hub' in where && where.hub ? `${where.at}, 开店进度` : where.at;
}

async function logIn(mobile: string): Promise<string> {
  smsCodesOf(simulator).send(mobile);
  const { success } = await loginBySms(mobile, '123456');
  if (success) await app.logIn({ phone: mobile, smsCode: '123456' });
  return arrival();
}

describe.each([
  ['who has never applied', '13900139000', 'login', 'login', 'login'],
  ['who has just begun to apply', '13800138010', 'application 0', 'application 0', 'unanswered'],
  ['who has named a school', '13800138011', 'application 1', 'application 1', 'unanswered'],
  ['who has described the store', '13800138012', 'application 2', 'application 2', 'unanswered'],
  ['who waits for the review', '13800138013', 'application 3', 'application 3', 'unanswered'],
  ['who was refused', REFUSED, 'application 3', 'application 3', 'unanswered'],
  ['who was accepted', ACCEPTED, 'application 4', 'application 4', 'shop'],
  ['whose shop is to be opened', '13800138015', 'shop, 开店进度', 'shop', 'shop'],
  ['the owner of one shop', '13800138001', 'shop', 'shop', 'shop'],
  ['the owner of two shops', OWNER, 'shop', 'shop', 'shop'],
])('%s', (_, mobile, afterLogin, afterRestart, unheard) => {
  test('arrives where they belong, also when the phone has ended the app', async () => {
    expect(await open()).toBe('login');
    expect(await logIn(mobile)).toBe(afterLogin);
    expect(await open()).toBe(afterRestart);
  });

  test.each([
    ['refused', { answer: { flag: 0, msg: '系统繁忙' } }],
    ['lost', { cut: true }],
  ])('arrives there, too, once the platform tells what it has %s at first', async (__, next) => {
    const keepSilent = (times: number) =>
      simulator.next({ path: PATHS.settleInfo, times, ...next });
    await open();
    keepSilent(2);
    expect(await logIn(mobile)).toBe(unheard);
    if (unheard === 'unanswered') {
      keepSilent(2);
      expect(await open()).toBe(unheard);
      await app.lookAgain();
      expect(await arrival()).toBe(afterLogin);
    }
    // One answer that does not come is made up for at once.
    keepSilent(1);
    expect(await open()).toBe(afterRestart);
  });
});

describe('who has done the last step of the application', () => {
  const finish = async (mp: string, isVerified = false) => {
    await open();
    await app.openWizard(2);
    simulator.log.length = 0;
    await app.completeWizard({ mp, isVerified });
    return arrival();
  };
  const wasHandedIn = () => simulator.log.some(({ path }) => path === PATHS.settleAudit);

  test('and decorated a shop that was refused, comes to 开店进度, and is not judged again', async () => {
    expect(await finish(REFUSED)).toBe('opening, 开店进度');
    expect(wasHandedIn()).toBe(false);
    const openTask = jest.fn();
    await app.leaveStoreOpeningHub(openTask);
    expect(await arrival()).toBe('application 3');
    expect(openTask).not.toHaveBeenCalled();
    expect(tips()).toEqual(['入驻审核未通过，请先修改资质后再进入店铺']);
  });

  test('comes to the shop, though the platform still speaks of the face check', async () => {
    expect(await finish(ACCEPTED, true)).toBe('shop, 开店进度');
    expect((await getAccountInfo()).success).toBe(true);
    expect(tips()).toEqual([]);
  });

  test('leaves no trace with the next person, who logs in while a new login is on its way', async () => {
    await open();
    simulator.next({ path: PATHS.settleAudit, delay: 100 });
    const late = app.completeWizard({ mp: ACCEPTED, isVerified: true });
    await waitFor(() => expect(wasHandedIn()).toBe(true));
    await login(OWNER, 'abc123');
    await setOnboardingSettleMp(OWNER);
    await late;
    expect(await getOnboardingSettleMp()).toBe(OWNER);
  });

  test('with a login that has expired gets a new one', async () => {
    await open();
    await logIn(ACCEPTED);
    await setToken('expired long ago');
    await app.completeWizard({ mp: ACCEPTED, isVerified: true });
    expect(await arrival()).toBe('shop, 开店进度');
    expect((await getAccountInfo()).success).toBe(true);
  });

  test('goes on to their tasks, though the platform still speaks of the face check', async () => {
    await finish(ACCEPTED, true);
    await app.leaveStoreOpeningHub();
    expect(await arrival()).toBe('shop');
    app.reopenStoreOpeningHub();
    await app.leaveStoreOpeningHub();
    expect(await arrival()).toBe('shop');
    expect(tips()).toEqual([]);
  });

  test('has no shop before they decorate it, and comes into it then', async () => {
    await finish(WITHOUT_SHOP, true);
    expect(await arrival()).toBe('opening, 开店进度');
    await app.leaveStoreOpeningHub(undefined, 'goods');
    expect(tips()).toEqual(['请先完成店铺装修']);
    await app.leaveStoreOpeningHub(undefined, 'storeDecoration');
    expect(app.store.getState().where).toMatchObject({ flow: 'standaloneShopDecoration' });

    Object.assign(applicationOf(WITHOUT_SHOP), { stage: 5 });
    expect(await open()).toBe('opening, 开店进度');
    await app.leaveStoreOpeningHub();
    expect(await arrival()).toBe('login');
    expect(tips()).toHaveLength(2);
    await postMerchantSettleDecorateSave({ mp: WITHOUT_SHOP, shop_name: '晚来粥铺' });
    expect(await open()).toBe('shop');
  });

  test('gets on where every answer is slow', async () => {
    await finish(WITHOUT_SHOP, true);
    Object.assign(applicationOf(WITHOUT_SHOP), { stage: 5 });
    for (const path of [PATHS.settleInfo, PATHS.settleDecorateInfo, PATHS.accountInfo])
      simulator.next({ path, delay: 6000, times: 9 });
    jest.useFakeTimers();
    void open();
    await jest.advanceTimersByTimeAsync(6500);
    expect(app.store.getState().where.at).toBe('opening');
    void app.leaveStoreOpeningHub(undefined, 'settleMaterials');
    await jest.advanceTimersByTimeAsync(5500);
    expect(app.store.getState().where).toMatchObject({ flow: 'standaloneSettleMaterials' });
    void app.leaveStoreOpeningHub(undefined, 'storeDecoration');
    expect(app.store.getState().where).toMatchObject({ flow: 'standaloneShopDecoration' });
    expect(tips()).toEqual([]);
  });

  test('goes where they pressed last, though the answer to an earlier press is late', async () => {
    await finish(WITHOUT_SHOP, true);
    simulator.next({ path: PATHS.settleInfo, delay: 60 });
    const earlier = app.leaveStoreOpeningHub(undefined, 'settleMaterials');
    await app.leaveStoreOpeningHub(undefined, 'goods');
    await earlier;
    expect(tips()).toEqual(['请先完成店铺装修']);
    expect(await arrival()).toBe('opening, 开店进度');
    expect(app.store.getState().where).not.toHaveProperty('flow');
  });

  test('follows a link to the decoration, and hears that others need a shop', async () => {
    await finish(WITHOUT_SHOP, true);
    openMerchantSchemeUrl('qivmerchant://mine/printer');
    await waitFor(() => expect(tips()).toEqual(['请先完成店铺装修']));
    openMerchantSchemeUrl('qivmerchant://decoration');
    const decoration = { at: 'opening', flow: 'standaloneShopDecoration' };
    await waitFor(() => expect(app.store.getState().where).toMatchObject(decoration));
  });

  test('and was refused with a shop does not walk in a circle', async () => {
    await open();
    await logIn(REFUSED);
    await postMerchantSettleDecorateSave({ mp: REFUSED, shop_name: '大伟烧烤' });
    await getAccountInfo();
    await applyOnboardingDecorationChainCompleted();
    await app.completeWizard({ mp: REFUSED });
    expect(await arrival()).toBe('opening, 开店进度');
    await app.leaveStoreOpeningHub();
    expect(await arrival()).toBe('application 3');
    await app.closeWizard();
    expect(await arrival()).toBe('shop');
  });

  test('is led to the login where none comes by itself', async () => {
    await open();
    simulator.next({ path: PATHS.settleAudit, cut: true, times: 2 });
    await app.completeWizard({ mp: ACCEPTED, isVerified: true });
    expect(await arrival()).toBe('opening, 开店进度');
    await app.leaveStoreOpeningHub();
    expect(await arrival()).toBe('login');
    expect(tips()).toEqual(['请用申请时的手机号登录，继续开店']);
  });

  test('waits in 开店进度 while nobody tells whether they were accepted', async () => {
    await open();
    simulator.next({ path: PATHS.settleInfo, cut: true, times: 4 });
    await app.completeWizard({ mp: ACCEPTED });
    expect(await arrival()).toBe('opening, 开店进度');
    await app.leaveStoreOpeningHub();
    expect(await arrival()).toBe('opening, 开店进度');
    expect(tips()).toEqual(['暂时无法确认您的店铺，请稍后重试']);
    await app.leaveStoreOpeningHub();
    expect(await arrival()).toBe('application 4');
  });
});

describe('nobody stands in the tabs without a shop:', () => {
  test('who goes back from an application comes to the login, and later to the application', async () => {
    await open();
    await logIn('13800138011');
    await app.closeWizard();
    expect(await arrival()).toBe('login');
    expect(await open()).toBe('application 1');
  });

  test('who applies waits for no answer about a shop', async () => {
    for (const path of [PATHS.accountInfo, PATHS.settleDecorateInfo])
      simulator.next({ path, delay: 20_000 });
    await open();
    expect(await logIn('13800138011')).toBe('application 1');
  });

  test('the phone ended the app in the middle of a login', async () => {
    smsCodesOf(simulator).send('13800138011');
    await loginBySms('13800138011', '123456');
    expect(await open()).toBe('application 1');
  });

  test('an owner of whom no shop is stored waits for the account to name it', async () => {
    await login(OWNER, 'abc123');
    await setShopId('');
    simulator.next({ path: PATHS.accountInfo, cut: true });
    expect(await open()).toBe('unanswered');
    await app.lookAgain();
    expect(await arrival()).toBe('shop');
  });

  test('a settled applicant whose shop nobody named at first finds it at the next start', async () => {
    await login(OWNER, 'abc123');
    await setShopId('');
    await setOnboardingSettleMp('13800138015');
    const { settleDecorateInfo, settleOpenProgress, accountInfo } = PATHS;
    for (const path of [settleDecorateInfo, settleOpenProgress, accountInfo])
      simulator.next({ path, cut: true });
    expect(await open()).toBe('unanswered');
    const answer = { code: 0, data: { mp: OWNER } };
    simulator.next({ path: accountInfo, answer });
    expect(await open()).toBe('shop');
  });

  test('an account without a shop can apply for one', async () => {
    await login(OWNER, 'abc123');
    await setShopId('');
    simulator.next({ path: PATHS.accountInfo, answer: { code: 0, data: { mp: OWNER } } });
    expect(await open()).toBe('application 0');
  });

  test('a login that has expired leads to the next one', async () => {
    await login(OWNER, 'abc123');
    await setShopId('');
    await setToken('expired long ago');
    expect(await open()).toBe('login');
  });
});

test.each([
  ['with a task left', 'shop, 开店进度', { goods: true, settlement: true }],
  ['with no task left', 'shop', { goods: true, settlement: true, delivery: true }],
  ['who had enough of the tasks', 'shop', { onboardingHubDismissed: true }],
])('a new merchant %s comes to %j at the next start', async (_, place, progress) => {
  await login(OWNER, 'abc123');
  await applyOnboardingDecorationChainCompleted();
  await patchStoreOpeningProgress(progress);
  expect(await open()).toBe(place);
});

test('a logout that the phone has cut off goes on at the next start', async () => {
  await login(OWNER, 'abc123');
  await open();
  await acceptPushToken({ token: 'mi', brandType: 0 });
  simulator.next({ path: PATHS.pushDevice, delay: 60 });
  void app.logOut();
  await new Promise((resolve) => setTimeout(resolve, 20));
  expect(await getToken()).toBeTruthy();
  expect(await open()).toBe('login');
  expect(await getToken()).toBeUndefined();
  expect([...phonesOf(simulator).keys()]).toEqual([]);
});
