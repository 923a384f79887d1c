import BlobUtil from 'react-native-blob-util';
import { phonesOf } from '../../simulator/push/phones';
import { endAtOnce } from '../../test/endAtOnce';
import { logInAs, useSimulator } from '../../test/simulator';
import { login } from '../api/accounts/account';
import { acceptPushToken } from '../messaging/push/merchantPush';
import { PATHS } from '../net/paths';
import { backToLogin } from '../session/appEvents';
import { getOnboardingSettleMp, setOnboardingSettleMp } from '../session/applicant';
import { setPrivacyConsentAgreed } from '../session/consent';
import {
  getMerchantShellUnlocked,
  getToken,
  setMerchantShellUnlocked,
  setToken,
} from '../session/session';
import { patchStoreOpeningProgress } from '../session/storeOpeningProgress';
import { registerAlertPresenter } from '../ui/dialogs';
import { type AppModel, createAppModel } from './appModel';
import { flowOf } from './appState';
import { openMerchantSchemeUrl } from './merchantScheme';

const OWNER = '13800138000';
const AT_REVIEW = '13800138013';
const AT_FACE_CHECK = '13800138014';
const SETTLED = '13800138015';

const simulator = useSimulator();
let app: AppModel;
let stop: () => void;

beforeEach(() => {
  app = createAppModel();
});

afterEach(() => stop?.());

const flow = () => flowOf(app.store.getState());

/** Starts the app of a user who agreed long ago. */
async function startAgain(): Promise<void> {
  await setPrivacyConsentAgreed();
  stop = app.start();
  await until(() => flow() !== 'boot');
}

async function until(holds: () => boolean): Promise<void> {
  const end = Date.now() + 3000;
  while (!holds()) {
    if (Date.now() > end) throw new Error(`Still ${JSON.stringify(app.store.getState())}`);
    await new Promise((resolve) => setTimeout(resolve, 5));
  }
}

describe('a start', () => {
  test('touches no network before the user agrees, then leads to the login', async () => {
    const requests = jest.spyOn(globalThis, 'fetch');
    stop = app.start();
    await until(() => app.store.getState().privacyLoaded);
    expect(flow()).toBe('boot');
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

  test('resumes an unfinished application and locks the shell', async () => {
    await logInAs(OWNER);
    await setOnboardingSettleMp(AT_REVIEW);
    await setMerchantShellUnlocked(true);
    await startAgain();
    expect(flow()).toBe('resumedWizard');
    expect(app.store.getState().loggedInResume).toMatchObject({ mp: AT_REVIEW, stage: 3 });
    expect(await getMerchantShellUnlocked()).toBe(false);
  });

  test('lays the hub over the shell while opening tasks are left', async () => {
    await logInAs(OWNER);
    await patchStoreOpeningProgress({ openingFlowCompletedAt: 1, goods: true });
    await startAgain();
    expect(flow()).toBe('shell');
    await until(() => app.store.getState().hubOverlayVisible);
  });

  test('frees the screen when the login check is slow, and still applies what it finds', async () => {
    await logInAs(OWNER);
    await setOnboardingSettleMp(AT_REVIEW);
    simulator.next({ path: PATHS.settleInfo, delay: 60 });
    const giveBack = endAtOnce(15_000);
    await startAgain();
    giveBack();
    expect(flow()).toBe('shell');
    await until(() => flow() === 'resumedWizard');
  });
});

describe('a login', () => {
  beforeEach(startAgain);

  test.each([
    [OWNER, 'shell', false],
    [AT_FACE_CHECK, 'resumedWizard', false],
    [SETTLED, 'shell', true],
    ['12345', 'shell', false],
  ])('of %s opens the %s', async (phone, expected, hub) => {
    await app.logIn({ phone });
    expect(flow()).toBe(expected);
    expect(app.store.getState().hubOverlayVisible).toBe(hub);
  });

  test('with a settled but rejected application goes back to the review', async () => {
    simulator.next({
      path: PATHS.settleInfo,
      answer: { code: 0, data: { stage: 5, audit_status: 2 } },
    });
    await app.logIn({ phone: SETTLED });
    expect(app.store.getState().loggedInResume).toMatchObject({ mp: SETTLED, stage: 3 });
  });

  test.each([
    [1, 'resumedWizard'],
    [2, 'shell'],
  ])('of an applicant with %i lost answers opens the %s', async (times, expected) => {
    await setToken('given');
    simulator.next({ path: PATHS.settleInfo, cut: true, times });
    await app.logIn({ phone: AT_REVIEW });
    expect(flow()).toBe(expected);
    // It is asked again, at the next start at the latest.
    expect(await getOnboardingSettleMp()).toBe(AT_REVIEW);
    await until(() => flow() === 'resumedWizard');
  });

  test('does not wait long to hear of an application', async () => {
    simulator.next({ path: PATHS.settleInfo, delay: 100 });
    const giveBack = endAtOnce(5000);
    await app.logIn({ phone: AT_REVIEW });
    giveBack();
    expect(flow()).toBe('shell');
    expect(await getOnboardingSettleMp()).toBe(AT_REVIEW);
  });

  test("keeps an unfinished application for the next start, and never resumes somebody else's", async () => {
    await app.logIn({ phone: AT_REVIEW });
    expect(await getOnboardingSettleMp()).toBe(AT_REVIEW);

    await app.logIn({ phone: OWNER });
    expect(flow()).toBe('shell');
  });

  test('is not overtaken by the late answer to the one before', async () => {
    simulator.next({ path: PATHS.settleInfo, delay: 60 });
    const late = app.logIn({ phone: AT_REVIEW });
    await app.logIn({ phone: OWNER });
    await late;
    expect(flow()).toBe('shell');
    expect(await getOnboardingSettleMp()).toBeUndefined();
  });

  test('opens nothing once somebody else has begun to log in', async () => {
    simulator.next({ path: PATHS.settleInfo, delay: 60 });
    const late = app.logIn({ phone: AT_REVIEW });
    await login(OWNER, 'wrong1');
    await late;
    expect(flow()).toBe('login');
    expect(await getOnboardingSettleMp()).toBeUndefined();
  });
});

describe('leaving the store-opening hub', () => {
  beforeEach(startAgain);

  test('without an applicant unlocks the shell for good', async () => {
    void app.openWizard(2);
    await until(() => flow() === 'wizard');
    app.completeWizard({ mp: ' ' });
    expect(flow()).toBe('hub');
    await app.leaveStoreOpeningHub();
    expect(flow()).toBe('shell');
    expect(await getMerchantShellUnlocked()).toBe(true);
  });

  test('goes back into an unfinished application and says why', async () => {
    const tip = jest.fn();
    const unregister = registerAlertPresenter(tip);
    await app.logIn({ phone: AT_FACE_CHECK });
    app.completeWizard({ mp: AT_FACE_CHECK });
    const openTask = jest.fn();
    await app.leaveStoreOpeningHub(openTask);
    // Nobody is taken out of a form of the task.
    expect(openTask).not.toHaveBeenCalled();
    unregister();
    expect(flow()).toBe('resumedWizard');
    expect(tip.mock.lastCall[0].message).toBe('请先完成人脸认证后再进入店铺');
  });

  test('needs no second login of who was given one with their application', async () => {
    void app.openWizard(2);
    await until(() => flow() === 'wizard');
    await setToken('given');
    app.completeWizard({ mp: AT_FACE_CHECK });
    await app.leaveStoreOpeningHub();
    expect(flow()).toBe('resumedWizard');
  });

  test('does not reopen the shell after a logout', async () => {
    await app.logIn({ phone: SETTLED });
    simulator.next({ path: PATHS.settleInfo, delay: 60 });
    const leaving = app.leaveStoreOpeningHub();
    await app.logOut();
    await leaving;
    expect(flow()).toBe('login');
    expect(await getMerchantShellUnlocked()).toBe(false);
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
    expect(flow()).toBe('boot');
    backToLogin.emit();
    await until(() => flow() === 'login');
    await login(OWNER, 'abc123');
    await new Promise((resolve) => setTimeout(resolve, 100));
    expect(await getToken()).toBeTruthy();
  });

  test('comes with a new application, which hears nothing of the former shop', async () => {
    await app.openWizard(2);
    expect(flow()).toBe('wizard');
    expect(phones()).toEqual([]);
    expect(await getToken()).toBeUndefined();
  });
});

test('the store-opening hub makes way for a link that is followed', async () => {
  await startAgain();
  await app.logIn({ phone: SETTLED });
  expect(app.store.getState().hubOverlayVisible).toBe(true);
  openMerchantSchemeUrl('qivmerchant://mine/printer');
  expect(app.store.getState().hubOverlayVisible).toBe(false);
  expect(flow()).toBe('shell');
});
