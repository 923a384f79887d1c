import { render, screen } from '@testing-library/react-native';
import { act } from 'react';
import { showToast } from '../toast';
import { ToastHost } from './ToastHost';

beforeEach(() => {
  jest.useFakeTimers();
  render(<ToastHost />);
});

afterEach(() => {
  jest.useRealTimers();
});

const wait = (milliseconds: number) => act(() => jest.advanceTimersByTime(milliseconds));

test('a later toast replaces the earlier one and stays its own full time', () => {
  act(() => showToast(' 已保存 '));
  wait(1500);
  act(() => showToast('已复制'));
  expect(screen.queryByText('已保存')).toBeNull();
  wait(1900);
  expect(screen.getByText('已复制')).toBeTruthy();
  wait(400);
  expect(screen.queryByText('已复制')).toBeNull();
});

test('a toast that arrives while the last one fades away is not lost with it', () => {
  act(() => showToast('已保存'));
  wait(2090);
  act(() => showToast('已保存'));
  wait(1000);
  expect(screen.getByText('已保存')).toBeTruthy();
});

test('blanks show nothing', () => {
  act(() => showToast('  '));
  expect(screen.toJSON()).toBeNull();
});
