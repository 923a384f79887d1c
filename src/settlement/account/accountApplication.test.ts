import {
  decideSettlementAccount,
  settlementAccountOf,
} from '../../../simulator/settlement/settlementAccount';
import { logInAs, useSimulator } from '../../../test/simulator';
import { storage } from '../../../test/storage';
import { useTips } from '../../../test/tips';
import { DOMAINS } from '../../net/domains';
import { PATHS } from '../../net/paths';
import { shopChanged } from '../../session/appEvents';
import { clearAuth } from '../../session/session';
import { createAccountApplication } from './accountApplication';
import { currentApplication } from './currentApplication';
import type { KuaiqianSettleForm, PhotoName } from './settleForm';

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

type Photos = Partial<Record<PhotoName, string>>;

async function loaded(form: Partial<KuaiqianSettleForm> = {}, photos: Photos = {}) {
  const application = createAccountApplication();
  application.change(form);
  const show = (shown: Photos) => {
    for (const [name, url] of Object.entries(shown))
      application.photos[name as PhotoName].know(url);
  };
  show(photos);
  await application.load();
  const photo = (name: PhotoName) => application.photos[name].store.getState();
  return { ...application, show, photo, form: () => application.store.getState().form };
}

/** What the seeded merchant still has to fill in. */
const REST = {
  email: 'chen@example.com',
  pay_account: '6222023202018865217',
  agreeProtocol: true,
} satisfies Partial<KuaiqianSettleForm>;

const REST_PHOTOS = {
  inside: 'https://img.example.com/inside.png',
  accountProof: 'https://img.example.com/proof.png',
  openWill: 'https://img.example.com/letter.png',
} satisfies Photos;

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

test('who is paid to a personal account applies for one', async () => {
  simulator.next({ path: PATHS.commercialInfoCenter, answer: answer({ settleAccType: '1' }) });
  expect((await loaded()).form().isPublicAccount).toBe(false);
});

test('no branch stands beside a bank to which it does not belong', async () => {
  const { form } = await loaded({ bank_id: '308' });
  expect(form()).toMatchObject({ bank_id: '308', bank_branch_id: '' });
});

test.each([
  ['the information centre', PATHS.commercialInfoCenter, { businessRegno: '92420111MA4KX7QW2E' }],
  ['the bank account', PATHS.finance, { bank_id: '102' }],
  ['the account', PATHS.accountInfo, { mobile: '13800138000' }],
])('what %s did not tell is asked for again, around what was typed', async (_, path, part) => {
  simulator.next({ path, cut: true });
  const { store, form, change, load } = await loaded();
  expect(store.getState().failure?.kind).toBe('noAnswer');
  change({ merchantName: '老陈家', isPublicAccount: false });
  await load();
  expect(store.getState().failure).toBeUndefined();
  expect(form()).toMatchObject({ merchantName: '老陈家', isPublicAccount: false, ...part });
});

test('a late answer does not say to whom the account belongs once the merchant has', async () => {
  const path = PATHS.commercialInfoCenter;
  simulator.next({ path, cut: true });
  const { form, change, load } = await loaded();
  change({ isPublicAccount: true });
  simulator.next({ path, answer: answer({ settleAccType: '1' }) });
  await load();
  expect(form().isPublicAccount).toBe(true);
});

describe('an identity card', () => {
  test('is read side by side; what was typed meanwhile stays', async () => {
    const { photos, change, form } = await loaded({ legalName: '', idCardNumber: '旧' });
    simulator.next({ path: PATHS.idIdentify, delay: 40 });
    const front = photos.idFront.add(PHOTO);
    await new Promise((resolve) => setTimeout(resolve, 20));
    change({ idCardName: '陈国强（改）' });
    await front;
    expect(form()).toMatchObject({
      idCardName: '陈国强（改）',
      idCardNumber: '420111198606150038',
    });

    const validTo = '2015年3月10日至2026年3月9日';
    simulator.next({ path: PATHS.idIdentify, answer: answer({ validTo }) });
    await photos.idBack.add(PHOTO);
    expect(form()).toMatchObject({
      idCardBeginDate: '2015-03-10',
      idCardExpireDate: '2026-03-09',
    });
  });

  test("of somebody else leaves no name behind, but the owner's own stays", async () => {
    const { photos, change, form } = await loaded({ legalName: '' });
    change({ legalName: '' });
    for (const name of ['李梅', '陈国强']) {
      simulator.next({ path: PATHS.idIdentify, answer: answer({ name }) });
      await photos.idFront.add(PHOTO);
      expect(form()).toMatchObject({ idCardName: name, legalName: name });
    }
    change({ legalName: '陈小强' });
    await photos.idFront.add(PHOTO);
    expect(form().legalName).toBe('陈小强');
  });

  test("of somebody else gives nothing to the owner's own, which can't be read", async () => {
    const { photos, change, form } = await loaded({ legalName: '' });
    change({ legalName: '' });
    simulator.next({ path: PATHS.idIdentify, answer: answer({ name: '李梅', idNumber: '11' }) });
    await photos.idFront.add(PHOTO);
    change({ idCardNumber: '420111198606150038' });
    simulator.next({ path: PATHS.idIdentify, cut: true });
    await photos.idFront.add(PHOTO);
    expect(form()).toMatchObject({
      idCardName: '',
      legalName: '',
      idCardNumber: '420111198606150038',
    });
  });

  test('on which nothing can be read is said to be so', async () => {
    const { photos, photo, form } = await loaded();
    const before = form();
    simulator.next({ path: PATHS.idIdentify, answer: answer({}) });
    await photos.idFront.add(PHOTO);
    expect(tips()).toEqual(['身份证识别未成功，请手动填写证件信息']);
    expect(form()).toEqual(before);
    expect(photo('idFront').url).toMatch(/^http/);
  });
});

test('a signed paper counts once the payment firm knows it', async () => {
  const { photos, photo } = await loaded();
  const path = PATHS.kuaiqianFileUploadByUrl;
  simulator.next({ path, times: 2, answer: { flag: 0, msg: '文件过大' } });
  await photos.openWill.add(PHOTO);
  expect([tips(), photo('openWill').url]).toEqual([['文件过大'], '']);
  await photos.openWill.add(PHOTO);
  expect(photo('openWill').fileId).toBe('KQ00000001');
});

test.each<[string, Partial<KuaiqianSettleForm>, number, Photos?]>([
  ['all is there', {}, 0],
  ['nothing is agreed to', { agreeProtocol: false }, 1],
  ['a mobile is missing, and a name', { mobile: '', legalName: ' ' }, 2],
  ['a mobile is too short', { mobile: '1380013800' }, 1],
  ['no region is chosen', { bank_province_code: '', bank_city_code: '', bank_area_code: '' }, 1],
  ["the bank's city has no districts", { bank_area_code: '', bank_area_name: '' }, 0],
  ['a company gives no mobile to its bank', { pay_mp: '' }, 0],
  ['a company gives a wrong one', { pay_mp: '23800138000' }, 1],
  ['a card number is none', { pay_account: '六二二五8802' }, 1],
  ['a company has no letter', {}, 1, { openWill: '' }],
  ['a person has no authorisation', { isPublicAccount: false }, 1],
  ['a person has one', { isPublicAccount: false }, 0, { personalAuth: 'https://a/1.png' }],
])('what keeps the form from being sent when %s', async (_, fields, count, others = {}) => {
  const { change, countMissing, show } = await loaded(REST, REST_PHOTOS);
  change(fields);
  show(others);
  expect(countMissing()).toBe(count);
});

test('who chose a city with districts chooses one of them, too', async () => {
  const { bank, countMissing } = await loaded(REST, REST_PHOTOS);
  const district = { id: '420111', label: '洪山区' };
  const province = { id: '420000', label: '湖北省' };
  const city = { id: '420100', label: '江城市', children: [district] };
  bank.chooseRegion([province, city]);
  expect(countMissing()).toBe(1);
  bank.chooseRegion([province, city, district]);
  expect(countMissing()).toBe(0);
});

test('numbers may be written with blanks and dashes, and an address with Chinese signs', async () => {
  const { change, countMissing, submit } = await loaded(REST, REST_PHOTOS);
  change({ email: 'chen＠example。com' });
  change({ mobile: '+86 138 0013 8000', pay_mp: '138-0013-8000 ', pay_account: '6222 0202\n02' });
  expect(countMissing()).toBe(0);
  await submit();
  expect(settlementAccountOf(simulator.world.at()).application).toMatchObject({
    ...{ mobile: '13800138000', pay_mp: '13800138000', pay_account: '6222020202' },
    email: 'chen@example.com',
  });
});

test('after a refusal the whole form is there again', async () => {
  const typed = {
    ...REST,
    bankAddress: '珞喻路 1 号',
    storeOpenFrom: '06:30',
    storeOpenTo: '14:00',
  };
  await (await loaded(typed, REST_PHOTOS)).submit();
  decideSettlementAccount(simulator.world, '照片模糊');
  const { agreeProtocol: _, ...kept } = typed;
  const again = await loaded();
  expect(again.form()).toMatchObject(kept);
  expect(again.photo('inside').photo).toBe(REST_PHOTOS.inside);
});

test('an accepted application is told and never sent again, whatever the phone can store', async () => {
  const { store, submit, form, photos } = await loaded(REST, REST_PHOTOS);
  photos.openWill.know(REST_PHOTOS.openWill, 'KQ1');
  photos.accountProof.know(REST_PHOTOS.accountProof, '7');
  simulator.next({ path: PATHS.bindKqCenterSubmit, answer: { flag: 0, msg: '银行卡号有误' } });
  const before = form();
  await submit();
  expect([tips(), form(), store.getState().isAccepted]).toEqual([['银行卡号有误'], before, false]);

  jest.spyOn(storage, 'setItem').mockRejectedValue(new Error('disk full'));
  await submit();
  expect(tips().at(-1)).toBe('提交成功，请留意审核与签约通知');
  expect(store.getState().isAccepted).toBe(true);
  expect(settlementAccountOf(simulator.world.at()).application).toMatchObject({
    ...{ settleAccType: 0, subjectType: 5, idType: 1, bank_id: 102, shop_id: 1068231 },
    ...{ accOpenFssId: 'KQ1', in_door: REST_PHOTOS.inside, inDoorArea: 420111 },
  });
});

test('an application whose answer was lost is told as accepted', async () => {
  const { submit } = await loaded(REST, REST_PHOTOS);
  simulator.next({ path: PATHS.bindKqCenterSubmit, lost: true });
  await submit();
  expect(tips()).toEqual(['提交成功，请留意审核与签约通知']);
});

test('the application of another phone is not taken for this one', async () => {
  const [here, there] = [await loaded(REST, REST_PHOTOS), await loaded(REST, REST_PHOTOS)];
  await there.submit();
  simulator.next({ path: PATHS.bindKqCenterSubmit, cut: true });
  await here.submit();
  expect(tips().at(-1)).toContain('无法确认');
});

test('nor is one that names another card, although it came after a lost one of this phone', async () => {
  const { submit } = await loaded(REST, REST_PHOTOS);
  simulator.next({ path: PATHS.bindKqCenterSubmit, cut: true });
  await submit();
  const theirs = { state: 'reviewing', application: { pay_account: '6222020203' } };
  Object.assign(settlementAccountOf(simulator.world.at()), theirs);
  await submit();
  expect(tips().at(-1)).toBe('进件资料审核中，请勿重复提交');
});

test('who corrects an application that has arrived unheard is told to check it', async () => {
  const { change, submit } = await loaded(REST, REST_PHOTOS);
  simulator.next({ path: PATHS.bindKqCenterSubmit, lost: true });
  simulator.next({ path: PATHS.settleOpenProgress });
  simulator.next({ path: PATHS.settleOpenProgress, cut: true });
  await submit();
  change({ pay_account: '6222020203' });
  await submit();
  expect(tips().slice(1)).toEqual([
    '提交成功，请留意审核与签约通知',
    '上次已提交成功；如之后改过内容，请核对',
  ]);
});

test.each([
  ['another shop', async () => shopChanged.emit()],
  ['a logout', clearAuth],
  [
    'an accepted application',
    async () => currentApplication().store.setState({ isAccepted: true }),
  ],
])('after %s nobody finds what was typed before', async (_, happens) => {
  currentApplication().change({ idCardNumber: '420111198606150038' });
  expect(currentApplication().store.getState().form.idCardNumber).not.toBe('');
  await happens();
  expect(currentApplication().store.getState().form.idCardNumber).toBe('');
});

const uploads = DOMAINS.uploadImage.slice(DOMAINS.uploadImage.indexOf('/img/'));

test('what is seen is sent: a photo whose upload failed goes with the application', async () => {
  const { photos, photo, submit } = await loaded(REST, REST_PHOTOS);
  simulator.next({ path: uploads, cut: true, times: 2 });
  await photos.licence.add(PHOTO);
  expect(photo('licence')).toMatchObject({ photo: PHOTO, outcome: 'notUploaded' });
  await submit();
  expect(settlementAccountOf(simulator.world.at()).application).toBeUndefined();
  await submit();
  expect(settlementAccountOf(simulator.world.at()).application).toMatchObject({
    licensePic: photo('licence').url,
  });
  expect(photo('licence').url).toMatch(/^http/);
});

test('a photo that is refused is named, and what is optional goes without it', async () => {
  const { photos, submit } = await loaded(REST, REST_PHOTOS);
  const path = PATHS.kuaiqianFileUploadByUrl;
  simulator.next({ path, times: 4, answer: { flag: 0, msg: '文件过大' } });
  await photos.lease.add(PHOTO);
  await submit();
  expect(tips().at(-1)).toBe('租赁协议或产权证明：文件过大');
  photos.lease.show('');
  await submit();
  expect(settlementAccountOf(simulator.world.at()).application).not.toHaveProperty('addition');
});

test('a look at the company account takes no paper away, and only its own papers are sent', async () => {
  const { photos, change, countMissing, submit } = await loaded(REST, REST_PHOTOS);
  change({ isPublicAccount: false });
  await photos.personalAuth.add(PHOTO);
  change({ isPublicAccount: true });
  change({ isPublicAccount: false });
  expect(countMissing()).toBe(0);
  change({ isPublicAccount: true });
  await submit();
  const { application } = settlementAccountOf(simulator.world.at());
  expect(application).not.toHaveProperty('personalSettleAuth');
});

test('a card whose sides got there only with the application is read, and looked at before it is sent', async () => {
  const { photos, photo, form, submit } = await loaded(REST, REST_PHOTOS);
  simulator.next({ path: uploads, cut: true, times: 2 });
  await Promise.all([photos.idFront.add(PHOTO), photos.idBack.add('file:///other side.jpg')]);
  const card = { name: '李梅', idNumber: '420111199001010022', validTo: '2020.01.05-2040.01.05' };
  simulator.next({ path: PATHS.idIdentify, answer: answer(card), times: 2 });
  await submit();
  expect(tips().at(-1)).toBe('身份证人像页：证件照片已识别，请核对后再提交');
  expect(form()).toMatchObject({ idCardName: '李梅', idCardExpireDate: '2040-01-05' });
  await submit();
  expect(settlementAccountOf(simulator.world.at()).application).toMatchObject({
    ...{ idCardName: '李梅', idCardPerson: photo('idFront').url },
  });
});
