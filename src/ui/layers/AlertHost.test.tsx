import { fireEvent, render, screen } from '@testing-library/react-native';
import { act } from 'react';
import { button, press } from '../../../test/buttons';
import { showConfirm, showPlainTextPrompt, showRemoval, showTip } from '../dialogs';
import { AlertHost } from './AlertHost';

beforeEach(() => {
  render(<AlertHost />);
});

test.each([
  { title: '提示', message: '请先登录', shown: false },
  { title: ' 提示 ', message: 'Token 已失效', shown: false },
  { title: '提示', message: '登录已过期', shown: false },
  { title: '  ', message: ' 请先登录 ', shown: false },
  { title: '', message: '登录已过期', shown: true },
  { title: '登录失败', message: '请先登录', shown: true },
  { title: '提示', message: '网络异常，请重试', shown: true },
  { title: null, message: '查询失败', shown: true },
])('a tip titled "$title" saying "$message" is shown: $shown', ({ title, message, shown }) => {
  const onOk = jest.fn();
  act(() => showTip(title, message, onOk));
  expect(screen.queryByText(message.trim()) !== null).toBe(shown);
  expect(onOk).not.toHaveBeenCalled();
});

test('alerts wait for one another', () => {
  const answers: string[] = [];
  act(() => {
    showConfirm('取消订单', '确认取消吗？', () => answers.push('ok'));
    showRemoval('废除活动', '确认废除吗？', '废除', () => answers.push('abandoned'));
  });
  expect(screen.queryByText('废除活动')).toBeNull();
  press('确定');
  expect(screen.queryByText('取消订单')).toBeNull();
  press('废除');
  expect(answers).toEqual(['ok', 'abandoned']);
  expect(screen.toJSON()).toBeNull();
});

test('a second tap in a hurry does not answer again, and a rejecting answer is dropped', async () => {
  const onOk = jest.fn(() => Promise.reject(new Error('offline')));
  act(() => showConfirm('打印', '再打印一次？', onOk));
  const ok = button('确定');
  await act(async () => {
    fireEvent.press(ok);
    fireEvent.press(ok);
  });
  expect(onOk).toHaveBeenCalledTimes(1);
});

test('a prompt hands over what was typed', () => {
  const onSubmit = jest.fn();
  act(() => showPlainTextPrompt('改名', '新名字', '面馆', '保存', onSubmit));
  fireEvent.changeText(screen.getByDisplayValue('面馆'), '牛肉面馆');
  press('保存');
  expect(onSubmit).toHaveBeenCalledWith('牛肉面馆');
});
