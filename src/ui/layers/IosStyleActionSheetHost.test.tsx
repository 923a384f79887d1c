import { fireEvent, render, screen } from '@testing-library/react-native';
import { act } from 'react';
import { Modal } from 'react-native';
import { press } from '../../../test/buttons';
import { showImageSourceOptions, showIosStyleActionSheet, showOptions } from '../actionSheet';
import { IosStyleActionSheetHost } from './IosStyleActionSheetHost';

beforeEach(() => {
  jest.useFakeTimers();
  render(<IosStyleActionSheetHost />);
});

afterEach(() => {
  jest.useRealTimers();
});

test('a chosen row runs once the sheet is gone, even when another sheet has opened', () => {
  const chosen: string[] = [];
  const option = (label: string, told = label) => ({ label, onPress: () => chosen.push(told) });
  act(() => showOptions('添加附件', [option('照片', 'first'), option('照片', 'second')]));
  expect(screen.getByRole('header', { name: '添加附件' })).toBeTruthy();
  fireEvent.press(screen.getAllByRole('button', { name: '照片' })[1] as never);
  expect(screen.queryByText('照片')).toBeNull();
  act(() => showImageSourceOptions('请选择图片来源', [option('拍照')]));
  expect(screen.queryByRole('header')).toBeNull();
  expect(chosen).toEqual([]);
  act(() => jest.advanceTimersByTime(120));
  expect(chosen).toEqual(['second']);
});

test.each([
  ['the cancel row', () => press('算了')],
  ['the mask', () => press('关闭')],
  ['the back key', () => fireEvent(screen.UNSAFE_getByType(Modal), 'requestClose')],
])('%s cancels at once', (_name, cancel) => {
  const onCancel = jest.fn();
  act(() => showIosStyleActionSheet([], '算了', onCancel));
  cancel();
  expect(onCancel).toHaveBeenCalledTimes(1);
  expect(screen.toJSON()).toBeNull();
});
