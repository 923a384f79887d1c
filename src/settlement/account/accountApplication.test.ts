import {
  decideSettlementAccount,
  settlementAccountOf,
} from '../../../simulator/settlement/settlementAccount';
import { logInAs, useSimulator } from '../../../test/simulator';
import { storage } from '../../../test/storage';
import { useTips } from '../../../test/tips';
import { PATHS } from '../../net/paths';
import { shopChanged } from '../../session/appEvents';
import { clearAuth } from '../../session/session';
import { createAccountApplication } from './accountApplication';
import { currentApplication, forgetApplication } from './currentApplication';
import { countMissing, isKuaiqianFormComplete } from './formComplete';
import type { KuaiqianSettleForm } from './settleForm';

const simulator = useSimulator();
const tips = useTips();
const answer = (data: unknown) => ({ flag: 1, data });
const PHOTO = 'file:///storage/DCIM/1.jpg';

beforeEach(() => {
  return logInAs('13800138000');
});

afterEach(() => {
  jest.restoreAllMocks();
});

async function loaded(form: Partial<KuaiqianSettleForm> = {}) {
  const application = createAccountApplication();
  application.change(form);
  await application.load();
  return { ...application, form: () => application.store.getState().form };
}

/** What the seeded merchant still has to fill in. */
const REST = {
  email: 'chen@example.com',
  pay_account: '6222023202018865217',
  inDoorPhoto: 'https://img.example.com/inside.png',
  accOpen: 'https://img.example.com/proof.png',
  openWill: 'https://img.example.com/letter.png',
  agreeProtocol: true,
} satisfies Partial<KuaiqianSettleForm>;

test('what the platform knows is filled in, but no account number that may be a branch', async () => {
  const { form, store } = await loaded({ legalName: '陈小强' });
  expect(form()).toMatchObject({
    ...{ legalName: '陈小强', merchantName: '江城老陈家餐饮管理有限公司', pay_account: '' },
    ...{ bank_id: '102', bank_branch_name: '中国工商银行江城洪山支行', inDoorArea: '420111' },
    ...{ idCardExpireDate: '2035-03-10', mobile: '13800138000' },
    // Of these it knows nothing.
    ...{ storeOpenFrom: '09:00', storeOpenTo: '22:00' },
  });
  const { synced } = store.getState();
  expect([synced.has('merchantName'), synced.has('legalName')]).toEqual([true, false]);
});

test('no branch stands beside a bank to which it does not belong', async () => {
  const { form } = await loaded({ bank_id: '308' });
  expect(form()).toMatchObject({ bank_id: '308', bank_branch_id: '' });
});

test('a form that could not be filled in is filled in the next time, around what was typed', async () => {
  simulator.next({ path: PATHS.commercialInfoCenter, cut: true });
  const { form, change, load } = await loaded();
  expect(form().businessRegno).toBe('');
  change({ merchantName: '老陈家' });
  await load();
  expect(form()).toMatchObject({ merchantName: '老陈家', businessRegno: '92420111MA4KX7QW2E' });
});

describe('an identity card', () => {
  test('is read side by side; what was typed meanwhile stays', async () => {
    const { addPhoto, change, form } = await loaded({ legalName: '', idCardNumber: '旧' });
    simulator.next({ path: PATHS.idIdentify, delay: 40 });
    const front = addPhoto('idFront', PHOTO);
    await new Promise((resolve) => setTimeout(resolve, 20));
    change({ idCardName: '陈国强（改）' });
    await front;
    expect(form()).toMatchObject({
      idCardName: '陈国强（改）',
      idCardNumber: '420111198606150038',
    });

    const validTo = '2015年3月10日至2026年3月9日';
    simulator.next({ path: PATHS.idIdentify, answer: answer({ validTo }) });
    await addPhoto('idBack', PHOTO);
    expect(form()).toMatchObject({
      idCardBeginDate: '2015-03-10',
      idCardExpireDate: '2026-03-09',
    });
  });

  test('on which nothing can be read is said to be so', async () => {
    const { addPhoto, form } = await loaded();
    const before = form();
    simulator.next({ path: PATHS.idIdentify, answer: answer({}) });
    await addPhoto('idFront', PHOTO);
    expect(tips()).toEqual(['身份证识别未成功，请手动填写证件信息']);
    expect(form()).toEqual({
      ...before,
      idCardPerson: expect.stringMatching(/^http/),
      idCardPersonFssId: expect.any(String),
    });
  });
});

test('a signed paper counts once the payment firm knows it', async () => {
  const { addPhoto, form } = await loaded();
  const path = PATHS.kuaiqianFileUploadByUrl;
  simulator.next({ path, times: 2, answer: { flag: 0, msg: '文件过大' } });
  await addPhoto('openWill', PHOTO);
  expect([tips(), form().openWill]).toEqual([['文件过大'], '']);
  await addPhoto('openWill', PHOTO);
  expect(form().openWillFssId).toBe('KQ00000001');
});

test.each<[string, Partial<KuaiqianSettleForm>, number]>([
  ['all is there', {}, 0],
  ['nothing is agreed to', { agreeProtocol: false }, 1],
  ['a mobile is missing, and a name', { mobile: '', legalName: ' ' }, 2],
  ['a mobile is too short', { mobile: '1380013800' }, 1],
  ['no region is chosen', { bank_province_code: '', bank_city_code: '', bank_area_code: '' }, 1],
  ['a company gives no mobile to its bank', { pay_mp: '' }, 0],
  ['a company gives a wrong one', { pay_mp: '23800138000' }, 1],
  ['a company has no letter', { openWill: '' }, 1],
  ['a person has no authorisation', { isPublicAccount: false }, 1],
  ['a person has one', { isPublicAccount: false, personalSettleAuthFssId: 'KQ1' }, 0],
  ['a photo has no address but an id', { licensePic: '' }, 0],
])('what keeps the form from being sent when %s', async (_, fields, count) => {
  const { form } = await loaded(REST);
  expect(countMissing({ ...form(), ...fields })).toBe(count);
});

test('numbers may be written with blanks and dashes', async () => {
  const { change, form, submit } = await loaded(REST);
  change({ mobile: '+86 138 0013 8000', pay_mp: '138-0013-8000 ', pay_account: '6222 0202\n02' });
  expect(isKuaiqianFormComplete(form())).toBe(true);
  await submit(jest.fn());
  expect(settlementAccountOf(simulator.world.at()).application).toMatchObject({
    ...{ mobile: '13800138000', pay_mp: '13800138000', pay_account: '6222020202' },
  });
});

test('after a refusal the whole form is there again', async () => {
  const typed = {
    ...REST,
    bankAddress: '珞喻路 1 号',
    storeOpenFrom: '06:30',
    storeOpenTo: '14:00',
  };
  await (await loaded(typed)).submit(jest.fn());
  decideSettlementAccount(simulator.world, '照片模糊');
  const { agreeProtocol: _, ...kept } = typed;
  expect((await loaded()).form()).toMatchObject(kept);
});

test('an accepted application is told and never sent again, whatever the phone can store', async () => {
  const { submit, form } = await loaded({ ...REST, openWillFssId: 'KQ1', accOpenFssId: '7' });
  const onAccepted = jest.fn();
  simulator.next({ path: PATHS.bindKqCenterSubmit, answer: { flag: 0, msg: '银行卡号有误' } });
  const before = form();
  await submit(onAccepted);
  expect([tips(), form(), onAccepted.mock.calls]).toEqual([['银行卡号有误'], before, []]);

  jest.spyOn(storage, 'setItem').mockRejectedValue(new Error('disk full'));
  await submit(onAccepted);
  expect(tips().at(-1)).toBe('提交成功，请留意审核与签约通知');
  expect(onAccepted).toHaveBeenCalledTimes(1);
  expect(settlementAccountOf(simulator.world.at()).application).toMatchObject({
    ...{ settleAccType: 0, subjectType: 5, idType: 1, bank_id: 102, shop_id: 1068231 },
    ...{ accOpenFssId: 'KQ1', in_door: REST.inDoorPhoto, inDoorArea: 420111 },
  });
});

test('an application whose answer was lost is told as accepted', async () => {
  const { submit } = await loaded(REST);
  const onAccepted = jest.fn();
  simulator.next({ path: PATHS.bindKqCenterSubmit, lost: true });
  await submit(onAccepted);
  expect(tips()).toEqual(['提交成功，请留意审核与签约通知']);
  expect(onAccepted).toHaveBeenCalledTimes(1);
});

test.each([
  ['another shop', async () => shopChanged.emit()],
  ['a logout', clearAuth],
  ['an accepted application', async () => forgetApplication()],
])('after %s nobody finds what was typed before', async (_, happens) => {
  currentApplication().change({ idCardNumber: '420111198606150038' });
  expect(currentApplication().store.getState().form.idCardNumber).not.toBe('');
  await happens();
  expect(currentApplication().store.getState().form.idCardNumber).toBe('');
});
