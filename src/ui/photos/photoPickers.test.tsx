import { act, render, screen } from '@testing-library/react-native';
import { press } from '../../../test/buttons';
import * as imagePicker from '../../platform/imagePicker';
import { showTip } from '../dialogs';
import { IosStyleActionSheetHost } from '../layers/IosStyleActionSheetHost';
import { pickPhotoFromAlbumOrCamera, pickStoreFacadePhotos } from './photoPickers';

jest.mock('../../platform/imagePicker');
jest.mock('../permissions/permissionUsage', () => ({
  ensureCameraPermission: async () => true,
}));
jest.mock('../dialogs', () => ({ ...jest.requireActual('../dialogs'), showTip: jest.fn() }));

const { pickFromCamera, pickFromLibrary } = jest.mocked(imagePicker);

beforeEach(() => {
  jest.resetAllMocks();
  jest.useFakeTimers();
  render(<IosStyleActionSheetHost />);
});

async function choose(label: string) {
  press(label);
  await act(() => jest.advanceTimersByTimeAsync(240));
}

test('offers as many store-front pictures as the form still takes, five at most', async () => {
  const onUris = jest.fn();
  act(() => pickStoreFacadePhotos(0, onUris));
  expect(screen.queryByRole('button')).toBeNull();

  pickFromLibrary.mockResolvedValue({
    assets: [{ uri: 'file:///a' }, {}, { uri: 'file:///b' }, { uri: 'file:///c' }],
  });
  act(() => pickStoreFacadePhotos(2, onUris));
  await choose('从相册选择（可多选）');
  expect(pickFromLibrary.mock.calls[0]?.[0]).toMatchObject({ selectionLimit: 2, quality: 0.8 });
  expect(onUris).toHaveBeenCalledWith(['file:///a', 'file:///b']);

  act(() => pickStoreFacadePhotos(9, onUris));
  await choose('从相册选择（可多选）');
  expect(pickFromLibrary.mock.calls[1]?.[0].selectionLimit).toBe(5);
});

test.each([
  { result: { didCancel: true }, tip: undefined },
  { result: { errorCode: 'others' as const }, tip: '无法打开相机' },
  { result: { errorCode: 'others' as const, errorMessage: '相机被占用' }, tip: '相机被占用' },
  { result: { assets: [{ fileName: 'a.jpg' }] }, tip: undefined },
])('calls back nothing for $result', async ({ result, tip }) => {
  const onUri = jest.fn();
  pickFromCamera.mockResolvedValue(result);
  act(() => pickPhotoFromAlbumOrCamera(onUri));
  await choose('拍照');
  expect(pickFromCamera).toHaveBeenCalledTimes(1);
  expect(onUri).not.toHaveBeenCalled();
  expect(jest.mocked(showTip).mock.calls).toEqual(tip ? [['提示', tip]] : []);
});
