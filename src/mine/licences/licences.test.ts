import { decideLicences, licencesOf } from '../../../simulator/shops/licences';
import { logInAs, useSimulator } from '../../../test/simulator';
import { useTips } from '../../../test/tips';
import { shopAptitude } from '../../api/shop/aptitude';
import { DOMAINS } from '../../net/domains';
import { PATHS } from '../../net/paths';
import { leaveShop, shopChanged } from '../../session/appEvents';
import { fieldsOfRow, licenceRowsOf, rowWithFields } from './licenceRows';
import { createLicences } from './licences';

const simulator = useSimulator();
const tips = useTips();
const upload = DOMAINS.uploadImage.slice(DOMAINS.uploadImage.indexOf('/img/'));
const sent = (path: string) => simulator.log.filter((call) => call.path === path);

beforeEach(async () => {
  shopChanged.emit();
  await logInAs('13800138000');
});

async function opened() {
  const { data } = await shopAptitude();
  if (!data) throw new Error('There are no licences.');
  const licences = createLicences(data);
  const [business] = licences.store.getState().business;
  const [food] = licences.store.getState().food;
  if (!business || !food) throw new Error('A licence is missing.');
  return { ...licences, business, food };
}

test('a renewed licence is read once the merchant asks, and handed in with the others', async () => {
  const { business, food, submit } = await opened();
  await food.document.add('file:///2.jpg');
  expect(sent(PATHS.idIdentify)).toEqual([]);
  await food.document.read();
  business.store.setState({ end: '2030-01-05' });
  await submit(jest.fn());
  expect(tips()).toEqual(['上传成功']);
  const saved = licencesOf(simulator.world.at());
  expect(saved.business).toMatchObject([
    { is_long: 0, license_expire: '2030-01-05', license_expire_status: '1', is_food_long: -1 },
  ]);
  expect(saved.food).toMatchObject([
    {
      food_license: food.document.store.getState().url,
      ...{ org_name: '老陈家麻辣香锅', credit_code: 'JY24201110098231', license: '' },
      ...{ food_license_expire: '2028-06-30', is_food_long: 0, food_license_status: '1' },
    },
  ]);

  decideLicences(simulator.world, '照片模糊');
  expect((await shopAptitude()).data).toMatchObject({ audit_status: '2', objection: '照片模糊' });
});

test('nothing is handed in while the photo of a licence is on its way to be read', async () => {
  const { food, submit } = await opened();
  await food.document.add('file:///2.jpg');
  simulator.next({ path: upload, delay: 30 });
  const reading = food.document.read();
  await submit(jest.fn());
  expect(tips()).toEqual(['请等待证件识别完成']);
  await reading;
  await submit(jest.fn());
  expect(licencesOf(simulator.world.at()).food).toMatchObject([
    { credit_code: 'JY24201110098231' },
  ]);
});

test('an empty card takes the place of the last licence, and wants its photo and validity', async () => {
  const { business, store, remove, submit } = await opened();
  remove(business);
  const [empty, ...others] = store.getState().business;
  expect(others).toEqual([]);
  await submit(jest.fn());
  await empty?.document.add('file:///1.jpg');
  await submit(jest.fn());
  expect(tips()).toEqual(['请上传营业执照', '请选择营业执照有效期']);
});

test('a reading goes to its own licence, also when another one was removed meanwhile', async () => {
  const { data } = await shopAptitude();
  const row = data?.food_license_list?.[0];
  const { store, remove } = createLicences({ ...data, food_license_list: [row, row, row] });
  const [first, second, third] = store.getState().food;
  simulator.next({ path: PATHS.idIdentify, delay: 50, answer: { flag: 1, data: { id: '新' } } });
  await second?.document.add('file:///2.jpg');
  const reading = second?.document.read();
  if (first) remove(first);
  await reading;
  expect(store.getState().food).toEqual([second, third]);
  expect([second, third].map((each) => each?.store.getState().number)).toEqual([
    '新',
    'JY24201110082317',
  ]);
});

test.each([
  ['in the record', {}],
  ['beside it', { flag: 1, data: { audit_status: 1, license_pending_list: { audit_status: 0 } } }],
])('licences whose answer was lost are told as handed in where they wait %s', async (_, found) => {
  const { food, submit } = await opened();
  await food.document.add('file:///2.jpg');
  simulator.next({ path: PATHS.addShopAptitude, lost: true });
  // What stands there is read twice before they are sent.
  simulator.next({ path: PATHS.shopAptitude, times: 2 });
  simulator.next({
    path: PATHS.shopAptitude,
    times: 2,
    ...('data' in found && { answer: found }),
  });
  await submit(jest.fn());
  expect(tips()).toEqual(['上传成功']);
  expect(licencesOf(simulator.world.at()).audit_status).toBe(0);
});

test('those that another phone has handed in meanwhile are not taken for these', async () => {
  const [here, there] = [await opened(), await opened()];
  there.business.store.setState({ holder: '甲' });
  await there.submit(jest.fn());
  here.food.store.setState({ holder: '乙' });
  simulator.next({ path: PATHS.addShopAptitude, cut: true });
  await here.submit(jest.fn());
  expect(tips()).toEqual(['上传成功', expect.stringContaining('无法确认')]);
});

test('nor are those that came after lost ones of this phone', async () => {
  const { food, submit } = await opened();
  food.store.setState({ holder: '乙' });
  simulator.next({ path: PATHS.addShopAptitude, cut: true });
  await submit(jest.fn());
  licencesOf(simulator.world.at()).audit_status = 0;
  await submit(jest.fn());
  expect(tips()).toEqual([expect.stringContaining('无法确认'), '上传成功']);
  expect(licencesOf(simulator.world.at()).food).toMatchObject([{ org_name: '乙' }]);
});

test('a licence that another phone has renewed meanwhile stays', async () => {
  const { food, submit } = await opened();
  const stored = licencesOf(simulator.world.at());
  Object.assign(stored.business[0] ?? {}, { credit_code: '92420111MA4NEW0001' });
  food.store.setState({ number: ' JY2420 1110098231\n' });
  await submit(jest.fn());
  expect(stored).toMatchObject({
    business: [{ credit_code: '92420111MA4NEW0001' }],
    food: [{ credit_code: 'JY24201110098231' }],
  });
});

test('nobody puts back the photo of a licence that another phone has just renewed', async () => {
  const [here, there] = [await opened(), await opened()];
  await there.business.document.add('file:///2.jpg');
  await there.submit(jest.fn());
  const renewed = structuredClone(licencesOf(simulator.world.at()).business);
  here.business.store.setState({ holder: '甲' });
  await here.submit(jest.fn());
  expect(tips()).toEqual(['上传成功', '营业证件刚在别处改过，请返回后重新打开核对']);
  expect(licencesOf(simulator.world.at()).business).toEqual(renewed);
});

test('no licence is saved for a shop that the merchant goes to meanwhile', async () => {
  const { food, submit } = await opened();
  food.document.show('file:///2.jpg');
  simulator.next({ path: upload, delay: 30 });
  const submission = submit(jest.fn());
  await new Promise((resolve) => setTimeout(resolve, 10));
  leaveShop();
  await submission;
  expect(sent(PATHS.addShopAptitude)).toEqual([]);
});

test.each([
  [{ license: 'u', license_expire: '2027-01-05' }, { license: 'u', is_long: 0 }, '2027-01-05'],
  [{ license: 'u', is_long: '1' }, { license: 'u', is_long: 1 }, '长期'],
  [{ license: 'u' }, { license: 'u', is_long: -1 }, ''],
  [{ license: '', license_expire: '2027-01-05' }, { license: '', is_long: -1 }, ''],
  [
    { license_list: [{ isLong: '0', license_expire: '2027-01-05 00:00:00' }], license: 'u' },
    { license: '', is_long: 0 },
    '2027-01-05',
  ],
])('the licence of a record with %j is read', (record, row, end) => {
  const [found] = licenceRowsOf(record, 'business');
  if (!found) throw new Error('There is no licence.');
  expect(found).toMatchObject(row);
  expect(fieldsOfRow(found, 'business').end).toBe(end);
  const again = rowWithFields(found, 'business', fieldsOfRow(found, 'business'), found.license);
  expect(again.is_long).toBe(found.is_long);
});

test('who goes on elsewhere hears no more of a photo, but how the submission ended', async () => {
  const { food, submit, leave } = await opened();
  simulator.next({ path: PATHS.idIdentify, delay: 30, answer: { flag: 1, data: {} } });
  await food.document.add('file:///1.jpg');
  const reading = food.document.read();
  await new Promise((resolve) => setTimeout(resolve, 15));
  leave();
  await reading;
  expect(tips()).toEqual([]);

  food.document.show('file:///2.jpg');
  simulator.next({ path: upload, delay: 30 });
  const submission = submit(jest.fn());
  leave();
  await submission;
  expect(tips()).toEqual(['上传成功']);
});
