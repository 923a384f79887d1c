import { logInAs, useSimulator } from '../../../test/simulator';
import { storage } from '../../../test/storage';
import { postMerchantSettleDecorateInfo, rememberShopOf } from '../../net/currentShop';
import { PATHS } from '../../net/paths';
import { shopChanged } from '../../session/appEvents';
import { getOnboardingSettleMp, setOnboardingSettleMp } from '../../session/applicant';
import { getStoredPrinterBrandId } from '../../session/printerPreferences';
import {
  clearAuth,
  getAccountId,
  getCommercialId,
  getSchoolId,
  getShopId,
  getToken,
  setShopId,
} from '../../session/session';
import {
  applyOnboardingDecorationChainCompleted,
  getStoreOpeningProgress,
} from '../../session/storeOpeningProgress';
import { getAccountInfo, login, loginBySms } from './account';
import { sendMerchantPubCaptchaSms } from './smsCheckcodes';

const simulator = useSimulator();
const OWNER = '13800138000';

test('a login stores the session before anybody hears of it', async () => {
  let shopAtEvent: Promise<string | undefined> | undefined;
  const stopListening = shopChanged.listen(() => {
    shopAtEvent = getShopId();
  });
  expect(await login(OWNER, 'abc123')).toEqual({ success: true });
  stopListening();

  const [shopId] = simulator.world.accountOf(OWNER)?.shopIds ?? [];
  expect(await shopAtEvent).toBe(String(shopId));
  expect(await getToken()).toBeTruthy();
  expect(await getStoredPrinterBrandId()).toBe('2');
});

test.each([
  ['a login without a token', PATHS.signByPwd, { shop_id: 7 }, '登录失败'],
  ['a login without a shop', PATHS.signByPwd, { token: 't' }, '缺少店铺标识，无法登录'],
  [
    'a login to no real shop',
    PATHS.signByPwd,
    { token: 't', id: {}, shop_id: {} },
    '缺少店铺标识，无法登录',
  ],
  ['a login by code without a token', PATHS.signBySms, { shop_id: 7, token: ' ' }, '登录失败'],
])('%s fails and stores nothing', async (_, path, data, message) => {
  simulator.next({ path, answer: { code: 0, data } });
  const result = path === PATHS.signByPwd ? login(OWNER, 'x') : loginBySms(OWNER, '123456');
  expect(await result).toMatchObject({ success: false, message });
  expect([await getToken(), await getShopId()]).toEqual([undefined, undefined]);
});

test('an applicant logs in by code without a shop, and no shop is announced', async () => {
  const heard = jest.fn();
  const stopListening = shopChanged.listen(heard);
  simulator.next({
    path: PATHS.signBySms,
    answer: { code: 0, data: { access_token: 't', accountId: 5, shop_id: 0 } },
  });
  expect(await loginBySms(' 13800138010 ', ' 123456 ')).toEqual({ success: true });
  stopListening();

  expect([await getToken(), await getAccountId(), await getShopId()]).toEqual([
    't',
    '5',
    undefined,
  ]);
  expect(heard).not.toHaveBeenCalled();
});

test.each([
  ['by password', () => login(OWNER, 'abc123'), [undefined, '1068231']],
  // Whose login names no shop is an applicant.
  ['by code', () => loginBySms('13800138010', '123456'), ['13800138010', undefined]],
])(
  "a login %s takes over nothing of another person's application or shop",
  async (_, logIn, own) => {
    await setOnboardingSettleMp('13800138015');
    // The phone has lost the login of a merchant, and kept their shop.
    await setShopId('1068310');
    await sendMerchantPubCaptchaSms({ mp: '13800138010' });
    expect(await logIn()).toEqual({ success: true });
    expect([await getOnboardingSettleMp(), await getShopId()]).toEqual(own);
  },
);

test('who logs in after an applicant that never logged out finds nothing of them', async () => {
  await logInAs('13800138015');
  await setShopId('');
  await applyOnboardingDecorationChainCompleted();
  simulator.next({ path: PATHS.settleDecorateInfo, delay: 100 });
  const late = rememberShopOf(postMerchantSettleDecorateInfo('13800138015'));
  await sendMerchantPubCaptchaSms({ mp: '13800138010' });
  expect(await loginBySms('13800138010', '123456')).toEqual({ success: true });
  await late;
  expect(await getShopId()).toBeUndefined();
  expect((await getStoreOpeningProgress()).openingFlowCompletedAt).toBeUndefined();
});

const OTHER = '13800138001';

test.each([
  ['a newer login by password', () => login(OWNER, 'abc123'), '1068231'],
  ['a newer login by code', codeLogin, '1068231'],
  ['a logout', clearAuth, undefined],
])('a login answered after %s stores and announces nothing', async (_, overrule, shop) => {
  simulator.next({ path: PATHS.signByPwd, delay: 60 });
  const late = login(OTHER, 'abc123');
  await overrule();
  const token = await getToken();
  const heard = jest.fn();
  const stopListening = shopChanged.listen(heard);

  expect(await late).toMatchObject({ success: false });
  stopListening();
  expect([await getToken(), await getShopId()]).toEqual([token, shop]);
  expect(heard).not.toHaveBeenCalled();
});

async function codeLogin(): Promise<void> {
  await sendMerchantPubCaptchaSms({ mp: OWNER });
  simulator.next({
    path: PATHS.signBySms,
    answer: { code: 0, data: { token: 't', shop_id: 1068231 } },
  });
  await loginBySms(OWNER, '123456');
}

test.each([
  ['@qiv_shop_id', 'database or disk is full', '手机存储空间已满，请清理后重试'],
  ['@qiv_account_id', 'database is locked', '网络异常，请重试'],
])(
  'a login of which %s is not stored, as the %s, is not kept at all',
  async (refused, reason, message) => {
    const setItem = jest.spyOn(storage, 'setItem');
    setItem.mockImplementation(async (key) => {
      if (key === refused) throw new Error(reason);
    });
    expect(await login(OWNER, 'abc123')).toMatchObject({ success: false, message });
    setItem.mockRestore();
    expect([await getToken(), await getShopId()]).toEqual([undefined, undefined]);
  },
);

test('who asks for the account again does not wait for a question on a dead line', async () => {
  await logInAs(OWNER);
  simulator.next({ path: PATHS.accountInfo, delay: 300 });
  const clock = jest.spyOn(Date, 'now');
  const first = getAccountInfo();
  const shared = getAccountInfo();
  while (simulator.log.length === 0) await new Promise((resume) => setTimeout(resume, 1));
  clock.mockReturnValue(Date.now() + 2000);
  const later = getAccountInfo();
  expect(await Promise.race([first, shared, later.then(() => 'later')])).toBe('later');
  clock.mockRestore();
  expect(await first).toBe(await shared);
});

test('a logout while the account of a new login is looked up ends that login', async () => {
  simulator.next({ path: PATHS.accountInfo, delay: 60 });
  const late = login(OWNER, 'abc123');
  while (!(await getShopId())) await new Promise((resume) => setTimeout(resume, 1));
  await clearAuth();
  expect(await late).toMatchObject({ success: false });
  expect([await getToken(), await getShopId()]).toEqual([undefined, undefined]);
});

test.each([
  ['a shop switch', OWNER, () => setShopId('1068232'), '1068232'],
  ['a logout', OWNER, clearAuth, undefined],
  ['the logout of somebody without a shop', '13800138010', clearAuth, undefined],
])(
  'an account answer that comes after %s leaves the stored shop alone',
  async (_, mobile, change, shop) => {
    await logInAs(mobile);
    simulator.next({
      path: PATHS.accountInfo,
      delay: 20,
      answer: { code: 0, data: { id: 1068231, printer: { brand_id: 2 } } },
    });
    const late = getAccountInfo();
    while (simulator.log.length === 0) await new Promise((resume) => setTimeout(resume, 1));
    await change();

    await late;
    expect(await getShopId()).toBe(shop);
    expect(await getStoredPrinterBrandId()).toBe('');
  },
);

test.each([{}, { id: {}, school_id: [5], commercial_id: true, business_code: {} }])(
  'the account %j stores no id, and an id keeps its digits',
  async (junk) => {
    await logInAs(OWNER);
    const stored = () => Promise.all([getShopId(), getSchoolId(), getCommercialId()]);
    const before = await stored();
    simulator.next({ path: PATHS.accountInfo, answer: { code: 0, data: junk } });
    await getAccountInfo();
    expect(await stored()).toEqual(before);

    simulator.next({
      path: PATHS.accountInfo,
      text: '{"code":0,"data":{"id":1234567890123456789,"school_id":"9876543210987654321"}}',
    });
    await getAccountInfo();
    expect(await stored()).toEqual(['1234567890123456789', '9876543210987654321', before[2]]);
  },
);

test.each([null, {}, 'text'])(
  'the account answer %j leaves the printer as it was',
  async (data) => {
    await login(OWNER, 'abc123');
    simulator.next({ path: PATHS.accountInfo, answer: { code: 0, msg: 'ok', data } });
    expect(await getAccountInfo()).toEqual({ success: false, message: '加载失败，请重试' });
    expect(await getStoredPrinterBrandId()).toBe('2');
  },
);
