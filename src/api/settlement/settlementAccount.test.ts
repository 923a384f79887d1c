import { logInAs, useSimulator } from '../../../test/simulator';
import { DOMAINS } from '../../net/domains';
import { PATHS } from '../../net/paths';
import { setCommercialId } from '../../session/session';
import { getDistrictTree } from '../regions/regions';
import { getBankBranchList } from './banks';
import { readCommercialInfo } from './commercialInfo';
import { bindKqCenterSubmit, kuaiqianExchangeImageUrlForFssId } from './settlementAccount';

const simulator = useSimulator();

test.each([
  ['of the account', undefined, '50218'],
  ['that is stored', '50231', '50231'],
])('an application is sent in both spellings, for the merchant %s', async (_, stored, id) => {
  await logInAs('13800138000');
  await setCommercialId(stored);
  await bindKqCenterSubmit({ headFssId: '7', bank_id: 102, email: undefined });
  expect(simulator.log.at(-1)?.data).toEqual({
    ...{ headFssId: '7', head_fss_id: '7', bank_id: 102, commercial_id: id },
    token: expect.any(String),
  });
});

test('without a merchant no application is sent', async () => {
  expect(await bindKqCenterSubmit({})).toMatchObject({ success: false, message: '请先登录' });
  expect(simulator.log).toEqual([]);
});

describe('a picture is registered with the payment firm', () => {
  const path = PATHS.kuaiqianFileUploadByUrl;
  const register = () => kuaiqianExchangeImageUrlForFssId('https://img.example.com/a.png?w=1&h=2');
  const asked = jest.spyOn(simulator, 'fetch');
  const hosts = () => asked.mock.calls.map(([{ url }]) => new URL(url).protocol);
  const configured = DOMAINS.payment;
  beforeEach(() => asked.mockClear());
  afterEach(() => {
    DOMAINS.payment = configured;
  });

  test('over a plain host only where one is configured, and only when the secure one fails', async () => {
    simulator.next({ path, cut: true });
    expect(await register()).toEqual({ success: true, data: 'KQ00000001' });
    expect(hosts()).toEqual(['https:', 'http:']);

    asked.mockClear();
    DOMAINS.payment = configured.replace('http:', 'https:');
    simulator.next({ path, answer: { flag: 0, msg: '文件过大' } });
    expect(await register()).toMatchObject({ success: false, message: '文件过大' });
    expect(hosts()).toEqual(['https:']);
  });

  test.each([
    [' KQ7 ', 'KQ7'],
    [{ data: { fss_id: 'KQ8' } }, 'KQ8'],
    [{ openWillFssId: 'KQ9', fssId: 'KQ1' }, 'KQ9'],
  ])('which answers its id as %j', async (data, fileId) => {
    simulator.next({ path, answer: { flag: 1, data } });
    expect(await register()).toMatchObject({ data: fileId });
  });
});

test('branches are looked for at one bank, and regions come with what lies in them', async () => {
  await logInAs('13800138000');
  expect(await getBankBranchList('102', '光谷')).toMatchObject({
    data: [{ bank_branch_name: '中国工商银行江城光谷支行' }],
  });
  const rows = [{ areaId: 1, name: '甲', cities: [{ code: '2', title: '乙', areas: [{}] }] }];
  simulator.next({ path: PATHS.distinctTree, answer: { flag: 1, data: JSON.stringify(rows) } });
  expect((await getDistrictTree()).data).toMatchObject([
    { id: '1', label: '甲', children: [{ id: '2', label: '乙', children: [{ label: '' }] }] },
  ]);
});

describe('the days of an identity card are found', () => {
  const begin = '2015-03-01';
  test.each([
    ['by themselves', { id_card_begin_date: '2015/3/1', idCardExpireDate: '长期' }, '长期'],
    ['as a range', { idValidPeriod: '2015.03.01-2026.03.01' }, '2026-03-01'],
    [
      'on the saved card',
      { cert_img_info: JSON.stringify([{ id_begin_time: begin, id_time: '2010.1.1-2026.3.1' }]) },
      '2026-03-01',
    ],
    [
      'past a card that cannot be read',
      { cert_img_info: '{', idValidity: `${begin}至长期` },
      '长期',
    ],
  ])('%s', (_, info, end) => {
    expect(readCommercialInfo(info)).toMatchObject({
      idCardBeginDate: begin,
      idCardExpireDate: end,
    });
  });
});
