import * as library from 'react-native-image-picker';
import { pickFromCamera } from './imagePicker';

jest.mock('react-native-image-picker', () => ({ launchCamera: jest.fn() }));

const launchCamera = jest.mocked(library.launchCamera);

test('two quick taps open one camera, and the next press opens it again', async () => {
  let answer = (_: library.ImagePickerResponse) => {};
  launchCamera.mockReturnValueOnce(
    new Promise((resolve) => {
      answer = resolve;
    }),
  );
  const first = pickFromCamera({ mediaType: 'photo' });
  expect(await pickFromCamera({ mediaType: 'photo' })).toEqual({ didCancel: true });
  answer({ assets: [{ uri: 'file:///a.jpg' }] });
  expect(await first).toEqual({ assets: [{ uri: 'file:///a.jpg' }] });

  launchCamera.mockResolvedValueOnce({ didCancel: true });
  await pickFromCamera({ mediaType: 'photo' });
  expect(launchCamera).toHaveBeenCalledTimes(2);
});

test('a camera that never answers keeps nobody from the next one', async () => {
  launchCamera.mockReturnValueOnce(new Promise(() => {}));
  void pickFromCamera({ mediaType: 'photo' });
  jest.spyOn(performance, 'now').mockReturnValue(performance.now() + 2000);
  launchCamera.mockResolvedValueOnce({ assets: [{ uri: 'file:///b.jpg' }] });
  expect((await pickFromCamera({ mediaType: 'photo' })).assets).toHaveLength(1);
});
