import { waitFor } from '@testing-library/react-native';
import { smsCodesOf } from '../../../simulator/accounts/smsCodes';
import { allAnswered, useSimulator } from '../../../test/simulator';
import { useTips } from '../../../test/tips';
import { login } from '../../api/accounts/account';
import {
  buildMerchantSettleLoginResumeFromInfoResult,
  postMerchantSettleInfo,
} from '../../api/application/application';
import { failure } from '../../net/answer';
import { PATHS } from '../../net/paths';
import { getOnboardingSettleMp, setOnboardingSettleMp } from '../../session/applicant';
import { getToken } from '../../session/session';
import { getStoreOpeningProgress } from '../../session/storeOpeningProgress';
import { createWizard, type WizardInputs } from './wizard';

const simulator = useSimulator();
const tips = useTips();
const NEW = '13900139000';
const AT_STORE = '13800138011';
const AT_QUALIFICATIONS = '13800138012';
const AT_FACE_CHECK = '13800138014';
const STORE = {
  shop_name: '小满早餐铺',
  address: '东区',
  service_tel: AT_STORE,
  pic_list: '["https://a/1.png"]',
};

const onClose = jest.fn();
const onCompleteToStoreProgress = jest.fn();
let stop: (() => void) | undefined;

beforeEach(() => jest.clearAllMocks());
afterEach(() => stop?.());

function open(inputs: Partial<WizardInputs> = {}) {
  const wizard = createWizard({ onClose, onCompleteToStoreProgress, ...inputs });
  stop = wizard.start();
  const steps = () => wizard.steps.store.getState();
  return {
    ...wizard,
    stack: () => steps().map(({ page }) => page.name),
    way() {
      const top = steps().at(-1);
      if (!top) throw new Error('No step is open.');
      return top.way;
    },
  };
}

async function resume(mp: string) {
  const answer = await postMerchantSettleInfo(mp);
  return open({ loggedInResume: buildMerchantSettleLoginResumeFromInfoResult(mp, answer) });
}

const proved = (phone: string) => {
  smsCodesOf(simulator).send(phone);
  return { phone: ` ${phone} `, captcha: '123456' };
};

test('a step that was left is not saved any more, as when its photos are there late', async () => {
  const wizard = await resume(AT_STORE);
  const way = wizard.way();
  wizard.goBack();
  stop?.();
  const calls = simulator.log.length;
  expect(await wizard.save(way, STORE, 'qualification')).toBe(false);
  expect([simulator.log.length, wizard.stack()]).toEqual([calls, []]);
});

describe('who has proved their mobile', () => {
  test.each([
    ['for the first time', NEW, ['store']],
    ['half-way', AT_QUALIFICATIONS, ['store', 'qualification']],
    ['after a refusal', '13800138016', ['store', 'qualification', 'auditStatus']],
  ])('%s goes on where the application stands', async (_, mp, stack) => {
    const wizard = open();
    await wizard.apply(wizard.way(), proved(mp));
    expect(wizard.stack()).toEqual(stack);
    expect(wizard.store.getState()).toMatchObject({ settleMp: mp });
    await allAnswered();
    expect(await getOnboardingSettleMp()).toBe(mp);
    wizard.goBack();
    expect(wizard.stack()).toEqual(stack.length > 1 ? stack.slice(0, -1) : stack);
    expect(onClose).toHaveBeenCalledTimes(stack.length > 1 ? 0 : 1);
  });

  test('and was approved before comes to the hub', async () => {
    const wizard = open();
    await wizard.apply(wizard.way(), proved(AT_FACE_CHECK));
    await allAnswered();
    expect(onCompleteToStoreProgress.mock.calls).toEqual([[{ mp: AT_FACE_CHECK }]]);
    expect(await getStoreOpeningProgress()).toMatchObject({ storeDecoration: true });
    expect(await getToken()).toBeTruthy();
    expect(tips()).toEqual([]);
  });

  test('goes on, too, when the answer was lost, and not with a wrong code', async () => {
    const wizard = open();
    simulator.next({ path: PATHS.settleSave, lost: true });
    await wizard.apply(wizard.way(), proved(NEW));
    expect(wizard.stack()).toEqual(['store']);
    stop?.();

    const stranger = open();
    simulator.next({ path: PATHS.settleSave, cut: true });
    await stranger.apply(stranger.way(), { ...proved(AT_QUALIFICATIONS), captcha: '000000' });
    expect(stranger.stack()).toEqual(['entity']);
    expect(tips()).toEqual(['网络异常，请重试']);
  });

  test('and adds an invite code after the line was down, is invited', async () => {
    const wizard = open();
    simulator.next({ path: PATHS.settleSave, cut: true });
    simulator.next({ path: PATHS.settleInfo, cut: true });
    await wizard.apply(wizard.way(), proved(AT_STORE));
    expect(wizard.stack()).toEqual(['entity']);
    const invitation = { invite_code: 'XUEXIAO3', school_id: 3340 };
    await wizard.apply(wizard.way(), { ...proved(AT_STORE), ...invitation });
    expect(wizard.stack()).toEqual(['store']);
    const { data } = await postMerchantSettleInfo(AT_STORE);
    expect(data).toMatchObject(invitation);
  });

  test('and whose application nobody tells replaces it only on purpose', async () => {
    const wizard = open();
    simulator.next({ path: PATHS.settleInfo, answer: { flag: 0, msg: '系统繁忙' }, times: 2 });
    await wizard.apply(wizard.way(), proved(AT_QUALIFICATIONS));
    const saving = wizard.save(wizard.way(), STORE, 'qualification');
    expect(tips.titles()).toEqual(['系统繁忙']);
    await tips.press('取消');
    expect(await saving).toBe(false);
  });

  test('and is answered late leaves the login of the next person alone', async () => {
    const wizard = open();
    simulator.next({
      path: PATHS.settleSave,
      delay: 50,
      answer: { code: 0, data: { id: 7200, token: 'of the applicant' } },
    });
    const applying = wizard.apply(wizard.way(), proved(NEW));
    stop?.();
    await login('13800138001', 'abc123');
    const token = await getToken();
    await applying;
    expect(await getToken()).toBe(token);
  });

  test('hears why the application was not opened', async () => {
    const wizard = open();
    await wizard.apply(wizard.way(), { ...proved(NEW), captcha: '654321' });
    expect(wizard.stack()).toEqual(['entity']);
    expect(tips()).toEqual(['验证码错误，请重新输入']);
  });

  test('under another mobile than before begins with nothing of it', async () => {
    const wizard = open({
      loggedInResume: { mp: '13800138010', stage: 0, infoDraft: { id: 7101, shop_name: '旧' } },
    });
    await wizard.apply(wizard.way(), proved(NEW));
    const { settleInfoDraft, settleApplicationId } = wizard.store.getState();
    expect(settleInfoDraft).not.toHaveProperty('shop_name');
    expect(settleApplicationId).not.toBe(7101);
  });
});

describe('a saved step', () => {
  test('leads on once, however often it was pressed', async () => {
    const wizard = await resume(AT_STORE);
    const way = wizard.way();
    await Promise.all([
      wizard.save(way, STORE, 'qualification'),
      wizard.save(way, STORE, 'qualification'),
    ]);
    expect(wizard.stack()).toEqual(['store', 'qualification']);
    expect(wizard.store.getState().settleInfoDraft).toMatchObject({ shopName: '小满早餐铺' });
  });

  test('opens nothing over the page to which the applicant went back', async () => {
    const wizard = await resume(AT_QUALIFICATIONS);
    const way = wizard.way();
    simulator.next({ path: PATHS.settleSave, delay: 20 });
    const saving = wizard.save(way, {}, 'aiReview');
    wizard.goBack();
    await saving;
    expect(wizard.stack()).toEqual(['store']);
  });

  test.each([
    ['cut', { cut: true }, '网络异常，请重试'],
    ['refused', { answer: { code: 1, msg: '店名已被占用' } }, '店名已被占用'],
    ['refused without a word', { answer: { code: 1, msg: '' } }, '保存失败，请稍后重试'],
  ])('that is %s stays, and can be sent again', async (_, next, tip) => {
    const wizard = await resume(AT_STORE);
    simulator.next({ path: PATHS.settleSave, ...next });
    expect(await wizard.save(wizard.way(), STORE, 'qualification')).toBe(false);
    expect(wizard.stack()).toEqual(['store']);
    expect(tips()).toEqual([tip]);
    expect(await wizard.save(wizard.way(), STORE, 'qualification')).toBe(true);
  });
});

describe('the stored mobile, by which a restart finds the application,', () => {
  beforeEach(() => setOnboardingSettleMp(AT_FACE_CHECK));

  test('outlives a resumed application, which may not be through yet', async () => {
    const wizard = await resume(AT_FACE_CHECK);
    await allAnswered();
    expect(await getOnboardingSettleMp()).toBe(AT_FACE_CHECK);
    const way = wizard.way();
    wizard.finishRealname(way);
    wizard.finishRealname(way);
    await allAnswered();
    expect(await getOnboardingSettleMp()).toBe(AT_FACE_CHECK);
    expect(onCompleteToStoreProgress.mock.calls).toEqual([
      [{ mp: AT_FACE_CHECK, isVerified: true }],
    ]);
  });

  test('is forgotten by a new application', async () => {
    open();
    await allAnswered();
    expect(await getOnboardingSettleMp()).toBeUndefined();
  });
});

test('who has decorated the shop comes to the hub, once that was saved', async () => {
  const wizard = await resume('13800138016');
  await wizard.save(wizard.way(), {}, 'dec_step1');
  const way = wizard.way();
  simulator.next({ path: PATHS.settleSave, cut: true });
  await wizard.finishDecoration(way);
  expect(onCompleteToStoreProgress).not.toHaveBeenCalled();
  await wizard.finishDecoration(way);
  expect(onCompleteToStoreProgress).toHaveBeenCalledWith({ mp: '13800138016' });
  expect(await getStoreOpeningProgress()).toMatchObject({
    storeDecoration: true,
    onboardingHubDismissed: false,
  });
});

test('a step that was left without saving holds the same when the applicant returns', async () => {
  const wizard = await resume(AT_QUALIFICATIONS);
  const typed = { license_list: '[{"org_name":"小满"}]' };
  wizard.keepUnsaved('qualification', { license_list: 'saved already' });
  wizard.goBack();
  wizard.keepUnsaved('qualification', typed);
  await wizard.save(wizard.way(), STORE, 'qualification');
  expect(wizard.store.getState().settleInfoDraft).toMatchObject(typed);
});

test('a settled application is handed over at once', async () => {
  await resume('13800138015');
  await waitFor(() =>
    expect(onCompleteToStoreProgress).toHaveBeenCalledWith({ mp: '13800138015' }),
  );
});

test.each([
  ['取消', false],
  ['仍要保存', true],
])('what was never read is replaced only by the merchant: %s', async (answer, isSaved) => {
  const unread = failure('系统繁忙');
  const { way, save, stack } = open({
    loggedInResume: { mp: AT_STORE, stage: 1, infoDraft: null, unread },
  });
  const saving = save(way(), STORE, 'qualification');
  expect(tips.titles()).toEqual(['系统繁忙']);
  await tips.press(answer);
  expect(await saving).toBe(isSaved);
  expect(stack()).toEqual(isSaved ? ['store', 'qualification'] : ['store']);
});
