import { useTips } from '../../../test/tips';
import { uploadImage } from '../../api/documents/uploadImage';
import { createStoreModel, phoneErrorOf } from './storeModel';

jest.mock('../../api/documents/uploadImage');

const tips = useTips();
const upload = jest.mocked(uploadImage);
const onNext = jest.fn(async () => {});
const STORE = {
  defaultName: ' 小满早餐铺 ',
  defaultAddress: '东区',
  defaultTel: '13900139000',
  defaultFacadeUris: ['https://a/1.png'],
  onNext,
};

beforeEach(() => jest.resetAllMocks());

test.each([
  ['', '请填写门店联系电话'],
  ['139', '请输入 11 位中国大陆手机号（当前 3 位）'],
  ['23900139000', '请输入有效的中国大陆手机号（1 开头的 11 位）'],
  ['13900139000', undefined],
])('of the phone "%s" the field says %p', (phone, error) => {
  expect(phoneErrorOf({ phone, isPhoneTouched: true })).toBe(error);
  expect(phoneErrorOf({ phone, isPhoneTouched: false })).toBeUndefined();
});

test.each([
  [{ defaultName: ' ' }, ['请填写门店名称']],
  [{ defaultAddress: '' }, ['请填写门店地址']],
  [{ defaultTel: '12' }, []],
  [{ defaultFacadeUris: [] }, ['请至少上传 1 张门头实景照']],
])('a store with %j is not saved', async (gap, told) => {
  await createStoreModel({ ...STORE, ...gap }).submit();
  expect(tips()).toEqual(told);
  expect(onNext).not.toHaveBeenCalled();
});

test('after a failed upload nothing is saved', async () => {
  upload.mockImplementation(async (uri) => ({ success: true, url: `https://b/${uri.at(-5)}.png` }));
  upload.mockResolvedValueOnce({ success: true, url: 'https://b/2.png' });
  upload.mockResolvedValueOnce({ success: false, message: '' });
  const store = createStoreModel(STORE);
  store.addPhotos(['file:///2.png', 'file:///3.png', 'file:///2.png']);
  await store.submit();
  expect(onNext).not.toHaveBeenCalled();

  await store.submit();
  expect(onNext).toHaveBeenCalledWith({
    name: '小满早餐铺',
    addr: '东区',
    tel: '13900139000',
    picList: '["https://a/1.png","https://b/2.png","https://b/3.png"]',
  });
});

test('five photos are enough', () => {
  const store = createStoreModel(STORE);
  store.addPhotos(['2', '3', '4', '5', '6']);
  expect(store.store.getState().photos).toHaveLength(5);
  store.removePhoto('3');
  expect(store.store.getState().photos).toEqual(['https://a/1.png', '2', '4', '5']);
});
