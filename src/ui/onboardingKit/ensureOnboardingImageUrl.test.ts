import { uploadImage } from '../../api/documents/uploadImage';
import { showRefusal } from '../dialogs';
import { ensureOnboardingImageUrl, ensureOnboardingImageUrls } from './ensureOnboardingImageUrl';

jest.mock('../../api/documents/uploadImage');
jest.mock('../dialogs');

const upload = jest.mocked(uploadImage);

beforeEach(() => jest.resetAllMocks());

test('uploads only what is not on the web yet', async () => {
  upload.mockResolvedValue({ success: true, url: ' https://pictures.example/1.png ' });
  expect(await ensureOnboardingImageUrl(' HTTPS://pictures.example/A.png ')).toBe(
    'HTTPS://pictures.example/A.png',
  );
  expect(await ensureOnboardingImageUrl('  ')).toBeUndefined();
  expect(upload).not.toHaveBeenCalled();
  expect(await ensureOnboardingImageUrl('file:///a.png')).toBe('https://pictures.example/1.png');
});

test('stops at the first picture that fails, with one tip', async () => {
  upload.mockResolvedValue({ success: false, message: '' });
  const uris = ['https://pictures.example/1.png', 'file:///a.png', 'file:///b.png'];
  expect(await ensureOnboardingImageUrls(uris)).toBeUndefined();
  expect(upload.mock.calls).toEqual([['file:///a.png']]);
  expect(jest.mocked(showRefusal).mock.calls).toEqual([['图片上传失败，请检查网络后重试', '']]);
});
