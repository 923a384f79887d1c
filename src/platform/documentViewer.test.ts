import { AppState } from 'react-native';
import BlobUtil from 'react-native-blob-util';
import { openPdf } from './documentViewer';

jest.mock('react-native-blob-util', () => ({
  __esModule: true,
  default: {
    fs: { dirs: { CacheDir: '/cache' }, writeFile: jest.fn(), unlink: jest.fn() },
    android: { actionViewIntent: jest.fn() },
  },
}));

const { fs, android } = jest.mocked(BlobUtil);
const COPY = '/cache/电子保单.pdf';

beforeEach(() => {
  jest.clearAllMocks();
  fs.unlink.mockResolvedValue();
});

test('a policy stays among the temporary files only while the merchant reads it', async () => {
  const changes = jest.spyOn(AppState, 'addEventListener');
  await openPdf('JVBERi0=', '电子保单');
  expect(fs.writeFile).toHaveBeenCalledWith(COPY, 'JVBERi0=', 'base64');
  const change = changes.mock.lastCall?.[1];
  change?.('background');
  expect(fs.unlink).not.toHaveBeenCalled();
  change?.('active');
  expect(fs.unlink).toHaveBeenCalledWith(COPY);
});

test('a policy that no viewer takes is not left behind', async () => {
  android.actionViewIntent.mockRejectedValueOnce(new Error('No app installed'));
  await expect(openPdf('JVBERi0=', '电子保单')).rejects.toThrow();
  expect(fs.unlink).toHaveBeenCalledWith(COPY);
});
