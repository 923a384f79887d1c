import BlobUtil, { type ReactNativeBlobUtilStat } from 'react-native-blob-util';
import { useSimulator } from '../../../test/simulator';
import { DOMAINS } from '../../net/domains';
import { uploadImage, uploadManagerCenterPic } from './uploadImage';

const simulator = useSimulator();
const path = DOMAINS.uploadImage.slice(DOMAINS.uploadImage.indexOf('/img/'));

test.each([
  ['a list', [{ url: 'u', fss_id: ' 12 ' }], { success: true, url: 'u', fssId: '12' }],
  ['a list of data', { data: [{ url: 'u' }] }, { success: true, url: 'u' }],
  ['an address', { url: 'u' }, { success: true, url: 'u' }],
  ['data that is no list', { data: { url: 'u' } }, { success: false, message: '图片上传失败' }],
  ['an empty address', [{ url: '' }], { success: false, message: '图片上传失败' }],
])('the image service answers with %s', async (_, answer, result) => {
  simulator.next({ path, answer });
  expect(await uploadImage('file:///a.jpg')).toEqual(result);
});

test.each([
  [{ text: '' }, '服务器返回空内容'],
  [{ cut: true }, '网络请求失败（图床上传），请检查网络后重试'],
])('an upload that ends with %j tells the user', async (ending, message) => {
  simulator.next({ path, ...ending });
  expect(await uploadImage('file:///a.jpg')).toMatchObject({ success: false, message });
});

test.each([
  [{ picUrl: ' u ' }, 200, { success: true, url: 'u' }],
  [{ flag: 1, data: 'u' }, 200, { success: true, url: 'u' }],
  [{ flag: 1, data: [{ file_url: 'u' }] }, 200, { success: true, url: 'u' }],
  [{ flag: 1, data: 1 }, 200, { success: false, message: '未返回图片地址' }],
  [{ flag: 0, msg: '文件过大' }, 200, { success: false, message: '文件过大' }],
  [{ url: 'login' }, 403, { success: false, message: '上传失败' }],
])("the managers' service answers %j with status %i", async (answer, status, result) => {
  const body = JSON.stringify(answer);
  jest.spyOn(globalThis, 'fetch').mockResolvedValueOnce(new Response(body, { status }));
  expect(await uploadManagerCenterPic('file:///a.jpg')).toEqual(result);
});

test('a large photo has the time that a weak line needs for it', async () => {
  jest
    .spyOn(BlobUtil.fs, 'stat')
    .mockResolvedValue({ size: 20_000_000 } as ReactNativeBlobUtilStat);
  jest.useFakeTimers();
  simulator.next({ path, delay: 240_000, answer: { url: 'u' } });
  const upload = uploadImage('file:///menu.jpg');
  await jest.advanceTimersByTimeAsync(250_000);
  jest.useRealTimers();
  expect(await upload).toEqual({ success: true, url: 'u' });
});

test('what arrived, or is on its way, is not sent again; what failed is', async () => {
  simulator.next({ path, cut: true });
  expect((await uploadImage('file:///a.jpg')).success).toBe(false);
  const [first, second] = [uploadImage('file:///a.jpg'), uploadImage('file:///a.jpg')];
  expect(await first).toBe(await second);
  expect(await uploadImage('file:///a.jpg')).toBe(await first);
  expect(simulator.log.filter((call) => call.path === path)).toHaveLength(2);
});
