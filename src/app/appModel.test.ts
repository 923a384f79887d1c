import BlobUtil from 'react-native-blob-util';
import { phonesOf } from '../../simulator/push/phones';
import { endAtOnce } from '../../test/endAtOnce';
import { allAnswered, logInAs, useSimulator } from '../../test/simulator';
import { storage } from '../../test/storage';
import { useTips } from '../../test/tips';
import { login } from '../api/accounts/account';
import { acceptPushToken } from '../messaging/push/merchantPush';
import { PATHS } from '../net/paths';
import { backToLogin } from '../session/appEvents';
import { getOnboardingSettleMp, setOnboardingSettleMp } from '../session/applicant';
import { setPrivacyConsentAgreed } from '../session/consent';
import { getToken, setShopId } from '../session/session';
import {
  getStoreOpeningProgress,
  patchStoreOpeningProgress,
} from '../session/storeOpeningProgress';
import { type AppModel, createAppModel } from './appModel';
import { openMerchantSchemeUrl } from './merchantScheme';

const OWNER = '13800138000';
const AT_REVIEW = '13800138013';
const AT_FACE_CHECK = '13800138014';
const SETTLED = '13800138015';

const simulator = useSimulator();
const tips = useTips();
let app: AppModel;
let stop: () => void;

beforeEach(() => {
  app = createAppModel();
});

afterEach(() => stop?.());

const where = () => app.store.getState().where;
const flow = () => where().at;
const hasHub = () => Boolean(Object(where()).hub);

/** Starts the app of a user who agreed long ago. */
async function startAgain(): Promise<void> {
  await setPrivacyConsentAgreed();
  stop = app.start();
  await until(() => flow() !== 'waiting');
}

async function until(holds: () => boolean): Promise<void> {
  const end = Date.now() + 20_000;
  while (!holds()) {
    if (Date.now() > end) throw new Error(`Still ${JSON.stringify(app.store.getState())}`);
    await new Promise((resolve) => setTimeout(resolve, 5));
  }
}

describe('a start', () => {
  test('touches no network before the user agrees, then leads to the login', async () => {
    const requests = jest.spyOn(globalThis, 'fetch');
    stop = app.start();
    await until(() => app.store.getState().consent === 'asked');
    expect(flow()).toBe('waiting');
    expect(requests).not.toHaveBeenCalled();

    await app.agreeToPrivacy();
    expect(requests).toHaveBeenCalled();
    expect(flow()).toBe('login');
  });

  test('removes the photos of a form that the phone has closed with the app', async () => {
    const photo = 'rn_image_picker_lib_temp_7f.jpg';
    jest.spyOn(BlobUtil.fs, 'ls').mockResolvedValueOnce([photo]);
    const unlink = jest.spyOn(BlobUtil.fs, 'unlink');
    await startAgain();
    expect(unlink).toHaveBeenCalledWith(`/cache/${photo}`);
  });

  test('leads into the shop also on a phone whose store is full', async () => {
    await logInAs(OWNER);
    await setOnboardingSettleMp(OWNER);
    const full = new Error('The store is full.');
    const writes = [
      jest.spyOn(storage, 'setItem').mockRejectedValue(full),
      jest.spyOn(storage, 'removeMany').mockRejectedValue(full),
    ];
    await app.agreeToPrivacy();
    for (const write of writes) write.mockRestore();
    expect(flow()).toBe('shop');
  });

  test('lays the hub over the shell while opening tasks are left', async () => {
    await logInAs(OWNER);
    await patchStoreOpeningProgress({ openingFlowCompletedAt: 1, goods: true });
    await startAgain();
    expect([flow(), hasHub()]).toEqual(['shop', true]);
  });

  test.each([
    ['takes nobody out of the tabs', OWNER, 1500, 'shop', 'shop'],
    ['leads on who waits for it', AT_REVIEW, 5000, 'unanswered', 'application'],
  ])('does not wait long for an answer, which %s', async (_, mobile, limit, at, later) => {
    await logInAs(mobile);
    await setOnboardingSettleMp(AT_REVIEW);
    simulator.next({ path: PATHS.settleInfo, delay: 500 });
    const giveBack = endAtOnce(limit);
    await startAgain();
    giveBack();
    expect(flow()).toBe(at);
    await allAnswered();
    await until(() => flow() === later);
    // On a slow line a second question would be answered too late, as well.
    expect(simulator.log.filter(({ path }) => path === PATHS.settleInfo)).toHaveLength(1);
    // It is asked for again at the next start.
    expect(await getOnboardingSettleMp()).toBe(AT_REVIEW);
    if (later === 'shop') {
      await tips.press('去完成');
      expect(flow()).toBe('application');
    }
  });
});

test('a late answer takes nobody out of the guide', async () => {
  await logInAs(AT_REVIEW);
  await setOnboardingSettleMp(AT_REVIEW);
  simulator.next({ path: PATHS.settleInfo, delay: 500 });
  const giveBack = endAtOnce(5000);
  await startAgain();
  giveBack();
  expect(flow()).toBe('unanswered');
  app.go({ at: 'guide' });
  await allAnswered();
  expect(flow()).toBe('guide');
});

describe('a login', () => {
  beforeEach(startAgain);

  test('with a settled but rejected application goes back to the review', async () => {
    simulator.next({
      path: PATHS.settleInfo,
      answer: { code: 0, data: { stage: 5, audit_status: 2 } },
    });
    await app.logIn({ phone: SETTLED });
    expect(Object(where()).resume).toMatchObject({ mp: SETTLED, stage: 3 });
  });

  test('with an account that is no mobile asks for no application', async () => {
    await logInAs(OWNER);
    await app.logIn({ phone: '12345' });
    expect(flow()).toBe('shop');
    expect(simulator.log).toEqual([]);
  });

  test('by code leads a new owner to 开店进度 on a slow line, too', async () => {
    await logInAs(SETTLED);
    simulator.next({ path: PATHS.settleInfo, delay: 60 });
    const giveBack = endAtOnce(1500);
    await app.logIn({ phone: SETTLED, smsCode: '123456' });
    giveBack();
    expect([flow(), hasHub()]).toEqual(['shop', true]);
  });

  test('takes nobody out of the guide that they opened meanwhile', async () => {
    await logInAs(AT_REVIEW);
    simulator.next({ path: PATHS.settleInfo, delay: 60 });
    const late = app.logIn({ phone: AT_REVIEW });
    app.go({ at: 'guide' });
    await late;
    expect(flow()).toBe('guide');
  });

  test('leads in also who has gone to another login page meanwhile', async () => {
    await logInAs(OWNER);
    simulator.next({ path: PATHS.settleInfo, delay: 60 });
    const late = app.logIn({ phone: OWNER });
    app.go({ at: 'sms' });
    await late;
    expect(flow()).toBe('shop');
  });

  test('is not overtaken by the late answer to the one before', async () => {
    await logInAs(OWNER);
    simulator.next({ path: PATHS.settleInfo, delay: 60 });
    const late = app.logIn({ phone: AT_REVIEW });
    await app.logIn({ phone: OWNER });
    await late;
    expect(flow()).toBe('shop');
    expect(await getOnboardingSettleMp()).toBeUndefined();
  });

  test.each([
    [PATHS.settleInfo, AT_REVIEW],
    [PATHS.accountInfo, OWNER],
  ])(
    'opens nothing once somebody else has begun to log in, when %s is late',
    async (path, phone) => {
      await logInAs(OWNER);
      await setShopId('');
      simulator.next({ path, delay: 60 });
      const late = app.logIn({ phone });
      await new Promise((resolve) => setTimeout(resolve, 20));
      await login(OWNER, 'wrong1');
      await late;
      expect(flow()).toBe('login');
    },
  );
});

describe('leaving the store-opening hub', () => {
  beforeEach(startAgain);

  test('goes back into an unfinished application and says why', async () => {
    await logInAs(AT_FACE_CHECK);
    await app.completeWizard({ mp: AT_FACE_CHECK });
    expect(hasHub()).toBe(true);
    const openTask = jest.fn();
    await app.leaveStoreOpeningHub(openTask);
    // Nobody is taken out of a form of the task.
    expect(openTask).not.toHaveBeenCalled();
    expect(flow()).toBe('application');
    expect(tips()).toEqual(['请先完成人脸认证后再进入店铺']);
    await app.closeWizard();
    expect(flow()).toBe('shop');
  });

  test('does not reopen the shop after a logout', async () => {
    await logInAs(SETTLED);
    await app.logIn({ phone: SETTLED });
    simulator.next({ path: PATHS.settleInfo, delay: 60 });
    const leaving = app.leaveStoreOpeningHub();
    await app.logOut();
    await leaving;
    expect(flow()).toBe('login');
  });
});

describe('the end of a login', () => {
  const phones = () => [...phonesOf(simulator).keys()];

  beforeEach(async () => {
    await logInAs(OWNER);
    await startAgain();
    await acceptPushToken({ token: 'mi', brandType: 0 });
    expect(phones()).toEqual(['mi']);
    simulator.next({ path: PATHS.pushDevice, delay: 60 });
  });

  test('asked for again while push messages are still being stopped, ends nobody else', async () => {
    backToLogin.emit();
    expect(flow()).toBe('waiting');
    backToLogin.emit();
    await until(() => flow() === 'login');
    await login(OWNER, 'abc123');
    await allAnswered();
    expect(await getToken()).toBeTruthy();
  });

  test('comes with a new application, which hears nothing of the former shop', async () => {
    await patchStoreOpeningProgress({ onboardingHubDismissed: true });
    await app.openWizard(2);
    expect(flow()).toBe('application');
    expect(phones()).toEqual([]);
    expect(await getToken()).toBeUndefined();
    expect(await getStoreOpeningProgress()).toMatchObject({ onboardingHubDismissed: false });
  });
});

test('the store-opening hub makes way for a link that is followed', async () => {
  await startAgain();
  await logInAs(SETTLED);
  await app.logIn({ phone: SETTLED });
  expect(hasHub()).toBe(true);
  openMerchantSchemeUrl('qivmerchant://mine/printer');
  expect(hasHub()).toBe(false);
  expect(flow()).toBe('shop');
});
