import { act, render, screen } from '@testing-library/react-native';
import { AppState } from 'react-native';
import { button, press } from '../../test/buttons';
import { CodeCamera } from '../platform/CodeCamera';
import { ensureCameraPermission } from '../ui/permissions/permissionUsage';
import { CheckScanView } from './CheckScanView';

jest.mock('../platform/CodeCamera', () => ({ CodeCamera: jest.fn(() => '(live picture)') }));
jest.mock('../ui/permissions/permissionUsage', () => ({ ensureCameraPermission: jest.fn() }));

const askForCamera = jest.mocked(ensureCameraPermission);
const camera = jest.mocked(CodeCamera);
const listen = jest.spyOn(AppState, 'addEventListener');

beforeEach(() => {
  jest.clearAllMocks();
  askForCamera.mockResolvedValue(true);
});

const settle = () => act(() => new Promise(setImmediate));
const comeBack = () => act(async () => listen.mock.lastCall?.[1]('active'));

async function open(onScanned: (code: string) => unknown, onFallback?: () => void) {
  render(<CheckScanView onScanned={onScanned} onFallback={onFallback} />);
  await settle();
}

/** Shows a code to the camera; answers whether the camera runs on once all is settled. */
async function show(...codes: string[]): Promise<boolean> {
  const { onRead } = camera.mock.lastCall?.[0] ?? {};
  await act(async () => {
    for (const code of codes) onRead?.(code);
    await new Promise(setImmediate);
  });
  return JSON.stringify(screen.toJSON()).includes('(live picture)');
}

test.each([
  ['is refused', () => false],
  ['fails', () => Promise.reject(new Error('offline'))],
  [
    'throws',
    () => {
      throw new Error('broken');
    },
  ],
])('scanning goes on when a code %s', async (_, answer) => {
  const onScanned = jest.fn<unknown, []>(answer);
  await open(onScanned);
  expect(await show(' 8821\n', '8822')).toBe(true);
  expect(onScanned.mock.calls).toEqual([['8821']]);
});

test('scanning ends with an accepted code, and takes no notice of a blank one', async () => {
  const onScanned = jest.fn(async () => true);
  await open(onScanned);
  expect(await show(' ')).toBe(true);
  expect(onScanned).not.toHaveBeenCalled();
  expect(await show('8821')).toBe(false);
});

test('the camera shows once it was allowed in the system settings', async () => {
  let answer = (_isAllowed: boolean) => {};
  askForCamera.mockReturnValueOnce(
    new Promise((resolve) => {
      answer = resolve;
    }),
  );
  await open(jest.fn(), jest.fn());
  expect(screen.getByLabelText('正在请求相机权限')).toBeTruthy();
  // The system's question covers the app; its end is no return to ask again at.
  await comeBack();
  expect(askForCamera).toHaveBeenCalledTimes(1);
  await act(async () => answer(false));
  expect(screen.getByText('需要相机权限才能扫描二维码')).toBeTruthy();
  expect(button('手动输入取餐码')).toBeTruthy();

  await comeBack();
  expect(screen.getByText('请将取餐二维码放入框内')).toBeTruthy();
});

test('without a camera the code can be typed, where the caller takes that', async () => {
  const onFallback = jest.fn();
  await open(jest.fn(), onFallback);
  act(() => camera.mock.lastCall?.[0].onUnavailable());
  expect(screen.getByText('未找到相机设备')).toBeTruthy();
  press('手动输入取餐码');
  expect(onFallback).toHaveBeenCalled();
  screen.rerender(<CheckScanView onScanned={jest.fn()} />);
  expect(screen.queryByRole('button')).toBeNull();
});
