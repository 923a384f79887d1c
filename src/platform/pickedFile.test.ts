import BlobUtil from 'react-native-blob-util';
import { removePickedFiles } from './pickedFile';

test('photos of identity cards leave the cache, and nothing else does', async () => {
  const photo = 'rn_image_picker_lib_temp_7f.jpg';
  jest.spyOn(BlobUtil.fs, 'ls').mockResolvedValue(['settings.json', photo]);
  const unlink = jest.spyOn(BlobUtil.fs, 'unlink');
  await removePickedFiles();
  expect(unlink.mock.calls).toEqual([[`/cache/${photo}`]]);
});
