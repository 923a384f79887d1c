import { useTips } from '../../../test/tips';
import * as album from '../../platform/album';
import * as permissions from '../../platform/permissions';
import { createQrPictures, openQrPictures } from './qrPictures';

jest.mock('../../platform/album', () => ({
  addToAlbum: jest.fn(),
  addToCameraAlbum: jest.fn(),
  downloadPicture: jest.fn(),
  removeDownload: jest.fn(),
  shareImageFile: jest.fn(),
}));
jest.mock('../../platform/permissions', () => ({
  androidApiLevel: jest.fn(),
  askPermission: jest.fn(),
  holdsPermission: jest.fn(),
  SCOPED_STORAGE_API_LEVEL: 29,
}));

const { addToAlbum, downloadPicture, shareImageFile } = jest.mocked(album);
const { androidApiLevel, askPermission, holdsPermission } = jest.mocked(permissions);
const tips = useTips();
const CODES = ['3', '4', '5'].map((table) => ({
  url: `https://codes.example/${table}.png`,
  label: `桌号${table}`,
}));

beforeEach(() => {
  jest.resetAllMocks();
  androidApiLevel.mockReturnValue(34);
  downloadPicture.mockResolvedValue({ path: '/cache/a.png', status: 200, size: 5000 });
});

test('who presses again gets the codes that are missing in the album, and no other twice', async () => {
  const { save } = createQrPictures(CODES, '桌贴1');
  downloadPicture.mockResolvedValueOnce({ path: '/cache/a.png', status: 502, size: 5000 });
  await save();
  await save();
  expect(tips()).toEqual([
    '已保存 2 张桌号二维码到相册，还有 1 张未保存，请再试一次',
    '已保存 1 张桌号二维码到相册',
  ]);
  expect(addToAlbum).toHaveBeenCalledTimes(3);
  expect(downloadPicture).toHaveBeenLastCalledWith(CODES[0]?.url, 'png');
});

test('who refuses the album on an older phone is asked once, not for every code', async () => {
  androidApiLevel.mockReturnValue(28);
  holdsPermission.mockResolvedValue(false);
  askPermission.mockResolvedValue('denied');
  await createQrPictures(CODES, '桌贴1').save();
  expect(askPermission).toHaveBeenCalledTimes(1);
  expect(tips()).toEqual(['保存失败，请检查相册权限后重试']);
});

test('who closes the codes while they are being saved, and opens them again, saves none twice', async () => {
  const saving = openQrPictures(CODES, '桌贴1').save();
  const again = openQrPictures([...CODES], '桌贴1');
  expect(again.store.getState().saving).toEqual({ done: 0, all: 3 });
  await again.save();
  await saving;
  expect(addToAlbum).toHaveBeenCalledTimes(3);
  expect(openQrPictures(CODES, '桌贴1').store.getState().saving).toBeUndefined();
});

test('a code is shared as a file that says which table it is for', async () => {
  const { share } = createQrPictures(CODES, '桌贴1');
  await share(1);
  expect(shareImageFile).toHaveBeenCalledWith('/cache/a.png', 'image/png', '桌号4');
  expect(tips()).toEqual([]);
});

test('a code that could not be shown is not shared until it can be', async () => {
  const { setFailed, share } = createQrPictures(CODES, '桌贴1');
  const url = CODES[0]?.url ?? '';
  setFailed(url, true);
  await share(0);
  expect(tips()).toEqual(['当前图片加载失败，无法分享']);
  expect(downloadPicture).not.toHaveBeenCalled();
  setFailed(url, false);
  await share(0);
  expect(shareImageFile).toHaveBeenCalledTimes(1);
});

test.each([
  ['an error page', { status: 404, size: 5000 }, '图片下载失败，请稍后重试'],
  ['next to nothing', { status: 200, size: 10 }, '下载的图片无效'],
])('%s is not shared as a picture', async (_, answer, reason) => {
  downloadPicture.mockResolvedValue({ path: '/cache/a.png', ...answer });
  const { store, share } = createQrPictures(CODES, '桌贴1');
  await share(0);
  expect(shareImageFile).not.toHaveBeenCalled();
  expect(tips()).toEqual([reason]);
  expect(store.getState().isSharing).toBe(false);
});
