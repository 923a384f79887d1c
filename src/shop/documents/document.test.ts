import { useSimulator } from '../../../test/simulator';
import { useTips } from '../../../test/tips';
import { type DocumentFields, NO_FIELDS } from '../../api/documents/documentFields';
import { DOMAINS } from '../../net/domains';
import { PATHS } from '../../net/paths';
import { shopChanged } from '../../session/appEvents';
import { createDocument } from './document';

const simulator = useSimulator();
const tips = useTips();
const upload = DOMAINS.uploadImage.slice(DOMAINS.uploadImage.indexOf('/img/'));
const sent = (path: string) => simulator.log.filter((call) => call.path === path);

function licence(options: { isReadWhenAsked?: boolean } = {}) {
  const form: DocumentFields = { ...NO_FIELDS };
  const document = createDocument({
    kind: 'business',
    fields: () => ({ ...form }),
    onRead: (fields) => Object.assign(form, fields),
    ...options,
  });
  return { ...document, form, state: document.store.getState };
}

test('a photo is uploaded once, however often it is read', async () => {
  const { add, read, form, state } = licence();
  await add('file:///licence.jpg');
  await Promise.all([read(), read()]);
  expect([sent(upload).length, sent(PATHS.idIdentify).length]).toEqual([1, 2]);
  expect(state()).toMatchObject({ photo: 'file:///licence.jpg', outcome: 'read' });
  expect(form).toMatchObject({ number: '92420111MA4KX7QW2E', end: '长期' });
});

test.each([
  ['upload', upload],
  ['reading', PATHS.idIdentify],
])('an older photo whose %s ends late changes nothing', async (_, path) => {
  const { add, form, state } = licence();
  simulator.next({ path, delay: 60 });
  const older = add('file:///older.jpg');
  await new Promise((resolve) => setTimeout(resolve, 30));
  await add('file:///newer.jpg');
  const newest = { ...state() };
  form.holder = '改过的名称';
  await older;
  expect(state()).toEqual(newest);
  expect(newest).toMatchObject({ photo: 'file:///newer.jpg', outcome: 'read' });
  expect(form.holder).toBe('改过的名称');
});

test('a photo that another one replaced before it was read holds up no form', async () => {
  const document = licence({ isReadWhenAsked: true });
  simulator.next({ path: upload, delay: 60 });
  await document.add('file:///older.jpg');
  const reading = document.read();
  await new Promise((resolve) => setTimeout(resolve, 30));
  await document.add('file:///newer.jpg');
  expect(await document.upload()).toMatchObject({ success: true });
  await reading;
});

test('what is typed while the photo is read stays', async () => {
  const { add, form } = licence();
  simulator.next({ path: PATHS.idIdentify, delay: 60 });
  const reading = add('file:///licence.jpg');
  await new Promise((resolve) => setTimeout(resolve, 30));
  form.holder = '老陈家';
  await reading;
  expect(form).toMatchObject({ holder: '老陈家', legalPerson: '陈国强' });
});

test('where the merchant asks for a reading, what they type from then on stays', async () => {
  const { add, read, form } = licence({ isReadWhenAsked: true });
  await add('file:///licence.jpg');
  Object.assign(form, { holder: '老陈', legalPerson: '老陈' });
  simulator.next({ path: upload, delay: 60 });
  const reading = read();
  form.holder = '老陈家';
  await reading;
  expect(form).toMatchObject({ holder: '老陈家', legalPerson: '陈国强' });
});

test('nothing is read for a shop that was left', async () => {
  const { add, form } = licence();
  simulator.next({ path: upload, delay: 30 });
  const adding = add('file:///licence.jpg');
  shopChanged.emit();
  await adding;
  expect(sent(PATHS.idIdentify)).toEqual([]);
  expect(form).toEqual(NO_FIELDS);
});

test('a failure is told, and the next try begins where it is needed', async () => {
  const { add, read, state } = licence();
  simulator.next({ path: upload, cut: true });
  await add('file:///licence.jpg');
  expect(state().outcome).toBe('notUploaded');
  simulator.next({ path: PATHS.idIdentify, answer: { flag: 1, data: {} } });
  await read();
  expect(state().outcome).toBe('notRead');
  await read();
  expect(state().outcome).toBe('read');
  expect(sent(upload)).toHaveLength(2);
  expect(tips()).toEqual(['网络请求失败（图床上传），请检查网络后重试', '识别失败，请手动填写']);
});

test('a reading without an answer is tried once more as the form is sent; then the merchant types', async () => {
  const { add, form, state, ...document } = licence();
  simulator.next({ path: PATHS.idIdentify, cut: true });
  await add('file:///licence.jpg');
  expect(await document.upload()).toMatchObject({ message: '证件照片已识别，请核对后再提交' });
  expect(form.number).toBe('92420111MA4KX7QW2E');

  simulator.next({ path: PATHS.idIdentify, cut: true, times: 2 });
  await add('file:///other.jpg');
  expect(await document.upload()).toMatchObject({ message: '识别失败，请手动填写' });
  expect(await document.upload()).toMatchObject({ success: true });
});

test('a photo that gets there only as the form is sent is read first, around what was typed', async () => {
  const { add, form, state, ...document } = licence();
  simulator.next({ path: upload, cut: true });
  await add('file:///licence.jpg');
  form.holder = '老陈家';
  const [first, second] = [await document.upload(), await document.upload()];
  expect(first).toMatchObject({ success: false, message: '证件照片已识别，请核对后再提交' });
  expect(form).toMatchObject({ holder: '老陈家', number: '92420111MA4KX7QW2E' });
  expect(second).toMatchObject({ success: true, data: { url: state().url } });
});
