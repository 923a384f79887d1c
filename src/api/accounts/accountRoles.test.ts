import { logInAs, useSimulator } from '../../../test/simulator';
import { PATHS } from '../../net/paths';
import { setOnboardingSettleMp } from '../../session/applicant';
import { getAccountRoles, getReduceCreateUiMode, resolveLoginMerchantMp } from './accountRoles';

const simulator = useSimulator();

test.each([
  [
    { business_code: ' 10005 ' },
    { isSaas: true, useShopPreferenceLayout: true, goodsManagerSource: '1' },
  ],
  [{ business_code: '10001' }, { isCampusCateringGoods: true, goodsManagerSource: '0' }],
  [
    { shop_detail: { business_code: '30001', grove_keeper: 1 } },
    { isGroveKeeper: true, isDormStore: false, goodsManagerSource: '2' },
  ],
  [
    { business_code: '30001', grove_keeper: '1', is_service_provider: '1' },
    { isGroveKeeper: true, goodsManagerSource: '1' },
  ],
  [
    { business_code: '30001', grove_keeper: ' 1' },
    { isGroveKeeper: false, isDormStore: true },
  ],
  [
    { business_code: '10006', delivery_type: 0 },
    { isSaasBigB: true, hideGoodsCreate: true },
  ],
  [
    { business_code: '10006', delivery_type: 0, is_service_provider: 1 },
    { hideGoodsCreate: false },
  ],
  [
    { business_code: '', shop_detail: { business_code: '10005' } },
    { businessCode: '', isSaas: false },
  ],
  [null, { businessCode: '', groveKeeper: '0', isCampusCateringGoods: true }],
])('%j makes the roles %j', (account, roles) => {
  expect(getAccountRoles(account)).toMatchObject(roles);
});

test('promotion forms are grouped for normal shops and dormitory stores only', () => {
  const modes = ['10001', '30001', '10005'].map((business_code) =>
    getReduceCreateUiMode(getAccountRoles({ business_code })),
  );
  expect(modes).toEqual(['grouped', 'grouped', 'detailed']);
});

test.each([
  [{ mp: '027-8754', service_tel: ' 13800138001 ' }, '13800138001'],
  [{ mp: '138001380001' }, '13800138010'],
])('the merchant of %j is known by %s', async (data, mobile) => {
  await logInAs('13800138000');
  await setOnboardingSettleMp('13800138010');
  simulator.next({ path: PATHS.accountInfo, answer: { code: 0, data } });
  expect((await resolveLoginMerchantMp()).data).toBe(mobile);
});

test('a mobile anywhere in the account serves when nothing else does', async () => {
  await logInAs('13800138000');
  const data = { weeks_no: [{ weeks: '1', open_setting: [{ deadline: 13800138002 }] }] };
  simulator.next({ path: PATHS.accountInfo, answer: { code: 0, data } });
  expect((await resolveLoginMerchantMp()).data).toBe('13800138002');
});
