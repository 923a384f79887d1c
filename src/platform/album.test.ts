/*
 * Checks which way a picture takes into the album: the app's own module if it has the call, else
 * the media store or a plain file copy, depending on the Android API level. Each test sets the
 * level or the module before it calls, since `album.ts` looks both up anew every time.
 */
import { NativeModules } from 'react-native';
import BlobUtil from 'react-native-blob-util';
import { addToAlbum, shareImageFile } from './album';
import { androidApiLevel } from './permissions';

jest.mock('./permissions');
jest.mock('@react-native-camera-roll/camera-roll', () => ({ CameraRoll: {} }));
// The folder ends with a slash on purpose: the copy's path must still have just one before the
// file name.
jest.mock('react-native-blob-util', () => ({
  __esModule: true,
  default: {
    fs: { dirs: { LegacyPictureDir: '/sdcard/Pictures/' }, cp: jest.fn(), scanFile: jest.fn() },
    MediaCollection: { copyToMediaStore: jest.fn() },
  },
}));

const { fs, MediaCollection } = jest.mocked(BlobUtil);
const add = () => addToAlbum('/cache/a.png', 'poster.png', 'image/png');

beforeEach(() => jest.clearAllMocks());
// A module left behind would win over the other two ways in the next test.
afterEach(() => {
  delete NativeModules.QivPhotoSave;
});

test('a new phone takes the picture into its media store', async () => {
  jest.mocked(androidApiLevel).mockReturnValue(29);
  await add();
  expect(MediaCollection.copyToMediaStore).toHaveBeenCalledWith(
    { name: 'poster.png', parentFolder: '', mimeType: 'image/png' },
    'Image',
    '/cache/a.png',
  );
});

test('an old phone gets a copy among its pictures and is told of it', async () => {
  // 28 and the 29 above lie on either side of the level at which the media store takes over.
  jest.mocked(androidApiLevel).mockReturnValue(28);
  await add();
  expect(fs.cp).toHaveBeenCalledWith('/cache/a.png', '/sdcard/Pictures/poster.png');
  expect(fs.scanFile).toHaveBeenCalledWith([
    { path: '/sdcard/Pictures/poster.png', mime: 'image/png' },
  ]);
});

test("the app's own native module comes first", async () => {
  const saveImageFile = jest.fn();
  NativeModules.QivPhotoSave = { saveImageFile };
  // This level alone would lead to the media store, so the module's precedence shows.
  jest.mocked(androidApiLevel).mockReturnValue(34);
  await add();
  expect(saveImageFile).toHaveBeenCalledWith('/cache/a.png', 'poster.png', 'image/png');
  expect(MediaCollection.copyToMediaStore).not.toHaveBeenCalled();
});

test('an app without the module says that it shares no pictures', async () => {
  // The module is there but lacks the share call, which must count as not having it.
  NativeModules.QivPhotoSave = { saveImageFile: jest.fn() };
  await expect(shareImageFile('/cache/a.png', 'image/png', '桌号3')).rejects.toThrow('请更新应用');
});
