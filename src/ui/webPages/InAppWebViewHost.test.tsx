import { render, screen } from '@testing-library/react-native';
import { act } from 'react';
import { DeviceEventEmitter, StyleSheet } from 'react-native';
import { press } from '../../../test/buttons';
import { openAddress } from '../../platform/links';
import { WebPage } from '../../platform/WebPage';
import type { WebPageProps } from '../../platform/webPageProps';
import { shopChanged } from '../../session/appEvents';
import { getToken } from '../../session/session';
import { InAppWebViewHost } from './InAppWebViewHost';
import {
  addInAppWebViewDismissListener,
  presentInAppWebView,
  presentInAppWebViewHtml,
} from './webPages';

let page: WebPageProps;
jest.mock('../../platform/WebPage', () => ({
  WebPage: (props: WebPageProps) => {
    page = props;
    return null;
  },
}));
jest.mock('../../platform/links', () => ({ openAddress: jest.fn(() => Promise.resolve()) }));
jest.mock('../../session/session', () => ({ getToken: jest.fn() }));

const onDismiss = jest.fn();
let stopListening: () => void;

beforeEach(() => {
  jest.clearAllMocks();
  stopListening = addInAppWebViewDismissListener(onDismiss);
  render(<InAppWebViewHost />);
});

afterEach(() => stopListening());

test('the back arrow closes the page and tells so; a shop switch closes it silently', () => {
  act(() => void presentInAppWebView('https://h5.example.com/help'));
  expect(screen.getByRole('header', { name: '网页' })).toBeTruthy();
  act(() => shopChanged.emit());
  expect(screen.queryByRole('header')).toBeNull();
  expect(onDismiss).not.toHaveBeenCalled();

  act(() => void presentInAppWebView('https://h5.example.com/help', '帮助'));
  press('返回');
  expect(screen.queryByRole('header')).toBeNull();
  expect(onDismiss).toHaveBeenCalledTimes(1);
});

test('a page ends above the keyboard, so that the field that one types into comes into sight', () => {
  act(() => void presentInAppWebView('https://h5.example.com/cashier'));
  const room = () =>
    StyleSheet.flatten(screen.UNSAFE_getByType(WebPage).parent?.props.style).paddingBottom;
  expect(room()).toBe(0);
  const endCoordinates = { height: 300, screenY: 500 };
  act(() => void DeviceEventEmitter.emit('keyboardDidShow', { endCoordinates }));
  expect(room()).toBe(300);
});

test.each([
  { token: 'a+b', opened: 'https://h5.example.com/terms' },
  { token: 'other', opened: 'https://h5.example.com/terms?token=a%2Bb' },
])(
  'a failed page opens in the browser as $opened for the token $token',
  async ({ token, opened }) => {
    jest.mocked(getToken).mockResolvedValue(token);
    act(() => void presentInAppWebView('https://h5.example.com/terms?token=a%2Bb'));
    act(() => page.onHttpError?.(404));
    expect(screen.getByText('页面返回 HTTP 404')).toBeTruthy();
    await act(async () => {
      press('在系统浏览器中打开');
    });
    expect(openAddress).toHaveBeenCalledWith(opened);
  },
);

test('trying again clears the failure; HTML without an address offers no browser', () => {
  act(() => void presentInAppWebViewHtml({ html: '<p>条款</p>' }));
  act(() => page.onError?.({ code: -2, description: '' }));
  expect(screen.getByText('无法加载页面（错误码 -2）')).toBeTruthy();
  expect(screen.queryByRole('button', { name: '在系统浏览器中打开' })).toBeNull();
  press('重试加载');
  expect(screen.queryByText(/无法加载页面/)).toBeNull();
  expect(screen.getByLabelText('网页加载中')).toBeTruthy();
});
