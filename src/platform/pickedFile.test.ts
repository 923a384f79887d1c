import { Image } from 'react-native';
import BlobUtil from 'react-native-blob-util';
import { displayUri } from './imagePicker';
import { letGo, removePickedFiles } from './pickedFile';

const photo = 'rn_image_picker_lib_temp_7f.jpg';
const address = `file:///data/user/0/shop/cache/${photo}`;
const unlink = jest.spyOn(BlobUtil.fs, 'unlink');
const prefetch = jest.spyOn(Image, 'prefetch');

beforeEach(() => jest.clearAllMocks());

test('photos of identity cards leave the cache, and nothing else does', async () => {
  jest.spyOn(BlobUtil.fs, 'ls').mockResolvedValue(['settings.json', photo]);
  await removePickedFiles();
  expect(unlink.mock.calls).toEqual([[`/cache/${photo}`]]);
});

test('an uploaded photo leaves the cache once the page can show it from the web', async () => {
  prefetch.mockRejectedValueOnce(new Error('offline'));
  await letGo(address, 'https://pictures/7f.jpg', 'picture');
  expect(unlink).not.toHaveBeenCalled();
  expect(displayUri(address)).toBe(address);

  prefetch.mockResolvedValueOnce(true);
  await letGo(address, 'https://pictures/7f.jpg', 'picture');
  expect(unlink.mock.calls).toEqual([[`/cache/${photo}`]]);
  expect(displayUri(address)).toBe('https://pictures/7f.jpg');

  await letGo('file:///sdcard/DCIM/own.jpg', 'https://pictures/own.jpg', 'picture');
  expect(unlink).toHaveBeenCalledTimes(1);
});
