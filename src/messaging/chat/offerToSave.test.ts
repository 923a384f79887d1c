import { useTips } from '../../../test/tips';
import * as album from '../../platform/album';
import * as permissions from '../../platform/permissions';
import { offerToSave } from './offerToSave';

jest.mock('../../platform/album', () => ({
  addToAlbum: jest.fn(),
  downloadPicture: jest.fn(),
  removeDownload: jest.fn(),
}));

const tips = useTips();

test.each([
  [200, []],
  [404, ['保存失败，请检查相册权限或稍后重试']],
])('a saved picture needs no word, one that failed does: %i, %j', async (status, told) => {
  jest.spyOn(permissions, 'androidApiLevel').mockReturnValue(34);
  jest.mocked(album.downloadPicture).mockResolvedValue({ path: '/a.png', status, size: 5000 });
  offerToSave('https://pictures.example/a.png');
  await tips.press('保存到相册');
  expect(tips()).toEqual(['', ...told]);
});
