import * as album from '../../platform/album';
import * as permissions from '../../platform/permissions';
import { showTip } from '../dialogs';
import { saveRemoteImageToPhotoAlbum } from './savePicture';

jest.mock('../../platform/album', () => ({
  addToAlbum: jest.fn(),
  addToCameraAlbum: jest.fn(),
  downloadPicture: jest.fn(),
  removeDownload: jest.fn(),
}));
jest.mock('../../platform/permissions');
jest.mock('../dialogs');

const { addToAlbum, addToCameraAlbum, downloadPicture, removeDownload } = jest.mocked(album);
const { androidApiLevel, askPermission, holdsPermission } = jest.mocked(permissions);

const POSTER = 'https://pictures.example/poster.PNG?v=2';

beforeEach(() => {
  jest.resetAllMocks();
  jest.useFakeTimers({ now: 1_800_000_000_000 });
  androidApiLevel.mockReturnValue(34);
  downloadPicture.mockResolvedValue({ path: '/cache/a.png', status: 200, size: 5000 });
});

async function save(...input: Parameters<typeof saveRemoteImageToPhotoAlbum>) {
  const saving = saveRemoteImageToPhotoAlbum(...input);
  await jest.runAllTimersAsync();
  return saving;
}

test('puts the picture into the album under a name of its own and removes the download', async () => {
  expect(await save(POSTER)).toBe(true);
  expect(addToAlbum).toHaveBeenCalledWith(
    '/cache/a.png',
    'qiv_merchant_1800000000000.png',
    'image/png',
  );
  expect(removeDownload).toHaveBeenCalledWith('/cache/a.png');
  expect(askPermission).not.toHaveBeenCalled();
  expect(jest.mocked(showTip).mock.calls).toEqual([['提示', '已保存到相册']]);
});

test.each([
  { what: 'an error page', status: 404, size: 5000 },
  { what: 'a redirect that leads nowhere', status: 302, size: 5000 },
  { what: 'next to nothing', status: 200, size: 10 },
])('does not save $what as a picture', async ({ status, size }) => {
  downloadPicture.mockResolvedValue({ path: '/cache/a.png', status, size });
  expect(await save(POSTER)).toBe(false);
  expect(addToAlbum).not.toHaveBeenCalled();
  expect(removeDownload).toHaveBeenCalledWith('/cache/a.png');
  expect(showTip).toHaveBeenCalledWith('提示', '保存失败，请检查相册权限或稍后重试');
});

test('tries more often after the permission was just granted, and the other way in once', async () => {
  androidApiLevel.mockReturnValue(28);
  holdsPermission.mockResolvedValue(false);
  askPermission.mockResolvedValue('granted');
  addToAlbum.mockRejectedValue(new Error('not yet'));
  addToCameraAlbum.mockRejectedValue(new Error('not yet'));

  expect(await save(POSTER)).toBe(false);
  expect(addToAlbum).toHaveBeenCalledTimes(4);
  expect(addToCameraAlbum).toHaveBeenCalledTimes(1);
  expect(showTip).toHaveBeenCalledTimes(1);
});

test('says where to allow it when the permission is refused', async () => {
  androidApiLevel.mockReturnValue(28);
  holdsPermission.mockResolvedValue(false);
  askPermission.mockResolvedValue('denied');
  expect(await save(POSTER)).toBe(false);
  expect(downloadPicture).not.toHaveBeenCalled();
  expect(showTip).toHaveBeenCalledWith('提示', '请在系统设置中允许保存到相册');
});

test('leaves out the tips that the caller silenced', async () => {
  expect(await save('  ', { emptyMessage: '' })).toBe(false);
  expect(await save(POSTER, { successMessage: undefined })).toBe(true);
  expect(showTip).not.toHaveBeenCalled();
});
