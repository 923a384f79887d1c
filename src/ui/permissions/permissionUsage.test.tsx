import { act, fireEvent, render, screen } from '@testing-library/react-native';
import * as keyValueStore from '../../platform/keyValueStore';
import * as permissions from '../../platform/permissions';
import { showTip } from '../dialogs';
import { PermissionUsageModalHost } from './PermissionUsageModalHost';
import { ensureCameraPermission } from './permissionUsage';

jest.mock('../../platform/permissions');
jest.mock('../dialogs', () => ({ ...jest.requireActual('../dialogs'), showTip: jest.fn() }));

const { removeItem } = keyValueStore;
const AGREED_KEY = '@qiv_permission_usage_agreed_v1';
const { askPermission, holdsPermission } = jest.mocked(permissions);

beforeEach(async () => {
  jest.clearAllMocks();
  holdsPermission.mockResolvedValue(false);
  askPermission.mockResolvedValue('granted');
  await removeItem(AGREED_KEY);
  render(<PermissionUsageModalHost />);
});

/** Starts an ask and waits until it wants the user, or is done. */
async function start(ask: () => Promise<boolean>) {
  let answer = Promise.resolve(false);
  await act(async () => {
    answer = ask();
    await new Promise(setImmediate);
  });
  return { answer };
}

async function press(name: string) {
  await act(async () => {
    fireEvent.press(screen.getByRole('button', { name }));
    await new Promise(setImmediate);
  });
}

test('explains itself until the user once agrees, and only then asks the system', async () => {
  const declined = await start(() => ensureCameraPermission('face'));
  expect(screen.getByText(/使用功能：身份核验 - 人脸活体检测/)).toBeTruthy();
  await press('暂不授权');
  expect(await declined.answer).toBe(false);
  expect(askPermission).not.toHaveBeenCalled();

  const agreed = await start(() => ensureCameraPermission());
  await press('同意并授权');
  expect(await agreed.answer).toBe(true);
  expect(screen.queryByText('相机权限说明')).toBeNull();

  askPermission.mockResolvedValue('never_ask_again');
  expect(await ensureCameraPermission()).toBe(false);
  expect(showTip).toHaveBeenCalledWith('提示', '未获得相机权限，无法拍照');
});

test('a phone whose store is full takes photos all the same', async () => {
  jest.spyOn(keyValueStore, 'setItem').mockRejectedValueOnce(new Error('disk is full'));
  const asked = await start(ensureCameraPermission);
  await press('同意并授权');
  expect(await asked.answer).toBe(true);
});

test('asks nothing when the permission is held already', async () => {
  holdsPermission.mockResolvedValue(true);
  expect(await ensureCameraPermission()).toBe(true);
  expect(screen.queryByText('相机权限说明')).toBeNull();
});

test('a newer ask takes the place of an open explanation, which counts as declined', async () => {
  const first = await start(ensureCameraPermission);
  const second = await start(() => ensureCameraPermission('face'));
  expect(await first.answer).toBe(false);
  await press('同意并授权');
  expect(await second.answer).toBe(true);
  expect(askPermission).toHaveBeenCalledTimes(1);
});
