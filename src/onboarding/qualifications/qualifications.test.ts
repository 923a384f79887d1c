import { useSimulator } from '../../../test/simulator';
import { useTips } from '../../../test/tips';
import { PATHS } from '../../net/paths';
import { createQualifications, faultOf } from './qualifications';
import { hydrateQualCardsFromSettlePayload } from './savedQualifications';

const simulator = useSimulator();
const tips = useTips();
const readAs = (data: object) => ({ path: PATHS.idIdentify, answer: { flag: 1, data } });

function faultIn({ store, documents }: ReturnType<typeof createQualifications>) {
  const photos = Object.values(documents).map((document) => document.store.getState());
  return faultOf(store.getState(), photos);
}

/** The application as it comes back once these qualifications were saved. */
function saved({ payload }: ReturnType<typeof createQualifications>) {
  const { licenseList, foodLicenseList, certImgInfo } = payload();
  return {
    license_list: licenseList,
    food_license_list: foodLicenseList,
    cert_img_info: certImgInfo,
  };
}

test('four photos fill in the papers, which come back as they were saved', async () => {
  const model = createQualifications();
  expect(faultIn(model)).toBe('请上传营业执照、食品经营许可证与身份证正反面');
  await model.add('business', 'file:///1.jpg');
  await model.add('food', 'file:///2.jpg');
  await model.add('idFront', 'file:///3.jpg');
  await model.add('idBack', 'file:///4.jpg');
  expect(faultIn(model)).toBeUndefined();

  const { licenseList, foodLicenseList, certImgInfo } = model.payload();
  const url = expect.stringMatching(/^http/);
  expect(JSON.parse(licenseList)).toEqual([
    {
      ...{ license: url, is_long: 1, license_expire: '', license_status: '1' },
      ...{ food_license: '', is_food_long: -1, food_license_expire: '', food_license_status: '0' },
      ...{ org_name: '江城老陈家餐饮管理有限公司', credit_code: '92420111MA4KX7QW2E' },
      license_name: '陈国强',
    },
  ]);
  expect(JSON.parse(foodLicenseList)).toMatchObject([
    { food_license: url, is_food_long: 0, food_license_expire: '2028-06-30 00:00:00', license: '' },
  ]);
  expect(JSON.parse(certImgInfo)).toEqual({
    ...{ cert_front_img: url, cert_back_img: url, id_name: '陈国强' },
    ...{ id_num: '420111198606150038', id_begin_time: '2015-03-10', id_end_time: '2035-03-10' },
  });

  const again = createQualifications(saved(model));
  expect(again.store.getState()).toEqual(model.store.getState());
  expect(again.payload()).toEqual(model.payload());
  expect(faultIn(again)).toBeUndefined();
  expect(again.documents.idBack.store.getState().outcome).toBe('read');
});

test.each([
  ['2035-03-10', '2015-03-10'],
  ['2036-01-01', ''],
  ['长期', ''],
])('an identity card chosen to end on %s begins on "%s"', async (end, begin) => {
  const model = createQualifications();
  await model.add('idBack', 'file:///4.jpg');
  model.chooseEnd('idCard', '2030-01-01');
  model.chooseEnd('idCard', end);
  expect(JSON.parse(model.payload().certImgInfo)).toMatchObject({
    id_begin_time: begin,
    id_end_time: end,
  });
});

test('each side of an identity card says what it can know, and a chosen validity stays', async () => {
  const model = createQualifications();
  const { idFront, idBack } = model.documents;
  simulator.next({ ...readAs({ name: '陈国强', validTo: '1986-06-15' }), delay: 30 });
  const front = model.add('idFront', 'file:///3.jpg');
  const office = readAs({ name: '江城市公安局', validTo: '2015.03.10-2035.03.10' });
  simulator.next(office);
  await Promise.all([front, model.add('idBack', 'file:///4.jpg')]);
  const card = { holder: '陈国强', begin: '2015-03-10', end: '2035-03-10' };
  expect(model.store.getState().idCard).toMatchObject(card);

  model.chooseEnd('idCard', '2036-01-01');
  simulator.next(office);
  await idBack.read();
  await idFront.read();
  expect(model.store.getState().idCard).toMatchObject({ ...card, begin: '', end: '2036-01-01' });
  await model.add('idBack', 'file:///5.jpg');
  expect(model.store.getState().idCard.end).not.toBe('2036-01-01');
});

test('a new photo on which nothing can be read says nothing of the old one', async () => {
  const model = createQualifications();
  await model.add('food', 'file:///1.jpg');
  simulator.next(readAs({}));
  await model.add('food', 'file:///2.jpg');
  const { food } = model.store.getState();
  expect(food).toMatchObject({ holder: '', number: '', legalPerson: '', end: '2028-06-30' });
  expect(tips()).toEqual(['证件识别未成功，请手动填写并选择有效期（与店铺资质一致）']);

  model.write('food', { holder: '老陈家' });
  simulator.next({ path: PATHS.idIdentify, cut: true });
  await model.documents.food.read();
  expect(model.store.getState().food.holder).toBe('老陈家');
});

const PHOTO = 'https://img.example.com/1.png';

test.each([
  ['nothing', undefined, undefined],
  ['no licences', { license_list: '[]', cert_img_info: { cert_front_img: PHOTO } }, undefined],
  ['a photo that was never uploaded', { license_list: [{ license: 'file:///1' }] }, undefined],
  [
    'an identity card among the licences',
    {
      license_list: [
        { license: PHOTO, is_long: '0', license_expire: '2027-1-5 00:00:00' },
        { license: PHOTO, org_name: '陈国强', credit_code: '420' },
        { license: PHOTO, is_long: 1 },
      ],
    },
    { business: { end: '2027-01-05' }, idCard: { holder: '陈国强', number: '420', end: '长期' } },
  ],
  [
    'an identity card without end',
    {
      license_list: [{ license: PHOTO }],
      cert_img_info: { id_begin_time: '2015-03-10 00:00:00', id_end_time: '长期' },
    },
    { idCard: { begin: '2015-03-10', end: '长期' } },
  ],
  [
    'a validity in one text',
    { license_list: [{ license: PHOTO }], cert_img_info: { id_time: '2015.3.10-2035.3.10' } },
    { idCard: { begin: '2015-03-10', end: '2035-03-10' } },
  ],
])('an application with %s is read', (_, draft, fields) => {
  const found = hydrateQualCardsFromSettlePayload(draft)?.fields;
  if (fields) expect(found).toMatchObject(fields);
  else expect(found).toBeUndefined();
});
